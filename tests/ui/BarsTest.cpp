/*
 * Checks what the header and the footer show for the stored records: the time to the next point,
 * the points beside the level, the missing experience, the money and the number of draws. The
 * records are written through DefineLib, UserLib and GachaLib before a bar is read, and for the
 * header a Game then runs the screen it stands on. Numbers drawn as pictures come back through
 * readDigits, which joins them from left to right, so neighbouring numbers run together.
 */
#include "core/DefineLib.h"
#include "engine/Clock.h"
#include "records/shop/GachaLib.h"
#include "tests/Game.h"
#include "tests/ui/Digits.h"
#include "ui/bars/FooterLib.h"
#include "ui/bars/HeaderLib.h"

namespace {

class HeaderScreen : public Layer {
public:
    HeaderScreen() { header = addChild(HeaderLib::create()); }
    HeaderLib* header;
};

}  // namespace

TEST(Header, ShowsTheTimeToTheNextPointAndGivesItWhenItComes)
{
    // With 300 seconds per point and 298 gone, the countdown shows 00:02. Two seconds on the
    // eleventh point has come and it starts again at 05:00.
    struct Case {
        // At 0 no points come and the countdown stays at 00:00. It also stays there at 20 of 20
        // and at 25, which is not cut down to 20.
        int secondsPerPoint;
        int act;
        int secondsSince;
        const char* countdown;
        const char* later;
        // After the level, which is 1.
        const char* points;
    };
    // At the most 20 points; later is two seconds on.
    const Case cases[] = {
        {300, 10, 298, "00:02", "05:00", "111/20"}, {300, 10, 300, "05:00", "04:58", "111/20"},
        {300, 10, 0, "05:00", "04:58", "110/20"},   {300, 19, 299, "00:01", "00:00", "120/20"},
        {300, 20, 100, "00:00", "00:00", "120/20"}, {300, 25, 100, "00:00", "00:00", "125/20"},
        {0, 10, 100, "00:00", "00:00", "110/20"}};
    for (const auto& [secondsPerPoint, act, secondsSince, countdown, later, points] : cases) {
        SCOPED_TRACE(act);
        SCOPED_TRACE(secondsSince);
        Game game;
        DefineLib::writeData({{"DEF_USER_ACT_RECOVERY_TIME", secondsPerPoint}});
        UserLib::writeStatusData({{"lv", 1},
                                  {"next_exp", 0},
                                  {"act", act},
                                  {"act_max", 20},
                                  {"rcvr_time", Clock::now() - secondsSince}});
        Director::get().replace(Scene::with(make<HeaderScreen>()));
        auto* screen = game.until<HeaderScreen>();
        EXPECT_EQ(screen->header->countdown(), countdown);
        game.run(2.1);
        EXPECT_EQ(screen->header->countdown(), later);
        EXPECT_EQ(readDigits(*screen->header), points);
    }
}

TEST(Header, TellsWhatIsMissingToTheNextLevelIfThereIsOne)
{
    // 7348600 less the 7348578 already earned leaves 22. A next level at 0, or below what is
    // earned, counts as the highest level reached.
    const struct {
        int next;
        const char* text;
    } cases[] = {{7348600, "22"}, {0, "已達最高角色等級"}, {7348560, "已達最高角色等級"}};
    for (const auto& [next, text] : cases) {
        Game game;
        UserLib::writeStatusData({{"lv", 200}, {"exp", 7348578}, {"next_exp", next}});
        Director::get().replace(Scene::with(make<HeaderScreen>()));
        HeaderLib& header = *game.until<HeaderScreen>()->header;
        EXPECT_FALSE(game.sees(text));
        header.touchBegan({});
        EXPECT_TRUE(game.sees(text)) << next;
    }
}

TEST(Header, ShowsWhatWasSpentWhileAnotherScreenWasOpen)
{
    Game game;
    UserLib::writeStatusData({{"money", 5000}});
    auto screen = make<HeaderScreen>();
    // The curtain opens on a screen that nobody has entered yet.
    EXPECT_NE(readDigits(*screen->header), "");
    Director::get().replace(Scene::with(std::move(screen)));
    game.until<HeaderScreen>("5000");
    // The header was filled with 5000 and is covered while the record changes, so it has to read
    // the money again when its screen comes back.
    Director::get().push(Scene::with(Layer::create()));
    game.run(0.1);
    UserLib::writeStatusData({{"money", 3800}});
    Director::get().pop();
    game.until<HeaderScreen>("3800");
    EXPECT_FALSE(game.sees("5000"));
}

TEST(Footer, TellsHowManyDrawsThePointsPayFor)
{
    Game game;
    DefineLib::writeData({{"DEF_GACHA_TYPE_GAME", 1}, {"DEF_GACHA_TYPE_EVENT", 3}});
    UserLib::writeStatusData({{"sp", 350}, {"event", 90}});
    // 350 points pay for 3 draws at 100 and 90 pay for 2 at 45, read together as 23. At 400 the
    // points do not reach for one draw, and a price of 0 shows no number either.
    auto draws = [](int game, int event) {
        GachaLib::writeGachaData({{"1", Dictionary{{"type", 1}, {"price1", game}}},
                                  {"2", Dictionary{{"type", 3}, {"price1", event}}}});
        return readDigits(*FooterLib::create());
    };
    EXPECT_EQ(draws(100, 45), "23");
    EXPECT_EQ(draws(400, 0), "");
}
