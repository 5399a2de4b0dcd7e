#pragma once

#include "records/RecordFile.h"

// A campaign run together with another brand. Its texts have "#n" between their lines.
struct _CollaboData {
    int32_t collabo_id = 0;
    std::string name;
    std::string campaign_wording1, campaign_wording2, serial_wording;
    // The event that goes with it: the name of its banner, and its notice.
    std::string event_banner_path;
    uint32_t event_info_id = 0;
    std::string event_wording, period_wording;
    std::string android_url, ios_url;
    // The player's own.
    std::string serial_code;
};

template <>
inline constexpr auto fieldsOf<_CollaboData> = fields(FIELDS(
    _CollaboData, collabo_id, name, campaign_wording1, campaign_wording2, serial_wording, event_banner_path,
    event_info_id, event_wording, period_wording, android_url, ios_url, serial_code));

// The one that the player has opened last.
namespace CollaboLib {

bool writeCollaboData(const Dictionary& collabo);
_CollaboData readCollaboData();
std::string getPresentImgFullPath(int collaboId);
std::string getButtonImgFullPath(int collaboId);

}  // namespace CollaboLib
