#include "ui/bars/Bar.h"

#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

constexpr float Gap = 6;

}  // namespace

RefPtr<Sprite> Bar::make(const std::string& picture)
{
    auto bar = Sprite::create(picture);
    bar->setPiece({0, 0, Director::get().winSize().width, bar->height()});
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
        number->setPosition(window->width() - 4 - number->width() / 2, middle);
        window->addChild(std::move(picture));
        window->addChild(std::move(number));
        first.x += placeCorner(bar, std::move(window), first)->width() + Gap;
    }
}

RefPtr<Node> Bar::makeSlim(std::span<const Counter> counters)
{
    constexpr Pixels CounterSize{148, 29};
    auto bar = make("All/Header/SimpleBG.png");
    Size window = Director::get().winSize(), counter = CounterSize.points();
    auto count = static_cast<float>(counters.size());
    float width = counter.width * count + Gap * (count - 1);
    addCounters(*bar, counters, CounterSize,
                {(bar->width() - width) / 2, (bar->height() - counter.height) / 2 + 2});
    bar->setPosition(window.width / 2, window.height - bar->height() / 2);
    return bar;
}
