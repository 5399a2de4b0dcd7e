#include <random>

#include "battle/BattleScene.h"
#include "tests/app/Veteran.h"

namespace {

constexpr const char* Result = "battle/result.php";

// Wins every battle at once, and taps through all that it leads to. Tells whether it is over before so many
// frames.
bool playOn(Veteran& game, int frames)
{
    for (int frame = 0; frame < frames; ++frame) {
        if (game.sees("Mypage/EditButton.png") || game.sees("img/area/1_list.png")) return true;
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
        const int frame = int(chance() % 2500);
        SCOPED_TRACE(frame);
        const int won = game.server().changes(Result), begun = game.server().changes("battle/update.php");
        Director::get().replaceAll(
            routes().battle({.area_id = 1, .stage_id = 1, .helper_id = 900001, .party_id = 1}));
        Director::get().applyChanges();
        playOn(game, frame);
        const bool isPaid = game.server().changes("battle/update.php") > begun;
        game.restart();
        game.leaveTitle();
        game.run(1.5);
        if (game.sees("Popup/Button/Yes.png")) {
            game.tap("Popup/Button/Yes.png");
            EXPECT_TRUE(playOn(game, 6000));
        }
        EXPECT_TRUE(game.findHome());
        EXPECT_EQ(game.server().changes(Result) - won, isPaid);
    }
}
