/*
 * Checks that a frozen clock stands still until it is stepped or shifted, and that release()
 * returns it to the real time.
 */
#include "engine/Clock.h"

#include <gtest/gtest.h>

TEST(Clock, AFrozenClockMovesOnlyWhenStepped)
{
    Clock::freeze(1'000'000'000);
    int64_t ticks = Clock::ticks();
    EXPECT_EQ(Clock::now(), 1'000'000'000);
    Clock::step(1.5);
    EXPECT_EQ(Clock::now(), 1'000'000'001);
    // now() gives whole seconds, so half of the step shows only in the ticks, which are
    // millionths. A shift moves now() alone.
    EXPECT_EQ(Clock::ticks() - ticks, 1'500'000);
    Clock::shift(3600);
    EXPECT_EQ(Clock::now(), 1'000'003'601);
    EXPECT_EQ(Clock::ticks() - ticks, 1'500'000);
    Clock::release();
    EXPECT_GT(Clock::now(), 1'000'003'601);
}
