#include "weapon/WeaponRoutes.h"

#include "core/Routes.h"

void fillWeaponRoutes() {}
