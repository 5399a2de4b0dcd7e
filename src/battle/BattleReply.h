#pragma once

#include "records/battle/BattleData.h"

// Takes a battle out of a reply, whether it begins or goes on, and what the store sells with it. False when a
// part is missing without which there is no battle.
bool readBattle(const Dictionary& reply, BattleData& battle);
