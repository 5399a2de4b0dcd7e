#pragma once

#include "quest/ExploreCard.h"
#include "ui/lists/ListScreen.h"

// The player's expedition parties: sends them out, calls them back and collects what they have found.
class ExploreScene final : public ListScreen {
public:
    ExploreScene();

private:
    void addItems();
    void press(const _ExplorePartyData& party, ExploreCard::State state);
    void askToCancel(const _ExplorePartyData& party);
    void cancel(Layer& popup, int party_id);
    void collectResult(int party_id);
    void showHelp();
    void collected() override;

    class ExploreRoad* m_road = nullptr;
};
