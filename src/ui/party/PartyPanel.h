#pragma once

#include "engine/nodes/Node.h"
#include "records/chara/PartyLib.h"

// What all panels of a party show alike.
namespace PartyLib {

// At the panel's upper edge.
void addNumber(Node& panel, int32_t party_id);

// What the members and their weapons have together, from the left: hit points, and the attack of flame, aqua,
// tree and all others. The bonus is that of weapons for who suits them.
void addTotals(Node& panel, const std::vector<_DetailData>& members, float y, bool withBonus);

}  // namespace PartyLib
