#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/drawing/Geometry.h"

// A decoded picture: row by row from above, as ARGB, the colours multiplied by their alpha. Any thread may
// decode one.
struct Pixels {
    int columns = 0;
    int rows = 0;
    std::vector<uint32_t> argb;

    // A PNG or JPEG. Empty when it is neither, damaged, or larger than any surface can show.
    static Pixels decode(std::string_view bytes);
    // What the picture says about itself. Empty when it is damaged.
    static Size sizeOf(std::string_view bytes);
    bool isEmpty() const { return argb.empty(); }
};
