/*
 * Stateless helpers for layout, gauges, digits, elapsed time and a shaking motion.
 */
#include "core/Base.h"

#include <algorithm>
#include <string>

#include "engine/Clock.h"
#include "engine/Director.h"

Size Base::getRatio()
{
    // 568 / 480 is about 1.18, so a gap of 4 becomes about 4.7 in height; the width is never
    // stretched.
    return {1, Director::get().winSize().height == 568 ? 568.0f / 480 : 1};
}

float Base::getBarRatio(float value, float maximum)
{
    // A maximum of 0 gives 0 instead of a division by it; 150 of 100 gives 1.
    return maximum > 0 ? std::clamp(value / maximum, 0.0f, 1.0f) : 0;
}

int Base::getNumPlace(uint32_t value)
{
    // 0 counts as one digit, 1200 as four.
    return static_cast<int>(std::to_string(value).size());
}

bool Base::checkClockOver(int64_t start, float seconds)
{
    // Ticks are microseconds: a difference of 1,500,000 is 1.5 seconds.
    return static_cast<double>(Clock::ticks() - start) / 1'000'000 >= seconds;
}

bool Base::checkLongTap(int64_t start)
{
    return checkClockOver(start, 0.4f);
}

RefPtr<Action> Base::makeShakeAction(int rounds)
{
    auto pair = Actions::sequence({Actions::moveBy(0.05f, {0, 10}), Actions::moveBy(0.05f, {0, -10})});
    // Each pair takes 0.1 seconds and ends where it began, so one round is three pairs.
    return Actions::repeat(pair, rounds * 3);
}
