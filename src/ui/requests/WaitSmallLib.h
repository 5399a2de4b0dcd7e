#pragma once

#include "engine/nodes/Node.h"

// What turns while a request is under way.
namespace WaitSmallLib {

RefPtr<Node> createWithConnect();

}  // namespace WaitSmallLib
