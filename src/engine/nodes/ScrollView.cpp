/*
 * Scrolls by moving the content node, whose position is the offset. Touches move it directly and
 * add up the distance drawn; once a tick, advance turns that distance into a speed while the
 * finger drags, and afterwards either eases towards a target or glides on with that speed. Both
 * movements end in comeToRest or at the target, and content beyond its range is sent home. Drags,
 * glides and timed scrolls go through moveTo, which reports changes to the scroll callback.
 */
#include "engine/nodes/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/drawing/Renderer.h"

namespace {

// A finger that stays within so many points taps.
constexpr float DragBegins = 6;
// What is left of the speed after a sixtieth of a second, within the range and beyond it.
constexpr float Glide = 0.95f;
constexpr float Brake = 0.5f;
// Slower than this, in points a second, the content rests.
constexpr float Rest = 15;
constexpr float ReturnSeconds = 0.25f;

float length(Point distance)
{
    return std::hypot(distance.x, distance.y);
}

}  // namespace

RefPtr<ScrollView> ScrollView::create(Size view, RefPtr<Node> content, Direction direction)
{
    return make<ScrollView>(view, std::move(content), direction);
}

ScrollView::ScrollView(Size view, RefPtr<Node> content, Direction direction) : m_direction(direction)
{
    setContentSize(view);
    setAnchor(0, 0);
    setTouchEnabled(true);
    setTouchPriority(Priority);
    setSwallowsTouches(false);
    setAdvancing(true);
    if (!content) {
        content = Node::create();
        content->setContentSize(view);
    }
    setContent(std::move(content));
}

// The position can serve as the offset only while the content honours an anchor at its lower-left
// corner. It is set directly, so the scroll callback is not called.
void ScrollView::setContent(RefPtr<Node> content)
{
    removeChild(m_content.get());
    content->setHonoursAnchor(true);
    content->setAnchor(0, 0);
    content->setPosition(0, 0);
    m_content = content;
    addChild(std::move(content));
}

void ScrollView::setOffset(Point offset)
{
    m_speed = m_drawn = {};
    m_targetSeconds = 0;
    moveTo(offset);
}

// Only notes the target, as given and without clamping; advance does the moving. No time left
// means a jump at once.
void ScrollView::scrollTo(Point offset, float seconds)
{
    if (seconds <= 0) return setOffset(offset);
    m_speed = m_drawn = {};
    m_target = offset;
    m_targetSeconds = seconds;
}

void ScrollView::moveTo(Point offset)
{
    if (offset == m_content->position()) return;
    m_content->setPosition(offset);
    scrolled();
}

void ScrollView::scrolled()
{
    if (m_onScroll) m_onScroll(this);
}

// A 300 by 200 view over 500 by 600 content ranges from (-200, -400) to (0, 0). Content of 200 by
// 100 gets (0, 100) for both ends, which pins it to the top left.
Point ScrollView::leastOffset() const
{
    Size content = m_content->drawnSize();
    return {std::min(0.0f, width() - content.width), height() - content.height};
}

Point ScrollView::greatestOffset() const
{
    return {0, std::max(0.0f, leastOffset().y)};
}

Point ScrollView::withinRange(Point offset) const
{
    Point least = leastOffset(), greatest = greatestOffset();
    return {std::clamp(offset.x, least.x, greatest.x), std::clamp(offset.y, least.y, greatest.y)};
}

// Drops the part of a movement along axes that do not scroll, so a sideways finger on a vertical
// list never counts as a drag.
Point ScrollView::alongAxes(Point distance) const
{
    Point least = leastOffset();
    bool scrollsX = m_direction != Direction::Vertical && (m_bounces || least.x < 0);
    bool scrollsY = m_direction != Direction::Horizontal && (m_bounces || least.y < 0);
    return {scrollsX ? distance.x : 0, scrollsY ? distance.y : 0};
}

bool ScrollView::covers(Point windowPoint) const
{
    return Rect{0, 0, width(), height()}.contains(pointFromWorld(windowPoint));
}

bool ScrollView::letsThrough(Point windowPoint) const
{
    return covers(windowPoint);
}

bool ScrollView::isDragging(const Node& inside)
{
    for (const Node* above = inside.parent(); above; above = above->parent())
        if (auto* view = dynamic_cast<const ScrollView*>(above); view && view->hasTouchMoved()) return true;
    return false;
}

void ScrollView::touchBegan(const Touch&)
{
    // A finger that stops the content does nothing more.
    m_touchMoved = isMoving();
    // isMoving had to be asked first, since comeToRest clears the speed and distance it looks at.
    if (m_touchMoved) comeToRest();
    m_held = true;
}

void ScrollView::touchMoved(const Touch& touch)
{
    if (!m_held) return;
    Point distance = alongAxes(touch.in(*this) - pointFromWorld(touch.previous));
    if (!m_touchMoved) {
        Point total = alongAxes(touch.in(*this) - pointFromWorld(touch.start));
        if (length(total) <= DragBegins) return;
        m_touchMoved = true;
        m_targetSeconds = 0;
        // Only what exceeds the threshold moves the content, so it does not jump: a total of 10
        // points gives 10 * (1 - 6 / 10) = 4.
        distance = total * (1 - DragBegins / length(total));
    }
    Point offset = this->offset();
    Point beyond = offset - withinRange(offset);
    // Beyond its range the content follows only half the way.
    if (beyond.x != 0) distance.x /= 2;
    if (beyond.y != 0) distance.y /= 2;
    m_drawn = m_drawn + distance;
    offset = offset + distance;
    moveTo(m_bounces ? offset : withinRange(offset));
}

void ScrollView::touchEnded(const Touch& touch)
{
    // Counts the last stretch up to where the finger lifted. m_touchMoved stays set until the next
    // advance, so buttons can still ask for it.
    touchMoved(touch);
    letGo();
}

void ScrollView::touchCancelled(const Touch&)
{
    m_speed = m_drawn = {};
    letGo();
    // Cleared after letGo, which needs it to decide whether to send the content home.
    m_touchMoved = false;
}

void ScrollView::letGo()
{
    m_held = false;
    // A finger that paused before lifting leaves no speed. Otherwise advance takes over with the
    // flick.
    if (m_touchMoved && m_drawn == Point{} && length(m_speed) < Rest) comeToRest();
}

// Stops, or goes home when it is beyond its range.
void ScrollView::comeToRest()
{
    Point allowed = withinRange(offset());
    m_speed = m_drawn = {};
    m_targetSeconds = 0;
    if (offset() != allowed) scrollTo(allowed, ReturnSeconds);
}

void ScrollView::advance(float seconds)
{
    if (seconds <= 0) return;
    if (isDragging()) {
        // Smooths uneven touches: 10 points in a tick of 0.02 seconds are 500 a second, which
        // gives 300 from standstill and 420 after a second such tick.
        m_speed = m_speed * 0.4f + m_drawn * (0.6f / seconds);
        m_drawn = {};
        return;
    }
    m_touchMoved = false;
    // A whole flick may have fallen into this tick.
    if (const Point speed = std::exchange(m_drawn, {}) * (1 / seconds); speed != Point{}) {
        if (length(speed) > length(m_speed)) m_speed = speed;
        if (length(m_speed) < Rest) comeToRest();
    }
    if (m_targetSeconds > 0) {
        // Slows down evenly and ends exactly at the target.
        float left = std::max(0.0f, m_targetSeconds - seconds);
        // The distance left shrinks with the square of the time left. With 0.25 seconds and 100
        // points to go, a tick of 0.05 gives a share of 0.8 and leaves 64 points; at no time left
        // the share is 0.
        float share = left / m_targetSeconds;
        m_targetSeconds = left;
        moveTo(m_target + (offset() - m_target) * (share * share));
    } else if (m_speed != Point{}) {
        glide(seconds);
    }
}

void ScrollView::glide(float seconds)
{
    Point next = offset() + m_speed * seconds;
    Point allowed = withinRange(next);
    // Without bouncing, an axis stops at its edge while the other may glide on.
    if (!m_bounces) {
        if (next.x != allowed.x) m_speed.x = 0;
        if (next.y != allowed.y) m_speed.y = 0;
        next = allowed;
    }
    // The power makes the slowing independent of tick length: a thirtieth of a second keeps 0.95
    // squared, about 0.9.
    m_speed = m_speed * std::pow(next == allowed ? Glide : Brake, seconds * 60);
    moveTo(next);
    if (m_speed != Point{} && length(m_speed) < Rest) comeToRest();
}

void ScrollView::visit(Renderer& renderer, const Transform& parentToWorld)
{
    if (!isVisible()) return;
    // The clip is given in the view's own space, so the transform must be set before it. The
    // hidden case returns earlier, which keeps push and pop paired.
    renderer.setTransform(parentToWorld * toParent());
    renderer.pushClip({0, 0, width(), height()});
    Layer::visit(renderer, parentToWorld);
    renderer.popClip();
}
