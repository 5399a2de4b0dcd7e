#pragma once

#include "event/EventTopScene.h"
#include "records/event/EventTowerLib.h"

// The foot of the tower: the way up, how the player stands, and the tower's box.
class EventTowerScene : public EventTopScene {
public:
    EventTowerScene();

protected:
    // While its results are shown, nobody climbs it.
    explicit EventTowerScene(const _EventAfterData& ended);

private:
    RefPtr<Node> makeStatus(const EventTowerArea& area, const UserEventTower& standing);
    RefPtr<Node> makeBox(const EventGachaData& box, int32_t stones, bool isAfter);
};
