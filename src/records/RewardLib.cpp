/*
 * Builds rewards from dictionaries, either a single one or a list in the order of the file.
 */
#include "records/RewardLib.h"

namespace RewardLib {

RewardData setData(const Dictionary& reward)
{
    // A missing reward is zero throughout, unlike a default record, whose attr_id is -1 and whose
    // tribe_id and rare_id are 1.
    return reward.exists() ? readRecord<RewardData>(reward) : RewardData{0, 0, 0, 0, 0, 0};
}
std::vector<RewardData> setAllDataVector(const Dictionary& rewards)
{
    return readValues<RewardData>(rewards);
}

}  // namespace RewardLib
