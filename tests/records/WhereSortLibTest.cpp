/*
 * Tests the filters that pick characters and presents for a list. Characters are chosen by a kind
 * and a value, and for some kinds by the parties stored on the phone, so those are written before
 * the filter runs. Presents are chosen by reward kinds whose numbers come from the definitions,
 * which the test sets itself.
 */
#include "records/WhereSortLib.h"

#include <gtest/gtest.h>

#include "core/DefineLib.h"
#include "core/Phone.h"
#include "records/chara/PartyLib.h"
#include "records/quest/ExploreLib.h"

TEST(WhereSortLib, ShowsTheCharactersThatTheDrumNames)
{
    Phone phone;
    auto chara = [](int u_id, int attribute, int tribe, int rarity, int lock) {
        return Dictionary{{"u_id", u_id},
                          {"attr_id", attribute},
                          {"tribe_id", tribe},
                          {"rare_id", rarity},
                          {"lock_flg", lock}};
    };
    const Dictionary charas{{"1", chara(1, 1, 2, 3, 0)},
                            {"2", chara(2, 2, 1, 3, 1)},
                            {"3", chara(3, 1, 1, 4, 0)},
                            {"4", chara(4, 3, 3, 5, 1)}};
    // Character 3 is in two parties but may be listed only once.
    PartyLib::writePartyData(
        {{"1", Dictionary{{"chara_uid1", 3}, {"chara_uid2", 1}}}, {"2", Dictionary{{"chara_uid1", 3}}}});
    // One place is empty, and one member is no longer the player's.
    ExploreLib::writePartyData(
        {{"1", Dictionary{{"chara_uid1", 4}, {"chara_uid3", 9}}}, {"2", Dictionary{{"chara_uid2", 2}}}});
    // Kinds 1, 2 and 3 compare attribute, tribe and rarity with the value; the others ignore it.
    // Kind 4 shows party members in the order of the character list, so 1 before 3 although the
    // party names 3 first. Kind 5 follows the places of the expedition parties instead, so 4
    // before 2, and skips the empty place and the unknown 9. Kind 7 shows the locked ones.
    const struct {
        int8_t kind;
        int32_t value;
        std::vector<uint32_t> shown;
    } cases[] = {{0, 0, {1, 2, 3, 4}}, {1, 1, {1, 3}}, {2, 1, {2, 3}}, {3, 3, {1, 2}},
                 {4, 0, {1, 3}},       {5, 0, {4, 2}}, {7, 0, {2, 4}}};
    for (auto& [kind, value, shown] : cases) {
        std::vector<uint32_t> ids;
        for (const _CharaData& one : WhereSortLib::whereCharaData(charas, kind, value))
            ids.push_back(one.u_id);
        EXPECT_EQ(ids, shown) << int(kind);
    }
}

TEST(WhereSortLib, PointsAreAllCurrenciesButTheOneThatIsBought)
{
    Phone phone;
    // These numbers are the test's own. The filter has to look them up by name, so they need only
    // differ from each other.
    constexpr int8_t Chara = 1, Weapon = 2, Gold = 3, Lomix = 4, Glory = 5, Fate = 6;
    constexpr int8_t All = 1, Charas = 2, Points = 3;
    DefineLib::setData({{"DEF_REWARD_KIND_CHARA", Chara},
                        {"DEF_REWARD_KIND_WEAPON", Weapon},
                        {"DEF_REWARD_KIND_GOLD", Gold},
                        {"DEF_REWARD_KIND_LOMIX", Lomix},
                        {"DEF_REWARD_KIND_GLORY", Glory},
                        {"DEF_REWARD_KIND_FATE", Fate},
                        {"DEF_PRESENT_BOX_ACCEPT_ALL", All},
                        {"DEF_PRESENT_BOX_ACCEPT_CHARA", Charas},
                        {"DEF_PRESENT_BOX_ACCEPT_POINT", Points}});
    const struct {
        int8_t filter;
        std::vector<int> shown;
    } cases[] = {
        {All, {Chara, Weapon, Gold, Lomix, Glory, Fate}}, {Charas, {Chara}}, {Points, {Gold, Glory, Fate}}};
    std::vector<_PresentData> gifts(6);
    // One present of each kind, with kind 1 at index 0.
    for (int8_t kind = Chara; kind <= Fate; ++kind) gifts[kind - 1].kind = kind;
    for (auto& [filter, shown] : cases) {
        std::vector<int> kinds;
        for (const _PresentData& gift : WhereSortLib::wherePresentData(gifts, filter))
            kinds.push_back(gift.kind);
        EXPECT_EQ(kinds, shown) << int(filter);
    }
}
