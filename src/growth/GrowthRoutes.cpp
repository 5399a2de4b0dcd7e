#include "growth/GrowthRoutes.h"

#include "core/Routes.h"

void fillGrowthRoutes() {}
