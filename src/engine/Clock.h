#pragma once

#include <cstdint>

// Every time the game reads, wall clock and steady alike. Tests and the console may set and step it.
namespace Clock {

// Seconds since 1970, as the phone's wall clock has them.
int64_t now();
double preciseNow();

// A clock that never goes back, 1,000,000 ticks a second.
int64_t ticks();

// Takes the clock out of the machine's hands: from here on it only moves by step().
void freeze(double secondsSince1970);
void step(double seconds);
// Moves the wall clock alone, frozen or not; the steady one goes on.
void shift(double seconds);
// Gives it back to the machine.
void release();

}  // namespace Clock
