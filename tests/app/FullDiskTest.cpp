/*
 * Fills the disk in the middle of a deed, makes room again, and checks that the server has done
 * the deed at most once and that the way home is still open. A player who is told of the trouble
 * either gives up while the disk is full or tries again once there is room.
 */
#include "engine/data/Files.h"
#include "tests/app/Deeds.h"

// Whatever the player does just then: it is kept once there is room again, or the next login brings it.
TEST(FullDisk, NothingIsLostOnIt)
{
    Veteran game;
    for (Deed deed : someDeeds(2)) {
        SCOPED_TRACE(deed.path);
        const int before = game.server().changes(deed.path);
        // Holds the last command back, so that the disk fills up just before it; without commands
        // this is empty, and the disk is full already when the scene opens.
        const std::vector<std::string> last(deed.commands.end() - !deed.commands.empty(),
                                            deed.commands.end());
        if (!last.empty()) deed.commands.pop_back();
        Files::setFull(last.empty());
        game.begin(deed);
        Files::setFull(true);
        game.obey(last);
        game.run(3);
        const bool isTold = game.sees("Popup/Button/Retry.png");
        // Half of them, the same ones whatever stands beside them.
        const bool givesUp = std::string_view(deed.path).size() % 2 == 0;
        if (isTold && givesUp) {
            game.tap("Popup/Button/Giveup.png");
            game.run(5);
        }
        Files::setFull(false);
        if (isTold && !givesUp) {
            game.tap("Popup/Button/Retry.png");
            game.run(4);
            EXPECT_FALSE(game.sees("Popup/Button/Retry.png"));
        }
        EXPECT_TRUE(game.findHome());
        const int changes = game.server().changes(deed.path) - before;
        if (deed.acts) {
            EXPECT_LE(changes, 1);
            // Whoever does not give up needs exactly one change, even if no failure was shown. For
            // the others none is enough.
            EXPECT_GE(changes, givesUp ? 0 : 1);
        }
    }
}

TEST(FullDisk, AFirstStartGoesOnOnceThereIsRoom)
{
    Game game;
    Files::setFull(true);
    game.leaveTitle();
    game.until("Popup/Button/Retry.png");
    game.run(1);
    Files::setFull(false);
    EXPECT_TRUE(findHome(game));
    EXPECT_LE(game.server().posts("regist/register.php"), 1);
}
