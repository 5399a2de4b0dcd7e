/*
 * Carries out the changes to the state that both sides of a battle share: damage, heals,
 * afflictions, gauges, rows and poses. The data is changed first and the view told afterwards. A
 * member has fallen once its hp is 0 or less, and is then neither hurt, healed, afflicted nor put
 * at rest until its hit points are set anew. watch() counts how long fighters and the item have
 * been busy, and ends what has gone on too long.
 */
#include "battle/model/BattleField.h"

#include "battle/model/Battle.h"
#include "core/Str.h"
#include "records/battle/SkillLib.h"

namespace {

// What protects from each state: the skill that has done so, by its type, and the type of the abilities.
struct Protection {
    int32_t skill;
    int32_t ability;
};
Protection protectionFrom(int32_t kind)
{
    // Any kind other than paralysis falls under the second pair.
    return kind == define().DEF_ENEMY_SKILL_KIND_PARALYSIS ? Protection{8, 7} : Protection{9, 8};
}

bool hasEntry(const AttackQueues& queues)
{
    return std::ranges::any_of(queues, [](const auto& queue) { return !queue.empty(); });
}

}  // namespace

// The sizes are read from data, since all has been moved from by then.
BattleField::BattleField(BattleData all, BattleProgress so, BattleView& seen)
    : data(std::move(all)),
      progress(std::move(so)),
      view(seen),
      memberDown(data.members.size()),
      gestures(data.members.size())
{
    const auto drops = Str::split(data.reward.enemy_drop_flg, ",");
    // The list runs on over the waves: "1,0,2" for waves of two and one enemies gives 1 and 0 in
    // the first and 2 in the second. Enemies beyond its end get 0. A resumed Battle counts its
    // treasures from these flags, so they must be set here, before that.
    size_t next = 0;
    for (auto& wave : data.waves)
        for (_BattleEnemyData& enemy : wave)
            enemy.enemy_drop_flg = next < drops.size() ? static_cast<int32_t>(toNumber(drops[next++])) : 0;
}

bool BattleField::isRangeHitting() const
{
    return std::ranges::any_of(enemies(), [](const _BattleEnemyData& enemy) {
        return isFighting(enemy) && enemy.motion_flg == RangeHits;
    });
}

int32_t BattleField::stateOf(int member) const
{
    const auto skill = data.enemySkills.find(data.members[member].enemy_skill_id);
    // 0 stands for no state, also when the id is not among enemySkills.
    return data.members[member].enemy_skill_id && skill != data.enemySkills.end() ? skill->second.kind : 0;
}

bool BattleField::isParalysed(int member) const
{
    const int32_t state = stateOf(member);
    return state && state == define().DEF_ENEMY_SKILL_KIND_PARALYSIS;
}

const FieldEffectValue& BattleField::effectOn(int member) const
{
    // Static, because a reference to it leaves the method.
    static constexpr FieldEffectValue None;
    return effect ? effect->values[member] : None;
}

bool BattleField::isSkillReady(int member) const
{
    // A use_point that bonuses have brought down to 0 is met even by an empty gauge.
    return data.members[member].hp > 0 && !effectOn(member).skillSealed &&
           data.members[member].act_use_point_bar >= data.actSkills[member].use_point;
}

int BattleField::attackChange(int i) const
{
    const _BattleCharaData& member = data.members[i];
    if (member.hp <= 0) return 0;
    // 100 or more counts as raised, 99 or less as lowered. While such a timed change runs, it
    // hides what is queued in at_up_turn.
    if (member.at_up_down_frame_cnt > 0) return member.at_up_down_num > 99 ? 1 : -1;
    return hasEntry(member.at_up_turn) ? 1 : 0;
}

void BattleField::hurt(int i, int32_t damage)
{
    _BattleCharaData& member = data.members[i];
    // Once the last wave is won, a blow still under way can fell nobody; after an earlier wave it
    // still counts.
    if (damage < 1 || member.hp <= 0 || (isLastWave() && isWon())) return;
    // Nothing holds hp at 0, so it can go below: test for a fall with hp <= 0, not with == 0.
    member.hp -= damage;
    if (member.hp > 0) return;
    member.motion_flg = Down;
    member.act_skill_frame_cnt.clear();
    member.act_use_point_bar = 0;
    member.enemy_skill_id = 0;
    member.enemy_skill_frame_count = 0;
    memberDown[i] = true;
    view.memberDoes(i, Pose::Fallen);
}

void BattleField::wound(int i, int32_t damage)
{
    // hurt() may refuse the damage, so the view hears of a wound only if hp has really gone down.
    const int32_t before = data.members[i].hp;
    hurt(i, damage);
    if (data.members[i].hp < before) view.memberWounded(i, damage);
}

void BattleField::heal(int i, int32_t amount, bool isLarge)
{
    _BattleCharaData& member = data.members[i];
    if (member.hp <= 0) return;
    const int32_t healed = BattleLib::getHealNum(member.hp, member.hp_max, amount);
    member.hp += std::max(0, healed);
    // A large heal shows its full amount even when little or nothing was missing; a small one
    // shows what it gave, and nothing when that is 0.
    if (isLarge || healed > 0) view.memberHealed(i, isLarge ? amount : healed, isLarge);
}

void BattleField::afflict(int i, uint32_t id)
{
    _BattleCharaData& member = data.members[i];
    const auto skill = data.enemySkills.find(id);
    // A state that the member already has is not renewed, so its time simply runs on.
    if (skill == data.enemySkills.end() || member.hp <= 0 || member.enemy_skill_id == id) return;
    const Protection protection = protectionFrom(skill->second.kind);
    // A running skill is asked first, then the abilities; either is enough to keep the state off.
    const auto skills = member.act_skill_frame_cnt.find(protection.skill);
    if (skills != member.act_skill_frame_cnt.end() && skills->second > 0) return;
    for (const _BattleAbilityData& ability : data.abilities[i])
        if (ability.type == protection.ability && AbilityLib::getEnemySkillAvoidFlg(ability.num)) return;
    // Read before enemy_skill_id changes, because isParalysed() follows from it.
    const bool wasParalysed = isParalysed(i);
    member.enemy_skill_id = id;
    member.enemy_skill_frame_count = skill->second.frame;
    // One state takes the place of the other.
    if (isParalysed(i) != wasParalysed) restMember(i);
}

// The pose is not touched: call restMember() afterwards, as Battle::standUp() does, or a member
// who was paralysed still looks stunned.
void BattleField::cure(int i)
{
    data.members[i].enemy_skill_id = 0;
    data.members[i].enemy_skill_frame_count = 0;
}

void BattleField::addGauge(int i, int32_t change)
{
    int32_t& gauge = data.members[i].act_use_point_bar;
    gauge = BattleLib::getActUsePoint(gauge, data.actSkills[i].use_point, change);
}

void BattleField::moveMember(int i, int8_t row)
{
    data.members[i].position = row;
    if (row == define().DEF_BATTLE_POSITION_FORWARD) data.members[i].motion_flg = Idle;
    view.memberMoved(i);
    restMember(i);
}

void BattleField::restMember(int i)
{
    _BattleCharaData& member = data.members[i];
    if (member.hp <= 0) return;
    // A paralysed member counts as Hurting for as long as the state lasts, which is why watch()
    // leaves it out.
    member.motion_flg = isParalysed(i) ? Hurting : Idle;
    view.memberDoes(i, isParalysed(i) ? Pose::Stunned : Pose::Wait);
}

void BattleField::restParty()
{
    for (int i = 0; i < partySize(); ++i) restMember(i);
}

void BattleField::calm(_BattleEnemyData& enemy)
{
    enemy.range_use_id = -1;
    enemy.range_charge_up = 0;
    enemy.motion_flg = EnemyIdle;
}

// Unlike restMember() this shows a pose and leaves motion_flg alone; calm() is what resets that.
void BattleField::restEnemy(int j)
{
    view.enemyDoes(j, enemies()[j].stop_cnt > 0 ? Pose::Stunned : Pose::Wait);
}

void BattleField::fellEnemy(int j)
{
    _BattleEnemyData& enemy = enemies()[j];
    // Battle::rushHasEnded() marks those it finds beaten as HasFallen, so they do not fall a
    // second time here.
    if (enemy.hp > 0 || enemy.down_flg != InPlay) return;
    enemy.position = define().DEF_BATTLE_POSITION_BACK;
    view.enemyDoes(j, Pose::Fallen);
}

void BattleField::stopEnemy(int j, int32_t blows)
{
    enemies()[j].stop_cnt = blows;
    BattleLib::setEnemyCoolTime(enemies()[j]);
    view.enemyDoes(j, Pose::Stunned);
}

// Both lists are indexed by enemy, so this must run after progress.wave has changed and before
// anything asks about the new enemies.
void BattleField::startWave(bool isNew)
{
    enemyDown.assign(enemies().size(), false);
    m_enemyBusy.assign(enemies().size(), 0);
    for (_BattleEnemyData& enemy : enemies()) {
        enemy.down_flg = InPlay;
        if (isNew) BattleLib::setEnemyCoolTime(enemy);
    }
}

void BattleField::watch(int longest, Battle& battle)
{
    const auto isStuck = [longest](int& busy, bool isBusy) {
        busy = isBusy ? busy + 1 : 0;
        // True on the first tick beyond the limit, and the count goes back to 0 in the same
        // expression: with a limit of 1200, busy tick 1201 answers true and the next one counts
        // from 1 again.
        return busy > longest && !(busy = 0);
    };
    m_memberBusy.resize(data.members.size());
    for (int i = 0; i < partySize(); ++i) {
        const _BattleCharaData& member = data.members[i];
        const bool isBusy = member.hp > 0 && (member.motion_flg == Attacking ||
                                              (member.motion_flg == Hurting && !isParalysed(i)));
        if (isStuck(m_memberBusy[i], isBusy)) restMember(i);
    }
    for (int j = 0; j < enemyCount(); ++j) {
        const _BattleEnemyData& enemy = enemies()[j];
        // Without life, but enemyDown is not set yet, as treasureLeft() has not been called for
        // it.
        const bool isGone = enemy.hp <= 0 && !enemyDown[j];
        // A stunned enemy, and one in RangeGathers or RangeAnew, is not taken for stuck, however
        // long that lasts.
        const bool isBusy = isGone || (enemy.stop_cnt < 1 && enemy.motion_flg != EnemyIdle &&
                                       enemy.motion_flg != RangeGathers && enemy.motion_flg != RangeAnew);
        if (!isStuck(m_enemyBusy[j], isBusy)) continue;
        // The battle gets the notice that fits the enemy's state, just as the view would send it.
        // treasureLeft() sets enemyDown, so isGone no longer holds after that.
        if (enemy.motion_flg == RangeWarns)
            battle.warningEnded(j);
        else if (enemy.down_flg == IsCounted)
            battle.treasureLeft(j);
        else
            battle.enemyDone(j, isGone ? Pose::Fallen : Pose::Attack);
    }
    if (isStuck(m_itemBusy, progress.item.get_flg)) battle.itemArrived();
}
