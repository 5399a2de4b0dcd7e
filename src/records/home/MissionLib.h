#pragma once

#include "records/RecordFile.h"

// A goal, achieved when cnt reaches max. Its reward is the player's when it has been collected.
struct _MissionData {
    int32_t mission_id = 0;
    std::string title;
    int8_t kind = 0;
    int8_t cate_id = 0;
    int32_t cnt = 0;
    int32_t max = 0;
    int32_t num = 0;
    int8_t reward_kind = 0;
    int32_t reward_pri_id = 0;
    int32_t reward_num = 0;
    std::string reward_name;
    int8_t reward_attr_id = 0;
    int8_t reward_tribe_id = 0;
    int8_t reward_rare_id = 0;
    // 0 for a mission without a limit of time.
    int64_t start_time = 0;
    int64_t end_time = 0;
    // "#n" is a line break.
    std::string detail;
    // The reward has been collected.
    bool clear_flg = false;

    bool isCollectable() const { return !clear_flg && cnt >= max; }
};

template <>
inline constexpr auto fieldsOf<_MissionData> =
    fields(FIELDS(_MissionData, mission_id, title, kind, cate_id, cnt, max, num, reward_kind, reward_pri_id,
                  reward_num, reward_name, reward_attr_id, reward_tribe_id, reward_rare_id, start_time,
                  end_time, detail),
           field("clear_flg", &_MissionData::clear_flg, Marks::TextFlag));

// A category, and how many missions it has.
struct _MissionCntData {
    int8_t cate_id = 0;
    int32_t cnt = 0;
    std::string title;
};

template <>
inline constexpr auto fieldsOf<_MissionCntData> = fields(FIELDS(_MissionCntData, cate_id, cnt, title));

namespace MissionLib {

bool writeMissionData(const Dictionary& missions);
std::vector<_MissionData> readAllMissionData();
bool writeMissionCntData(const Dictionary& categories);
std::vector<_MissionCntData> readAllMissionCntData();

// What waits to be collected: things are counted one by one, an amount of a currency counts as one.
int64_t sumRewardCnt();

}  // namespace MissionLib
