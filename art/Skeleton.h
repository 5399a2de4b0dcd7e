#pragma once

#include <span>
#include <string_view>

#include "engine/drawing/Geometry.h"

// A part of a figure that moves about its joint. Places are in the figure's space: x from its middle, y down
// to the ground at 0, with the figure standing still.
struct Bone {
    const char* name;
    // As the animation names its picture, after its number. Empty: it only holds others.
    const char* picture;
    // The part it hangs on; empty when it stands by itself.
    const char* on;
    // Of its picture.
    Rect place;
    Point joint;
    // The others show only when a movement says so.
    enum class Shown { Always, Sometimes, AsLight } shown = Shown::Always;
    // So many frames later it follows what it hangs on.
    int late = 0;
    // Pictures that follow one another, numbered from the first one on.
    int first = 0, pictures = 1;
    // They lie beside the animation, and the game puts no others there.
    bool isOwn = false;
};

// From the back to the front. Empty when there is none of that name.
std::span<const Bone> skeletonNamed(std::string_view name);
