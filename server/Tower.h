#pragma once

#include "records/event/EventTowerLib.h"
#include "server/Battles.h"
#include "server/Handlers.h"
#include "server/Season.h"

namespace server {

// How far a player has come in the tower, in the last run in which they have entered it.
struct TowerClimb {
    static constexpr auto Name = "tower";

    int64_t run = 0;
    // When its event ends, and whether the places in its rankings have been paid for.
    int64_t end = 0;
    bool isRewarded = false;
    // All stones that were ever found, and the highest floor.
    int32_t stones = 0, floor = 0;
    // Blocks of floors, by their ids: how often they were won, and which locked ones have been opened.
    std::map<uint32_t, int32_t> clears;
    std::vector<uint32_t> released;
};

// The tower that stands now, and the one whose results can still be seen.
_EventAfterData towerNow(const Realm& realm);
_EventAfterData towerBefore(const Realm& realm);
bool hasEntered(const Player& player, const _EventAfterData& tower);
// The one that stands now, if one does.
void enterTower(Player& player);

// The blocks that the player has come to, as the game reads them.
std::vector<EventTowerStage> towerBlocksOf(const Player& player, const _EventAfterData& tower);
// Whether the player may fight there now.
bool isTowerBlockOpen(const Player& player, uint32_t stage_id);
// It was won, even if the event has ended meanwhile: the player stands higher and finds stones, of which the
// battle's result tells.
Clear clearTowerBlock(Player& player, const BattlePromise& promise, Reply& result);

enum class TowerRanking { ByFloor = 1, ByStones = 2 };
struct TowerPlace {
    int32_t place;
    uint32_t own_id;
    int32_t points;
};
// Everybody who has come somewhere, the best first. Equals share a place.
std::vector<TowerPlace> rankTower(Realm& realm, const _EventAfterData& tower, TowerRanking ranking);
UserEventTower describeClimb(const Player& player, const _EventAfterData& tower);

// At a login: once the event is over, its rankings are paid for.
void rewardClimb(Player& player);
// What each ranking pays, as a web page tells it.
std::string describeTowerRewards(const World& world);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::TowerClimb> = fields(FIELDS(server::TowerClimb, run, end, isRewarded,
                                                                   stones, floor, clears, released));
