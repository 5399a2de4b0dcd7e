/*
 * Fills the shared route table with functions that open the screens of this folder, so that other
 * code can reach them through routes() without their headers. Entries that need no home layer
 * build a new scene at each call. The openers for the login bonus and the campaign stand here
 * because they first read their records and choose what to show, and they also clear flags in
 * share().
 */
#include "social/SocialRoutes.h"

#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Str.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "records/home/CampaignLib.h"
#include "records/home/LoginBonusLib.h"
#include "social/FriendScreens.h"
#include "social/InvitationScene.h"
#include "social/LoginBonusScene.h"
#include "social/LoginCampaignScene.h"
#include "social/LoginPopupScene.h"
#include "social/MissionScenes.h"
#include "social/PresentBoxScene.h"
#include "ui/popups/Popup.h"
#include "ui/thumbnails/RewardThum.h"

namespace {

// Without a calendar the campaigns come at once.
RefPtr<Scene> openLoginBonus(Layer& home)
{
    // The calendar branch leaves loginActionFlg as it is; only the way straight to the campaigns
    // clears it here.
    if (!LoginBonusLib::readAllData().empty()) return StillScene::over(home, make<LoginBonusScene>());
    share().loginActionFlg = false;
    return LoginCampaignScene::open(home);
}

std::string makePeriod(const _CampaignData& campaign)
{
    const auto date = [](int64_t seconds) {
        const std::tm time = Time::local(seconds);
        // tm_mon counts from zero, hence the added one: month 3, day 5, 9 hours and 7 minutes give
        // "4/5 09:07".
        return fill("%d/%d %02d:%02d", time.tm_mon + 1, time.tm_mday, time.tm_hour, time.tm_min);
    };
    return "期間:" + date(campaign.start_date) + "〜" + date(campaign.end_date);
}

// What it is about, how long it runs, and what it gives: a single thing is shown, several are listed.
RefPtr<Scene> openCampaign(Layer& home)
{
    // Cleared before the text is looked at, so a campaign with nothing to say does not leave the
    // flag set.
    share().campaignFlg = false;
    const _CampaignData campaign = CampaignLib::readData();
    // Null means that there is nothing to show, and the caller must expect it. A title or a
    // message alone is enough for a popup.
    if (campaign.popup_title.empty() && campaign.popup_msg.empty()) return nullptr;
    std::vector<Block> lines;
    for (const std::string& line : Str::split(campaign.popup_msg, "#n")) lines.emplace_back(line, 12);
    lines.emplace_back(makePeriod(campaign), 10, Red);
    const auto presents = CampaignItemLib::readAllData();
    // Exactly one present gets the picture row. An empty list takes the other branch and adds no
    // line at all.
    if (presents.size() == 1) {
        // If no picture can be made for the present, its whole row is left out, number included.
        if (auto thumbnail = RewardLib::makeRewardThum(presents.front()))
            lines.emplace_back(sideBySide({std::move(thumbnail), makeText("×", 16, Black),
                                           makeText(std::to_string(presents.front().num), 16, Black)},
                                          12));
    } else {
        for (const _CampaignItemData& present : presents)
            lines.emplace_back(fill("%s  ✕　%d", present.name, present.num), 10);
    }
    return popupOver(home,
                     {.frame = PopupLib::makeTitledFrame(campaign.popup_title), .lines = std::move(lines)});
}

}  // namespace

void fillSocialRoutes()
{
    routes().friends = openFriends;
    routes().friendRequest = offerFriendship;
    routes().friendInvitation = [] { return Scene::with(make<InvitationScene>()); };
    routes().presentBox = [] { return Scene::with(make<PresentBoxScene>()); };
    routes().mission = [] { return Scene::with(make<MissionScene>()); };
    routes().loginBonus = openLoginBonus;
    routes().loginPopups = LoginPopupScene::open;
    routes().campaign = openCampaign;
}
