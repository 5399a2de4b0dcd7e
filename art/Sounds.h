#pragma once

#include <string>
#include <vector>

#include "art/Recipe.h"

// Plays a recipe into samples: two sides, 44,100 a second. Empty when there is no such sound.
std::vector<float> makeSound(const Recipe& recipe);

// AAC for ".m4a", else plain samples. False when the file cannot be written.
bool saveSound(const std::vector<float>& samples, const std::string& file);
