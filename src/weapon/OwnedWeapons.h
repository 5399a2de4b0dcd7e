#pragma once

#include "engine/nodes/Scene.h"
#include "records/Standing.h"
#include "records/things/WeaponLib.h"
#include "ui/lists/DrumrollLib.h"

// What the screens have in common that list the player's weapons.
namespace OwnedWeapons {

std::vector<_WeaponData> collect(DrumrollLib::Filter where, int8_t sort);
RefPtr<Scene> details(size_t index, const std::vector<_WeaponData>& weapons);
// With its attack or its hit points.
RefPtr<Node> makeThumbnail(const _WeaponData& weapon, int8_t view);
// Tells of those that somebody carries.
Standing standing(const _WeaponData& weapon);
// How many these are, and for how many there is room.
RefPtr<Node> makeBox(const std::vector<_WeaponData>& weapons);

}  // namespace OwnedWeapons
