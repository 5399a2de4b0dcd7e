#pragma once

#include "engine/data/Fill.h"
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

    // The parties as the player has left them. One from which a drafted member is gone is as it was stored:
    // whoever stood in that place may now stand in another.
    template <class Party>
    std::vector<Party> laidOver(std::vector<Party> parties, const Dictionary& charas) const
    {
        const Dictionary draft = read();
        for (Party& party : parties) {
            auto drafted = party.chara_uid;
            bool areThere = true;
            for (size_t slot = 0; slot < drafted.size(); ++slot) {
                const std::string& u_id = draft.text(keyOf(party, slot));
                areThere = areThere && (u_id == "0" || charas.has(u_id));
                drafted[slot] = static_cast<uint32_t>(toNumber(u_id));
            }
            if (areThere) party.chara_uid = drafted;
        }
        return parties;
    }

    // What is sent of it, given the parties that are stored.
    template <class Party>
    Dictionary keys(const std::vector<Party>& stored, const Dictionary& charas) const
    {
        Dictionary draft = read();
        for (const Party& party : laidOver(stored, charas))
            if (draft.has(keyOf(party, 0))) add(draft, party);
        return draft;
    }

private:
    template <class Party>
    static std::string keyOf(const Party& party, size_t slot)
    {
        return fill("chara_uid%d_%d", slot + 1, party.party_id);
    }
    template <class Party>
    static void add(Dictionary& draft, const Party& party)
    {
        if (!party.party_id) return;
        for (size_t slot = 0; slot < party.chara_uid.size(); ++slot)
            draft.set(keyOf(party, slot), party.chara_uid[slot]);
    }
};
