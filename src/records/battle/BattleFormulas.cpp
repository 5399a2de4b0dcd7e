/*
 * Works out the numbers of a battle from the records handed in: damage, heals, gauges, bonuses,
 * drops and the rush. A blow goes from the attack through attributes and field factor to spread()
 * and last to capped(), which makes it a whole number of at least 1; range attacks skip the
 * spread. Chances are drawn anew on each call, so a result that is needed twice has to be kept.
 * What lasts is written only into records the caller passes by reference, such as an enemy's cool
 * time or the rush detail.
 */
#include "records/battle/BattleFormulas.h"

#include <cmath>

#include "engine/Random.h"
#include "records/battle/SkillLib.h"

namespace {

// Up to a tenth more or less. 0 leaves the value as it is.
int32_t roll() { return Random::next() % 21 - 10; }

// A spread value is cut to a whole number, but a roll of 0 returns the fraction untouched, and
// capped() then cuts it. 105 with a roll of 7 gives 112.35 and so 112.
float spread(float value)
{
    const int32_t percent = roll();
    return percent ? std::trunc(value + value * (static_cast<float>(percent) / 100)) : value;
}

// The limits are compared as double before the cast, since a value too large for int32_t must not
// reach it. Even a blow worth 0 does 1.
int32_t capped(double damage)
{
    const int32_t most = define().DEF_BATTLE_DAMAGE_MAX;
    return damage < 1 ? 1 : damage > most ? most : static_cast<int32_t>(damage);
}

// Cut before and after the factor, which can change the result: 10.9 with 1.5 becomes 10 and then
// 15, where a single cut at the end would give 16.
float withFactor(double damage, float factor)
{
    const auto whole = static_cast<float>(std::trunc(damage));
    return factor == 0 ? whole : std::trunc(whole * factor);
}

// One of several by their weights per mille, or -1.
template <class Weights, class Weight>
int pick(const Weights& weights, Weight weight)
{
    // One draw from 0 to 999 is used up weight by weight. With weights 200 and 300, a draw of 350
    // leaves 150 and then -150, so index 1 is chosen; 700 leaves 200 at the end and gives -1.
    // Weights that add up to less than 1000 thus leave the rest as the chance for nothing, and a
    // weight of 0 is not chosen.
    int drawn = Random::next() % 1000;
    int index = 0;
    for (const auto& one : weights) {
        drawn -= std::invoke(weight, one);
        if (drawn < 0) return index;
        ++index;
    }
    return -1;
}

// With the next of the changes that each member would have, which stay.
int64_t wholeAttack(const std::vector<_BattleCharaData>& members)
{
    int64_t sum = 0;
    for (const _BattleCharaData& member : members) {
        sum += member.at_total;
        for (size_t i = 0; i < std::min(members.size(), member.at_up_turn.size()); ++i)
            if (!member.at_up_turn[i].empty()) sum += member.at_up_turn[i].front();
    }
    return sum;
}

// A divisor of 0 turns the damage off instead of dividing by it. Unlike capped(), this lets a
// small sum come out as 0; only a negative quotient is raised to 1.
int32_t share(int64_t sum, int16_t divisor)
{
    if (!divisor) return 0;
    const int64_t damage = sum / divisor;
    return damage < 0 ? 1 : static_cast<int32_t>(std::min<int64_t>(damage, define().DEF_BATTLE_DAMAGE_MAX));
}

}  // namespace

namespace BattleLib {

DamageType getDamageType(int8_t attacker, int8_t target)
{
    const _Define& d = define();
    const std::pair<int8_t, int8_t> strong[] = {{d.DEF_ATTR_FLAME, d.DEF_ATTR_TREE},
                                                {d.DEF_ATTR_AQUA, d.DEF_ATTR_FLAME},
                                                {d.DEF_ATTR_TREE, d.DEF_ATTR_AQUA}};
    // Only the three pairs above matter, read forwards for strong and backwards for weak. Equal
    // attributes and those outside the circle come out even.
    if (std::ranges::count(strong, std::pair(attacker, target))) return DamageType::Strong;
    return std::ranges::count(strong, std::pair(target, attacker)) ? DamageType::Weak : DamageType::Even;
}

float getAttrNum(int8_t attacker, int8_t target)
{
    const DamageType type = getDamageType(attacker, target);
    return type == DamageType::Strong ? 1.5f : type == DamageType::Weak ? 0.5f : 1;
}

float getStrongAttrNum(int8_t attacker, int8_t target) { return getAttrNum(attacker, target) + 1; }

// Four fifths of the attack are split among the front, and one fifth hits each member whole,
// scaled by attribute. Squaring rounds 2.25 to 2 and 0.25 to 0. An attack of 1000 on two members
// gives 400 + 400 = 800 if strong, 600 if even and 400 if weak, before factor and spread. The
// lower bound of 1 keeps the division valid with nobody in front.
int32_t getCharaDamageNum(int32_t attack, int forwardMembers, int8_t enemyAttribute, int8_t attribute,
                          float factor, Squared squared)
{
    const auto whole = static_cast<float>(attack);
    const float shared = whole * 0.8f / static_cast<float>(std::max(1, forwardMembers));
    double attributes = getAttrNum(enemyAttribute, attribute);
    if (squared == Squared::Yes) attributes = std::round(attributes * attributes);
    return capped(spread(withFactor(shared + static_cast<double>(whole * 0.2f) * attributes, factor)));
}

// The blow is not split, and its attribute factors are 2.5, 2 and 1.5 for strong, even and weak.
int32_t getCharaStrongDamageNum(int32_t attack, int8_t enemyAttribute, int8_t attribute, float factor)
{
    return capped(
        spread(withFactor(static_cast<float>(attack) * getStrongAttrNum(enemyAttribute, attribute), factor)));
}

int32_t getCharaRangeDamageNum(int32_t attack, int32_t rate, int8_t enemyAttribute, int8_t attribute,
                               float factor)
{
    // The integer division comes first, so only whole hundreds of the rate count: 250 strikes with
    // twice the attack.
    const auto times = static_cast<float>(rate / 100);
    return capped(
        withFactor(static_cast<float>(attack) * times * getAttrNum(enemyAttribute, attribute), factor));
}

// Strikes on frames that are multiples of the interval, frame 0 included. The interval is tested
// first because a remainder by 0 is undefined.
int32_t getCharaPoisonDamageNum(int32_t frame, const _BattleEnemySkillData& poison)
{
    return poison.interval_frame > 0 && frame % poison.interval_frame == 0 ? poison.damage : 0;
}

int32_t getEnemyDamageNum(int forwardEnemies, bool& isWeaponSkill, int32_t skill, _BattleCharaData& member,
                          const _BattleWeaponSkillData& weaponSkill, const _BattleEnemyData& enemy,
                          float factor)
{
    auto attack = static_cast<float>(member.at_total);
    // A percentage on the member takes precedence: 150 makes an attack of 200 into 300, and the
    // changes by turn are then neither added nor used up here.
    if (member.at_up_down_num > 0)
        attack = attack * static_cast<float>(member.at_up_down_num) / 100;
    else if (const int32_t more = SkillLib::getActSkillAllAtUpDownNum(member.at_up_turn); more > 0)
        attack += static_cast<float>(more);
    // The flag goes in as "was drawn" and comes out as "did strike". A blow of 0 clears it and
    // leaves the ordinary attack in place.
    if (isWeaponSkill) {
        const int32_t blow =
            SkillLib::getWeaponSkillTargetFlg(weaponSkill.tribe_id, weaponSkill.attr_id, enemy.tribe_id,
                                              enemy.attr_id)
                ? SkillLib::getWeaponSkillValueNum(static_cast<int32_t>(attack), weaponSkill.value)
                : 0;
        isWeaponSkill = blow > 0;
        if (isWeaponSkill) attack = static_cast<float>(blow);
    }
    // A skill builds on the attack as it stands, with the changes and any weapon blow already in
    // it.
    if (skill > 0) attack = static_cast<float>(SkillLib::getActSkillNum(static_cast<int32_t>(attack), skill));
    attack *= getAttrNum(member.attr_id, enemy.attr_id);
    // A count of 0 leaves the blow undivided. Fractions are kept from here on until spread() and
    // capped().
    if (forwardEnemies > 0) attack /= static_cast<float>(forwardEnemies);
    if (factor != 0) attack *= factor;
    return capped(spread(attack));
}

// A twentieth of the full hit points, rounded down: 1010 gives 50.
int32_t getHealNum(int32_t hp_max)
{
    return std::min<int32_t>(static_cast<int32_t>(std::floor(static_cast<float>(hp_max) * 0.05f)),
                             define().DEF_BATTLE_HEAL_MAX);
}

int32_t getHealNum(int32_t hp, int32_t hp_max, int32_t amount)
{
    // Hit points above the maximum leave no room, rather than a negative one that would turn the
    // heal into harm.
    const int32_t room = std::max(0, hp_max - hp);
    return std::min({amount, room, define().DEF_BATTLE_HEAL_MAX});
}

bool getHealStatus(int32_t heal_time) { return heal_time > define().DEF_BATTLE_HEAL_COOL_TIME; }

int32_t getActUsePoint(int32_t gauge, int32_t maximum, int32_t change)
{
    // std::clamp needs its lower bound not to exceed the upper one, so a negative maximum counts
    // as 0.
    return std::clamp(gauge + change, 0, std::max(0, maximum));
}

int32_t getRushNum(int32_t gauge, int32_t change)
{
    return getActUsePoint(gauge, define().DEF_BATTLE_RUSH_GAUGE_MAX, change);
}

// A new type of passive skill has its line here, its icon in BattleCharaLib::PassiveIcons, its pictures in
// art/recipes/battle.txt (PasIcon, SkillIcon and SkillUp), and its skills in server/world/pas_skills.txt.
void addSkillBonus(Bonus& bonus, int32_t type, int32_t num, const _BattleCharaData& member,
                   const _BattleActSkillData& skill)
{
    // By its type: what it raises, and of what.
    const std::pair<int32_t Bonus::*, int32_t> kinds[] = {{&Bonus::attack, member.at_base},
                                                          {&Bonus::hp, member.hp_max},
                                                          {&Bonus::backHeal, member.back_heal},
                                                          {&Bonus::skill, member.act_skill_num},
                                                          {&Bonus::usePoint, skill.use_point}};
    // Types count from 1 and are places in the table above, so its order must stay and a new line
    // goes at the end. Unknown types add nothing.
    if (type < 1 || type > std::ssize(kinds)) return;
    const auto& [raised, of] = kinds[type - 1];
    bonus.*raised += SkillLib::getPasSkillNum(of, num);
}

// Types 1 to 5 fall through to addSkillBonus(), which is why the enum leaves some unnamed. Both
// kinds of avoidance set the same flag, so the type of the ability is needed to tell them apart.
Bonus getAbilityBonus(const _BattleAbilityData& ability, const _BattleCharaData& member,
                      const _BattleWeaponData& weapon, const _BattleActSkillData& skill)
{
    enum Type {
        AttackUp = 1,
        HpUp = 2,
        WeaponMastery = 6,
        AvoidParalysis = 7,
        AvoidPoison = 8,
        FullGauge = 9
    };
    Bonus bonus;
    switch (ability.type) {
        case WeaponMastery:
            if (weapon.kind != ability.weapon_kind) break;
            addSkillBonus(bonus, AttackUp, ability.num, member, skill);
            addSkillBonus(bonus, HpUp, ability.num, member, skill);
            break;
        case AvoidParalysis:
        case AvoidPoison:
            bonus.avoids = true;
            break;
        case FullGauge:
            // Widened to 64 bits so that the product cannot overflow before the division: 80
            // points at 50 percent start the gauge at 40.
            bonus.gauge = static_cast<int32_t>(int64_t{skill.use_point} * ability.num / 100);
            break;
        default:
            addSkillBonus(bonus, ability.type, ability.num, member, skill);
    }
    return bonus;
}

void setEnemyCoolTime(_BattleEnemyData& enemy)
{
    const auto usual = static_cast<float>(enemy.cool_time);
    // The wait is the usual one give or take a tenth: 100 becomes anything from 90 to 110.
    enemy.next_cool_time = static_cast<int32_t>(usual - usual * static_cast<float>(roll()) / 100);
    enemy.at_cool_time = 0;
}

bool getStrongFlg() { return Random::next() % 100 <= 9; }

bool getWinceFlg() { return Random::next() % 100 == 0; }

bool getChargeFlg(int8_t motion_flg) { return motion_flg >= 6 && motion_flg <= 10; }

// Returns the id of the range attack, not its place. The chance grows with the hit points lost: 20
// percent at full, 31 at half (5 to the power 1.5 is about 11) and up to 51 near 0. The missing
// share is kept from going negative, as such a power would not be a number. A second draw then
// chooses by weight, and a place beyond the id list counts as none.
int32_t getRangeIdx(const _BattleEnemyData& enemy)
{
    const int drawn = Random::next() % 100;
    const float missing =
        enemy.hp_max > 0 ? 1 - static_cast<float>(enemy.hp) / static_cast<float>(enemy.hp_max) : 0;
    if (drawn >= 20 + static_cast<int>(std::pow(10 * std::max(0.0f, missing), 1.5f))) return -1;
    const int range = pick(enemy.enemy_range_rate, std::identity());
    return range >= 0 && range < std::ssize(enemy.enemy_range_id) ? enemy.enemy_range_id[range] : -1;
}

uint32_t getEnemyUseSkillId(const _BattleEnemyData& enemy)
{
    const int skill = pick(enemy.enemy_skill_rate, std::identity());
    return skill >= 0 && skill < std::ssize(enemy.enemy_skill_id) ? enemy.enemy_skill_id[skill] : 0;
}

int getItemDropRateIdx(const std::vector<_BattleItemDropRateData>& rates)
{
    return pick(rates, &_BattleItemDropRateData::rate);
}

int getItemRateIdx(const std::vector<_BattleItemRateData>& rates)
{
    return pick(rates, &_BattleItemRateData::rate);
}

int getItemMiunsKind()
{
    // The first draw decides whether it harms at all, the second picks one of four kinds evenly.
    if (Random::next() % 1000 >= define().DEF_BATTLE_ITEM_MINUS_RATE) return 0;
    return 1 + Random::next() % 4;
}

int32_t getItemNum(int32_t value, int32_t percent)
{
    return static_cast<int32_t>(std::floor(static_cast<float>(value) * (static_cast<float>(percent) / 100)));
}

int32_t getTapGoal()
{
    const _Define& d = define();
    const int span = d.DEF_BATTLE_RUSH_TAP_GOAL_MAX - d.DEF_BATTLE_RUSH_TAP_GOAL_MIN;
    // A draw of 0 already gives one more than the minimum.
    return d.DEF_BATTLE_RUSH_TAP_GOAL_MIN + 1 + Random::below(span);
}

int32_t perTap(int32_t base, int16_t divisor, int32_t taps)
{
    // Divided as float before the taps are counted in, so small bases are not lost: 50 by 100 over
    // 30 taps earns 15, not 0.
    return divisor ? static_cast<int32_t>(static_cast<float>(base) / divisor * static_cast<float>(taps)) : 0;
}

int32_t getRushMoney(int32_t base, int32_t taps)
{
    return perTap(base, define().DEF_BATTLE_RUSH_MONEY_DIVI, taps);
}

int32_t getRushCharaExp(int32_t base, int32_t taps)
{
    return perTap(base, define().DEF_BATTLE_RUSH_CHARA_EXP_DIVI, taps);
}

bool getRushTreasure() { return Random::next() % 1000 < define().DEF_BATTLE_RUSH_FATE_RATE; }

int32_t getRushDamageOneZodedudo(const std::vector<_BattleCharaData>& members)
{
    return share(wholeAttack(members), define().DEF_BATTLE_RUSH_DAMAGE_DIVI_LIL);
}

int32_t getRushDamageOneZudeve(const std::vector<_BattleCharaData>& members)
{
    return share(wholeAttack(members), define().DEF_BATTLE_RUSH_DAMAGE_DIVI_FER);
}

int32_t getRushDamageOneZividuz(const std::vector<_BattleCharaData>& members)
{
    int64_t life = 0;
    // Counts full hit points, not those left, so wounds do not weaken this blow.
    for (const _BattleCharaData& member : members) life += member.hp_max;
    return share(life, define().DEF_BATTLE_RUSH_DAMAGE_DIVI_ARS);
}

int64_t getRushDamageZovodi(const std::vector<_BattleCharaData>& members)
{
    // Here the constant multiplies, and the result is not held to the damage maximum, hence the 64
    // bits.
    return std::max<int64_t>(0, wholeAttack(members) * define().DEF_BATTLE_RUSH_DAMAGE_DIVI_FAT);
}

// The count is only read, so the caller must raise it between turns; a second call with the same
// count makes the previous character equal to the current one. With three in the cycle, a count of
// 4 chooses index 1. An empty cycle keeps the character and avoids a remainder by 0.
void cycleRushChara(_BattleRushDetail& rush)
{
    rush.rush_prev_chara = rush.rush_chara;
    if (!rush.rush_chara_cycle.empty())
        rush.rush_chara = rush.rush_chara_cycle[rush.rush_use_cnt % rush.rush_chara_cycle.size()];
}

}  // namespace BattleLib
