/*
 * Changes the members' strength in two layers. Abilities and passive skills are added for the
 * whole battle by addSkills(), guarded by flags in the members. A field effect multiplies or swaps
 * values on top of that: chooseEffect() picks it, applyEffect() changes the members and keeps
 * their old values in progress.before, and takeBack() restores them from there before another
 * effect counts. In that record a 0 means that the value was not changed. tick() deals out an
 * effect's heals and damage by counting its calls.
 */
#include "battle/model/BattleBonuses.h"

#include <cmath>

#include "records/battle/SkillLib.h"

namespace {

constexpr int HealUp = 3;

// A factor of 0 is none.
int32_t times(int32_t value, float factor)
{
    // The cast cuts off: 15 with a factor of 0.5 gives 7. A negative product gives 0.
    return std::max(0, static_cast<int32_t>(static_cast<float>(value) * factor));
}

}  // namespace

// Hit points first, since a heal in the back row follows from them.
void BattleBonuses::add(int i, const BattleLib::Bonus& bonus)
{
    _BattleCharaData& member = m_field.data.members[i];
    _BattleActSkillData& skill = m_field.data.actSkills[i];
    // hp_max is taken from the raised hp, which fits a member at full life: 100 with a bonus of 20
    // gives 120 for both.
    if (bonus.hp) {
        member.hp += bonus.hp;
        member.hp_max = member.hp;
        member.back_heal = BattleLib::getHealNum(member.hp_max);
    }
    member.at_total += bonus.attack;
    // Added after back_heal may have been worked out anew, which would wipe out this share.
    member.back_heal += bonus.backHeal;
    member.act_skill_num += bonus.skill;
    skill.use_point = std::max(0, skill.use_point - bonus.usePoint);
    // After use_point has gone down, since addGauge() reckons with the new cost.
    if (bonus.gauge) m_field.addGauge(i, bonus.gauge);
}

// The leader's and the helper's, as long as the helper is a friend, and that of its own weapon.
std::vector<BattleBonuses::Passive> BattleBonuses::passivesOf(int i) const
{
    const auto& data = m_field.data;
    const _BattleCharaData& member = data.members[i];
    std::vector<Passive> found;
    // These skills reach a member by attr_id and tribe_id; that of the weapon, below, needs no
    // such test.
    const auto reach = [&](const _BattlePasSkillData& skill) {
        if (SkillLib::getPasTargetFlg(member.attr_id, skill.attr_id, member.tribe_id, skill.tribe_id))
            found.push_back({skill.type, skill.num});
    };
    if (!data.pasSkills.empty()) reach(data.pasSkills.front());
    // The first entry is the leader's and the last the helper's. With a single entry both would be
    // the same skill, which must not count twice.
    if (data.pasSkills.size() > 1 && data.helper.own_id == 0) reach(data.pasSkills.back());
    if (data.weapons[i].ecls_skill_id)
        found.push_back({data.weaponEclsSkills[i].type, data.weaponEclsSkills[i].num});
    return found;
}

// Two flags in the member, ability_receive and pas_skill_receive, keep what has been added from
// being added again.
void BattleBonuses::addSkills()
{
    m_glows.assign(m_field.data.members.size(), false);
    for (int i = 0; i < m_field.partySize(); ++i) {
        _BattleCharaData& member = m_field.data.members[i];
        const auto& abilities = m_field.data.abilities[i];
        // Read once, since the loop below sets the flag itself; without this copy the heals at the
        // end would be left out as soon as another ability had added something.
        const bool hadAbilities = member.ability_receive;
        if (!hadAbilities) {
            // The abilities in this loop are reckoned from these copies, so that none builds on
            // the gain of another. Passive skills start from the raised values, but are summed up
            // before they are added.
            const _BattleCharaData before = member;
            const _BattleActSkillData skill = m_field.data.actSkills[i];
            for (const _BattleAbilityData& ability : abilities) {
                if (ability.type == HealUp) continue;
                const auto bonus =
                    BattleLib::getAbilityBonus(ability, before, m_field.data.weapons[i], skill);
                add(i, bonus);
                if (!bonus.isEmpty()) member.ability_receive = true;
            }
        }
        if (const auto passives = passivesOf(i); !passives.empty() && !member.pas_skill_receive) {
            BattleLib::Bonus bonus;
            for (const auto& [type, num] : passives)
                BattleLib::addSkillBonus(bonus, type, num, member, m_field.data.actSkills[i]);
            add(i, bonus);
            member.pas_skill_receive = true;
            m_glows[i] = true;
        }
        // What raises heals comes last, since they follow from the hit points.
        if (hadAbilities) continue;
        for (const _BattleAbilityData& ability : abilities) {
            if (ability.type != HealUp) continue;
            // Here one ability does build on the last, as back_heal is read again for each.
            member.back_heal += SkillLib::getPasSkillNum(member.back_heal, ability.num);
            member.ability_receive = true;
        }
    }
}

bool BattleBonuses::showPassives()
{
    // A battle resumed in its midst comes here without addSkills(), so the list is filled with
    // false: the view still gets the passive skills, but nothing glows and the result is false.
    m_glows.resize(m_field.data.members.size());
    for (int i = 0; i < m_field.partySize(); ++i) {
        std::vector<int> kinds;
        for (const Passive& passive : passivesOf(i)) kinds.push_back(passive.type);
        if (!kinds.empty()) m_field.view.passivesShown(i, kinds, m_glows[i]);
    }
    return std::ranges::count(m_glows, true) > 0;
}

void BattleBonuses::chooseEffect()
{
    auto next = BattleFieldEffect::choose(m_field.data.fieldEffects, m_field.progress.wave,
                                          m_field.data.members, m_field.effect);
    if (!next || !next->isNew) return;
    // The old changes go before the new effect takes its place, so that applyEffect() starts from
    // the members' own values.
    takeBack();
    m_field.effect = std::move(next);
    m_waits.assign(m_field.data.members.size(), {});
    m_field.unsaved |= SaveMembers;
}

void BattleBonuses::endEffect()
{
    // The keys count waves from 1, and Battle::fight() has already raised the number:
    // progress.wave 1 looks for key 2. Without an entry the present effect goes on.
    if (!m_field.data.fieldEffects.contains(static_cast<int8_t>(m_field.progress.wave + 1))) return;
    takeBack();
    m_field.unsaved |= SaveMembers;
}

void BattleBonuses::takeBack()
{
    // Empty when nothing was changed, and after a first call, so a second one restores nothing.
    for (size_t i = 0; i < m_field.progress.before.size(); ++i) {
        const _BattleCharaDataStatus& before = m_field.progress.before[i];
        _BattleCharaData& member = m_field.data.members[i];
        // hp_max is kept by a swap alone; the three values further down can have been changed
        // without one.
        if (before.hp_max > 0) {
            // As much of the old life as is left of the changed one.
            const float left =
                member.hp_max > 0 ? static_cast<float>(member.hp) / static_cast<float>(member.hp_max) : 0;
            // Rounded up, so that nobody alive ends at 0: 30 of 120 is a quarter, which gives 50
            // of an old 200. A fallen member stays at 0.
            member.hp =
                static_cast<int32_t>(std::ceil(static_cast<float>(before.hp_max) * std::max(0.0f, left)));
            member.hp_max = before.hp_max;
            member.at = before.at;
            member.at_base = before.at_base;
            member.at_total = before.at_total;
        }
        if (before.back_heal > 0) member.back_heal = before.back_heal;
        if (before.act_skill_num > 0) member.act_skill_num = before.act_skill_num;
        if (before.act_skill_use_point > 0) m_field.data.actSkills[i].use_point = before.act_skill_use_point;
    }
    m_field.progress.before.clear();
    m_field.unsaved |= SaveStatus;
}

void BattleBonuses::applyEffect()
{
    // isNew is cleared at once, so that a second call cannot multiply the values again.
    if (!m_field.effect || !std::exchange(m_field.effect->isNew, false)) return;
    std::vector<_BattleCharaDataStatus> all(m_field.data.members.size());
    bool isChanged = false;
    for (int i = 0; i < m_field.partySize(); ++i) {
        _BattleCharaData& member = m_field.data.members[i];
        int32_t& usePoint = m_field.data.actSkills[i].use_point;
        const FieldEffectValue& effect = m_field.effectOn(i);
        _BattleCharaDataStatus& before = all[i];
        const auto multiply = [&](int32_t& value, int32_t& kept, float factor, bool roundsUp = false) {
            // Without a factor, kept stays at 0 as well, by which takeBack() knows that there is
            // nothing to restore.
            if (factor <= 0) return;
            kept = value;
            // Skill strength is rounded up, the other two values down: 15 times 1.5 gives 23 or
            // 22.
            value = roundsUp ? static_cast<int32_t>(std::ceil(static_cast<float>(value) * factor))
                             : times(value, factor);
            isChanged = true;
        };
        multiply(member.back_heal, before.back_heal, effect.healAmount);
        multiply(usePoint, before.act_skill_use_point, effect.skillGauge);
        multiply(member.act_skill_num, before.act_skill_num, effect.skillStrength, true);
        if (!effect.isSwapped || member.hp_max <= 0) continue;
        before.hp = member.hp;
        before.hp_max = member.hp_max;
        before.at = member.at;
        before.at_base = member.at_base;
        before.at_total = member.at_total;
        // Life and attack trade places: hp 50 of 200 with at_total 80 becomes hp 20 of 80 and
        // attack 50. The share of life is kept, so the new hp must be worked out before hp_max and
        // at_total change.
        member.hp = static_cast<int32_t>(
            std::ceil(static_cast<float>(std::max(0, member.hp)) / static_cast<float>(member.hp_max) *
                      static_cast<float>(member.at_total)));
        member.hp_max = before.at_total;
        // For a fallen member the full life becomes the attack, which would be 0 otherwise.
        member.at = member.at_base = member.at_total = before.hp > 0 ? before.hp : before.hp_max;
        isChanged = true;
    }
    if (isChanged) m_field.progress.before = std::move(all);
    m_field.unsaved |= SaveMembers | SaveStatus;
}

// A battle that was killed in the moment of the change may have kept only what was before it.
bool BattleBonuses::hasChangedMembers() const
{
    // A kept value of 0 stands for no change and so proves nothing.
    const auto differs = [](int32_t before, int32_t now) { return before > 0 && before != now; };
    const auto& all = m_field.progress.before;
    for (size_t i = 0; i < std::min(all.size(), m_field.data.members.size()); ++i) {
        const _BattleCharaData& member = m_field.data.members[i];
        if (differs(all[i].hp_max, member.hp_max) || differs(all[i].at_total, member.at_total) ||
            differs(all[i].back_heal, member.back_heal) ||
            differs(all[i].act_skill_num, member.act_skill_num) ||
            differs(all[i].act_skill_use_point, m_field.data.actSkills[i].use_point))
            return true;
    }
    return false;
}

void BattleBonuses::resumeEffect(bool isOpened)
{
    // A wave without an effect of its own keeps an earlier one, so the search goes back: from wave
    // 3 over 2 and 1 to 0.
    for (int wave = m_field.progress.wave; wave >= 0 && !m_field.effect; --wave)
        m_field.effect = BattleFieldEffect::choose(m_field.data.fieldEffects, wave, m_field.data.members, {});
    if (!m_field.effect) return;
    m_waits.assign(m_field.data.members.size(), {});
    // Members that are changed already just need the effect marked as old. In an opened battle
    // without the changes they get them now, unannounced. Otherwise applyEffect() is left to the
    // FieldEffect step.
    if (hasChangedMembers())
        m_field.effect->isNew = false;
    else if (isOpened)
        applyEffect();
}

void BattleBonuses::tick(int i)
{
    if (!m_field.effect) return;
    const _Define& d = define();
    const FieldEffectValue& effect = m_field.effectOn(i);
    Waits& waits = m_waits[i];
    // Heal and damage have counters of their own, so an effect can bring both. With a wait of 60,
    // a heal would come on calls 60, 120 and so on, its fraction cut off. The counters run for a
    // fallen member too, but heal() and wound() then do nothing.
    if (effect.continuousHeal > 0 && ++waits.heal >= d.DEF_FIELD_EFFECT_CONT_HEAL_WAIT) {
        waits.heal = 0;
        m_field.heal(i, static_cast<int32_t>(effect.continuousHeal));
    }
    if (effect.continuousDamage > 0 && ++waits.damage >= d.DEF_FIELD_EFFECT_CONT_DAMAGE_WAIT) {
        waits.damage = 0;
        m_field.wound(i, static_cast<int32_t>(effect.continuousDamage));
    }
}
