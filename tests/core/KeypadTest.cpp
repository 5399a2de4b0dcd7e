/*
 * Checks which layer hears the back key and when: the latest one, after half a second, or 30
 * frames, of waiting.
 */
#include "core/KeypadLayer.h"

#include <gtest/gtest.h>

#include "core/StillScene.h"
#include "tests/core/Phone.h"

using Log = std::vector<std::string>;

namespace {

struct Keys : Phone {
    RefPtr<Layer> layer(const std::string& name)
    {
        auto layer = Layer::create();
        KeypadLayer::addCallbackFunc(layer.get(), [this, name] { log.push_back(name); });
        return layer;
    }
    Log pressAfter(int frames)
    {
        tick(frames);
        Director::get().backKey();
        tick();
        return takeLog();
    }
};

}  // namespace

TEST(Keypad, IsDeafForHalfASecondAfterOpeningAndAfterAPress)
{
    Keys keys;
    keys.show(Scene::with(keys.layer("screen")));
    // pressAfter adds one frame after each press. The first press comes at frame 29 and is lost,
    // the second at 29 + 1 + 1 = 31 and is heard, so a lost press does not begin the wait anew.
    EXPECT_EQ(keys.pressAfter(29), Log{});
    EXPECT_EQ(keys.pressAfter(1), Log{"screen"});
    EXPECT_EQ(keys.pressAfter(28), Log{});
    EXPECT_EQ(keys.pressAfter(1), Log{"screen"});
}

TEST(Keypad, ACurtainThatRisesFromAScreenIsPartOfItsHalfSecond)
{
    Keys keys;
    auto screen = keys.layer("screen");
    // These frames before the show count too: 25 + 4 = 29 is too early, one more is enough.
    keys.tick(25);
    keys.show(Scene::with(screen));
    EXPECT_EQ(keys.pressAfter(4), Log{});
    EXPECT_EQ(keys.pressAfter(0), Log{"screen"});
}

TEST(Keypad, OnlyTheLatestHearsItEvenWhenItDoesNothing)
{
    Keys keys;
    auto screen = keys.layer("screen");
    keys.show(Scene::with(screen));
    Director::get().push(StillScene::over(*screen, keys.layer("popup")));
    EXPECT_EQ(keys.pressAfter(32), Log{"popup"});
    auto request = Layer::create();
    KeypadLayer::addCallbackFuncNull(request.get());
    Director::get().push(StillScene::over(*screen, request));
    EXPECT_EQ(keys.pressAfter(32), Log{});
    // Lets go of the reference held here, so that pop can destroy the layer and the popup hears
    // again.
    request = nullptr;
    Director::get().pop();
    EXPECT_EQ(keys.pressAfter(32), Log{"popup"});
    Director::get().pop();
    EXPECT_EQ(keys.pressAfter(32), Log{"screen"});
}
