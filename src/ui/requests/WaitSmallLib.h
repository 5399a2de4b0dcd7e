#pragma once

#include "engine/nodes/Node.h"

// What turns while a request is under way.
namespace WaitSmallLib {

RefPtr<Node> createWithConnect();
// The same while something is loaded.
RefPtr<Node> createWithLoad();

}  // namespace WaitSmallLib
