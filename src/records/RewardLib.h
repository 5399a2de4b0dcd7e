#pragma once

#include "records/RecordFile.h"

// A thing the player gets: a character, a weapon, a material, an item by its id, or an amount of a currency.
struct RewardData {
    int8_t kind = 0;
    uint32_t pri_id = 0;
    int32_t num = 0;
    int8_t attr_id = -1;
    int8_t tribe_id = 1;
    int8_t rare_id = 1;
};

template <>
inline constexpr auto fieldsOf<RewardData> =
    fields(field("kind", &RewardData::kind), field("pri_id", &RewardData::pri_id),
           field("num", &RewardData::num), field("attr_id", &RewardData::attr_id, Marks::KeepsEmpty),
           field("tribe_id", &RewardData::tribe_id, Marks::KeepsEmpty),
           field("rare_id", &RewardData::rare_id, Marks::KeepsEmpty));

namespace RewardLib {

RewardData setData(const Dictionary& reward);
std::vector<RewardData> setAllDataVector(const Dictionary& rewards);

}  // namespace RewardLib
