/*
 * Measures progress against experience totals: with {0, 100, 250}, level 2 ends at 100 and level 5
 * at 250.
 */
#include "records/chara/Experience.h"

#include <algorithm>

int32_t Experience::levelEnd(const std::vector<int32_t>& totals, int lv)
{
    return lv < 1 || totals.empty() ? 0 : totals[std::min<size_t>(lv, totals.size()) - 1];
}

float Experience::percent(int64_t exp, int64_t from, int64_t to)
{
    // A total of 150 between 100 and 300 gives 25.
    return to > from ? (float(exp) - float(from)) / (float(to) - float(from)) * 100.0f : 0;
}
