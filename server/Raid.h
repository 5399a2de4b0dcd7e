#pragma once

#include "records/event/EventRaidLib.h"
#include "server/Battles.h"
#include "server/Handlers.h"

namespace server {

// A player's part in a raid.
struct RaidHunt {
    static constexpr auto Name = "raid";

    // When the event has begun. Before their first visit players have no part in it.
    int64_t run = 0;
    // The level of the boss, and what was left of it at a time (seen), since when friends have fought on.
    int32_t lv = 1;
    int32_t hp = 0;
    int64_t seen = 0;
    // When the hunt has begun and ends; 0 while there is none.
    int64_t begin = 0, end = 0;
    int32_t points = 0;
    // Characters of other players of this server who help, by their owners.
    std::map<uint32_t, uint32_t> helpers;
    // The player's own characters: to whom they went, and into which hunt.
    struct Lent {
        uint32_t chara_uid = 0;
        int64_t begin = 0;
    };
    std::map<uint32_t, Lent> lent;
    // What they have earned, until the player has seen it, and what of that the phone has been told.
    _UserEventRaidIncentive earned, told;
};

// Time goes by: friends fight on, and those to whom the player has lent characters come to an end. The
// reply tells what they have earned.
void followRaid(Player& player);
// The pictures of the friends whose bosses can be helped against.
std::vector<std::string> raidFiles(const Player& player);
// Whether the player's boss can be fought now.
bool isRaidOpen(const Player& player);
// The boss stands in the last wave with its wounds, and the time that was bought is added. False when the
// player cannot pay for it.
bool prepareRaid(const Player& player, int8_t time_id, BattleData& battle);
// Of all who wait in the battle: higher with each boss that has fallen.
int32_t raidLevel(const Player& player);
// What the boss leaves when it falls now, for the first time on its level.
const Dictionary& raidReward(const Player& player);
void payRaidTime(Player& player, int8_t time_id);
// The boss has fallen: whoever has lent a character is paid, and a stronger one comes.
void winRaid(Player& player, Reply& result);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::RaidHunt::Lent> = fields(FIELDS(server::RaidHunt::Lent, chara_uid,
                                                                       begin));
template <>
inline constexpr auto fieldsOf<server::RaidHunt> = fields(FIELDS(server::RaidHunt, run, lv, hp, seen, begin,
                                                                 end, points, helpers, lent, earned, told));
