/*
 * Couples the picture of a skill effect with its sound. start() looks up both in a table of Looks,
 * and m_sound keeps the handle of a sound that must end with the picture, 0 meaning none. The base
 * class calls stop() when the animation ends, and this override then silences the loop.
 */
#include "battle/stage/BattleCharaActSkillLib.h"

#include <utility>

#include "core/DefineLib.h"
#include "core/Sound.h"

namespace {

struct Look {
    const char* section;
    const char* sound;
    bool ringsOut = false;
    bool isLooping = false;
};
constexpr Look Flame{"fire", "SE/Battle/ActSkillFlame.wav"}, Aqua{"splash", "SE/Battle/ActSkillAqua.wav"},
    Tree{"tornado", "SE/Battle/ActSkillWind.wav"}, Thunder{"thunder", "SE/Battle/ActSkillThunder.wav"},
    Heal{"heal", "SE/Battle/Heal.wav", true}, Up{"up", "SE/Battle/ActSkillAtUp.wav", false, true},
    Down{"down", "SE/Battle/ActSkillAtDown.wav", false, true},
    Stop{"clock", "SE/Battle/ActSkillStop.wav", true};

const Look* lookOf(int32_t type, int8_t attribute)
{
    const _Define& d = define();
    switch (type) {
        case 1:
        case 2:
            return attribute == d.DEF_ATTR_FLAME  ? &Flame
                   : attribute == d.DEF_ATTR_AQUA ? &Aqua
                   : attribute == d.DEF_ATTR_TREE ? &Tree
                                                  : &Thunder;
        case 3:
            return &Heal;
        case 4:
            return &Up;
        case 5:
            return &Down;
        case 6:
        case 7:
            return &Stop;
        default:
            return nullptr;
    }
}

}  // namespace

void BattleCharaActSkillLib::start(int32_t type, int8_t attribute, Ended ended)
{
    // Whatever was under way goes first; its callback is dropped without being told.
    stop();
    const Look* look = lookOf(type, attribute);
    if (!look) return tell(std::move(ended));
    BattleEffectLib::start(look->section, std::move(ended));
    const int sound = Sound::playEffect(look->sound, look->isLooping);
    // A sound that rings out is not remembered, so silence() cannot cut it.
    if (!look->ringsOut) m_sound = sound;
}

void BattleCharaActSkillLib::remain(bool isUp)
{
    // An effect that plays once is left to finish, so this has to be told again afterwards.
    if (!isVisible() || isRepeating()) repeat(isUp ? "up_repeat" : "down_repeat");
}

void BattleCharaActSkillLib::stop()
{
    BattleEffectLib::stop();
    silence();
}

void BattleCharaActSkillLib::silence()
{
    if (m_sound) Sound::stopEffect(std::exchange(m_sound, 0));
}
