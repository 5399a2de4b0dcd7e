/*
 * Holds a moving figure and perhaps a portrait, and switches between the two. The motions go by
 * number: resetMotion() plays the standing one, and changeMotion() goes round the five others.
 */
#include "chara/CharaDetailImageLib.h"

#include "core/DefineLib.h"
#include "ui/thumbnails/CharaThum.h"

namespace {

std::string attackWith(int32_t kind)
{
    const _Define& d = define();
    const bool isKnown =
        kind == d.DEF_WEAPON_KIND_AX || kind == d.DEF_WEAPON_KIND_SPEAR || kind == d.DEF_WEAPON_KIND_MACE;
    // Any other kind of weapon strikes as a sword does.
    return WeaponLib::getAttackFrameName(isKnown ? kind : d.DEF_WEAPON_KIND_SWORD);
}

}  // namespace

CharaDetailImageLib::CharaDetailImageLib(const _DetailData& pair) : m_attack(attackWith(pair.weapon.kind))
{
    const auto& [chara, weapon] = pair;
    m_animation =
        addChild(CharaAnimLib::create(chara.motion_id, chara.chara_id, weapon.weapon_id, weapon.kind, 0));
    if (CharaLib::existsButsUp(chara.chara_id))
        m_portrait = addChild(CharaLib::makeBustUpChara(chara.chara_id));
    showPortrait(false);
    resetMotion();
}

void CharaDetailImageLib::showPortrait(bool shown)
{
    m_animation->setVisible(!shown);
    // Without a portrait, asking for it only hides the figure; hasPortrait() tells beforehand.
    if (m_portrait) m_portrait->setVisible(shown);
}

void CharaDetailImageLib::changeMotion()
{
    // Standing is -1, so the first step gives 0, the walk. After 4 comes 0 again, which leaves
    // standing out of the round.
    play((m_motion + 1) % 5);
}

void CharaDetailImageLib::resetMotion()
{
    play(Standing);
}

void CharaDetailImageLib::play(int motion)
{
    const std::string sections[] = {CharaAnimLib::Stand, CharaAnimLib::Walk, CharaAnimLib::Run,
                                    CharaAnimLib::Jump,  m_attack,           CharaAnimLib::WinRepeat};
    // Shifts the number by one, so that -1 finds the first section and 4 the last.
    m_animation->playSection(sections[motion - Standing], true);
    m_motion = motion;
}
