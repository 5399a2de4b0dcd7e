#include "records/event/EventExtraLib.h"
#include "startup/TitleScene.h"
#include "tests/event/EventGame.h"

namespace {

using Buttons = std::vector<const char*>;

constexpr const char* Attack = "OrcAttackButton.sam";
constexpr const char* Skip = "Adv/SkipButton.png";
constexpr const char* IsOver = "活動期間已結束";

// The season has an extra event, a raid and a tower, one after another.
class TooLate : public EventGame {
protected:
    // Home finds out by itself.
    void stayHome(int days)
    {
        Clock::shift(days * Day);
        game.until("LoginBonusScene");
        game.greet();
    }
    // Each as soon as its screen stands.
    void press(const Buttons& buttons)
    {
        for (const char* button : buttons) {
            game.until(button);
            game.run(1);
            game.tap(button);
        }
    }
    void hearThatItIsOver()
    {
        game.answer("Close", IsOver);
        game.until<TitleScene>();
    }
};

}  // namespace

TEST_F(TooLate, WhoeverStartsAfterTheEndIsToldSo)
{
    const struct {
        int days;
        // From home to where the server is asked, or the page says it, and up to the last button before the
        // battle.
        Buttons button, battle;
    } Events[] = {
        {7,
         {"img/event/1_banner.png", Attack},
         {"img/event/1_banner.png", Attack, "img/event_extra/area_1.png", "img/event_extra/stage_2101.png"}},
        {7,
         {"img/event/2_banner.png"},
         {"img/event/2_banner.png", Skip, "Event/Raid/Button/Attack.png", "不使用"}},
        {7, {"img/event/3_banner.png"}, {"img/event/3_banner.png", Skip, Attack, "Event/Tower/Floor.png"}}};
    Clock::shift(Extra);
    for (const auto& [days, button, battle] : Events) {
        comeHomeAfter(0);
        // Home asks what the day brings, once, and gets no answer.
        game.server().fail("friend/download.php", "silent", 1);
        Clock::shift(days * Day);
        game.answer("Giveup");
        press(button);
        hearThatItIsOver();
    }
    for (const auto& [days, button, battle] : Events) {
        comeHomeAfter(0);
        press(battle);
        press({"All/Frame/ListButton.png"});
        game.until("All/Button/StartOn.png");
        Clock::shift(days * Day);
        press({"All/Button/StartOn.png"});
        hearThatItIsOver();
    }
}

// Its boss has not been lost, and no other event's results are shown.
TEST_F(TooLate, AnOpenPageLeadsToTheTitle)
{
    comeHomeAfter(Raid + 6 * Day + 20 * Hour);
    press({"img/event/2_banner.png", Skip, "Event/Raid/Button/Attack.png"});
    game.until("不使用");
    game.run(1);
    game.back();
    game.until("EventRaidScene");
    Clock::shift(5 * Hour);
    game.run(2);
    EXPECT_FALSE(game.sees("超過時間限制，討伐失敗了"));
    press({"Event/Raid/Button/Assist.png"});
    hearThatItIsOver();

    comeHomeAfter(0);
    press({"img/event/3_banner.png", Skip});
    game.until("EventTowerScene");
    Clock::shift(7 * Day);
    press({"All/Label/Ranking.png"});
    hearThatItIsOver();
}

// For the server it goes on.
TEST_F(TooLate, APhoneWhoseClockIsFastPlaysOn)
{
    Clock::shift(Raid + 30 * Day);
    game.server().step(-30 * Day);
    comeHomeAfter(0);
    press({"img/event/2_banner.png", Skip, "Event/Raid/Button/Assist.png"});
    game.until("EventRaidFriendScene");
}

TEST_F(TooLate, WhoeverKeepsTheGameOpenFindsNewAreas)
{
    comeHomeAfter(Extra);
    const size_t before = EventExtraLib::readAreaAllData().size();
    stayHome(3);
    EXPECT_EQ(EventExtraLib::readAreaAllData().size(), before + 1);
}

TEST_F(TooLate, ADayThatHomeAskedForInVainIsAskedForAgain)
{
    comeHomeAfter(0);
    game.server().fail("friend/download.php", "503");
    Clock::shift(Day);
    game.answer("Giveup");
    game.run(60);
    EXPECT_FALSE(game.sees("Popup/Button/Giveup.png"));
    Clock::shift(3600);
    game.until("LoginBonusScene");
}

TEST_F(TooLate, WhoeverKeepsTheGameOpenFindsTheNextEvent)
{
    const std::string extra = "img/event/1_banner.png", raid = "img/event/2_banner.png",
                      tower = "img/event/3_banner.png", none = "no event";
    comeHomeAfter(Extra);
    EXPECT_TRUE(game.sees(extra));
    for (const auto& [days, before, now] :
         {std::tuple(7, extra, raid), {7, raid, tower}, {6, tower, none}, {1, none, extra}}) {
        stayHome(days);
        EXPECT_FALSE(game.sees(before)) << before;
        EXPECT_EQ(game.sees(now), now != none) << now;
    }
}
