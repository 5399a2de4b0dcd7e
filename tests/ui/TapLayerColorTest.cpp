/*
 * Drives a `TapLayerColor` with touches and reads back what it made of them. A touch ends up in
 * two separate flags: the tap flag, which depends on how long and how soon after the last one, and
 * the flick flag, which depends on the way the finger went. Both are kept until they are reset or
 * a new touch replaces them, so the order of the steps in a test matters.
 */
#include "ui/TapLayerColor.h"

#include "tests/Game.h"

namespace {

class Touched : public Layer {
public:
    Touched()
    {
        taps = addChild(TapLayerColor::create(Clear, {100, 100}));
        // A touch at (100, 100) falls on the layer and one at (160, 100) misses it; the tests use
        // both.
        taps->setPosition(50, 50);
    }
    TapLayerColor* taps;
};

}  // namespace

TEST(TapLayerColor, TellsFlicksFromTaps)
{
    using Taps = TapLayerColor;
    // A way of 20 counts as a flick and 19.9 doesn't. Both axes are judged on their own and joined
    // as bits, and y grows upwards, so (30, -30) is right and down.
    struct {
        Point way;
        int flick;
    } const ways[] = {{{-20, 0}, Taps::Left},
                      {{-19.9f, 0}, 0},
                      {{30, -30}, Taps::Right | Taps::Down},
                      {{-30, 30}, Taps::Left | Taps::Up}};
    for (auto& [way, flick] : ways) EXPECT_EQ(Taps::flickOf(way), flick) << way.x << ' ' << way.y;

    Game game;
    Director::get().replace(Scene::with(make<Touched>()));
    Taps* taps = game.until<Touched>()->taps;
    Director& director = Director::get();
    // Leaves the finger down, so that `lift` or a movement can follow. The flag is brought up to
    // date after the wait, when the length of the touch is known.
    auto press = [&](double seconds) {
        director.touchDown({100, 100});
        game.run(seconds);
        taps->updateTapFlg();
    };
    auto lift = [&] {
        director.touchUp({100, 100});
        game.run(0.05);
    };
    press(0.1);
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Pressed);
    lift();
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Released);
    press(0.05);
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Again);
    lift();
    taps->initTapFlg();
    // Together with the press of 0.45 seconds below, this fences in the limit for holding: 0.38 is
    // still a plain press.
    press(0.38);
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Pressed);
    lift();
    // A calm hand takes its time between two taps.
    game.run(0.2);
    press(0.05);
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Again);
    lift();
    taps->initTapFlg();
    press(0.45);
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Held);
    // The finger is now 30 to the left of where it went down, which makes a flick and takes the
    // Held away.
    director.touchMove({70, 100});
    game.run(0.05);
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::None);
    EXPECT_EQ(taps->getFlickFlg(), Taps::Left);
    // Once acted on, the same movement says no more.
    taps->initFlickFlg();
    // From (70, 100) this is (-10, 25), so just Up. Counted from the first touch it would be (-40,
    // 25) and tell Left again.
    director.touchMove({60, 125});
    game.run(0.05);
    EXPECT_EQ(taps->getFlickFlg(), Taps::Up);
    lift();
    press(0.05);
    EXPECT_EQ(taps->getFlickFlg(), 0);
    lift();
    taps->initTapFlg();

    director.touchDown({160, 100});
    game.run(0.1);
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::None);
}

// A slow phone hears of several movements in one frame, and a battle doesn't look at its members in each.
TEST(TapLayerColor, KeepsQuickGesturesUntilTheyAreReadOrTheNextBegins)
{
    using Taps = TapLayerColor;
    Game game;
    Director::get().replace(Scene::with(make<Touched>()));
    Taps* taps = game.until<Touched>()->taps;
    Director& director = Director::get();
    // Down, move and up all come before the next frame runs, so the layer has to work out the
    // gesture from what it was told, not from what it sees in a frame.
    auto touch = [&](Point way) {
        director.touchDown({100, 100});
        director.touchMove(Point{100, 100} + way);
        director.touchUp(Point{100, 100} + way);
        game.run(0.05);
    };
    touch({-25, 0});
    EXPECT_EQ(taps->getFlickFlg(), Taps::Left);
    touch({});
    EXPECT_EQ(taps->getFlickFlg(), 0);
    touch({});
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Again);
    // A third tap isn't Again: the pair before it is complete, and counting starts anew.
    touch({});
    EXPECT_EQ(taps->getTapFlg(), Taps::Tap::Released);
}
