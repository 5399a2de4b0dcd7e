#pragma once

#include <algorithm>
#include <vector>

// The stages that the player may still clear. A clear_cnt below 1 is no limit.
template <class Stage, class Clear>
std::vector<Stage> withClearsLeft(std::vector<Stage> stages, const std::vector<Clear>& clears)
{
    std::erase_if(stages, [&](const Stage& stage) {
        auto clear = std::find_if(clears.begin(), clears.end(),
                                  [&](const Clear& one) { return one.stage_id == stage.stage_id; });
        return stage.clear_cnt >= 1 && clear != clears.end() && clear->clear_cnt >= stage.clear_cnt;
    });
    return stages;
}
