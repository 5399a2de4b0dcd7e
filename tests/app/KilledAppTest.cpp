/*
 * Starts battles and breaks them off, by ending the app at a random frame, by failing the request
 * that begins them, or by damaging the save, and then lets the next start take them up again.
 * playOn carries a battle that goes on through to its end. The measure is the server's count of
 * changes, which shows whether a battle was begun or won twice or not at all, and home has to be
 * within reach whatever happened.
 */
#include <random>

#include "battle/BattleScene.h"
#include "core/File.h"
#include "engine/Clock.h"
#include "records/battle/BattleReturnLib.h"
#include "tests/app/Veteran.h"

namespace {

constexpr const char* Result = "battle/result.php";
constexpr const char* NoReturn = "沒有辦法從中途繼續接關";

// Wins every battle at once, and taps through all that it leads to. Tells whether it is over before so many
// frames.
bool playOn(Veteran& game, int frames)
{
    for (int frame = 0; frame < frames; ++frame) {
        // Looked at first in each frame, so a game that has already arrived is left alone. With 0
        // frames there is no look, and the answer is false.
        if (game.sees("Mypage/EditButton.png") || game.sees("img/area/1_list.png")) return true;
        // Down to 1 and not to 0, so that a blow in the battle still has to fell them; min keeps
        // those already at 0 where they are.
        if (auto* screen = game.screen<BattleScene>())
            for (auto& enemy : screen->battle().field().enemies()) enemy.hp = std::min(enemy.hp, 1);
        if (frame % 20 == 0) {
            if (game.sees("Adv/SkipButton.png")) game.tap("Adv/SkipButton.png");
            if (frame > 200) touch(game, {160, 200});
        }
        game.tick(1);
    }
    return false;
}

}  // namespace

TEST(KilledApp, ABattleThatHasBegunIsWonOnce)
{
    Veteran game;
    std::mt19937 chance(uint32_t(testing::UnitTest::GetInstance()->random_seed()));
    for (int kill = 0; kill < 5; ++kill) {
        // From 0 to 2499, so the end can come early in the battle, in its midst or after it. The
        // same seed brings the same frames.
        const int frame = int(chance() % 2500);
        SCOPED_TRACE(frame);
        const int won = game.server().changes(Result), begun = game.server().changes("battle/update.php");
        Director::get().replaceAll(
            routes().battle({.area_id = 1, .stage_id = 1, .helper_id = 900001, .party_id = 1}));
        // Puts the battle in place before the first frame is counted; for a kill at frame 0 playOn
        // does not run a single tick.
        Director::get().applyChanges();
        playOn(game, frame);
        game.restart();
        game.leaveTitle();
        game.run(1.5);
        // The question need not come: the app may have ended before there was a save or after the
        // battle was over.
        if (game.sees("Popup/Button/Yes.png")) {
            game.tap("Popup/Button/Yes.png");
            game.run(2);
            // The server may not have begun it yet.
            if (game.sees(NoReturn)) game.tap("Popup/Button/Next.png");
            EXPECT_TRUE(playOn(game, 6000));
        }
        EXPECT_TRUE(game.findHome());
        // Both differences are 0 when the battle never began on the server, and both 1 when it
        // did; a lost or doubled result makes them unequal.
        EXPECT_EQ(game.server().changes(Result) - won, game.server().changes("battle/update.php") - begun);
    }
}

TEST(KilledApp, ABattleIsOfferedWhenNobodyHasHeardThatItHasBegun)
{
    constexpr const char* Question = "要繼續進行任務嗎？";
    Veteran game;
    const struct {
        const char* failure;
        // What the next try meets.
        const char* again;
        bool isOffered, hasBegun;
    } Cases[] = {{"cut", nullptr, true, true},
                 {"cut", "DB_CONNECT_ERROR", true, true},
                 {"silent", nullptr, true, false},
                 {"ACT_ERROR", nullptr, false, false}};
    for (const auto& [failure, again, isOffered, hasBegun] : Cases) {
        SCOPED_TRACE(failure);
        const int before = game.server().changes("battle/update.php");
        game.server().fail("battle/update.php", failure);
        Director::get().replaceAll(
            routes().battle({.area_id = 1, .stage_id = 1, .helper_id = 900001, .party_id = 1}));
        if (again) {
            game.until("Popup/Button/Retry.png");
            game.server().fail("battle/update.php", again);
            game.answer("Retry");
        }
        game.answer("Giveup");
        game.leaveTitle();
        // The flag counts as 0 or 1. After "cut" the server has begun the battle though nobody
        // heard of it, and the retry that fails must not add another.
        EXPECT_EQ(game.server().changes("battle/update.php") - before, hasBegun);
        if (isOffered) {
            // A tap beside the question leaves it for later.
            game.until(Question);
            game.run(0.5);
            game.tap("160,30");
            game.leaveTitle();
            game.answer("Yes", Question);
            if (hasBegun) {
                game.until<BattleScene>();
                EXPECT_TRUE(playOn(game, 6000));
            } else {
                game.answer("Next", NoReturn);
            }
        }
        EXPECT_TRUE(game.findHome());
        EXPECT_FALSE(BattleReturnLib::isBattleSave());
    }
}

// What cannot be read of it costs the battle at the most, and the player hears of it.
TEST(KilledApp, ABattleWhoseSaveIsDamagedGoesOnOrIsGivenUp)
{
    Veteran game;
    auto turn = size_t(testing::UnitTest::GetInstance()->random_seed());
    for (int part = 1; part <= 11; ++part) {
        // Emptied, halved or removed, and the next part gets the next of these: with a turn of 7,
        // part 1 is halved, part 2 removed and part 3 emptied.
        const size_t way = turn++ % 3;
        SCOPED_TRACE(std::to_string(part) + " " + std::to_string(way));
        Director::get().replaceAll(
            routes().battle({.area_id = 1, .stage_id = 1, .helper_id = 900001, .party_id = 1}));
        Director::get().applyChanges();
        for (int frame = 0; frame < 1200 && !BattleReturnLib::isBattleSave(); ++frame) {
            if (game.sees("Adv/SkipButton.png")) game.tap("Adv/SkipButton.png");
            game.tick(1);
        }
        EXPECT_TRUE(BattleReturnLib::isBattleSave());
        game.run(3);
        const std::string path = BattleReturnLib::saveFile(part), bytes = File::readBinary(path).value_or("");
        const std::string damaged[] = {"", bytes.substr(0, bytes.size() / 2)};
        way < 2 ? void(File::writeBinary(path, damaged[way])) : void(File::dropFile(path));
        // Action points come back meanwhile.
        Clock::shift(3600);
        game.restart();
        game.leaveTitle();
        game.run(1.5);
        if (game.sees("Popup/Button/Yes.png")) {
            const int won = game.server().changes(Result);
            game.tap("Popup/Button/Yes.png");
            game.run(4);
            // Two ends are allowed: the save is refused and no result is asked for, or the battle
            // goes on and gives exactly one.
            if (!game.sees(NoReturn)) {
                EXPECT_TRUE(playOn(game, 6000));
                EXPECT_EQ(game.server().changes(Result), won + 1);
            }
        }
        EXPECT_TRUE(game.findHome());
    }
}
