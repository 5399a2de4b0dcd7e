#pragma once

#include <map>

#include "server/Realm.h"

namespace server {

// What a player keeps of an event's box: the points to draw for, and how often each prize is out. Both are
// gone when the event comes round again.
struct OpenBox {
    // When the event has begun.
    int64_t run = 0;
    int32_t points = 0;
    // By the prizes' ids.
    std::map<int32_t, int32_t> drawn;
};

// Of the event's run that goes on, or has ended a short while ago.
OpenBox& boxOf(Player& player, int32_t event_id);
OpenBox boxOf(const Player& player, int32_t event_id);
// What its stages earn, and its box costs.
inline int32_t& boxPoints(Player& player, int32_t event_id)
{
    return boxOf(player, event_id).points;
}
inline int32_t boxPoints(const Player& player, int32_t event_id)
{
    return boxOf(player, event_id).points;
}

// A prize of a box, and how many of it are still in there.
struct Prize {
    int32_t id;
    _NamedRewardData thing;
    int32_t count, left;
    bool isBest;
};

// A box as it stands before a player.
struct BoxView {
    BoxView(const Player& player, int64_t box_id);
    bool hasBestLeft() const;

    const Dictionary& record;
    int32_t event_id;
    // Its event goes on, or has ended a short while ago.
    bool isOpen = false;
    bool isAfter = false;
    int32_t points = 0;
    std::vector<Prize> prizes;
    int32_t left = 0;
};

// A box's prizes as a web page lists them, those that the player has drawn marked. The query names the
// player, the event and the box.
std::string describePrizes(Realm& realm, const std::string& query);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::OpenBox> = fields(FIELDS(server::OpenBox, run, points, drawn));
