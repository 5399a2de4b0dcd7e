#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "ui/LayoutLib.h"

// What the bars at the top of the screens are made of.
namespace Bar {

// A picture as wide as the window, at its top.
RefPtr<Sprite> make(const std::string& picture);

struct Counter {
    const char* icon;
    int64_t value;
};
// Brown windows side by side, so far apart, each with an icon and a number.
constexpr float Gap = 6;
void addCounters(Node& bar, std::span<const Counter> counters, Pixels size, Point first);

}  // namespace Bar
