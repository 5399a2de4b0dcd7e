/*
 * Sets up a screen's background, bars and scrolling page, and keeps in m_area the room still free
 * between them. Headers and the back bar shorten it from the top, the footer raises its lower
 * edge, and addPage fills what remains, so the order of calls decides the layout. By default the
 * back bar and the back key both come to leave, which plays a sound and calls goBack.
 */
#include "ui/Screen.h"

#include <algorithm>

#include "core/Base.h"
#include "core/KeypadLayer.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "engine/nodes/ScrollView.h"
#include "engine/Random.h"
#include "ui/bars/FooterLib.h"
#include "ui/Place.h"
#include "ui/WaitSceneChange.h"

namespace {

// The bars lie over what the screen puts between them.
constexpr int BarZ = 100;

}  // namespace

Screen::Screen(const std::string& picture) : m_area{0, 0, width(), height()}
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFunc(this, bind(this, &Screen::pressBackKey));
    addChild(Sprite::create(picture))->setPosition(contentSize().middle());
}

HeaderLib* Screen::addHeader()
{
    HeaderLib* header = addChild(HeaderLib::create(), BarZ);
    takeFromTop(header->height());
    return header;
}

SlimHeader* Screen::addHeader(RefPtr<SlimHeader> header)
{
    // Read before the move, which takes the header out of this pointer.
    takeFromTop(header->height());
    return addChild(std::move(header), BarZ);
}

FooterLib* Screen::addFooter()
{
    FooterLib* footer = addChild(FooterLib::create(), BarZ);
    m_area.y += footer->height();
    m_area.height -= footer->height();
    return footer;
}

ReturnLib* Screen::addBackBar(ReturnLib::Length length, const std::string& title, Align align)
{
    return addToBar(ReturnLib::create(length, title,
                                      bind(this,
                                           [this] {
                                               if (!KeypadLayer::isClickBlock()) leave();
                                           })),
                    align);
}

Node* Screen::addBackBarOver(RefPtr<Node> picture, ReturnLib::Length length, const std::string& title)
{
    const float top = m_area.y + m_area.height, bottom = top - picture->height();
    Node* placed = placeMiddle(*this, std::move(picture), {width() / 2, (top + bottom) / 2});
    addBackBar(length, title, Align::Left);
    // The bar has already taken its own part, so only the rest down to the picture's lower edge
    // goes. With the top at 400, a picture of 80 and a bar taking 50, this takes 30; a bar that
    // reaches lower leaves 0.
    takeFromTop(std::max(0.0f, m_area.y + m_area.height - bottom));
    return placed;
}

ScrollView* Screen::addPage(const std::vector<Block>& blocks, float gap)
{
    auto column = makeColumn(blocks, gap);
    auto page = Node::create();
    page->setContentSize({width(), column->height()});
    const Point middle = page->contentSize().middle();
    placeMiddle(*page, std::move(column), middle);
    ScrollView* view = addChild(ScrollView::create(m_area.size(), std::move(page), Direction::Vertical));
    view->setPosition(m_area.x, m_area.y);
    view->setBounces(view->content()->height() > view->height());
    // Measured from the lower left, the least offset shows the top of the page.
    view->setOffset(view->leastOffset());
    return view;
}

void Screen::placeInBar(Node& thing, Align align)
{
    constexpr float Gap = 6;
    // A height of 0 means that the row is still empty: the first thing fixes its middle and takes
    // its room from the area, later ones only line up with it.
    if (m_bar.y == 0) {
        const float above = 10 * Base::getRatio().height;
        m_bar.y = m_area.y + m_area.height - above - thing.height() / 2;
        takeFromTop(above + thing.height());
    }
    const float half = thing.width() / 2;
    // Things at the right do not move m_bar.x. From 0, a left one 40 wide is centred at 20 and the
    // next begins at 46.
    if (align == Align::Right) return thing.setPosition(width() - half, m_bar.y);
    const float x = align == Align::Left ? m_bar.x + half : width() / 2;
    thing.setPosition(x, m_bar.y);
    m_bar.x = x + half + Gap;
}

void Screen::leave()
{
    Sound::playEffect("SE/All/ReturnSelect.wav");
    goBack();
}

void Screen::goBack()
{
    changeTo(routes().home());
}

void Screen::changeTo(RefPtr<Scene> next)
{
    WaitSceneChange::change(*this, std::move(next));
}
