#pragma once

// What the tutorial's screens have in common.
namespace TutorialLib {

// Seconds: from one of its screens to the next, and before one begins to work.
inline constexpr float _FADE_TIME = 0.5f;
inline constexpr float _SCHEDULE_DELAY = 0.75f;

}  // namespace TutorialLib
