#include "ui/lists/SlidingPages.h"

#include "engine/nodes/ColorLayer.h"
#include "tests/Game.h"

namespace {

constexpr Point Middle{160, 200};

// Three pages, each a large button that writes down its number.
class Leafed : public Layer {
public:
    Leafed()
    {
        pages = addChild(SlidingPages::create(100, 3, 1, [this](size_t index) {
            auto button = MenuItem::create(ColorLayer::create(White, {240, 80}),
                                           [this, index](MenuItem*) { log += std::to_string(index); });
            button->setPosition(120, 40);
            auto page = Menu::create({std::move(button)});
            page->setContentSize({240, 80});
            return page;
        }));
        pages->setPosition(Middle);
        pages->setOnArrival([this] { log += '>'; });
    }
    std::string takeLog() { return std::exchange(log, {}); }

    SlidingPages* pages;
    std::string log;
};

class Leafing : public Game {
public:
    Leafing()
    {
        Director::get().replace(Scene::with(make<Leafed>()));
        screen = until<Leafed>();
    }
    // A finger on the middle that goes these ways, one after another, in a tick each.
    void swipe(std::initializer_list<Point> ways)
    {
        Point place = Middle;
        Director::get().touchDown(place);
        tick(1);
        for (Point way : ways) {
            Director::get().touchMove(place = place + way);
            tick(1);
        }
        Director::get().touchUp(place);
        tick(1);
    }
    // The page that is shown once all has come to rest, and what has happened until then.
    std::string rest()
    {
        run(0.3);
        return std::to_string(screen->pages->shown()) + screen->takeLog();
    }

    Leafed* screen;
};

}  // namespace

TEST(SlidingPages, ASwipeTurnsOnePageAndPressesNothing)
{
    Leafing game;
    const struct {
        std::initializer_list<Point> ways;
        const char* shown;
    } Swipes[] = {{{{-30, 0}}, "2>"},        {{{-20, 5}, {-20, 5}, {-20, 5}}, "0>"},
                  {{{19, 0}}, "00"},         {{{0, 30}, {30, 0}}, "2>"},
                  {{{0, -30}}, "2"},         {{{30, 0}, {-60, 0}}, "1>"},
                  {{{0, 30}, {0, -30}}, "1"}};
    for (auto& [ways, shown] : Swipes) {
        game.swipe(ways);
        EXPECT_EQ(game.rest(), shown);
    }
    // Also when it takes longer than the page does.
    game.drag(Middle, Middle + Point{-110, 0}, 1);
    EXPECT_EQ(game.rest(), "2>");

    game.screen->pages->ignoreSlantedFlicks();
    game.swipe({{0, 30}, {30, 0}});
    EXPECT_EQ(game.rest(), "2");
    game.swipe({{0, 30}, {0, -15}, {30, 0}});
    EXPECT_EQ(game.rest(), "1>");
}

TEST(SlidingPages, WhatIsDoneWhileTheySlideIsDropped)
{
    Leafing game;
    game.screen->pages->slide(1);
    game.run(0.1);
    // The finger goes on long after the page has arrived.
    game.drag(Middle, Middle + Point{-110, 0}, 0.5);
    EXPECT_EQ(game.rest(), "2>");
    game.swipe({{-30, 0}});
    game.swipe({{-30, 0}});
    game.swipe({});
    game.tap("All/Flick/FlickLeft/FlickLeft.sam");
    EXPECT_EQ(game.rest(), "0>");
    game.swipe({});
    EXPECT_EQ(game.rest(), "00");
}

TEST(SlidingPages, LeafingCanBeOff)
{
    Leafing game;
    game.screen->pages->setLeafing(false);
    EXPECT_FALSE(game.sees("All/Flick/FlickLeft/FlickLeft.sam"));
    game.swipe({{-30, 0}});
    EXPECT_EQ(game.rest(), "1");
    game.swipe({});
    EXPECT_EQ(game.rest(), "11");
}
