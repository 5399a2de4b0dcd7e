#pragma once

#include "engine/nodes/Layer.h"
#include "records/event/EventTowerLib.h"

// Offers to open a locked block of floors, for its price or for premium currency. Once it is open, the list
// of floors comes anew.
void askForRelease(Layer& list, const EventTowerStage& block);
