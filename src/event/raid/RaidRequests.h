#pragma once

#include "records/event/EventRaidLib.h"
#include "ui/requests/Ask.h"

// What a raid asks of the server. Each brings the player's boss as it is by now.
namespace RaidRequests {

// The first visit, which may begin with a story.
RefPtr<Scene> enter();
// A new boss is hunted: the party sets out, and the player chooses how long to fight.
void start(Layer& caller);
// A battle was lost on its last wave, and left the boss with so much life.
RefPtr<Scene> reportLoss(Layer& battle, int32_t hp, int rushGauge, int rushCount, const Routes::Screen& next);
// The boss has escaped. The same as a screen of its own, for players whose phone does not know it yet.
void giveUp(Layer& caller);
RefPtr<Scene> giveUpAlone();
// Until when the hunt lasts which the server has left running, whatever the phone's clock says; 0 for none.
int64_t stillRunsUntil();
// The bosses of friends as they are by now.
void refreshFriends(Layer& caller);
// A character goes to help a friend.
void lend(Layer& caller, const _EventRaidAssistData& to, const _DetailData& chara);

}  // namespace RaidRequests
