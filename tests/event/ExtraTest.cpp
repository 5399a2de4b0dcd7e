/*
 * Plays an event with areas and stages through its screens, from the banner at home to the
 * rewards, and looks at the records and at what is shown. Time is moved with Clock::shift, and the
 * day an event runs on is reached with comeHomeAfter, which also restarts the game. Some tests go
 * through the pages by tapping, others put a screen there directly. Progress made on the server by
 * a command is followed by another comeHomeAfter(0), so that the game logs in again.
 */
#include <cmath>
#include <cstdlib>

#include "core/Time.h"
#include "engine/data/Fill.h"
#include "event/extra/EventExtraAfterScene.h"
#include "event/extra/EventExtraAreaScene.h"
#include "event/extra/EventExtraScene.h"
#include "event/extra/EventExtraStageScene.h"
#include "records/event/EventExtraLib.h"
#include "tests/event/EventGame.h"
#include "tests/home/Homecoming.h"

namespace {

constexpr const char* Attack = "OrcAttackButton.sam";

class ExtraTest : public EventGame {
protected:
    // Needs the home page on a day of the event, and ends on the page of areas. The short runs let
    // each page settle before it is tapped.
    void openAreas()
    {
        game.tap("img/event/1_banner.png");
        game.until<EventExtraScene>();
        game.run(1);
        game.tap(Attack);
        game.until<EventExtraAreaScene>();
        game.run(0.5);
    }
    // Until the phone's clock next shows it.
    static void waitForHour(double hour)
    {
        // Goes forward only. From 10:00 to 12 it is two hours; from 13:00 it is 23, to the next
        // day. The added day keeps the first number of fmod positive, whose sign the result would
        // take.
        Clock::shift(std::fmod(hour * Hour - Time::secondOfDay() + Day, Day));
    }
};

// A phone elsewhere.
struct TimeZone {
    explicit TimeZone(const char* name) { set(name); }
    // Gives back the zone that was set before, or none if there was none, so that later tests are
    // not moved.
    ~TimeZone() { before ? set(before->c_str()) : (unsetenv("TZ"), tzset()); }
    static void set(const char* name)
    {
        setenv("TZ", name, 1);
        tzset();
    }
    // Though it stands last, it is set before the constructor's body runs, and so still gets the
    // old zone.
    const std::optional<std::string> before =
        std::getenv("TZ") ? std::optional<std::string>(std::getenv("TZ")) : std::nullopt;
};

}  // namespace

TEST_F(ExtraTest, AStageBringsPointsAndTheyBringRewards)
{
    comeHomeAfter(Extra);
    openAreas();
    game.tap("img/event_extra/area_1.png");
    game.until<EventExtraStageScene>();
    game.tap("img/event_extra/stage_2102.png");
    win(*fightThrough());
    leaveResult();
    // The page now names the next reward, so 150 is the goal from which the rest is counted: 60
    // points would leave 90.
    game.until<EventExtraScene>("150pt達成報酬");
    const _UserEventExtra points = EventExtraLib::readUserEventExtraData();
    // A bear has helped.
    EXPECT_GE(points.total_point, 45);
    EXPECT_GT(points.gacha_point, 0);
    EXPECT_TRUE(game.sees(fill("%dpt", points.total_point)));
    EXPECT_TRUE(game.sees(fill("尚餘%dpt即可獲得！", 150 - points.total_point)));
    EXPECT_EQ(EventExtraLib::readUserEventExtraStage(101).at(0).clear_cnt, 1);
    EXPECT_TRUE(std::ranges::any_of(PresentBoxLib::readAllData(), [](const _PresentData& gift) {
        return gift.msg == "累計討伐點數50達成獎勵";
    }));
}

TEST_F(ExtraTest, AnAreaIsThereFromItsFirstHourToItsLast)
{
    comeHomeAfter(Extra);
    // Stays on the same day, going back if need be, unlike waitForHour. A new page is made for
    // each time, and 30 seconds before the hour leave room for the short run.
    const auto shows = [&](int hour, int minute, int second) {
        Clock::shift((hour * 60 + minute) * 60 + second - Time::secondOfDay());
        Director::get().replaceAll(Scene::with(make<EventExtraAreaScene>()));
        game.run(0.2);
        return game.sees("img/event_extra/area_3.png");
    };
    EXPECT_FALSE(shows(9, 59, 30));
    EXPECT_TRUE(shows(10, 0, 0));
    EXPECT_TRUE(shows(17, 59, 30));
    EXPECT_FALSE(shows(18, 0, 0));
}

// It may be a character whom the player has never met.
TEST_F(ExtraTest, TheLastAreaShowsWhatItsFirstClearsGive)
{
    comeHomeAfter(Extra + 5 * Day);
    Director::get().replaceAll(routes().eventExtraStages(104));
    game.until<EventExtraStageScene>("img/chara/29_thum.png");
}

TEST_F(ExtraTest, ItsHoursAreThoseOfThePhone)
{
    // Set before the game restarts, so that the whole visit happens in this zone. Area 3 is open
    // from 10 to 18, and noon there must open it.
    const TimeZone far("America/Los_Angeles");
    comeHomeAfter(Extra);
    waitForHour(12);
    openAreas();
    game.tap("img/event_extra/area_3.png");
    game.until<EventExtraStageScene>();
    game.tap("img/event_extra/stage_2107.png");
    EXPECT_TRUE(fightThrough());
}

TEST_F(ExtraTest, AStageWithoutTriesLeftIsNotOffered)
{
    comeHomeAfter(Extra);
    // Three wins use up the day's tries at stage 2107. The next login brings them to the phone.
    for (int clear = 0; clear < 3; ++clear) game.server().command("win 2107");
    waitForHour(12);
    comeHomeAfter(0);
    openAreas();
    game.tap("img/event_extra/area_3.png");
    game.until<EventExtraStageScene>("img/event_extra/stage_2108.png");
    EXPECT_FALSE(game.sees("img/event_extra/stage_2107.png"));

    // Those of an area with hours come back each day, also for whoever keeps the game open.
    game.run(0.6);
    game.back();
    game.until<EventExtraAreaScene>();
    // A whole day keeps the hour at noon, so the area is open again when its tries have come back.
    Clock::shift(Day);
    game.run(5);
    game.until<EventExtraAreaScene>();
    game.tap("img/event_extra/area_3.png");
    game.until<EventExtraStageScene>("img/event_extra/stage_2107.png");
}

// It was begun in time. Nothing is left to be won by it, and it is not offered again.
TEST_F(ExtraTest, ABattleCanBeFinishedAfterAllIsOver)
{
    comeHomeAfter(Extra);
    // Stage 2102 is won on the server, and 2103 is the one fought here.
    game.server().command("win 2102");
    comeHomeAfter(0);
    openAreas();
    game.tap("img/event_extra/area_1.png");
    game.until<EventExtraStageScene>();
    game.tap("img/event_extra/stage_2103.png");
    fightThrough();
    // Counted before the battle ends. The same number afterwards shows that the late win brought
    // no gift for a first clear.
    const ptrdiff_t before = giftsFor("初次通關獎勵");
    // Until it is written down.
    game.run(12);
    // The event has seven days, so the saved battle is taken up long after its end.
    Clock::shift(12 * Day);
    game.restart();
    game.leaveTitle();
    game.answer("Yes", "要繼續進行任務嗎？");
    BattleScene* battle = game.until<BattleScene>();
    untilFight(*battle);
    win(*battle);
    leaveResult();
    game.restart();
    game.comeHome();
    EXPECT_EQ(giftsFor("初次通關獎勵"), before);
}

TEST_F(ExtraTest, AfterItsDaysTheResultsCanBeSeenAndThenNothing)
{
    // Seven days after its first day, on the very day from which the raid runs. The results stay
    // on the screen when tapped.
    comeHomeAfter(Extra + 7 * Day);
    Director::get().replaceAll(routes().eventExtraAfter());
    game.until<EventExtraAfterScene>("討伐結束");
    game.run(1);
    game.tap("160,250");
    game.run(1);
    EXPECT_TRUE(game.screen<EventExtraAfterScene>());
    // Whatever still leads to the event itself says that it is over, though another one runs.
    Director::get().replaceAll(routes().eventExtra());
    game.answer("Close", "活動結果頁面的公開時間已經結束了。");
    game.until("MypageScene");
}

TEST_F(ExtraTest, WhatHasNoEndTellsNone)
{
    comeHomeAfter(Extra);
    // Counts on how many of the two pages an end is shown. Each is made anew, so that it reads the
    // record as it is then.
    const auto telling = [&] {
        int screens = 0;
        for (const auto& screen :
             {routes().eventExtra, Routes::Screen([] { return Scene::with(make<EventExtraAreaScene>()); })}) {
            Director::get().replaceAll(screen());
            game.run(1);
            screens += game.sees("活動截止");
        }
        return screens;
    };
    EXPECT_EQ(telling(), 2);
    Dictionary event = writeRecord(EventLib::readData());
    // An end of 0 stands for no end, and both pages must then leave the line out.
    event.set("end_time", 0);
    EventLib::writeData(event);
    EXPECT_EQ(telling(), 0);
}

TEST_F(ExtraTest, WithoutAnEventItSaysSoAndLeadsHome)
{
    // The clock was not moved, so this is the day without an event on which the game begins.
    Director::get().replaceAll(routes().eventExtra());
    game.answer("Close", "活動結果頁面的公開時間已經結束了。");
    game.until("MypageScene");
}
