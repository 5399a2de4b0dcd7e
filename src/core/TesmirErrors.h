#pragma once

#include <cstdint>
#include <string>

// Errors of the game itself, in Chinese and English.
namespace TesmirErrors {

inline constexpr int Chinese = 886;

// One that nobody knows is none.
std::string GetString(int16_t code, int language);
void SetString(int16_t code, const std::string& english, const std::string& chinese);

}  // namespace TesmirErrors
