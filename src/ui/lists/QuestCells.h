#pragma once

#include "engine/nodes/Sprite.h"
#include "records/things/RewardLib.h"

// The entries of the lists of areas and stages that are open for a while: below each hangs a frame that tells
// for how long, or how many times more.
namespace QuestCells {

// In the two largest units that count.
RefPtr<Node> makeTimeLeft(int64_t seconds);

// An area by its banner. With no time left the frame is empty.
RefPtr<Node> makeArea(RefPtr<Node> banner, int64_t secondsLeft);

// The window on which the name of a stage stands, with its papers at the left edge.
RefPtr<Node> makeStageWindow();
// What there is to say about a stage.
struct Stage {
    int act;
    // The most clears, below 1 for no limit, and those so far.
    int limit;
    int clears;
    std::optional<RewardData> firstClear;
    // What opens it, as long as it is locked.
    RefPtr<Node> price = nullptr;
};
RefPtr<Node> makeStage(RefPtr<Node> name, const Stage& stage);
template <class Record>
RefPtr<Node> makeStage(RefPtr<Node> name, const Record& stage, int clears)
{
    return makeStage(std::move(name), {stage.act, stage.clear_cnt, clears, RewardLib::firstClear(stage)});
}

}  // namespace QuestCells
