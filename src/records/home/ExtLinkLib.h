/*
 * Describes a recommended site and declares how the list of them is stored and read.
 */
#pragma once

#include "records/RecordFile.h"

// A recommended site.
struct _ExtLinkData {
    uint16_t ext_link_id = 0;
    // The site with the largest number comes first.
    uint16_t sort_id = 0;
    std::string name, detail, url;
    // Outside these two times the site stays in the record, but readAllData leaves it out.
    int64_t start_date = 0;
    int64_t end_date = 0;
};

template <>
inline constexpr auto fieldsOf<_ExtLinkData> = fields(FIELDS(_ExtLinkData, ext_link_id, sort_id, name, detail,
                                                             url, start_date, end_date));

namespace ExtLinkLib {

bool writeExtLinkData(const Dictionary& links);
// The sites of now, highest first.
std::vector<_ExtLinkData> readAllData();

}  // namespace ExtLinkLib
