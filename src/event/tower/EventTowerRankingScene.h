#pragma once

#include "ui/lists/ListScreen.h"

// The best climbers of the tower, by their floors (1) or their stones (2), and the player's own place.
class EventTowerRankingScene final : public ListScreen {
public:
    EventTowerRankingScene(int8_t kind, bool isAfter);

private:
    // The way to the other ranking.
    RefPtr<MenuItem> makeSwitch(int8_t other);
    void goBack() override;

    bool m_isAfter;
};

// Asks the server for the rankings of this event and opens the first one that it has.
void openTowerRankings(Layer& caller, int32_t event_id);
