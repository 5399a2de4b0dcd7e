/*
 * Tests small helpers: ratios kept between 0 and 1, digits, the long tap and the shake.
 */
#include "core/Base.h"

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "tests/core/Phone.h"

TEST(Base, GaugesAndDigits)
{
    EXPECT_EQ(Base::getBarRatio(150, 100), 1);
    EXPECT_EQ(Base::getBarRatio(-5, 100), 0);
    EXPECT_EQ(Base::getBarRatio(25, 100), 0.25f);
    EXPECT_EQ(Base::getBarRatio(0, 0), 0);
    EXPECT_EQ(Base::getNumPlace(0), 1);
    EXPECT_EQ(Base::getNumPlace(1000), 4);
}

TEST(Base, ALongTapIsHeldHoweverBusyTheMachineIs)
{
    // Time stands still except for the steps: 0.39 is too short, 0.41 long enough. Releasing it
    // lets later tests have the real clock.
    Clock::freeze(0);
    int64_t start = Clock::ticks();
    Clock::step(0.39);
    EXPECT_FALSE(Base::checkLongTap(start));
    Clock::step(0.02);
    EXPECT_TRUE(Base::checkLongTap(start));
    Clock::release();
}

TEST(Base, AShakeEndsWhereItBegan)
{
    Phone phone;
    auto layer = Layer::create();
    phone.show(Scene::with(layer));
    layer->run(Base::makeShortShakeAction());
    phone.tick(4);
    EXPECT_NEAR(layer->position().y, 10, 0.01f);
    // After 20 ticks in all.
    phone.tick(16);
    EXPECT_NEAR(layer->position().y, 0, 0.01f);
    EXPECT_FALSE(layer->hasActions());
}
