#pragma once

#include <cstdint>

#include "core/Routes.h"

// Where a battle of a kind of quest leads to when the player gives it up, when it is lost, and when it is
// won.
Routes::Screen givenUpBattle(int8_t kind);
Routes::Screen lostBattle(int8_t kind);
Routes::Screen wonBattle(int8_t kind);
