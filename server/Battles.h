#pragma once

#include "records/battle/BattleData.h"
#include "server/Realm.h"

namespace server {

// What a player was promised when their last battle began. The result is settled by it.
struct BattlePromise {
    static constexpr auto Name = "battle";

    uint32_t stage_id = 0;
    int8_t kind = 0;
    int8_t time_id = 0;
    // The action points it costs, and whether they were taken.
    int32_t act = 0;
    bool hasBegun = false;
    bool isSettled = true;
    // How many revivals were paid for.
    int32_t revivals = 0;
    // The world in which it was made, and when.
    std::string version;
    int64_t start = 0;
    // The time limit in frames, 0 for none.
    float time = 0;
    _BattleRewardData reward;
    std::vector<int32_t> rush_cycle;
};

// Who plays the rushes, in the order of their turns. It goes on from one battle to the next.
struct RushTurns {
    static constexpr auto Name = "rushes";

    std::vector<int32_t> cycle;
};
// With those whom the player's level has brought since.
std::vector<int32_t> rushCycle(const Player& player);
// So many rushes of a battle have been played.
void turnRushes(Player& player, const BattlePromise& promise, int64_t played);

// Whether a won stage of an event counts: not at all, when it may not be cleared any more.
enum class Clear { Refused, First, Again };

// A stage of a quest of this kind, with what it costs. Does not exist when there is none, or when the player
// may not enter it.
const Dictionary& findStage(const Player& player, int8_t kind, uint32_t stage_id);

// The members of a party, by their chara_ids.
std::vector<uint32_t> membersOf(const Player& player, int32_t party_id);

// What waits there, for a party and a helper; without members when they cannot fight.
BattleData makeBattle(const Player& player, int8_t kind, uint32_t stage_id, int32_t party_id,
                      uint32_t helper_id);
// The scripts told before the battle, before its boss and after it; "false" for none.
std::vector<std::string> storiesOf(const World& world, uint32_t stage_id);
// None for who has won there before.
std::vector<std::string> newStoriesOf(const Player& player, uint32_t stage_id);
// As the game reads it, whether it begins or goes on.
Dictionary writeBattle(const World& world, const BattleData& battle);
// What the phone has to have for it.
std::vector<std::string> battleFiles(const World& world, const BattleData& battle);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::BattlePromise> = fields(FIELDS(server::BattlePromise, stage_id, kind,
                                                                      time_id, act, hasBegun, isSettled,
                                                                      revivals, version, start, time, reward,
                                                                      rush_cycle));
template <>
inline constexpr auto fieldsOf<server::RushTurns> = fields(FIELDS(server::RushTurns, cycle));
