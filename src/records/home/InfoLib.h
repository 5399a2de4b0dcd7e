#pragma once

#include "records/RecordFile.h"

// A banner of the home screen.
struct _InfoBannerData {
    int16_t myp_bnr_id = 0;
    int16_t sort_id = 0;
    std::string img_path;
    // What a tap opens, from 1 to 9, and the notice, collaboration or draw it is about.
    uint8_t scene_no = 0;
    int32_t info_no = 0;
    int32_t gacha_id = 0;
    int64_t start_date = 0;
    int64_t end_date = 0;
};

template <>
inline constexpr auto fieldsOf<_InfoBannerData> = fields(FIELDS(_InfoBannerData, myp_bnr_id, sort_id,
                                                                img_path, scene_no, info_no, gacha_id,
                                                                start_date, end_date));

namespace InfoLib {

bool writeBannerData(const Dictionary& banners);
// The banners of now, in their order.
std::vector<_InfoBannerData> readAllData();
std::string getBanner(const _InfoBannerData& banner);

}  // namespace InfoLib
