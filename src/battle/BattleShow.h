#pragma once

#include "battle/stage/BattleSounds.h"
#include "battle/stage/BattleStage.h"

class BattleBGLib;
class BattleDirectionLib;
class BattleHeaderLib;
class BattleRushCutinLib;
class BattleRushFrameLib;
class BattleWaveLib;

// What every battle shows besides those who fight: the place, the bars above and below, the signs between its
// waves, and the screens that interrupt it for a story, a skill or a rush.
class BattleShow : public BattleStage {
public:
    ~BattleShow() override;

protected:
    enum Height { Ground = -1, Items = 2, Bars = 9, Signs = 10, Curtain = 61 };
    static constexpr float UsualSpeed = 1;

    explicit BattleShow(const BattleData& data, const BattlePaths& paths = BattlePaths::Downloaded);

    // Fingers are fast here; on every other screen two taps need a moment between them.
    void onEnter() override;
    void onExit() override;

    // For a battle that has begun. Without a pause the buttons above rest.
    void addBars(std::function<void()> pause = {}, std::function<void(bool isFast)> speed = {});
    void showBars();
    // What the battle does in a frame that has lasted so long: 60 steps a second while they fight, however
    // many frames are drawn, and one in all else, which lasts seconds by itself.
    void takeSteps(float seconds);
    virtual void takeStep() = 0;
    BattleHeaderLib& header() { return *m_header; }
    BattleDirectionLib& direction() { return *m_direction; }
    BattleRushFrameLib& rushFrame() { return *m_rushFrame; }
    const Node& waveSign() const;

    virtual std::string music() const = 0;
    void playMusic();

    void begin(Awaited what) override;
    std::function<void()> whenEnded(Awaited what);
    // A sign that is shown once in a battle leaves no pictures behind.
    void putSign(RefPtr<Node> sign);
    void endSign(Awaited what);
    void endGameOver();

    void tellStory(const std::string& script) override;
    void openCutin(int member) override;
    void openRush() override;
    virtual void startRush() { battle().startRush(); }
    // Null when there is nobody to play it.
    virtual RefPtr<Layer> makeRush() = 0;

private:
    void showSign(const char* section, const char* sound, Awaited what);
    void walk(Awaited what);
    void lose();
    void backFromRush();
    void backFromStory();

    BattleSounds m_sounds;
    // A stage may have none.
    BattleBGLib* m_ground;
    BattleHeaderLib* m_header = nullptr;
    BattleWaveLib* m_wave = nullptr;
    BattleRushFrameLib* m_rushFrame = nullptr;
    BattleRushCutinLib* m_rushCutin = nullptr;
    BattleDirectionLib* m_direction = nullptr;
    Node* m_sign = nullptr;
    BattleEffectLib* m_gameOver = nullptr;
    // So that no skill has to wait for them.
    PicturesAhead m_cutins;
    int m_waveShown = -1;
    // The part of a step that the frames so far have left over.
    float m_stepsLeft = 0;
    bool m_hasPause = false;
};
