#pragma once

#include "engine/Animation.h"
#include "engine/Layer.h"
#include "records/ExploreLib.h"

class CharaAnimLib;
class CharaExpWindow;
class ResultFrame;
class TreasureGrid;
struct _DetailData;

// What a party has brought home: first how its members have grown, then the money and what was found. Taps
// lead on, and hurry what still moves.
class ExploreResultScene final : public Layer, public AnimationListener {
public:
    // The reply to the request for the result.
    explicit ExploreResultScene(const Dictionary& reply);

    void touchBegan(const Touch& touch) override;
    void animationEnded(int id, const std::string& section) override;

private:
    struct Member {
        CharaAnimLib* figure;
        Animation* levelUp;
        CharaExpWindow* window;
        bool hasJumped = false;
    };

    void addMembers(const std::vector<_DetailData>& pairs);
    void addGrowth(const Dictionary& table, const std::vector<_DetailData>& pairs);
    void watchBars();
    void jump(Member& member, bool isLevelUp);
    bool hasGrown() const;
    void showRewards();

    _ExploreRewardData m_reward;
    std::vector<Member> m_members;
    ResultFrame* m_frame;
    TreasureGrid* m_chests = nullptr;
};
