#pragma once

#include <string>

#include "art/Recipe.h"

// The text of an animation: its pictures enter, stay and leave in the sections of the recipe. An empty text
// when a line makes no sense; the error says which.
std::string writeFilm(const Recipe& recipe, std::string& error);
