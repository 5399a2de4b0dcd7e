/*
 * Keeps the areas, stages, point rewards and box of an event in separate record files and turns
 * them back into records, sorted where the order matters. The write functions pass their
 * dictionaries on without looking into them. Areas are read in order and then narrowed to the open
 * ones by whereAreaData; an area's id leads on to its stages and to the player's clears there.
 * What belongs to the event before has files of its own, so writing or dropping the current data
 * leaves it alone.
 */
#include "records/event/EventExtraLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Time.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile areaFile{"EventExtraAreaData.plist"};
constexpr RecordFile stageFile{"EventExtraStageData.plist"};
constexpr RecordFile clearFile{"UserEventExtraStage.plist"};
constexpr RecordFile rewardFile{"EventExtraPointData.plist"};
constexpr RecordFile reachedFile{"EventExtraPointGetData.plist"};
constexpr RecordFile rewardAfterFile{"EventExtraPointAfterData.plist"};
constexpr RecordFile userFile{"UserEventExtra.plist"};
constexpr RecordFile userAfterFile{"UserEventExtraAfter.plist"};
constexpr RecordFile eventFile{"EventExtraData.plist"};
constexpr RecordFile boxFile{"EventExtraGachaData.plist"};

// Shared by the three reward files, so that their lists all come in the same order.
std::vector<_EventExtraPointData> readRewards(const RecordFile& file)
{
    return sorted(readKeys<_EventExtraPointData>(file.read()), &_EventExtraPointData::point,
                  Order::Descending);
}

}  // namespace

namespace EventExtraLib {

bool writeAreaData(const Dictionary& areas) { return areaFile.write(areas); }
bool dropAreaData() { return areaFile.drop(); }
_EventExtraAreaData readAreaData(int32_t area_id)
{
    return readEntry<_EventExtraAreaData>(areaFile.read(), area_id);
}
std::vector<_EventExtraAreaData> readAreaAllData()
{
    return sorted(readKeys<_EventExtraAreaData>(areaFile.read()), &_EventExtraAreaData::sort_id,
                  Order::Descending);
}
std::vector<_EventExtraAreaData> whereAreaData(std::vector<_EventExtraAreaData> areas)
{
    // The second of the day is taken once, so all areas are measured against the same start. An
    // area also goes while its hours have not begun: with start_time 36000 and end_time 72000 it
    // is removed at second 32400. An end_time of 0 means all day, and start_time is then not
    // looked at here. The order of those that remain is kept.
    std::erase_if(areas, [second = Time::secondOfDay()](const _EventExtraAreaData& area) {
        return getRemainingTime(area) <= 0 || (area.end_time > 0 && second < area.start_time);
    });
    return areas;
}
int64_t getRemainingTime(const _EventExtraAreaData& area)
{
    // The last date and the daily hours both go into this; start_date does not.
    return Time::secondsLeft(area.end_date, area.start_time, area.end_time);
}

bool writeStageData(const Dictionary& stages) { return stageFile.write(stages); }
bool dropStageData() { return stageFile.drop(); }
_EventExtraStageData readStageData(int32_t area_id, int32_t stage_id)
{
    // Stages are nested in the file, first by area and then by stage, so both ids are needed to
    // find one.
    return readEntry<_EventExtraStageData>(stageFile.read(), area_id, stage_id);
}
std::vector<_EventExtraStageData> getStageData(int32_t area_id)
{
    // The area's id, as text, is the key of the dictionary that holds its stages.
    return sorted(readKeys<_EventExtraStageData>(stageFile.read().dictionary(toText(int64_t(area_id)))),
                  &_EventExtraStageData::sort_id, Order::Descending);
}
bool writeUserEventExtraStage(const Dictionary& clears) { return clearFile.write(clears); }
bool dropUserEventExtraStage() { return clearFile.drop(); }
std::vector<_UserEventExtraStage> readUserEventExtraStage(int32_t area_id)
{
    // Nested by area like the stages, but left unsorted: look a stage up by its stage_id, not by
    // its position.
    return readKeys<_UserEventExtraStage>(clearFile.read().dictionary(toText(int64_t(area_id))));
}

bool writePointData(const Dictionary& rewards) { return rewardFile.write(rewards); }
bool dropPointData() { return rewardFile.drop(); }
std::vector<_EventExtraPointData> readPointAllData() { return readRewards(rewardFile); }
_EventExtraPointData getNextPointData(const std::vector<_EventExtraPointData>& rewards, int32_t total_point)
{
    // A point of 0 stands for nothing found yet, and is also what the caller sees when no reward
    // is left.
    _EventExtraPointData next;
    // Picks the lowest threshold above the total, whatever the order of the list. With rewards at
    // 1000, 500 and 100 and a total of 100, it takes 1000, then replaces it with 500; the one at
    // 100 is passed over, since a total equal to the threshold has already reached it.
    for (const _EventExtraPointData& reward : rewards)
        if (reward.point > total_point && (next.point == 0 || reward.point < next.point)) next = reward;
    return next;
}
bool writePointGetData(const Dictionary& rewards) { return reachedFile.write(rewards); }
std::vector<_EventExtraPointData> readPointGetAllData() { return readRewards(reachedFile); }
bool writePointAfterData(const Dictionary& rewards) { return rewardAfterFile.write(rewards); }
std::vector<_EventExtraPointData> readPointAfterAllData()
{
    std::vector<_EventExtraPointData> rewards = readRewards(rewardAfterFile);
    // A blank reward with its point at 0 stands in for an empty list, so the first element can be
    // used without a check. A list that isn't empty is therefore no proof that there were rewards.
    if (rewards.empty()) rewards.emplace_back();
    return rewards;
}

bool writeUserEventExtraData(const Dictionary& points) { return userFile.write(points); }
bool dropUserEventExtraData() { return userFile.drop(); }
_UserEventExtra readUserEventExtraData() { return readRecord<_UserEventExtra>(userFile.read()); }
bool writeUserEventExtraAfterData(const Dictionary& points) { return userAfterFile.write(points); }
_UserEventExtra readUserEventExtraAfterData() { return readRecord<_UserEventExtra>(userAfterFile.read()); }

bool writeEventExtraData(const Dictionary& events) { return eventFile.write(events); }
_EventExtraData readEventExtraData(int32_t event_id)
{
    return readEntry<_EventExtraData>(eventFile.read(), event_id);
}
bool writeEventExtraGachaData(const Dictionary& boxes) { return boxFile.write(boxes); }
_EventExtraGachaData readEventExtraGachaData(int32_t gacha_id)
{
    return readEntry<_EventExtraGachaData>(boxFile.read(), gacha_id);
}

std::string getEventAreaListPath(int32_t img_id)
{
    // Takes the area's img_id, not its area_id, so areas can share a picture; the stage path below
    // goes by stage_id.
    return assetPath(define().DEF_IMG_EVENT_EXTRA_AREA_PATH, img_id);
}
std::string getEventStageNamePath(int32_t stage_id)
{
    return assetPath(define().DEF_IMG_EVENT_EXTRA_STAGE_PATH, stage_id);
}
std::string getEventExtraGachaTopPath(int32_t gacha_id)
{
    return assetPath(define().DEF_IMG_EVENT_EXTRA_GACHA_GACHA_TOP_PATH, gacha_id);
}
std::string getEventExtraGachaBannerPath(int32_t gacha_id)
{
    return assetPath(define().DEF_IMG_EVENT_EXTRA_GACHA_GACHA_BANNER_PATH, gacha_id);
}

}  // namespace EventExtraLib
