#pragma once

#include "event/EventTopScene.h"

// An extra event: the points, the next reward for them, and the ways to the areas, the ranking and the box.
class EventExtraScene final : public EventTopScene {
public:
    EventExtraScene();

private:
    RefPtr<MenuItem> makeRankingButton();
};
