/*
 * Darkens a screen, lets DescFrameLib speak, and then opens one lit node to the player's fingers.
 * teach() starts a lesson with m_readAt at 0; update() waits for the last page, stamps the time
 * there, shows the hand and calls read. From then on takesTouch() lets through what the lit node
 * wants, and touchEnded() reports taps elsewhere to tapped. rest() hides everything and gives the
 * screen back.
 */
#include "tutorial/Guide.h"

#include <algorithm>

#include "core/KeypadLayer.h"
#include "engine/Clock.h"
#include "engine/nodes/Action.h"
#include "tutorial/DescFrameLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/Place.h"

namespace {

// A battle that waits for a tap comes next.
constexpr int BeforeAll = -1001;
// Whoever hurries through the pages taps once more on the last one, in clock ticks.
constexpr int64_t Hurry = 300'000;

bool wantsTouch(Node& node, const Touch& touch)
{
    // A hidden node hides its children as well, so the search ends here for the whole branch.
    if (!node.isVisible()) return false;
    if (auto* layer = dynamic_cast<Layer*>(&node);
        layer && layer->isTouchEnabled() && layer->takesTouch(touch))
        return true;
    // A button stands for its place in the menu.
    if (auto* button = dynamic_cast<MenuItem*>(&node); button && button->isEnabled())
        return Rect{0, 0, node.width(), node.height()}.contains(touch.in(node));
    // Goes down through the children until one wants the touch. An enabled button has already
    // answered by its own rectangle, without asking its children.
    return std::ranges::any_of(node.children(), [&](auto& child) { return wantsTouch(*child, touch); });
}

}  // namespace

Guide::Guide(const std::string& file) : ColorLayer({0, 0, 0, 160})
{
    KeypadLayer::addCallbackFuncNull(this);
    setTouchPriority(BeforeAll);
    // A thumb that rests somewhere takes nothing from the other.
    setFollowsEachFinger(true);
    m_hand = addChild(MotionLib::makeAnim(MotionLib::Motion::HandIcon));
    m_frame = addChild(make<DescFrameLib>(file, BeforeAll));
    rest();
    everyFrame(&Guide::update);
}

void Guide::teach(Lesson lesson)
{
    m_lesson = std::move(lesson);
    // Held weakly, since the screen may drop the node during the lesson. The guide then takes
    // every touch itself and draws nothing lit.
    m_lit = m_lesson.lit;
    m_readAt = 0;
    m_hand->setVisible(false);
    constexpr float Margin = 4;
    m_frame->setPosition((width() - m_frame->width()) / 2,
                         m_lesson.isBelow ? Margin : height() - m_frame->height() - Margin);
    m_frame->changePhase(m_lesson.phase);
    setVisible(true);
    setTouchEnabled(true);
}

void Guide::rest()
{
    m_lesson = {};
    m_lit = {};
    m_readAt = 0;
    setVisible(false);
    setTouchEnabled(false);
}

void Guide::update()
{
    if (!isVisible() || isRead() || !m_frame->getEndFlg()) return;
    // Stamped before read is called, so that isRead() already holds there. It also ends the
    // waiting, so the hand and read come once per lesson.
    m_readAt = Clock::ticks();
    if (m_lesson.hand) {
        const auto& [from, gesture, way] = *m_lesson.hand;
        // The lit node's position is in its parent's space, so it goes through world space into
        // the guide's. With nothing lit, the middle of the screen takes its place.
        const Point place = pointFromWorld(m_lit ? m_lit->parent()->pointToWorld(m_lit->position())
                                                 : pointToWorld(contentSize().middle())) +
                            from;
        m_hand->setPosition(place);
        m_hand->setVisible(true);
        m_hand->play(gesture, true);
        // Ends the movement of an earlier lesson, which would otherwise go on pulling the hand
        // away.
        m_hand->stopActions();
        if (way != Point{})
            m_hand->run(Actions::forever(Actions::sequence(
                {Actions::place(place), Actions::moveBy(0.6f, way), Actions::delay(0.75f)})));
    }
    // Called through a copy, because read may call teach() or rest(), and both overwrite m_lesson
    // while the function still runs. tapped is copied for the same reason.
    if (auto read = m_lesson.read) read();
}

bool Guide::takesTouch(const Touch& touch) const
{
    // A touch that is taken here does not reach the screen. Before the last page that is every
    // touch; afterwards, only those the lit node has no use for.
    return !isRead() || !m_lit || !wantsTouch(*m_lit.get(), touch);
}

void Guide::touchEnded(const Touch& touch)
{
    // The finger must have come down 300,000 ticks or more after the last page appeared. With
    // m_readAt at 1,000,000, a touch begun at 1,299,999 is dropped and one at 1,300,000 counts.
    if (!isRead() || touch.began < m_readAt + Hurry) return;
    if (auto tapped = m_lesson.tapped) tapped();
}

// What is lit is drawn once more, wherever it hangs.
void Guide::visit(Renderer& renderer, const Transform& parentToWorld)
{
    if (!isVisible()) return;
    renderer.setTransform(parentToWorld * toParent());
    draw(renderer);
    // Drawn after the dark and before the frame and hand, so it looks bright but never covers
    // them. When parentToWorld equals the parent's own toWorld(), the first two factors cancel and
    // the lit node lands exactly where it hangs; any extra shift of the guide's parent is passed
    // on to it.
    if (isRead() && m_lit)
        m_lit->visit(renderer, parentToWorld * parent()->toWorld().inverse() * m_lit->parent()->toWorld());
    for (Node* child : drawnChildren()) child->visit(renderer, parentToWorld * toParent());
}
