/*
 * Runs a start banner over two empty party places and checks that it reports no end before
 * start(), then exactly one, and stays visible.
 */
#include "tests/Game.h"
#include "ui/animations/MotionStartAnimLib.h"

TEST(MotionStart, TheBannerReportsItsEndOnceAndStays)
{
    class Departure : public Layer {
    public:
        Departure()
        {
            // An empty place of a party does not run.
            banner = addChild(
                MotionStartAnimLib::create(MotionStartAnimLib::Kind::Explore, {{}, {}}, [this] { ++ends; }));
        }
        MotionStartAnimLib* banner;
        int ends = 0;
    };
    Game game;
    Director::get().replace(Scene::with(make<Departure>()));
    auto* screen = game.until<Departure>();
    // Time passes before start(), so a banner that ran by itself would have counted an end.
    game.run(3);
    EXPECT_EQ(screen->ends, 0);
    screen->banner->start();
    game.run(5);
    EXPECT_EQ(screen->ends, 1);
    EXPECT_TRUE(screen->banner->isVisible());
}
