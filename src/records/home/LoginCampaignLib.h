#pragma once

#include "records/things/RewardLib.h"

// The present of one day, and its stamp.
struct _LoginCampaignContent : _NamedRewardData {
    int32_t stamp_id = 0;
};

// A campaign with a present for each day of logging in.
struct _LoginCampaignData {
    uint8_t banner_id = 0;
    // The day reached today, from 1 on.
    int32_t day = 0;
    // The presents as one text, and taken apart.
    std::string contents;
    std::vector<_LoginCampaignContent> campaign_content;
};

template <>
inline constexpr auto fieldsOf<_LoginCampaignData> = fields(FIELDS(_LoginCampaignData, banner_id, day),
                                                            field("campaign_content",
                                                                  &_LoginCampaignData::contents));

namespace LoginCampaignLib {

bool writeData(const Dictionary& campaigns);
std::vector<_LoginCampaignData> readAllData();
std::string getBannerFullPath(uint8_t banner_id);

}  // namespace LoginCampaignLib
