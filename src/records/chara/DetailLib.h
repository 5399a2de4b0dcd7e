#pragma once

#include "records/chara/CharaLib.h"
#include "records/things/WeaponLib.h"

// A character with the weapon it carries, as lists, detail screens and battles take them.
struct _DetailData {
    _CharaData chara;
    _WeaponData weapon;
};

template <>
inline constexpr auto fieldsOf<_DetailData> = fields(field("user_chara", &_DetailData::chara, Marks::Detail),
                                                     field("user_weapon", &_DetailData::weapon,
                                                           Marks::Detail));

namespace DetailLib {

// Pairs that a reply brings under "1" to "n".
std::vector<_DetailData> setAllDetailData(const Dictionary& pairs);

// The members of a party with their weapons, the empty pair for an empty place.
std::vector<_DetailData> members(const std::array<uint32_t, 4>& chara_uid, const Dictionary& charas,
                                 const Dictionary& weapons);
// Owned characters with theirs, in the order of a sort type of CharaLib. The totals are filled in before.
std::vector<_DetailData> ownedPairs(std::vector<_CharaData> charas, const Dictionary& weapons,
                                    int8_t sortType);

// Weapons with those who carry them, or nobody.
std::vector<_DetailData> withCarriers(const std::vector<_WeaponData>& weapons, const Dictionary& charas);

// What a list shows under a character with its weapon: 1 their attack, 2 their hit points. The weapon's
// exclusive bonus counts where it applies.
int32_t getViewStatusNum(int8_t type, const _DetailData& pair, bool exclusive = false);

}  // namespace DetailLib
