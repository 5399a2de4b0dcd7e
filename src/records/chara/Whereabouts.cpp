/*
 * Answers where a character stands by searching the parties and expeditions that read() took from
 * the files. The answers come from that copy, so a later change to the files shows after another
 * read(). Each question differs in the parties it admits, and a character may satisfy several at
 * once.
 */
#include "records/chara/Whereabouts.h"

#include <algorithm>

namespace {

// Whether one of the parties that are meant has the character. Nobody stands in an empty place.
template <class Party, class Meant>
bool holds(const std::vector<Party>& parties, uint32_t u_id, Meant isMeant)
{
    // Empty places hold 0, so without the first test a u_id of 0 would be found in any admitted
    // party that isn't full.
    return u_id != 0 && std::ranges::any_of(parties, [&](const Party& party) {
               return isMeant(party) && std::ranges::count(party.chara_uid, u_id) > 0;
           });
}

}  // namespace

Whereabouts Whereabouts::read() { return {PartyLib::readPartyAllData(), ExploreLib::readAllPartyData()}; }

bool Whereabouts::isInMainParty(uint32_t u_id) const
{
    return holds(parties, u_id, [](const _PartyData& party) { return party.main_flg == 1; });
}

bool Whereabouts::isInOtherParty(uint32_t u_id) const
{
    return holds(parties, u_id, [](const _PartyData& party) { return party.main_flg != 1; });
}

bool Whereabouts::isAway(uint32_t u_id) const
{
    // An explore_id other than 0 marks a party as away; isInIdleExpedition takes the rest, so each
    // expedition party counts for exactly one of the two.
    return holds(expeditions, u_id, [](const _ExplorePartyData& party) { return party.explore_id != 0; });
}

bool Whereabouts::isInIdleExpedition(uint32_t u_id) const
{
    return holds(expeditions, u_id, [](const _ExplorePartyData& party) { return party.explore_id == 0; });
}
