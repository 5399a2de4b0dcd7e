/*
 * Builds rewards from dictionaries or from the text that a stage has for its first clear.
 */
#include "records/things/RewardLib.h"

#include "core/Str.h"

namespace RewardLib {

RewardData setData(const Dictionary& reward)
{
    // An absent reward is 0 throughout, unlike the record's own defaults of -1, 1 and 1 for the
    // last three.
    return reward.exists() ? readRecord<RewardData>(reward) : RewardData{0, 0, 0, 0, 0, 0};
}
std::vector<RewardData> setAllDataVector(const Dictionary& rewards)
{
    return readValues<RewardData>(rewards);
}

std::optional<RewardData> firstClear(const std::string& first_clear, int8_t attr_id, int8_t tribe_id,
                                     int8_t rare_id)
{
    std::vector<int32_t> numbers = Str::splitNumbers(first_clear, ",");
    // "4,1201,3" gives kind 4, id 1201 and count 3; further numbers are ignored.
    if (numbers.size() < 3) return std::nullopt;
    return RewardData{static_cast<int8_t>(numbers[0]),
                      static_cast<uint32_t>(numbers[1]),
                      numbers[2],
                      attr_id,
                      tribe_id,
                      rare_id};
}

}  // namespace RewardLib
