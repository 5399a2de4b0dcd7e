#include "engine/Clock.h"
#include "tests/app/Deeds.h"

// The phone's clock alone is wrong, and set again while the player plays.
TEST(WrongClock, NothingComesToAStandstill)
{
    constexpr double Day = 86400, Year = 365 * Day;
    Veteran game;
    const double jumps[] = {-Day, 2 * Day, -Year, 2 * Year, -Year - Day};
    const auto shift = [&game](double seconds) {
        Clock::shift(seconds);
        game.server().step(-seconds);
    };
    for (const Deed& deed : someDeeds(0)) {
        // The same one whatever stands beside the deed. An expedition ends by the phone's clock: its result
        // needs one that is not behind, and its end before time one that is not ahead.
        const double jump = jumps[std::string_view(deed.path).size() % std::size(jumps)];
        SCOPED_TRACE(deed.path);
        shift(jump);
        const int before = game.server().changes(deed.path);
        game.begin(deed);
        game.run(4);
        if (deed.acts) {
            EXPECT_EQ(game.server().changes(deed.path) - before, 1);
        }
        shift(-jump);
        EXPECT_TRUE(game.findHome());
    }
    game.restart();
    game.comeHome();
}
