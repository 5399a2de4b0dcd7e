#pragma once

#include "records/RecordFile.h"

// Items sold together for premium currency.
struct _ShopItemData {
    int32_t item_id = 0;
    int8_t sort_id = 0;
    std::string name;
    int8_t num = 0;
    int32_t price = 0;
    // How many of them are free.
    int8_t profit = 0;
    // The pack that the page recommends, and its banner.
    int8_t bargain = 0;
    int8_t bargain_id = 0;
    // The pack it is made from.
    int32_t base_id = 0;
};

template <>
inline constexpr auto fieldsOf<_ShopItemData> = fields(FIELDS(_ShopItemData, item_id, sort_id, name, num,
                                                              price, profit, bargain, bargain_id, base_id));

// The campaign that rewards what the player has bought in all. Without one, campaign_id is 0.
struct _ShopPaymentBonusData {
    int32_t campaign_id = 0;
    int32_t bnr_id = 0;
    // The notice that explains it.
    int32_t info_id = 0;
    // "#n" is a line break.
    std::string detail;
    int64_t start_date = 0;
    int64_t end_date = 0;
    // Premium currency bought so far, and at which the next reward comes; below 1 all have been given.
    int32_t point_now = 0;
    int32_t point_next = 0;
    int8_t reward_kind = 0;
    int32_t reward_pri_id = 0;
    int32_t reward_num = 0;
    std::string reward_name;
    int8_t reward_attr_id = 0;
    int8_t reward_tribe_id = 0;
    int8_t reward_rare_id = 0;
};

template <>
inline constexpr auto fieldsOf<_ShopPaymentBonusData> = fields(FIELDS(
    _ShopPaymentBonusData, campaign_id, bnr_id, info_id, detail, start_date, end_date, point_now, point_next,
    reward_kind, reward_pri_id, reward_num, reward_name, reward_attr_id, reward_tribe_id, reward_rare_id));

namespace ShopLib {

// Stamina heals, revives, time for expeditions, and tickets for draws.
bool writeHealData(const Dictionary& packs);
bool writeRevivalData(const Dictionary& packs);
bool writeTimeData(const Dictionary& packs);
bool writeGachaTicketData(const Dictionary& packs);
std::vector<_ShopItemData> readHealData();
std::vector<_ShopItemData> readRevivalData();
std::vector<_ShopItemData> readTimeData();
std::vector<_ShopItemData> readGachaTicketData();
std::vector<_ShopItemData> sortItemData(std::vector<_ShopItemData> packs);
// The place of the pack with a single one of the item; -1 when there is none.
int getBaseShopId(const std::vector<_ShopItemData>& packs, int32_t item_id);

bool writePaymentBonusData(const Dictionary& campaign);
bool dropPaymentBonusData();
_ShopPaymentBonusData readPaymentBonusData();
bool isPaymentBonusTime(int64_t start_date, int64_t end_date);

std::string getTicketNameFullPath(int32_t item_id);
std::string getTicketIconFullPath(int32_t item_id);
std::string getPaymentBonusBannerFullPath(int32_t bnr_id);

}  // namespace ShopLib
