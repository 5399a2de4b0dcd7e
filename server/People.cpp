/*
 * Keeps friendships between a player and others, who are either records of the world's table or
 * players of this server. Lookups try the world first. Between two players each change is written
 * into both their states, while for people of the world only the player's side exists. Their
 * behaviour is worked out from elapsed time whenever meetPeople runs, so nothing happens to them
 * between its calls. The helpers for a battle are chosen from the same lists.
 */
#include "server/People.h"

#include <algorithm>

#include "server/Catalogue.h"
#include "server/Realm.h"

namespace server {

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour;

const Dictionary& personOf(const Realm& realm, uint32_t own_id)
{
    return realm.world.record("people", own_id);
}

// What a player of this server keeps of friendship; the people of the world need no memory.
Friendships* friendshipsOf(Realm& realm, uint32_t own_id)
{
    Player* other = realm.players.find(own_id);
    return other ? &other->state<Friendships>() : nullptr;
}

}  // namespace

_DetailData leaderOf(const Player& player)
{
    // Ids of characters start at 1, so an empty first place, 0, is not found among them. Without a
    // party that fits, the result is an empty record.
    for (const auto& [id, party] : player.parties)
        if (party.main_flg == 1 && player.charas.contains(party.chara_uid[0]))
            return describePair(player, party.chara_uid[0]);
    return {};
}

std::optional<_FriendData> findPerson(Realm& realm, uint32_t own_id)
{
    if (const Dictionary& person = personOf(realm, own_id); person.exists()) {
        auto found = readRecord<_FriendData>(person);
        found.own_id = own_id;
        // People of the world never log in; their last login moves along with the clock, so that
        // it always lies the same number of hours back.
        found.login_time = realm.now() - person.number("hours_ago") * Hour;
        found.leader = describeLeader(realm.world, person);
        return found;
    }
    const Player* other = realm.players.find(own_id);
    if (!other) return std::nullopt;
    return _FriendData{own_id, other->status.name, other->status.lv, other->login_time, leaderOf(*other)};
}

void meetPeople(Player& player)
{
    Realm& realm = player.realm;
    auto& own = player.state<Friendships>();
    const int64_t now = realm.now();
    const bool isNew = own.begun == 0;
    if (isNew) own.begun = now;
    for (const auto& [id, value] : realm.world.table("people")) {
        const Dictionary& person = *value.dictionary();
        const auto own_id = static_cast<uint32_t>(toNumber(id));
        if (isNew && person.number("is_friend")) own.friends[own_id] = now;
        // The day on which this person asks, counted from 1, or 0 for never. With 3, the request
        // comes once two full days, 172800 seconds, have passed since begun.
        const int64_t asksOn = person.number("applies");
        if (!asksOn || now < own.begun + (asksOn - 1) * Day || std::ranges::count(own.heard, own_id))
            continue;
        // Noted even if the person is a friend already or was asked by the player, so no request
        // comes later either.
        own.heard.push_back(own_id);
        if (!isFriend(player, own_id) && !own.asked.contains(own_id)) own.applicants[own_id] = now;
    }
    // Some say yes after their time; the others let it lie.
    for (auto asked = own.asked.begin(); asked != own.asked.end();) {
        // Copied, as the entry is erased below while its id is still needed.
        const auto [own_id, since] = *asked;
        const Dictionary& person = personOf(realm, own_id);
        const int64_t waits = person.number("answers");
        constexpr int64_t Patience = 3 * Day;
        const bool isYes = waits > 0 && now >= since + waits * Hour;
        // Players of this server have no record here, so requests to them stay until they answer
        // themselves. A person's request stays until the yes is due or three days are over.
        if (!person.exists() || (!isYes && now < since + Patience)) {
            ++asked;
            continue;
        }
        // Erased before befriend, which erases the same id from this map and would otherwise
        // invalidate the iterator. A yes that finds no room for friends is lost with the request.
        asked = own.asked.erase(asked);
        if (isYes && hasRoomForFriends(player)) befriend(player, own_id);
    }
}

bool isFriend(const Player& player, uint32_t own_id)
{
    return player.state<Friendships>().friends.contains(own_id);
}

int32_t gloryOf(const Player& player, uint32_t own_id)
{
    return isFriend(player, own_id) ? 10 : 5;
}

bool hasRoomForFriends(const Player& player)
{
    return static_cast<int64_t>(player.state<Friendships>().friends.size()) < player.status.friend_max;
}

void befriend(Player& player, uint32_t own_id)
{
    const int64_t now = player.realm.now();
    const auto join = [now](Friendships& one, uint32_t other) {
        one.friends[other] = now;
        one.applicants.erase(other);
        one.asked.erase(other);
    };
    join(player.state<Friendships>(), own_id);
    // Null for people of the world: then there is no other side to change.
    if (Friendships* other = friendshipsOf(player.realm, own_id)) join(*other, player.own_id);
}

void part(Player& player, uint32_t own_id)
{
    player.state<Friendships>().friends.erase(own_id);
    if (Friendships* other = friendshipsOf(player.realm, own_id)) other->friends.erase(player.own_id);
}

void turnDown(Player& player, uint32_t own_id)
{
    // The list of those heard is left alone, so people of the world, who ask once, don't return
    // after this.
    player.state<Friendships>().applicants.erase(own_id);
    if (Friendships* other = friendshipsOf(player.realm, own_id)) other->asked.erase(player.own_id);
}

std::vector<uint32_t> helpersOf(const Player& player)
{
    const Realm& realm = player.realm;
    const _Define& d = realm.define();
    std::vector<std::pair<int64_t, uint32_t>> friends, strangers;
    // Friends who play on this server count as 0 hours away, which puts them at the front. Those
    // of the world follow in the loop below.
    for (const auto& [own_id, since] : player.state<Friendships>().friends)
        if (!personOf(realm, own_id).exists()) friends.emplace_back(0, own_id);
    for (const auto& [id, value] : realm.world.table("people")) {
        const auto own_id = static_cast<uint32_t>(toNumber(id));
        // Friends who have just played come first. Of the others those are first who are about as far as the
        // player, with new ones every day.
        constexpr int64_t Near = 6;
        // Levels are compared in bands of six: a distance of 4 is band 0, one of 7 band 1. Each
        // band is worth 1009, more than the greatest remainder of the daily shuffle, 1008, so the
        // shuffle changes the order only within a band. Person 1 gets 856 on day 0 and 118 on day
        // 1.
        const int64_t apart = std::abs(value.dictionary()->number("lv") - player.status.lv);
        if (isFriend(player, own_id))
            friends.emplace_back(value.dictionary()->number("hours_ago"), own_id);
        else if (!player.state<Friendships>().applicants.contains(own_id))
            strangers.emplace_back(apart / Near * 1009 + (own_id * 7919 + realm.today() * 271) % 1009,
                                   own_id);
    }
    std::vector<uint32_t> helpers;
    const auto add = [&helpers](auto& people, int most) {
        // Pairs sort by the first number and then by id, so the choice stays the same all day as
        // long as levels and friendships do.
        std::ranges::sort(people);
        for (size_t i = 0; i < people.size() && i < static_cast<size_t>(most); ++i)
            helpers.push_back(people[i].second);
    };
    add(friends, d.DEF_BATTLE_FRIEND_LIST_MAX);
    add(strangers, d.DEF_BATTLE_NORMAL_LIST_MAX);
    return helpers;
}

}  // namespace server
