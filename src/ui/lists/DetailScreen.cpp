/*
 * Stacks the screen from a turning circle, sliding pictures and a panel with ribbon and stars. A
 * derived class calls addPages first, because showPanel sets the flick area on the pages. The
 * height of the stars, found in showPanel, then bounds the stage in which flicks begin.
 */
#include "ui/lists/DetailScreen.h"

#include "engine/Director.h"
#include "ui/animations/MotionAnim.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

// Above the middle of the window.
constexpr float PictureY = 61, CircleY = -16;
// Lifts the panel over the circle and the pages.
constexpr int PanelZ = 1;

}  // namespace

DetailScreen::DetailScreen(const std::string& title) : Screen("All/BG/Library.png")
{
    addBackBar(ReturnLib::Length::Long, title, Align::Left);
    auto circle = MotionLib::makeAnim(MotionLib::Motion::MagicCircle);
    circle->setPosition(width() / 2, height() / 2 + CircleY);
    circle->play("start", true);
    m_circle = addChild(std::move(circle));
}

void DetailScreen::addPages(size_t count, size_t shown, SlidingPages::MakePage makePicture)
{
    // Each is as wide as the window, so that its neighbours are out of sight.
    const auto makePage = [size = Size{width(), 0}, makePicture = std::move(makePicture)](size_t index) {
        // The page has no height, so the picture's middle lies on the page's base line.
        auto page = Node::create();
        page->setContentSize(size);
        placeMiddle(*page, makePicture(index), size.middle());
        return page;
    };
    m_pages = addChild(SlidingPages::create(0, count, shown, makePage));
    m_pages->setPosition(width() / 2, height() / 2 + PictureY);
    m_pages->ignoreSlantedFlicks();
}

void DetailScreen::showPanel(RefPtr<Node> panel, const std::string& name, int rarity)
{
    // Panel, ribbon and stars hang on one holder, so removing it clears all three.
    removeChild(m_panel);
    m_panel = addChild(Node::create(), PanelZ);
    m_panel->setContentSize({width(), 0});
    auto ribbon = Sprite::create("Popup/Ribbon/Ribbon.png");
    placeMiddle(*ribbon, makeText(name, 14), ribbon->contentSize().middle() + Point{0, 9});
    auto stars = NumberLib::makeStarPicture(rarity);
    // Its ends hang over the panel.
    const float ribbonY = panel->height() + ribbon->height() / 2 - 18;
    // With a panel 200 high, a ribbon 60 and stars 20, the ribbon's middle is at 212, its lowest
    // 18 overlapping the panel, and the stars' middle at 252.
    m_starsY = ribbonY + ribbon->height() / 2 + stars->height() / 2;
    const Point panelMiddle{width() / 2, panel->height() / 2};
    placeMiddle(*m_panel, std::move(panel), panelMiddle);
    placeMiddle(*m_panel, std::move(ribbon), {width() / 2, ribbonY});
    placeMiddle(*m_panel, std::move(stars), {width() / 2, m_starsY});

    // Set anew with each panel, since a panel of another height moves the lower bound.
    Rect flickArea = stage();
    flickArea.y -= m_pages->position().y;
    m_pages->setFlickArea(flickArea);
}

void DetailScreen::showBox(RefPtr<Node> box)
{
    removeChild(m_box);
    m_box = addToBar(std::move(box), Align::Right);
}

Rect DetailScreen::stage() const
{
    // Before the first panel m_starsY is 0, and the stage reaches down to the window's foot.
    return {0, m_starsY, width(), area().y + area().height - m_starsY};
}

void DetailScreen::goBack()
{
    Director::get().pop();
}
