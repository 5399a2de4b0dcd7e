/*
 * Fills the battle entries of the shared routes with functions that build their screens when
 * called, so no screen is made here.
 */
#include "battle/BattleRoutes.h"

#include "battle/BattleDownload.h"
#include "battle/BattleReturn.h"
#include "core/Routes.h"

void fillBattleRoutes()
{
    routes().battle = [](const QuestChoice& choice) { return Scene::with(make<BattleDownload>(choice)); };
    routes().battleReturn = [](Layer& title) { return askForBattleReturn(title); };
    routes().battleReturnDownload = [] { return Scene::with(make<BattleReturnDownload>()); };
}
