/*
 * Shows the gauge in one of two looks: frame, bar and percentage while it fills, or a button with
 * a running animation once it is full. The constructor builds both looks and then calls update,
 * which switches between them from then on. Sealing holds back further updates and disables the
 * button.
 */
#include "battle/rush/BattleRushFrameLib.h"

#include <algorithm>

#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

using enum BattleEffectLib::Kind;

constexpr MotionLib::Digits PercentDigits{"RushPercent_58x84", 1, 2, "All/Number/One/GoldBig/%d.png"};

}  // namespace

BattleRushFrameLib::BattleRushFrameLib(int rushChara, int value, int maximum, std::function<void()> rush)
    : BattleRushFoot(rushChara, {-6, -14}), m_maximum(maximum)
{
    m_face->hold("stop");
    const Point place = m_frame->position();
    auto full = BattleEffectLib::create(RushGaugeMax);
    // Kept as a plain pointer, because the owner moves into the button's picture below.
    m_full = full.get();
    // The animation stands by its middle, and a button's picture by its corner.
    auto picture = Node::create();
    picture->setContentSize(full->contentSize());
    placeMiddle(*picture, std::move(full), picture->contentSize().middle());
    m_button = placeButton(
        *this, MenuItem::create(std::move(picture), [rush = std::move(rush)](MenuItem*) { rush(); }),
        {place.x, place.y + 8});

    m_percent = addChild(BattleEffectLib::create(RushPercent));
    m_percent->setPosition(place.x + (m_frame->width() - m_percent->width()) / 2,
                           place.y + m_frame->height() / 2 + 14);
    update(value);
}

void BattleRushFrameLib::update(int value)
{
    // A value that comes while sealed is dropped, not kept for later. The constructor's call gets
    // through because m_value starts at -1.
    if (m_isSealed || value == m_value) return;
    m_value = value;
    const bool isFull = value >= m_maximum;
    // Full is asked first, so 0 of 0 gives 100 without a division. 199 of 200 gives 99.5, which
    // the cast below shows as 99.
    const float percent = isFull ? 100 : static_cast<float>(value) / static_cast<float>(m_maximum) * 100;
    m_button->setEnabled(isFull);
    m_button->setVisible(isFull);
    m_frame->setVisible(!isFull);
    m_bar->setVisible(!isFull);
    m_bar->setPercent(percent);
    if (isFull) {
        m_full->repeat("max");
        m_percent->stop();
    } else {
        m_full->stop();
        MotionLib::putNumber(*m_percent, PercentDigits, static_cast<int>(percent));
        m_percent->repeat();
    }
}

void BattleRushFrameLib::setSealed(bool isSealed)
{
    if (isSealed == m_isSealed) return;
    m_isSealed = isSealed;
    m_button->setEnabled(!isSealed);
    if (isSealed)
        m_full->replacePicture("RushMax_526x130.png", "Battle/Rush/RushMaxSealed.png");
    else
        m_full->restorePicture("RushMax_526x130.png");
}
