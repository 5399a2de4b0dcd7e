/*
 * Puts defaults where battle data has gaps and gives each member a place in the lists kept per
 * member.
 */
#include "records/battle/BattleData.h"

#include <algorithm>

#include "core/DefineLib.h"

// What the server leaves out before the first rush.
void _BattleRushDetail::fillIn()
{
    if (rush_chara_cycle.empty()) rush_chara_cycle = {rush_chara};
    if (rush_tap_cnt_each.empty()) rush_tap_cnt_each = {rush_tap_cnt};
    if (rush_reward_each.empty())
        rush_reward_each = {
            {define().DEF_BATTLE_RUSH_REWARD_CHARA_EXP, define().DEF_BATTLE_RUSH_REWARD_FATE}};
}

bool BattleData::complete()
{
    // Comes before the check and the count below: of three waves with one empty, battle_cnt
    // becomes 2, and with only empty ones there is no battle.
    std::erase_if(waves, [](const auto& wave) { return wave.empty(); });
    if (members.empty() || waves.empty()) return false;
    const size_t party = members.size();
    weapons.resize(party);
    actSkills.resize(party);
    abilities.resize(party);
    weaponSkills.resize(party);
    weaponEclsSkills.resize(party);
    // One queue for each member, and one for the rush.
    for (_BattleCharaData& member : members)
        member.at_up_turn.resize(std::max(party + 1, member.at_up_turn.size()));
    // The larger size wins, so queues that are already there are not cut off.
    for (auto& wave : waves)
        for (_BattleEnemyData& enemy : wave)
            enemy.at_down_turn.resize(std::max(party + 1, enemy.at_down_turn.size()));
    // All means that no remaining time was given; a value that was read stays.
    if (time.now == _BattleTimeData::All) time.now = time.max;
    if (!rush.rush_chara) rush.rush_chara = define().DEF_BATTLE_RUSH_CHARA_ZODEDUDO;
    stage.battle_cnt = static_cast<int32_t>(waves.size());
    return true;
}
