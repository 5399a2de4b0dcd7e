#include "battle/BattleRoutes.h"

#include "core/Routes.h"

void fillBattleRoutes() {}
