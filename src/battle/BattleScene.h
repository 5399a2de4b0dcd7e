#pragma once

#include <optional>

#include "battle/BattleSaver.h"
#include "battle/stage/BattleSounds.h"
#include "battle/stage/BattleStage.h"

class BattleBGLib;
class BattleDirectionLib;
class BattleHeaderLib;
class BattleItemEffectLib;
class BattleItemTreasureLib;
class BattleRushCutinLib;
class BattleRushFrameLib;
class BattleTimeLib;
class BattleWaveLib;

// The battle. Its rules are in Battle; this screen shows what they say, hands them the player's fingers, and
// opens what interrupts a battle: stories, skills, the rush, a pause.
class BattleScene final : public BattleStage {
public:
    explicit BattleScene(BattleData data);
    // One that was interrupted.
    BattleScene(BattleData data, BattleProgress progress);
    ~BattleScene() override;

    void touchEnded(const Touch& touch) override;

protected:
    // Fingers are fast here; on every other screen two taps need a moment between them.
    void onEnter() override;
    void onExit() override;

private:
    BattleScene(const BattleData& data, float top);
    void start();
    void update();
    void showBars();
    void showItem();
    void playMusic();

    void begin(Awaited what) override;
    void dropTreasure(int enemy, int32_t drop) override;
    void takeItem() override;
    void tellStory(const std::string& script) override;
    void openCutin(int member) override;
    void openRush() override;
    void askForFriendship() override;
    void leave() override;

    std::function<void()> whenEnded(Awaited what);
    void endSign(Awaited what);
    void showSign(const char* section, const char* sound, Awaited what);
    void walk(Awaited what);
    void ringPassives();
    void showBanner();
    void endBanner() { battle().ended(Awaited::Banner); }
    // For good: the player may speed it up again.
    void slowDown();
    void cheer();
    void lose();
    // Each runs once the screen that was opened over the battle has closed.
    void backFromRush();
    void backFromOffer();
    void endBattle();

    BattleSounds m_sounds;
    std::optional<BattleSaver> m_saver;
    BattleBGLib* m_ground;
    BattleHeaderLib* m_header;
    BattleWaveLib* m_wave;
    BattleTimeLib* m_time = nullptr;
    BattleRushFrameLib* m_rushFrame;
    BattleRushCutinLib* m_rushCutin;
    BattleDirectionLib* m_direction;
    // The guest, or that the battle starts.
    Node* m_sign = nullptr;
    BattleEffectLib* m_gameOver = nullptr;
    BattleItemTreasureLib* m_item;
    BattleItemEffectLib* m_itemEffect;
    // So that no skill has to wait for them.
    PicturesAhead m_cutins;
    int m_waveShown = -1;
    bool m_isFast = false;
    float m_highSpeed;
};
