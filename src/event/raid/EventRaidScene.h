#pragma once

#include "event/EventTopScene.h"
#include "records/event/EventRaidLib.h"

// A raid: the player's boss, who helps against it, and the ways to the fight and to the friends' bosses.
class EventRaidScene final : public EventTopScene {
public:
    EventRaidScene();

private:
    RefPtr<Node> makeBossWindow() const;
    RefPtr<Node> makeButtons();
    bool isHunting() const;
    void attack();
    void tellEarnings();
    void watchTime();
    void sayThatItEscaped();

    _UserEventRaid m_boss;
};
