#pragma once

#include "records/things/WeaponLib.h"
#include "ui/Text.h"

namespace WeaponLib {

// How a weapon's skill is written.
struct SkillLook {
    float size;
    Color color;
    // On one line, the end of the description is left out.
    int lines;
};
inline constexpr SkillLook ShortSkill{10, Black, 1};
inline constexpr SkillLook SmallSkill{8.5f, White, 1};
inline constexpr SkillLook NormalSkill{10.5f, Black, 2};

// The pieces of a description, one after another, with red numbers. It stands by the lower-left corner of the
// first line; the second lies below.
RefPtr<Node> layoutWeaponSkillDetail(const SkillDetail& detail, const SkillLook& look);
inline RefPtr<Node> layoutWeaponSkillDetail(const _WeaponData& weapon, const SkillLook& look)
{
    return layoutWeaponSkillDetail(getWeaponSkillDetail(weapon), look);
}

}  // namespace WeaponLib
