#pragma once

#include "engine/nodes/Node.h"
#include "records/event/EventExtraLib.h"

// What the screens of an extra event have in common.
namespace EventExtraLib {

// All points so far, and the reward that they lead to next.
RefPtr<Node> makePointWindow(int32_t total_point, const std::vector<_EventExtraPointData>& rewards);
// The points and until when the event is open, for its lists.
RefPtr<Node> makeStatusFrame();

}  // namespace EventExtraLib
