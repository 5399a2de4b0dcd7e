/*
 * Checks how a list tells taps, drags and held fingers apart, both as a grid and as rows. OneList
 * fills a ListView with 60 plain entries and writes down the index that each callback gets. The
 * last test puts a button into each row and counts both, to see that a touch reaches only one of
 * them.
 */
#include "engine/nodes/ColorLayer.h"
#include "tests/Game.h"
#include "ui/lists/ListView.h"
#include "ui/Place.h"

namespace {

constexpr Size View{320, 400};
constexpr Size Entry{57, 59};

// Covers the list, as the details of an entry do.
class Details : public Layer {};

// A screen with one of the lists, which writes down what was opened.
class OneList : public Layer {
public:
    explicit OneList(bool isGrid)
    {
        addChild(ListView::create(View, isGrid ? ListView::grid() : ListView::rows(0),
                                  {.count = [] { return 60; },
                                   .make =
                                       [](int) {
                                           return ColorLayer::create({90, 60, 30}, Entry);
                                       },
                                   .tapped = [this](int index) { opened.push_back(index); },
                                   .held = [this](int index) { hold(index); }}));
    }

    std::vector<int> opened, held;

private:
    void hold(int index)
    {
        held.push_back(index);
        // This covers the list while the finger is still down, so lifting it happens with another
        // screen on top.
        Director::get().push(Scene::with(make<Details>()));
    }
};

}  // namespace

TEST(Lists, ATapOpensOnceAndADragOpensNothing)
{
    for (bool isGrid : {false, true}) {
        SCOPED_TRACE(isGrid);
        Game game;
        Director::get().replace(Scene::with(make<OneList>(isGrid)));
        auto* screen = game.until<OneList>();
        Point first{160, View.height - Entry.height / 2};
        game.tap("160,370");
        // Five entries of 57 fit into the width of 320, and 160 is in the middle of the third,
        // index 2. As rows, the same point is in the first one.
        EXPECT_EQ(screen->opened, std::vector{isGrid ? 2 : 0});
        screen->opened.clear();

        // Pulls the list down although it is already at its beginning, which must not count as a
        // tap on the first entry.
        game.drag(first, {first.x, first.y - 60}, 0.1);
        game.drag({160, 100}, {160, 250});
        // It glides on, and a tap only stops it.
        game.drag({160, 100}, {160, 250}, 0.1);
        game.tap("160,200");
        game.run(2);
        EXPECT_EQ(screen->opened, std::vector<int>());
        game.tap("160,200");
        // Where the list came to rest depends on the glide, so only the number of entries opened
        // is compared, not which one.
        EXPECT_EQ(screen->opened.size(), 1u);
    }
}

TEST(Lists, AFingerHeldOnAThumbnailShowsItsDetailsAndDoesNotChooseIt)
{
    Game game;
    Director::get().replace(Scene::with(make<OneList>(true)));
    auto* screen = game.until<OneList>();
    // A touch of 0.15 seconds is still a tap, and one of 0.5 is a hold.
    game.hold("160,370", 0.15);
    EXPECT_TRUE(screen->held.empty());
    EXPECT_EQ(screen->opened, std::vector{2});
    game.hold("160,370", 0.5);
    EXPECT_TRUE(game.screen<Details>());
    Director::get().pop();
    game.run(0.5);
    EXPECT_EQ(screen->held, std::vector{2});
    // Still the one from the short touch: the long one added nothing when the finger was lifted.
    EXPECT_EQ(screen->opened, std::vector{2});
}

TEST(Lists, ARowAndTheButtonsInItActEachForItself)
{
    class Friends : public Layer {
    public:
        Friends()
        {
            auto make = [this](int) {
                auto row = ColorLayer::create({90, 60, 30}, {280, Entry.height});
                auto thumbnail = ColorLayer::create({30, 60, 90}, {50, 50});
                // The button sits at the left end of the row, so a tap at x 50 meets it and one at
                // 200 meets only the row.
                placeButton(*row, MenuItem::create(std::move(thumbnail), bind(this, [this] { ++details; })),
                            {30, Entry.height / 2});
                return row;
            };
            addChild(ListView::create(
                View, ListView::rows(0),
                {.count = [] { return 60; }, .make = make, .tapped = [this](int) { ++rows; }}));
        }
        int details = 0, rows = 0;
    };
    Game game;
    Director::get().replace(Scene::with(make<Friends>()));
    auto* friends = game.until<Friends>();
    game.tap("50,370");
    EXPECT_EQ(friends->details, 1);
    EXPECT_EQ(friends->rows, 0);
    game.tap("200,370");
    EXPECT_EQ(friends->details, 1);
    EXPECT_EQ(friends->rows, 1);
    // A drag of 20 is enough to be no tap, whether it begins on the button or on the row beside
    // it.
    game.drag({50, 370}, {50, 350});
    game.drag({200, 370}, {200, 350});
    EXPECT_EQ(friends->details, 1);
    EXPECT_EQ(friends->rows, 1);
}
