/*
 * Runs the raid event without a timer: a boss's life is worked out from stored numbers and the
 * clock whenever someone looks. RaidHunt holds a player's level, boss life, helpers, lent
 * characters and points. lifeNow calculates without changing anything, settle writes the result
 * back, and most handlers reach it through visit before they answer with tell. Friends from the
 * world have no stored hunt, as worldHunt derives theirs from id and time. Battles use
 * prepareRaid, payRaidTime and winRaid, and whatever changes the helpers or the life of a running
 * hunt has to settle it first.
 */
#include "server/Raid.h"

#include <algorithm>

#include "server/Catalogue.h"
#include "server/People.h"
#include "server/Season.h"
#include "server/Stories.h"

// The raid: a boss for each player, whose wounds stay, and friends who help one another against theirs.
namespace server {

namespace {

constexpr ReplyCode Refused = &_Define::DEF_RETURN_CODE_PARAM_ERROR,
                    Over = &_Define::DEF_RETURN_CODE_COLLABO_END;
constexpr int64_t Minute = 60, Hour = 60 * Minute;
// Holds for players and for friends from the world alike.
constexpr int64_t HuntLasts = 6 * Hour;

_EventAfterData raidNow(const Realm& realm)
{
    return eventNow(realm, int8_t(realm.define().DEF_EVENT_KIND_RAID));
}

bool hasEntered(const Player& player)
{
    const _EventAfterData raid = raidNow(player.realm);
    // The hunt belongs to a raid by its start time, so what is left from an earlier raid does not
    // count as having entered this one.
    return raid.event_id > 0 && player.state<RaidHunt>().run == raid.start_time;
}

// There is one stage, and in it the boss.
uint32_t stageId(const World& world)
{
    // The id is the key of the table's first record, so the table must not be empty.
    return uint32_t(toNumber((*world.table("raid_stages").begin()).key));
}
const Dictionary& stageOf(const World& world)
{
    return world.record("raid_stages", stageId(world));
}

int32_t fullLife(const World& world, int32_t lv)
{
    const Dictionary& stage = stageOf(world);
    // Grows evenly from level 1: with a boss_hp of 1000 and a boss_hp_up of 200, level 3 has 1400.
    return int32_t(stage.number("boss_hp") + (lv - 1) * stage.number("boss_hp_up"));
}

// A friend from the world takes up a hunt again and again. The boss of some escapes.
struct WorldHunt {
    int64_t begin, end;
    // When it falls; 0 when it does not.
    int64_t falls;
    int32_t lv;
};
// Depends on nothing but the person and the time, so any moment within one round gives the same
// hunt. settle relies on this when it passes the begin it has stored.
WorldHunt worldHunt(const Realm& realm, uint32_t own_id, int64_t when)
{
    // A hunt lasts six of these eight hours, which leaves a pause of two.
    constexpr int64_t Every = 8 * Hour;
    // The offset spreads friends over the eight hours: id 10 begins 370 minutes into each round,
    // since 10 * 37 % 480 = 370.
    const int64_t offset = own_id * 37 % 480 * Minute, round = (when - offset) / Every;
    // chance lies between 0 and 99 and differs from round to round. Below 75 the boss falls after
    // 150 to 298 minutes, well within the 360 of the hunt; a chance of 40 gives 230.
    const int64_t begin = round * Every + offset, chance = (own_id * 31 + round * 17) % 100;
    const int64_t lv = realm.world.record("people", own_id).number("lv");
    // The level varies by up to 2 between rounds: a person of level 30 hunts bosses of level 6, 7
    // or 8.
    return {begin, begin + HuntLasts, chance < 75 ? begin + (150 + chance * 2) * Minute : 0,
            int32_t(1 + lv / 6 + round % 3)};
}

// Friends come one after another, and each takes some of the boss's life every minute.
std::vector<int64_t> arrivals(const Player& player, const RaidHunt& hunt)
{
    // Worked out anew each time and never stored, so it must depend only on the friend and the
    // hunt's begin. About two of three friends from the world come, and which ones changes with
    // the hour of the begin. They arrive 10 to 209 minutes into the hunt: id 3 after 10 + 159 =
    // 169.
    std::vector<int64_t> times;
    for (const auto& [own_id, since] : player.state<Friendships>().friends)
        if (player.realm.world.record("people", own_id).exists() && (own_id + hunt.begin / Hour) % 3 != 0)
            times.push_back(hunt.begin + (10 + own_id * 53 % 200) * Minute);
    return times;
}

// The last full minute of the hunt.
int64_t lastBlows(const Player& player, const RaidHunt& hunt)
{
    // Cuts off the started minute, counted from the begin and not from the clock: 150 seconds into
    // the hunt gives 120. As settle stores this as seen, the remaining 30 seconds are not lost but
    // count next time. After the end of the hunt the time stands still.
    return hunt.begin + (std::min(player.realm.now(), hunt.end) - hunt.begin) / Minute * Minute;
}

// The last blow is the player's own.
int32_t lifeNow(const Player& player, const RaidHunt& hunt)
{
    // Without a hunt nobody strikes, and the life stays as stored.
    if (!hunt.end) return hunt.hp;
    const int64_t now = lastBlows(player, hunt);
    // Helpers who are players count from seen, because settle runs on the hunt before one is
    // added.
    int64_t minutes = std::ssize(hunt.helpers) * std::max<int64_t>(0, now - hunt.seen) / Minute;
    // Friends from the world count from their arrival or from seen, whichever is later, so no
    // minute counts twice and one who is still to come adds nothing.
    for (const int64_t time : arrivals(player, hunt))
        minutes += std::max<int64_t>(0, now - std::max(time, hunt.seen)) / Minute;
    // A blow takes about one part in 1500 of the full life and at least 1: a boss with 3000 loses
    // 3 for each minute of each helper.
    const int64_t blow = fullLife(player.realm.world, hunt.lv) / 1500 + 1;
    // Helpers leave at least 1. With 50 left and 20 minutes of 3 each, the result is 1 and not
    // -10. A life that is already 0 stays 0.
    return int32_t(std::max<int64_t>(std::min(hunt.hp, 1), hunt.hp - minutes * blow));
}

// A friend's boss as the player sees it, while it stands.
std::optional<_EventRaidAssistData> findFriendBoss(const Player& player, uint32_t own_id)
{
    Realm& realm = player.realm;
    const int64_t now = realm.now();
    _EventRaidAssistData boss;
    boss.own_id = own_id;
    // People of the world are told from players by having a record there.
    if (realm.world.record("people", own_id).exists()) {
        const WorldHunt hunt = worldHunt(realm, own_id, now);
        const int64_t until = hunt.falls ? hunt.falls : hunt.end;
        // Also covers the pause after a hunt, until the next round begins.
        if (now >= until) return std::nullopt;
        boss.boss_lv = int16_t(hunt.lv);
        boss.end_date = hunt.end;
        boss.boss_hp_max = fullLife(realm.world, hunt.lv);
        // One that escapes has some life left.
        const int64_t span = (hunt.falls ? until : until + Hour) - hunt.begin;
        // The life sinks evenly and would reach 0 when the boss falls. For one that escapes, that
        // point lies an hour after the end: of 700 there are 700 * 4 / 7 = 400 left after three
        // hours, and 100 at the end.
        boss.boss_hp = int32_t(std::max<int64_t>(1, boss.boss_hp_max * (hunt.begin + span - now) / span));
    } else {
        const Player* other = realm.players.find(own_id);
        if (!other || !isRaidOpen(*other)) return std::nullopt;
        const auto& hunt = other->state<RaidHunt>();
        boss.boss_lv = int16_t(hunt.lv);
        boss.end_date = hunt.end;
        // The other player's hunt is only read here, with its life as of now; nothing is settled
        // for them.
        boss.boss_hp = lifeNow(*other, hunt);
        boss.boss_hp_max = fullLife(realm.world, hunt.lv);
    }
    const auto person = findPerson(realm, own_id);
    if (!person) return std::nullopt;
    boss.name = person->name;
    boss.owner = person->leader;
    // The helper is shown only while the player still owns the character that was lent.
    const auto& lent = player.state<RaidHunt>().lent;
    if (const auto own = lent.find(own_id);
        own != lent.end() && player.charas.contains(own->second.chara_uid))
        boss.user = describePair(player, own->second.chara_uid);
    return boss;
}

std::vector<_EventRaidAssistData> friendBosses(const Player& player)
{
    std::vector<_EventRaidAssistData> bosses;
    for (const auto& [own_id, since] : player.state<Friendships>().friends)
        if (auto boss = findFriendBoss(player, own_id)) bosses.push_back(std::move(*boss));
    return bosses;
}

int32_t pay(int32_t boss_lv)
{
    // A boss of level 3 pays 11.
    return 5 + 2 * boss_lv;
}

// points is the balance that buys battle time, while earned gathers the news until the player has
// been told. The name is that of the latest boss alone.
void earn(RaidHunt& hunt, int32_t boss_lv, const std::string& name)
{
    hunt.points += pay(boss_lv);
    hunt.earned.assist_pt += pay(boss_lv);
    ++hunt.earned.cnt;
    hunt.earned.name = name;
}

int32_t countHelpers(const Player& player, const RaidHunt& hunt)
{
    const int64_t now = player.realm.now();
    // Counts friends from the world who have arrived by now, and all players who have sent a
    // character.
    return int32_t(std::ranges::count_if(arrivals(player, hunt), [&](int64_t time) { return time <= now; }) +
                   std::ssize(hunt.helpers));
}

// Brings everything up to now: the boss's life, and the hunts in which the player's characters help.
RaidHunt& settle(Player& player)
{
    Realm& realm = player.realm;
    auto& hunt = player.state<RaidHunt>();
    const int64_t now = realm.now();
    // The life must be written before seen: lifeNow counts the minutes since seen, and the other
    // order would lose them.
    hunt.hp = lifeNow(player, hunt);
    hunt.seen = lastBlows(player, hunt);
    std::erase_if(hunt.lent, [&](const auto& one) {
        const auto& [own_id, lent] = one;
        if (!realm.world.record("people", own_id).exists()) {
            const Player* other = realm.players.find(own_id);
            // Another player's hunt is over when they are gone, have begun a different one or have
            // none open. Nothing is paid here, as winRaid pays the helpers when the boss falls.
            return !other || other->state<RaidHunt>().begin != lent.begin || !isRaidOpen(*other);
        }
        const WorldHunt theirs = worldHunt(realm, own_id, lent.begin);
        // Pays for a fallen boss in the same pass that removes the entry, so it is paid once. One
        // that escaped is removed without pay.
        if (theirs.falls && now >= theirs.falls)
            earn(hunt, theirs.lv, realm.world.record("people", own_id).text("name"));
        return now >= (theirs.falls ? theirs.falls : theirs.end);
    });
    return hunt;
}

// The same for a player who visits the raid: they have seen what they were told.
RaidHunt& visit(Player& player)
{
    auto& hunt = player.state<RaidHunt>();
    // Takes off only what was told, so that earnings added since remain: 18 earned with 11 told
    // leaves 7. told is then emptied, or the next visit would subtract it again.
    hunt.earned.assist_pt -= hunt.told.assist_pt;
    hunt.earned.cnt = int16_t(hunt.earned.cnt - hunt.told.cnt);
    hunt.told = {};
    return settle(player);
}

// Puts the boss back to full life at the present level. Points and lent characters are kept. A
// change of level has to come before this call, since the life depends on it.
void endHunt(const Player& player, RaidHunt& hunt)
{
    hunt.begin = hunt.end = 0;
    hunt.helpers.clear();
    hunt.hp = fullLife(player.realm.world, hunt.lv);
}

Value areaData(const Player& player)
{
    if (raidNow(player.realm).event_id < 1) return Dictionary::none();
    const Dictionary& stage = stageOf(player.realm.world);
    return Dictionary{{"area_id", stage.text("area_id")}, {"name", stage.text("name")}, {"img_id", 1}};
}

Value stageData(const Player& player)
{
    if (raidNow(player.realm).event_id < 1) return Dictionary::none();
    auto stage = readRecord<_EventRaidStageData>(stageOf(player.realm.world));
    // The id is the record's key in the table and has to be set apart from its fields.
    stage.stage_id = stageId(player.realm.world);
    return writeRecord(stage);
}

Value timeData(const Player& player)
{
    if (raidNow(player.realm).event_id < 1) return Dictionary::none();
    std::vector<_EventRaidTimeData> times;
    for (const auto& [id, record] : player.realm.world.table("raid_times")) {
        times.push_back(readRecord<_EventRaidTimeData>(*record.dictionary()));
        times.back().time_id = int8_t(toNumber(id));
    }
    return writeList(times);
}

Dictionary describeHunt(const Player& player)
{
    const auto& hunt = player.state<RaidHunt>();
    // Worked out for this moment without settling. The helpers count as 0 without a hunt, because
    // a begin of 0 would make all arrivals seem long past.
    return writeRecord(_UserEventRaid{.lv = hunt.lv,
                                      .hp = lifeNow(player, hunt),
                                      .hp_max = fullLife(player.realm.world, hunt.lv),
                                      .assist_pt = hunt.points,
                                      .friend_cnt = int16_t(hunt.end ? countHelpers(player, hunt) : 0),
                                      .end_date = hunt.end});
}

Value userData(const Player& player)
{
    return hasEntered(player) ? describeHunt(player) : Dictionary::none();
}

Value assistListData(const Player& player)
{
    if (raidNow(player.realm).event_id < 1) return Dictionary::none();
    const auto bosses = friendBosses(player);
    // An empty list is sent as none, in the same way as a raid that is not on.
    return bosses.empty() ? Dictionary::none() : writeList(bosses);
}

Value userAssistData(const Player& player)
{
    if (!hasEntered(player)) return Dictionary::none();
    std::vector<_UserEventRaidAssist> all;
    for (const auto& [own_id, lent] : player.state<RaidHunt>().lent) all.push_back({own_id, lent.chara_uid});
    return all.empty() ? Dictionary::none() : writeList(all);
}

Value incentiveData(const Player& player)
{
    const auto& earned = player.state<RaidHunt>().earned;
    // Nothing is shown until at least one boss has been paid for.
    return hasEntered(player) && earned.cnt ? writeRecord(earned) : Dictionary::none();
}

// With the pictures of all who are shown.
Reply tell(Player& player, bool tellsEarnings)
{
    Reply reply = success({"user_event_raid", "event_raid_assist_list_data", "user_event_raid_assist"});
    if (tellsEarnings) {
        // The reply carries only the part's name, and incentiveData reads earned when it is built.
        // So earned is not emptied here but noted as told, and the next visit takes it off.
        reply.parts.push_back("user_event_raid_incentive");
        player.state<RaidHunt>().told = player.state<RaidHunt>().earned;
    }
    return reply.withList(raidFiles(player));
}

Reply event_raid_update_first(Player& player, const Dictionary&)
{
    const _EventAfterData raid = raidNow(player.realm);
    if (raid.event_id < 1) return refusal(Over);
    // The welcome points come only with the first entry into this raid. Asking again merely tells
    // the state once more.
    if (!hasEntered(player)) {
        constexpr int32_t Welcome = 20;
        auto& hunt = stateIn<RaidHunt>(player, raid);
        hunt.points = Welcome;
        endHunt(player, hunt);
    }
    Reply reply = tell(player, false);
    tellEventStory(player.realm.world, raid.event_id, "entry", reply);
    return reply;
}

Reply event_raid_update_start(Player& player, const Dictionary&)
{
    if (!hasEntered(player)) return refusal(Over);
    RaidHunt& hunt = visit(player);
    if (!isRaidOpen(player)) {
        // Clears the helpers and the wounds of a hunt that ran out. It sets begin and end to 0, so
        // the new times must follow it.
        endHunt(player, hunt);
        hunt.begin = hunt.seen = player.realm.now();
        // A hunt never outlasts the event: one begun two hours before the end lasts two hours.
        hunt.end = std::min(hunt.begin + HuntLasts, raidNow(player.realm).end_time);
    }
    return success({"user_event_raid"});
}

// A battle was lost on its last wave, perhaps after the end of the event.
Reply event_raid_update_hp(Player& player, const Dictionary& request)
{
    auto& promise = player.state<BattlePromise>();
    const _Define& d = player.realm.define();
    const int64_t hp = request.number("hp"), gauge = request.number("rush_gauge"),
                  used = request.number("use_cnt");
    // Accepts one result for a raid battle that has begun and is not settled yet, with values in
    // range. Everything is checked before the promise is marked, so a refused request uses nothing
    // up.
    if (!promise.hasBegun || promise.isSettled || promise.kind != d.DEF_QUEST_KIND_EVENT_RAID || hp < 0 ||
        gauge < 0 || gauge > d.DEF_BATTLE_RUSH_GAUGE_MAX || used < 0)
        return refusal(Refused);
    promise.isSettled = true;
    player.status.rush_gauge = int16_t(gauge);
    turnRushes(player, promise, used);
    RaidHunt& hunt = visit(player);
    // Friends may have struck during the battle, so the phone's number cannot raise the life
    // again: 450 reported against 400 settled gives 400. It stays at 1 or more, as only winRaid
    // fells the boss. The inner max keeps the upper bound from dropping below the lower, which
    // clamp requires.
    hunt.hp = std::clamp(int32_t(hp), 1, std::max(1, hunt.hp));
    // The hunt is written out here because userData sends none once the event is over.
    return tell(player, true).with("user_event_raid", describeHunt(player));
}

Reply event_raid_update_lose(Player& player, const Dictionary&)
{
    if (!hasEntered(player)) return refusal(Over);
    RaidHunt& hunt = visit(player);
    // A hunt whose time has run out ends here, and the boss of the same level is whole again. One
    // still open keeps its wounds.
    if (!isRaidOpen(player)) endHunt(player, hunt);
    return tell(player, true);
}

Reply event_raid_update_friend(Player& player, const Dictionary&)
{
    if (!hasEntered(player)) return refusal(Over);
    visit(player);
    return tell(player, false);
}

Reply event_raid_update_assist(Player& player, const Dictionary& request)
{
    const auto friend_id = uint32_t(request.number("friend_id")),
               u_id = uint32_t(request.number("chara_uid"));
    if (!hasEntered(player)) return refusal(Over);
    if (!player.charas.contains(u_id)) return refusal(Refused);
    if (!isFriend(player, friend_id)) return refusal(&_Define::DEF_RETURN_CODE_FRIEND_SEARCH_NONE);
    // Beyond this point the friend is known to have a boss standing, which the lookup of their
    // player below relies on.
    if (!findFriendBoss(player, friend_id)) return refusal(&_Define::DEF_RETURN_CODE_EVENT_RAID_NONE);
    // Must come before the test of lent, as it removes hunts that are over and so frees their
    // characters.
    RaidHunt& hunt = visit(player);
    // One who has left the player since makes room for another.
    if (std::ranges::any_of(hunt.lent, [&](const auto& one) {
            const auto& [to, lent] = one;
            // A character helps in one hunt at a time, and a friend gets one character from each
            // player.
            return lent.chara_uid == u_id || (to == friend_id && player.charas.contains(lent.chara_uid));
        }))
        return refusal(Refused);
    Realm& realm = player.realm;
    int64_t begin = 0;
    if (realm.world.record("people", friend_id).exists()) {
        begin = worldHunt(realm, friend_id, realm.now()).begin;
    } else {
        // Their hunt is settled before the helper is added. Otherwise the newcomer would be
        // credited with all minutes since it was last seen.
        RaidHunt& theirs = settle(*realm.players.find(friend_id));
        theirs.helpers[player.own_id] = u_id;
        begin = theirs.begin;
    }
    // The begin tells this hunt from the friend's later ones, and settle uses it to see when the
    // help is over.
    hunt.lent[friend_id] = {u_id, begin};
    return tell(player, false);
}

}  // namespace

void followRaid(Player& player)
{
    if (!hasEntered(player)) return;
    // Brings the hunt up to date and notes all earnings as told. They can still be shown until the
    // next visit takes them off.
    RaidHunt& hunt = settle(player);
    hunt.told = hunt.earned;
}

std::vector<std::string> raidFiles(const Player& player)
{
    std::vector<std::string> files;
    if (raidNow(player.realm).event_id < 1) return files;
    for (const _EventRaidAssistData& boss : friendBosses(player))
        for (const std::string& file : charaFiles(player.realm.world, boss.owner.chara.chara_id))
            files.push_back(file);
    return files;
}

bool isRaidOpen(const Player& player)
{
    // Without an entry the end is 0, which is always past.
    const int64_t end = hasEntered(player) ? player.state<RaidHunt>().end : 0;
    return player.realm.now() < end;
}

int32_t raidLevel(const Player& player)
{
    // Rises by 4 for each boss: 2, 6, 10 and so on.
    return 2 + 4 * (player.state<RaidHunt>().lv - 1);
}

const Dictionary& raidReward(const Player& player)
{
    const Dictionary& rewards = player.realm.world.table("raid_rewards");
    const auto last = int32_t(rewards.size());
    // The records must be numbered from 1 without gaps. Past the last one its reward repeats: with
    // 12 records, level 15 gets number 12.
    return player.realm.world.record("raid_rewards", std::min(player.state<RaidHunt>().lv, last));
}

// Puts the wounded boss into the battle and adds the extra time chosen. It only checks that the
// points suffice; payRaidTime takes them. On false the battle is unchanged.
bool prepareRaid(const Player& player, int8_t time_id, BattleData& battle)
{
    const auto& hunt = player.state<RaidHunt>();
    const Dictionary& offer = player.realm.world.record("raid_times", time_id);
    // A time_id of 0 means no extra time and needs no offer.
    if (time_id && (!offer.exists() || offer.number("point") > hunt.points)) return false;
    // The boss is the first enemy of the last wave, so that wave must exist and hold one.
    _BattleEnemyData& boss = battle.waves.back().front();
    boss.hp = lifeNow(player, hunt);
    boss.hp_max = fullLife(player.realm.world, hunt.lv);
    battle.time.max += offer.real("frame");
    // Set after the maximum has grown, so that the battle starts with the extra time in full.
    battle.time.now = battle.time.max;
    return true;
}

void payRaidTime(Player& player, int8_t time_id)
{
    auto& hunt = player.state<RaidHunt>();
    // The balance stops at 0 and never turns negative.
    hunt.points =
        std::max(0, hunt.points - int32_t(player.realm.world.record("raid_times", time_id).number("point")));
}

void winRaid(Player& player, Reply& result)
{
    Realm& realm = player.realm;
    RaidHunt& hunt = settle(player);
    // The event may have ended meanwhile. Its boss has fallen all the same.
    if (!hasEntered(player)) {
        ++hunt.lv;
        endHunt(player, hunt);
        // Written out directly, because userData has nothing to send for a raid that is over.
        result.with("user_event_raid", describeHunt(player));
        return;
    }
    for (const auto& [own_id, u_id] : hunt.helpers)
        if (Player* helper = realm.players.find(own_id)) {
            auto& theirs = helper->state<RaidHunt>();
            // Frees the helper's character, and settle will not meet this hunt again. The pay uses
            // the level of the fallen boss, so it has to come before the level rises.
            theirs.lent.erase(player.own_id);
            earn(theirs, hunt.lv, player.status.name);
        }
    // Told for the first boss only, hence the test before the level goes up.
    if (hunt.lv == 1) tellEventStory(realm.world, raidNow(realm).event_id, "fallen", result);
    ++hunt.lv;
    // After the new level, so that the next boss gets the life that belongs to it. The parts named
    // below then show the next boss.
    endHunt(player, hunt);
    for (const char* part : {"user_event_raid", "event_raid_area_data", "event_raid_stage_data"})
        result.parts.push_back(part);
}

extern const Feature raid{
    .handlers = {{"event/raid/update_first.php", event_raid_update_first},
                 {"event/raid/update_start.php", event_raid_update_start},
                 {"event/raid/update_hp.php",
                  event_raid_update_hp,
                  {number("hp"), number("rush_gauge"), number("use_cnt")}},
                 {"event/raid/update_lose.php", event_raid_update_lose},
                 {"event/raid/update_friend.php", event_raid_update_friend},
                 {"event/raid/update_assist.php",
                  event_raid_update_assist,
                  {number("friend_id"), number("chara_uid")}}},
    .parts = {{"event_raid_area_data", areaData},
              {"event_raid_stage_data", stageData},
              {"event_raid_time_data", timeData},
              {"user_event_raid", userData},
              {"event_raid_assist_list_data", assistListData},
              {"user_event_raid_assist", userAssistData},
              {"user_event_raid_incentive", incentiveData}},
};

}  // namespace server
