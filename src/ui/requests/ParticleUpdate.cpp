#include "ui/requests/ParticleUpdate.h"

#include <algorithm>
#include <iterator>

#include "core/Ads.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/data/KeyValueStore.h"
#include "engine/Director.h"

namespace {

constexpr auto PendingKey = "loginBonusPending";

void setPending(bool isPending)
{
    KeyValueStore::set(PendingKey, int64_t{isPending});
    KeyValueStore::flush();
}

}  // namespace

ParticleUpdate::ParticleUpdate() : RequestScene({.isVeiled = false, .wait = RequestLook::Wait::Nothing})
{
    std::ranges::copy_if(WebPage::all(), std::back_inserter(m_pages), &WebPage::isInSight);
}

// Nobody has one before they have signed in.
bool ParticleUpdate::isPending()
{
    return share().ownId != 0 && KeyValueStore::number(PendingKey) != 0;
}

Request ParticleUpdate::request()
{
    setPending(true);
    return {.path = "login_bonus/give.php",
            .keys = {{"file_version", UserLib::readVersion(UserLib::ParticleVersion)}},
            .parts = {"login_bonus_data", "campaign_data", "campaign_item_data", "user_present",
                      "login_campaign_data", optional("user_mission")},
            .read = [this](const Dictionary& reply) { return read(reply); },
            .skipsExisting = false,
            .checksLogin = false,
            .report = Request::Report::None};
}

bool ParticleUpdate::read(const Dictionary& reply)
{
    ShareLib& shared = share();
    shared.bonusCnt = static_cast<int8_t>(reply.number("bonus_cnt"));
    shared.campaignFlg = isTrue(reply.text("campaign_flg"));
    shared.loginActionFlg = shared.bonusCnt >= 1;
    if (shared.loginActionFlg && reply.number("local_time") == 0) return false;
    Ads::sendLoginCompleted();
    return true;
}

void ParticleUpdate::done()
{
    setPending(false);
    Director::get().pop();
}

void ParticleUpdate::giveUp()
{
    Director::get().pop();
}

RefPtr<Node> ParticleUpdate::errorPopup(int code, MenuItem::Callback buttons)
{
    hidePages();
    return RequestScene::errorPopup(code, std::move(buttons));
}

void ParticleUpdate::onEnter()
{
    for (WebPage* page : m_pages) page->show();
}

void ParticleUpdate::hidePages()
{
    for (WebPage* page : m_pages) page->hide();
}
