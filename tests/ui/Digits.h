#pragma once

#include <string>

#include "engine/nodes/Node.h"

// The numbers and signs that a node shows as pictures, from left to right.
std::string readDigits(const Node& node);
