#pragma once

#include <optional>

#include "battle/BattleSaver.h"
#include "battle/BattleShow.h"

class BattleItemEffectLib;
class BattleItemTreasureLib;
class BattleTimeLib;

// The battle. Its rules are in Battle; this screen shows what they say, hands them the player's fingers, and
// opens what interrupts a battle: stories, skills, the rush, a pause.
class BattleScene final : public BattleShow {
public:
    explicit BattleScene(BattleData data);
    // One that was interrupted.
    BattleScene(BattleData data, BattleProgress progress);

    void touchEnded(const Touch& touch) override;

private:
    static constexpr std::pair<int, int> NoItem{-1, 0};

    struct New {};
    BattleScene(const BattleData& data, New);
    void start();
    void pause();
    void update(float seconds);
    void takeStep() override;
    void showBars();
    void showItem();
    std::string music() const override;

    void begin(Awaited what) override;
    void dropTreasure(int enemy, int32_t drop) override;
    void takeItem() override;
    RefPtr<Layer> makeRush() override;
    void askForFriendship() override;
    void leave() override;

    void ringPassives();
    void showBanner();
    // For good: the player may speed it up again.
    void slowDown();
    void cheer();
    // Once the screen that was opened over the battle has closed.
    void backFromOffer();
    void endBattle();

    std::optional<BattleSaver> m_saver;
    BattleTimeLib* m_time = nullptr;
    BattleItemTreasureLib* m_item;
    BattleItemEffectLib* m_itemEffect;
    // Behind whom the item lies that is seen, and its kind.
    std::pair<int, int> m_itemShown = NoItem;
    bool m_isFast = false;
    float m_highSpeed;
};
