#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Layer.h"
#include "records/battle/BattleData.h"
#include "records/battle/BattleOutcome.h"
#include "records/event/EventRaidLib.h"
#include "ui/Column.h"
#include "ui/results/TreasureGrid.h"

class BattleResultWindowLib;
class ResultParty;

// What a won battle has brought, page after page. Taps lead on, and hurry what still moves.
class BattleResultScene final : public Layer, public AnimationListener {
public:
    // The battle as it ended, and the player's status before the server reckoned.
    BattleResultScene(const BattleData& battle, const _UserStatus& before, BattleOutcome outcome);

    void touchBegan(const Touch& touch) override;
    void animationEnded(int id, const std::string& section) override;

private:
    // Each shows itself, or says that it has nothing to tell.
    using Page = bool (BattleResultScene::*)();
    bool showRankUp();
    bool showNewLevel();
    bool showRewards();
    bool showValue();
    bool showBossDrop();
    bool showFirstClear();
    bool showClearBonus();
    bool showStoryReward();
    bool showStoryPoints();
    bool showEventPoints();
    bool showFriendGift();

    void watchBars();
    void askForTap() { m_sign->setVisible(true); }
    void next();
    void leave();
    // In place of what was shown before it.
    void show(RefPtr<Node> page, float raised = 0);
    void open(RefPtr<Sprite> frame, const std::vector<Block>& lines);
    // One chest, which the next tap opens at once.
    Block chest(const TreasureGrid::Chest& reward);
    bool isKind(int8_t kind) const { return m_battle.kind == kind; }

    BattleData m_battle;
    _UserStatus m_before, m_after;
    BattleOutcome m_outcome;
    _UserEventRaid m_boss;
    std::vector<TreasureGrid::Chest> m_found, m_dropped;
    size_t m_page = 0;
    Node* m_shown = nullptr;
    // What the next tap ends before it leads on; false when there is nothing left to end.
    std::function<bool()> m_hurry;
    ResultParty* m_party;
    BattleResultWindowLib* m_growth;
    Animation* m_rankUp = nullptr;
    Animation* m_sign;
};
