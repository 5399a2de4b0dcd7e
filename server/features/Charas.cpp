#include <algorithm>
#include <set>

#include "core/Str.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// A player's characters, and the parties they form for battles and expeditions.
namespace server {

namespace {

Value userChara(const Player& player)
{
    Dictionary all;
    for (const auto& [u_id, chara] : player.charas) {
        _CharaData data = describeChara(player.realm.world, chara);
        data.u_id = u_id;
        all.set(toText(int64_t(u_id)), writeChara(data));
    }
    return all;
}

Value userParty(const Player& player)
{
    return writeMap(player.parties);
}

// A party opens with the player's level.
Value userExplore(const Player& player)
{
    std::map<int32_t, _ExplorePartyData> parties = player.expeditions;
    for (auto& [id, party] : parties) {
        for (const auto& [lv, level] : player.realm.world.table("levels"))
            if (level.dictionary()->number("explore_max") >= id) {
                party.open_lv = int16_t(toNumber(lv));
                break;
            }
        party.open_flg = player.status.explore_max >= id;
    }
    return writeMap(parties);
}

// When those who are away will be back.
Value timeExplore(const Player& player)
{
    Dictionary times;
    for (const auto& [id, party] : player.expeditions)
        if (party.clear_time) times.set(toText(int64_t(id)), party.clear_time);
    return times;
}

// Takes parties over from keys like "chara_uid1_2", the first place of the second party. False when one of
// them cannot be: nobody is in a party twice, nor beside another of the same kind.
template <class Party>
bool change(std::map<int32_t, Party>& parties, const Player& player, const Dictionary& request)
{
    for (auto& [id, party] : parties) {
        std::set<uint32_t> kinds;
        for (size_t place = 0; place < party.chara_uid.size(); ++place) {
            const std::string key = "chara_uid" + toText(int64_t(place + 1)) + "_" + toText(int64_t(id));
            if (request.has(key)) party.chara_uid[place] = uint32_t(request.number(key));
            if (party.chara_uid[place] == 0) continue;
            const auto chara = player.charas.find(party.chara_uid[place]);
            if (chara == player.charas.end() || !kinds.insert(chara->second.chara_id).second) return false;
        }
    }
    return true;
}

// Whoever has joined one kind of party leaves the other.
template <class Party, class Others>
void withdraw(std::map<int32_t, Party>& parties, const std::map<int32_t, Others>& others)
{
    for (auto& [id, party] : parties)
        for (uint32_t& u_id : party.chara_uid)
            for (const auto& [otherId, other] : others)
                if (std::ranges::count(other.chara_uid, u_id)) u_id = 0;
}

bool isMoved(const Player& player, const std::map<int32_t, _ExplorePartyData>& before)
{
    return std::ranges::any_of(player.expeditions, [&](const auto& one) {
        const _ExplorePartyData& old = before.at(one.first);
        return old.clear_time > 0 && old.chara_uid != one.second.chara_uid;
    });
}

// The main party is always whole, and who is away stays away.
Reply keep(const Player& player, const std::map<int32_t, _ExplorePartyData>& before)
{
    const bool isWhole = std::ranges::all_of(player.parties, [](const auto& one) {
        return !one.second.main_flg || !std::ranges::count(one.second.chara_uid, 0u);
    });
    if (!isWhole || isMoved(player, before)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    return success({"user_party", "user_explore"});
}

Reply edit_set_party(Player& player, const Dictionary& request)
{
    const auto before = player.expeditions;
    if (!change(player.parties, player, request)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    withdraw(player.expeditions, player.parties);
    return keep(player, before);
}

Reply explore_set_party(Player& player, const Dictionary& request)
{
    const auto before = player.expeditions;
    if (!change(player.expeditions, player, request)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    withdraw(player.parties, player.expeditions);
    return keep(player, before);
}

// All places of each party that was changed.
const Keys draft{number("chara_uid1_%d"), number("chara_uid2_%d"), number("chara_uid3_%d"),
                 number("chara_uid4_%d")};

}  // namespace

extern const Feature charas{
    .handlers = {{"edit/set_party.php", edit_set_party, draft},
                 {"explore/set_party.php", explore_set_party, draft}},
    .parts = {{"user_chara", userChara},
              {"user_party", userParty},
              {"user_explore", userExplore},
              {"time_explore", timeExplore}},
};

}  // namespace server
