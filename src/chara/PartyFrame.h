#pragma once

#include "engine/nodes/Sprite.h"
#include "records/chara/PartyLib.h"

// The panel of a party: its number, what its members have together, and the skill of its leader. The members
// and the buttons are the screen's own.
class PartyFrame final : public Sprite {
public:
    static RefPtr<PartyFrame> create(const _PartyData& party, const std::vector<_DetailData>& members)
    {
        return make<PartyFrame>(party, members);
    }
    PartyFrame(const _PartyData& party, const std::vector<_DetailData>& members);

    // Where the middle of a member's thumbnail stands.
    Point placeOf(size_t member, Size thumbnail) const;
};
