#pragma once

#include "engine/nodes/Node.h"

// The moving icons of the home screen that say what a character is ready for.
namespace InductionIconLib {

enum class Kind { LimitBreak = 1, Awakening = 2 };
RefPtr<Node> create(Kind kind);

}  // namespace InductionIconLib
