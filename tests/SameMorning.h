#pragma once

#include "engine/Clock.h"

// The server's events and days follow the clock. As long as this lives, it only moves when it is told to, and
// begins on a Tuesday morning, the day before a season.
struct SameMorning {
    static constexpr double Start = 1'400'000'000;

    SameMorning() { Clock::freeze(Start); }
    ~SameMorning() { Clock::release(); }
    SameMorning(const SameMorning&) = delete;
    SameMorning& operator=(const SameMorning&) = delete;
};
