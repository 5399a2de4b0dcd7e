#pragma once

#include "engine/nodes/Layer.h"
#include "records/quest/QuestChoice.h"

// Said by an empty list of stages or areas.
inline constexpr const char* NoQuests = "沒有可以選擇的任務";

// Leads from a list of stages on to the choice of a helper. For a stage that costs more action points than
// the player can ever have it says so instead.
void enterStage(Layer& list, int act, const QuestChoice& choice);
