#pragma once

#include "event/EventListScene.h"
#include "records/event/EventRaidLib.h"

// The bosses that friends hunt, to each of which the player may send a character.
class EventRaidFriendScene final : public EventListScene {
public:
    EventRaidFriendScene();

private:
    RefPtr<Node> makeEntry(const _EventRaidAssistData& boss);
    RefPtr<MenuItem> makeDetailButton(const _DetailData& pair);
};
