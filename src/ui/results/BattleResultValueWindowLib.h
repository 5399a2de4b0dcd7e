#pragma once

#include "engine/nodes/Sprite.h"

struct _BattleResultData;

// How well a stage was cleared: the rank, and the time as minutes, seconds and what is left of a second.
namespace BattleResultValueWindowLib {

// The window in which a won battle's time is told, with all that was added to it.
RefPtr<Node> create(const _BattleResultData& result);
RefPtr<Sprite> makeRankIcon(int rank);
RefPtr<Node> createBigTimeLayer(int minute, int second, int milli);
RefPtr<Node> createSmallTimeLayer(int minute, int second, int milli);

template <class Result>
RefPtr<Node> createBigTimeLayer(const Result& result)
{
    return createBigTimeLayer(result.minute, result.second, result.milli);
}
template <class Result>
RefPtr<Node> createSmallTimeLayer(const Result& result)
{
    return createSmallTimeLayer(result.minute, result.second, result.milli);
}

}  // namespace BattleResultValueWindowLib
