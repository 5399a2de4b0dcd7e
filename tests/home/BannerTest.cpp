/*
 * Plays a home screen whose banner records are written by hand, and checks which picture is seen
 * after flicks and arrows and where a tap leads. The records have to stand in InfoLib before
 * goHome() builds a new home screen, and a moment has to run before that screen is used. Routes
 * are replaced by places that add their names to `opened`, so a destination is checked by
 * comparing a string.
 */
#include "engine/data/Files.h"
#include "engine/Missing.h"
#include "home/Homecoming.h"
#include "records/event/EventLib.h"
#include "records/home/InfoLib.h"

namespace {

constexpr Point Middle{160, 112.5f};
constexpr const char* First = "img/banner/gacha_3.png";
constexpr const char* Second = "img/banner/info_1.png";
constexpr const char* Third = "img/banner/event.png";
constexpr const char* On = "All/Flick/FlickRight/FlickRight.sam";
constexpr const char* Back = "All/Flick/FlickLeft/FlickLeft.sam";

// The 7 and the 3 come back in the names that the routes write down, as in "notice 7 " and "draw 3
// ". Number 4 has the earlier end and is the one that is over.
Dictionary banner(int id, const char* picture, int scene)
{
    return {{"myp_bnr_id", id},
            {"sort_id", id},
            {"img_path", picture},
            {"scene_no", scene},
            {"info_no", 7},
            {"gacha_id", 3},
            {"start_date", 1'300'000'000},
            {"end_date", id == 4 ? 1'399'999'999 : 1'500'000'000}};
}

// Three that run, in the order of their numbers, and one that is over.
class Banners : public Homecoming {
public:
    Banners()
    {
        InfoLib::writeBannerData({{"4", banner(4, "over", 3)},
                                  {"3", banner(3, "event", 3)},
                                  {"2", banner(2, "info_1", 3)},
                                  {"1", banner(1, "gacha_3", 3)}});
        goHome();
        run(0.1);
    }

    // Waits 0.3 seconds for the slide to come to rest, since taps during it go unanswered.
    void flick(Point way, double seconds = 0.2)
    {
        drag(Middle, Middle + way, seconds);
        run(0.3);
    }
    // The comparison is of pointers, so callers have to pass First, Second or Third themselves and
    // not another string with the same text.
    void expect(const char* shown)
    {
        for (const char* one : {First, Second, Third}) EXPECT_EQ(sees(one), one == shown) << one;
    }
};

}  // namespace

TEST(Banner, FlicksAndArrowsTurnTheBannersRoundAndRound)
{
    Banners game;
    game.expect(First);
    game.flick({-60, 10});
    game.expect(Second);
    game.tap(On);
    game.run(0.3);
    game.expect(Third);
    // A way of 250 over a whole second still turns by one banner, from the third round to the
    // first.
    game.flick({-250, 0}, 1);
    game.expect(First);
    game.tap(Back);
    game.run(0.3);
    game.expect(Third);
    game.flick({60, 0});
    game.expect(Second);
    // With 30 sideways and 45 across, the drag doesn't turn the banner.
    game.flick({-30, 45});
    game.expect(Second);
}

TEST(Banner, NothingAnswersWhileTheySlide)
{
    Banners game;
    routes().shop = game.place("shop");
    // The second arrow tap and the tap on the banner fall into the slide. If they counted, the
    // third banner would be seen or the shop would open.
    game.tap(On);
    game.tap(On);
    game.tap("160,112");
    game.run(0.3);
    game.expect(Second);
    EXPECT_EQ(game.opened, "");
    game.tap("160,112");
    EXPECT_EQ(game.opened, "shop ");
}

TEST(Banner, LeadsWhereItsSceneNumberSays)
{
    Homecoming game;
    Routes& all = routes();
    all.draw = [&](uint32_t id) { return game.place("draw " + toText(int64_t{id}))(); };
    all.eventQuests = game.place("event quests");
    all.shop = game.place("shop");
    all.info = [&](Layer& home, uint32_t id) { return game.overlay("notice " + toText(int64_t{id}))(home); };
    all.fate = game.place("fate");
    all.eventExtra = game.place("event");
    all.externalLinks = game.place("links");
    all.eventTowerAfter = game.place("tower results");
    all.collaboration = [&](const std::string& picture, uint32_t id) {
        return game.place(picture + " " + toText(int64_t{id}))();
    };
    EventLib::writeAfterData({{"event_id", 1}, {"kind", 3}});
    // The place in the list is the scene number: 1 gives the draw with gacha_id 3, and 9 the
    // collaboration with picture and info_no, "gacha_3 7 ". 0 and 10 open nothing.
    const char* Opened[] = {"",       "draw 3 ", "event quests ",  "shop ",      "notice 7 ", "fate ",
                            "event ", "links ",  "tower results ", "gacha_3 7 ", ""};
    for (int scene = 0; scene < static_cast<int>(std::size(Opened)); ++scene) {
        SCOPED_TRACE(scene);
        game.opened.clear();
        InfoLib::writeBannerData({{"1", banner(1, "gacha_3", scene)}});
        game.goHome();
        game.run(0.1);
        game.tap(First);
        game.run(0.1);
        EXPECT_EQ(game.opened, Opened[scene]);
    }
}

TEST(Banner, WithoutBannersThereAreNoArrows)
{
    Homecoming game;
    InfoLib::writeBannerData({});
    game.goHome();
    EXPECT_FALSE(game.sees(On));
    EXPECT_FALSE(game.sees(Back));
}

TEST(Banner, ADamagedPictureLeavesAGapAndHomeOpens)
{
    Homecoming game(Game::Draws::Pictures);
    InfoLib::writeBannerData({{"1", banner(1, "gacha_3", 3)}});
    std::string file = InfoLib::getBanner({.img_path = "gacha_3"});
    // The file is still there but cut to 41 bytes. Dropping the textures makes the next home
    // screen read it again instead of using a picture loaded before.
    Files::write(file, Files::read(file).value().substr(0, 41));
    Texture::dropAll();
    game.goHome();
    game.run(0.5);
    EXPECT_TRUE(game.screen<MypageScene>());
    EXPECT_EQ(Missing::all(), std::vector<std::string>{file});
    Missing::forget();
}
