/*
 * Edits the battle parties and the expedition parties, two maps that draw on the same characters.
 * Each edit follows one path: copy the expeditions, change the places, withdraw the chosen
 * characters from the other kind of party, and let keep judge the outcome as a whole. The changes
 * are made in place before they are judged, so a handler has to answer with a refusal when a step
 * fails. The builders at the top describe the same maps to the phone.
 */
#include <algorithm>
#include <set>

#include "engine/data/Fill.h"
#include "records/battle/SkillLib.h"
#include "server/Catalogue.h"
#include "server/Handlers.h"

// The parties that a player's characters form for battles and expeditions.
namespace server {

namespace {

Value userParty(const Player& player)
{
    return writeMap(player.parties);
}

// A party opens with the player's level.
Value userExplore(const Player& player)
{
    // A copy, since the level and the open flag are worked out for the reply and are not stored
    // with the player.
    std::map<int32_t, _ExplorePartyData> parties = player.expeditions;
    for (auto& [id, party] : parties) {
        // Takes the first level in the table's order that allows this many parties, so the levels
        // must stand in rising order. If level 10 is the first with an explore_max of 2, party 2
        // opens at 10.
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
    // A clear_time of 0 means that the party is not away, and it is left out.
    for (const auto& [id, party] : player.expeditions)
        if (party.clear_time) times.set(toText(int64_t(id)), party.clear_time);
    return times;
}

// Takes parties over from keys like "chara_uid1_2", the first place of the second party. False when one of
// them cannot be: nobody is in a party twice, nor beside another of the same kind.
template <class Party>
bool change(std::map<int32_t, Party>& parties, const Player& player, const Dictionary& request)
{
    // Every party is checked, also those the request does not mention. Places may already be
    // altered when this returns false, so the caller must refuse the request.
    for (auto& [id, party] : parties) {
        std::set<uint32_t> kinds;
        for (size_t place = 0; place < party.chara_uid.size(); ++place) {
            const std::string key = fill("chara_uid%d_%d", place + 1, id);
            // Places count from 1 in the key and from 0 in the array. A key that is absent leaves
            // whoever is there.
            if (request.has(key)) party.chara_uid[place] = uint32_t(request.number(key));
            // 0 is an empty place. It is skipped before the test for kinds, since several places
            // may be empty.
            if (party.chara_uid[place] == 0) continue;
            const auto chara = player.charas.find(party.chara_uid[place]);
            // Fails for a character the player does not own, and for a second one with the same
            // chara_id, even if their own ids differ.
            if (chara == player.charas.end() || !kinds.insert(chara->second.chara_id).second) return false;
        }
    }
    return true;
}

// Whoever has joined one kind of party leaves the other.
template <class Party, class Others>
void withdraw(std::map<int32_t, Party>& parties, const std::map<int32_t, Others>& others)
{
    // An empty place also finds the empty places of other parties, which only sets 0 to 0 again.
    for (auto& [id, party] : parties)
        for (uint32_t& u_id : party.chara_uid)
            for (const auto& [otherId, other] : others)
                if (std::ranges::count(other.chara_uid, u_id)) u_id = 0;
}

// Compares with the copy from before the edit, so it notices members moved by the request itself
// as well as those taken out by withdraw. Each party must also be in the copy, or at() throws;
// edits change places and add no parties.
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
    // Other parties may have gaps; only the one with main_flg may not.
    const bool isWhole = std::ranges::all_of(player.parties, [](const auto& one) {
        return !one.second.main_flg || !std::ranges::count(one.second.chara_uid, 0u);
    });
    if (!isWhole || isMoved(player, before)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    return success({"user_party", "user_explore"});
}

Reply edit_set_party(Player& player, const Dictionary& request)
{
    // Must be copied before anything changes, since withdraw may pull a character out of an
    // expedition that is under way, and keep can only tell by comparing.
    const auto before = player.expeditions;
    if (!change(player.parties, player, request)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    withdraw(player.expeditions, player.parties);
    return keep(player, before);
}

Reply explore_set_party(Player& player, const Dictionary& request)
{
    const auto before = player.expeditions;
    if (!change(player.expeditions, player, request)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    // Taking someone for an expedition can leave a gap in the main party, and keep then refuses
    // the whole edit.
    withdraw(player.parties, player.expeditions);
    return keep(player, before);
}

Reply edit_set_main(Player& player, const Dictionary& request)
{
    return setMainParty(player, int32_t(request.number("party_id")), request);
}

// How much a character with its weapon counts by a criterion. Whoever has the attribute asked for comes
// before all others.
int64_t worthOf(const _Define& d, int8_t criterion, const _DetailData& pair)
{
    const bool isExclusive = SkillLib::isWeaponEclsSkill(pair.weapon, pair.chara);
    const int64_t value =
        DetailLib::getViewStatusNum(criterion == d.DEF_PARTY_AUTO_FLG_HP ? 2 : 1, pair, isExclusive);
    // The bonus is larger than ordinary values, so the attribute decides first and strength
    // second: 100 with the attribute becomes 2147483747 and beats 5000 without it. The sum is 64
    // bits wide and does not overflow.
    for (const auto& [flag, attribute] : {std::pair(d.DEF_PARTY_AUTO_FLG_ATTR_UN, d.DEF_ATTR_UN),
                                          {d.DEF_PARTY_AUTO_FLG_ATTR_FLAME, d.DEF_ATTR_FLAME},
                                          {d.DEF_PARTY_AUTO_FLG_ATTR_AQUA, d.DEF_ATTR_AQUA},
                                          {d.DEF_PARTY_AUTO_FLG_ATTR_TREE, d.DEF_ATTR_TREE}})
        if (criterion == flag && pair.chara.attr_id == attribute) return value + INT32_MAX;
    return value;
}

// The strongest who are free, none of a group beside another.
Reply edit_set_auto(Player& player, const Dictionary& request)
{
    const auto party = player.parties.find(int32_t(request.number("party_id")));
    if (party == player.parties.end()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    // When set, members of any expedition party are passed over, even if it has not left. When not
    // set they may be taken, and withdraw clears their places there. Those who are away are never
    // free.
    const bool sparesExpeditions = request.number("where_flg") != 0;
    const auto isFree = [&](uint32_t u_id) {
        return !player.isAway(u_id) &&
               !(sparesExpeditions && std::ranges::any_of(player.expeditions, [u_id](const auto& one) {
                     return std::ranges::count(one.second.chara_uid, u_id) > 0;
                 }));
    };
    std::vector<std::pair<int64_t, _CharaData>> free;
    for (const auto& [u_id, owned] : player.charas) {
        if (!isFree(u_id)) continue;
        const _DetailData pair = describePair(player, u_id);
        free.emplace_back(worthOf(player.realm.define(), int8_t(request.number("auto_flg")), pair),
                          pair.chara);
    }
    // Sorts by worth alone, highest first. Equals keep the order in which the player's characters
    // are stored.
    std::ranges::stable_sort(free, std::greater(), [](const auto& one) { return one.first; });

    const auto before = player.expeditions;
    std::set<int32_t> groups;
    // Emptied first, so that places stay 0 when there are too few groups to fill them. For the
    // main party keep then refuses.
    party->second.chara_uid = {};
    for (const auto& [worth, chara] : free) {
        if (groups.size() == party->second.chara_uid.size()) break;
        // The number of groups so far is also the next place. It is read before the insert, so
        // with groups 7, 7 and 9 the first goes to place 0, the second is skipped and the third
        // goes to place 1.
        const size_t place = groups.size();
        if (groups.insert(chara.group_id).second) party->second.chara_uid[place] = chara.u_id;
    }
    withdraw(player.expeditions, player.parties);
    return keep(player, before);
}

// All places of each party that was changed.
const Keys draft{number("chara_uid1_%d"), number("chara_uid2_%d"), number("chara_uid3_%d"),
                 number("chara_uid4_%d")};

}  // namespace

// It comes with its members, who may be known to the phone alone.
Reply setMainParty(Player& player, int32_t party_id, const Dictionary& request)
{
    const auto before = player.expeditions;
    const auto chosen = player.parties.find(party_id);
    if (chosen == player.parties.end()) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    // The request names its places without a party, as "chara_uid1". They are renamed to keys like
    // "chara_uid1_3" for party 3, so that change can apply its usual checks.
    Dictionary places;
    for (size_t place = 1; place <= chosen->second.chara_uid.size(); ++place)
        places.set(fill("chara_uid%d_%d", place, chosen->first), request.number(fill("chara_uid%d", place)));
    if (!change(player.parties, player, places)) return refusal(&_Define::DEF_RETURN_CODE_PARAM_ERROR);
    // Exactly one party ends up as the main one. The flag has to move before keep, which must find
    // the new main party whole and lets the old one have gaps.
    for (auto& [id, party] : player.parties) party.main_flg = id == chosen->first;
    withdraw(player.expeditions, player.parties);
    return keep(player, before);
}

extern const Feature parties{
    .handlers = {{"edit/set_party.php", edit_set_party, draft},
                 {"edit/set_main.php",
                  edit_set_main,
                  {number("party_id"), number("chara_uid1"), number("chara_uid2"), number("chara_uid3"),
                   number("chara_uid4")}},
                 {"edit/set_auto.php",
                  edit_set_auto,
                  {number("party_id"), number("auto_flg"), flag("where_flg")}},
                 {"explore/set_party.php", explore_set_party, draft}},
    .parts = {{"user_party", userParty}, {"user_explore", userExplore}, {"time_explore", timeExplore}},
};

}  // namespace server
