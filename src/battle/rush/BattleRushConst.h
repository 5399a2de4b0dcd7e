#pragma once

#include <string>

// Those who take turns in the rush, by the DEF_BATTLE_RUSH_CHARA_ values. Nobody has an empty name.
namespace BattleRushConst {

std::string getRushCharaName(int rushChara);
std::string getRushCharaIconName(int rushChara);

}  // namespace BattleRushConst
