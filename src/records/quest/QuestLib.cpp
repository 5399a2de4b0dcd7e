/*
 * Keeps the main quest, the event quests and the helpers in one file per kind of record, and picks
 * from them what a caller asks for. Areas and stages are nested: the outer key is the parent's id,
 * the inner key their own, so one record takes both ids and a list takes the parent's. The where
 * functions read no quest files; they thin out lists that the read functions returned. Event
 * stages are checked against the clears that readUserEventQuest gives for the same area.
 */
#include "records/quest/QuestLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Time.h"
#include "engine/Clock.h"
#include "records/ChoiceFile.h"
#include "records/quest/ClearLimit.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile countryFile{"CountryMaster.plist"};
constexpr RecordFile areaFile{"AreaMaster.plist"};
constexpr RecordFile stageFile{"StageMaster.plist"};
constexpr RecordFile eventAreaFile{"EventAreaMaster.plist"};
constexpr RecordFile eventStageFile{"EventStageMaster.plist"};
constexpr RecordFile clearFile{"UserEventQuest.plist"};
constexpr RecordFile helperFile{"QuestHelpUser.plist"};
constexpr ChoiceFile selectedCountry{"SelectCountryData.plist", "countryId", 1};

// All event areas lie in one group.
constexpr int32_t eventAreas = 1;

// Reads the group of one parent as a list, highest key first: keys 1, 3, 2 come out as 3, 2, 1.
// The id is turned into text because the groups are looked up by text keys.
template <class Record, class Key>
std::vector<Record> readGroup(const RecordFile& file, int32_t id, Key key)
{
    return sorted(readKeys<Record>(file.read().dictionary(toText(int64_t(id)))), key, Order::Descending);
}

bool isOpen(const _QuestEventAreaData& area)
{
    // A weekday decides alone; dates and times of day are then ignored. tm_wday counts from 0 for
    // Sunday and week from 1, so a week of 7 matches tm_wday 6, Saturday.
    if (area.week >= 1) return Time::local(Clock::now()).tm_wday == area.week - 1;
    if (!Time::isOpen(area.start_date, area.end_date)) return false;
    int second = Time::secondOfDay();
    // A start_time of 0 or less switches the daily window off, whatever end_time says. Otherwise
    // the start belongs to the window and the end does not: 36000 to 72000 is open from 10:00:00
    // through 19:59:59. An end_time of 0 leaves it open for the rest of the day.
    return area.start_time <= 0 ||
           (second >= area.start_time && (area.end_time == 0 || second < area.end_time));
}

}  // namespace

namespace QuestLib {

bool writeCountryData(const Dictionary& countries) { return countryFile.write(countries); }
std::vector<_QuestCountryData> readCountryData() { return readValues<_QuestCountryData>(countryFile.read()); }
bool writeSelectCountryData(int32_t country_id) { return selectedCountry.write(country_id); }
int32_t readSelectCountryData() { return selectedCountry.read(); }

bool writeAreaData(const Dictionary& areas) { return areaFile.write(areas); }
_QuestAreaData readAreaData(int32_t country_id, int32_t area_id)
{
    // The parent's id comes first. Both ids are int32_t, so swapped ones would compile and look in
    // the wrong group.
    return readEntry<_QuestAreaData>(areaFile.read(), country_id, area_id);
}
std::vector<_QuestAreaData> readAreaData(int32_t country_id)
{
    return readGroup<_QuestAreaData>(areaFile, country_id, &_QuestAreaData::area_id);
}

bool writeStageData(const Dictionary& stages) { return stageFile.write(stages); }
_QuestStageData readStageData(int32_t area_id, int32_t stage_id)
{
    return readEntry<_QuestStageData>(stageFile.read(), area_id, stage_id);
}
std::vector<_QuestStageData> readStageData(int32_t area_id)
{
    return readGroup<_QuestStageData>(stageFile, area_id, &_QuestStageData::stage_id);
}

bool writeEventAreaData(const Dictionary& areas) { return eventAreaFile.write(areas); }
_QuestEventAreaData readEventAreaData(int32_t area_id)
{
    return readEntry<_QuestEventAreaData>(eventAreaFile.read(), eventAreas, area_id);
}
std::vector<_QuestEventAreaData> readEventAreaData()
{
    // Event areas are ordered by sort_id, not by area_id as those of the main quest are.
    return readGroup<_QuestEventAreaData>(eventAreaFile, eventAreas, &_QuestEventAreaData::sort_id);
}

bool writeEventStageData(const Dictionary& stages) { return eventStageFile.write(stages); }
_QuestEventStageData readEventStageData(int32_t area_id, int32_t stage_id)
{
    return readEntry<_QuestEventStageData>(eventStageFile.read(), area_id, stage_id);
}
std::vector<_QuestEventStageData> readEventStageData(int32_t area_id)
{
    return readGroup<_QuestEventStageData>(eventStageFile, area_id, &_QuestEventStageData::sort_id);
}

bool writeUserEventQuest(const Dictionary& clears) { return clearFile.write(clears); }
std::vector<_QuestUserEventQuest> readUserEventQuest(int32_t area_id)
{
    // The order does not matter here, because clearCount searches the list by stage_id. A stage
    // without an entry counts as cleared 0 times.
    return readKeys<_QuestUserEventQuest>(clearFile.read().dictionary(toText(int64_t(area_id))));
}

std::vector<_QuestEventAreaData> whereEventAreaData(std::vector<_QuestEventAreaData> areas)
{
    // Works on the function's own list and keeps the order of the areas that stay.
    std::erase_if(areas, [](const _QuestEventAreaData& area) { return !isOpen(area); });
    return areas;
}

int64_t getRemainingTime(const _QuestEventAreaData& area)
{
    // Does not compare week with today, so the result only means something for an area that is
    // open today, such as one that whereEventAreaData has kept. At 23:00:00 there are 3599 seconds
    // left.
    if (area.week >= 1) return Time::strConvertTime("23:59:59") - Time::secondOfDay();
    return Time::secondsLeft(area.end_date, area.start_time, area.end_time);
}

std::vector<_QuestEventStageData> whereEventStageData(std::vector<_QuestEventStageData> stages,
                                                      const std::vector<_QuestUserEventQuest>& clears)
{
    // Clears are matched by stage_id alone. A stage with a clear_cnt of 3 stays after 2 clears and
    // goes after the third.
    return withClearsLeft(std::move(stages), clears);
}

bool writeHelpUser(const Dictionary& users) { return helperFile.write(users); }
_QuestHelpUser readHelpUser(int32_t own_id) { return readEntry<_QuestHelpUser>(helperFile.read(), own_id); }
std::vector<_QuestHelpUser> readHelpUser()
{
    // The key is a bool, and true ranks above false, so descending order puts friends at the
    // front.
    return sorted(readKeys<_QuestHelpUser>(helperFile.read()), &_QuestHelpUser::friend_flg,
                  Order::Descending);
}

std::string getAreaListPath(int32_t area_id) { return assetPath(define().DEF_IMG_AREA_LIST_PATH, area_id); }
std::string getAreaBGPath(int32_t area_id) { return assetPath(define().DEF_IMG_AREA_BG_PATH, area_id); }
std::string getStageNamePath(int32_t stage_id) { return assetPath(define().DEF_IMG_STAGE_PATH, stage_id); }
// Event areas name their picture by img_id instead of area_id, so several of them can share one.
std::string getEventAreaListPath(int32_t img_id)
{
    return assetPath(define().DEF_IMG_EVENT_AREA_LIST_PATH, img_id);
}
std::string getEventAreaBGPath(int32_t img_id)
{
    return assetPath(define().DEF_IMG_EVENT_AREA_BG_PATH, img_id);
}
std::string getEventStageNamePath(int32_t stage_id)
{
    return assetPath(define().DEF_IMG_EVENT_STAGE_PATH, stage_id);
}

}  // namespace QuestLib
