#pragma once

#include "records/chara/CharaLib.h"
#include "records/things/WeaponLib.h"

namespace SkillLib {

// Whether the weapon's exclusive bonus applies to this character.
bool isWeaponEclsSkill(const _WeaponData& weapon, const _CharaData& chara);

// So many percent of a value, for passive, active and weapons' skills. Single precision, and cut.
int32_t getPasSkillNum(int32_t value, int32_t rate);
inline int32_t getActSkillNum(int32_t value, int32_t rate) { return getPasSkillNum(value, rate); }
inline int32_t getWeaponSkillValueNum(int32_t value, int32_t rate) { return getPasSkillNum(value, rate); }

// Whom a member's passive skill and a weapon's skill reach: one of its attribute or its tribe, or everybody
// when it has neither.
bool getPasTargetFlg(int8_t attr_id, int8_t skillAttribute, int8_t tribe_id, int8_t skillTribe);
bool getWeaponSkillTargetFlg(int8_t skillTribe, int8_t skillAttribute, int8_t tribe_id, int8_t attr_id);
// Whether a weapon's skill fires; the rate is per mille.
bool getWeaponSkillRateFlg(int32_t type, int32_t rate);
// Takes the next change off each queue, and gives their sum.
int32_t getActSkillAllAtUpDownNum(std::vector<std::vector<int32_t>>& queues);

// The picture of an active skill's name.
std::string getActNamePath(uint32_t act_skill_id);

}  // namespace SkillLib

namespace AbilityLib {

// Whether a member escapes paralysis or poison; the rate is percent.
bool getEnemySkillAvoidFlg(int32_t rate);

}  // namespace AbilityLib
