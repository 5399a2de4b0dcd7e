#pragma once

#include "engine/drawing/Renderer.h"

// Tiles the bars beside the design area, or above and below it, with the director's backdrop: from the area
// outwards, and from the frame's lower-left corner.
void drawBackdrop(Renderer& renderer);
