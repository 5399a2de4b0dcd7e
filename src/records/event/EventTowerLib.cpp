/*
 * Stores what the server tells of a tower event and answers the questions its screens ask. The
 * area, the player's standing, the box and the rankings have a second record for the tower before,
 * with the same types, so that the two do not overwrite each other; stages and clears exist for
 * the current tower alone. Stages are read together with the player's clears, which the caller
 * passes in. The small functions at the end interpret kinds and flags and touch no record.
 */
#include "records/event/EventTowerLib.h"

#include "core/DefineLib.h"
#include "records/quest/ClearLimit.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile areaFile{"EventTowerAreaData.plist"};
constexpr RecordFile areaAfterFile{"EventTowerAreaAfterData.plist"};
constexpr RecordFile stageFile{"EventTowerStageData.plist"};
constexpr RecordFile clearFile{"UserEventTowerStage.plist"};
constexpr RecordFile userFile{"UserEventTower.plist"};
constexpr RecordFile userAfterFile{"UserEventTowerAfter.plist"};
constexpr RecordFile boxFile{"UserEventTowerGacha.plist"};
constexpr RecordFile boxAfterFile{"UserEventTowerGachaAfter.plist"};
constexpr RecordFile rankingFile{"EventTowerRanking.plist"};
constexpr RecordFile rankingAfterFile{"EventTowerRankingAfter.plist"};

// One record holds the rankings of both kinds, with the kind as the key. An int8_t is a character
// type in C++, so it is widened first to be written as a number. The places are put in order here,
// whatever order they were stored in.
std::vector<EventTowerRanking> readRanking(const RecordFile& file, int8_t kind)
{
    return sorted(readValues<EventTowerRanking>(file.read().dictionary(toText(int64_t(kind)))),
                  &EventTowerRanking::rank, Order::Ascending);
}

}  // namespace

namespace EventTowerLib {

bool writeAreaData(const Dictionary& area) { return areaFile.write(area); }
bool dropAreaData() { return areaFile.drop(); }
EventTowerArea readSetAreaData() { return readRecord<EventTowerArea>(areaFile.read()); }
bool writeAreaAfterData(const Dictionary& area) { return areaAfterFile.write(area); }
bool dropAreaAfterData() { return areaAfterFile.drop(); }
EventTowerArea readSetAreaAfterData() { return readRecord<EventTowerArea>(areaAfterFile.read()); }

bool writeStageData(const Dictionary& stages) { return stageFile.write(stages); }
bool dropStageData() { return stageFile.drop(); }
EventTowerStage readSetEachStageData(uint32_t stage_id)
{
    // The list is a temporary that lives until the loop ends, so the match can be moved out
    // instead of copied.
    for (EventTowerStage& stage : readValues<EventTowerStage>(stageFile.read()))
        if (stage.stage_id == stage_id) return std::move(stage);
    // An unknown stage comes back with stage_id 0, which is how a caller can tell.
    return {};
}
// Takes the clears as an argument, as readSetUserEventStageData gives them, and leaves out stages
// whose limit is used up before sorting by sort_id.
std::vector<EventTowerStage> readSetStageData(const std::vector<UserEventTowerStage>& clears)
{
    return sorted(withClearsLeft(readValues<EventTowerStage>(stageFile.read()), clears),
                  &EventTowerStage::sort_id, Order::Descending);
}
bool writeUserEventStageData(const Dictionary& clears) { return clearFile.write(clears); }
bool dropUserEventStageData() { return clearFile.drop(); }
std::vector<UserEventTowerStage> readSetUserEventStageData()
{
    return readValues<UserEventTowerStage>(clearFile.read());
}

// Some servers write a record that is not there as an empty one.
bool isExistsUserEventData() { return !userFile.read().empty(); }
bool writeUserEventData(const Dictionary& standing) { return userFile.write(standing); }
bool dropUserEventData() { return userFile.drop(); }
UserEventTower readSetUserEventData() { return readRecord<UserEventTower>(userFile.read()); }
bool writeUserEventAfterData(const Dictionary& standing) { return userAfterFile.write(standing); }
bool dropUserEventAfterData() { return userAfterFile.drop(); }
UserEventTower readSetUserEventAfterData() { return readRecord<UserEventTower>(userAfterFile.read()); }

bool writeUserEventGachaData(const Dictionary& box) { return boxFile.write(box); }
bool dropUserEventGachaData() { return boxFile.drop(); }
UserEventTowerGacha readSetUserEventGachaData() { return readRecord<UserEventTowerGacha>(boxFile.read()); }
bool writeUserEventGachaAfterData(const Dictionary& box) { return boxAfterFile.write(box); }
bool dropUserEventGachaAfterData() { return boxAfterFile.drop(); }
UserEventTowerGacha readSetUserEventGachaAfterData()
{
    return readRecord<UserEventTowerGacha>(boxAfterFile.read());
}

bool writeRankingData(const Dictionary& rankings) { return rankingFile.write(rankings); }
bool dropRankingData() { return rankingFile.drop(); }
std::vector<EventTowerRanking> readSetRankingEachData(int8_t kind) { return readRanking(rankingFile, kind); }
bool writeRankingAfterData(const Dictionary& rankings) { return rankingAfterFile.write(rankings); }
bool dropRankingAfterData() { return rankingAfterFile.drop(); }
std::vector<EventTowerRanking> readSetRankingAfterEachData(int8_t kind)
{
    return readRanking(rankingAfterFile, kind);
}
// Takes the shown kind out of the sum and keeps the two known bits. A tower with both, 3, seen at
// kind 1 gives 2; one with ranking 1 alone gives 0.
int8_t getOtherRankingFlg(int8_t ranking_flg, int8_t kind) { return ranking_flg & ~kind & 3; }

// Having exactly the amount is enough. Stones are compared with those held now, not with all ever
// collected. The premium price in release_lomix is not looked at here.
bool checkOpenCond(const _UserStatus& status, const UserEventTower& standing, int8_t kind, int32_t amount)
{
    switch (kind) {
        case 1:
            return status.money >= amount;
        case 2:
            return status.sp >= amount;
        case 3:
            return standing.gacha_point >= amount;
        default:
            return true;
    }
}

// The kinds must match those of checkOpenCond: a kind added to one switch alone would be checked
// as one thing and named as another. Any other kind is named as premium currency, in line with the
// default there.
std::string getOpenCondName(int8_t kind)
{
    switch (kind) {
        case 1:
            return define().DEF_NAME_POINT_GOLD;
        case 2:
            return define().DEF_NAME_POINT_GLORY;
        case 3:
            return "藍色寶石";
        default:
            return define().DEF_NAME_POINT_LOMIX;
    }
}

// The two flags are separate bits, so a floor_flg of 3 answers yes to both questions and 2 to the
// second alone.
bool checkFloorFlgUnder(int8_t floor_flg) { return floor_flg & 1; }
bool checkFloorFlgInfinite(int8_t floor_flg) { return floor_flg & 2; }

}  // namespace EventTowerLib
