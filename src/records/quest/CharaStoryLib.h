#pragma once

#include <optional>

#include "records/RecordFile.h"

// A short quest line about a character (kind 1), a group (2) or an event (3).
struct _CharaStoryData {
    int32_t story_id = 0;
    int16_t kind = 0;
    uint32_t sort_id = 0;
    std::string name;
    int64_t start_time = 0;
    int64_t end_time = 0;
};

template <>
inline constexpr auto fieldsOf<_CharaStoryData> = fields(FIELDS(_CharaStoryData, story_id, kind, sort_id,
                                                                name, start_time, end_time));

// A stage of a story. It opens a map.
struct _CharaStoryStageData {
    uint32_t stage_id = 0;
    int32_t story_id = 0;
    int32_t map_id = 0;
    std::string name;
};

template <>
inline constexpr auto fieldsOf<_CharaStoryStageData> = fields(FIELDS(_CharaStoryStageData, stage_id, story_id,
                                                                     map_id, name));

// A map that the player walks, chip by chip.
struct _CharaStoryMapData {
    int32_t map_id = 0;
    int32_t stage_id = 0;
    uint8_t bg_id = 0;
    // Two kinds of story points that the player can hold here, two of the map's own, and icons for the
    // former.
    std::array<int32_t, 2> user_point_id{}, world_point_id{}, user_point_img_id{};
    // Who walks the map and speaks.
    int32_t main_chara_id = 0;
    int32_t main_weapon_img_id = 0;
    int8_t main_chara_tribe_id = 0;
    int8_t main_chara_attr_id = 0;
    int8_t main_chara_rare_id = 0;
    std::string main_chara_name;
    // "#n" breaks its lines.
    std::string msg;
    // For CharaStoryMapLib::mapChipAnalysys.
    std::string map_chip;
};

template <>
inline constexpr auto fieldsOf<_CharaStoryMapData> =
    fields(FIELDS(_CharaStoryMapData, map_id, stage_id, bg_id, user_point_id, world_point_id,
                  user_point_img_id, main_chara_id, main_weapon_img_id, main_chara_tribe_id,
                  main_chara_attr_id, main_chara_rare_id, main_chara_name, msg, map_chip));

// What a map's stage costs, and its reward for the first clear.
struct _CharaStoryMapChipStageNeedData {
    uint32_t map_stage_id = 0;
    int32_t map_id = 0;
    int32_t story_id = 0;
    std::string name;
    uint8_t act = 0;
    std::string material_name;
    int32_t material_num = 0;
    uint32_t gold = 0;
    int32_t fate = 0;
    int32_t lomix = 0;
    int8_t bg_id = 0;
    int8_t first_clear = 0;
    int8_t kind = 0;
    int32_t pri_id = 0;
    int32_t num = 0;
    uint16_t attr_id = 0;
    uint16_t tribe_id = 0;
    uint16_t rare_id = 0;
    // The texts of the conditions to start it.
    std::array<std::string, 18> conditions_detail;
};

template <>
inline constexpr auto fieldsOf<_CharaStoryMapChipStageNeedData> = fields(FIELDS(
    _CharaStoryMapChipStageNeedData, map_stage_id, map_id, story_id, name, act, material_name, material_num,
    gold, fate, lomix, bg_id, first_clear, kind, pri_id, num, attr_id, tribe_id, rare_id, conditions_detail));

// The player's state on a chip: each condition is met (from 1 on), not met, or not asked for (-1).
struct _UserConditionsData {
    int16_t clear_cnt = 0;
    std::array<int16_t, 18> conditions{};
};

template <>
inline constexpr auto fieldsOf<_UserConditionsData> = fields(FIELDS(_UserConditionsData, clear_cnt,
                                                                    conditions));

struct _UserCharaStoryPointData {
    int32_t point_id = 0;
    int32_t point = 0;
    int32_t total_point = 0;
};

template <>
inline constexpr auto fieldsOf<_UserCharaStoryPointData> = fields(FIELDS(_UserCharaStoryPointData, point_id,
                                                                         point, total_point));

// What the first clear of a story battle gave.
struct _CharaStoryAddClearData {
    int8_t kind = 0;
    int32_t pri_id = 0;
    int32_t num = 0;
    std::string reward_name;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
};

template <>
inline constexpr auto fieldsOf<_CharaStoryAddClearData> =
    fields(FIELDS(_CharaStoryAddClearData, kind, pri_id, num, reward_name, attr_id, tribe_id, rare_id));

// The points a story battle earned, and the player's after it.
struct _CharaStoryPointResult {
    int32_t point = 0;
    int32_t total_point = 0;
    int32_t get_point = 0;
    std::string point_name;
};

template <>
inline constexpr auto fieldsOf<_CharaStoryPointResult> = fields(FIELDS(_CharaStoryPointResult, point,
                                                                       total_point, get_point, point_name));

// Character stories.
namespace CharaStoryLib {

bool writeCharaStoryData(const Dictionary& stories);
std::vector<_CharaStoryData> readAllData();
bool writeCharaStoryStageData(const Dictionary& stages);
std::vector<_CharaStoryStageData> readCharaStoryStageData(int32_t story_id);

// The parts of a map's reply. The player's conditions lie in the order of the chips.
_CharaStoryMapData setCharaStoryMapData(const Dictionary& map);
std::vector<_UserConditionsData> setUserConditionsData(const Dictionary& conditions);
std::vector<_UserCharaStoryPointData> setUserCharaStoryPointData(const Dictionary& points);
// Points held of a kind.
int32_t getPoint(const std::vector<_UserCharaStoryPointData>& points, int32_t point_id);

// What the stages of the map need. Of a chip without a stage there is nothing to show.
bool writeCharaStoryMapChipStageNeedData(const Dictionary& needs);
std::optional<_CharaStoryMapChipStageNeedData> readCharaStoryMapChipStageNeedData(uint32_t map_stage_id);

std::string getStoryBannerPath(int32_t story_id);
std::string getStoryStageBannerPath(uint32_t stage_id);
std::string getCharaStoryTitleImgPath(int32_t map_id);
std::string getCharaStoryPointIconPath(int32_t img_id);

}  // namespace CharaStoryLib
