/*
 * Taps buttons on a Stage through a Finger and checks which callbacks run and how the pictures
 * change meanwhile. Callbacks leave their traces in the stage's log or in a counter. The cases
 * cover nested buttons, switched off ones, callbacks that change their own item, and touches just
 * outside the edge.
 */
#include <gtest/gtest.h>

#include "tests/engine/Buttons.h"
#include "tests/engine/Finger.h"

TEST(Menu, AMenuInsideAButtonWinsTheTouch)
{
    Stage stage;
    auto screen = Layer::create();
    auto button = [&](const char* name, Size size) {
        return MenuItem::create(picture(size), nullptr,
                                [&stage, name](MenuItem*) { stage.log.push_back(name); });
    };
    auto outer = button("outer", {200, 200});
    outer->normalPicture()->addChild(menuWith(button("inner", {50, 50}), {100, 100}));
    screen->addChild(menuWith(outer, {160, 300}));
    stage.show(Scene::with(screen));
    Finger finger(stage);
    // Outer reaches from 60 to 260 across and inner from 135 to 185. The three taps hit both,
    // outer alone and neither; the first must log inner only.
    finger.tap({160, 300});
    finger.tap({90, 300});
    finger.tap({50, 300});
    EXPECT_EQ(stage.takeLog(), (std::vector<std::string>{"inner", "outer"}));
}

TEST(Menu, FiresWhenReleasedInsideWithWhatIsEnabled)
{
    Stage stage;
    auto screen = Layer::create();
    int taps = 0;
    // The callback takes the item out of its menu and then replaces itself while it still runs.
    // The reference held here keeps the item alive through that.
    RefPtr<MenuItem> item =
        MenuItem::create(picture({100, 40}), picture({120, 50}), picture({100, 40}), [&](MenuItem* sender) {
            ++taps;
            sender->removeFromParent();
            sender->setCallback(nullptr);
        });
    Menu* menu = screen->addChild(Menu::create({item}));
    menu->setPosition(160, 284);
    stage.show(Scene::with(screen));
    Point middle{160, 284};
    Finger finger(stage);

    finger.down(middle);
    EXPECT_TRUE(item->pressedPicture()->isVisible());
    // Centred on the normal picture: (100 - 120) / 2 = -10 and (40 - 50) / 2 = -5.
    EXPECT_EQ(item->pressedPicture()->boundingBox(), (Rect{-10, -5, 120, 50}));
    // Leaving the button before the release cancels the tap.
    finger.move({160, 400});
    EXPECT_FALSE(item->isPressed());
    finger.up();
    item->setEnabled(false);
    EXPECT_TRUE(item->disabledPicture()->isVisible());
    finger.tap(middle);
    item->setEnabled(true);
    menu->setEnabled(false);
    finger.tap(middle);
    EXPECT_EQ(taps, 0);
    menu->setEnabled(true);
    // The first tap removes the item, so the second finds nothing and the count stays at 1.
    finger.tap(middle);
    finger.tap(middle);
    EXPECT_EQ(taps, 1);
}

TEST(Menu, APictureGrowsAroundItsMiddleWhilePressed)
{
    Stage stage;
    auto screen = Layer::create();
    RefPtr<Node> small = picture({200, 80});
    small->setScale(0.5f);
    auto swap = [&](MenuItem* item) {
        // The picture is already back at its resting size, 200 by 80 at half scale, when the
        // callback runs.
        EXPECT_EQ(small->boundingBox(), (Rect{0, 0, 100, 40}));
        item->setNormalPicture(picture({50, 20}));
    };
    RefPtr<MenuItem> item = MenuItem::create(small, swap, {2, 2});
    screen->addChild(Menu::create({item}))->setPosition(160, 284);
    stage.show(Scene::with(screen));
    Finger finger(stage);
    finger.down({160, 284});
    // Twice 100 by 40 around the same middle: the extra 100 and 40 are split between both sides,
    // hence -50 and -20.
    EXPECT_EQ(small->boundingBox(), (Rect{-50, -20, 200, 80}));
    finger.up();
    finger.down({160, 284});
    // The growth applies to the picture set by the callback too: 50 by 20 becomes 100 by 40.
    EXPECT_EQ(item->normalPicture()->boundingBox(), (Rect{-25, -10, 100, 40}));
    finger.up();
}

TEST(Menu, AThumbHitsASmallButtonAlsoJustBesideIt)
{
    constexpr Point Middle{160, 284};
    // Measured from the middle of a button whose edges lie at 50 and 20. Points 4 beyond an edge
    // must hit once touch is eased, points 8 beyond must not.
    const std::pair<Point, bool> Cases[] = {
        {{54, 0}, true}, {{-54, 24}, true}, {{0, -24}, true}, {{58, 0}, false}, {{0, 28}, false}};
    for (const bool isEased : {false, true}) {
        Stage stage;
        auto screen = Layer::create();
        int taps = 0;
        auto item = MenuItem::create(picture({100, 40}), nullptr, [&](MenuItem*) { ++taps; });
        if (isEased) item->easeTouch();
        screen->addChild(menuWith(item, Middle));
        stage.show(Scene::with(screen));
        Finger finger(stage);
        for (const auto& [beside, hits] : Cases) {
            SCOPED_TRACE(testing::Message() << isEased << " " << beside.x << "," << beside.y);
            taps = 0;
            finger.tap(Middle + beside);
            EXPECT_EQ(taps, isEased && hits);
        }
    }
}
