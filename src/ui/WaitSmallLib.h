#pragma once

#include "engine/Node.h"

// What turns while a request is under way.
namespace WaitSmallLib {

RefPtr<Node> createWithConnect();

}  // namespace WaitSmallLib
