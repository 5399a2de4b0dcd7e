#pragma once

#include "event/EventListScene.h"
#include "records/event/EventRaidLib.h"

// Before the fight with a raid's boss the player may buy more time for it.
class EventRaidTimeScene final : public EventListScene {
public:
    EventRaidTimeScene();

private:
    RefPtr<Node> makeEntry(const _EventRaidTimeData& offer) const;
    void choose(const _EventRaidTimeData& offer);

    int32_t m_points;
};
