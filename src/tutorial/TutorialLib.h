#pragma once

#include <string>

#include "engine/data/Dictionary.h"

// What the tutorial's screens have in common. All that they tell and show before the server knows the player
// comes with the app.
namespace TutorialLib {

// Seconds: from one of its screens to the next, and before one begins to work.
inline constexpr float _FADE_TIME = 0.5f;
inline constexpr float _SCHEDULE_DELAY = 0.75f;

// The script of a story: 1 comes before the battle, the others after it. Empty when there is none.
std::string readAdvData(int story);
// A table of the tutorial, by the name of its file: "CharaData".
Dictionary readData(const std::string& file);

}  // namespace TutorialLib
