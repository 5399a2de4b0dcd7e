#pragma once

#include "weapon/WeaponReworkScene.h"

// Weapons are taken apart for gold, and give some of what they may be made of.
extern const WeaponRework weaponDecompose;
