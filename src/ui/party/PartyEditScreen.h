#pragma once

#include "records/chara/PartyEdit.h"
#include "ui/lists/ListScreen.h"
#include "ui/party/PartyPlaces.h"

// Forms a party: its panel is above, below it are the characters who may join. A finger held on anybody shows
// the details, from where one leafs to the others. What was changed is sent when the screen is left.
class PartyEditScreen : public ListScreen {
protected:
    // What a finger does that is held on somebody.
    enum class Finger { ShowsDetails, Taps };
    PartyEditScreen(ViewChangeLib::Kind view, SortList order, Finger held = Finger::ShowsDetails);

    // Fills the rest of the screen below the panel; called last.
    void addCharas();

    virtual PartyEdit& edit() = 0;
    // Shows the party anew, also when nothing of it has changed but what is chosen.
    virtual void drawParty() = 0;

    RefPtr<PartyPlaces> makePlaces();
    // Unless the place is empty.
    void openDetails(const std::vector<_DetailData>& pairs, size_t index);
    // Draws the party and the list.
    void changed();

private:
    void choose(const _DetailData& one);
    // Who was chosen may have left the list, or have been taken into the party by the server.
    void forgetUnlessIn(const std::vector<_DetailData>& charas);
    // Characters may have been changed in the details.
    void collected() override;

    Finger m_held;
};
