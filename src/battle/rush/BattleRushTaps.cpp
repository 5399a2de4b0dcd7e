/*
 * Counts lifted fingers during a run, and tells the rush of each counted tap and then of the end.
 * Either the clock, which runs on every frame, or the limit of taps ends it. Outside a run a
 * finger goes to the awaited answer instead.
 */
#include "battle/rush/BattleRushTaps.h"

#include <utility>

#include "battle/rush/BattleRushCntLib.h"
#include "battle/rush/BattleRushUseFrameLib.h"
#include "core/DefineLib.h"

BattleRushTaps::BattleRushTaps(BattleRushUseFrameLib& bar, BattleRushCntLib& counter, Heard heard)
    : m_bar(bar), m_counter(counter), m_heard(std::move(heard))
{
    setTouchEnabled(true);
    setFollowsEachFinger(true);
}

void BattleRushTaps::start()
{
    m_taps = 0;
    m_left = 100;
    m_isRunning = true;
    m_counter.replaceSlash(0);
    m_bar.update(m_left);
    everyFrame(&BattleRushTaps::update);
}

// The same time to tap, however many frames it has.
void BattleRushTaps::update(float seconds)
{
    constexpr float FramesPerSecond = 60;
    const auto frames = static_cast<float>(define().DEF_BATTLE_RUSH_GAUGE_DOWN);
    // With a setting of 300, a second takes 60 / 300 * 100 = 20 per cent, so the bar lasts five
    // seconds. A setting of 0 or less ends the run on its first frame.
    m_left = frames > 0 ? m_left - seconds * FramesPerSecond / frames * 100 : -1;
    m_bar.update(m_left);
    if (m_left < 0) end();
}

void BattleRushTaps::touchEnded(const Touch&)
{
    if (!m_isRunning) {
        // Taken out before the call, so it answers once and may itself await the next finger.
        if (const auto awaited = std::exchange(m_awaited, nullptr)) awaited();
        return;
    }
    const int most = define().DEF_BATTLE_RUSH_TAP_MAX;
    if (m_taps < most) {
        m_counter.replaceSlash(++m_taps);
        m_heard.tapped(m_taps);
    }
    if (m_taps >= most) end();
}

void BattleRushTaps::end()
{
    m_isRunning = false;
    stop(&BattleRushTaps::update);
    m_heard.isOver();
}
