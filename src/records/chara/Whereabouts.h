#pragma once

#include "records/chara/PartyLib.h"
#include "records/quest/ExploreLib.h"

// Where the player's characters stand. A list that chooses among them asks it in its rules:
//
//     {Label::MainParty, [](auto& sale, auto& chara) { return sale.where.isInMainParty(chara.u_id); }},
//     {Label::NowExplore, [](auto& sale, auto& chara) { return sale.where.isAway(chara.u_id); }},
struct Whereabouts {
    std::vector<_PartyData> parties;
    std::vector<_ExplorePartyData> expeditions;

    // As the files tell it now.
    static Whereabouts read();

    bool isInMainParty(uint32_t u_id) const;
    bool isInOtherParty(uint32_t u_id) const;
    // On an expedition, from the start until its result has been collected.
    bool isAway(uint32_t u_id) const;
    // In an expedition party that is at home.
    bool isInIdleExpedition(uint32_t u_id) const;
};
