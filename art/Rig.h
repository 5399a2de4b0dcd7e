#pragma once

#include <string>

#include "art/Recipe.h"

// The animation that all characters of one motion number share: a figure's parts, moved about their joints.
// Its pictures are named after the number and put in by the game.
std::string writeRig(const Recipe& recipe);
