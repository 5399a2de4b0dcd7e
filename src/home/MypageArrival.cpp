/*
 * Runs the player through what is new after coming home. The constructor picks where in Steps to
 * begin and sets one delayed call, either to logIn, when the shared data is outdated, or to
 * showNext. showNext pushes the next scene that is due and schedules itself again, so the steps
 * form a chain. Once no step is left, a DayWatch is added.
 */
#include "home/MypageArrival.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "engine/data/Fill.h"
#include "records/chara/PartyLib.h"
#include "records/home/LoginPopupLib.h"
#include "records/home/MenuLib.h"
#include "ui/party/PartyDrafts.h"
#include "ui/popups/Popup.h"
#include "ui/requests/DayWatch.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr float FirstDelay = 0.2f;
constexpr float Delay = 0.25f;

bool hasLoginPopups()
{
    return std::ranges::any_of(LoginPopupLib::readAllData(), LoginPopupLib::readHideFlg,
                               &_LoginPopupData::popup_id);
}

// Tells whom the player's characters have helped since the last login, and what that has earned.
PopupContent thanks(const _UserBattleIncentive& reward)
{
    return {.lines = {fill("%s等好友(們)\n送來了擔任幫手的謝禮。", reward.name),
                      fill("擔任幫手次數 %d 次\n已獲得 %d %s ", reward.cnt, reward.sp,
                           define().DEF_NAME_POINT_GLORY)}};
}

}  // namespace

struct MypageArrival::Step {
    bool (*isDue)(const MypageArrival& arrival);
    RefPtr<Scene> (*make)(const MypageArrival& arrival);
};

// The order here is the order of appearance. The review must stay last, because the constructor
// jumps to the last entry.
const MypageArrival::Step MypageArrival::Steps[] = {
    {[](auto&) { return share().loginActionFlg; },
     [](auto& arrival) { return routes().loginBonus(arrival.m_home); }},
    {[](auto& arrival) { return arrival.m_isLogin; },
     [](auto& arrival) { return routes().info(arrival.m_home, 0); }},
    {[](auto& arrival) { return arrival.m_isLogin && hasLoginPopups(); },
     [](auto& arrival) { return routes().loginPopups(arrival.m_home); }},
    {[](auto& arrival) { return arrival.m_reward.sp >= 1 && arrival.m_reward.cnt >= 1; },
     [](auto& arrival) { return popupOver(arrival.m_home, thanks(arrival.m_reward)); }},
    {[](auto&) { return share().campaignFlg; },
     [](auto& arrival) { return routes().campaign(arrival.m_home); }},
    {[](auto&) { return share().reeviewFlg; }, [](auto& arrival) { return routes().review(arrival.m_home); }},
};

MypageArrival::MypageArrival(Layer& home, bool isLogin, _UserBattleIncentive reward)
    : m_home(home), m_isLogin(isLogin), m_reward(std::move(reward)), m_next(Steps)
{
    // A pending login action opens the whole list even without a login, but the steps that ask for
    // m_isLogin are still skipped.
    if (!isLogin && !share().loginActionFlg) {
        // Only the request for a review comes by itself, and never while the store reviews the game.
        if (MenuLib::isReviewed(share().webApplyVer)) share().reeviewFlg = false;
        m_next = std::end(Steps) - 1;
    }
    once(share().isOutdated ? &MypageArrival::logIn : &MypageArrival::showNext, FirstDelay);
}

// It leads here again, where everything is shown then.
void MypageArrival::logIn()
{
    // The drafts go out first. If a temporary party file remains after that, the login is put off
    // and the steps go on with the data at hand.
    run(Actions::sequence({sendDrafts(m_home), Actions::call([this](Node*) {
                               // A login forgets what the server hasn't heard of.
                               if (PartyLib::isTempFile()) return showNext();
                               WaitSceneChange::change(m_home, routes().login());
                           })}));
}

void MypageArrival::showNext()
{
    auto isDue = [this](const Step& step) { return step.isDue(*this); };
    // A condition is judged when its turn comes, so flags changed under an earlier pop-up count.
    // m_next moves past a step before its scene is known, so a step that yields null is not tried
    // again.
    while ((m_next = std::find_if(m_next, std::end(Steps), isDue)) != std::end(Steps)) {
        // The game may not have it.
        RefPtr<Scene> scene = m_next++->make(*this);
        if (!scene) continue;
        Director::get().push(std::move(scene));
        once(&MypageArrival::showNext, Delay);
        return;
    }
    // Reached when m_next stands at the end, also when nothing was due.
    addChild(make<DayWatch>(m_home, routes().home));
}
