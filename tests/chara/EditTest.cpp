/*
 * Tests the editing of parties: two taps swap members, and the change waits in a temporary file
 * until the screen is left and the server has taken it. Forming a party and choosing the main one
 * are asked of the server at once. The tests cut or refuse answers in between and compare three
 * things: what the screen shows, through seeDetails; what is stored, through party; and whether a
 * change still waits, through isTempFile.
 */
#include "chara/EditScene.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/Routes.h"
#include "tests/Game.h"

namespace {

// Stands for the details of a character.
class Details : public Layer {};

class EditTest : public testing::Test {
protected:
    EditTest()
    {
        game.comeHome();
        routes().charaDetail = [this](size_t index, const std::vector<_DetailData>& charas, bool) {
            shown = charas[index].chara.u_id;
            return Scene::with(make<Details>());
        };
        open();
    }

    void open()
    {
        game.tap("Mypage/EditButton.png");
        game.until<EditScene>();
        game.run(1);
    }
    void reopen(DrumrollLib::Rows rows)
    {
        // The screen takes up the rows when it opens, so it is left and entered again.
        DrumrollLib::writeRows(SortList::PartyEdit, rows);
        game.back();
        game.until("MypageScene");
        open();
    }
    // Has the server form the party that is shown.
    void form()
    {
        game.tap("Edit/AutoEditButtonNormal.png");
        game.run(1);
        game.tap("160,115");
        // "No" closes the dialog without stopping the forming: the tests that call this rely on
        // the request to edit/set_auto.php.
        game.answer("No", "自動編成");
    }
    // A place of the party that is shown, from 1 on.
    void tapPlace(int place) { game.tap(placeOf(place)); }
    static std::string placeOf(int place)
    {
        // The gaps are uneven, 75 and then 68 twice, hence a table. Place 1 gives "57,448".
        constexpr int X[] = {57, 132, 200, 268};
        return std::to_string(X[place - 1]) + ",448";
    }
    // Those of the first row, from 1 on.
    void tapEntry(int entry) { game.tap(entryAt(entry)); }
    // Entries are 64 wide: the third is at 32 + 128, which gives "160,240".
    static std::string entryAt(int entry) { return std::to_string(32 + 64 * (entry - 1)) + ",240"; }
    // Opens the details there and closes them.
    uint32_t seeDetails(
        const std::string& place, const std::function<void()>& act = [] {})
    {
        game.hold(place, 0.5);
        game.until<Details>();
        // Runs while the details cover the edit screen, so a test can change the store before the
        // list comes back.
        act();
        Director::get().pop();
        game.until<EditScene>();
        game.run(1);
        return shown;
    }
    void flick(float way)
    {
        // Centred on the screen: -100 goes from 210 to 110 and brings the next party, 100 brings
        // the one before.
        game.drag({160 - way / 2, 400}, {160 + way / 2, 400}, 0.1);
        game.run(0.5);
    }
    // Party ids begin at 1. This is the stored party; changes that still wait are not in it.
    static std::array<uint32_t, 4> party(int id) { return PartyLib::readPartyAllData()[id - 1].chara_uid; }

    Game game;
    uint32_t shown = 0;
};

}  // namespace

TEST_F(EditTest, WhatWasChangedIsSentOnceWhenTheScreenIsLeft)
{
    const auto before = party(1);
    tapPlace(1);
    tapPlace(2);
    const auto swapped = [&] { return party(1)[0] == before[1] && party(1)[1] == before[0]; };

    // The second party is formed by the server.
    flick(-100);
    form();
    game.until<EditScene>("Edit/MainButtonOn.png");
    EXPECT_EQ(game.server().posts("edit/set_auto.php"), 1);
    // 0 stands for an empty place, so the server has filled all four.
    EXPECT_EQ(std::ranges::count(party(2), 0u), 0);

    // And becomes the main one, which the first party's change outlives.
    game.tap("Edit/MainButtonOn.png");
    game.until<EditScene>("Edit/MainButtonExists.png");
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 2);
    // Not stored yet, though the details opened from place 1 below already show the swap.
    EXPECT_FALSE(swapped());
    flick(100);
    EXPECT_EQ(seeDetails(placeOf(1)), before[1]);

    // A send that fails loses nothing.
    game.server().failOnce("edit/set_party.php");
    game.tap("All/Footer/MypageButton.png");
    game.answer("Retry");
    // Home is reached after the second try, by which time the swap is stored and the temporary
    // file is gone.
    game.until("MypageScene");
    EXPECT_TRUE(swapped());
    EXPECT_FALSE(PartyLib::isTempFile());
}

TEST_F(EditTest, ChangesWaitForTheServerUnlessItRefusesThem)
{
    auto before = party(1);
    const auto leaveAfterFailure = [&](const char* failure) {
        game.server().fail("edit/set_party.php", failure, 1);
        game.back();
        game.answer("Giveup");
        game.until("MypageScene");
    };
    for (const char* failure : {"silent", "empty", "DB_CONNECT_ERROR"}) {
        SCOPED_TRACE(failure);
        tapPlace(1);
        tapPlace(2);
        leaveAfterFailure(failure);
        // Giving up leaves the stored party alone, while the change goes on waiting.
        EXPECT_EQ(party(1), before);
        game.run(1);
        // Going to another screen sends what waits, and this time the server takes it.
        game.tap("All/Footer/WeaponButton.png");
        game.until("WeaponScene");
        // Each pass swaps the same two, so what is expected turns round every time: swapped, as at
        // first, swapped.
        std::swap(before[0], before[1]);
        EXPECT_EQ(party(1), before);

        game.back();
        game.until("MypageScene");
        game.run(1);
        open();
    }
    tapPlace(1);
    tapPlace(2);
    // A refusal ends the waiting: the temporary file is dropped and the party stays as it was
    // before these two taps.
    leaveAfterFailure("PARAM_ERROR");
    EXPECT_FALSE(PartyLib::isTempFile());
    EXPECT_EQ(party(1), before);
}

// The server has done what nobody heard of, and the player goes on with the party that is shown.
TEST_F(EditTest, WhoGivesUpOnALostAnswerKeepsThePartiesThatAreShown)
{
    const auto loseAnswer = [&](const char* path, const std::function<void()>& act) {
        game.server().fail(path, "cut");
        act();
        game.answer("Giveup");
        game.until<EditScene>();
        game.run(1);
    };
    tapPlace(1);
    tapPlace(2);
    // Taken before anything is stored, so the swap of the first two is written out here.
    const auto first = std::array{party(1)[1], party(1)[0], party(1)[2], party(1)[3]};
    flick(-100);
    loseAnswer("edit/set_auto.php", [&] { form(); });
    game.back();
    game.until("MypageScene");
    game.run(1);
    EXPECT_EQ(party(1), first);
    // The server has formed this party, but its answer was lost. The player saw it empty, and
    // empty it stays after the screen is left.
    EXPECT_EQ(party(2), (std::array<uint32_t, 4>{}));

    open();
    flick(-100);
    form();
    game.until<EditScene>("Edit/MainButtonOn.png");
    game.run(1);
    const auto second = party(2);
    loseAnswer("edit/set_main.php", [&] { game.tap("Edit/MainButtonOn.png"); });
    // Still the first here, as no answer came. Leaving the screen brings the second, which the
    // server had already made the main one.
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 1);
    game.back();
    game.until("MypageScene");
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 2);
    EXPECT_EQ(party(2), second);
    // A new start shows that both parties also hold beyond the running game.
    game.restart();
    game.comeHome();
    EXPECT_EQ(party(1), first);
    EXPECT_EQ(party(2), second);
}

TEST_F(EditTest, NothingChangedIsNothingSent)
{
    game.back();
    game.until("MypageScene");
    EXPECT_EQ(game.server().posts("edit/set_party.php"), 0);
}

TEST_F(EditTest, ADragOverTheListOpensNothingAndAFingerHeldOnItShowsTheDetails)
{
    // Slow and on the list itself, so it scrolls. Nobody may be picked and no details may open.
    game.drag({160, 150}, {160, 230}, 0.5);
    game.run(0.5);
    EXPECT_TRUE(game.screen<EditScene>());
    EXPECT_FALSE(PartyLib::isTempFile());
    // The list stays where it was.
    std::array<uint32_t, 2> held;
    // The same point is held twice. Finding the same character shows that the list did not jump
    // back, and that it is not the newest shows that it had moved.
    for (uint32_t& chara : held) chara = seeDetails("32,160");
    EXPECT_NE(held[0], CharaLib::readAllData().back().u_id);
    EXPECT_EQ(held[0], held[1]);
}

TEST_F(EditTest, WhoeverTheServerHasPutIntoThePartyWaitsForNoPlace)
{
    constexpr int StrongestFirst = DrumrollLib::FirstRow + 5;
    reopen({.sort = StrongestFirst});
    flick(-100);
    const uint32_t chosen = seeDetails(entryAt(1));
    // Now picked, this one waits for a place while the server forms the party.
    tapEntry(1);
    form();
    game.until<EditScene>("Edit/MainButtonOn.png");
    game.run(1);
    const auto formed = party(2);
    // Should the server leave the chosen one out, the rest would prove nothing.
    ASSERT_EQ(std::ranges::count(formed, chosen), 1);
    // A place of somebody else: if the choice were still waiting, this tap would make a change and
    // leave a temporary file.
    tapPlace(formed[0] == chosen ? 2 : 1);
    EXPECT_FALSE(PartyLib::isTempFile());
}

TEST_F(EditTest, WhoeverHasLeftTheListWaitsForNoPlace)
{
    constexpr int Favourites = DrumrollLib::FirstRow + 3;
    const auto lock = [](int isLocked) {
        Dictionary charas = CharaLib::readData();
        // Walks over a second copy, so that replacing entries in the first does not disturb the
        // loop.
        for (const auto& [u_id, chara] : CharaLib::readData()) {
            Dictionary changed = *chara.dictionary();
            changed.set("lock_flg", isLocked);
            charas.set(u_id, std::move(changed));
        }
        CharaLib::writeData(charas);
    };
    lock(1);
    reopen({.where = Favourites});
    // The second party is still empty, so a choice that waited would find a free place there.
    flick(-100);
    tapEntry(1);
    // With every lock taken away under the details, the filter shows nobody on return, and the one
    // picked before must be forgotten.
    seeDetails(entryAt(1), [&] { lock(0); });
    tapPlace(1);
    EXPECT_FALSE(PartyLib::isTempFile());
}
