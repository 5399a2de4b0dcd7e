/*
 * Joins characters and weapons into pairs, starting from a party's places, from owned characters
 * or from weapons. A character names its weapon by weapon_uid and a weapon its carrier by
 * chara_uid, and the partner is looked up in the dictionary passed in.
 */
#include "records/chara/DetailLib.h"

namespace DetailLib {

std::vector<_DetailData> setAllDetailData(const Dictionary& pairs) { return readList<_DetailData>(pairs); }

std::vector<_DetailData> members(const std::array<uint32_t, 4>& chara_uid, const Dictionary& charas,
                                 const Dictionary& weapons)
{
    // Each place keeps its index, so a party {7, 0, 9, 0} gives four pairs, of which the second
    // and fourth are empty.
    std::vector<_DetailData> pairs(chara_uid.size());
    for (size_t slot = 0; slot < pairs.size(); ++slot) {
        if (!chara_uid[slot]) continue;
        pairs[slot].chara = CharaLib::setData(charas, chara_uid[slot]);
        pairs[slot].weapon = WeaponLib::setData(weapons, pairs[slot].chara.weapon_uid);
    }
    return pairs;
}

std::vector<_DetailData> ownedPairs(std::vector<_CharaData> charas, const Dictionary& weapons,
                                    int8_t sortType)
{
    // The totals must be there before sorting, since some sort types compare them. An attack of
    // 120 with a weapon of 35 gives 155; the exclusive bonus is not part of it.
    for (_CharaData& chara : charas) {
        const Dictionary& weapon = weapons.dictionary(toText(int64_t(chara.weapon_uid)));
        chara.total_at = static_cast<int32_t>(chara.at + weapon.number("at"));
        chara.total_hp = static_cast<int32_t>(chara.hp + weapon.number("hp"));
    }
    std::vector<_DetailData> pairs;
    pairs.reserve(charas.size());
    // weapon_uid is read after the character has been moved from. That works because moving a
    // record merely copies its integers.
    for (_CharaData& chara : CharaLib::sortCharaData(std::move(charas), sortType))
        pairs.push_back({std::move(chara), WeaponLib::setData(weapons, chara.weapon_uid)});
    return pairs;
}

std::vector<_DetailData> withCarriers(const std::vector<_WeaponData>& weapons, const Dictionary& charas)
{
    std::vector<_DetailData> pairs;
    pairs.reserve(weapons.size());
    // One pair comes out per weapon, in the order given, and a weapon without a carrier gets an
    // empty character.
    for (const _WeaponData& weapon : weapons)
        pairs.push_back({weapon.chara_uid ? CharaLib::setData(charas, static_cast<uint32_t>(weapon.chara_uid))
                                          : _CharaData(),
                         weapon});
    return pairs;
}

int32_t getViewStatusNum(int8_t type, const _DetailData& pair, bool exclusive)
{
    return CharaLib::getViewStatusNum(type, pair.chara) +
           WeaponLib::getViewStatusNum(type, pair.weapon, exclusive);
}

}  // namespace DetailLib
