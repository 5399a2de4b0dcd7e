/*
 * Checks how parties for battles and for expeditions are edited. The fixture stores twelve
 * characters and both kinds of parties. The tests then choose places and characters on an edit
 * object, ask it how a character stands, and look at the members and at the draft each change
 * leaves behind. The draft lies in files, so a later read() or a new edit object meets what an
 * earlier one has done.
 */
#include "records/chara/PartyEdit.h"

#include <gtest/gtest.h>

#include "core/Phone.h"

using enum ThumLabelLib::Label;

namespace {

Dictionary party(int32_t id, std::array<uint32_t, 4> members, Dictionary more = {})
{
    more.set("party_id", id);
    // The fields are numbered from 1, and a member of 0 leaves its place empty.
    for (size_t i = 0; i < members.size(); ++i) more.set("chara_uid" + std::to_string(i + 1), members[i]);
    return more;
}

// Characters 1 to 12. All have groups of their own but for 11, who is another 1.
class PartyEditTest : public testing::Test {
protected:
    // The phone is a member and thus exists before this body stores anything. Battle party 2 is
    // the main one, and expedition party 2 is on its way with 7, while 6, 8 and 9 are still at
    // home.
    PartyEditTest()
    {
        phone.giveConstants({{"DEF_PARTY_MAX", 3}, {"DEF_EXPLORE_PARTY_MAX", 3}});
        Dictionary charas;
        for (int u_id = 1; u_id <= 12; ++u_id)
            charas.set(toText(int64_t{u_id}),
                       Dictionary{{"u_id", u_id}, {"group_id", u_id == 11 ? 1 : u_id}});
        CharaLib::writeData(charas);
        PartyLib::writePartyData(
            {{"1", party(1, {5, 0, 0, 0})}, {"2", party(2, {1, 2, 3, 4}, {{"main_flg", 1}})}});
        ExploreLib::writePartyData({{"1", party(1, {6, 0, 0, 0})},
                                    {"2", party(2, {7, 0, 0, 0}, {{"explore_id", 3}, {"clear_time", 9}})},
                                    {"3", party(3, {8, 9, 0, 0})}});
    }

    // The labels on a character, whether it is barred, and whether choosing it asks first. The
    // last is not looked at for a barred one.
    struct Expected {
        uint32_t u_id;
        std::vector<ThumLabelLib::Label> labels;
        bool isOff;
        bool isAsked;
    };
    static void check(const PartyEdit& edit, const std::vector<Expected>& all)
    {
        for (const auto& [u_id, labels, isOff, isAsked] : all) {
            const _CharaData chara = CharaLib::readData(u_id);
            EXPECT_EQ(edit.standing(chara).labels, labels) << u_id;
            EXPECT_EQ(edit.standing(chara).isOff(), isOff) << u_id;
            if (isOff) continue;
            EXPECT_EQ(!edit.question(chara).empty(), isAsked) << u_id;
        }
    }
    static std::array<uint32_t, 4> membersOf(const PartyEdit& edit)
    {
        // Keeps the order of the places, so a swap shows as well as a replacement.
        std::array<uint32_t, 4> members;
        for (size_t i = 0; i < members.size(); ++i) members[i] = edit.members()[i].chara.u_id;
        return members;
    }

    Phone phone;
};

using Members = std::array<uint32_t, 4>;

}  // namespace

TEST_F(PartyEditTest, APartyForBattlesTellsWhoMayJoin)
{
    BattleParties edit;
    // Editing opens at the main party, not at the first.
    EXPECT_EQ(edit.party().party_id, 2);
    // 11 is barred because 1, of the same group, is a member. 6 waits in an expedition party and
    // may come after a question, but 7 is away. 5 belongs to another battle party and is free
    // without one.
    check(edit, {{1, {SelectParty}, true, false},
                 {11, {SelectParty}, true, false},
                 {5, {}, false, false},
                 {6, {AllExplore}, false, true},
                 {7, {NowExplore}, true, false},
                 {10, {}, false, false}});
    // Another of its group may take the place of the first.
    edit.choosePlace(0);
    check(edit, {{1, {SelectParty}, true, false}, {11, {}, false, false}, {2, {SelectParty}, true, false}});
}

TEST_F(PartyEditTest, AnExpeditionPartyTellsWhoMayJoin)
{
    // The argument counts from 0, so this is party 3 with the members 8 and 9.
    ExpeditionParties edit(2);
    // The main party's members are barred here, while those of another battle or expedition party
    // may come after a question.
    check(edit, {{8, {SelectExplore}, true, false},
                 {1, {MainParty}, true, false},
                 {7, {NowExplore}, true, false},
                 {5, {SubParty}, false, true},
                 {6, {SubExplore}, false, true},
                 {10, {}, false, false}});
    edit.choosePlace(0);
    // The label of 8, who holds the chosen place, changes, while 9 keeps its own.
    check(edit, {{8, {SelectNow}, true, false}, {9, {SelectExplore}, true, false}});

    // Nobody is in the main party when there is none.
    PartyLib::writePartyData({{"2", party(2, {1, 2, 3, 4})}});
    check(ExpeditionParties(2), {{1, {SubParty}, false, true}});
}

TEST_F(PartyEditTest, PlaceAndCharacterAreChosenInEitherOrder)
{
    BattleParties edit;
    const auto choose = [&](uint32_t u_id) { edit.chooseChara(CharaLib::readData(u_id)); };
    edit.choosePlace(1);
    choose(10);
    EXPECT_EQ(membersOf(edit), (Members{1, 10, 3, 4}));
    // A completed choice clears the place, or the next character would land there as well.
    EXPECT_EQ(edit.place(), PartyEdit::None);
    choose(12);
    edit.choosePlace(0);
    EXPECT_EQ(membersOf(edit), (Members{12, 10, 3, 4}));
    // Two places one after the other swap their members.
    edit.choosePlace(0);
    edit.choosePlace(3);
    EXPECT_EQ(membersOf(edit), (Members{4, 10, 3, 12}));
    // A second time takes a character back, and who is away is not chosen at all.
    choose(5);
    choose(5);
    choose(7);
    edit.choosePlace(2);
    EXPECT_EQ(membersOf(edit), (Members{4, 10, 3, 12}));
    // No character was waiting, so the place stays chosen.
    EXPECT_EQ(edit.place(), 2);
}

TEST_F(PartyEditTest, TheDraftLiesOverTheStoredParties)
{
    BattleParties edit;
    edit.choosePlace(1);
    edit.chooseChara(CharaLib::readData(10));
    // Three parties of four places are drafted, although two are stored.
    EXPECT_EQ(PartyLib::readTempData().size(), 12u);
    PartyLib::writePartyData(
        {{"1", party(1, {5, 0, 0, 0}, {{"main_flg", 1}})}, {"2", party(2, {1, 2, 3, 4})}});
    edit.read();
    // The edit stays with party 2 and keeps 10 from the draft, though the main party is now 1. A
    // new edit opens there.
    EXPECT_EQ(membersOf(edit), (Members{1, 10, 3, 4}));
    EXPECT_EQ(BattleParties().party().party_id, 1);

    // Who is gone leaves the stored party, also where its members have changed their places.
    edit.choosePlace(0);
    edit.choosePlace(2);
    edit.choosePlace(0);
    edit.chooseChara(CharaLib::readData(2));
    // The swap first gives 3, 10, 1, 4. Then 2, whom 10 had replaced, takes the place of 3.
    EXPECT_EQ(membersOf(edit), (Members{2, 10, 1, 4}));
    Dictionary charas = CharaLib::readData();
    charas.erase("10");
    CharaLib::writeData(charas);
    edit.read();
    // With 10 deleted the draft of this party is given up as a whole and not just in one place,
    // and the draft file is corrected with it.
    EXPECT_EQ(membersOf(edit), (Members{1, 2, 3, 4}));
    EXPECT_EQ(PartyLib::readTempData().text("chara_uid1_2"), "1");
    EXPECT_EQ(PartyLib::readTempData().text("chara_uid2_2"), "2");
}

TEST_F(PartyEditTest, WhoJoinsAnExpeditionPartyLeavesEveryOther)
{
    ExpeditionParties edit(2);
    for (uint32_t u_id : {5u, 6u}) {
        edit.choosePlace(u_id == 5 ? 2 : 3);
        edit.chooseChara(CharaLib::readData(u_id));
    }
    EXPECT_EQ(membersOf(edit), (Members{8, 9, 5, 6}));
    // 6 has left expedition party 1 in the draft. 5 came from a battle party, whose draft is not
    // even begun.
    EXPECT_EQ(ExploreLib::readTempData().text("chara_uid1_1"), "0");
    EXPECT_EQ(ExploreLib::readTempData().text("chara_uid4_3"), "6");
    EXPECT_FALSE(PartyLib::isTempFile());

    // Replaced at once, the first is still in the party for battles, and the second nowhere.
    for (int place : {2, 3}) {
        edit.choosePlace(place);
        edit.chooseChara(CharaLib::readData(place == 2 ? 10 : 12));
    }
    // Replaced by 10 and 12, 5 is again just a member of its battle party, while 6 does not return
    // to the expedition party it left.
    check(edit, {{5, {SubParty}, false, true}, {6, {}, false, false}});
}
