/*
 * Runs a clock and two frame counters down on one screen and reads their pictures as text, to
 * check the formats and the stop at zero.
 */
#include "tests/Game.h"
#include "tests/ui/Digits.h"
#include "ui/NumberCntLib.h"
#include "ui/NumberTimeLib.h"

namespace {

class Counters : public Layer {
public:
    Counters()
    {
        time = addChild(NumberTimeLib::create(86400 + 3600 + 62, true));
        frames = addChild(NumberCntPointLib::create(125, true));
        count = addChild(NumberCntLib::create(3, true));
    }
    NumberTimeLib* time;
    NumberCntLib* frames;
    NumberCntLib* count;
};

}  // namespace

TEST(Counters, ShowTimeAndFramesAndStopAtZero)
{
    Game game;
    Director::get().replace(Scene::with(make<Counters>()));
    auto* screen = game.until<Counters>();
    // Some frames may have passed while the screen opened, so the count is set anew. At 60 frames
    // a second, 125 are 2 seconds and 5 frames.
    screen->frames->change(125);
    EXPECT_EQ(readDigits(*screen->frames), "2.05");
    EXPECT_EQ(readDigits(*NumberCntPointLib::create(3599)), "59.59");
    EXPECT_EQ(readDigits(*NumberCntPointLib::create(60)), "1.00");
    EXPECT_EQ(readDigits(*NumberTimeLib::create(-5)), "00:00:00");
    // Hours run on past a day: 24 and 1 are 25.
    EXPECT_EQ(readDigits(*NumberTimeLib::create(86400 + 3600 + 62)), "25:01:02");

    game.run(1.05);
    EXPECT_EQ(screen->time->getTimeStamp(), 86400 + 3600 + 61);
    EXPECT_EQ(screen->count->getCnt(), 0u);
    game.run(3);
    EXPECT_EQ(screen->frames->getCnt(), 0u);
}
