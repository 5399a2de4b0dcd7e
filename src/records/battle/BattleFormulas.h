#pragma once

#include <algorithm>

#include "core/DefineLib.h"
#include "records/battle/BattleData.h"

// The numbers of a battle. Fractions are cut, and single precision is part of the rules.
namespace BattleLib {

// How one attribute does against another.
enum class DamageType { Even, Strong, Weak, WeaponSkill };
DamageType getDamageType(int8_t attacker, int8_t target);
float getAttrNum(int8_t attacker, int8_t target);
float getStrongAttrNum(int8_t attacker, int8_t target);

// What one enemy's blow does to each member in the front, to the one it strikes with all its strength, and to
// those a range attack reaches. The attack is what is left of the enemy's; the factor is the field's, 0 for
// none. The first lessons of a new player count the attributes once, not squared.
enum class Squared { No, Yes };
int32_t getCharaDamageNum(int32_t attack, int forwardMembers, int8_t enemyAttribute, int8_t attribute,
                          float factor, Squared squared = Squared::Yes);
int32_t getCharaStrongDamageNum(int32_t attack, int8_t enemyAttribute, int8_t attribute, float factor);
int32_t getCharaRangeDamageNum(int32_t attack, int32_t rate, int8_t enemyAttribute, int8_t attribute,
                               float factor);
int32_t getCharaPoisonDamageNum(int32_t frame, const _BattleEnemySkillData& poison);

// What a member does to one enemy: a blow that all enemies in the front share, or a skill, which has a value
// above 0 and is shared by none. It uses up the member's attack changes. The weapon's skill may strike
// instead, if it was drawn; the flag comes back false when it does not reach this enemy.
int32_t getEnemyDamageNum(int forwardEnemies, bool& isWeaponSkill, int32_t skill, _BattleCharaData& member,
                          const _BattleWeaponSkillData& weaponSkill, const _BattleEnemyData& enemy,
                          float factor);

// A heal in the back row, and what of a heal there is room for.
int32_t getHealNum(int32_t hp_max);
int32_t getHealNum(int32_t hp, int32_t hp_max, int32_t amount);
// A heal in the back row is due.
bool getHealStatus(int32_t heal_time);
// A gauge after a change.
int32_t getActUsePoint(int32_t gauge, int32_t maximum, int32_t change);
int32_t getRushNum(int32_t gauge, int32_t change);

// What passive skills, weapons' exclusive skills and abilities add to a member.
struct Bonus {
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t backHeal = 0;
    int32_t skill = 0;
    // Less for the gauge to reach, and what is in it at the start.
    int32_t usePoint = 0;
    int32_t gauge = 0;
    // Avoids paralysis or poison.
    bool avoids = false;

    bool isEmpty() const { return !(attack || hp || backHeal || skill || usePoint || gauge || avoids); }
};
// A skill by its type, and its strength in percent.
void addSkillBonus(Bonus& bonus, int32_t type, int32_t num, const _BattleCharaData& member,
                   const _BattleActSkillData& skill);
Bonus getAbilityBonus(const _BattleAbilityData& ability, const _BattleCharaData& member,
                      const _BattleWeaponData& weapon, const _BattleActSkillData& skill);

// Begins an enemy's wait for its next blow.
void setEnemyCoolTime(_BattleEnemyData& enemy);
bool getStrongFlg();
bool getWinceFlg();
// The enemy prepares a range attack or strikes with it.
bool getChargeFlg(int8_t motion_flg);
// The range attack an enemy chooses, -1 for none: the weaker it is, the more often. And the skill it carries,
// 0 for none.
int32_t getRangeIdx(const _BattleEnemyData& enemy);
uint32_t getEnemyUseSkillId(const _BattleEnemyData& enemy);

// What falls, by its place in the list, -1 for nothing; and what harm it does, 0 for none.
int getItemDropRateIdx(const std::vector<_BattleItemDropRateData>& rates);
int getItemRateIdx(const std::vector<_BattleItemRateData>& rates);
int getItemMiunsKind();
int32_t getItemNum(int32_t value, int32_t percent);

// It stands in the front.
template <class Fighter>
bool checkForward(const Fighter& fighter)
{
    return fighter.hp > 0 && fighter.position == define().DEF_BATTLE_POSITION_FORWARD;
}
template <class Fighter>
int getForwardCnt(const std::vector<Fighter>& fighters)
{
    return static_cast<int>(std::ranges::count_if(fighters, checkForward<Fighter>));
}
template <class Fighter>
bool checkAlive(const std::vector<Fighter>& fighters)
{
    return std::ranges::any_of(fighters, [](const Fighter& fighter) { return fighter.hp > 0; });
}

// The rush: the taps that end it, what they earn from a base amount, whether a treasure comes, the damage of
// each character, and whose turn it is next.
int32_t getTapGoal();
int32_t perTap(int32_t base, int16_t divisor, int32_t taps);
int32_t getRushMoney(int32_t base, int32_t taps);
int32_t getRushCharaExp(int32_t base, int32_t taps);
bool getRushTreasure();
inline float getRushRecoveryRate(int32_t percent) { return static_cast<float>(percent) / 100; }
int32_t getRushDamageOneZodedudo(const std::vector<_BattleCharaData>& members);
int32_t getRushDamageOneZudeve(const std::vector<_BattleCharaData>& members);
int32_t getRushDamageOneZividuz(const std::vector<_BattleCharaData>& members);
// Of all blows together.
int64_t getRushDamageZovodi(const std::vector<_BattleCharaData>& members);
void cycleRushChara(_BattleRushDetail& rush);

}  // namespace BattleLib
