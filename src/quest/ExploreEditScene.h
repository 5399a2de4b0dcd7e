/*
 * Declares the editor for one expedition party, which supplies its own parties and panel to the
 * shared editing screen.
 */
#pragma once

#include "ui/party/PartyEditScreen.h"

// Forms an expedition party.
class ExploreEditScene final : public PartyEditScreen {
public:
    // The party's number, counted from one.
    explicit ExploreEditScene(int party_id);

private:
    PartyEdit& edit() override { return m_parties; }
    void drawParty() override;
    void goBack() override;
    void showStage();

    int m_party_id;
    ExpeditionParties m_parties;
    Point m_middle;
    Node* m_panel = nullptr;
};
