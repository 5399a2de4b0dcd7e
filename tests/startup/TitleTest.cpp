/*
 * Follows the game from its first picture to the title, and from a tap on the title to the scene
 * that fits the player. The first test lets time pass without a touch and measures each change of
 * scene. The others change what the phone has kept, namely the publisher's login, the own id, the
 * status and a saved battle, and then look where the title leads.
 */
#include "startup/TitleScene.h"

#include "core/File.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "engine/Clock.h"
#include "startup/InitScene2.h"
#include "tests/Game.h"

TEST(Boot, TheLogosAndTheNoticeLeadToTheTitleByThemselves)
{
    Game game;
    const double start = Clock::preciseNow();
    const auto sinceStart = [&] { return Clock::preciseNow() - start; };
    ASSERT_TRUE(game.screen<InitScene2>());
    game.until<InitScene>();
    // The times count from the start, not from the scene before: InitScene comes at 1.5 seconds,
    // the next scene 1.25 seconds later, and the login another 1.75 seconds after that.
    EXPECT_NEAR(sinceStart(), 1.5, 0.05);
    game.until<InitAttentionScene>();
    EXPECT_NEAR(sinceStart(), 2.75, 0.05);
    game.until<TitleLoginScene>();
    EXPECT_NEAR(sinceStart(), 4.5, 0.05);
    game.until<TitleScene>("ver 1.0.0");
}

// Nobody has a password yet by which to come back.
TEST(Title, WhoLosesTheAccountWhileTheyLearnBeginsAnew)
{
    Game game;
    game.server().setTutorial(true);
    game.leaveTitle();
    game.until("RegistSetNameScene");
    const uint32_t lost = UserLib::readOwnId();
    EXPECT_NE(lost, 0u);
    // With this file gone the id still kept on the phone is not enough, and the player is
    // registered under a new one.
    File::dropFile("fastinfo.plist");
    game.restart();
    game.leaveTitle();
    game.until("RegistSetNameScene");
    EXPECT_NE(UserLib::readOwnId(), lost);
    EXPECT_NE(UserLib::readOwnId(), 0u);
}

TEST(Title, ATapLeadsOnByHowFarThePlayerHasCome)
{
    // Progress 127 still leads to the tutorial even with a saved battle, while 128 leads to the
    // login just as -1 does. A saved battle counts only for a player who is through, and only
    // while the own id equals the uid 7 written below; 0 and 8 lead to the tutorial.
    const struct {
        // In the player's status; without one there is no player yet.
        const char* progress;
        bool hasBattle;
        std::string next;
        uint32_t ownId = 7;
    } cases[] = {
        {"", true, "tutorial"},
        {"0", false, "tutorial"},
        {"127", true, "tutorial"},
        {"-1", false, "login"},
        {"128", false, "login"},
        {"-1", true, "battle"},
        // What the phone has forgotten, the way of a new player brings back.
        {"-1", true, "tutorial", 0},
        {"-1", true, "tutorial", 8},
    };
    Game game;
    File::writeDictionary("fastinfo.plist", {{"fast_id", "f"}, {"sign", "s"}, {"uid", 7}});
    std::string opened;
    const auto open = [&opened](const char* name) {
        opened = name;
        return Scene::with(make<Layer>());
    };
    routes().tutorial = [&] { return open("tutorial"); };
    routes().login = [&] { return open("login"); };
    routes().battleReturn = [&](Layer&) { return open("battle"); };
    for (const auto& [progress, hasBattle, next, ownId] : cases) {
        SCOPED_TRACE(progress);
        UserLib::writeOwnId(ownId);
        // The case without a status has to stay first, because nothing here removes the status
        // that a later case writes.
        if (*progress) UserLib::writeStatusData({{"tuto_prog", progress}});
        // The file is written or dropped each time, so that no battle is left over from the case
        // before.
        hasBattle ? File::writeBinary("b1.plist", "battle") : File::dropFile("b1.plist");
        Director::get().replace(routes().title());
        game.run(1);
        game.tap("160,200");
        EXPECT_EQ(opened, next);
        game.run(3);
    }
}
