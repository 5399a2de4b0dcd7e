#pragma once

#include <cstdint>

// What the player has chosen on the way into a battle. It travels from screen to screen up to the download,
// and back again.
struct QuestChoice {
    // The country from which the lists of stages were opened; 1 where there is none.
    uint32_t origin = 1;
    // The area of the stage; for character stories the map.
    uint32_t area_id = 0;
    uint32_t stage_id = 0;
    // The story of the map, 0 elsewhere.
    uint32_t story_id = 0;
    // One of DEF_QUEST_KIND_.
    int8_t kind = 0;
    // The player whose leader helps, by own_id.
    uint32_t helper_id = 0;
    int8_t party_id = 0;
    // The time that a raid lasts longer.
    int8_t time_id = 0;
    // The main party has to fight.
    bool partyLock = false;
};

// What a stage asks of the party.
struct StageTerms {
    // Action points.
    int32_t act = 0;
    // Revives allowed; from 128 on there is no limit.
    uint8_t revival_max = 255;

    bool limitsRevivals() const { return revival_max < 128; }
};
// Those of the chosen stage, whatever its kind.
StageTerms readStageTerms(const QuestChoice& choice);
