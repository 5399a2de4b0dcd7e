/*
 * Builds the whole log once, in the constructor, from the entries it is given, and keeps none of
 * them. Speakers and wrapped pages become one column inside a vertical scroll view, framed by a
 * window with a close button. The scroll view then drives the thumb of a bar beside it through a
 * callback, and the last step scrolls to the end.
 */
#include "quest/AdvLog.h"

#include <algorithm>

#include "core/Str.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/ScrollView.h"
#include "ui/Column.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

namespace {

constexpr Color Ink{98, 98, 98};
constexpr Color SpeakerInk{220, 0, 228};
constexpr Color Grey{203, 203, 203};

// The first line of a page holds 17 letters, each further one 18.
std::string wrap(const std::string& page)
{
    // A break within the page starts the count anew, so the line after it holds 17 letters again.
    // The letter that causes a wrap is not counted, which is where the 18 comes from: 40 letters
    // without a break become lines of 17, 18 and 5.
    std::string lines;
    int run = 0;
    for (const std::string& letter : Str::splitChar(page)) {
        if (letter == "\n") {
            run = 0;
        } else if (run < 17) {
            ++run;
        } else {
            lines += "\n";
            run = 0;
        }
        lines += letter;
    }
    return lines;
}

RefPtr<Node> makeWords(const std::vector<AdvLog::Entry>& entries, float width)
{
    const float lineHeight = makeText("永", 16)->height();
    std::vector<Block> blocks;
    for (const AdvLog::Entry& entry : entries) {
        auto line = ColorLayer::create(Grey, {width, 2});
        line->setHonoursAnchor(true);
        blocks.emplace_back(std::move(line), 2);
        if (!entry.speaker.empty()) blocks.emplace_back("【" + entry.speaker + "】", 16, SpeakerInk);
        // The test below compares addresses, not texts, so a later page with the same words as the
        // first still gets its gap.
        for (const std::string& page : entry.pages)
            blocks.emplace_back(makeText(wrap(page), 16, Ink, {}, Align::Left),
                                &page == &entry.pages.front() ? 0 : lineHeight - 4);
    }
    return makeColumn(blocks, 4, Align::Left);
}

// The picture, drawn on to the right or downwards.
RefPtr<Sprite> makeStrip(const std::string& picture, Size least)
{
    auto strip = Sprite::create(picture);
    // A side of 0 in least keeps the picture's own length there, and a picture longer than asked
    // for is not cut.
    strip->setPiece({0, 0, std::max(least.width, strip->width()), std::max(least.height, strip->height())});
    return strip;
}

}  // namespace

AdvLog::AdvLog(const std::vector<Entry>& entries, MenuItem::Callback close) : ColorLayer({0, 0, 0, 160})
{
    // Nothing below it hears of a finger.
    setTouchEnabled(true);
    setTouchPriority(Menu::Priority);
    Node* frame = placeMiddle(
        *this, LayoutLib::makeWindow(LayoutLib::Window::WhiteGray, Size{width() - 10, height() - 20}),
        contentSize().middle());

    auto face = LayoutLib::makeWindow(LayoutLib::Window::Blue,
                                      Size{frame->width() - 30, Pixels{0, 54}.points().height});
    placeMiddle(*face, Sprite::create("All/Label/Close.png"), face->contentSize().middle());
    MenuItem* button = placeButton(*frame, MenuItem::create(std::move(face), std::move(close)), {});
    button->setPosition(frame->width() / 2, button->height() / 2 + 16);

    // The button ends 16 + its height above the frame's foot, and the view starts there. Its top
    // then lies 4 below the frame's top: height + 16 + (frame - height - 20).
    const Size size{frame->width() - 20, frame->height() - button->height() - 20};
    const Point corner{10, button->position().y + button->height() / 2};
    auto* view = placeCorner(
        *frame, ScrollView::create(size, makeWords(entries, size.width), Direction::Vertical), corner);
    for (bool isTop : {true, false}) {
        auto shade = makeStrip("Adv/Gradation.png", {size.width, 0});
        shade->setMirrored(false, !isTop);
        const float inset = shade->height() / 2;
        placeMiddle(*frame, std::move(shade),
                    {frame->width() / 2, corner.y + (isTop ? size.height - inset : inset)});
    }

    // Beside the words, so that it covers none.
    const Point foot{corner.x + size.width, corner.y + 10};
    const float length = size.height - 20;
    placeCorner(*frame, makeStrip("Adv/ScrollGray.png", {0, length}), foot);
    auto* thumb = placeCorner(
        *frame, ProgressBar::create(makeStrip("Adv/ScrollBlue.png", {0, length}), {0, 0}, {0, 1}), foot);
    thumb->setPercent(100 * size.height / view->content()->height());
    // With a length of 280, a thumb of 25 percent and the view halfway, the thumb rises 280 * 0.75
    // * 0.5 = 105. When the words fit the view there is no negative range to divide by, and the
    // thumb stays at the foot.
    view->setOnScroll([thumb, foot, length](ScrollView* view) {
        const float range = view->leastOffset().y;
        const float above = range < 0 ? std::clamp(view->offset().y / range, 0.0f, 1.0f) : 0;
        thumb->setPosition(foot + Point{0, length * (1 - thumb->percent() / 100) * above});
    });
    view->setOffset(view->greatestOffset());
}
