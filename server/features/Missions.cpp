#include "server/Missions.h"

#include "records/home/MissionLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"
#include "server/People.h"
#include "server/Quests.h"

// What players are rewarded for. A goal is something that they have, or a request: then it counts how often
// that has been done.
namespace server {

namespace {

int64_t reached(const Player& player, const std::string& goal)
{
    if (goal == "lv") return player.status.lv;
    if (goal == "charas") return int64_t(player.charas.size());
    if (goal == "weapons") return int64_t(player.weapons.size());
    if (goal == "friends") return int64_t(player.state<Friendships>().friends.size());
    if (goal == "stages") return int64_t(player.state<QuestRecord>().best.size());
    const auto& done = player.state<Deeds>().done;
    const auto found = done.find(goal);
    return found == done.end() ? 0 : found->second;
}

_MissionData describeMission(const Player& player, int32_t mission_id)
{
    const World& world = player.realm.world;
    const Dictionary& record = world.record("missions", mission_id);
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
    mission.cnt = deeds.fulfilled.contains(mission_id)
                      ? mission.max
                      : int32_t(std::min<int64_t>(reached(player, record.text("goal")), mission.max));
    return mission;
}

bool isOn(const Player& player, const Dictionary& mission)
{
    return player.realm.isOn(mission, "start_time", "end_time");
}

// Those with a limit of time come and go.
Value userMission(const Player& player)
{
    std::vector<_MissionData> missions;
    for (const auto& [id, value] : player.realm.world.table("missions"))
        if (isOn(player, *value.dictionary()))
            missions.push_back(describeMission(player, int32_t(toNumber(id))));
    return writeList(missions);
}

Value missionCntData(const Player& player)
{
    const World& world = player.realm.world;
    std::vector<_MissionCntData> groups;
    for (const auto& [id, group] : world.table("mission_groups")) {
        groups.push_back({int8_t(toNumber(id)), 0, group.dictionary()->text("title")});
        for (const auto& [missionId, mission] : world.table("missions"))
            if (mission.dictionary()->text("cate_id") == id && isOn(player, *mission.dictionary()))
                ++groups.back().cnt;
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
    player.state<Deeds>().rewarded[mission_id] = player.realm.now();
    const _MissionData mission = describeMission(player, mission_id);
    auto thing = describeReward(
        player.realm.world,
        {.pri_id = uint32_t(mission.reward_pri_id), .kind = mission.reward_kind, .num = mission.reward_num});
    if (asGift || !player.take(thing)) player.addGift(thing, mission.title);
    return thing;
}

// Also after the mission's time, for a page that was open before.
Reply mission_result(Player& player, const Dictionary& request)
{
    const auto mission_id = int32_t(request.number("mission_id"));
    if (!isUncollected(player, mission_id)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    const auto thing = giveReward(player, mission_id, false);
    return success({"user_mission", "mission_cnt_data", "user_status", "user_chara", "user_weapon",
                    "user_create_weapon", "user_material", "user_material_num", "user_item", "user_present"})
        .withList(rewardFiles(player.realm.world, thing));
}

}  // namespace

void countDeed(Player& player, const std::string& deed)
{
    for (const auto& [id, mission] : player.realm.world.table("missions"))
        if (mission.dictionary()->text("goal") == deed) {
            ++player.state<Deeds>().done[deed];
            return;
        }
}

void noteMissions(Player& player)
{
    for (const auto& [id, value] : player.realm.world.table("missions")) {
        const Dictionary& mission = *value.dictionary();
        if (isOn(player, mission) && reached(player, mission.text("goal")) >= mission.number("max"))
            player.state<Deeds>().fulfilled.try_emplace(int32_t(toNumber(id)), player.realm.now());
    }
}

void sendMissionRewards(Player& player)
{
    for (const auto& [id, value] : player.realm.world.table("missions")) {
        const auto mission_id = int32_t(toNumber(id));
        if (!isOn(player, *value.dictionary()) && isUncollected(player, mission_id))
            giveReward(player, mission_id, true);
    }
}

extern const Feature missions{
    .handlers = {{"mission/result.php", mission_result, {number("mission_id")}}},
    .parts = {{"user_mission", userMission}, {"mission_cnt_data", missionCntData}},
};

}  // namespace server
