/*
 * Stores login campaigns and rebuilds their presents on reading. The record fills contents with
 * one text; readAllData cuts it at commas into presents, and setContent cuts each of these at
 * colons into fields.
 */
#include "records/home/LoginCampaignLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "core/Str.h"

namespace {

constexpr RecordFile campaignFile{"LoginCampaignMaster.plist"};

// "kind:id:number:stamp:name:tribe:attribute:rarity"; what is missing at the end is 0.
_LoginCampaignContent setContent(const std::string& text)
{
    std::vector<std::string> pieces = Str::split(text, ":");
    // Pads a short text so that the indexes up to 7 exist: "1:20:3" leaves pieces 3 to 7 empty.
    // Pieces after the eighth are dropped.
    pieces.resize(8);
    _LoginCampaignContent content;
    content.kind = toNumber(pieces[0]);
    content.pri_id = toNumber(pieces[1]);
    content.num = toNumber(pieces[2]);
    content.stamp_id = toNumber(pieces[3]);
    content.name = pieces[4];
    content.tribe_id = toNumber(pieces[5]);
    content.attr_id = toNumber(pieces[6]);
    content.rare_id = toNumber(pieces[7]);
    return content;
}

}  // namespace

namespace LoginCampaignLib {

bool writeData(const Dictionary& campaigns) { return campaignFile.writeOrEmpty(campaigns); }

std::vector<_LoginCampaignData> readAllData()
{
    std::vector<_LoginCampaignData> campaigns = readKeys<_LoginCampaignData>(campaignFile.read());
    for (_LoginCampaignData& campaign : campaigns) {
        // Keeps the list of a campaign without presents empty, whatever split returns for an empty
        // text.
        if (campaign.contents.empty()) continue;
        for (const std::string& text : Str::split(campaign.contents, ","))
            campaign.campaign_content.push_back(setContent(text));
    }
    return campaigns;
}

std::string getBannerFullPath(uint8_t banner_id)
{
    return assetPath(define().DEF_IMG_LOGIN_CAMPAIGN_BANNER_PATH, banner_id);
}

}  // namespace LoginCampaignLib
