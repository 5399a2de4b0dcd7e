#pragma once

#include <array>
#include <cstdint>

// The chests that rewards come in: 1 wooden, 2 silver, 3 red; 0 for none.
namespace TreasureLib {

constexpr int8_t getTreasureId(int rare_id)
{
    return rare_id < 1 ? 0 : rare_id < 3 ? 1 : rare_id == 3 ? 2 : 3;
}

// How many there are of each.
using Counts = std::array<int8_t, 3>;
constexpr Counts setTreasureCnt(Counts counts, int rare_id)
{
    if (int8_t chest = getTreasureId(rare_id)) ++counts[chest - 1];
    return counts;
}

}  // namespace TreasureLib
