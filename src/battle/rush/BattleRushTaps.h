#pragma once

#include "engine/nodes/Layer.h"

class BattleRushCntLib;
class BattleRushUseFrameLib;

// The tapping of a rush. Every finger counts, until the time has run out or there are as many taps as can be.
// It draws nothing itself, and keeps the bar and the counter of its rush up to date.
class BattleRushTaps final : public Layer {
public:
    struct Heard {
        std::function<void(int taps)> tapped;
        std::function<void()> isOver;
    };
    BattleRushTaps(BattleRushUseFrameLib& bar, BattleRushCntLib& counter, Heard heard);

    // From a full bar and no taps.
    void start();
    int taps() const { return m_taps; }
    // The next finger that leaves the screen is the answer to what is shown.
    void await(std::function<void()> tap) { m_awaited = std::move(tap); }

    void touchEnded(const Touch& touch) override;

private:
    void update(float seconds);
    void end();

    BattleRushUseFrameLib& m_bar;
    BattleRushCntLib& m_counter;
    Heard m_heard;
    std::function<void()> m_awaited;
    // Of the whole, in per cent.
    float m_left = 0;
    int m_taps = 0;
    bool m_isRunning = false;
};
