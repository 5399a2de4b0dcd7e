/*
 * Declares the record of a stage result, the field list through which the generic readers fill it,
 * and the two functions that replace the whole file and read all of it.
 */
#pragma once

#include "records/RecordFile.h"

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

namespace BattleLib {

bool writeBattleResultStageData(const Dictionary& results);
std::vector<_BattleResultStageData> readBattleResultStageAllData();

}  // namespace BattleLib
