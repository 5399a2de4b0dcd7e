#pragma once

#include "ui/lists/SlidingPages.h"
#include "ui/party/PartyEditScreen.h"
#include "ui/requests/Request.h"

// Forms the parties that fight. One leafs through them; they can be formed automatically, and one of them is
// the main party.
class EditScene : public PartyEditScreen {
public:
    EditScene() : EditScene(Finger::ShowsDetails) {}

protected:
    explicit EditScene(Finger held);
    void drawParty() override;
    const BattleParties& parties() const { return m_parties; }
    SlidingPages* panels() const { return m_panels; }
    // Of the party that was drawn last.
    PartyPlaces* places() const { return m_places; }

private:
    PartyEdit& edit() override { return m_parties; }
    RefPtr<Node> makePanel();
    RefPtr<Menu> makeButtons();

    void showDetails();
    void chooseCriterion();
    void askForMembers();
    void formParty(Layer& popup, int8_t criterion, bool sparesExpeditions);
    void makeMain();
    void change(Layer& caller, Request request);
    void showParties();

    void goBack() override;
    void goHome() { PartyEditScreen::goBack(); }

    BattleParties m_parties;
    SlidingPages* m_panels = nullptr;
    PartyPlaces* m_places = nullptr;
};
