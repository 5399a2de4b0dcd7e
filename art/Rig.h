#pragma once

#include <string>

#include "art/Recipe.h"

// The animation that all who have one skeleton share: its sections, and how each part moves in them. Its
// pictures are named after the recipe's number and put in by the game.
std::string writeRig(const Recipe& recipe, std::string& error);
