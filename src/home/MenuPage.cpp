/*
 * Fills a menu page with a tappable list of equally high rows, or with a note when there is
 * nothing to list.
 */
#include "home/MenuPage.h"

#include "core/Base.h"
#include "core/Sound.h"
#include "ui/LayoutLib.h"
#include "ui/ListView.h"
#include "ui/Place.h"

void MenuPage::addRows(size_t count, std::function<RefPtr<Node>(size_t)> row,
                       std::function<void(size_t)> open, const std::string& note)
{
    const Rect list = area();
    // Neither row nor open is used in this case.
    if (count == 0) {
        auto window = LayoutLib::makeAttensionWindowMsg(note, 1);
        const float top = list.y + list.height - 10 * Base::getRatio().height;
        placeMiddle(*this, window, {width() / 2, top - window->height() / 2});
        return;
    }
    // count is copied, so the list keeps the length it was built with.
    auto* rows = addChild(ListView::create(
        list.size(), LayoutLib::KhakiBlackLong.points().height + 10,
        [count] { return static_cast<int>(count); }, std::move(row)));
    rows->setPosition(list.x, list.y);
    rows->onTap([open = std::move(open)](int index) {
        Sound::playEffect("SE/All/ContentSelect.wav");
        open(static_cast<size_t>(index));
    });
}
