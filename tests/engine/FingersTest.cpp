/*
 * Checks how several fingers at once are shared among menus and layers. Buttons write their names
 * into the stage's log and a layer collects finger numbers; a test sends touches, lets the stage
 * tick and compares what was collected. Some touches go through Finger, which ticks after every
 * movement, others straight to the director, so that several can fall into one tick.
 */
#include <gtest/gtest.h>

#include "engine/nodes/Menu.h"
#include "tests/engine/Finger.h"

using Log = std::vector<std::string>;

namespace {

RefPtr<MenuItem> button(Stage& stage, const std::string& name, Point place)
{
    auto item = MenuItem::create(Node::create(), nullptr, [&stage, name](MenuItem*) {
        stage.log.push_back(name);
        // Covers the menus while the second finger still holds "right", which must then stay out
        // of the log.
        if (name == "leave") Director::get().push(Scene::create());
    });
    item->setContentSize({40, 40});
    item->setPosition(place);
    return item;
}

Menu* addMenu(Node& to, std::vector<RefPtr<MenuItem>> items)
{
    return to.addChild(Menu::create(std::move(items)));
}

// Counts the taps of all fingers.
class Drum : public Layer {
public:
    Drum()
    {
        setTouchEnabled(true);
        setFollowsEachFinger(true);
    }
    void touchEnded(const Touch& touch) override { taps.push_back(touch.finger); }
    std::vector<int> taps;
};

}  // namespace

TEST(Fingers, TwoThumbsPressTwoMenusAndTheFirstCountsInOne)
{
    struct Case {
        const char* name;
        Point first, second;
        Log log;
    };
    const Case cases[] = {
        {"two menus", {50, 50}, {250, 50}, {"left", "right"}},
        {"one menu", {50, 50}, {50, 150}, {"left"}},
        {"one button", {50, 50}, {55, 50}, {"left"}},
        {"a button and nothing", {50, 300}, {250, 50}, {"right"}},
        {"a button that leaves the screen", {50, 250}, {250, 50}, {"leave"}},
    };
    for (auto& [name, first, second, log] : cases) {
        for (bool atOnce : {false, true}) {
            SCOPED_TRACE(std::string(name) + (atOnce ? ", in one tick" : ""));
            Stage stage;
            auto screen = Layer::create();
            addMenu(*screen, {button(stage, "left", {50, 50}), button(stage, "left above", {50, 150})});
            addMenu(*screen, {button(stage, "right", {250, 50})});
            addMenu(*screen, {button(stage, "leave", {50, 250})});
            stage.show(Scene::with(screen));
            Director& director = Director::get();
            // Either nothing happens and all four touches share the last tick, or each of the
            // first three gets a tick of its own.
            auto wait = [&] { atOnce ? void() : stage.tick(); };
            // 7 comes down before 3, so the numbers are neither an index nor the order of arrival.
            director.touchDown(first, 7);
            wait();
            director.touchDown(second, 3);
            wait();
            director.touchUp(first, 7);
            wait();
            director.touchUp(second, 3);
            stage.tick();
            EXPECT_EQ(stage.takeLog(), log);
        }
    }
}

TEST(Fingers, ALayerMayFollowEach)
{
    Stage stage;
    auto drum = make<Drum>();
    stage.show(Scene::with(drum));
    Finger left(stage, 0), right(stage, 1);
    // Finger 0 stays down through both taps of finger 1, so its own end comes last: 1, 1, 0.
    left.down({50, 50});
    right.tap({200, 50});
    right.tap({200, 50});
    left.up();
    EXPECT_EQ(drum->taps, (std::vector{1, 1, 0}));
}

TEST(Fingers, NoneStaysDownInTheBackground)
{
    Stage stage;
    auto screen = Layer::create();
    addMenu(*screen, {button(stage, "button", {50, 50})});
    stage.show(Scene::with(screen));
    Finger lost(stage, 1), next(stage, 0);
    lost.down({50, 50});
    // Were finger 1 still held afterwards, the tap of finger 0 on the same button would not count,
    // as in the case "one button".
    Director::get().pause();
    Director::get().resume();
    next.tap({50, 50});
    EXPECT_EQ(stage.takeLog(), Log{"button"});
}
