#pragma once

#include "records/quest/CharaStoryLib.h"
#include "records/quest/QuestChoice.h"
#include "ui/popups/Popup.h"

// A stage of a story as its pop-up shows it: what it asks for, what it costs, what the first clear gives. The
// button that leads on to the choice of a helper is off while anything is missing.
PopupContent makeStoryStage(const _CharaStoryMapChipStageNeedData& stage, const _UserConditionsData& state,
                            QuestChoice choice);
