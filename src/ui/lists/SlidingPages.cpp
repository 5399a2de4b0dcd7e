/*
 * Turns pages by moving a strip that holds the current page and, during a slide, the one that
 * leaves. slide() sets the new page beside the old one and runs the strip; arrive() drops the old
 * page and puts the strip back at zero. Between the two m_leaving is set, and further slides are
 * refused. Touches come here before they reach the buttons on the pages and are not swallowed, so
 * a flick has to take its touch away from them.
 */
#include "ui/lists/SlidingPages.h"

#include "core/Sound.h"
#include "engine/drawing/Texture.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/ScrollView.h"
#include "ui/animations/MotionAnim.h"
#include "ui/TapLayerColor.h"

namespace {

constexpr float SlideSeconds = 0.25f;
// Before the buttons on the pages.
constexpr int TouchPriority = Menu::Priority - 1;

// No touch begins on what moves.
class Strip final : public Node {
public:
    // The slide is an action of the strip itself, so this shuts both pages for as long as it runs.
    bool letsThrough(Point) const override { return !hasActions(); }
};

// Goes down the whole tree, since a menu may lie at any depth within a page.
void takeTouch(Node& from, const Touch& touch)
{
    if (auto* layer = dynamic_cast<Layer*>(&from)) layer->touchCancelled(touch);
    for (auto& child : from.children()) takeTouch(*child, touch);
}

}  // namespace

SlidingPages::SlidingPages(float height, size_t count, size_t shown, MakePage makePage)
    : m_makePage(std::move(makePage)), m_count(count), m_shown(shown)
{
    setHonoursAnchor(true);
    setContentSize({width(), height});
    m_flickArea = {0, 0, width(), height};
    setTouchPriority(TouchPriority);
    setSwallowsTouches(false);
    setTouchEnabled(count > 0);
    m_strip = addChild(make<Strip>());
    if (count > 0) addPage();

    auto makeArrow = [this](MotionLib::Motion motion, int step) {
        return MenuItem::create(MotionLib::makeAnim(motion), nullptr,
                                bind(this, [this, step] { slide(step); }));
    };
    auto back = makeArrow(MotionLib::Motion::FlickLeft, -1);
    auto on = makeArrow(MotionLib::Motion::FlickRight, 1);
    back->setPosition(back->width() / 2, height / 2);
    on->setPosition(width() - on->width() / 2, height / 2);
    m_arrows = addChild(Menu::create({std::move(back), std::move(on)}));
    setLeafing(true);
}

void SlidingPages::setLeafing(bool leafing)
{
    // slide() reads this visibility as its switch, so hiding the arrows stops flicks too. It also
    // keeps slide() from dividing by a count of zero.
    m_arrows->setVisible(leafing && m_count > 1);
}

void SlidingPages::addPage()
{
    m_page = m_strip->addChild(m_makePage(m_shown));
    m_page->centreOn(contentSize().middle());
}

void SlidingPages::reload()
{
    if (!m_page) return;
    // During a slide the page still stands beside the middle, and the strip carries it in. Its
    // place is kept so that the new one arrives there as well.
    const Point place = m_page->position();
    m_strip->removeChild(m_page);
    addPage();
    m_page->setPosition(place);
}

void SlidingPages::touchBegan(const Touch&)
{
    m_hasFlicked = m_hasTurned = false;
}

void SlidingPages::touchMoved(const Touch& touch)
{
    const uint8_t flick = TapLayerColor::flickOf(touch.position - touch.start);
    if (!flick || ScrollView::isDragging(*this)) return;
    if (!m_hasFlicked)
        for (auto& child : children()) takeTouch(*child, touch);
    m_hasFlicked = true;

    const bool isSlanted = flick & (TapLayerColor::Up | TapLayerColor::Down);
    const bool isSideways = flick & (TapLayerColor::Left | TapLayerColor::Right);
    // An ignored slanted flick leaves before m_hasTurned is set, so the same finger can still turn
    // the page if it comes back level.
    if (m_hasTurned || !isSideways || (isSlanted && m_ignoresSlanted)) return;
    m_hasTurned = true;
    slide(flick & TapLayerColor::Left ? 1 : -1);
}

void SlidingPages::slide(int step)
{
    if (isSliding() || !m_arrows->isVisible()) return;
    // The count is added so that a step back from the first page wraps: of 5 pages, 0 + 5 - 1
    // gives 4, and 4 + 5 + 1 gives 0.
    m_shown = (m_shown + m_count + step) % m_count;
    m_leaving = m_page;
    addPage();
    // With a page 300 wide, a gap of 20 and step 1, the new page stands 320 to the right and the
    // strip runs to -320, which brings it to the middle.
    const float way = static_cast<float>(step) * (m_page->width() + m_gap);
    m_page->setPosition(m_page->position() + Point{way, 0});
    m_strip->run(Actions::sequence(
        {Actions::moveTo(SlideSeconds, {-way, 0}), Actions::call(bind(this, &SlidingPages::arrive))}));
    Sound::playEffect("SE/All/ContentChange.wav");
    if (m_departed) m_departed();
}

void SlidingPages::arrive()
{
    // The old page goes first, so that its pictures can count as unused below. Strip and page are
    // then moved back together, which leaves the page where it is seen. m_arrived comes last, when
    // a new slide is possible again.
    m_strip->removeChild(m_leaving);
    m_leaving = nullptr;
    // A whole box of portraits is more than a phone has room for.
    Texture::dropUnused();
    m_strip->setPosition(0, 0);
    m_page->centreOn(contentSize().middle());
    if (m_arrived) m_arrived();
}
