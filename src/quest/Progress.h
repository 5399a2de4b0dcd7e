#pragma once

#include "core/UserLib.h"
#include "engine/nodes/Sprite.h"
#include "records/quest/QuestLib.h"

// How far the player has come in the main quest, and the signs that say so in its lists.
namespace Progress {

// Whether the newest stage that the player has reached is still to be cleared.
bool hasNewStage(const _UserStatus& status);
// The pulsing sign of what is new.
RefPtr<Node> makeNew();
RefPtr<Node> makeClear();

// What may drop in an area, on a strip: the materials that the player has found there, and empty places.
RefPtr<Node> makeDrops(const _QuestAreaData& area);

}  // namespace Progress
