#pragma once

#include "records/battle/BattleLib.h"
#include "records/quest/QuestLib.h"
#include "server/Player.h"

namespace server {

// What a player has done in quests.
struct QuestRecord {
    static constexpr auto Name = "quests";

    struct Clears {
        int32_t count = 0;
        // When it was cleared last.
        int64_t time = 0;

        int32_t since(int64_t opened) const { return time >= opened ? count : 0; }
    };
    struct Best {
        int32_t elapsed_fps = 0;
        int32_t rank = 0;
    };
    // Of event quests, and of the main quest, by their stages.
    std::map<int32_t, Clears> clears;
    std::map<int32_t, Best> best;
    // What has dropped in the areas of the main quest: each material has the place in which its area lists
    // it.
    std::map<int32_t, _UserAreaDropData> drops;
};

// A battle of the main quest was won: the way goes on to the next stage, a better time is kept, and what
// dropped is known from now on. True for the first time.
bool clearStage(Player& player, int32_t stage_id, const QuestRecord::Best& result,
                const std::vector<int32_t>& materials);
// Whoever had won the last stage goes on to those that have been added since.
void followNewStages(Player& player);
// Whether a stage of an event quest may be cleared once more.
bool hasClearsLeft(const Player& player, int32_t stage_id);
// It was won. False when it may not be cleared any more, and nothing is changed.
bool clearEventStage(Player& player, int32_t stage_id);

// How often the player has cleared it: since its area has opened, when it has a limit, otherwise ever. The
// game offers the gift of the first clear as long as this is 0.
int32_t eventClears(const Player& player, int32_t stage_id);

// An area of event quests with the dates of the round that runs, or comes next.
_QuestEventAreaData describeEventArea(const Player& player, int32_t area_id);
// As the game shows it.
_BattleResultStageData describeBest(int32_t stage_id, const QuestRecord::Best& best);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::QuestRecord::Clears> = fields(FIELDS(server::QuestRecord::Clears,
                                                                            count, time));
template <>
inline constexpr auto fieldsOf<server::QuestRecord::Best> = fields(FIELDS(server::QuestRecord::Best,
                                                                          elapsed_fps, rank));
template <>
inline constexpr auto fieldsOf<server::QuestRecord> = fields(FIELDS(server::QuestRecord, clears, best,
                                                                    drops));
