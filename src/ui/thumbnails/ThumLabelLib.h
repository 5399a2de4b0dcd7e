#pragma once

#include "engine/nodes/ColorLayer.h"
#include "records/Standing.h"

namespace ThumLabelLib {

// Where it keeps one from choosing the thumbnail, a veil lies below.
RefPtr<ColorLayer> create(Label label);
// Lays the labels over the thumbnail.
void cover(Node& thumbnail, const Standing& standing);

}  // namespace ThumLabelLib
