/*
 * Works out from the time alone which event runs and which has ended with its results still to be
 * seen. The events table describes one season in days from its start, and findRun lays it over the
 * present season and the one before. The public functions differ only in the filter they pass and
 * in the check of the kind.
 */
#include "server/Season.h"

#include "server/Realm.h"

namespace server {

namespace {

// The latest run of all that the filter lets pass.
template <class Filter>
_EventAfterData findRun(const Realm& realm, Filter isIt)
{
    const Dictionary& events = realm.world.table("events");
    const auto season = int32_t(events.number("season"));
    const int32_t passed = (realm.today() - int32_t(events.number("from"))) % season;
    _EventAfterData latest;
    for (const auto& [id, value] : events) {
        const Dictionary* record = value.dictionary();
        // The table also holds plain numbers, season and from, beside the events.
        if (!record) continue;
        // Of this season, and of the one before it.
        for (const int32_t begin : {realm.today() - passed, realm.today() - passed - season}) {
            auto run = readRecord<_EventAfterData>(*record);
            run.event_id = int32_t(toNumber(id));
            // In a season of 30 days, first 27 and days 5 end the run on day 32, which is day 2 of
            // the next season. Without the season before, it would vanish at the turn.
            const int32_t first = begin + int32_t(record->number("first")),
                          end = first + int32_t(record->number("days"));
            run.start_time = realm.midnight(first);
            run.end_time = run.after_start_time = realm.midnight(end);
            run.after_end_time = realm.midnight(end + int32_t(record->number("after")));
            if (isIt(run) && run.start_time > latest.start_time) latest = run;
        }
    }
    return latest;
}

_EventAfterData ofKind(_EventAfterData event, int8_t kind)
{
    // The kind is checked after the latest run of all was picked, so an earlier one of this kind
    // that overlaps with it is not found.
    return event.kind == kind ? event : _EventAfterData();
}

}  // namespace

SeasonTimes seasonNow(const Realm& realm)
{
    const Dictionary& events = realm.world.table("events");
    const auto season = int32_t(events.number("season"));
    const int32_t first = realm.today() - (realm.today() - int32_t(events.number("from"))) % season;
    return {Realm::midnight(first), Realm::midnight(first + season)};
}

_EventAfterData eventNow(const Realm& realm)
{
    const int64_t now = realm.now();
    return findRun(realm, [now](const auto& run) { return run.start_time <= now && now < run.end_time; });
}

_EventAfterData eventBefore(const Realm& realm)
{
    const int64_t now = realm.now();
    return findRun(
        realm, [now](const auto& run) { return run.after_start_time <= now && now < run.after_end_time; });
}

_EventAfterData eventNow(const Realm& realm, int8_t kind)
{
    return ofKind(eventNow(realm), kind);
}

_EventAfterData eventBefore(const Realm& realm, int8_t kind)
{
    return ofKind(eventBefore(realm), kind);
}

}  // namespace server
