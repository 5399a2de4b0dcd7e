#include "records/FriendLib.h"
#include "records/MissionLib.h"
#include "records/QuestLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// Other players, and what players have reached.
namespace server {

namespace {

// Those who lend their leader to a battle.
Value helpUser(const Player& player)
{
    std::map<int64_t, _QuestHelpUser> helpers;
    for (const auto& [id, value] : player.realm.world.table("people")) {
        const Dictionary& person = *value.dictionary();
        if (person.number("applies")) continue;
        auto helper = readRecord<_QuestHelpUser>(person);
        helper.own_id = int32_t(toNumber(id));
        helper.friend_flg = person.number("is_friend");
        helper.leader = describeLeader(player.realm.world, person);
        helpers[helper.own_id] = std::move(helper);
    }
    return writeMap(helpers);
}

Value userFriendApply(const Player& player)
{
    std::map<int64_t, _FriendData> people;
    for (const auto& [id, value] : player.realm.world.table("people")) {
        const Dictionary& person = *value.dictionary();
        if (!person.number("applies")) continue;
        auto one = readRecord<_FriendData>(person);
        one.own_id = uint32_t(toNumber(id));
        one.login_time = player.realm.now() - person.number("hours_ago") * 3600;
        one.leader = describeLeader(player.realm.world, person);
        people[one.own_id] = std::move(one);
    }
    return writeMap(people);
}

int64_t reached(const Player& player, const std::string& goal)
{
    if (goal == "lv") return player.status.lv;
    if (goal == "charas") return int64_t(player.charas.size());
    if (goal == "weapons") return int64_t(player.weapons.size());
    return 1;
}

Value userMission(const Player& player)
{
    std::vector<_MissionData> missions;
    for (const auto& [id, value] : player.realm.world.table("missions")) {
        auto mission = readRecord<_MissionData>(*value.dictionary());
        const auto reward = describeReward(
            player.realm.world, {.pri_id = uint32_t(mission.reward_pri_id), .kind = mission.reward_kind});
        mission.mission_id = int32_t(toNumber(id));
        mission.reward_name = reward.name;
        mission.reward_attr_id = reward.attr_id;
        mission.reward_tribe_id = reward.tribe_id;
        mission.reward_rare_id = reward.rare_id;
        mission.cnt =
            int32_t(std::min<int64_t>(reached(player, value.dictionary()->text("goal")), mission.max));
        missions.push_back(std::move(mission));
    }
    return writeList(missions);
}

Value missionCntData(const Player& player)
{
    const World& world = player.realm.world;
    std::vector<_MissionCntData> groups;
    for (const auto& [id, group] : world.table("mission_groups")) {
        groups.push_back({int8_t(toNumber(id)), 0, group.dictionary()->text("title")});
        for (const auto& [missionId, mission] : world.table("missions"))
            if (mission.dictionary()->text("cate_id") == id) ++groups.back().cnt;
    }
    return writeList(groups);
}

}  // namespace

void thankForHelp(Player& player)
{
    const int64_t now = player.realm.now(), before = std::exchange(player.login_time, now);
    if (before == 0) return;
    for (const auto& [id, value] : player.realm.world.table("people")) {
        const Dictionary& person = *value.dictionary();
        if (!person.number("is_friend") || now - person.number("hours_ago") * 3600 <= before) continue;
        if (player.thanks.cnt++ == 0) player.thanks.name = person.text("name");
        const auto sp = int32_t(person.number("sp"));
        player.thanks.sp += sp;
        player.status.sp += sp;
    }
}

extern const Feature social{
    .parts = {{"help_user", helpUser},
              {"user_friend_apply", userFriendApply},
              {"user_mission", userMission},
              {"mission_cnt_data", missionCntData}},
};

}  // namespace server
