/*
 * Turns the rules of a wave into one effect with plain numbers for the party and its members.
 * choose() folds the three rule sets in turn into a fresh effect. eachRule() flattens the nested
 * maps and hands on a test built from fits(), while isForParty() and fold() take in the number.
 * Factors and sums build on what the effect already holds, so folding a rule twice counts it
 * twice.
 */
#include "records/battle/BattleFieldEffect.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Str.h"
#include "records/battle/BattleData.h"

namespace {

// Without a mode after the semicolon the age must equal the number: "20" fits 20 alone, while
// "18:25;3" fits 18 to 25 with both ends. Only the first mode keeps out negative ages by itself.
bool isOfAge(int32_t age, const std::string& target)
{
    enum Mode { UpTo = 1, From = 2, Between = 3 };
    const auto parts = Str::split(target, ";");
    const auto bound = toNumber(parts[0]);
    switch (parts.size() > 1 ? toNumber(parts[1]) : 0) {
        case UpTo:
            return age >= 0 && age <= bound;
        case From:
            return age >= bound;
        case Between: {
            const auto bounds = Str::split(parts[0], ":");
            return bounds.size() == 2 && age >= toNumber(bounds[0]) && age <= toNumber(bounds[1]);
        }
        default:
            return age == bound;
    }
}

bool fits(const _BattleCharaData& member, int8_t kind, const std::string& target)
{
    const _Define& d = define();
    if (kind == d.DEF_TARGET_AGE) return isOfAge(member.age, target);
    const std::pair<int8_t, int64_t> kinds[] = {{d.DEF_TARGET_ATTR, member.attr_id},
                                                {d.DEF_TARGET_RARE, member.rare_id},
                                                {d.DEF_TARGET_TRIBE, member.tribe_id},
                                                {d.DEF_TARGET_SEX, member.sex},
                                                {d.DEF_TARGET_ID, member.chara_id}};
    // Targets are text keys, so the member's own number is compared as text and the spelling must
    // match exactly.
    for (const auto& [known, own] : kinds)
        if (known == kind) return target == toText(own);
    // An unknown kind fits everybody if its target is empty, and nobody otherwise.
    return target.empty();
}

// The test refers to the kind and target of the current loop step, so act must use it before
// returning and not keep it.
void eachRule(const FieldEffectRules& rules, auto act)
{
    for (const auto& [effect, kinds] : rules)
        for (const auto& [kind, targets] : kinds)
            for (const auto& [target, number] : targets)
                act(effect, number,
                    [&](const _BattleCharaData& member) { return fits(member, kind, target); });
}

// Factors multiply each other; what heals or hurts from time to time adds up.
void fold(ActiveFieldEffect& effect, FieldEffectValue& member, int8_t kind, float number)
{
    const _Define& d = define();
    const std::pair<int8_t, float*> factors[] = {
        {d.DEF_FIELD_EFFECT_GIVEN_DAMAGE, &member.givenDamage},
        {d.DEF_FIELD_EFFECT_RECEIVE_DAMAGE, &member.receivedDamage},
        {d.DEF_FIELD_EFFECT_HEAL_AMOUNT, &member.healAmount},
        {d.DEF_FIELD_EFFECT_ACT_SKILL_GAUGE, &member.skillGauge},
        {d.DEF_FIELD_EFFECT_ACT_SKILL_EFFECT, &member.skillStrength}};
    const std::pair<int8_t, float*> sums[] = {{d.DEF_FIELD_EFFECT_CONT_HEAL, &member.continuousHeal},
                                              {d.DEF_FIELD_EFFECT_CONT_DAMAGE, &member.continuousDamage}};
    const std::pair<int8_t, bool*> flags[] = {{d.DEF_FIELD_EFFECT_HEAL_SEALED, &member.healSealed},
                                              {d.DEF_FIELD_EFFECT_ACT_SKILL_SEALED, &member.skillSealed},
                                              {d.DEF_FIELD_EFFECT_HP_AT_CHANGE, &member.isSwapped},
                                              {d.DEF_FIELD_EFFECT_RUSH_SEALED, &effect.rushSealed}};
    // As 0 stands for no factor, the first number replaces it and later ones multiply: 1.5 and
    // then 2 make 3.
    for (const auto& [own, factor] : factors)
        if (own == kind) *factor = *factor > 0 ? *factor * number : number;
    for (const auto& [own, sum] : sums)
        if (own == kind) *sum += number;
    // The last number folded decides, so a later 0 lifts a flag again. rushSealed lies in the
    // effect, so even a rule for one member seals the rush for the party.
    for (const auto& [own, flag] : flags)
        if (own == kind) *flag = number > 0;
}

// How fast the rush comes is one thing for all.
bool isForParty(ActiveFieldEffect& effect, int8_t kind, float number)
{
    const _Define& d = define();
    if (kind == d.DEF_FIELD_EFFECT_RUSH_GAUGE)
        effect.rushGauge = effect.rushGauge > 0 ? effect.rushGauge * number : number;
    return kind == d.DEF_FIELD_EFFECT_RUSH_GAUGE;
}

void foldForAll(ActiveFieldEffect& effect, int8_t kind, float number)
{
    // Settled before the loop, or the gauge would be multiplied once per member.
    if (isForParty(effect, kind, number)) return;
    for (FieldEffectValue& member : effect.values) fold(effect, member, kind, number);
}

}  // namespace

std::optional<ActiveFieldEffect> BattleFieldEffect::choose(const FieldEffects& effects, int wave,
                                                           const std::vector<_BattleCharaData>& members,
                                                           const std::optional<ActiveFieldEffect>& before)
{
    const auto found = effects.find(static_cast<int8_t>(wave + 1));
    // The old effect goes back whole, its isNew flag as the caller left it; one built below starts
    // as new.
    if (found == effects.end()) return before;
    const FieldEffectEachWaveSet& set = found->second;
    ActiveFieldEffect effect{.view = set.view, .values = std::vector<FieldEffectValue>(members.size())};
    for (const auto& [kind, number] : set.all_effect) foldForAll(effect, kind, number);
    eachRule(set.ambient_effect, [&](int8_t kind, float number, auto fit) {
        if (std::ranges::any_of(members, fit)) foldForAll(effect, kind, number);
    });
    eachRule(set.effect, [&](int8_t kind, float number, auto fit) {
        // values[i] belongs to members[i]. The fit is tested first because isForParty() already
        // changes the gauge when asked. Two members who fit a rush rule of 1.5 bring an untouched
        // gauge to 1.5 and then 2.25.
        for (size_t i = 0; i < members.size(); ++i)
            if (fit(members[i]) && !isForParty(effect, kind, number))
                fold(effect, effect.values[i], kind, number);
    });
    return effect;
}
