#pragma once

#include <optional>

#include "core/Fields.h"

struct _BattleCharaData;

// A rule as the player reads it.
struct FieldEffectViewData {
    std::string name;
    // It harms the party.
    bool minus = false;
};

template <>
inline constexpr auto fieldsOf<FieldEffectViewData> = fields(FIELDS(FieldEffectViewData, name, minus));

// What is changed and by how much, by the kind of the effect, the kind of the target and the target: an
// attribute, a rarity, a tribe, a sex, an age or a character. "20;1" is an age of up to 20, "20;2" one from
// 20 on, "18:25;3" one between the two.
using FieldEffectRules = std::map<int8_t, std::map<int8_t, std::map<std::string, float>>>;

// The rules of one wave: for the whole party, for the whole party when one member fits, and for those who
// fit.
struct FieldEffectEachWaveSet {
    std::vector<FieldEffectViewData> view;
    std::map<int8_t, float> all_effect;
    FieldEffectRules ambient_effect, effect;
};

template <>
inline constexpr auto fieldsOf<FieldEffectEachWaveSet> = fields(FIELDS(FieldEffectEachWaveSet, view,
                                                                       all_effect, ambient_effect, effect));

// By the number of the wave, from 1 on.
using FieldEffects = std::map<int8_t, FieldEffectEachWaveSet>;

// What the rules make of one member. Of factors 0 means none.
struct FieldEffectValue {
    float givenDamage = 0, receivedDamage = 0;
    float healAmount = 0;
    float skillGauge = 0, skillStrength = 0;
    float continuousHeal = 0, continuousDamage = 0;
    bool healSealed = false, skillSealed = false;
    // Attack and hit points change places.
    bool isSwapped = false;
};

// The effect in force.
struct ActiveFieldEffect {
    std::vector<FieldEffectViewData> view;
    // One for each member.
    std::vector<FieldEffectValue> values;
    float rushGauge = 0;
    bool rushSealed = false;
    // It has not been announced yet.
    bool isNew = true;
};

namespace BattleFieldEffect {

// The effect of a wave, counted from 0. Without one of its own, that of the wave before stays in force.
std::optional<ActiveFieldEffect> choose(const FieldEffects& effects, int wave,
                                        const std::vector<_BattleCharaData>& members,
                                        const std::optional<ActiveFieldEffect>& before);

}  // namespace BattleFieldEffect
