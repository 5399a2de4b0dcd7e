/*
 * Checks when a weapon's exclusive bonus holds for a character and what it adds to the shown at
 * and hp. Each row is judged by isWeaponEclsSkill. The row's expected answer, not the result of
 * that call, is then handed to getViewStatusNum, so a mistake in the matching does not spoil the
 * check of the sums.
 */
#include "records/battle/SkillLib.h"

#include <gtest/gtest.h>

TEST(SkillLib, AWeaponsExclusiveBonusSuitsWhomItNames)
{
    // The five ids all differ. The sixth row offers 6 as chara_id and 5 as group id, which shows
    // that an id counts only against its own field.
    const _CharaData chara{.chara_id = 5, .ecls_group_id = 6, .attr_id = 2, .tribe_id = 3, .rare_id = 4};
    const struct {
        _WeaponData weapon;
        _CharaData chara;
        bool applies;
    } Cases[] = {
        {{.ecls_chara_id = 5, .ecls_skill_id = 1}, chara, true},
        {{.ecls_group_id = 6, .ecls_skill_id = 1}, chara, true},
        {{.ecls_attr_id = 2, .ecls_skill_id = 1}, chara, true},
        {{.ecls_tribe_id = 3, .ecls_skill_id = 1}, chara, true},
        {{.ecls_rare_id = 4, .ecls_skill_id = 1}, chara, true},
        {{.ecls_chara_id = 6, .ecls_group_id = 5, .ecls_attr_id = 3, .ecls_skill_id = 1}, chara, false},
        {{.ecls_chara_id = 5}, chara, false},
        // What is 0 on both sides is no match, no attribute is one.
        {{.ecls_attr_id = 0, .ecls_skill_id = 1}, {.attr_id = 0}, false},
        {{.ecls_attr_id = -1, .ecls_skill_id = 1}, {.attr_id = -1}, true},
    };
    for (const auto& one : Cases) {
        SCOPED_TRACE(&one - Cases);
        EXPECT_EQ(SkillLib::isWeaponEclsSkill(one.weapon, one.chara), one.applies);
        _WeaponData weapon = one.weapon;
        weapon.at = 10;
        weapon.hp = 20;
        weapon.ecls_at_add = 3;
        weapon.ecls_hp_add = 4;
        EXPECT_EQ(WeaponLib::getViewStatusNum(1, weapon, one.applies), one.applies ? 13 : 10);
        EXPECT_EQ(WeaponLib::getViewStatusNum(2, weapon, one.applies), one.applies ? 24 : 20);
    }
}
