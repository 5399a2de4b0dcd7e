/*
 * Answers from the machine's clocks or from stored values, as `frozen` says, and adds `shifted` to
 * the wall clock in both cases.
 */
#include "engine/Clock.h"

#include <atomic>
#include <chrono>

namespace {

// Servers in the same process read the clock from their own threads.
std::atomic<bool> frozen = false;
std::atomic<double> frozenAt = 0;
std::atomic<double> shifted = 0;
std::atomic<int64_t> frozenTicks = 0;

double machineTime()
{
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

int64_t machineTicks()
{
    auto steady = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::microseconds>(steady).count();
}

}  // namespace

double Clock::preciseNow()
{
    return (frozen ? frozenAt.load() : machineTime()) + shifted;
}

int64_t Clock::now()
{
    return static_cast<int64_t>(preciseNow());
}

int64_t Clock::ticks()
{
    return frozen ? frozenTicks.load() : machineTicks();
}

void Clock::freeze(double secondsSince1970)
{
    // Read before `frozen` is set, so the ticks go on from where they stand. The flag comes last,
    // so other threads do not see it with old values.
    frozenTicks = ticks();
    frozenAt = secondsSince1970;
    shifted = 0;
    frozen = true;
}

void Clock::step(double seconds)
{
    frozenAt = frozenAt + seconds;
    // The half rounds to the nearest tick: a step of 1/60 second adds 16,667, not 16,666.
    frozenTicks += static_cast<int64_t>(seconds * 1'000'000 + 0.5);
}

void Clock::shift(double seconds)
{
    shifted = shifted + seconds;
}

void Clock::release()
{
    frozen = false;
    shifted = 0;
}
