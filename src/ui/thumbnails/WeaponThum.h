#pragma once

#include "engine/nodes/Sprite.h"
#include "records/chara/CharaLib.h"
#include "records/things/WeaponLib.h"

// What the thumbnail of a weapon shows of it.
struct WeaponThum {
    WeaponThum(uint32_t weapon_id, int32_t attr_id, int32_t rare_id)
        : weapon_id(weapon_id), attr_id(attr_id), rare_id(rare_id)
    {
    }
    WeaponThum(const _WeaponData& weapon) : WeaponThum(weapon.weapon_id, weapon.attr_id, weapon.rare_id)
    {
        special_flg = weapon.special_flg;
    }
    WeaponThum(const _WeaponCreateData& recipe) : WeaponThum(recipe.weapon_id, recipe.attr_id, recipe.rare_id)
    {
    }

    uint32_t weapon_id;
    int32_t attr_id, rare_id;
    int8_t special_flg = 0;
};

// Weapons in small. A thumbnail becomes a button by MenuItem::create.
namespace WeaponLib {

// One glows when its exclusive bonus applies to the character in hand.
RefPtr<Sprite> makeThum(const WeaponThum& weapon, bool glows = false);
RefPtr<Sprite> makeThum(const _WeaponData& weapon, const _CharaData& chara);
// On a strip with its attack (1) or hit points (2).
RefPtr<Node> makeThumStatus(const WeaponThum& weapon, int8_t viewType, int64_t value, bool glows = false);

}  // namespace WeaponLib
