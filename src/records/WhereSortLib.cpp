/*
 * Narrows lists of characters and gifts to what a chosen filter lets through. Characters are
 * compared by one field or by the ids in the parties, gifts by the reward kinds that belong to the
 * filter. The overload for a Dictionary makes records of it and passes them to the one for a
 * vector, except for expeditions, where it starts from the party members and looks each of them
 * up. An unknown filter leaves the list whole.
 */
#include "records/WhereSortLib.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "records/chara/PartyLib.h"
#include "records/quest/ExploreLib.h"

namespace {

// InExpedition has no case in the vector overload, which therefore keeps everybody for 5.
enum Kind : int8_t { Attribute = 1, Tribe = 2, Rarity = 3, InParty = 4, InExpedition = 5, Favourite = 7 };

// The filters of the gift box that name one kind of reward. Points are of several.
constexpr struct {
    // Pointers to members, so that each call compares with what define() holds at that time.
    int8_t _Define::*filter;
    int8_t _Define::*kind;
} GiftFilters[] = {
    {&_Define::DEF_PRESENT_BOX_ACCEPT_CHARA, &_Define::DEF_REWARD_KIND_CHARA},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_WEAPON, &_Define::DEF_REWARD_KIND_WEAPON},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_MATERIAL, &_Define::DEF_REWARD_KIND_MATERIAL},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_ITEM, &_Define::DEF_REWARD_KIND_ITEM},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_POINT, &_Define::DEF_REWARD_KIND_GOLD},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_POINT, &_Define::DEF_REWARD_KIND_GLORY},
    {&_Define::DEF_PRESENT_BOX_ACCEPT_POINT, &_Define::DEF_REWARD_KIND_FATE},
};

// The members' ids, party after party. Empty places are left out.
template <class Party>
std::vector<uint32_t> membersOf(const std::vector<Party>& parties)
{
    std::vector<uint32_t> members;
    for (const Party& party : parties)
        for (uint32_t u_id : party.chara_uid)
            if (u_id != 0) members.push_back(u_id);
    return members;
}

}  // namespace

std::vector<_CharaData> WhereSortLib::whereCharaData(std::vector<_CharaData> charas, int8_t kind,
                                                     int32_t value)
{
    auto keep = [&charas](auto passes) {
        std::erase_if(charas, [&passes](const _CharaData& chara) { return !passes(chara); });
    };
    switch (kind) {
        case Attribute:
            keep([value](const _CharaData& chara) { return chara.attr_id == value; });
            break;
        case Tribe:
            keep([value](const _CharaData& chara) { return chara.tribe_id == value; });
            break;
        case Rarity:
            keep([value](const _CharaData& chara) { return chara.rare_id == value; });
            break;
        case InParty:
            // The ids are gathered once, when the lambda is made, and not again for each
            // character.
            keep([members = membersOf(PartyLib::readPartyAllData())](const _CharaData& chara) {
                return std::find(members.begin(), members.end(), chara.u_id) != members.end();
            });
            break;
        case Favourite:
            keep([](const _CharaData& chara) { return chara.lock_flg > 0; });
            break;
        default:
            break;
    }
    return charas;
}

std::vector<_CharaData> WhereSortLib::whereCharaData(const Dictionary& charas, int8_t kind, int32_t value)
{
    if (kind != InExpedition) return whereCharaData(CharaLib::setAllData(charas), kind, value);
    std::vector<_CharaData> away;
    // Going through the members keeps the order of the parties. A record that comes back with u_id
    // 0 is dropped, and an id that stands in two parties gives two records.
    for (uint32_t u_id : membersOf(ExploreLib::readAllPartyData()))
        if (_CharaData chara = CharaLib::setData(charas, u_id); chara.u_id) away.push_back(std::move(chara));
    return away;
}

std::vector<_PresentData> WhereSortLib::wherePresentData(std::vector<_PresentData> gifts, int8_t filter)
{
    const _Define& constants = define();
    std::vector<int8_t> kinds;
    // No break after a match, since a filter may have several rows: the one for points collects
    // gold, glory and fate.
    for (auto& [known, kind] : GiftFilters)
        if (constants.*known == filter) kinds.push_back(constants.*kind);
    if (kinds.empty()) return gifts;
    std::erase_if(gifts, [&kinds](const _PresentData& gift) {
        return std::find(kinds.begin(), kinds.end(), gift.kind) == kinds.end();
    });
    return gifts;
}
