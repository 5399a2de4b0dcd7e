/*
 * Provides the parts of a top bar: a background cut to the window's width and a row of counter
 * windows. A bar made by the first can be passed to the second as parent.
 */
#include "ui/bars/Bar.h"

#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "ui/Place.h"
#include "ui/Text.h"

RefPtr<Sprite> Bar::make(const std::string& picture)
{
    const Size window = Director::get().winSize();
    auto bar = Sprite::create(picture);
    // Cuts the picture instead of scaling it, so its drawing is not distorted.
    bar->setPiece({0, 0, window.width, bar->height()});
    bar->setPosition(window.width / 2, window.height - bar->height() / 2);
    return bar;
}

void Bar::addCounters(Node& bar, std::span<const Counter> counters, Pixels size, Point first)
{
    for (const auto& [icon, value] : counters) {
        auto window = LayoutLib::makeWindow(LayoutLib::Window::Brown, size);
        float middle = window->height() / 2;
        auto picture = Sprite::create(icon);
        picture->setPosition(picture->width() / 2, middle);
        auto number = makeText(fill("%d", value), 9, Brown);
        // Aligned to the right, 4 from the edge, however many digits there are.
        number->setPosition(window->width() - 4 - number->width() / 2, middle);
        window->addChild(std::move(picture));
        window->addChild(std::move(number));
        // The corner is a copy that moves on: windows 76 wide start 82 apart.
        first.x += placeCorner(bar, std::move(window), first)->width() + Gap;
    }
}
