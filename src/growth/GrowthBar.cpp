/*
 * Moves an experience bar from the old state to the new one, a step per frame. After start(),
 * fill() works through the levels, tells the listener of each one gained, and stops itself after
 * the last. finish() cuts this short.
 */
#include "growth/GrowthBar.h"

#include <algorithm>

#include "core/Base.h"
#include "records/chara/Experience.h"
#include "ui/Place.h"

GrowthBar::GrowthBar(const _PowerupResultData& result, std::vector<int32_t> totals, Listener listener)
    : m_result(result),
      m_totals(std::move(totals)),
      m_listener(std::move(listener)),
      m_lv(result.old_lv),
      m_exp(result.old_exp)
{
    setTexture("Powerup/ExpBarFrame.png");
    m_bar = placeCorner(*this, Sprite::create("Powerup/ExpBar.png"), {});
    show();
}

int32_t GrowthBar::endOf(int lv) const
{
    return Experience::levelEnd(m_totals, lv);
}

// Each level goes its way in twenty frames, and stands for one more. One that has no way is over at once.
void GrowthBar::fill()
{
    constexpr int Frames = 20;
    const int32_t from = m_lv == m_result.old_lv ? m_result.old_exp : endOf(m_lv - 1);
    const int32_t way = (m_lv == m_result.new_lv ? m_result.new_exp : endOf(m_lv)) - from;
    const int step = std::min(m_frame + 1, Frames);
    // From 100 with a way of 50, the tenth frame gives 100 + 50 * 10 / 20 = 125. The product is
    // taken in 64 bits because a long way times 20 could overflow 32.
    m_exp = from + static_cast<int32_t>(int64_t{std::max(way, 0)} * step / Frames);
    show();
    if (way > 0 && m_frame++ < Frames) return;
    m_frame = 0;
    m_exp = endOf(m_lv);
    // From level 3 to 5, levelGained is called twice, and filled once when level 5 has gone its
    // part.
    if (++m_lv <= m_result.new_lv) return m_listener.levelGained();
    stop(&GrowthBar::fill);
    m_listener.filled();
}

void GrowthBar::finish()
{
    // Neither listener is called from here, so levels that are skipped are not announced.
    stop(&GrowthBar::fill);
    m_lv = m_result.new_lv;
    m_exp = m_result.new_exp;
    show();
}

void GrowthBar::show()
{
    const int32_t from = endOf(m_lv - 1);
    const float part =
        Base::getBarRatio(static_cast<float>(m_exp - from), static_cast<float>(endOf(m_lv) - from));
    m_bar->setPiece({0, 0, width() * part, m_bar->height()});
}
