#pragma once

#include "records/RecordFile.h"

// A gift that waits for the player, or one that was accepted.
struct _PresentData {
    uint32_t u_id = 0;
    uint32_t pri_id = 0;
    int8_t kind = 0;
    uint8_t lv = 0;
    int32_t num = 0;
    std::string title;
    std::string msg;
    // When it came or was accepted.
    int64_t make_date = 0;
    // Until when it can be accepted; below 1 for ever.
    int64_t delete_date = 0;
    int8_t attr_id = 0;
    int8_t tribe_id = 0;
    int8_t rare_id = 0;
};

template <>
inline constexpr auto fieldsOf<_PresentData> = fields(FIELDS(_PresentData, u_id, pri_id, kind, lv, num, title,
                                                             msg, make_date, delete_date, attr_id, tribe_id,
                                                             rare_id));

using _PresentLogsData = _PresentData;

// The gift box. Lists begin with the newest.
namespace PresentBoxLib {

bool writeData(const Dictionary& gifts);
std::vector<_PresentData> readAllData();

}  // namespace PresentBoxLib

// The gifts accepted lately.
namespace PresentBoxLogsLib {

bool writeData(const Dictionary& gifts);
std::vector<_PresentLogsData> readAllData();

}  // namespace PresentBoxLogsLib
