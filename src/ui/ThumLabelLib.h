#pragma once

#include "engine/ColorLayer.h"
#include "records/Standing.h"

namespace ThumLabelLib {

// Where it keeps one from choosing the thumbnail, a veil lies below.
RefPtr<ColorLayer> create(Label label);

}  // namespace ThumLabelLib
