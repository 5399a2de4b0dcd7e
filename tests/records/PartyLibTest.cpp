/*
 * Checks how characters are joined with their weapons, how their attack adds up, and what the
 * party files give back after each write. The first two tests work on dictionaries and records
 * alone. The others set up a Phone before their first read or write and expect nothing stored at
 * that point; their later steps build on what earlier ones stored, so the order of the calls
 * counts. The last test stores parties and expeditions first and then takes one Whereabouts, which
 * answers from both.
 */
#include "records/chara/PartyLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"
#include "records/chara/Whereabouts.h"

TEST(PartyLib, AMemberComesWithItsWeapon)
{
    // The keys are unique ids as text: weapon_uid 4 leads character 7 to the weapon under "4",
    // while character 8 names no weapon.
    Dictionary charas{{"7", Dictionary{{"u_id", 7}, {"at", 10}, {"weapon_uid", 4}}},
                      {"8", Dictionary{{"u_id", 8}, {"at", 20}}}};
    Dictionary weapons{{"4", Dictionary{{"u_id", 4}, {"at", 15}}}};
    // Ids 0 and 9 have no character, yet each keeps its place, so a member's index stays the index
    // of its id in the request.
    std::vector<_DetailData> members = DetailLib::members({7, 8, 0, 9}, charas, weapons);
    ASSERT_EQ(members.size(), 4u);
    EXPECT_EQ(members[0].chara.u_id, 7u);
    EXPECT_EQ(members[0].weapon.u_id, 4u);
    // An attr_id of -1 tells a missing weapon or character from a real one.
    EXPECT_EQ(members[1].weapon.attr_id, -1);
    EXPECT_EQ(members[2].chara.attr_id, -1);

    // By total attack, highest first.
    std::vector<_DetailData> pairs = DetailLib::ownedPairs(CharaLib::setAllData(charas), weapons, 5);
    ASSERT_EQ(pairs.size(), 2u);
    // 10 of its own and 15 from the weapon make 25, ahead of 20. Sorted by the characters' own
    // attack, the two would stand the other way round.
    EXPECT_EQ(pairs[0].chara.total_at, 25);
    EXPECT_EQ(pairs[0].weapon.at, 15);
    EXPECT_EQ(pairs[1].chara.total_at, 20);
}

TEST(DetailLib, AListShowsTheSumWithTheExclusiveBonus)
{
    _DetailData pair;
    pair.chara.at = 100;
    pair.chara.hp = 7;
    pair.weapon.at = 20;
    pair.weapon.ecls_at_add = 3;
    pair.weapon.ecls_hp_add = 5;
    // Type 1 is attack: 100 + 20 = 120, and 3 more with the exclusive bonus. Type 2 is hp: 7 from
    // the character alone, and 12 with the bonus of 5. Type 3 gives 0 either way.
    for (auto [type, plain, exclusive] : {std::tuple{1, 120, 123}, {2, 7, 12}, {3, 0, 0}}) {
        EXPECT_EQ(DetailLib::getViewStatusNum(type, pair), plain);
        EXPECT_EQ(DetailLib::getViewStatusNum(type, pair, true), exclusive);
    }
}

TEST(PartyLib, TheDraftHoldsTheKeysOfItsRequest)
{
    Phone phone;
    EXPECT_FALSE(PartyLib::isTempFile());
    EXPECT_TRUE(PartyLib::writeTempData({{1, 1, {5, 6, 0, 7}}, {2, 0, {}}, {3, 0, {}}}));
    // Writing a list replaces the whole draft. Two parties with four places each leave 8 keys; if
    // the third party of the write before had stayed, there would be 12.
    EXPECT_TRUE(PartyLib::writeTempData({{1, 1, {5, 6, 0, 7}}, {2, 0, {}}}));
    EXPECT_EQ(PartyLib::readTempData().size(), 8u);
    // The key names the place first and the party second, so this is the fourth place of party 1.
    // An empty place is kept as "0" and not left out.
    EXPECT_EQ(PartyLib::readTempData().text("chara_uid4_1"), "7");
    EXPECT_EQ(PartyLib::readTempData().text("chara_uid3_1"), "0");
    // A single party is added to the draft instead of replacing it: 8 + 4 = 12 keys.
    EXPECT_TRUE(PartyLib::writeTempData(_PartyData{4, 0, {9, 0, 0, 0}}));
    EXPECT_EQ(PartyLib::readTempData().size(), 12u);
    EXPECT_EQ(PartyLib::readTempData().text("chara_uid1_4"), "9");
    EXPECT_TRUE(PartyLib::dropTempData());
    EXPECT_FALSE(PartyLib::isTempFile());
}

TEST(PartyLib, TheMainPartyIsTheOneMarked)
{
    Phone phone;
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 0);
    // Party 1 comes second here but carries main_flg, so the mark decides and not the order.
    EXPECT_TRUE(PartyLib::writePartyData(
        {{"2", Dictionary{{"party_id", 2}}}, {"1", Dictionary{{"party_id", 1}, {"main_flg", 1}}}}));
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 1);
    // A reply without the part is refused, and the parties stored before stay as they were.
    EXPECT_FALSE(PartyLib::writePartyData(Dictionary::none()));
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 1);
}

TEST(Whereabouts, TellsMainPartyOthersAndExpeditions)
{
    Phone phone;
    // Character 6 stands in both parties, so it is in the main party and in another one at once.
    PartyLib::writePartyData({{"1", Dictionary{{"party_id", 1}, {"chara_uid1", 5}, {"chara_uid2", 6}}},
                              {"2", Dictionary{{"party_id", 2}, {"main_flg", 1}, {"chara_uid4", 6}}}});
    // Expedition 1 has an explore_id, which makes its member away. Expedition 2 has none, so its
    // members are idle.
    ExploreLib::writePartyData({{"1", Dictionary{{"party_id", 1}, {"explore_id", 3}, {"chara_uid1", 7}}},
                                {"2", Dictionary{{"party_id", 2}, {"chara_uid1", 8}, {"chara_uid2", 5}}}});
    const Whereabouts where = Whereabouts::read();
    // Id 0 stands for an empty place and must be found nowhere, although these parties have empty
    // places. Character 5 shows that another party and an idle expedition do not rule each other
    // out.
    for (const auto& [u_id, inMain, inOther, away, idle] : {std::tuple{0u, false, false, false, false},
                                                            {5u, false, true, false, true},
                                                            {6u, true, true, false, false},
                                                            {7u, false, false, true, false},
                                                            {8u, false, false, false, true},
                                                            {9u, false, false, false, false}}) {
        EXPECT_EQ(where.isInMainParty(u_id), inMain) << u_id;
        EXPECT_EQ(where.isInOtherParty(u_id), inOther) << u_id;
        EXPECT_EQ(where.isAway(u_id), away) << u_id;
        EXPECT_EQ(where.isInIdleExpedition(u_id), idle) << u_id;
    }
}
