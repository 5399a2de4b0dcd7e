#pragma once

#include "event/EventListScene.h"

// The areas of an extra event, and how long each is still open.
class EventExtraAreaScene final : public EventListScene {
public:
    EventExtraAreaScene();
};
