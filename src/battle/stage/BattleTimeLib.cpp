/*
 * Shows the time left as a bar in a frame with a number to its left. Both start full, and update
 * changes them together.
 */
#include "battle/stage/BattleTimeLib.h"

#include <algorithm>

#include "ui/Place.h"

// At least 1, as update divides by it.
BattleTimeLib::BattleTimeLib(int32_t maximum) : m_maximum(std::max(maximum, 1))
{
    setAnchor(0.5f, 0.5f);
    auto number = NumberCntPointLib::create(static_cast<uint32_t>(m_maximum));
    auto frame = Sprite::create("Battle/TimeBarFrame.png");
    // Must come before place, which is worked out from this width.
    setContentSize({frame->width() + number->width(), number->height()});
    const Point place{width() - frame->width() / 2, height() / 2};
    const Point beside{place.x - frame->width() / 2 - 1 - number->width() / 2, place.y};
    placeMiddle(*this, std::move(frame), place);
    m_bar = placeMiddle(*this, ProgressBar::create("Battle/TimeBar.png"), place);
    m_bar->setPercent(100);
    m_number = placeMiddle(*this, std::move(number), beside);
}

void BattleTimeLib::update(int32_t left)
{
    left = std::max(left, 0);
    // Nothing is redrawn while the number stays the same. With 900 of 3600 left the bar stands at
    // 25 percent.
    if (static_cast<uint32_t>(left) == m_number->getCnt()) return;
    m_bar->setPercent(static_cast<float>(left) / static_cast<float>(m_maximum) * 100);
    m_number->change(static_cast<uint32_t>(left));
}
