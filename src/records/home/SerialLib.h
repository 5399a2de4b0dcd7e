#pragma once

#include "records/RecordFile.h"

// A campaign that takes serial codes.
struct _SerialData {
    int32_t serial_id = 0;
    uint32_t sort_id = 0;
    std::string name;
    // Shown as the server wrote it.
    std::string entry_end_date;
    std::string present_title, present_msg;
};

template <>
inline constexpr auto fieldsOf<_SerialData> = fields(FIELDS(_SerialData, serial_id, sort_id, name,
                                                            entry_end_date, present_title, present_msg));

namespace SerialLib {

bool writeData(const Dictionary& campaigns);
// Highest first.
std::vector<_SerialData> sortReadAllSerialData();

}  // namespace SerialLib
