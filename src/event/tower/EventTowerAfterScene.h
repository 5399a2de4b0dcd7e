#pragma once

#include "event/tower/EventTowerScene.h"

// What the tower has brought, for some days after its event.
class EventTowerAfterScene final : public EventTowerScene {
public:
    EventTowerAfterScene() : EventTowerScene(EventLib::readAfterData()) {}
};
