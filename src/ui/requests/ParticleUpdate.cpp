#include "ui/requests/ParticleUpdate.h"

#include <algorithm>
#include <iterator>

#include "core/Ads.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/data/KeyValueStore.h"
#include "engine/Director.h"
#include "records/event/EventLib.h"
#include "ui/requests/KeptPart.h"

namespace {

// Each holds the player for whom this is missing: everything, or only the files.
constexpr const char *All = "loginBonusPending", *OnlyFiles = "loginBonusFiles";

// Nobody has an id before they have signed in.
bool isMissing(const char* what)
{
    return share().ownId != 0 && KeyValueStore::number(what) == share().ownId;
}

void setMissing(const char* missing)
{
    for (const char* what : {All, OnlyFiles})
        KeyValueStore::set(what, what == missing ? int64_t{share().ownId} : 0);
    KeyValueStore::flush();
}

// All that belongs to an event comes with a login only. Some servers don't tell which one runs.
bool isOutdated(const Dictionary& running)
{
    const _EventData known = EventLib::readData();
    return running.exists() ? running.number("start_time") != known.start_time
                            : EventLib::hasPassed(known.end_time);
}

}  // namespace

ParticleUpdate::ParticleUpdate(bool isNew)
    : RequestScene({.isVeiled = false, .wait = RequestLook::Wait::Nothing}),
      m_wasTold(!isNew && isMissing(OnlyFiles)),
      m_isTold(m_wasTold)
{
    std::ranges::copy_if(WebPage::all(), std::back_inserter(m_pages), &WebPage::isInSight);
}

bool ParticleUpdate::isPending()
{
    return isMissing(All) || isMissing(OnlyFiles);
}

Request ParticleUpdate::request()
{
    if (!m_wasTold) setMissing(All);
    return {.path = "login_bonus/give.php",
            .keys = {{"file_version", UserLib::readVersion(UserLib::ParticleVersion)}},
            .parts = {"login_bonus_data", "campaign_data", "campaign_item_data", "user_present",
                      "login_campaign_data", optional("user_mission"),
                      // With the day, what was cleared yesterday opens again, other quests come round, events
                      // have new areas, and a monthly card pays.
                      optional("user_event_quest"), optional("event_area_data"),
                      kept("event_extra_area_data"), kept("user_event_extra_stage"), optional("user_status")},
            .read = [this](const Dictionary& reply) { return read(reply); },
            .skipsExisting = false,
            .checksLogin = false,
            .report = Request::Report::None,
            .mayRepeat = true};
}

bool ParticleUpdate::read(const Dictionary& reply)
{
    if (m_wasTold) return true;
    m_isTold = true;
    ShareLib& shared = share();
    shared.bonusCnt = static_cast<int8_t>(reply.number("bonus_cnt"));
    shared.campaignFlg = isTrue(reply.text("campaign_flg"));
    shared.loginActionFlg = shared.bonusCnt >= 1;
    if (shared.loginActionFlg && reply.number("local_time") == 0) return false;
    shared.isOutdated = isOutdated(reply.dictionary("event_data"));
    Ads::sendLoginCompleted();
    return true;
}

void ParticleUpdate::done()
{
    setMissing(nullptr);
    Director::get().pop();
}

// What only lacks its pictures gets one more chance. They come with the next bonus, too.
void ParticleUpdate::giveUp()
{
    if (m_isTold) setMissing(m_wasTold ? nullptr : OnlyFiles);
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
