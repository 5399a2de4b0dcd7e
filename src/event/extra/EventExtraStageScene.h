#pragma once

#include "event/EventListScene.h"

// The stages of an area of an extra event.
class EventExtraStageScene final : public EventListScene {
public:
    explicit EventExtraStageScene(uint32_t area_id);
};
