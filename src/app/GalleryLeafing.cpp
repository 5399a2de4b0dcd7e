/*
 * Shows two things that move sideways or in turn: a battle background in a narrow strip, which a
 * button sends forward, and a set of sliding pages. The pages are made one at a time by a function
 * that is given their index.
 */
#include "app/GalleryPages.h"
#include "core/DefineLib.h"
#include "engine/nodes/ScrollView.h"
#include "ui/BattleBGLib.h"
#include "ui/LayoutLib.h"
#include "ui/lists/SlidingPages.h"

void GalleryPages::leafing(Node& page, Gallery& gallery)
{
    // A strip of the place, which fills the window.
    auto* strip = page.addChild(ScrollView::create({page.width(), 200}));
    // The view serves only as a window onto the background, so dragging it is turned off.
    strip->setScrollEnabled(false);
    strip->setPosition(fromTop(page, 0, 210));
    auto* place = strip->content()->addChild(BattleBGLib::create(define().DEF_IMG_BG_ID_CASTLE));
    // Brings the background's position to 100, half the strip's height: at y = 300 the offset is
    // -200.
    strip->setOffset({0, 100 - place->position().y});
    addButton(page, "前進", fromTop(page, page.width() / 2, 235),
              [place, &gallery](MenuItem*) { place->move([&gallery] { gallery.say("到了"); }); });

    // Static, so that the callbacks can read it after this function has returned.
    static constexpr const char* Names[] = {"第一頁", "第二頁", "第三頁"};
    auto* pages = page.addChild(SlidingPages::create(100, std::size(Names), 0, [&gallery](size_t index) {
        RefPtr<Node> panel = LayoutLib::makeWindow(LayoutLib::Window::Brown, Size{260, 100});
        addButton(*panel, Names[index], panel->contentSize().middle(),
                  [&gallery, index](MenuItem*) { gallery.say(Names[index]); });
        return panel;
    }));
    pages->setPosition(fromTop(page, page.width() / 2, 330));
}
