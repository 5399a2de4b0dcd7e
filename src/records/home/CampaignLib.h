#pragma once

#include "records/things/RewardLib.h"

// A campaign that is announced, or the bonus for clearing a stage.
struct _CampaignData {
    int32_t campaign_id = 0;
    std::string popup_title;
    // "#n" is a line break.
    std::string popup_msg;
    std::string present_title;
    std::string present_msg;
    std::string item_list;
    int64_t start_date = 0;
    int64_t end_date = 0;
};

template <>
inline constexpr auto fieldsOf<_CampaignData> = fields(FIELDS(_CampaignData, campaign_id, popup_title,
                                                              popup_msg, present_title, present_msg,
                                                              item_list, start_date, end_date));

using _CampaignItemData = _NamedRewardData;
using _ClearBonusData = _CampaignData;
using _ClearBonusItemData = _CampaignItemData;

namespace CampaignLib {

bool writeData(const Dictionary& campaigns);
// The one that is announced.
_CampaignData readData();

}  // namespace CampaignLib

// Its presents.
namespace CampaignItemLib {

bool writeData(const Dictionary& presents);
std::vector<_CampaignItemData> readAllData();

}  // namespace CampaignItemLib

namespace ClearBonusCampaignLib {

bool writeData(const Dictionary& bonuses);
std::vector<_ClearBonusData> readAllData();

}  // namespace ClearBonusCampaignLib

namespace ClearBonusItemLib {

bool writeData(const Dictionary& presents);
std::vector<_ClearBonusItemData> readAllData();

}  // namespace ClearBonusItemLib
