#include "core/StillScene.h"

#include <gtest/gtest.h>

#include "tests/engine/TinyScreen.h"

TEST(StillScene, ManyVeilsAreAsDarkAsOne)
{
    TinyScreen screen;
    RefPtr<Layer> top = Layer::create();
    top->addChild(ColorLayer::create(White));
    // Those in front have a veil of their own, and the last one stands in the dark of theirs.
    for (bool isVeiled : {true, true, true, false}) {
        auto next = Layer::create();
        if (isVeiled) next->addChild(make<StillScene::Veil>());
        const auto scene = StillScene::over(*top, next);
        screen.show(*scene);
        EXPECT_NEAR(screen.at(5, 5).r, 95, 1);
        top = next;
    }
}
