#pragma once

#include <string>

// The files from which an interrupted battle goes on.
namespace BattleReturnLib {

// From 1 to 11. The first is written when a battle starts, and tells that there is one.
std::string saveFile(int number);
bool isBattleSave();
void dropBattleSave();

}  // namespace BattleReturnLib
