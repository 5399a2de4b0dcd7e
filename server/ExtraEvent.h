#pragma once

#include "server/Battles.h"
#include "server/Handlers.h"
#include "server/Quests.h"

namespace server {

// What a player has done in an extra event.
struct ExtraDeeds {
    static constexpr auto Name = "extra_event";

    // When the event has begun.
    int64_t run = 0;
    int32_t points = 0;
    // By their stages.
    std::map<int32_t, QuestRecord::Clears> clears;
};

bool isExtraStageOpen(const Player& player, int32_t stage_id);
// It was won, even if the event has ended meanwhile: gives points, and the rewards that they reach. Once its
// results are closed as well, nothing is left to give.
Clear clearExtraStage(Player& player, const BattlePromise& promise, Reply& result);

// What its screen shows of the rewards to come.
std::vector<std::string> extraFiles(const Realm& realm);

// How a player stands in the event that runs, or has just ended, and a person of the world.
int32_t extraPoints(const Player& player);
int32_t extraPoints(const Realm& realm, const Dictionary& person);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::ExtraDeeds> = fields(FIELDS(server::ExtraDeeds, run, points, clears));
