/*
 * Carries out the skill of one member, and what a rush leaves behind. begin chooses the member and
 * interrupts the enemies, open spends the gauge, apply brings the effect, and finish heals, fells
 * beaten enemies and puts the rest at ease. m_user holds the member between these calls and is -1
 * when there is none; type looks up that member's skill and so needs a valid m_user. applyRush
 * stands apart and does not use it.
 */
#include "battle/model/BattleSkills.h"

#include <cmath>

#include "engine/Random.h"
#include "records/battle/SkillLib.h"

namespace {

// Blows that a change of attack lasts for.
constexpr int MemberBlows = 16, EnemyBlows = 8;
// The same numbers as the rows in type(): 3 heals, 4 and 5 change the attack, 7 stops. Row 6,
// which stops a single enemy, is shown with 7 too.
enum Effect { HealEffect = 3, AttackUpEffect = 4, AttackDownEffect = 5, StopEffect = 7 };

}  // namespace

// One row of the table in type(). cures points to a field of _Define instead of holding its value,
// so the table can be constexpr while the value is read from define() at run time.
struct BattleSkills::Type {
    enum Deed { None, Damage, Heal, AttackUp, AttackDown, Stop } deed;
    // One of the enemies in the front, or all that fight.
    bool isForOne = false;
    // A DEF_ENEMY_SKILL_KIND_ value that it cures and protects from.
    int8_t _Define::*cures = nullptr;
};

// In the order of their numbers. Each that does more than protect has its effect in BattleCharaActSkillLib,
// drawn as a section of ActSkill.sam in art/recipes/battle_effects.txt, its label
// Battle/Skill/ActLabel/TYPE.png in art/recipes/battle.txt, and the skills of that type in
// server/world/act_skills.txt, whose names are pictures too: img/act_skill/ID.png in art/recipes/server.txt.
// protectionFrom in BattleField.cpp and the icons in BattleAnnulIconLib.cpp know those that protect from
// something.
const BattleSkills::Type& BattleSkills::type() const
{
    static constexpr Type Types[] = {{Type::None},
                                     {Type::Damage, true},
                                     {Type::Damage},
                                     {Type::Heal},
                                     {Type::AttackUp},
                                     {Type::AttackDown},
                                     {Type::Stop, true},
                                     {Type::Stop},
                                     {Type::Heal, false, &_Define::DEF_ENEMY_SKILL_KIND_PARALYSIS},
                                     {Type::Heal, false, &_Define::DEF_ENEMY_SKILL_KIND_POISON}};
    const int32_t type = m_field.data.actSkills[m_user].type;
    // A number outside the table falls back to the first row: with ten rows, 10 and -1 both give
    // None, which hasTarget refuses.
    return Types[type > 0 && type < std::ssize(Types) ? type : 0];
}

bool BattleSkills::begin(int member)
{
    auto& enemies = m_field.enemies();
    // When the first enemy's range attack is already hitting, no skill can break in.
    if (enemies.front().motion_flg == RangeHits && BattleField::isFighting(enemies.front())) return false;
    if (!m_field.isSkillReady(member)) return false;
    m_user = member;
    for (int j = 0; j < m_field.enemyCount(); ++j) {
        _BattleEnemyData& enemy = enemies[j];
        if (!BattleField::isFighting(enemy)) continue;
        // A range attack that is striking is marked to strike anew, which decide does later
        // without a new charge. Those that warn or gather keep their motion, and plain blows are
        // dropped.
        if (enemy.motion_flg == RangeStrikes)
            enemy.motion_flg = RangeAnew;
        else if (enemy.motion_flg == RangeHits || !BattleLib::getChargeFlg(enemy.motion_flg))
            enemy.motion_flg = EnemyIdle;
        m_field.restEnemy(j);
    }
    return true;
}

bool BattleSkills::hasTarget() const
{
    if (m_field.isBeaten() || m_field.isWon()) return false;
    const Type::Deed deed = type().deed;
    // Healing and AttackUp work on the party and need no enemy. For the others only the presence
    // of a target counts here; which one is struck is drawn again in apply.
    return deed == Type::Heal || deed == Type::AttackUp || (deed != Type::None && !targets().empty());
}

// For a skill that strikes one, another one at each call.
std::vector<int> BattleSkills::targets() const
{
    std::vector<int> found;
    for (int j = 0; j < m_field.enemyCount(); ++j) {
        const _BattleEnemyData& enemy = m_field.enemies()[j];
        if (BattleField::isFighting(enemy) && (!type().isForOne || BattleLib::checkForward(enemy)))
            found.push_back(j);
    }
    if (type().isForOne && !found.empty()) found = {found[Random::below(static_cast<int32_t>(found.size()))]};
    return found;
}

bool BattleSkills::open()
{
    // Tested again because things may have changed since begin. On failure the gauge is kept, and
    // with m_user at -1 apply does nothing and finish heals nobody.
    if (m_field.data.members[m_user].hp <= 0 || m_field.isParalysed(m_user) || !hasTarget()) {
        m_user = -1;
        return false;
    }
    m_field.data.members[m_user].act_use_point_bar = 0;
    return true;
}

bool BattleSkills::apply()
{
    // m_user has to be tested first, since hasTarget reaches type(), which uses it as an index.
    if (m_user < 0 || !hasTarget()) return false;
    for (int i = 0; i < m_field.partySize(); ++i)
        if (i != m_user) m_field.restMember(i);
    m_field.view.memberDoes(m_user, Pose::Win);
    // Changes of attack are queued by their source: each member has the slot of its own index, and
    // applyRush uses the one after the last member.
    const auto source = static_cast<size_t>(m_user);
    switch (type().deed) {
        case Type::Damage:
            for (int j : targets()) damage(j);
            break;
        case Type::Heal:
            // Only the effect is shown now; the hit points are given in finish.
            showHealing();
            break;
        case Type::AttackUp:
            // It takes the place of what an item has changed.
            for (_BattleCharaData& member : m_field.data.members)
                member.at_up_down_num = member.at_up_down_frame_cnt = 0;
            strengthen(strength(), source);
            break;
        case Type::AttackDown:
            weaken(targets(), strength(), source);
            break;
        case Type::Stop:
            for (int j : targets()) {
                m_field.stopEnemy(j, strength());
                m_field.view.enemyEffect(j, StopEffect, 0);
            }
            break;
        case Type::None:
            return false;
    }
    return true;
}

void BattleSkills::showHealing()
{
    for (int i = 0; i < m_field.partySize(); ++i)
        if (m_field.data.members[i].hp > 0) m_field.view.memberEffect(i, HealEffect);
}

void BattleSkills::damage(int j)
{
    _BattleCharaData& member = m_field.data.members[m_user];
    const _BattleWeaponSkillData& weapon = m_field.data.weaponSkills[m_user];
    _BattleEnemyData& enemy = m_field.enemies()[j];
    bool isWeaponSkill = SkillLib::getWeaponSkillRateFlg(weapon.type, weapon.rate);
    const int32_t damage = BattleLib::getEnemyDamageNum(0, isWeaponSkill, strength(), member, weapon, enemy,
                                                        m_field.effectOn(m_user).givenDamage);
    // Hit points may fall below 0 here, but the enemy stays in play until finish fells it.
    enemy.hp -= damage;
    m_field.view.enemyEffect(j, m_field.data.actSkills[m_user].type, member.attr_id);
    // The view is given a tenth, cut to a whole number, while the enemy loses all of it: 1234 is
    // passed on as 123.
    m_field.view.enemyStruckBySkill(j, m_user, damage / 10,
                                    isWeaponSkill ? BattleLib::DamageType::WeaponSkill
                                                  : BattleLib::getDamageType(member.attr_id, enemy.attr_id));
    m_field.view.enemyDoes(j, Pose::Hurt);
}

void BattleSkills::strengthen(int32_t percent, size_t source)
{
    for (int i = 0; i < m_field.partySize(); ++i) {
        _BattleCharaData& member = m_field.data.members[i];
        if (member.hp <= 0) continue;
        auto& queue = member.at_up_turn[source];
        // One entry for each blow, all of the same amount. It is taken from at_base, so a repeated
        // skill does not build on the first: it makes the queue longer, from 16 entries to 32 if
        // none has been used.
        queue.insert(queue.end(), MemberBlows, SkillLib::getActSkillNum(member.at_base, percent));
        m_field.view.memberEffect(i, AttackUpEffect);
    }
}

void BattleSkills::weaken(const std::vector<int>& enemies, int32_t percent, size_t source)
{
    for (int j : enemies) {
        _BattleEnemyData& enemy = m_field.enemies()[j];
        auto& queue = enemy.at_down_turn[source];
        // As in strengthen, but with 8 entries, reckoned from the enemy's at, which itself stays
        // unchanged.
        queue.insert(queue.end(), EnemyBlows, SkillLib::getActSkillNum(enemy.at, percent));
        m_field.view.enemyEffect(j, AttackDownEffect, 0);
    }
}

bool BattleSkills::applyRush()
{
    using After = _BattleRushDetail::After;
    // Taken out and reset, so that the effects of one rush are not applied a second time.
    const After after = std::exchange(m_field.data.rush.after, {});
    const auto source = m_field.data.members.size();
    // Rounded up: half of 101 hit points heals 51. Healing does not set isSeen, so a rush that
    // only heals returns false.
    if (after.effects & After::Heal)
        for (int i = 0; i < m_field.partySize(); ++i)
            m_field.heal(i,
                         static_cast<int32_t>(
                             std::ceil(static_cast<float>(m_field.data.members[i].hp_max) * after.healRate)),
                         true);
    bool isSeen = false;
    if (after.effects & After::AttackUp && !m_field.isBeaten()) {
        strengthen(after.attackUp, source);
        isSeen = true;
    }
    std::vector<int> fighting;
    for (int j = 0; j < m_field.enemyCount(); ++j)
        if (BattleField::isFighting(m_field.enemies()[j])) fighting.push_back(j);
    if (after.effects & After::AttackDown) {
        weaken(fighting, after.attackDown, source);
        isSeen = isSeen || !fighting.empty();
    }
    if (after.effects & After::Stop)
        for (int j : fighting) {
            // Unlike a Stop skill in apply, the rush also makes the enemy forget the attack it
            // prepares.
            BattleField::calm(m_field.enemies()[j]);
            m_field.stopEnemy(j, define().DEF_BATTLE_RUSH_SKILL_STOP);
            m_field.view.enemyEffect(j, StopEffect, 0);
            isSeen = true;
        }
    return isSeen;
}

void BattleSkills::healAll()
{
    const _BattleActSkillData& skill = m_field.data.actSkills[m_user];
    const int32_t percent = strength();
    for (int i = 0; i < m_field.partySize(); ++i) {
        _BattleCharaData& member = m_field.data.members[i];
        // The fallen are not brought back, nor do they get the protection below.
        if (member.hp <= 0) continue;
        m_field.heal(i, SkillLib::getActSkillNum(member.hp_max, percent), true);
        if (!type().cures) continue;
        if (m_field.stateOf(i) == define().*type().cures) m_field.cure(i);
        // Given to everyone who stands, ill or not. A second use sets the frames anew instead of
        // adding to them.
        member.act_skill_frame_cnt[skill.type] = skill.frame;
    }
}

void BattleSkills::finish()
{
    // Has to come before m_user is reset, because type and healAll both use it as an index.
    if (m_user >= 0 && type().deed == Type::Heal) healAll();
    m_user = -1;
    m_field.restParty();
    for (int j = 0; j < m_field.enemyCount(); ++j) {
        _BattleEnemyData& enemy = m_field.enemies()[j];
        if (enemy.down_flg != InPlay) continue;
        // Here the enemies that damage has beaten fall, after the skill is over.
        if (enemy.hp <= 0) {
            m_field.fellEnemy(j);
            continue;
        }
        // An enemy that was preparing a range attack keeps its motion and goes on with it after
        // the skill.
        if (!BattleLib::getChargeFlg(enemy.motion_flg)) enemy.motion_flg = EnemyIdle;
        m_field.restEnemy(j);
    }
}
