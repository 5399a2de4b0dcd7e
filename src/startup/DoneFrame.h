#pragma once

#include <functional>
#include <string>

#include "engine/Node.h"

// Says that something is done, with a button that leads on.
RefPtr<Node> makeDoneFrame(const std::string& text, float size, std::function<void()> next);
