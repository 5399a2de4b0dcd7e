#pragma once

#include "event/EventListScene.h"

// The floors of the tower that the player has come to, in blocks, each a battle. Those that are locked can be
// opened.
class EventTowerStageScene final : public EventListScene {
public:
    EventTowerStageScene();
};
