/*
 * Decides whether a weapon's exclusive bonus fits a character, for which one match is enough, and
 * hands the answer to WeaponLib to work out the two shown values.
 */
#include "records/SkillLib.h"

namespace SkillLib {

bool isWeaponEclsSkill(const _WeaponData& weapon, const _CharaData& chara)
{
    // A 0 in the character matches nothing below, so fields left at 0 on both sides do not grant
    // the bonus.
    if (!weapon.ecls_skill_id) return false;
    // A character without an attribute has -1, and a weapon may suit just those.
    return (chara.chara_id && int64_t(chara.chara_id) == weapon.ecls_chara_id) ||
           (chara.ecls_group_id && int64_t(chara.ecls_group_id) == weapon.ecls_group_id) ||
           ((chara.attr_id > 0 || chara.attr_id == -1) && chara.attr_id == weapon.ecls_attr_id) ||
           (chara.tribe_id > 0 && chara.tribe_id == weapon.ecls_tribe_id) ||
           (chara.rare_id && chara.rare_id == weapon.ecls_rare_id);
}

void setViewStatus(_WeaponData& weapon, const _CharaData& chara)
{
    const bool isExclusive = isWeaponEclsSkill(weapon, chara);
    weapon.view_at = WeaponLib::getViewStatusNum(1, weapon, isExclusive);
    weapon.view_hp = WeaponLib::getViewStatusNum(2, weapon, isExclusive);
}

}  // namespace SkillLib
