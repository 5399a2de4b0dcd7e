#pragma once

#include "records/quest/ExploreLib.h"
#include "ui/Screen.h"

// Where an expedition party goes, and who is in it.
class ExploreStageScene final : public Screen {
public:
    explicit ExploreStageScene(int party_id);

private:
    void showParty();
    _ExploreData destination() const;
    void chooseDestination();
    void editParty();
    void showDetails(int place);
    void start();
    static void depart(Layer& asking, int party_id);
    void goBack() override;

    int m_party_id;
    // Made anew whenever something of it may have changed.
    Node* m_panel = nullptr;
    class ExploreRoad* m_road = nullptr;
};
