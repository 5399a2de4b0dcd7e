#pragma once

#include "records/things/RewardLib.h"
#include "records/things/WeaponLib.h"

// What decomposing a weapon costs, and the most it can give of three things. One of kind 0 is none.
struct DecomposeData {
    int32_t money = 0;
    std::array<RewardData, 3> items;
};

// What a re-roll costs in the premium currency, and between which bounds the new skill falls.
struct RemakeData {
    int32_t point = 0;
    _WeaponSkillData weapon_skill_data;
};

template <>
inline constexpr auto fieldsOf<RemakeData> = fields(FIELDS(RemakeData, point, weapon_skill_data));

// A thing that a decomposition gave.
struct _DropItemData {
    int32_t pri_id = 0;
    int32_t kind = 0;
    int32_t num = 0;
    int32_t user_chara = 0;
    // -1 when the reply does not say.
    int32_t new_flg = -1;
    int32_t tribe_id = 0;
    int32_t attr_id = 0;
    int32_t rare_id = 0;
    std::string name;
};

template <>
inline constexpr auto fieldsOf<_DropItemData> =
    fields(FIELDS(_DropItemData, pri_id, kind, num, user_chara, tribe_id, attr_id, rare_id, name),
           field("new_flg", &_DropItemData::new_flg, Marks::KeepsEmpty));

// Decomposition and re-roll. The server sends the table of each, keyed by weapon id, only when it changed:
// the request carries the digest of the stored one as "tw_md5_key", and a reply with another brings the
// table.
namespace VTWeaponLib {

// The code of a table that cannot be kept.
inline constexpr int NoTable = 550025;

std::string decomposeDigest();
std::string remakeDigest();
// False when a changed table could not be stored. A changed digest without a table is a failure for
// decomposition, and no change for the re-roll.
bool SetWeaponDecomposeMaterialTable(const Dictionary& reply);
bool SetWeaponRemakeWeaponTable(const Dictionary& reply);

// Only the weapons that are keys here can be decomposed, or re-rolled.
Dictionary GetWeaponDecomposeMaterialTable();
Dictionary GetWeaponRemakeWeaponTable();
DecomposeData setDecomposeData(const Dictionary& table, uint32_t weapon_id);
RemakeData setRemakeData(const Dictionary& table, uint32_t weapon_id);

std::vector<_DropItemData> setDropItemArray(const Array& items);

}  // namespace VTWeaponLib
