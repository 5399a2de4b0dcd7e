#pragma once

#include "battle/model/BattleField.h"

class Layer;

// Tells the server how a battle was won, keeps what comes of it, and shows the result.
void sendBattleResult(Layer& battle, const BattleField& field);
