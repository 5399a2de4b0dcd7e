/*
 * Answers two parts of a reply, the running event and the one before it, and gives none where the
 * event id is not positive.
 */
#include "server/Handlers.h"
#include "server/Season.h"

// Which event runs, and which one has just ended.
namespace server {

namespace {

Value eventData(const Player& player)
{
    const _EventData event = eventNow(player.realm);
    return event.event_id > 0 ? writeRecord(event) : Dictionary::none();
}

Value eventAfterData(const Player& player)
{
    const _EventAfterData event = eventBefore(player.realm);
    if (event.event_id < 1) return Dictionary::none();
    Dictionary text = writeRecord(event);
    // The record has a start_time of its own, which this part leaves out.
    text.erase("start_time");
    return text;
}

}  // namespace

extern const Feature events{
    .parts = {{"event_data", eventData}, {"event_after_data", eventAfterData}},
};

}  // namespace server
