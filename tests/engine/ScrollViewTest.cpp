/*
 * Drives scroll views with a Finger or with bare touches and checks where their content comes to
 * rest. Offsets are zero or negative in height: the least one is the view's height less the
 * content's. Movement goes on over later frames, so the tests tick the stage before they look at
 * where it ended. The last two tests cover how a view and buttons get along, and what still works
 * once their children are gone.
 */
#include <gtest/gtest.h>

#include "engine/nodes/ScrollView.h"
#include "tests/engine/Buttons.h"
#include "tests/engine/Finger.h"

TEST(ScrollView, BouncesOnlyWhenItMayAndStopsWhenItIsSet)
{
    Stage stage;
    auto screen = Layer::create();
    auto content = Node::create();
    content->setContentSize({320, 1000});
    ScrollView* view = screen->addChild(ScrollView::create({320, 400}, content, Direction::Vertical));
    // 400 - 1000 = -600, the lower bound that the bounce has to return to.
    view->setOffset(view->leastOffset());
    stage.show(Scene::with(screen));
    Finger finger(stage);

    finger.down({100, 300});
    finger.move({100, 100});
    EXPECT_LT(view->offset().y, -600);
    finger.up();
    stage.tick(120);
    EXPECT_EQ(view->offset(), (Point{0, -600}));

    view->setBounces(false);
    // The same pull as before, but now the offset has to stay at the bound.
    finger.drag({100, 300}, {0, -200});
    EXPECT_EQ(view->offset(), (Point{0, -600}));

    finger.drag({100, 100}, {0, 200}, 3);
    EXPECT_TRUE(view->isMoving());
    // Setting the offset while the view glides must also end the glide, or the ten frames would
    // carry it on.
    view->setOffset({0, -300});
    stage.tick(10);
    EXPECT_EQ(view->offset(), (Point{0, -300}));

    view->scrollTo({0, -100}, 0.5f);
    // At 60 frames a second this is half of the 0.5 seconds, and the next 16 frames go just past
    // the end.
    stage.tick(15);
    EXPECT_LT(view->offset().y, -100);
    stage.tick(16);
    EXPECT_EQ(view->offset(), (Point{0, -100}));
}

TEST(ScrollView, GlidesAfterAFlickWithinOneFrame)
{
    Stage stage;
    auto screen = Layer::create();
    auto content = Node::create();
    content->setContentSize({320, 3000});
    ScrollView* view = screen->addChild(ScrollView::create({320, 400}, content, Direction::Vertical));
    view->setOffset(view->leastOffset());
    stage.show(Scene::with(screen));
    const float start = view->offset().y, way = 60;
    Director& director = Director::get();
    // No frame passes between these touches, so the speed can't be taken from one frame to the
    // next.
    director.touchDown({100, 100});
    director.touchMove({100, 100 + way / 2});
    director.touchUp({100, 100 + way});
    director.tick(0.05);
    EXPECT_TRUE(view->isMoving());
    stage.tick(120);
    // The finger itself accounts for 60 points, so the glide has to add more than another 60.
    EXPECT_GT(view->offset().y, start + 2 * way);
    EXPECT_FALSE(view->isMoving());
}

TEST(ScrollView, SwitchedOffItIsAClipThatLeavesItsButtonsBe)
{
    Stage stage;
    auto screen = Layer::create();
    auto content = Node::create();
    int taps = 0;
    content->setContentSize({320, 1000});
    content->addChild(
        menuWith(MenuItem::create(picture({100, 100}), nullptr, [&](MenuItem*) { ++taps; }), {100, 100}));
    ScrollView* view = screen->addChild(ScrollView::create({320, 100}, content));
    view->setScrollEnabled(false);
    stage.show(Scene::with(screen));
    Finger finger(stage);
    // Starts and ends on the button, which reaches from 50 to 150 in height. A view that scrolled
    // would take the touch away from it.
    finger.drag({100, 60}, {0, 30});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(view->offset(), Point{});
    // Still on the button but above the view, which ends at 100, so the clip must stop the touch
    // as well.
    finger.tap({100, 120});
    EXPECT_EQ(taps, 1);
}

TEST(ScrollView, ItAndAButtonGoOnWithoutTheirChildren)
{
    Stage stage;
    auto screen = Layer::create();
    ScrollView* view = screen->addChild(ScrollView::create({320, 200}));
    int taps = 0;
    auto item = MenuItem::create(picture({100, 40}), picture({100, 40}), [&](MenuItem*) { ++taps; });
    screen->addChild(menuWith(item, {160, 400}));
    stage.show(Scene::with(screen));
    // Takes away the view's content and the button's pictures. Dragging must then do no harm, and
    // the button must still be hit.
    view->removeAllChildren();
    item->removeAllChildren();
    Finger finger(stage);
    finger.drag({100, 100}, {0, 50});
    finger.tap({160, 400});
    EXPECT_EQ(taps, 1);

    view->setContent(picture({320, 400}));
    item->setNormalPicture(picture({50, 40}));
    // The new content counts at once: 200 - 400 = -200. The button has only its new normal
    // picture, as the pressed one doesn't come back.
    EXPECT_EQ(view->leastOffset().y, -200);
    EXPECT_EQ(item->children().size(), 1u);
}
