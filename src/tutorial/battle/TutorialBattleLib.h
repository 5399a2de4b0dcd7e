#pragma once

#include "battle/BattlePaths.h"
#include "records/battle/BattleData.h"

// A new player's first battle, which ships with the game: nothing of it comes from the server but the place
// and the way people and monsters move.
namespace TutorialBattleLib {

extern const BattlePaths Paths;

BattleData readData();

}  // namespace TutorialBattleLib
