#pragma once

#include "engine/nodes/Node.h"
#include "records/event/EventRaidLib.h"

// What the screens of a raid have in common.
namespace EventRaidLib {

// The points with which battles are lengthened.
RefPtr<Node> makePointWindow(int32_t points);
RefPtr<Node> makePoints(int32_t points);

// A boss's hit points, of how many.
RefPtr<Node> makeLife(int32_t hp, int32_t hp_max);
RefPtr<Node> makeLifeBar(int32_t hp, int32_t hp_max);

}  // namespace EventRaidLib
