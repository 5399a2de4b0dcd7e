#pragma once

#include "engine/nodes/Sprite.h"
#include "records/things/RewardLib.h"

// Whatever the player gets, in small and by name.
namespace RewardLib {

// The picture of a currency; "" for any other kind of reward.
std::string currencyThumPath(int8_t kind);
// The bare picture of any reward; "" for an unknown kind.
std::string thumPath(int8_t kind, uint32_t pri_id);

// None for an unknown kind. A count or level of 0 is not shown.
RefPtr<Sprite> makeRewardThum(int8_t kind, uint32_t pri_id, int32_t tribe_id, int32_t attr_id,
                              int32_t rare_id, int32_t lv = 0, int64_t count = 0);
template <class Reward>
RefPtr<Sprite> makeRewardThum(const Reward& reward, int64_t count = 0)
{
    return makeRewardThum(reward.kind, reward.pri_id, reward.tribe_id, reward.attr_id, reward.rare_id, 0,
                          count);
}

std::string makeRewardName(int8_t kind, int64_t count, const std::string& name);

}  // namespace RewardLib
