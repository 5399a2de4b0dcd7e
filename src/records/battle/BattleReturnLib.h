#pragma once

#include "records/battle/BattleData.h"

// The files from which an interrupted battle goes on. The phone never reads them for itself: each is sealed
// for the server, which answers with the battle that they make.
namespace BattleReturnLib {

// The parts that change while a battle runs.
bool writeBattleChara(const BattleData& battle);
bool writeBattleEnemy(const BattleData& battle);
bool writeBattleStage(const BattleData& battle, const BattleProgress& progress);
bool writeBattleRush(const BattleData& battle, const BattleProgress& progress);
bool writeBattleItem(const BattleProgress& progress);
bool writeBattleTime(const BattleData& battle);
// Kept only while a field effect has changed the members.
bool writeCharaStatus(const BattleProgress& progress);
bool writeBattleValueData(const BattleProgress& progress);
// How often the party has stood up again, for the server and for the phone.
bool writeBattleRevivalCnt(int32_t count);
int32_t readBattleRevivalCnt();
void dropBattleRevivalCnt();

// All of a battle. From then on there is a save.
[[nodiscard]] bool writeBattle(const BattleData& battle, const BattleProgress& progress);
// The parts outlive the app as soon as they are written, and from here on also the end of the phone. Takes
// its time.
bool flushBattleSave();

// A revival has been paid for, and the party has not stood up yet.
bool writeBattleRevival();
bool isBattleRevival();
void dropBattleRevival();

// What the server is told of a battle that is won, for as long as it may not have heard it.
bool writeBattleResult(const Dictionary& counters);
Dictionary readBattleResult();
void dropBattleResult();

// From 1 to 11. The first one tells that there is a save.
std::string saveFile(int number);
bool isBattleSave();
// As the server takes it. Does not exist when a part that it needs is missing or damaged.
Dictionary readBattleSave();
void dropBattleSave();

}  // namespace BattleReturnLib
