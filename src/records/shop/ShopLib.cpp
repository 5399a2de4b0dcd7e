/*
 * Stores four lists of packs and the payment campaign, each in a plist of its own, and turns them
 * back into records. Nothing is held in memory here, so a read method goes back to its file.
 * Sorting and searching work on a list that the caller passes in, and the path helpers fill an id
 * into a pattern from the definitions.
 */
#include "records/shop/ShopLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Time.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile healFile{"ShopHealData.plist"};
constexpr RecordFile revivalFile{"ShopRevivalData.plist"};
constexpr RecordFile timeFile{"ShopTimeData.plist"};
constexpr RecordFile ticketFile{"ShopGachaTicketData.plist"};
constexpr RecordFile bonusFile{"ShopPaymentBonusData.plist"};

}  // namespace

namespace ShopLib {

bool writeHealData(const Dictionary& packs) { return healFile.writeOrEmpty(packs); }
bool writeRevivalData(const Dictionary& packs) { return revivalFile.writeOrEmpty(packs); }
bool writeTimeData(const Dictionary& packs) { return timeFile.writeOrEmpty(packs); }
bool writeGachaTicketData(const Dictionary& packs) { return ticketFile.writeOrEmpty(packs); }
std::vector<_ShopItemData> readHealData() { return readList<_ShopItemData>(healFile.read()); }
std::vector<_ShopItemData> readRevivalData() { return readList<_ShopItemData>(revivalFile.read()); }
std::vector<_ShopItemData> readTimeData() { return readList<_ShopItemData>(timeFile.read()); }
std::vector<_ShopItemData> readGachaTicketData() { return readList<_ShopItemData>(ticketFile.read()); }

// Works on its own copy, or on the list moved into it. A place that getBaseShopId found before the
// sort need not hold after it.
std::vector<_ShopItemData> sortItemData(std::vector<_ShopItemData> packs)
{
    return sorted(std::move(packs), &_ShopItemData::sort_id, Order::Ascending);
}

int getBaseShopId(const std::vector<_ShopItemData>& packs, int32_t item_id)
{
    // The first match counts. With ten of item 5, one of item 5 and one of item 7 in the list,
    // item 5 gives 1, and item 9 gives -1, which must be ruled out before it serves as an index.
    auto pack = std::find_if(packs.begin(), packs.end(), [item_id](const _ShopItemData& one) {
        return one.item_id == item_id && one.num == 1;
    });
    return pack == packs.end() ? -1 : static_cast<int>(pack - packs.begin());
}

bool writePaymentBonusData(const Dictionary& campaign) { return bonusFile.writeOrEmpty(campaign); }
bool dropPaymentBonusData() { return bonusFile.drop(); }
_ShopPaymentBonusData readPaymentBonusData() { return readRecord<_ShopPaymentBonusData>(bonusFile.read()); }
bool isPaymentBonusTime(int64_t start_date, int64_t end_date)
{
    return Time::isBetween(start_date, end_date);
}

std::string getTicketNameFullPath(int32_t item_id)
{
    return assetPath(define().DEF_IMG_SHOP_GACHA_TICKET_NAME_PATH, item_id);
}
std::string getTicketIconFullPath(int32_t item_id)
{
    return assetPath(define().DEF_IMG_SHOP_GACHA_TICKET_ICON_PATH, item_id);
}
std::string getPaymentBonusBannerFullPath(int32_t bnr_id)
{
    return assetPath(define().DEF_IMG_SHOP_PAYMENT_BONUS_BANNER_PATH, bnr_id);
}

}  // namespace ShopLib
