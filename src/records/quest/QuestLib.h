#pragma once

#include "records/chara/DetailLib.h"

// A chapter of the main quest. Chapters open in the order of their numbers.
struct _QuestCountryData {
    uint32_t country_id = 0;
    std::string name;
};

template <>
inline constexpr auto fieldsOf<_QuestCountryData> = fields(FIELDS(_QuestCountryData, country_id, name));

struct _QuestAreaData {
    int32_t area_id = 0;
    int32_t country_id = 0;
    std::string name;
    uint8_t lv = 0;
    std::string first_clear;
    // The materials that may drop, and their rarities, as numbers between commas.
    std::string drop_id, rare_list;
};

template <>
inline constexpr auto fieldsOf<_QuestAreaData> = fields(FIELDS(_QuestAreaData, area_id, country_id, name, lv,
                                                               first_clear, drop_id, rare_list));

struct _QuestStageData {
    int32_t stage_id = 0;
    int32_t area_id = 0;
    std::string name;
    // Action points it costs.
    uint8_t act = 0;
    uint8_t bg_id = 0;
    // Revives allowed; from 128 on there is no limit.
    uint8_t revival_max = 0;
};

template <>
inline constexpr auto fieldsOf<_QuestStageData> = fields(FIELDS(_QuestStageData, stage_id, area_id, name, act,
                                                                bg_id, revival_max));

// An area of event quests. It opens on one weekday (1 is Sunday), or between two dates and two times of day.
struct _QuestEventAreaData {
    int32_t area_id = 0;
    int32_t sort_id = 0;
    std::string name;
    int16_t img_id = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
    int32_t start_time = 0;
    int32_t end_time = 0;
    int8_t week = 0;
    // Its page on the web, 0 for none.
    int32_t detail_id = 0;
};

template <>
inline constexpr auto fieldsOf<_QuestEventAreaData> = fields(FIELDS(_QuestEventAreaData, area_id, sort_id,
                                                                    name, img_id, start_date, end_date,
                                                                    start_time, end_time, week, detail_id));

struct _QuestEventStageData {
    int32_t stage_id = 0;
    int32_t area_id = 0;
    int32_t sort_id = 0;
    std::string name;
    uint8_t act = 0;
    uint8_t bg_id = 0;
    // How often it may be cleared; below 1 there is no limit.
    int8_t clear_cnt = 0;
    // For RewardLib::firstClear.
    std::string first_clear;
    uint8_t revival_max = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
};

template <>
inline constexpr auto fieldsOf<_QuestEventStageData> = fields(FIELDS(_QuestEventStageData, stage_id, area_id,
                                                                     sort_id, name, act, bg_id, clear_cnt,
                                                                     first_clear, revival_max, attr_id,
                                                                     tribe_id, rare_id));

// How often the player has cleared an event stage.
struct _QuestUserEventQuest {
    int32_t area_id = 0;
    int32_t stage_id = 0;
    int32_t clear_cnt = 0;
};

template <>
inline constexpr auto fieldsOf<_QuestUserEventQuest> = fields(FIELDS(_QuestUserEventQuest, area_id, stage_id,
                                                                     clear_cnt));

// A player whose leader may join a battle.
struct _QuestHelpUser {
    int32_t own_id = 0;
    std::string name;
    // Glory points that asking them brings.
    int32_t sp = 0;
    bool friend_flg = false;
    _DetailData leader;
};

template <>
inline constexpr auto fieldsOf<_QuestHelpUser> =
    fields(FIELDS(_QuestHelpUser, own_id, name, sp),
           field("friend_flg", &_QuestHelpUser::friend_flg, Marks::TextFlag),
           field("user_chara", Within<&_QuestHelpUser::leader, &_DetailData::chara>(), Marks::Detail),
           field("user_weapon", Within<&_QuestHelpUser::leader, &_DetailData::weapon>(), Marks::Detail));

// The main quest and the event quests: countries, areas, stages, and the player's way through them.
namespace QuestLib {

bool writeCountryData(const Dictionary& countries);
std::vector<_QuestCountryData> readCountryData();
// The country last looked at; the first before there is one.
bool writeSelectCountryData(int32_t country_id);
int32_t readSelectCountryData();

// The newest come first.
bool writeAreaData(const Dictionary& areas);
_QuestAreaData readAreaData(int32_t country_id, int32_t area_id);
std::vector<_QuestAreaData> readAreaData(int32_t country_id);
bool writeStageData(const Dictionary& stages);
_QuestStageData readStageData(int32_t area_id, int32_t stage_id);
std::vector<_QuestStageData> readStageData(int32_t area_id);

bool writeEventAreaData(const Dictionary& areas);
_QuestEventAreaData readEventAreaData(int32_t area_id);
std::vector<_QuestEventAreaData> readEventAreaData();
bool writeEventStageData(const Dictionary& stages);
_QuestEventStageData readEventStageData(int32_t area_id, int32_t stage_id);
std::vector<_QuestEventStageData> readEventStageData(int32_t area_id);
bool writeUserEventQuest(const Dictionary& clears);
std::vector<_QuestUserEventQuest> readUserEventQuest(int32_t area_id);

// The areas that are open now.
std::vector<_QuestEventAreaData> whereEventAreaData(std::vector<_QuestEventAreaData> areas);
// Seconds for which the area is still open; below 1 it is closed. Those of a weekday close with the day.
int64_t getRemainingTime(const _QuestEventAreaData& area);
// The stages that may still be cleared.
std::vector<_QuestEventStageData> whereEventStageData(std::vector<_QuestEventStageData> stages,
                                                      const std::vector<_QuestUserEventQuest>& clears);

bool writeHelpUser(const Dictionary& users);
_QuestHelpUser readHelpUser(int32_t own_id);
// Friends come first.
std::vector<_QuestHelpUser> readHelpUser();

std::string getAreaListPath(int32_t area_id);
std::string getAreaBGPath(int32_t area_id);
std::string getStageNamePath(int32_t stage_id);
std::string getEventAreaListPath(int32_t img_id);
std::string getEventAreaBGPath(int32_t img_id);
std::string getEventStageNamePath(int32_t stage_id);

}  // namespace QuestLib
