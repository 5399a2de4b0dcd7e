#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "quest/ExploreCard.h"

// The road outside, below the panels of expeditions: parties at home wait there, those under way pass by, and
// those who are back rejoice.
class ExploreRoad final : public Node {
public:
    // As wide as the screen; none where there is no room for anybody.
    static RefPtr<ExploreRoad> create(float height);
    explicit ExploreRoad(float height);

    void show(std::vector<_ExplorePartyData> parties);

private:
    std::vector<ExploreCard::State> states() const;
    void watch();
    void drawParties();
    void addParty(const _ExplorePartyData& party, float ground, float scale);

    std::vector<_ExplorePartyData> m_parties;
    std::vector<ExploreCard::State> m_shown;
    Node* m_people = nullptr;
};
