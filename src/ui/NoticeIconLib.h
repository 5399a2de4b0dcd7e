#pragma once

#include <cstdint>

#include "engine/nodes/Node.h"

// The count badge on buttons. Nothing shows for a count of 0.
namespace NoticeIconLib {

enum class Look { Pink, Green };
RefPtr<Node> create(int64_t count, Look look = Look::Pink, bool bounces = false);

}  // namespace NoticeIconLib
