#pragma once

#include "event/EventTopScene.h"

// What has come of an extra event that is over. Its box can still be drawn from.
class EventExtraAfterScene final : public EventTopScene {
public:
    EventExtraAfterScene();
};
