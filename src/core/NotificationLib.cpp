/*
 * Plans and cancels the phone's notifications under fixed ids, so that planning one again replaces
 * it. The flags of the current setting mean "off" when true.
 */
#include "core/NotificationLib.h"

#include "core/DefineLib.h"
#include "core/ObjCMyStd.h"
#include "core/Time.h"
#include "engine/data/Fill.h"
#include "engine/PerRun.h"

namespace {

constexpr int ActId = 1;
// The party's number is added: parties 1 to 10 have ids 11 to 20, and an 11th would share the
// login bonus's 21.
constexpr int ExploreId = 10;
constexpr int LoginBonusId = 21;

PerRun<_PushSetting> current;

void schedule(int64_t time, const std::string& message, int id)
{
    // Cancelled first, so that the old one is gone even if no new one is set.
    ObjCMyStd::cancelLocalNotification(id);
    int64_t delay = Time::getDiffTime(time) + 60;
    if (delay > 0) ObjCMyStd::setLocalNotification(static_cast<int>(delay), message, id);
}

}  // namespace

void NotificationLib::setSetting(const _PushSetting& setting)
{
    *current = setting;
    if (setting.act) cancelLocalAct();
    if (setting.game) cancelLocalExplore();
}

const _PushSetting& NotificationLib::getSetting()
{
    return *current;
}

void NotificationLib::setLocalAct(int64_t time)
{
    if (!current->act && Time::getDiffTime(time) > 0) schedule(time, "行動值已經完全恢復了喔！", ActId);
}

void NotificationLib::cancelLocalAct()
{
    ObjCMyStd::cancelLocalNotification(ActId);
}

void NotificationLib::setLocalExplore(int64_t time, int party)
{
    // Checked before the setting, so a passed time clears the notification even when they are
    // switched off.
    if (Time::getDiffTime(time) <= 0) return cancelLocalExplore(party);
    if (!current->game) schedule(time, fill("第%d隊伍從探索中回來了喔！", party), ExploreId + party);
}

void NotificationLib::cancelLocalExplore(int party)
{
    ObjCMyStd::cancelLocalNotification(ExploreId + party);
}

void NotificationLib::cancelLocalExplore()
{
    // The count comes from the server's table; while it is 0, nothing is cancelled.
    for (int party = 1; party <= define().DEF_EXPLORE_PARTY_MAX; ++party) cancelLocalExplore(party);
}

void NotificationLib::cancelLocalLoginBonus()
{
    ObjCMyStd::cancelLocalNotification(LoginBonusId);
}
