/*
 * Reads the field effects of each wave from the reply, writes them back in the same layout, and
 * works out what they mean for the members of a party. In choose, the rules of a wave are folded
 * into a new effect in three steps: those for all, those that one fitting member brings to all,
 * and those for fitting members alone. Most numbers end up in the values of a member, while the
 * gauge and the seal of the rush belong to the effect as a whole.
 */
#include "records/BattleFieldEffect.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Str.h"
#include "engine/Fill.h"

namespace {

using Rules = std::map<FieldEffectKey, float>;

// The reply lays them in each other: kind, target, value, which an age's mode may follow.
Rules readRules(const Dictionary& kinds)
{
    Rules rules;
    for (const auto& [kind, targets] : kinds) {
        // Entries that are not nested as expected are passed over, here and one level further in.
        if (!targets.dictionary()) continue;
        for (const auto& [target, values] : *targets.dictionary()) {
            if (!values.dictionary()) continue;
            for (const auto& [value, number] : *values.dictionary()) {
                // "20;1" becomes the value "20" with age mode 1; a plain "20" leaves the mode as
                // it is by default.
                const auto parts = Str::split(value, ";");
                FieldEffectKey key{static_cast<int8_t>(toNumber(kind)), static_cast<int8_t>(toNumber(target)),
                                   parts[0]};
                if (parts.size() > 1) key.ageMode = static_cast<int8_t>(toNumber(parts[1]));
                if (number.text()) rules[key] = static_cast<float>(toReal(*number.text()));
            }
        }
    }
    return rules;
}

Dictionary writeRules(const Rules& rules)
{
    Dictionary kinds;
    for (const auto& [key, number] : rules) {
        const std::string kind = toText(int64_t{key.kind}), target = toText(int64_t{key.target});
        // Both inner levels are fetched, extended and set again from the inside out, so that rules
        // with the same kind and target share their dictionaries. A level that is not there yet
        // starts empty.
        Dictionary targets = kinds.dictionary(kind), values = targets.dictionary(target);
        if (!targets.exists()) targets = {};
        if (!values.exists()) values = {};
        // Joins what readRules has split: value "20" and mode 1 give "20;1" again, and mode 0 adds
        // nothing.
        values.set(key.ageMode ? fill("%s;%d", key.value, key.ageMode) : key.value, number);
        targets.set(target, values);
        kinds.set(kind, targets);
    }
    return kinds;
}

bool isOfAge(int32_t age, const FieldEffectKey& key)
{
    enum Mode { UpTo = 1, From = 2, Between = 3 };
    const auto bound = toNumber(key.value);
    switch (key.ageMode) {
        case UpTo:
            // An unknown age is -1 and would otherwise count as young enough.
            return age >= 0 && age <= bound;
        case From:
            return age >= bound;
        case Between: {
            // Here the value holds two bounds, both included: "10:20" fits 10 and 20 but not 21.
            // Anything but two parts fits nobody.
            const auto bounds = Str::split(key.value, ":");
            return bounds.size() == 2 && age >= toNumber(bounds[0]) && age <= toNumber(bounds[1]);
        }
        default:
            // Without a mode the age has to be exactly this one.
            return age == bound;
    }
}

bool fits(const _BattleCharaData& member, const FieldEffectKey& key)
{
    const _Define& d = define();
    if (key.target == d.DEF_TARGET_AGE) return isOfAge(member.age, key);
    // Compared as text, so the value has to be written as toText writes it: "3" fits an attr_id of
    // 3, "03" does not.
    const std::pair<int8_t, int64_t> targets[] = {{d.DEF_TARGET_ATTR, member.attr_id},
                                                  {d.DEF_TARGET_RARE, member.rare_id},
                                                  {d.DEF_TARGET_TRIBE, member.tribe_id},
                                                  {d.DEF_TARGET_SEX, member.sex},
                                                  {d.DEF_TARGET_ID, member.chara_id}};
    for (const auto& [target, own] : targets)
        if (target == key.target) return key.value == toText(own);
    // A target that is not in the table fits everybody if it comes without a value, and nobody
    // otherwise.
    return key.value.empty();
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
    // The last of these belongs to the effect and not to the member: a rule that fits one member
    // decides it for the whole party.
    const std::pair<int8_t, bool*> flags[] = {{d.DEF_FIELD_EFFECT_HEAL_SEALED, &member.healSealed},
                                              {d.DEF_FIELD_EFFECT_ACT_SKILL_SEALED, &member.skillSealed},
                                              {d.DEF_FIELD_EFFECT_HP_AT_CHANGE, &member.isSwapped},
                                              {d.DEF_FIELD_EFFECT_RUSH_SEALED, &effect.rushSealed}};
    // A factor that is not above 0 counts as not set, and the first number takes its place instead
    // of being multiplied to 0. From 0, the numbers 1.5 and 2 give 3.
    for (const auto& [own, factor] : factors)
        if (own == kind) *factor = *factor > 0 ? *factor * number : number;
    for (const auto& [own, sum] : sums)
        if (own == kind) *sum += number;
    // Flags do not gather: the last number decides, so a later 0 lifts what an earlier rule has
    // set.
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
    // Leaves before the loop, so that the gauge takes the number once and not once for each
    // member.
    if (isForParty(effect, kind, number)) return;
    for (FieldEffectValue& member : effect.values) fold(effect, member, kind, number);
}

}  // namespace

FieldEffects BattleFieldEffect::setData(const Dictionary& waves)
{
    FieldEffects effects;
    for (const auto& [number, value] : waves) {
        const Dictionary& wave = value.dictionary() ? *value.dictionary() : Dictionary::none();
        // The entry is made even when the wave holds no dictionary. Such a wave has no rules, but
        // choose still finds it and ends the effect before it.
        FieldEffectEachWaveSet& set = effects[static_cast<int8_t>(toNumber(number))];
        set.view = readList<FieldEffectViewData>(wave.dictionary("view"));
        set.all = readMap<std::map<int8_t, float>>(wave.dictionary("all_effect"));
        set.ambient = readRules(wave.dictionary("ambient_effect"));
        set.each = readRules(wave.dictionary("effect"));
    }
    return effects;
}

Dictionary BattleFieldEffect::dicSetData(const FieldEffects& effects)
{
    Dictionary waves;
    // The names have to be the same as in setData, which reads them back.
    for (const auto& [number, set] : effects)
        waves.set(toText(int64_t{number}), Dictionary{{"view", writeList(set.view)},
                                                      {"all_effect", writeMap(set.all)},
                                                      {"ambient_effect", writeRules(set.ambient)},
                                                      {"effect", writeRules(set.each)}});
    return waves;
}

std::optional<ActiveFieldEffect> BattleFieldEffect::choose(const FieldEffects& effects, int wave,
                                                           const std::vector<_BattleCharaData>& members,
                                                           const std::optional<ActiveFieldEffect>& before)
{
    // The caller counts waves from 0, the reply from 1: wave 0 looks for key 1.
    const auto found = effects.find(static_cast<int8_t>(wave + 1));
    // A wave without an entry keeps the effect that is already there, or none if there was none.
    if (found == effects.end()) return before;
    const FieldEffectEachWaveSet& set = found->second;
    // Starts afresh with one value for each member, in their order; nothing of the effect before
    // is carried over.
    ActiveFieldEffect effect{.view = set.view, .values = std::vector<FieldEffectValue>(members.size())};
    for (const auto& [kind, number] : set.all) foldForAll(effect, kind, number);
    // One fitting member is enough, and several do not make it stronger: the rule is folded once
    // for all. Without members it does nothing.
    for (const auto& [key, number] : set.ambient)
        if (std::ranges::any_of(members, [&key = key](const auto& member) { return fits(member, key); }))
            foldForAll(effect, key.kind, number);
    // Fitting is tested first, because isForParty already changes the effect; a rule for the rush
    // that fits nobody must leave it alone.
    for (const auto& [key, number] : set.each)
        for (size_t i = 0; i < members.size(); ++i)
            if (fits(members[i], key) && !isForParty(effect, key.kind, number))
                fold(effect, effect.values[i], key.kind, number);
    return effect;
}
