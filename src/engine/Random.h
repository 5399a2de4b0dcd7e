#pragma once

#include <cstdint>

// The one source of chance in the process.
namespace Random {

// With a seed chance repeats itself, and reseedFromClock() no longer has an effect.
void fix(uint32_t seed);
// What screens do when they start.
void reseedFromClock();

// A number from 0 to 2^31 - 1.
int32_t next();
// A number from 0 to count - 1; 0 when there is nothing to choose from.
int32_t below(int32_t count);
// A number from low to high, both included.
int32_t between(int32_t low, int32_t high);
// From 0 up to, but never, 1.
float fraction();

}  // namespace Random
