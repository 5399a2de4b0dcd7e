#pragma once

#include "engine/nodes/Animation.h"

// Blinks at the lower middle of a page, in front of all else on it, while the page waits for a tap.
Animation* addTapSign(Node& page, float y = 24);
