/*
 * Turns the path of one finger into two flags for a screen that looks in every frame: the
 * directions flicked and the stage of a tap. A touch starts both anew, a move of flick length
 * drops the tap, and a release starts the wait for a second one. Time alone moves a tap on only in
 * updateTapFlg.
 */
#include "ui/TapLayerColor.h"

#include <utility>

#include "core/Base.h"
#include "engine/Clock.h"

namespace {

constexpr float FlickLength = 20;
constexpr float DoubleTapSeconds = 0.3f;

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
    initFlickFlg();
    m_way = 0;
    // An old release has to become Over first, or a touch long after it would pass for a second
    // tap.
    updateTapFlg();
    m_tap = m_tap == Tap::Released ? Tap::Again : Tap::Pressed;
    m_since = Clock::ticks();
}

void TapLayerColor::touchMoved(const Touch& touch)
{
    const uint8_t way = flickOf(touch.position - touch.start);
    // Only directions not yet in m_way are fresh: a finger 25 points to the right tells Right
    // once, and at 30 points nothing new.
    const uint8_t fresh = way & ~std::exchange(m_way, way);
    // The latest word on each axis counts.
    for (uint8_t axis : {Left | Right, Up | Down})
        if (fresh & axis) m_flick = (m_flick & ~axis) | (fresh & axis);
    if (way) initTapFlg();
}

void TapLayerColor::touchEnded(const Touch&)
{
    // Again stays as it is, and so does None after a flick.
    if (m_tap != Tap::Pressed && m_tap != Tap::Held) return;
    m_tap = Tap::Released;
    m_since = Clock::ticks();
}

void TapLayerColor::touchCancelled(const Touch&)
{
    initFlickFlg();
    initTapFlg();
}
