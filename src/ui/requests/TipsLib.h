#pragma once

#include "engine/nodes/Node.h"

// A tip for the player, told by the guide.
namespace TipsLib {

// By its number in the tips file; below 0, any of them.
RefPtr<Node> create(int number = -1);

}  // namespace TipsLib
