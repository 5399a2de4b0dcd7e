/*
 * Darkens the screen, plays the cut-in over it and takes the scene off again when the animation
 * ends. The constructor sets all of this going; the cry picked there waits in m_voice until
 * speak() plays it, 0.25 seconds after the effect sound.
 */
#include "battle/stage/BattleActCutin.h"

#include "battle/stage/BattleActCutinLib.h"
#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "engine/nodes/ColorLayer.h"

BattleActCutin::BattleActCutin(const _BattleCharaData& member, const _BattleActSkillData& skill,
                               const BattlePaths& paths)
    // Skills that strike have a cry of their own.
    : m_voice(paths.voice(member.voice_id, skill.type == 1 || skill.type == 2 ? "finish" : "go"))
{
    KeypadLayer::addCallbackFuncNull(this);
    addChild(ColorLayer::create({0, 0, 0, 160}));
    auto* cutin = addChild(BattleActCutinLib::create(member.chara_id, member.act_skill_id,
                                                     bind(this, [] { Director::get().pop(); }), paths));
    // Centred in height alone: on a layer 960 high, a cut-in of 640 stands at 160.
    cutin->setPosition(0, (height() - cutin->height()) / 2);
    cutin->start();
    Sound::playEffect("SE/Battle/ActSkillUse.wav");
    once(&BattleActCutin::speak, 0.25f);
}

void BattleActCutin::speak()
{
    Sound::playEffect(m_voice);
}
