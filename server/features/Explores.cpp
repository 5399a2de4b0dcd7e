/*
 * Sends a party away, calls it back and pays out what it found, all on the party record that the
 * player keeps under party_id. A non-zero clear_time marks a party as away: a start demands zero
 * and writes the moment of return, while a cancel and a result demand non-zero. Both ways home go
 * through comeHome, which clears that mark, so one journey is paid once.
 */
#include <algorithm>

#include "server/Catalogue.h"
#include "server/Handlers.h"

// Expeditions, from the departure of a party to what it brings home.
namespace server {

namespace {

// Names a member of _Define instead of its value; refusal also takes a plain number, as with
// StillAway.
constexpr ReplyCode Refused = &_Define::DEF_RETURN_CODE_PARAM_ERROR;
// For a phone whose clock is fast.
constexpr int16_t StillAway = 302;

// The pointer leads into player.expeditions, so changes through it are kept. It is null for an
// unknown party_id, and callers test that first.
_ExplorePartyData* findParty(Player& player, const Dictionary& request)
{
    const auto party = player.expeditions.find(int32_t(request.number("party_id")));
    return party == player.expeditions.end() ? nullptr : &party->second;
}

void comeHome(_ExplorePartyData& party)
{
    party.explore_id = party.clear_time = 0;
}

Reply explore_set_start(Player& player, const Dictionary& request)
{
    _ExplorePartyData* party = findParty(player, request);
    const auto explore_id = int32_t(request.number("explore_id"));
    const Dictionary& destination = player.realm.world.record("explores", explore_id);
    // The null test has to come first, as the later terms read the party. A single zero in
    // chara_uid refuses the start, so a party leaves only with all its places filled.
    if (!party || !destination.exists() || party->clear_time || party->party_id > player.status.explore_max ||
        std::ranges::count(party->chara_uid, 0u))
        return refusal(Refused);
    const int16_t perk = perkOf(player, player.realm.define().DEF_ACCOUNT_GRADE_EFFECT_EXPLORE_TIME);
    party->explore_id = explore_id;
    // Holds a moment, not a duration, which is why the other handlers can compare it directly with
    // now.
    party->clear_time =
        int32_t(player.realm.now()) + ExploreLib::getWaitTime(int32_t(destination.number("wait_time")), perk);
    return success({"user_status", "user_explore"}).with("local_time", party->clear_time);
}

// Who has come back in the meantime keeps what it has brought.
Reply explore_set_cancel(Player& player, const Dictionary& request)
{
    _ExplorePartyData* party = findParty(player, request);
    if (!party || !party->clear_time) return refusal(Refused);
    // A party whose clear_time equals now counts as back, just as in explore_result, so it is
    // never both cancelled and ready. The reply is a success either way.
    if (party->clear_time > player.realm.now()) comeHome(*party);
    return success({"user_status", "user_explore"});
}

// Some of what there is to find, and more for every ten levels. Each thing is half as likely as the one
// before it.
std::vector<_NamedRewardData> find(Realm& realm, const Dictionary& destination, int level)
{
    const std::vector<_NamedRewardData> things = readRewards(realm.world, destination.text("finds"));
    std::vector<_NamedRewardData> found;
    // The division drops the remainder: level 37 gives 2 + 3 = 5 things, unless the realm's
    // maximum is lower.
    const int most = std::min<int>(realm.define().DEF_REWARD_EXPLORE_DROP_MAX, 2 + level / 10);
    while (!things.empty() && int(found.size()) < most) {
        // Each draw starts again from the first thing, so the same one can be found twice. The
        // last takes what remains: three things have chances of 1/2, 1/4 and 1/4.
        size_t which = 0;
        while (which + 1 < things.size() && realm.chance(2)) ++which;
        found.push_back(things[which]);
    }
    return found;
}

// Only materials and items can be new; for other kinds the answer is false.
bool isNew(const Player& player, const _NamedRewardData& thing)
{
    const _Define& d = player.realm.define();
    const auto id = int32_t(thing.pri_id);
    if (thing.kind == d.DEF_REWARD_KIND_MATERIAL) return !player.materials.contains(id);
    return thing.kind == d.DEF_REWARD_KIND_ITEM && !player.items.contains(id);
}

Reply explore_result(Player& player, const Dictionary& request)
{
    Realm& realm = player.realm;
    _ExplorePartyData* party = findParty(player, request);
    if (!party || !party->clear_time) return refusal(Refused);
    if (party->clear_time > realm.now()) return refusal(StillAway);

    std::vector<_DetailData> members;
    int levels = 0;
    // Described before gainExp runs, so detail_data and the average use the levels from before the
    // gain. Numbers that the player no longer has are skipped and do not count in the average.
    for (const uint32_t u_id : party->chara_uid) {
        const auto chara = player.charas.find(u_id);
        if (chara == player.charas.end()) continue;
        members.push_back(describePair(player, u_id));
        levels += members.back().chara.lv;
    }
    // Rounded down, and zero for an empty party to avoid dividing by zero: levels 10, 15 and 21
    // give 15.
    const int level = members.empty() ? 0 : levels / int(members.size());
    const Dictionary& destination = realm.world.record("explores", party->explore_id);
    // Two per cent more for each level: at level 15 an amount of 200 becomes 200 * 130 / 100 =
    // 260.
    const auto grown = [level](int64_t amount) { return int32_t(amount * (100 + 2 * level) / 100); };
    _ExploreRewardData reward{.chara_exp = grown(destination.number("exp")),
                              .money = grown(destination.number("money")),
                              .over_flg = level >= destination.number("lv")};
    // The destination has to be looked up before this, since explore_id is cleared here.
    comeHome(*party);
    for (const _DetailData& member : members)
        gainExp(realm.world, player.charas[member.chara.u_id], reward.chara_exp);
    player.earn(&_UserStatus::money, reward.money);

    Reply reply =
        success({"user_status", "user_chara", "user_explore", "user_weapon", "user_create_weapon",
                 "user_material", "user_material_num", "user_item", "user_present", "user_mission"});
    std::vector<std::string> files;
    for (const _NamedRewardData& thing : find(realm, destination, level)) {
        // isNew has to be asked before takeLoot, which changes what the player holds.
        reward.drop_item.push_back({thing.kind, int32_t(thing.pri_id), isNew(player, thing), thing.rare_id,
                                    thing.tribe_id, thing.attr_id});
        player.takeLoot(thing, "探索的收穫：" + destination.text("name"));
        for (std::string& file : rewardFiles(realm.world, thing)) files.push_back(std::move(file));
    }
    return reply.with("detail_data", writeList(members))
        .with("reward_data", writeRecord(reward))
        .with("chara_exp_data", charaExpData(realm.world))
        .withList(files);
}

}  // namespace

extern const Feature explores{
    .handlers = {{"explore/set_start.php", explore_set_start, {number("party_id"), number("explore_id")}},
                 {"explore/set_cancel.php", explore_set_cancel, {number("party_id")}},
                 {"explore/result.php", explore_result, {text("file_version"), number("party_id")}}},
};

}  // namespace server
