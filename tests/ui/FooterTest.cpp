/*
 * Follows the footer when a button leaves the screen while edited parties still wait in temporary
 * files. The edits are written straight through PartyLib and ExploreLib, and the test server
 * refuses a request once. The tests then retry or give up, and compare the requests sent, the
 * temporary files and the stored parties.
 */
#include "records/chara/CharaLib.h"
#include "records/chara/PartyLib.h"
#include "records/quest/ExploreLib.h"
#include "tests/Game.h"

namespace {

std::vector<std::string> posts(Game& game)
{
    std::vector<std::string> paths;
    for (const auto& asked : game.server().requests())
        if (asked.path.ends_with("set_party.php")) paths.push_back(asked.path);
    return paths;
}

}  // namespace

TEST(Footer, SendsEditedPartiesAndThenExpeditionsBeforeItLeavesTheScreen)
{
    Game game;
    game.comeHome();
    const std::vector<_CharaData> charas = CharaLib::readAllData();
    _PartyData party = PartyLib::readMainPartyData();
    std::swap(party.chara_uid[0], party.chara_uid[1]);
    ASSERT_TRUE(PartyLib::writeTempData(party));
    std::vector<_ExplorePartyData> expeditions = ExploreLib::readAllPartyData();
    // Index 0 here is the party that readPartyData knows as number 1.
    expeditions[0].chara_uid[0] = charas.back().u_id;
    ASSERT_TRUE(ExploreLib::writeTempData(expeditions));
    posts(game);

    // The first request is refused once, and done when it is tried again.
    game.server().fail("edit/set_party.php", "503", 1);
    game.tap("All/Footer/QuestButton.png");
    game.until("Popup/Button/Retry.png");
    // A refused request must leave the temporary file in place, or there would be nothing to send
    // again.
    EXPECT_TRUE(PartyLib::isTempFile());
    game.tap("Popup/Button/Retry.png");
    game.until("QuestAreaScene");
    // The refused request and its repetition come first. The expeditions follow only after the
    // party has been accepted.
    EXPECT_EQ(posts(game), (std::vector<std::string>{"edit/set_party.php", "edit/set_party.php",
                                                     "explore/set_party.php"}));
    EXPECT_FALSE(PartyLib::isTempFile());
    EXPECT_FALSE(ExploreLib::isTempFile());
    EXPECT_EQ(PartyLib::readMainPartyData().chara_uid, party.chara_uid);
    EXPECT_EQ(ExploreLib::readPartyData(1).chara_uid[0], charas.back().u_id);
}

TEST(Footer, AnExpeditionPartyThatIsGivenUpIsForgotten)
{
    Game game;
    game.comeHome();
    std::vector<_ExplorePartyData> expeditions = ExploreLib::readAllPartyData();
    expeditions[0].chara_uid[0] = CharaLib::readAllData().back().u_id;
    ASSERT_TRUE(ExploreLib::writeTempData(expeditions));
    game.server().fail("explore/set_party.php", "503", 1);
    game.tap("All/Footer/QuestButton.png");
    // Giving up drops the edit and still lets the screen change. The stored party keeps the 0 it
    // had in that place.
    game.answer("Giveup");
    game.until("QuestAreaScene");
    EXPECT_FALSE(ExploreLib::isTempFile());
    EXPECT_EQ(ExploreLib::readPartyData(1).chara_uid[0], 0u);
}
