#pragma once

#include "engine/nodes/Animation.h"
#include "records/things/RewardLib.h"

// A chest that opens and shows what the player gets: a character, a weapon, a material or an item. It stands
// by its middle, and plays nothing by itself.
namespace TreasureAnimLib {

inline constexpr const char* Start = "start";
inline constexpr const char* Open = "open";
inline constexpr const char* Stop = "stop";

// The listener hears the ends of sections, with the tag.
RefPtr<Animation> create(const RewardData& reward, bool isNew, int tag, AnimationListener* listener);

}  // namespace TreasureAnimLib
