#pragma once

#include <map>

#include "records/things/RewardLib.h"

// A perk of a grade: its text before and after its number.
struct AccountGradeEffect {
    std::string name_front;
    std::string name_back;
    float name_param = 0;
    // What the rules reckon with.
    int16_t param = 0;
};

template <>
inline constexpr auto fieldsOf<AccountGradeEffect> = fields(FIELDS(AccountGradeEffect, name_front, name_back,
                                                                   name_param, param));

// The rank that a player has by all purchases of premium currency.
struct AccountGradeData {
    std::string name;
    // By DEF_ACCOUNT_GRADE_EFFECT_...
    std::map<int8_t, AccountGradeEffect> effect;
    int32_t all_payment = 0;
};

template <>
inline constexpr auto fieldsOf<AccountGradeData> = fields(FIELDS(AccountGradeData, name, effect,
                                                                 all_payment));

// What a purchase has brought besides the currency.
struct SettlementAfterData {
    bool update_grade = false;
    // The reward of the first purchase.
    bool first_campaign = false;
    std::vector<RewardData> first_campaign_data;
};

namespace AccountGradeLib {

bool writeData(const Dictionary& grade);
AccountGradeData readSetData();
bool writeNextData(const Dictionary& grade);
AccountGradeData readSetNextData();

// A battle keeps the perks with which it began.
bool writeBattleBeforeGrade();
AccountGradeData readSetBattleBeforeGrade();

// Takes its part out of the whole reply to a purchase.
bool writeSettlementAfterDataFromDLData(const Dictionary& reply);
SettlementAfterData readSetSettlementAfterData();
bool dropSettlementAfterData();

// The number of a perk as the player reads it; empty for 0.
std::string getEffectNumStr(int8_t kind, float value);

}  // namespace AccountGradeLib
