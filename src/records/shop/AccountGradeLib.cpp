/*
 * Keeps the player's grade, the next grade, the grade a battle began with and the outcome of a
 * purchase in four files, and writes perk numbers as text. writeBattleBeforeGrade copies the grade
 * file as it stands, so it has to run before writeData brings a grade that the battle must not use
 * yet. The outcome of a purchase can be read repeatedly until dropSettlementAfterData removes it.
 */
#include "records/shop/AccountGradeLib.h"

#include "core/DefineLib.h"

namespace {

constexpr RecordFile gradeFile{"AccountGrade.plist"};
constexpr RecordFile nextFile{"NextAccountGrade.plist"};
constexpr RecordFile battleFile{"AccountGradeBefore.plist"};
constexpr RecordFile purchaseFile{"AccountGradeSettlementAfter.plist"};

}  // namespace

namespace AccountGradeLib {

bool writeData(const Dictionary& grade) { return gradeFile.write(grade); }
AccountGradeData readSetData() { return readRecord<AccountGradeData>(gradeFile.read()); }
bool writeNextData(const Dictionary& grade) { return nextFile.write(grade); }
AccountGradeData readSetNextData() { return readRecord<AccountGradeData>(nextFile.read()); }

bool writeBattleBeforeGrade()
{
    Dictionary grade = gradeFile.read();
    // Without a stored grade the old copy has to go, or the battle would use the perks of an
    // earlier one.
    return grade.exists() ? battleFile.write(grade) : battleFile.drop();
}
AccountGradeData readSetBattleBeforeGrade() { return readRecord<AccountGradeData>(battleFile.read()); }

bool writeSettlementAfterDataFromDLData(const Dictionary& reply)
{
    Dictionary part;
    // Only these keys are kept from the reply, and one that it lacks is left out of the file as
    // well.
    for (const char* key : {"update_grade", "first_campaign", "first_campaign_data"})
        if (const Value* value = reply.find(key)) part.set(key, *value);
    return purchaseFile.write(part);
}

SettlementAfterData readSetSettlementAfterData()
{
    Dictionary part = purchaseFile.read();
    SettlementAfterData after{part.number("update_grade") > 0, part.number("first_campaign") > 0};
    // The rewards are read only when the flag is set; otherwise the list stays empty.
    if (after.first_campaign)
        after.first_campaign_data = RewardLib::setAllDataVector(part.dictionary("first_campaign_data"));
    return after;
}
bool dropSettlementAfterData() { return purchaseFile.drop(); }

std::string getEffectNumStr(int8_t kind, float value)
{
    if (value == 0) return "";
    if (kind == define().DEF_ACCOUNT_GRADE_EFFECT_EXPLORE_TIME) return toText(int64_t(value));
    // The text is fixed: any value other than 0 reads as 3.
    if (kind == define().DEF_ACCOUNT_GRADE_EFFECT_BATTLE_SPEED) return "3";
    // The other kinds hold fractions that are shown as percentages: 0.25 gives "25". The cast cuts
    // what is left over, so 0.125 gives "12".
    return toText(int64_t(value * 100.0f));
}

}  // namespace AccountGradeLib
