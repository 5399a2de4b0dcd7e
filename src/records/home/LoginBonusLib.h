#pragma once

#include "records/RecordFile.h"

// What a day of the login calendar gives.
struct _LoginBonusData {
    int32_t pri_id = 0;
    int8_t kind = 0;
    int32_t num = 0;
    // From 1 to 7.
    int8_t day = 0;
};

template <>
inline constexpr auto fieldsOf<_LoginBonusData> = fields(FIELDS(_LoginBonusData, pri_id, kind, num, day));

namespace LoginBonusLib {

bool writeData(const Dictionary& days);
// In the order of the days.
std::vector<_LoginBonusData> readAllData();

}  // namespace LoginBonusLib
