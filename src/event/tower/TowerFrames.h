#pragma once

#include "engine/nodes/Menu.h"
#include "engine/nodes/Sprite.h"
#include "records/event/EventTowerLib.h"

// What the screens of the tower show of its floors and its climbers.
namespace EventTowerLib {

// What opens a block of floors: an icon, a cross and how much. Kinds that are no currency of their own stand
// for the premium one, of which the last amount is shown if there is any.
RefPtr<Node> getOpenCond(int8_t kind, int32_t amount, int32_t lomix);

// An entry of the list of floors, cleared so many times.
RefPtr<Node> makeStageListLayer(const EventTowerStage& block, int32_t clears);
// An entry of the ranking of this kind.
RefPtr<Node> makeRankingListLayer(const EventTowerRanking& row, int8_t kind);

// The player's place in the ranking of this kind, and the way to the next one.
RefPtr<Node> makeNowEventStatusFrame(const UserEventTower& standing, int8_t kind);
// Floors and stones, with the places in those rankings that the tower has, below the buttons.
RefPtr<Node> makeNowEventStatusFrame(const UserEventTower& standing, int8_t ranking_flg,
                                     RefPtr<Node> buttons);

}  // namespace EventTowerLib
