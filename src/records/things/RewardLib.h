#pragma once

#include <optional>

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
inline constexpr auto fieldsOf<RewardData> = fields(FIELDS(RewardData, kind, pri_id, num),
                                                    FIELDS_MARKED(Marks::KeepsEmpty, RewardData, attr_id,
                                                                  tribe_id, rare_id));

// A reward as lists and pop-ups tell it.
struct _NamedRewardData {
    uint32_t pri_id = 0;
    int8_t kind = 0;
    int32_t num = 0;
    std::string name;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
};

template <>
inline constexpr auto fieldsOf<_NamedRewardData> = fields(FIELDS(_NamedRewardData, pri_id, kind, num, name,
                                                                 attr_id, tribe_id, rare_id));

namespace RewardLib {

RewardData setData(const Dictionary& reward);
std::vector<RewardData> setAllDataVector(const Dictionary& rewards);

// What the first clear of a stage gives. Its "first_clear" holds kind, id and count; with less there is none.
std::optional<RewardData> firstClear(const std::string& first_clear, int8_t attr_id, int8_t tribe_id,
                                     int8_t rare_id);
template <class Stage>
std::optional<RewardData> firstClear(const Stage& stage)
{
    return firstClear(stage.first_clear, stage.attr_id, stage.tribe_id, stage.rare_id);
}

}  // namespace RewardLib
