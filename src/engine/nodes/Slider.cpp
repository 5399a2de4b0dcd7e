/*
 * Turns a finger's place along the track into a value, and a value back into the place of the
 * thumb and the width of the progress picture. Touches go through touchMoved to setValue, which
 * clamps, lays out and then reports. The constructor lays out once without a report.
 */
#include "engine/nodes/Slider.h"

#include <algorithm>

RefPtr<Slider> Slider::create(RefPtr<Sprite> track, RefPtr<Sprite> progress, RefPtr<Sprite> thumb)
{
    return make<Slider>(std::move(track), std::move(progress), std::move(thumb));
}

Slider::Slider(RefPtr<Sprite> track, RefPtr<Sprite> progress, RefPtr<Sprite> thumb)
{
    setContentSize({track->width(), std::max(track->height(), thumb->height())});
    setHonoursAnchor(true);
    setTouchEnabled(true);
    m_track = addChild(std::move(track));
    m_progress = addChild(std::move(progress));
    m_thumb = addChild(std::move(thumb));
    m_track->setPosition(contentSize().middle());
    m_progress->setAnchor(0, 0.5f);
    m_progress->setPosition(0, height() / 2);
    layOut();
}

void Slider::setValue(float value)
{
    // The lower bound is applied last, so it wins if the two bounds ever cross.
    m_value = std::max(m_allowedLeast, std::min(value, m_allowedGreatest));
    layOut();
    if (m_onValue) m_onValue(this);
}

void Slider::setRange(float least, float greatest)
{
    m_least = least;
    m_greatest = greatest;
    setAllowed(least, greatest);
}

void Slider::setAllowed(float least, float greatest)
{
    m_allowedLeast = least;
    m_allowedGreatest = greatest;
    if (m_value < least || m_value > greatest)
        setValue(m_value);
    else
        layOut();
}

void Slider::layOut()
{
    float range = m_greatest - m_least;
    // In a range of 0 to 10 on a width of 200, the value 2.5 gives 50. An empty range would divide
    // by zero, so it gives 0.
    float x = range > 0 ? width() * std::clamp((m_value - m_least) / range, 0.0f, 1.0f) : 0;
    m_thumb->setPosition(x, height() / 2);
    Rect done = m_progress->piece();
    // The picture is cut at x, not squeezed.
    m_progress->setPiece({done.x, done.y, x, done.height});
    m_progress->setVisible(x > 0);
}

bool Slider::takesTouch(const Touch& touch) const
{
    float half = m_thumb->width() / 2;
    return Rect{-half, 0, width() + 2 * half, height()}.contains(touch.in(*this));
}

void Slider::touchMoved(const Touch& touch)
{
    // A finger beyond an end gives a value outside the range; setValue brings it back.
    if (width() > 0) setValue(m_least + (m_greatest - m_least) * touch.in(*this).x / width());
}
