#pragma once

#include "records/CharaLib.h"
#include "records/WeaponLib.h"

namespace SkillLib {

// Whether the weapon's exclusive bonus applies to this character.
bool isWeaponEclsSkill(const _WeaponData& weapon, const _CharaData& chara);
// Fills in what the weapon adds to this character, view_at and view_hp, with the bonus where it applies.
void setViewStatus(_WeaponData& weapon, const _CharaData& chara);

}  // namespace SkillLib
