#include "engine/Clock.h"
#include "tests/app/Deeds.h"

// The phone's clock alone is wrong, and set again while the player plays.
TEST(WrongClock, NothingComesToAStandstill)
{
    constexpr double Day = 86400, Year = 365 * Day;
    Veteran game;
    const double jumps[] = {-Day, 2 * Day, -Year, 2 * Year, -Year - Day};
    size_t turn = 0;
    for (const Deed& deed : someDeeds(0)) {
        const double jump = jumps[turn++ % std::size(jumps)];
        SCOPED_TRACE(deed.path);
        Clock::shift(jump);
        game.server().step(-jump);
        const int before = game.server().changes(deed.path);
        game.begin(deed);
        game.run(4);
        if (deed.acts) {
            EXPECT_EQ(game.server().changes(deed.path) - before, 1);
        }
        EXPECT_TRUE(game.findHome());
    }
    game.restart();
    game.comeHome();
}
