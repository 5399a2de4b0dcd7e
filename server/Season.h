#pragma once

#include "records/event/EventLib.h"
#include "server/Player.h"

namespace server {

class Realm;

// The events of the world take turns, season after season. Each run of one has its own times, and an event_id
// below 1 where there is none: the event that runs now, and the last one while its results can still be seen.
_EventAfterData eventNow(const Realm& realm);
_EventAfterData eventBefore(const Realm& realm);
// The same, when it is of this kind, DEF_EVENT_KIND_...
_EventAfterData eventNow(const Realm& realm, int8_t kind);
_EventAfterData eventBefore(const Realm& realm, int8_t kind);

// When the season began, and when it ends.
struct SeasonTimes {
    int64_t start, end;
};
SeasonTimes seasonNow(const Realm& realm);

// What a player keeps of the events of a kind, in a state whose first member is the start_time of the run to
// which it belongs. It is empty again when the next one begins.
//
//     struct Climb {
//         static constexpr auto Name = "climb";
//         int64_t run = 0;
//         int32_t floor = 0;
//     };
//     stateIn<Climb>(player, eventNow(player.realm)).floor = 3;
template <class State>
State& stateIn(Player& player, const _EventAfterData& event)
{
    State& state = player.state<State>();
    if (state.run != event.start_time) state = {.run = event.start_time};
    return state;
}
template <class State>
State stateIn(const Player& player, const _EventAfterData& event)
{
    const State& state = player.state<State>();
    return state.run == event.start_time ? state : State{.run = event.start_time};
}

}  // namespace server
