/*
 * Draws from the boxes of the extra event and the tower until they are empty, refills them, and
 * follows a tower's box past the end of its event. A test first wins stages to earn points, then
 * opens a box directly by its route, draws and taps through the animation. What was paid and what
 * is left is read from the stored records, which are separate for a running tower and a finished
 * one. The arithmetic of the buttons is tested without any screen.
 */
#include "core/UserLib.h"
#include "engine/Clock.h"
#include "gacha/box/BoxFamily.h"
#include "gacha/box/EventGachaAnimScene.h"
#include "gacha/box/EventGachaScene.h"
#include "records/event/EventExtraLib.h"
#include "records/event/EventTowerLib.h"
#include "tests/Game.h"
#include "ui/web/WebScene.h"

namespace {

constexpr double Day = 24 * 3600;
constexpr const char* Next = "Popup/Button/Next.png";
constexpr const char *One = "84,185", *Several = "236,185";

// Call begin() before open(), as the points for drawing come from the stages won there. draw()
// ends with the question answered, so watch() or leaveDraw() has to follow before the box can be
// used again.
class BoxTest : public testing::Test {
protected:
    // The phone starts on this day.
    void begin(int day, const std::vector<int>& won)
    {
        Clock::shift(day * Day);
        game.comeHome();
        for (const int stage : won) game.server().command("win " + std::to_string(stage));
        // The wins reach the game's records with a login, so the game is started a second time.
        game.restart();
        game.comeHome();
    }
    void open(const Routes::Box& route, uint32_t event_id, uint32_t box_id, bool isAfter = false)
    {
        Director::get().replaceAll(route(event_id, box_id, isAfter));
        game.until<EventGachaScene>();
        game.run(0.6);
    }
    void draw(const char* button, const std::string& question)
    {
        game.tap(button);
        game.answer("Yes", question);
    }
    // Through all that was drawn.
    void leaveDraw()
    {
        game.until<EventGachaAnimScene>();
        // The number of taps depends on what was drawn. The limit of 60 ends the loop if the
        // button does not appear.
        for (int taps = 0; taps < 60 && !game.sees(Next); ++taps) {
            game.drag({160, 300}, {160, 300}, 0.05);
            game.run(0.4);
        }
        game.run(0.5);
        game.tap(Next);
    }
    // The same, back to the box.
    void watch()
    {
        leaveDraw();
        game.until<EventGachaScene>();
        game.run(1);
    }
    void emptyAndFill(int size, const std::string& question, const char* path)
    {
        // Each round takes ten, so a box of 60 needs six rounds. The size has to be a multiple of
        // ten, because the same question is expected every time.
        for (int left = size; left > 0; left -= 10) {
            SCOPED_TRACE(left);
            draw(Several, question);
            watch();
        }
        // Nothing but the filling is left to do.
        game.answer("Close", "重置");
        game.until<EventGachaScene>();
        game.run(0.5);
        // On an empty box the button for one draw must do nothing, so the scene stays.
        game.tap(One);
        game.run(0.5);
        EXPECT_TRUE(game.screen<EventGachaScene>());
        game.tap("Event/Extra/GachaReset.png");
        game.answer("Yes", "重置活動轉蛋");
        game.until("NumLabel.png");
        game.run(1);
        EXPECT_TRUE(game.screen<EventGachaScene>());
        EXPECT_EQ(game.server().changes(path), 1);
    }

    Game game;
};

}  // namespace

// Points decide while plenty is left: 750 at a price of 100 give 7, and 5000 stop at 10. With
// fewer than ten left the rest decides: 200 points and three left give 3 in both counts, and a
// single one left gives 1, even on the button.
TEST_F(BoxTest, ButtonsOfferWhatThePointsAndTheRestAllow)
{
    game.comeHome();
    const struct {
        int32_t points, left;
        int64_t offered, drawn;
    } Cases[] = {
        // The button never offers fewer than two, the question counts what can be paid.
        {0, 60, 2, 1},      {50, 60, 2, 1},  {250, 60, 2, 2}, {750, 60, 7, 7}, {5000, 60, 10, 10},
        {5000, 10, 10, 10}, {5000, 9, 9, 9}, {200, 3, 3, 3},  {2000, 1, 1, 1},
    };
    for (const auto& [points, left, offered, drawn] : Cases) {
        SCOPED_TRACE(points);
        const Box box{{.point = points, .num = 1, .price = 100, .remaining_cnt = left}};
        EXPECT_EQ(box.several().num, offered);
        EXPECT_EQ(box.several().price, offered * 100);
        EXPECT_EQ(box.affordable().num, drawn);
        EXPECT_EQ(box.affordable().price, drawn * 100);
    }
}

TEST_F(BoxTest, ADrawIsPaidOnceAlsoWhenItsAnswerIsLost)
{
    begin(2, std::vector<int>(16, 2109));
    open(routes().extraBox, 1, 1);
    const int32_t before = EventExtraLib::readUserEventExtraData().gacha_point;
    // Enough for two draws of ten at 400 each. With less, a second charge could fail for lack of
    // points and go unnoticed.
    ASSERT_GE(before, 800);
    game.server().fail("event/extra/gacha/set_result.php", "cut");
    draw(Several, "抽選10次");
    game.answer("Retry");
    watch();
    EXPECT_EQ(game.server().changes("event/extra/gacha/set_result.php"), 1);
    EXPECT_EQ(EventExtraLib::readUserEventExtraData().gacha_point, before - 400);
    EXPECT_EQ(UserLib::readVersion(UserLib::gachaVersion("chara")),
              UserLib::readVersion(UserLib::gachaVersion("box")));

    // The page marks what is out.
    game.tap("Event/Extra/GachaList.png");
    game.until<WebScene>();
    game.run(1);
    game.back();
    game.until<EventGachaScene>();
    game.run(0.5);
    game.back();
    game.until("EventExtraScene");
}

TEST_F(BoxTest, AnExtraEventsBoxIsEmptiedAndFilledAgain)
{
    // Six draws at 400 take 2400 points. The test above expects at least 800 from 16 wins, so this
    // one wins three times as many.
    begin(2, std::vector<int>(48, 2109));
    open(routes().extraBox, 1, 1);
    emptyAndFill(60, "抽選10次", "event/extra/gacha/reset.php");
}

TEST_F(BoxTest, ATowersBoxIsEmptiedAndFilledAgain)
{
    // At 40 points a draw, emptying this box of 50 takes 2000.
    begin(16, std::vector<int>(160, 2310));
    open(routes().towerBox, 3, 2);
    emptyAndFill(50, "轉蛋10次", "event/gacha/reset.php");
    EXPECT_EQ(EventTowerLib::readSetUserEventGachaData().remaining_cnt, 50);
}

TEST_F(BoxTest, ATowerThatEndsDuringADrawKeepsItsPoints)
{
    begin(16, std::vector<int>(16, 2310));
    open(routes().towerBox, 3, 2);
    draw(One, "轉蛋1次");
    game.until<EventGachaAnimScene>();
    // Read while the animation runs, when the record still holds the price of this draw; the last
    // line expects 40 less.
    const int32_t points = EventTowerLib::readSetUserEventData().gacha_point;
    Clock::shift(6 * Day);
    // Not watch(), because the way on leads to the message that the event is over and not back to
    // the box.
    leaveDraw();
    game.answer("Close", "活動期間已結束");
    game.greet();
    open(routes().towerBox, 3, 2, true);
    EXPECT_EQ(EventTowerLib::readSetUserEventAfterData().gacha_point, points - 40);
}

TEST_F(BoxTest, AfterTheTowerItsBoxIsOpenStillAndLeadsToTheResults)
{
    begin(16, std::vector<int>(16, 2310));
    Clock::shift(6 * Day);
    game.restart();
    game.comeHome();
    // Kept to show that opening the box of a finished tower leaves the file of the running one
    // untouched. A missing file counts as empty both times.
    const std::string now = Files::read(File::fullPath("EventGachaData.plist")).value_or("");
    // The server knows better than whoever opens it.
    open(routes().towerBox, 3, 2);
    // The route was opened as if the tower were still running, yet the data must land in the
    // records for afterwards.
    EXPECT_EQ(EventLib::readAfterGachaData().gacha_id, 2);
    EXPECT_EQ(EventTowerLib::readSetUserEventGachaAfterData().remaining_cnt, 50);
    EXPECT_EQ(Files::read(File::fullPath("EventGachaData.plist")).value_or(""), now);
    const int32_t points = EventTowerLib::readSetUserEventAfterData().gacha_point;
    draw(One, "轉蛋1次");
    watch();
    EXPECT_EQ(EventTowerLib::readSetUserEventGachaAfterData().remaining_cnt, 49);
    EXPECT_EQ(EventTowerLib::readSetUserEventAfterData().gacha_point, points - 40);
    game.back();
    game.until("EventTowerAfterScene");
}
