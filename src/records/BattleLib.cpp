/*
 * Stores the stage results of a reply whole and reads them back as one record per key, none when
 * the file is missing.
 */
#include "records/BattleLib.h"

namespace {

constexpr RecordFile resultFile{"BattleResultStageData.plist"};

}  // namespace

namespace BattleLib {

bool writeBattleResultStageData(const Dictionary& results) { return resultFile.write(results); }
std::vector<_BattleResultStageData> readBattleResultStageAllData()
{
    return readKeys<_BattleResultStageData>(resultFile.read());
}

}  // namespace BattleLib
