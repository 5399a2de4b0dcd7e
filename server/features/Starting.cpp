/*
 * Turns a known phone into a player and hands out what a new one begins with. The openers work on
 * the Realm, because no player need exist yet, while the handlers are given a Player. Registration
 * looks the phone up, adds the player, reads the status from the start table, and then has
 * giveStart and meetPeople fill in the rest. A second registration finds the player and only
 * repeats the id.
 */
#include "core/Str.h"
#include "server/Handlers.h"
#include "server/People.h"

// How a phone comes to its player.
namespace server {

namespace {

Reply define_download(Realm& realm, const Dictionary&)
{
    return success().with("define_data", realm.world.table("constants"));
}

// The first weapons go to the first characters, and these are the main party. Who skips the tutorial has met
// many more than who comes into it.
void giveStart(Player& player)
{
    const Dictionary& start = player.realm.world.table("start");
    const bool isNew = player.realm.hasTutorial;
    for (int32_t id : Str::splitNumbers(start.text(isNew ? "starters" : "charas"), ","))
        player.addChara(uint32_t(id));
    auto carrier = player.charas.begin();
    for (int32_t id : Str::splitNumbers(start.text(isNew ? "starter_weapons" : "weapons"), ",")) {
        const uint32_t weapon = player.addWeapon(uint32_t(id));
        // With three weapons and two characters, the third weapon is owned but carried by nobody.
        if (carrier != player.charas.end()) (carrier++)->second.weapon_uid = weapon;
    }
    // Both lists hold pairs: "5:10,7:3" sets 5 to 10 and 7 to 3. A piece that does not give
    // exactly two numbers is passed over, and of a repeated id the last count stays.
    for (auto [key, things] : {std::pair("materials", &player.materials), {"items", &player.items}})
        for (const std::string& thing : Str::split(start.text(key), ",")) {
            const std::vector<int32_t> numbers = Str::splitNumbers(thing, ":");
            if (numbers.size() == 2) (*things)[numbers[0]] = numbers[1];
        }

    const _Define& d = player.realm.define();
    // Party ids begin at 1, and party 1 alone is marked main, the mark by which mainParty in
    // Stories.cpp finds it.
    for (int id = 1; id <= d.DEF_PARTY_MAX; ++id) player.parties[id] = {.party_id = id, .main_flg = id == 1};
    for (int id = 1; id <= d.DEF_EXPLORE_PARTY_MAX; ++id) player.expeditions[id] = {.party_id = int8_t(id)};
    carrier = player.charas.begin();
    // When the characters run out, the remaining places stay as the party was built.
    for (uint32_t& place : player.parties[1].chara_uid)
        if (carrier != player.charas.end()) place = (carrier++)->first;
}

Reply regist_register(Realm& realm, const Dictionary& request)
{
    // The publisher's id for the phone is the player's id as well.
    if (!realm.accounts.phones.has(request.text("uid")))
        return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    const auto ownId = uint32_t(request.number("uid"));
    // Without this test a phone that registers again would have its status reset and its first
    // things dealt anew.
    if (!realm.players.find(ownId)) {
        Player& player = realm.players.add(ownId);
        const Dictionary& start = realm.world.table("start");
        player.status = readRecord<_UserStatus>(start);
        // Reading the record replaces the whole status, so whatever is set by hand has to follow
        // it.
        player.status.rcvr_time = realm.now();
        player.addExp(0);
        giveStart(player);
        meetPeople(player);
        if (!realm.hasTutorial) {
            player.status.tuto_prog = int8_t(realm.define().DEF_TUTORIAL_PROG_END);
            player.status.name = start.text("given_name");
        }
    }
    return success().with("own_id", ownId);
}

Reply set_user_agent(Player& player, const Dictionary& request)
{
    // Registration may leave the agent out, and then the one already stored is kept.
    if (!request.text("new_user_agent").empty()) player.user_agent = request.text("new_user_agent");
    return success();
}

Reply push_set_device_token(Player& player, const Dictionary& request)
{
    player.device_token = request.text("device_token");
    return success();
}

Reply cache_set_dl_list(Player&, const Dictionary&)
{
    // The list is accepted but not kept.
    return success();
}

Value userStatus(const Player& player)
{
    return writeRecord(player.status);
}

}  // namespace

extern const Feature starting{
    .handlers = {{"regist/set_user_agent.php", set_user_agent, {maybe(text("new_user_agent"))}},
                 {"login/set_user_agent.php", set_user_agent, {text("new_user_agent")}},
                 {"push/set_device_token.php", push_set_device_token, {text("device_token")}},
                 {"cache/set_dl_list.php", cache_set_dl_list, {texts("")}}},
    .openers = {{"define/download.php", define_download},
                {"regist/register.php", regist_register, {text("uid")}},
                // The phone may say here who it was before it was updated.
                {"cache/del_dl_list.php", define_download}},
    .parts = {{"user_status", userStatus}},
};

}  // namespace server
