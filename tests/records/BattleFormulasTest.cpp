/*
 * Checks the battle arithmetic: blows, heals, gauges, bonuses, enemy choices and the rush. The
 * fixture loads the constants the formulas read from DefineLib and empties them afterwards, since
 * they are shared by the whole process. Formulas with a random part are run many times through
 * range, which returns the lowest and highest result to compare with exact bounds. A change in how
 * a formula rounds or draws therefore shows up as a shifted bound.
 */
#include "records/battle/BattleFormulas.h"

#include <gtest/gtest.h>

#include "engine/Random.h"

using namespace BattleLib;

namespace {

constexpr int8_t None = 0, Flame = 1, Aqua = 2, Tree = 3;

class BattleFormulas : public testing::Test {
protected:
    BattleFormulas()
    {
        DefineLib::setData({{"DEF_ATTR_FLAME", Flame},
                            {"DEF_ATTR_AQUA", Aqua},
                            {"DEF_ATTR_TREE", Tree},
                            {"DEF_BATTLE_DAMAGE_MAX", 5000},
                            {"DEF_BATTLE_HEAL_MAX", 999},
                            {"DEF_BATTLE_HEAL_COOL_TIME", 90},
                            {"DEF_BATTLE_POSITION_FORWARD", 1},
                            {"DEF_BATTLE_RUSH_GAUGE_MAX", 100},
                            {"DEF_BATTLE_RUSH_TAP_GOAL_MIN", 20},
                            {"DEF_BATTLE_RUSH_TAP_GOAL_MAX", 30},
                            {"DEF_BATTLE_RUSH_MONEY_DIVI", 40},
                            {"DEF_BATTLE_RUSH_DAMAGE_DIVI_LIL", 4},
                            {"DEF_BATTLE_RUSH_DAMAGE_DIVI_ARS", 2},
                            {"DEF_BATTLE_RUSH_DAMAGE_DIVI_FAT", 2}});
    }
    ~BattleFormulas() override { DefineLib::setData({}); }

    // What a formula gives at least and at most, whatever is drawn.
    static std::pair<int32_t, int32_t> range(auto formula)
    {
        // A fixed seed makes the draws repeat from run to run, so the bounds can be compared
        // exactly. The formula runs 1001 times, so whatever it changes carries over to the next
        // draw unless it works on a copy.
        Random::fix(1);
        int32_t least = formula(), most = least;
        for (int i = 0; i < 1000; ++i) {
            const int32_t one = formula();
            least = std::min(least, one);
            most = std::max(most, one);
        }
        return {least, most};
    }
    using Bounds = std::pair<int32_t, int32_t>;
};

}  // namespace

TEST_F(BattleFormulas, AnEnemysBlowIsSharedByTheFrontAndSpreadByATenth)
{
    const struct {
        int32_t attack;
        int front;
        int8_t enemy, member;
        float factor;
        Bounds expected;
    } Cases[] = {
        {1000, 2, Flame, Tree, 0, {720, 880}},     {1000, 2, Aqua, Tree, 0, {360, 440}},
        {1000, 2, Flame, None, 0, {540, 660}},     {1000, 1, Flame, Flame, 0.5f, {450, 550}},
        {100000, 1, Flame, Tree, 0, {5000, 5000}}, {0, 1, None, None, 0, {1, 1}},
        {-50, 3, None, None, 0, {1, 1}},
    };
    for (const auto& one : Cases)
        EXPECT_EQ(range([&] {
                      return getCharaDamageNum(one.attack, one.front, one.enemy, one.member, one.factor);
                  }),
                  one.expected)
            << one.attack << " on " << one.front;
    // Without squaring, the middle of the first case drops from 800 to 700.
    EXPECT_EQ(range([] { return getCharaDamageNum(1000, 2, Flame, Tree, 0, Squared::No); }),
              Bounds(630, 770));
    EXPECT_EQ(range([] { return getCharaStrongDamageNum(100, Flame, Tree, 0); }), Bounds(225, 275));
}

TEST_F(BattleFormulas, ARangeAttackCountsWholeHundredsOfItsRate)
{
    // A rate of 90 holds no whole hundred and falls to the least damage, 1. 150 counts as one
    // hundred, and 250 as two: 100 * 2, times 1.5 for Flame on Tree, times the factor 2, is 600.
    EXPECT_EQ(getCharaRangeDamageNum(100, 90, None, None, 0), 1);
    EXPECT_EQ(getCharaRangeDamageNum(100, 150, None, None, 0), 100);
    EXPECT_EQ(getCharaRangeDamageNum(100, 250, Flame, Tree, 2), 600);
}

TEST_F(BattleFormulas, AMembersBlowTakesItsChangesInOrder)
{
    const _BattleEnemyData tree{.attr_id = Tree, .tribe_id = 3};
    const auto blow = [&](_BattleCharaData member, int front, int32_t skill,
                          const _BattleWeaponSkillData& weapon, float factor) {
        return range([=] {
            // The formula uses up the member's queues, so each draw needs a fresh copy; otherwise
            // only the first would see the full bonus.
            _BattleCharaData copy = member;
            bool fires = weapon.type > 0;
            return getEnemyDamageNum(front, fires, skill, copy, weapon, tree, factor);
        });
    };
    const _BattleCharaData plain{.at_total = 100}, flame{.attr_id = Flame, .at_total = 100};
    EXPECT_EQ(blow(plain, 1, 0, {}, 0), Bounds(90, 110));
    // 100 * 1.5 / 2 is 75, and a tenth either way gives 67.5 and 82.5, both cut to whole numbers.
    EXPECT_EQ(blow(flame, 2, 0, {}, 0), Bounds(67, 82));
    // A front of 0 must not be divided by.
    EXPECT_EQ(blow(plain, 0, 300, {}, 2), Bounds(540, 660));
    // A weapon's skill is the whole blow, if it reaches the enemy.
    EXPECT_EQ(blow(plain, 1, 0, {.value = 200, .type = 1, .tribe_id = 3}, 0), Bounds(180, 220));
    // The enemy is of tribe 3, so a skill against tribe 4 falls back to the plain blow.
    EXPECT_EQ(blow(plain, 1, 0, {.value = 200, .type = 1, .tribe_id = 4}, 0), Bounds(90, 110));
    // A change for a time counts alone; else each blow takes the next of every queue.
    _BattleCharaData strong{.at_total = 100, .at_up_turn = {{100, 1}, {}, {50}}};
    // The heads of the queues, 100 and 50, add 150 percent to 100, which centres on 250.
    EXPECT_EQ(blow(strong, 1, 0, {}, 0), Bounds(225, 275));
    bool fires = false;
    getEnemyDamageNum(1, fires, 0, strong, {}, tree, 0);
    // One blow took the head of each queue; the empty one stays empty.
    EXPECT_EQ(strong.at_up_turn, (AttackQueues{{1}, {}, {}}));
    strong.at_up_down_num = 70;
    // The 1 left in the queue must not count: 71 would reach up to 78.
    EXPECT_EQ(blow(strong, 1, 0, {}, 0), Bounds(63, 77));
}

TEST_F(BattleFormulas, HealsAndGaugesStayWithinTheirBounds)
{
    // A twentieth of 1234 is 61.7, cut to 61.
    EXPECT_EQ(getHealNum(1234), 61);
    // Only 100 is missing to the maximum, so 300 heals no more than that.
    EXPECT_EQ(getHealNum(900, 1000, 300), 100);
    EXPECT_EQ(getHealNum(1000, 1000, 300), 0);
    EXPECT_EQ(getHealNum(1, 9000, 5000), 999);
    EXPECT_EQ(getActUsePoint(95, 100, 10), 100);
    EXPECT_EQ(getActUsePoint(10, 100, -30), 0);
    EXPECT_EQ(getRushNum(95, 10), 100);
    // Poison bites on frames its interval divides: 60 does for 30, 61 does not. An interval of 0
    // never bites and must not be divided by.
    EXPECT_EQ(getCharaPoisonDamageNum(60, {.interval_frame = 30, .damage = 7}), 7);
    EXPECT_EQ(getCharaPoisonDamageNum(61, {.interval_frame = 30, .damage = 7}), 0);
    EXPECT_EQ(getCharaPoisonDamageNum(60, {.damage = 7}), 0);
}

TEST_F(BattleFormulas, BonusesFollowTheirTypes)
{
    const _BattleCharaData member{.hp_max = 1000, .at_base = 200, .back_heal = 50, .act_skill_num = 300};
    const _BattleActSkillData skill{.use_point = 80};
    Bonus sum;
    for (int type = 0; type <= 6; ++type) addSkillBonus(sum, type, 10, member, skill);
    // Each sum is 10 percent of its base: 200 attack, 1000 hit points, 50 back heal, 300 skill and
    // 80 use points.
    EXPECT_EQ(std::tuple(sum.attack, sum.hp, sum.backHeal, sum.skill, sum.usePoint),
              std::tuple(20, 100, 5, 30, 8));
    const auto ability = [&](int type, int weaponKind = 0) {
        return getAbilityBonus({.type = type, .weapon_kind = weaponKind, .num = 50}, member, {.kind = 2},
                               skill);
    };
    // Type 6 raises attack and hit points by 50 percent together, provided the weapon kind matches
    // the 2 passed in.
    EXPECT_EQ(ability(6, 2).attack, 100);
    EXPECT_EQ(ability(6, 2).hp, 500);
    EXPECT_TRUE(ability(6, 3).isEmpty());
    EXPECT_TRUE(ability(7).avoids && ability(8).avoids);
    // Half of the skill's 80 use points.
    EXPECT_EQ(ability(9).gauge, 40);
    EXPECT_TRUE(ability(10).isEmpty());
}

TEST_F(BattleFormulas, AnEnemyInNeedUsesItsRangeAttacksMoreOften)
{
    const auto often = [](int32_t hp) {
        Random::fix(3);
        const _BattleEnemyData enemy{
            .hp = hp, .hp_max = 100, .enemy_range_id = {4, 9}, .enemy_range_rate = {500, 500}};
        int count = 0;
        for (int i = 0; i < 10000; ++i) count += getRangeIdx(enemy) > 0;
        // Out of 10000 tries this gives a percentage; the tolerance of 2 below absorbs the luck of
        // the draw.
        return count / 100;
    };
    EXPECT_NEAR(often(100), 20, 2);
    EXPECT_NEAR(often(1), 51, 2);
    _BattleEnemyData still{.cool_time = 200, .at_cool_time = 5};
    // The call stores its result in the enemy, so the lambda reads the field after it.
    EXPECT_EQ(range([&] { return setEnemyCoolTime(still), still.next_cool_time; }), Bounds(180, 220));
    EXPECT_EQ(still.at_cool_time, 0);
}

TEST_F(BattleFormulas, TheRushCountsTapsAndTheWholeParty)
{
    // The lower constant, 20, is itself never drawn.
    EXPECT_EQ(range(getTapGoal), Bounds(21, 30));
    // 1000 * 45 / 40 is 1125. The fixture sets no divisor for experience, which comes to 0.
    EXPECT_EQ(getRushMoney(1000, 45), 1125);
    EXPECT_EQ(getRushCharaExp(1000, 45), 0);
    const std::vector<_BattleCharaData> party{{.hp_max = 1000, .at_total = 300},
                                              {.hp_max = 1000, .at_total = 250},
                                              {.hp_max = 1000, .at_total = 250}};
    // The party has 800 attack and 3000 hit points in all: 800 / 4 is 200, 3000 / 2 is 1500, and
    // 1600 is twice the attack.
    EXPECT_EQ(getRushDamageOneZodedudo(party), 200);
    EXPECT_EQ(getRushDamageOneZividuz(party), 1500);
    EXPECT_EQ(getRushDamageZovodi(party), 1600);
    EXPECT_EQ(getRushDamageOneZudeve(party), 0);
    _BattleRushDetail rush{.rush_chara = 1, .rush_chara_cycle = {1, 5, 3}, .rush_use_cnt = 4};
    cycleRushChara(rush);
    // The use count wraps around the cycle: 4 modulo 3 is 1, which picks the 5.
    EXPECT_EQ(std::pair(rush.rush_prev_chara, rush.rush_chara), std::pair(1, 5));
    rush.rush_chara_cycle.clear();
    cycleRushChara(rush);
    // With an empty cycle the current member stays, and nothing is divided by its size.
    EXPECT_EQ(rush.rush_chara, 5);
}
