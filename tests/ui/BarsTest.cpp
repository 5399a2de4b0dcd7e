#include "core/DefineLib.h"
#include "engine/Clock.h"
#include "tests/Game.h"
#include "ui/HeaderLib.h"

namespace {

class HeaderScreen : public Layer {
public:
    HeaderScreen() { header = addChild(HeaderLib::create()); }
    HeaderLib* header;
};

}  // namespace

TEST(Header, ShowsTheTimeToTheNextPointAndGivesItWhenItComes)
{
    struct Case {
        int act;
        int secondsSince;
        const char* countdown;
        const char* later;
    };
    // One point every 300 seconds, at the most 20; later is two seconds on.
    const Case cases[] = {{10, 298, "00:02", "05:00"},
                          {10, 0, "05:00", "04:58"},
                          {20, 100, "00:00", "00:00"},
                          {25, 100, "00:00", "00:00"}};
    for (const auto& [act, secondsSince, countdown, later] : cases) {
        SCOPED_TRACE(act);
        SCOPED_TRACE(secondsSince);
        Game game;
        DefineLib::writeData({{"DEF_USER_ACT_RECOVERY_TIME", 300}});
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
    }
}
