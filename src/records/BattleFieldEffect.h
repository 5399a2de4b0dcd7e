#pragma once

#include <optional>

#include "records/BattleData.h"

// What one rule of a field effect does, and whom it is about.
struct FieldEffectKey {
    // A DEF_FIELD_EFFECT_ and a DEF_TARGET_ value.
    int8_t kind = 0;
    int8_t target = 0;
    // The attribute, rarity, tribe, sex, age or character. Of ages there may be two, with a colon between.
    std::string value;
    // 1 for up to an age, 2 from an age on, 3 between two.
    int8_t ageMode = 0;

    auto operator<=>(const FieldEffectKey&) const = default;
};

// A rule as the player reads it.
struct FieldEffectViewData {
    std::string name;
    // It harms the party.
    bool minus = false;
};

template <>
inline constexpr auto fieldsOf<FieldEffectViewData> = fields(FIELDS(FieldEffectViewData, name, minus));

// The rules of one wave: for the whole party, for the whole party when one member fits, and for those who
// fit.
struct FieldEffectEachWaveSet {
    std::vector<FieldEffectViewData> view;
    std::map<int8_t, float> all;
    std::map<FieldEffectKey, float> ambient, each;
};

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

FieldEffects setData(const Dictionary& waves);
Dictionary dicSetData(const FieldEffects& effects);

// The effect of a wave, counted from 0. Without one of its own, that of the wave before stays in force.
std::optional<ActiveFieldEffect> choose(const FieldEffects& effects, int wave,
                                        const std::vector<_BattleCharaData>& members,
                                        const std::optional<ActiveFieldEffect>& before);

}  // namespace BattleFieldEffect
