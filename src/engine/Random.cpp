/*
 * Draws all numbers from one generator, so a fixed seed repeats them only if the calls keep their
 * order.
 */
#include "engine/Random.h"

#include <random>

#include "engine/Clock.h"

namespace {

std::mt19937 source(5489);
bool fixedSeed = false;

}  // namespace

void Random::fix(uint32_t seed)
{
    source.seed(seed);
    fixedSeed = true;
}

void Random::reseedFromClock()
{
    if (!fixedSeed) source.seed(static_cast<uint32_t>(Clock::ticks()));
}

int32_t Random::next()
{
    // Dropping one of 32 bits keeps the result from being negative.
    return static_cast<int32_t>(source() >> 1);
}

int32_t Random::below(int32_t count)
{
    return count > 0 ? next() % count : 0;
}

int32_t Random::between(int32_t low, int32_t high)
{
    return low + below(high - low + 1);
}

float Random::fraction()
{
    // Keeps 24 bits, which a float holds exactly, so nothing rounds up to 1.
    return static_cast<float>(next() >> 7) / static_cast<float>(1 << 24);
}
