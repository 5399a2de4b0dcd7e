/*
 * Puts together the raid's requests to the server: which parts of a reply are stored, and which
 * screen follows. Apart from enter(), they all include boss(), so each such reply renews the
 * player's own boss. The helpers lose() and refresh() describe requests that are needed in more
 * than one place, and the public functions send them from a layer or as a scene of their own.
 * runsUntil() carries one result of lose() over to the raid's front screen.
 */
#include "event/raid/RaidRequests.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "engine/PerRun.h"
#include "event/EventStoryScene.h"
#include "event/raid/EventRaidFriendScene.h"
#include "records/battle/BattleReturnLib.h"
#include "records/chara/PartyLib.h"
#include "ui/animations/MotionStartAnimLib.h"
#include "ui/requests/KeptPart.h"
#include "ui/WaitFadeSceneChange.h"
#include "ui/WaitSceneChange.h"

namespace {

// Both are functions and not finished scenes, so a screen is built only when it is called for and
// reads the records as they are then.
const Routes::Screen Front = [] { return routes().eventRaid(); };
const Routes::Screen Friends = [] { return Scene::with(make<EventRaidFriendScene>()); };

// By now the player has seen all earnings that were told.
Part boss()
{
    return {"user_event_raid", Part::Required, [](const Dictionary& data) {
                EventRaidLib::dropToldIncentiveData();
                return EventRaidLib::writeUserData(data);
            }};
}

// What is left out of a reply is over, but for news that nobody has seen yet.
std::vector<Part> parts(bool bringsEarnings)
{
    std::vector<Part> all{boss(), optional("event_raid_assist_list_data"),
                          optional("user_event_raid_assist")};
    // The two reports of a loss pass true here, while refresh() and lend() do without the
    // earnings.
    if (bringsEarnings) all.push_back(kept("user_event_raid_incentive"));
    return all;
}

int64_t& runsUntil()
{
    static PerRun<int64_t> time;
    return *time;
}

Ask lose()
{
    return {.request = {"event/raid/update_lose.php",
                        {},
                        parts(true),
                        [](const Dictionary&) {
                            // Reads the end_date back from the record, so the boss of this reply
                            // must have been stored by then. If the hunt goes on by the server's
                            // clock, the old end_date comes back and watchTime() keeps quiet about
                            // it.
                            runsUntil() = EventRaidLib::readUserData().end_date;
                            return true;
                        }},
            .next = Next::plainly(Front)};
}

Ask refresh()
{
    // Giving up leads to the same list, built from whatever is stored.
    return {.request = {.path = "event/raid/update_friend.php", .parts = parts(false), .onlyReads = true},
            .next = Next::plainly(Friends),
            .giveUp = Next::plainly(Friends)};
}

}  // namespace

RefPtr<Scene> RaidRequests::enter()
{
    return eventEntry("event/raid/update_first.php", "user_event_raid", Next::plainly(Front));
}

void RaidRequests::start(Layer& caller)
{
    // The inner lambda holds asking by reference, so that layer must live until the animation has
    // ended.
    const auto setOut = [](Layer& asking, const Dictionary&) {
        MotionStartAnimLib::depart(
            asking, MotionStartAnimLib::Kind::Subdue,
            PartyLib::readPartyCharaData(PartyLib::readMainPartyData()),
            [&asking] { WaitFadeSceneChange::change(asking, routes().eventRaidTimes(), 0.25f, 0.5f); });
    };
    ask(caller, {.request = {"event/raid/update_start.php", {}, {boss()}},
                 .next = Next::Act(setOut),
                 .giveUp = Next::toTitle()});
}

RefPtr<Scene> RaidRequests::reportLoss(Layer& battle, int32_t hp, int rushGauge, int rushCount,
                                       const Routes::Screen& next)
{
    // The save is flushed before the request is made and dropped only when the reply is handled,
    // so it lasts for as long as the loss is unreported.
    BattleReturnLib::flushBattleSave();
    Request request{"event/raid/update_hp.php",
                    {{"hp", hp}, {"rush_gauge", rushGauge}, {"use_cnt", rushCount}},
                    parts(true),
                    [rushGauge](const Dictionary&) {
                        // The next battle begins with it, and the reply does not repeat it.
                        _UserStatus status = UserLib::readStatusData();
                        // The gauge must fit into 16 bits, so at most 32767. The status is read,
                        // changed in this one field and written back whole, which keeps its other
                        // fields.
                        status.rush_gauge = static_cast<int16_t>(rushGauge);
                        UserLib::writeStatusData(writeRecord(status));
                        BattleReturnLib::dropBattleSave();
                        return true;
                    }};
    return askOver(battle, {.request = std::move(request), .next = next, .giveUp = Next::toTitle()});
}

void RaidRequests::giveUp(Layer& caller)
{
    ask(caller, lose());
}

RefPtr<Scene> RaidRequests::giveUpAlone()
{
    Ask all = lose();
    // Here giving up has a way out of its own, to the raid's front screen.
    all.giveUp = Next::plainly(Front);
    return askScene(std::move(all));
}

int64_t RaidRequests::stillRunsUntil()
{
    return runsUntil();
}

void RaidRequests::refreshFriends(Layer& caller)
{
    ask(caller, refresh());
}

void RaidRequests::lend(Layer& caller, const _EventRaidAssistData& to, const _DetailData& chara)
{
    // A friend who is gone or a hunt that is over means that the list on the phone is out of date,
    // so these cases fetch it again.
    const Next listAnew = Next::Act(
        [](Layer& asking, const Dictionary&) { Director::get().replaceAll(askOver(asking, refresh())); });
    // The character is captured by value, because the reply may come after the caller's reference
    // has gone.
    const auto setOut = [chara](Layer& asking, const Dictionary&) {
        MotionStartAnimLib::depart(asking, MotionStartAnimLib::Kind::Assist, {chara},
                                   [&asking] { WaitSceneChange::change(asking, Friends()); });
    };
    ask(caller, {.request = {"event/raid/update_assist.php",
                             {{"friend_id", to.own_id}, {"chara_uid", chara.chara.u_id}},
                             parts(false)},
                 .next = Next::Act(setOut),
                 .messages = {{&_Define::DEF_RETURN_CODE_FRIEND_SEARCH_NONE, "好友已被解除", "", listAnew},
                              {&_Define::DEF_RETURN_CODE_EVENT_RAID_NONE, "因為討伐已經結束\n所以無法支援了",
                               "", listAnew}},
                 .giveUp = listAnew});
}
