#pragma once

#include "engine/nodes/Scene.h"
#include "records/quest/QuestChoice.h"
#include "ui/StageEntry.h"

// Where the stages of the chosen area are listed, whatever their kind: the way there, and the way back from
// what follows. Null for a kind that has no list.
RefPtr<Scene> stageListOf(const QuestChoice& choice);
