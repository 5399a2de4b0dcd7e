#pragma once

#include "engine/nodes/Animation.h"

// Blinks at the lower middle of a page, in front of all else on it. The page shows it while it waits for a tap.
Animation* addTapSign(Node& page, float y = 24);
