#pragma once

#include "records/DetailLib.h"
#include "server/Player.h"
#include "server/World.h"

// What a player's things are by now, as the game reads them.
namespace server {

_CharaData describeChara(const World& world, const OwnedChara& chara);
_WeaponData describeWeapon(const World& world, const OwnedWeapon& weapon);
// As replies carry it, with what the game does not write back.
Dictionary writeChara(const _CharaData& chara);

// A character of a level that belongs to nobody here.
OwnedChara charaAtLevel(const World& world, uint32_t chara_id, int lv);

// What the game has to have of each on the phone.
std::vector<std::string> charaFiles(const World& world, uint32_t chara_id);
std::vector<std::string> weaponFiles(const World& world, uint32_t weapon_id);

}  // namespace server
