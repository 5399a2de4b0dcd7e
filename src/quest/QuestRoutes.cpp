#include "quest/QuestRoutes.h"

#include "core/Routes.h"

void fillQuestRoutes() {}
