#pragma once

#include <cstdint>
#include <vector>

// How far a character has come in its level.
namespace Experience {

// The total at which a level ends, of the totals of the levels 1 and up. Below level 1 that is 0, and past
// the last the total of the last.
int32_t levelEnd(const std::vector<int32_t>& totals, int lv);

// How much of the way from one total to another has been made; 0 when there is no way.
float percent(int64_t exp, int64_t from, int64_t to);

}  // namespace Experience
