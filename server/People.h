#pragma once

#include <optional>

#include "records/home/FriendLib.h"
#include "server/Player.h"

namespace server {

// Who a player's friends are, and who might become one.
struct Friendships {
    static constexpr auto Name = "friendships";

    // Since the player has been among people.
    int64_t begun = 0;
    // By their ids, and since when: friends, those who ask to be one, and those whom the player has asked.
    std::map<uint32_t, int64_t> friends, applicants, asked;
    // People of the world who have asked once: they don't insist.
    std::vector<uint32_t> heard;
};

// Other players: the people of the world, each with a leader and manners of their own, and those who play on
// this server. Nothing for an unknown id.
std::optional<_FriendData> findPerson(Realm& realm, uint32_t own_id);
// The first one of the party that is on top, with what it carries.
_DetailData leaderOf(const Player& player);

// Time goes on: people of the world ask for friendship, and answer those who have asked them.
void meetPeople(Player& player);
bool isFriend(const Player& player, uint32_t own_id);
bool hasRoomForFriends(const Player& player);
// The glory points that a battle beside them brings.
int32_t gloryOf(const Player& player, uint32_t own_id);
// On both sides.
void befriend(Player& player, uint32_t own_id);
void part(Player& player, uint32_t own_id);
// The player turns down someone who would like to be a friend, and who may ask again.
void turnDown(Player& player, uint32_t own_id);

// Whom the player may take along into a battle today: friends, and some whom they don't know.
std::vector<uint32_t> helpersOf(const Player& player);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::Friendships> = fields(FIELDS(server::Friendships, begun, friends,
                                                                    applicants, asked, heard));
