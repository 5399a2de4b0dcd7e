/*
 * Moves a battle forward one frame at a time: first the clock and the lying item, then the
 * enemies, the party and the rush gauge. Blows of enemies begin here as poses for the view and
 * take life only when enemyHits is called; enemyDone and memberDone end the poses. A member's blow
 * is settled in the same frame that begins it. motion_flg carries each fighter's state from one
 * call to the next, while m_front and m_outcome are set by tick and hold for its frame alone.
 */
#include "battle/model/BattleFight.h"

#include "engine/Random.h"
#include "records/battle/SkillLib.h"

BattleFight::Outcome BattleFight::tick(float speed)
{
    const auto isSet = [](bool flag) { return flag; };
    // Defeat and victory go by the lists of those out for good, not by hit points, so the fight
    // goes on while the last ones are still falling. If both lists are full, it is lost.
    if (std::ranges::all_of(m_field.memberDown, isSet)) return Outcome::Lost;
    if (std::ranges::all_of(m_field.enemyDown, isSet)) return Outcome::WaveWon;

    m_outcome = Outcome::GoesOn;
    // The last enemies are falling: time and party stand still.
    const bool isDecided = m_field.isLastWave() && m_field.isWon();
    if (!isDecided) {
        m_items.age();
        _BattleTimeData& time = m_field.data.time;
        // A max of 0 or less means that there is no time limit. At speed 2, 90 left last 45
        // frames, and the frame that reaches 0 ends the battle before anyone acts.
        if (time.max > 0 && (time.now -= speed) <= 0) return Outcome::Lost;
        ++m_field.progress.values.time_cnt;
    }
    // Judged once before the loop, so that all enemies behind move up in the same frame and not
    // just the first of them.
    const bool isFrontEmpty = BattleLib::getForwardCnt(m_field.enemies()) == 0;
    for (int j = 0; j < m_field.enemyCount(); ++j) tickEnemy(j, isFrontEmpty);
    if (!isDecided && !m_field.isRangeHitting()) {
        m_front = BattleLib::getForwardCnt(m_field.data.members);
        for (int i = 0; i < m_field.partySize(); ++i) tickMember(i);
    }
    tickRush();
    return m_outcome;
}

void BattleFight::tickEnemy(int j, bool isFrontEmpty)
{
    _BattleEnemyData& enemy = m_field.enemies()[j];
    // Each fallen enemy passes here once, since HasFallen becomes IsCounted. With a treasure to
    // drop it is not yet marked as out, so this step alone does not win the wave.
    if (enemy.down_flg == HasFallen) {
        enemy.down_flg = IsCounted;
        if (enemy.enemy_drop_flg < 1) {
            m_field.enemyDown[j] = true;
        } else {
            m_field.treasures = TreasureLib::setTreasureCnt(m_field.treasures, enemy.enemy_drop_flg);
            m_field.view.dropTreasure(j, enemy.enemy_drop_flg);
        }
    }
    if (!BattleField::isFighting(enemy)) return;
    if (!BattleLib::checkForward(enemy)) {
        // An enemy behind does nothing while somebody holds the front, and moving up costs it this
        // frame.
        if (!isFrontEmpty) return;
        enemy.position = define().DEF_BATTLE_POSITION_FORWARD;
        m_field.view.enemyMoved(j);
        return;
    }
    // The wait stands still while a range attack is hitting, as in all other motions that are
    // neither idle nor accepted by getChargeFlg.
    if (enemy.motion_flg == EnemyIdle ||
        (BattleLib::getChargeFlg(enemy.motion_flg) && enemy.motion_flg != RangeHits))
        ++enemy.at_cool_time;
    decide(j);
}

// Begins a blow but does no damage. The motion set here is what enemyHits and damages read later
// to tell a strong blow from a plain one.
void BattleFight::strike(int j, Pose pose, EnemyMotion motion)
{
    _BattleEnemyData& enemy = m_field.enemies()[j];
    enemy.motion_flg = motion;
    BattleLib::setEnemyCoolTime(enemy);
    m_field.view.enemyDoes(j, pose);
}

// The order of the tests is their precedence: a range attack that was cut short, the wait, a stop,
// a range attack under way, a new one, and only then an ordinary blow.
void BattleFight::decide(int j)
{
    _BattleEnemyData& enemy = m_field.enemies()[j];
    // It has been charged already, so it does not wait again. A stopped enemy has to use up
    // stop_cnt first.
    if (enemy.motion_flg == RangeAnew && enemy.stop_cnt < 1) return strike(j, Pose::Range, RangeStrikes);
    if (enemy.at_cool_time <= enemy.next_cool_time) return;
    // A stop costs blows, not time: each wait that ends takes one off, so with a stop_cnt of 2 two
    // waits pass without a blow.
    if (enemy.stop_cnt > 0) {
        BattleLib::setEnemyCoolTime(enemy);
        if (--enemy.stop_cnt < 1) m_field.restEnemy(j);
        return;
    }
    // Its range attack may last longer than it rests as a rule.
    if (enemy.motion_flg == RangeStrikes) return;
    // The wait stays over while it gathers, so this counts down in each frame: a charge of 3
    // strikes in the third frame after prepareRange. During RangeWarns the count rests until
    // warningEnded.
    if (enemy.range_charge_up > 0) {
        if (enemy.motion_flg == RangeGathers && --enemy.range_charge_up == 0)
            strike(j, Pose::Range, RangeStrikes);
        return;
    }
    if (prepareRange(j)) return;
    const bool isStrong =
        enemy.type == define().DEF_ENEMY_TYPE_NORMAL && !m_field.data.isLesson && BattleLib::getStrongFlg();
    if (isStrong)
        strike(j, Pose::Strong, EnemyAttacksStrongly);
    else
        strike(j, Pose::Attack, EnemyAttacks);
}

// False sends decide on to an ordinary blow. Otherwise the attack and its skill are noted in the
// enemy, where enemyHits finds and clears them.
bool BattleFight::prepareRange(int j)
{
    _BattleEnemyData& enemy = m_field.enemies()[j];
    const int32_t id = enemy.enemy_range_id.empty() ? -1 : BattleLib::getRangeIdx(enemy);
    if (id < 1) return false;
    const auto range = m_field.data.ranges.find(id);
    const bool isKnown = range != m_field.data.ranges.end();
    const auto skill = m_field.data.enemySkills.find(BattleLib::getEnemyUseSkillId(enemy));
    enemy.enemy_skill_use_id =
        skill != m_field.data.enemySkills.end() && skill->second.range_flg ? skill->first : 0;
    enemy.range_use_id = id;
    // At least 1, because decide strikes when the count falls to 0. Starting from 0, it would
    // prepare a new attack in each frame and never strike.
    enemy.range_charge_up = std::max(1, isKnown ? range->second.charge_up : 0);
    // Each member has two bits, one for each row, and bits beyond the party are cut off: three
    // members keep the lowest six, a mask of 63. If none is left, there is nothing to mark and it
    // gathers at once.
    const int32_t places = isKnown ? range->second.range_bin & ((1 << 2 * m_field.partySize()) - 1) : 0;
    enemy.motion_flg = places ? RangeWarns : RangeGathers;
    if (places) m_field.view.warn(j, places, enemy.enemy_skill_use_id != 0);
    return true;
}

void BattleFight::warningEnded(int j)
{
    _BattleEnemyData& enemy = m_field.enemies()[j];
    if (enemy.motion_flg == RangeWarns) enemy.motion_flg = RangeGathers;
}

// What each member takes, 0 for those who are not hit.
std::vector<int32_t> BattleFight::damages(const _BattleEnemyData& enemy, int32_t attack) const
{
    const auto& members = m_field.data.members;
    std::vector<int32_t> all(members.size());
    const auto factor = [&](size_t i) { return m_field.effectOn(static_cast<int>(i)).receivedDamage; };
    if (enemy.range_use_id > 0) {
        const auto range = m_field.data.ranges.find(enemy.range_use_id);
        // prepareRange also accepts a range without a record; such an attack is shown but hurts
        // nobody.
        if (range == m_field.data.ranges.end()) return all;
        // Bit 2 * i stands for member i in the back and the next bit for the front, so member 1 in
        // the front is looked up in bit 3. The row at the moment of the hit counts, so stepping
        // out of a marked place helps.
        for (size_t i = 0; i < members.size(); ++i)
            if (members[i].hp > 0 &&
                range->second.range_bin >> (2 * i + BattleLib::checkForward(members[i])) & 1)
                all[i] = BattleLib::getCharaRangeDamageNum(attack, range->second.num, enemy.attr_id,
                                                           members[i].attr_id, factor(i));
        return all;
    }
    std::vector<size_t> front;
    for (size_t i = 0; i < members.size(); ++i)
        if (BattleLib::checkForward(members[i])) front.push_back(i);
    if (front.empty()) return all;
    if (enemy.motion_flg == EnemyAttacksStrongly) {
        const size_t i = front[Random::below(static_cast<int32_t>(front.size()))];
        all[i] = BattleLib::getCharaStrongDamageNum(attack, enemy.attr_id, members[i].attr_id, factor(i));
        return all;
    }
    const auto squared = m_field.data.isLesson ? BattleLib::Squared::No : BattleLib::Squared::Yes;
    for (size_t i : front)
        all[i] = BattleLib::getCharaDamageNum(attack, static_cast<int>(front.size()), enemy.attr_id,
                                              members[i].attr_id, factor(i), squared);
    return all;
}

void BattleFight::enemyHits(int j)
{
    _BattleEnemyData& enemy = m_field.enemies()[j];
    if (!BattleField::isFighting(enemy)) return;
    const int32_t attack = enemy.at - SkillLib::getActSkillAllAtUpDownNum(enemy.at_down_turn);
    const bool isRange = enemy.range_use_id > 0, isStrong = enemy.motion_flg == EnemyAttacksStrongly;
    // Worked out for everyone before anyone is hurt, so that a member who falls in the loop does
    // not change what the others take.
    const auto taken = damages(enemy, attack);
    std::vector<int> hit;
    for (int i = 0; i < m_field.partySize(); ++i) {
        _BattleCharaData& member = m_field.data.members[i];
        if (member.hp <= 0) continue;
        if (taken[i] < 1) {
            m_field.restMember(i);
            continue;
        }
        hit.push_back(i);
        if (isRange) ++m_field.progress.values.range_dmg_cnt;
        m_field.view.memberStruck(i, j, taken[i], isStrong);
        m_field.hurt(i, taken[i]);
        // hurt may have felled the member, who must then be neither put into the hurt pose nor
        // afflicted.
        if (member.hp <= 0) continue;
        if (!m_field.isParalysed(i)) {
            member.motion_flg = Hurting;
            m_field.view.memberDoes(i, Pose::Hurt);
        }
        if (isRange && enemy.enemy_skill_use_id) m_field.afflict(i, enemy.enemy_skill_use_id);
    }
    if (isRange) enemy.motion_flg = RangeHits;
    enemy.enemy_skill_use_id = 0;
    // damages goes by this number, so if it stayed, the next plain blow would be taken for a range
    // attack.
    enemy.range_use_id = -1;
    enemy.range_charge_up = 0;
    if (!hit.empty()) m_field.view.partyStruck(hit);
}

void BattleFight::enemyDone(int j, Pose pose)
{
    _BattleEnemyData& enemy = m_field.enemies()[j];
    if (enemy.down_flg != InPlay) return;
    if (pose == Pose::Fallen) {
        // Only marks the fall; the next tickEnemy counts it and sees to the treasure.
        if (enemy.hp <= 0) enemy.down_flg = HasFallen;
        return;
    }
    if (enemy.hp <= 0) return;
    const bool isHurt = pose == Pose::Hurt;
    // The end of a hurt pose leaves a prepared range attack alone, so striking an enemy does not
    // make it lose the charge.
    if (!isHurt || !BattleLib::getChargeFlg(enemy.motion_flg)) enemy.motion_flg = EnemyIdle;
    m_field.restEnemy(j);
}

void BattleFight::memberDone(int i, Pose pose)
{
    _BattleCharaData& member = m_field.data.members[i];
    if (member.hp <= 0) return;
    // While the range attack is still hitting, the hurt pose is shown again instead of the member
    // coming to rest.
    if (pose == Pose::Hurt && m_field.isRangeHitting() && !m_field.isParalysed(i))
        m_field.view.memberDoes(i, Pose::Hurt);
    else
        m_field.restMember(i);
}

void BattleFight::tickMember(int i)
{
    _BattleCharaData& member = m_field.data.members[i];
    // A hurt member waits for the pose to end, but one with an ailment goes on, or the ailment
    // would stand still meanwhile.
    if (member.hp <= 0 || (member.motion_flg == Hurting && !member.enemy_skill_id)) return;
    tickStates(i);
    if (member.hp <= 0) return;
    const Gesture gesture = m_field.gestures[i];
    // One skill follows another.
    const bool hasToWait = gesture == Gesture::DoubleTap && m_outcome != Outcome::GoesOn;
    // A double tap is kept for a later frame if another member has begun a skill in this one.
    // Other gestures are used up, with or without effect.
    if (!hasToWait) m_field.gestures[i] = Gesture::None;
    // begin comes last because it already claims the skill and interrupts the enemies. If it
    // refuses, the member acts as usual.
    if (gesture == Gesture::DoubleTap && !hasToWait && !m_field.isParalysed(i) && m_field.isSkillReady(i) &&
        m_skills.begin(i))
        m_outcome = Outcome::Skill;
    else if (BattleLib::checkForward(member))
        tickFront(i, gesture);
    else
        tickBack(i, gesture);
    m_bonuses.tick(i);
}

void BattleFight::tickStates(int i)
{
    _BattleCharaData& member = m_field.data.members[i];
    if (member.at_up_down_frame_cnt > 0 && --member.at_up_down_frame_cnt == 0) member.at_up_down_num = 0;
    for (auto& [skill, frames] : member.act_skill_frame_cnt) --frames;
    std::erase_if(member.act_skill_frame_cnt, [](const auto& protection) { return protection.second < 1; });
    if (!member.enemy_skill_id) return;
    // Tested before counting down: a count of 2 works for two frames and is cured in the third.
    if (member.enemy_skill_frame_count < 1) {
        m_field.cure(i);
        return m_field.restMember(i);
    }
    --member.enemy_skill_frame_count;
    if (m_field.stateOf(i) == define().DEF_ENEMY_SKILL_KIND_POISON) {
        const int32_t damage = BattleLib::getCharaPoisonDamageNum(
            member.enemy_skill_frame_count, m_field.data.enemySkills.at(member.enemy_skill_id));
        m_field.wound(i, damage);
    }
}

void BattleFight::tickFront(int i, Gesture gesture)
{
    _BattleCharaData& member = m_field.data.members[i];
    if (m_field.isParalysed(i)) return;
    if (gesture == Gesture::FlickBack) {
        // The last one in the front may leave it only for an item, when all others have fallen.
        const bool isAlone = std::ranges::count(m_field.memberDown, false) == 1;
        if (m_front > 1 || (isAlone && m_items.liesBehind(i))) {
            m_field.moveMember(i, define().DEF_BATTLE_POSITION_BACK);
            m_items.take(i);
            // Members who follow in this frame must see the smaller front: if the only two there
            // both flick back, the first finds 2 and goes, the second finds 1 and is refused.
            --m_front;
            return;
        }
        m_field.view.memberRefused(i);
    }
    if (member.motion_flg == Idle && BattleLib::getForwardCnt(m_field.enemies()) > 0) attack(i);
}

void BattleFight::tickBack(int i, Gesture gesture)
{
    _BattleCharaData& member = m_field.data.members[i];
    const int8_t front = define().DEF_BATTLE_POSITION_FORWARD;
    // The first member to get here fills an empty front, even when paralysed, and setting m_front
    // keeps the others back.
    if (m_front < 1) {
        m_field.moveMember(i, front);
        m_front = 1;
    } else if (gesture == Gesture::FlickForward && !m_field.isParalysed(i)) {
        m_field.moveMember(i, front);
    } else if (!m_field.effectOn(i).healSealed && BattleLib::getHealStatus(member.heal_time)) {
        m_field.heal(i, member.back_heal);
        member.heal_time = 0;
    }
    // Runs in the frame of a healing too, so the count goes on from 1, and it keeps running while
    // healing is sealed.
    ++member.heal_time;
}

void BattleFight::attack(int i)
{
    _BattleCharaData& member = m_field.data.members[i];
    // With a cool_time of 20, 20 frames pass and the blow falls in the 21st.
    if (member.cool_time_cnt < member.cool_time) {
        ++member.cool_time_cnt;
        return;
    }
    member.cool_time_cnt = 0;
    member.motion_flg = Attacking;
    m_field.view.memberDoes(i, Pose::Attack);
    const _BattleWeaponSkillData& weapon = m_field.data.weaponSkills[i];
    // One draw serves the whole blow; each enemy starts with its own copy of the result. The front
    // is counted before the loop as well, so enemies who fall in it do not change the damage of
    // the rest.
    const bool isDrawn = SkillLib::getWeaponSkillRateFlg(weapon.type, weapon.rate);
    const int front = BattleLib::getForwardCnt(m_field.enemies());
    for (int j = 0; j < m_field.enemyCount(); ++j) {
        _BattleEnemyData& enemy = m_field.enemies()[j];
        if (enemy.down_flg != InPlay || !BattleLib::checkForward(enemy)) continue;
        bool isWeaponSkill = isDrawn;
        const int32_t damage = BattleLib::getEnemyDamageNum(front, isWeaponSkill, 0, member, weapon, enemy,
                                                            m_field.effectOn(i).givenDamage);
        enemy.hp -= damage;
        // Added for each enemy struck: three in the front fill the gauge by three times
        // act_use_point.
        if (!m_field.effectOn(i).skillSealed) m_field.addGauge(i, member.act_use_point);
        m_field.view.enemyStruck(j, i, damage,
                                 isWeaponSkill ? BattleLib::DamageType::WeaponSkill
                                               : BattleLib::getDamageType(member.attr_id, enemy.attr_id));
        if (enemy.hp <= 0) {
            // Otherwise only an idle enemy that is not of the normal type may wince, so a blow or
            // a charge is not broken off by this.
            m_field.fellEnemy(j);
        } else if (enemy.type != define().DEF_ENEMY_TYPE_NORMAL && enemy.motion_flg == EnemyIdle &&
                   enemy.stop_cnt < 1 && BattleLib::getWinceFlg()) {
            enemy.motion_flg = Winces;
            m_field.view.enemyDoes(j, Pose::Hurt);
        }
    }
    m_items.drop(i);
}

void BattleFight::tickRush()
{
    const _Define& d = define();
    BattleProgress& progress = m_field.progress;
    const auto& effect = m_field.effect;
    if (progress.rushGauge >= d.DEF_BATTLE_RUSH_GAUGE_MAX || m_field.isRushSealed()) return;
    const float factor = effect && effect->rushGauge > 0 ? effect->rushGauge : 1;
    // With a wait of 30 and a factor of 0.5 the limit is 15, and the gauge rises in every 16th
    // frame. A full or sealed gauge returns earlier and leaves rushWait as it was.
    if (++progress.rushWait <=
        static_cast<int32_t>(static_cast<float>(d.DEF_BATTLE_RUSH_GAUGE_WAIT) * factor))
        return;
    progress.rushWait = 0;
    progress.rushGauge = BattleLib::getRushNum(progress.rushGauge, d.DEF_BATTLE_RUSH_GAUGE_UP);
}
