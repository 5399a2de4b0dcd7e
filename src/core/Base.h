#pragma once

#include <cstdint>

#include "engine/nodes/Action.h"

// What screens need for their layout.
namespace Base {

// By what a place made for 480 points of height is multiplied; 1 but for the height of the tall design size.
Size getRatio();
// How full a gauge is, from 0 to 1.
float getBarRatio(float value, float maximum);
// Number of decimal digits.
int getNumPlace(uint32_t value);
// Whether so many seconds have passed since a time of Clock::ticks().
bool checkClockOver(int64_t start, float seconds);
// Whether a touch that began then is a long tap.
bool checkLongTap(int64_t start);

// Up and down, 0.3 seconds a round.
RefPtr<Action> makeShakeAction(int rounds);
inline RefPtr<Action> makeShortShakeAction()
{
    return makeShakeAction(1);
}
inline RefPtr<Action> makeLongShakeAction()
{
    return makeShakeAction(3);
}

}  // namespace Base
