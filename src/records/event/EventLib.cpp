/*
 * Stores the current event, the one before it, their boxes and the current event's story, and
 * remembers when the server last spoke of an event. hasPassed compares a moment with that time. An
 * event has to be written before its story, because writeStory stamps the script with the stored
 * event's id and readStory hands it out only while the two ids agree. setEventGachaViewData brings
 * event and box together in one view and adds the player's points when the event is a tower.
 */
#include "records/event/EventLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "engine/Clock.h"
#include "engine/PerRun.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"

namespace {

constexpr RecordFile eventFile{"EventData.plist"};
constexpr RecordFile afterFile{"EventAfterData.plist"};
constexpr RecordFile boxFile{"EventGachaData.plist"};
constexpr RecordFile afterBoxFile{"EventAfterGachaData.plist"};
constexpr RecordFile storyFile{"EventStory.plist"};

// When the server was heard last.
PerRun<int64_t> told;

}  // namespace

namespace EventLib {

// The time is noted before the file is written, so it moves on even when writing fails.
bool writeData(const Dictionary& event)
{
    *told = Clock::now();
    return eventFile.write(event);
}
// The server says so by silence.
bool dropData()
{
    *told = Clock::now();
    return eventFile.drop();
}
_EventData readData() { return readRecord<_EventData>(eventFile.read()); }
bool isPlayed(int32_t kind)
{
    const _EventData event = readData();
    // Without an event, or with one of another kind, the player's own files are not consulted.
    if (event.event_id < 1 || event.kind != kind) return false;
    // For a raid and a tower the player's own data must exist as well; for other kinds it is
    // enough that the event is the current one.
    if (kind == define().DEF_EVENT_KIND_RAID) return EventRaidLib::isUserFile();
    return kind != define().DEF_EVENT_KIND_TOWER || EventTowerLib::isExistsUserEventData();
}
// True for a moment that came after the server was last heard. With told at 100 and now at 200,
// times from 101 to 200 have passed; 100 itself has not, and 201 is still to come.
bool hasPassed(int64_t time) { return *told < time && time <= Clock::now(); }
bool writeAfterData(const Dictionary& event) { return afterFile.write(event); }
_EventAfterData readAfterData() { return readRecord<_EventAfterData>(afterFile.read()); }

bool writeStory(const std::string& script)
{
    // No script counts as success and leaves the stored story as it is; dropStory is what removes
    // it.
    if (script.empty()) return true;
    return storyFile.write({{"event_id", readData().event_id}, {"adv_data", script}});
}
bool dropStory() { return storyFile.drop(); }
std::string readStory()
{
    const Dictionary story = storyFile.read();
    // A story left over from another event yields an empty text instead of being shown with the
    // wrong one.
    return story.number("event_id") == readData().event_id ? story.text("adv_data") : "";
}

bool writeGachaData(const Dictionary& box) { return boxFile.write(box); }
bool dropGachaData() { return boxFile.drop(); }
EventGachaData readGachaData() { return readRecord<EventGachaData>(boxFile.read()); }
bool writeAfterGachaData(const Dictionary& box) { return afterBoxFile.write(box); }
bool dropAfterGachaData() { return afterBoxFile.drop(); }
EventGachaData readAfterGachaData() { return readRecord<EventGachaData>(afterBoxFile.read()); }

EventGachaViewData setEventGachaViewData(bool isAfter)
{
    // isAfter has to pick the same side in each read of this method, or the box of one event would
    // appear with the points of the other.
    _EventData event = isAfter ? readAfterData() : readData();
    EventGachaData box = isAfter ? readAfterGachaData() : readGachaData();
    EventGachaViewData view;
    view.event_id = event.event_id;
    view.kind = event.kind;
    view.gacha_id = box.gacha_id;
    view.gacha_name = box.name;
    view.top_path = getEventGachaTopPath(box.gacha_id);
    view.num = box.num;
    view.price = box.price;
    // Other kinds leave here with the point fields, remaining_cnt and reset_flg at their defaults;
    // a caller that needs them fills them in itself.
    if (event.kind != define().DEF_EVENT_KIND_TOWER) return view;

    using namespace EventTowerLib;
    EventTowerArea area = isAfter ? readSetAreaAfterData() : readSetAreaData();
    UserEventTowerGacha state = isAfter ? readSetUserEventGachaAfterData() : readSetUserEventGachaData();
    view.point_id = area.point_id;
    view.point_name = area.point_name;
    // These are the points left for the box, not all that were earned.
    view.point = (isAfter ? readSetUserEventAfterData() : readSetUserEventData()).gacha_point;
    view.remaining_cnt = state.remaining_cnt;
    view.reset_flg = state.reset_flg;
    return view;
}

std::vector<EventGachaResultData> setAllResultData(const Dictionary& results)
{
    return readKeys<EventGachaResultData>(results);
}

DrawOffer getNumPrice(int32_t price, int32_t points)
{
    // DrawOffer takes the points first and the price second, the reverse of this function's
    // parameters; both are plain integers, so the compiler would not notice a swap.
    return DrawOffer::of(points, price, define().DEF_EVENT_EXTRA_GACHA_MAX);
}

std::string getEventTopBannerPath(int32_t event_id)
{
    return assetPath(define().DEF_IMG_EVENT_BANNER_PATH, event_id);
}
std::string getEventBannerPath(int32_t event_id) { return assetPath(define().DEF_IMG_EVENT_PATH, event_id); }
std::string getEventGachaTopPath(int32_t gacha_id)
{
    return assetPath(define().DEF_IMG_EVENT_GACHA_TOP_PATH, gacha_id);
}
std::string getEventGachaBannerPath(int32_t gacha_id)
{
    return assetPath(define().DEF_IMG_EVENT_GACHA_BANNER_PATH, gacha_id);
}

}  // namespace EventLib
