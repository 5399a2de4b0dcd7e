#pragma once

#include "weapon/WeaponReworkScene.h"

// The skills of weapons are drawn anew for premium currency.
extern const WeaponRework weaponRemake;
