/*
 * Keeps the announced campaign and the clear bonus, with the presents of both, in four records.
 * Campaign and bonus share their types but not their files, so writing one leaves the other as it
 * was.
 */
#include "records/home/CampaignLib.h"

namespace {

constexpr RecordFile campaignFile{"CampaignMaster.plist"};
constexpr RecordFile presentFile{"CampaignItemData.plist"};
constexpr RecordFile bonusFile{"ClearBonusCampaignMaster.plist"};
constexpr RecordFile bonusPresentFile{"ClearBonusItemData.plist"};

}  // namespace

bool CampaignLib::writeData(const Dictionary& campaigns) { return campaignFile.writeOrEmpty(campaigns); }
// Takes the entry numbered 1; others in the record are not read. The dates are handed on
// unchecked, so the caller has to compare them with the time.
_CampaignData CampaignLib::readData() { return readEntry<_CampaignData>(campaignFile.read(), 1); }

bool CampaignItemLib::writeData(const Dictionary& presents) { return presentFile.writeOrEmpty(presents); }
std::vector<_CampaignItemData> CampaignItemLib::readAllData()
{
    return readKeys<_CampaignItemData>(presentFile.read());
}

bool ClearBonusCampaignLib::writeData(const Dictionary& bonuses) { return bonusFile.writeOrEmpty(bonuses); }
std::vector<_ClearBonusData> ClearBonusCampaignLib::readAllData()
{
    return readKeys<_ClearBonusData>(bonusFile.read());
}

bool ClearBonusItemLib::writeData(const Dictionary& presents)
{
    return bonusPresentFile.writeOrEmpty(presents);
}
std::vector<_ClearBonusItemData> ClearBonusItemLib::readAllData()
{
    return readKeys<_ClearBonusItemData>(bonusPresentFile.read());
}
