#pragma once

#include "engine/Fill.h"
#include "records/RecordFile.h"

// What an editing screen has changed in its parties and no request has sent yet. The keys are those of the
// request, which sends the file as it is.
struct PartyDraft : RecordFile {
    template <class Party>
    bool writeParties(const std::vector<Party>& parties) const
    {
        Dictionary draft;
        for (const Party& party : parties) add(draft, party);
        return write(draft);
    }

    // Changes one party and leaves the others.
    template <class Party>
    bool changeParty(const Party& party) const
    {
        Dictionary draft = read();
        add(draft, party);
        return write(draft);
    }

private:
    template <class Party>
    static void add(Dictionary& draft, const Party& party)
    {
        if (!party.party_id) return;
        for (size_t slot = 0; slot < party.chara_uid.size(); ++slot)
            draft.set(fill("chara_uid%d_%d", slot + 1, party.party_id), party.chara_uid[slot]);
    }
};
