/*
 * Stores missions and their categories in two record files and counts the rewards that wait.
 * sumRewardCnt goes through readAllMissionData, keeps the missions that isCollectable accepts and
 * adds up what countReward makes of each.
 */
#include "records/home/MissionLib.h"

#include "core/DefineLib.h"

namespace {

constexpr RecordFile missionFile{"MyMissionData.plist"};
constexpr RecordFile categoryFile{"MissionCntData.plist"};

int64_t countReward(const _MissionData& mission)
{
    const _Define& kinds = define();
    // For these kinds the number matters: a reward of 3 items adds 3.
    for (int8_t thing : {kinds.DEF_REWARD_KIND_CHARA, kinds.DEF_REWARD_KIND_WEAPON,
                         kinds.DEF_REWARD_KIND_MATERIAL, kinds.DEF_REWARD_KIND_ITEM})
        if (mission.reward_kind == thing) return mission.reward_num;
    // Here reward_num is ignored: 500 gold adds 1, as does 5 gold.
    for (int8_t currency : {kinds.DEF_REWARD_KIND_GOLD, kinds.DEF_REWARD_KIND_LOMIX,
                            kinds.DEF_REWARD_KIND_GLORY, kinds.DEF_REWARD_KIND_FATE})
        if (mission.reward_kind == currency) return 1;
    // A reward of a kind in neither list adds nothing, even when it can be collected.
    return 0;
}

}  // namespace

namespace MissionLib {

bool writeMissionData(const Dictionary& missions) { return missionFile.writeOrEmpty(missions); }
std::vector<_MissionData> readAllMissionData() { return readList<_MissionData>(missionFile.read()); }
bool writeMissionCntData(const Dictionary& categories) { return categoryFile.writeOrEmpty(categories); }
std::vector<_MissionCntData> readAllMissionCntData()
{
    return readList<_MissionCntData>(categoryFile.read());
}

int64_t sumRewardCnt()
{
    int64_t count = 0;
    for (const _MissionData& mission : readAllMissionData())
        if (mission.isCollectable()) count += countReward(mission);
    return count;
}

}  // namespace MissionLib
