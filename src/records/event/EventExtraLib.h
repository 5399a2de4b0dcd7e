#pragma once

#include "records/event/EventLib.h"

struct _EventExtraAreaData {
    int32_t area_id = 0;
    uint32_t sort_id = 0;
    std::string name;
    int16_t img_id = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
    // Hours of the day, in seconds since midnight; 0 for all day.
    int32_t start_time = 0;
    int32_t end_time = 0;
};

template <>
inline constexpr auto fieldsOf<_EventExtraAreaData> = fields(FIELDS(_EventExtraAreaData, area_id, sort_id,
                                                                    name, img_id, start_date, end_date,
                                                                    start_time, end_time));

struct _EventExtraStageData {
    int32_t stage_id = 0;
    int32_t area_id = 0;
    uint32_t sort_id = 0;
    std::string name;
    uint8_t act = 0;
    uint8_t bg_id = 0;
    // How often it may be cleared; below 1 there is no limit.
    int8_t clear_cnt = 0;
    int32_t point_min = 0;
    int32_t point_max = 0;
    // For RewardLib::firstClear.
    std::string first_clear;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
    uint8_t revival_max = 255;
};

template <>
inline constexpr auto fieldsOf<_EventExtraStageData> =
    fields(FIELDS(_EventExtraStageData, stage_id, area_id, sort_id, name, act, bg_id, clear_cnt, point_min,
                  point_max, first_clear, attr_id, tribe_id, rare_id, revival_max));

// What the player gets at so many points.
struct _EventExtraPointData : _NamedRewardData {
    int32_t point = 0;
};

template <>
inline constexpr auto fieldsOf<_EventExtraPointData> = joined(fieldsOf<_NamedRewardData>,
                                                              fields(FIELDS(_EventExtraPointData, point)));

struct _UserEventExtra {
    int32_t event_id = 0;
    int32_t point = 0;
    // All points earned, and those left for the box.
    int32_t total_point = 0;
    int32_t gacha_point = 0;
};

template <>
inline constexpr auto fieldsOf<_UserEventExtra> = fields(FIELDS(_UserEventExtra, event_id, point, total_point,
                                                                gacha_point));

struct _UserEventExtraStage {
    int32_t area_id = 0;
    int32_t stage_id = 0;
    int32_t clear_cnt = 0;
};

template <>
inline constexpr auto fieldsOf<_UserEventExtraStage> = fields(FIELDS(_UserEventExtraStage, area_id, stage_id,
                                                                     clear_cnt));

// What an event's points are called, and the box they are for; with a gacha_id below 1 there is none.
struct _EventExtraData {
    int32_t event_id = 0;
    int32_t point_id = 0;
    int32_t gacha_id = 0;
    std::string point_name;
};

template <>
inline constexpr auto fieldsOf<_EventExtraData> = fields(FIELDS(_EventExtraData, event_id, point_id, gacha_id,
                                                                point_name));

struct _EventExtraGachaData {
    int32_t gacha_id = 0;
    int32_t event_id = 0;
    std::string name;
    int32_t num = 0;
    int32_t price = 0;
    bool reset_flg = false;
};

template <>
inline constexpr auto fieldsOf<_EventExtraGachaData> = fields(FIELDS(_EventExtraGachaData, gacha_id, event_id,
                                                                     name, num, price, reset_flg));

// An event of areas and stages that give points, rewards for points, and a box to draw from.
namespace EventExtraLib {

// Lists of areas and stages begin with the highest sort_id.
bool writeAreaData(const Dictionary& areas);
bool dropAreaData();
_EventExtraAreaData readAreaData(int32_t area_id);
std::vector<_EventExtraAreaData> readAreaAllData();
// Those that are open at this hour.
std::vector<_EventExtraAreaData> whereAreaData(std::vector<_EventExtraAreaData> areas);
// Seconds for which the area is still open; below 1 it is closed.
int64_t getRemainingTime(const _EventExtraAreaData& area);

bool writeStageData(const Dictionary& stages);
bool dropStageData();
_EventExtraStageData readStageData(int32_t area_id, int32_t stage_id);
std::vector<_EventExtraStageData> getStageData(int32_t area_id);
bool writeUserEventExtraStage(const Dictionary& clears);
bool dropUserEventExtraStage();
std::vector<_UserEventExtraStage> readUserEventExtraStage(int32_t area_id);

// Lists of rewards begin with the one for the most points.
bool writePointData(const Dictionary& rewards);
bool dropPointData();
std::vector<_EventExtraPointData> readPointAllData();
// The reward for which the player earns points now; with its point at 0 all have been reached.
_EventExtraPointData getNextPointData(const std::vector<_EventExtraPointData>& rewards, int32_t total_point);
// Those that the last battle has reached.
bool writePointGetData(const Dictionary& rewards);
std::vector<_EventExtraPointData> readPointGetAllData();
// Those of the event before; at least one, which may be empty.
bool writePointAfterData(const Dictionary& rewards);
std::vector<_EventExtraPointData> readPointAfterAllData();

bool writeUserEventExtraData(const Dictionary& points);
bool dropUserEventExtraData();
_UserEventExtra readUserEventExtraData();
bool writeUserEventExtraAfterData(const Dictionary& points);
_UserEventExtra readUserEventExtraAfterData();

bool writeEventExtraData(const Dictionary& events);
_EventExtraData readEventExtraData(int32_t event_id);
bool writeEventExtraGachaData(const Dictionary& boxes);
_EventExtraGachaData readEventExtraGachaData(int32_t gacha_id);

std::string getEventAreaListPath(int32_t img_id);
std::string getEventStageNamePath(int32_t stage_id);
std::string getEventExtraGachaTopPath(int32_t gacha_id);
std::string getEventExtraGachaBannerPath(int32_t gacha_id);

}  // namespace EventExtraLib
