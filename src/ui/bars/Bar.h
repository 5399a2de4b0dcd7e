#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "ui/LayoutLib.h"

// What the bars at the top of the screens are made of.
namespace Bar {

// A picture as wide as the window.
RefPtr<Sprite> make(const std::string& picture);

struct Counter {
    const char* icon;
    int64_t value;
};
// Brown windows side by side, each with an icon and a number.
void addCounters(Node& bar, std::span<const Counter> counters, Pixels size, Point first);

// The slim top bars, with four counters and nothing else. They stand at the top of the window.
RefPtr<Node> makeSlim(std::span<const Counter> counters);

}  // namespace Bar
