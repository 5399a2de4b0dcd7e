#pragma once

#include "server/Player.h"

namespace server {

// What a player has done that missions ask for.
struct Deeds {
    static constexpr auto Name = "deeds";

    // How often: the paths of requests, and days of logging in.
    std::map<std::string, int32_t> done;
    // The missions that have reached their goal, those whose reward was collected, and when.
    std::map<int32_t, int64_t> fulfilled, rewarded;
    // The season of the last login, and how often was done in it what its missions ask for.
    int64_t season = 0, season_end = 0;
    std::map<std::string, int32_t> done_in_season;
};

// Where a mission asks for it.
void countDeed(Player& player, const std::string& deed);
// After each request: what has reached its goal stays fulfilled, whatever the player gives away then.
void noteMissions(Player& player);
// At a login: rewards that were not collected in time come as gifts, and a new season has its missions anew.
void sendMissionRewards(Player& player);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::Deeds> = fields(FIELDS(server::Deeds, done, fulfilled, rewarded,
                                                              season, season_end, done_in_season));
