#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

// How often the player has cleared a stage.
template <class Clear>
int32_t clearCount(const std::vector<Clear>& clears, int64_t stage_id)
{
    auto clear = std::find_if(clears.begin(), clears.end(),
                              [stage_id](const Clear& one) { return one.stage_id == stage_id; });
    return clear == clears.end() ? 0 : clear->clear_cnt;
}

// The stages that the player may still clear. A clear_cnt below 1 is no limit.
template <class Stage, class Clear>
std::vector<Stage> withClearsLeft(std::vector<Stage> stages, const std::vector<Clear>& clears)
{
    std::erase_if(stages, [&](const Stage& stage) {
        return stage.clear_cnt >= 1 && clearCount(clears, stage.stage_id) >= stage.clear_cnt;
    });
    return stages;
}
