#pragma once

#include "engine/nodes/Layer.h"
#include "records/quest/ExploreLib.h"

class Animation;
class CharaExpWindow;
class ResultFrame;
class ResultParty;
class TreasureGrid;
struct _DetailData;

// What a party has brought home: first how its members have grown, then the money and what was found. Taps
// lead on, and hurry what still moves.
class ExploreResultScene final : public Layer {
public:
    // The reply to the request for the result.
    explicit ExploreResultScene(const Dictionary& reply);

    void touchBegan(const Touch& touch) override;

private:
    // In place of the one before.
    ResultFrame& openPage();
    void addGrowth(const Dictionary& table, const std::vector<_DetailData>& pairs);
    void watchBars();
    bool hasGrown() const;
    void showRewards();

    _ExploreRewardData m_reward;
    ResultParty* m_party;
    std::vector<CharaExpWindow*> m_windows;
    Node* m_page = nullptr;
    TreasureGrid* m_chests = nullptr;
    // While a tap leads on.
    Animation* m_sign;
};
