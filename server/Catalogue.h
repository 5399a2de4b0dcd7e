#pragma once

#include <functional>

#include "records/chara/DetailLib.h"
#include "records/things/RewardLib.h"
#include "server/Player.h"
#include "server/World.h"

// What a player's things are by now, as the game reads them.
namespace server {

_CharaData describeChara(const World& world, const OwnedChara& chara);
_WeaponData describeWeapon(const World& world, const OwnedWeapon& weapon);
// A player's own character with what it carries. It has to be there.
_DetailData describePair(const Player& player, uint32_t chara_uid);
// As replies carry it, with what the game does not write back.
Dictionary writeChara(const _CharaData& chara);

// A new weapon. The draw picks one of so many strengths of its skill.
OwnedWeapon makeWeapon(const World& world, uint32_t weapon_id, const std::function<int32_t(int32_t)>& draw);
// The same with the best skill that it can have.
OwnedWeapon makeGreatWeapon(const World& world, uint32_t weapon_id);

// Whom another player of the world lends to battles. Their weapon is the same at each look.
_DetailData describeLeader(const World& world, const Dictionary& person);

// A character of a level that belongs to nobody here.
OwnedChara charaAtLevel(const World& world, uint32_t chara_id, int lv);

// Up to the last level that it can reach by now.
void gainExp(const World& world, OwnedChara& chara, int32_t exp);
// With how much experience each level ends, on each of the tables that characters follow.
CharaExpTable charaExpTable(const World& world);
Dictionary charaExpData(const World& world);

// What the game has to have of each on the phone.
std::vector<std::string> charaFiles(const World& world, uint32_t chara_id);
std::vector<std::string> weaponFiles(const World& world, uint32_t weapon_id);
std::vector<std::string> rewardFiles(const World& world, const _NamedRewardData& reward);

// Adds a reward's name and looks to its kind and id.
_NamedRewardData describeReward(const World& world, _NamedRewardData reward);
// As the title of a gift.
std::string nameAndNumber(const _NamedRewardData& thing);
// What the first clear of a stage gives. "4,1,3" are three things of kind 4 with the id 1; with less there is
// none.
std::optional<_NamedRewardData> readFirstClear(const World& world, const Dictionary& stage);
// "4:1:3,5:0:100" are three things of kind 4 with the id 1, and 100 gold.
std::vector<_NamedRewardData> readRewards(const World& world, const std::string& text);

}  // namespace server
