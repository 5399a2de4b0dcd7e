/*
 * Stores the results of stages in one record file, finds one by its stage, and sorts a ranking by
 * frames.
 */
#include "records/battle/BattleLib.h"

#include "records/Sort.h"

namespace {

constexpr RecordFile resultFile{"BattleResultStageData.plist"};

}  // namespace

namespace BattleLib {

bool writeBattleResultStageData(const Dictionary& results) { return resultFile.write(results); }
std::vector<_BattleResultStageData> readBattleResultStageAllData()
{
    return readKeys<_BattleResultStageData>(resultFile.read());
}
std::optional<_BattleResultStageData> readBattleResultStageData(int32_t stage_id)
{
    // Reads the whole list for each question; if a stage is listed twice, the first entry counts.
    for (const _BattleResultStageData& result : readBattleResultStageAllData())
        if (result.stage_id == stage_id) return result;
    return std::nullopt;
}

std::vector<_BattleResultRankingData> setResultRankingData(const Dictionary& ranking)
{
    // Ordered by elapsed_fps, not by the minutes and seconds of the nested best result.
    return sorted(readKeys<_BattleResultRankingData>(ranking), &_BattleResultRankingData::elapsed_fps,
                  Order::Ascending);
}

}  // namespace BattleLib
