#include "ui/TapLayerColor.h"

#include "core/Base.h"
#include "engine/Clock.h"

namespace {

constexpr float FlickLength = 20;
constexpr float DoubleTapSeconds = 0.15f;

}  // namespace

TapLayerColor::TapLayerColor(Color color) : ColorLayer(color)
{
    setTouchEnabled(true);
}

TapLayerColor::TapLayerColor(Color color, Size size) : TapLayerColor(color)
{
    setContentSize(size);
}

uint8_t TapLayerColor::flickOf(Point way)
{
    uint8_t flick = 0;
    if (way.x <= -FlickLength) flick |= Left;
    if (way.x >= FlickLength) flick |= Right;
    if (way.y >= FlickLength) flick |= Up;
    if (way.y <= -FlickLength) flick |= Down;
    return flick;
}

void TapLayerColor::updateTapFlg()
{
    if (m_tap == Tap::Pressed && Base::checkLongTap(m_since)) m_tap = Tap::Held;
    if (m_tap == Tap::Released && Base::checkClockOver(m_since, DoubleTapSeconds)) m_tap = Tap::Over;
}

void TapLayerColor::touchBegan(const Touch&)
{
    updateTapFlg();
    m_tap = m_tap == Tap::Released ? Tap::Again : Tap::Pressed;
    m_since = Clock::ticks();
}

void TapLayerColor::touchMoved(const Touch& touch)
{
    m_flick = flickOf(touch.position - touch.start);
    if (m_flick) initTapFlg();
}

void TapLayerColor::touchEnded(const Touch&)
{
    initFlickFlg();
    const bool isTap = m_tap == Tap::Pressed || m_tap == Tap::Held;
    m_tap = isTap ? Tap::Released : Tap::None;
    m_since = Clock::ticks();
}

void TapLayerColor::touchCancelled(const Touch&)
{
    initFlickFlg();
    initTapFlg();
}
