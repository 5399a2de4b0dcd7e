#pragma once

#include "engine/nodes/Scene.h"
#include "engine/nodes/Sprite.h"
#include "records/event/EventLib.h"

namespace EventLib {

// Said to whoever comes too late.
inline constexpr const char* IsOver = "活動期間已結束";

// Where an event of this kind is played; for a raid or a tower in which the player has never been, its entry.
// Null for any other kind.
RefPtr<Scene> makeTopScene(int32_t kind);
// Where the results of an event can still be seen.
RefPtr<Scene> makeAfterScene(int32_t kind);

// Stands beside the count of an event's points.
RefPtr<Sprite> makePointIcon(int32_t point_id);

}  // namespace EventLib
