#pragma once

#include <optional>

#include "records/chara/DetailLib.h"

// The player's best result of a stage.
struct _BattleResultStageData {
    int32_t stage_id = 0;
    int32_t rank = 0;
    int32_t minute = 0;
    int32_t second = 0;
    int32_t milli = 0;
};

template <>
inline constexpr auto fieldsOf<_BattleResultStageData> = fields(FIELDS(_BattleResultStageData, stage_id, rank,
                                                                       minute, second, milli));

// A place among the fastest clears of a stage, with the leader who fought.
struct _BattleResultRankingData {
    uint32_t own_id = 0;
    std::string name;
    int32_t lv = 0;
    // The time in frames.
    int32_t elapsed_fps = 0;
    _BattleResultStageData best;
    _DetailData leader;
};

template <>
inline constexpr auto fieldsOf<_BattleResultRankingData> = fields(
    FIELDS(_BattleResultRankingData, own_id, name, lv, elapsed_fps),
    field("battle_result_stage_data", &_BattleResultRankingData::best),
    field("user_chara", Within<&_BattleResultRankingData::leader, &_DetailData::chara>(), Marks::Detail),
    field("user_weapon", Within<&_BattleResultRankingData::leader, &_DetailData::weapon>(), Marks::Detail));

namespace BattleLib {

bool writeBattleResultStageData(const Dictionary& results);
std::vector<_BattleResultStageData> readBattleResultStageAllData();
// Nothing for a stage that was never cleared.
std::optional<_BattleResultStageData> readBattleResultStageData(int32_t stage_id);
// The fastest first.
std::vector<_BattleResultRankingData> setResultRankingData(const Dictionary& ranking);

}  // namespace BattleLib
