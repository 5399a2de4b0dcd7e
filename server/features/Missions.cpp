/*
 * Counts what players do, notes which missions they have fulfilled and hands out the rewards. All
 * of it rests on Deeds: counters for good and for the season, and the times at which each mission
 * was fulfilled and rewarded. countDeed raises the counters, noteMissions turns a reached goal
 * into a lasting mark, and giveReward sets the second mark, either when the player collects or
 * when sendMissionRewards clears up. A mission can be collected while it has the first mark and
 * not the second.
 */
#include "server/Missions.h"

#include <algorithm>

#include "records/home/MissionLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/People.h"
#include "server/Quests.h"
#include "server/Season.h"

// What players are rewarded for. A goal is something that they have, or a request: then it counts how often
// that has been done.
namespace server {

namespace {

// As it stands before the player: a mission of the season has the times of theirs.
Dictionary missionOf(const Player& player, int64_t mission_id)
{
    // A copy, so the player's own season times can replace those of the table without touching the
    // world that all players share.
    Dictionary mission = player.realm.world.record("missions", mission_id);
    if (!mission.number("season")) return mission;
    mission.set("start_time", player.state<Deeds>().season);
    mission.set("end_time", player.state<Deeds>().season_end);
    return mission;
}

// The first five goals are read from what the player has at this moment and can go down again. Any
// other goal is the name of a deed, and one never done counts as 0.
int64_t reached(const Player& player, const Dictionary& mission)
{
    const std::string& goal = mission.text("goal");
    if (goal == "lv") return player.status.lv;
    if (goal == "charas") return int64_t(player.charas.size());
    if (goal == "weapons") return int64_t(player.weapons.size());
    if (goal == "friends") return int64_t(player.state<Friendships>().friends.size());
    if (goal == "stages") return int64_t(player.state<QuestRecord>().best.size());
    const auto& deeds = player.state<Deeds>();
    // A seasonal mission must look at the counters that are cleared with each season, or old deeds
    // would fulfil it at once.
    const auto& done = mission.number("season") ? deeds.done_in_season : deeds.done;
    const auto found = done.find(goal);
    return found == done.end() ? 0 : found->second;
}

_MissionData describeMission(const Player& player, int32_t mission_id)
{
    const World& world = player.realm.world;
    const Dictionary record = missionOf(player, mission_id);
    auto mission = readRecord<_MissionData>(record);
    const auto reward =
        describeReward(world, {.pri_id = uint32_t(mission.reward_pri_id), .kind = mission.reward_kind});
    mission.mission_id = mission_id;
    mission.reward_name = reward.name;
    mission.reward_attr_id = reward.attr_id;
    mission.reward_tribe_id = reward.tribe_id;
    mission.reward_rare_id = reward.rare_id;
    const auto& deeds = player.state<Deeds>();
    mission.clear_flg = deeds.rewarded.contains(mission_id);
    // A fulfilled mission shows its full count even if the number has dropped since, as when a
    // friend is lost. Otherwise the count stops at the maximum: 12 of 10 is shown as 10.
    mission.cnt = deeds.fulfilled.contains(mission_id)
                      ? mission.max
                      : int32_t(std::min<int64_t>(reached(player, record), mission.max));
    return mission;
}

bool isOn(const Player& player, const std::string& mission_id)
{
    return player.realm.isOn(missionOf(player, toNumber(mission_id)), "start_time", "end_time");
}

// Those with a limit of time come and go. Phones list them as they come: first what can be collected.
Value userMission(const Player& player)
{
    std::vector<_MissionData> missions;
    for (const auto& [id, value] : player.realm.world.table("missions"))
        if (isOn(player, id)) missions.push_back(describeMission(player, int32_t(toNumber(id))));
    // Stable, so that missions keep the order of the table within both halves.
    std::ranges::stable_partition(missions, &_MissionData::isCollectable);
    return writeList(missions);
}

Value missionCntData(const Player& player)
{
    const World& world = player.realm.world;
    std::vector<_MissionCntData> groups;
    for (const auto& [id, group] : world.table("mission_groups")) {
        // A group is listed even when none of its missions is on; its count then stays 0.
        groups.push_back({int8_t(toNumber(id)), 0, group.dictionary()->text("title")});
        for (const auto& [missionId, mission] : world.table("missions"))
            if (mission.dictionary()->text("cate_id") == id && isOn(player, missionId)) ++groups.back().cnt;
    }
    return writeList(groups);
}

bool isUncollected(const Player& player, int32_t mission_id)
{
    const auto& deeds = player.state<Deeds>();
    return deeds.fulfilled.contains(mission_id) && !deeds.rewarded.contains(mission_id);
}

// What there is no room for waits in the gift box.
_NamedRewardData giveReward(Player& player, int32_t mission_id, bool asGift)
{
    // Marking comes with the giving: from here isUncollected is false, and the same reward cannot
    // be collected again.
    player.state<Deeds>().rewarded[mission_id] = player.realm.now();
    const _MissionData mission = describeMission(player, mission_id);
    auto thing = describeReward(
        player.realm.world,
        {.pri_id = uint32_t(mission.reward_pri_id), .kind = mission.reward_kind, .num = mission.reward_num});
    // With asGift the player's own room is not even tried. Otherwise take comes first, and the
    // gift box gets what it turns down, under the mission's title.
    if (asGift || !player.take(thing)) player.addGift(thing, mission.title);
    return thing;
}

// Also after the mission's time, for a page that was open before.
Reply mission_result(Player& player, const Dictionary& request)
{
    const auto mission_id = int32_t(request.number("mission_id"));
    // Refuses both a mission that was never fulfilled and one whose reward has been given, so a
    // repeated request brings nothing.
    if (!isUncollected(player, mission_id)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    const auto thing = giveReward(player, mission_id, false);
    return success({"user_mission", "mission_cnt_data", "user_status", "user_chara", "user_weapon",
                    "user_create_weapon", "user_material", "user_material_num", "user_item", "user_present"})
        .withList(rewardFiles(player.realm.world, thing));
}

}  // namespace

void countDeed(Player& player, const std::string& deed)
{
    // Deeds that no mission asks for are not counted, so a mission added later for such a deed
    // starts from 0.
    const auto isAsked = [&](const auto& mission) {
        return mission.value.dictionary()->text("goal") == deed;
    };
    if (std::ranges::none_of(player.realm.world.table("missions"), isAsked)) return;
    // It counts for the season in which it was done, though the login that begins it may be still to come.
    if (player.state<Deeds>().season != seasonNow(player.realm).start) sendMissionRewards(player);
    // Both counters grow together; sendMissionRewards clears only the second.
    ++player.state<Deeds>().done[deed];
    ++player.state<Deeds>().done_in_season[deed];
}

void noteMissions(Player& player)
{
    for (const auto& [id, value] : player.realm.world.table("missions")) {
        const Dictionary mission = missionOf(player, toNumber(id));
        // try_emplace keeps the time of the first fulfilment when this runs again, and the mark
        // stays though the player may later fall below the goal.
        if (isOn(player, id) && reached(player, mission) >= mission.number("max"))
            player.state<Deeds>().fulfilled.try_emplace(int32_t(toNumber(id)), player.realm.now());
    }
}

// Sends rewards that can no longer be collected to the gift box and, when the season has changed,
// opens its missions again. Missions that are still on are left for the player to collect.
void sendMissionRewards(Player& player)
{
    auto& deeds = player.state<Deeds>();
    const SeasonTimes season = seasonNow(player.realm);
    const bool isNewSeason = deeds.season != season.start;
    for (const auto& [id, value] : player.realm.world.table("missions")) {
        const auto mission_id = int32_t(toNumber(id));
        const bool beginsAnew = isNewSeason && value.dictionary()->number("season");
        // This must come before the marks are erased below, since isUncollected reads them. A
        // seasonal mission fulfilled last season is thus paid as a gift first and can then be
        // earned anew.
        if ((beginsAnew || !isOn(player, id)) && isUncollected(player, mission_id))
            giveReward(player, mission_id, true);
        if (!beginsAnew) continue;
        deeds.fulfilled.erase(mission_id);
        deeds.rewarded.erase(mission_id);
    }
    if (!isNewSeason) return;
    // The season is changed only after the loop, because missionOf takes the times of seasonal
    // missions from here and the loop still has to judge them by the old ones.
    deeds.season = season.start;
    deeds.season_end = season.end;
    deeds.done_in_season.clear();
}

extern const Feature missions{
    .handlers = {{"mission/result.php", mission_result, {number("mission_id")}}},
    .parts = {{"user_mission", userMission}, {"mission_cnt_data", missionCntData}},
};

}  // namespace server
