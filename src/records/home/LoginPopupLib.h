#pragma once

#include "records/RecordFile.h"

// A notice that meets the player on the home screen.
struct _LoginPopupData {
    int32_t popup_id = 0;
    int32_t sort_id = 0;
    int32_t img_id = 0;
    // What a tap on its picture opens, from 1 to 8, and the notice it opens.
    int8_t scene_no = 0;
    int32_t info_no = 0;
    int32_t gacha_id = 0;
    // "#n" is a line break.
    std::string detail;
    int64_t start_time = 0;
    int64_t end_time = 0;
};

template <>
inline constexpr auto fieldsOf<_LoginPopupData> = fields(FIELDS(_LoginPopupData, popup_id, sort_id, img_id,
                                                                scene_no, info_no, gacha_id, detail,
                                                                start_time, end_time));

namespace LoginPopupLib {

bool writeData(const Dictionary& popups);
std::vector<_LoginPopupData> readAllData();

// Whether to show a pop-up: false on the day on which the player has hidden it.
bool readHideFlg(int32_t popup_id);
// Hides it for the rest of the day.
bool writeHideFlg(int32_t popup_id);

std::string getLoginPopupImgPath(int32_t img_id);

}  // namespace LoginPopupLib
