#pragma once

#include "core/Routes.h"
#include "records/battle/BattleData.h"

// False when battles of this kind belong to an event that is over, as far as the phone knows.
bool isEventOn(int8_t kind);

// Where a battle leads to when the player gives it up, when it is lost, and when it is won.
Routes::Screen givenUpBattle(const BattleData& battle);
Routes::Screen lostBattle(const BattleData& battle);
Routes::Screen wonBattle(const BattleData& battle);
