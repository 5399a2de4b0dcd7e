#pragma once

#include <cstdint>

#include "engine/nodes/Scene.h"
#include "records/quest/QuestChoice.h"

// Where an item is needed, the player may use one, or pay for it, or go and buy what that takes.
namespace ItemUse {

// Full action points; then the battle begins, if all for it has been chosen.
RefPtr<Scene> heal(Layer& caller, const QuestChoice& choice);
// The party stands up again, so many times more, or -1 for ever.
RefPtr<Scene> revival(Layer& battle, int left);
// An expedition party comes back sooner.
RefPtr<Scene> haste(Layer& caller, int party_id, int64_t clear_time);

}  // namespace ItemUse
