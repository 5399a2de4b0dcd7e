#pragma once

#include "engine/Renderer.h"

// Tiles the bars left and right of the design area with the director's backdrop, from the area outwards and
// from the bottom up. Bars above and below stay black.
void drawBackdrop(Renderer& renderer);
