/*
 * Plays the raid: a boss is hunted for some hours, keeps its wounds between battles, and is also
 * hunted by friends, whom the player can help for points. The fixture's helpers carry a test from
 * the home page into the raid, through a battle or to a friend, and the records are read
 * afterwards. Many tests move the phone's clock or the server's, break off a request or restart
 * the game in the middle, and check that nothing is lost or told twice. The helpers build on each
 * other, so each must begin on the page where the one before has ended.
 */
#include <functional>

#include "engine/nodes/RenderTexture.h"
#include "event/raid/EventRaidFriendCharaScene.h"
#include "event/raid/EventRaidFriendScene.h"
#include "event/raid/EventRaidScene.h"
#include "event/raid/EventRaidTimeScene.h"
#include "records/battle/BattleReturnLib.h"
#include "records/event/EventRaidLib.h"
#include "tests/event/EventGame.h"
#include "ui/lists/DrumrollLib.h"

namespace {

constexpr const char *Attack = "Event/Raid/Button/Attack.png", *FirstHasFallen = "等級1的\nBOSS討伐成功了";

class RaidTest : public EventGame {
protected:
    // Reads the record afresh at each call. A test that compares must keep the earlier value
    // itself.
    static _UserEventRaid boss() { return EventRaidLib::readUserData(); }
    void enter()
    {
        comeHomeAfter(Raid);
        goIn();
    }
    // Fits only the first visit to a raid, since it waits for the story that is told then. Later
    // the banner leads straight to the raid.
    void goIn()
    {
        game.tap("img/event/2_banner.png");
        game.until("AdvScene");
        game.tap("Adv/SkipButton.png");
        game.until<EventRaidScene>();
        game.run(0.5);
    }
    // Somebody goes to the first friend who can be helped.
    _EventRaidAssistData lend(const std::string& chara)
    {
        game.tap("Event/Raid/Button/Assist.png");
        game.until<EventRaidFriendScene>();
        game.run(0.5);
        const auto all = EventRaidLib::readAllAssistListData();
        // An entry without a character is a friend whom nobody helps yet. One must be there, as
        // the result is used unchecked.
        const auto boss = *std::ranges::find_if(all, [](auto& one) { return !one.user.chara.chara_id; });
        game.tap(boss.name);
        game.until<EventRaidFriendCharaScene>();
        game.run(0.5);
        game.tap(chara);
        game.tap("Event/Raid/Button/AssistOn.png");
        game.answer("Yes", "送出去支援？");
        game.until<EventRaidFriendScene>();
        // The entry as it was before the help was sent, so its character is still empty. Callers
        // use it to know the friend again.
        return boss;
    }
    // Begins on the raid's page and ends at the first blow of the last wave, where the boss is the
    // first enemy. Unless told otherwise, it takes no extra time.
    BattleScene* fightBoss(const char* time = "不使用")
    {
        game.tap(Attack);
        game.until<EventRaidTimeScene>();
        game.run(0.5);
        game.tap(time);
        return fightThrough();
    }
    void giveUp()
    {
        game.tap("Battle/Button/PauseOn.png");
        game.answer("Giveup");
        game.answer("Yes");
    }
    void earnAndLook(bool looksAfterEachLogin)
    {
        enter();
        for (const char* chara : {"img/chara/32_thum.png", "img/chara/4_thum.png"}) {
            lend(chara);
            game.run(1);
            game.back();
            game.until<EventRaidScene>();
            game.run(1);
        }
        int told = 0;
        // Read after both have been sent, so that what is compared later are earnings alone.
        int32_t seen = boss().assist_pt;
        for (int hour = 1; hour <= 6; ++hour) {
            Clock::shift(Hour);
            game.restart();
            // The broken request changes from hour to hour, so the login fails at two different
            // points. It fails once, and the restart that follows gets through.
            game.server().fail(hour % 2 ? "login/download_event.php" : "login/download_etc.php", "cut", 1);
            game.leaveTitle();
            game.until("Popup/Button/Retry.png");
            game.restart();
            game.comeHome();
            // Whoever looks late still logs in each hour but opens the page only at the sixth,
            // when all earnings must be told as one sum.
            if (!looksAfterEachLogin && hour < 6) continue;
            Director::get().replaceAll(routes().eventRaid());
            game.until<EventRaidScene>();
            game.run(1);
            const int32_t now = boss().assist_pt;
            // The news must be there exactly when the points have grown, and the number shown must
            // be the growth since the last look.
            EXPECT_EQ(game.sees("已討伐成功了！"), now > seen);
            if (now == seen) continue;
            EXPECT_TRUE(game.sees("x " + std::to_string(now - seen)));
            seen = now;
            ++told;
        }
        // Two bosses fall at different hours, so an hourly look is told twice, and a late one
        // once.
        EXPECT_EQ(told, looksAfterEachLogin ? 2 : 1);
    }
    // The battle is interrupted, and goes on when so many days have passed.
    BattleScene* fightTooLong(double days)
    {
        // The battle must be saved before the clock moves, because the restart drops the running
        // one and the game then offers to go on from what was saved.
        fightBoss();
        // Until it is written down.
        game.run(12);
        Clock::shift(days * Day);
        game.restart();
        game.leaveTitle();
        game.answer("Yes", "要繼續進行任務嗎？");
        BattleScene* battle = game.until<BattleScene>();
        untilFight(*battle);
        return battle;
    }
};

}  // namespace

TEST_F(RaidTest, ABossKeepsItsWoundsUntilItEscapes)
{
    enter();
    const int32_t full = boss().hp_max;
    EXPECT_EQ(boss().hp, full);
    BattleScene* battle = fightBoss();
    // The party may still strike before it falls, so the record may be somewhat lower than this,
    // but not by much.
    battle->battle().field().enemies().front().hp = 41'234;
    lose(*battle);
    game.until<EventRaidScene>();
    EXPECT_LE(boss().hp, 41'234);
    EXPECT_GT(boss().hp, 35'000);
    // A lost battle leaves nothing to go on with. Only the boss's wounds remain.
    EXPECT_FALSE(BattleReturnLib::isBattleSave());

    // The same boss again, as it was left.
    const int32_t left = boss().hp;
    game.run(1);
    battle = fightBoss();
    EXPECT_LE(battle->battle().field().enemies().front().hp, left);
    EXPECT_EQ(battle->battle().field().enemies().front().hp_max, full);
    giveUp();
    game.until<EventRaidScene>();

    // The six hours of the hunt are over. The boss is whole again and no hunt runs, which end_date
    // shows with 0, and the notice must not come a second time.
    Clock::shift(6 * Hour);
    game.answer("Close", "超過時間限制，討伐失敗了");
    game.until<EventRaidScene>();
    game.run(1);
    EXPECT_EQ(boss().end_date, 0);
    EXPECT_EQ(boss().hp, full);
    EXPECT_FALSE(game.sees("超過時間限制，討伐失敗了"));
}

TEST_F(RaidTest, WoundsAreNotLostWithTheApp)
{
    enter();
    BattleScene* battle = fightBoss();
    battle->battle().field().enemies().front().hp = 30'000;
    // Until it is written down.
    game.run(12);
    // The report of the wounds fails once. The game is ended instead of trying again, so the saved
    // battle must bring them back, and losing it a second time reports them.
    game.server().fail("event/raid/update_hp.php", "503", 1);
    lose(*battle);
    game.until("Popup/Button/Retry.png");
    game.restart();
    game.leaveTitle();
    game.answer("Yes", "要繼續進行任務嗎？");
    battle = game.until<BattleScene>();
    untilFight(*battle);
    lose(*battle);
    game.until<EventRaidScene>();
    EXPECT_LE(boss().hp, 30'000);
}

TEST_F(RaidTest, TheNextBattleHasTheRushGaugeOfALostOneEvenWhenItsStartGoesUnheard)
{
    enter();
    BattleScene* battle = fightBoss();
    // The gauge has to pass from the lost raid battle into an ordinary stage. It may have risen by
    // the time it is read, hence at least 700.
    battle->battle().field().progress.rushGauge = 700;
    lose(*battle);
    game.until<EventRaidScene>();
    game.run(1);
    // The answer to the battle's start is lost, yet after the restart the game offers to go on
    // with that battle. The gauge must not be lost with the answer.
    game.server().fail("battle/update.php", "cut", 1);
    Director::get().replaceAll(
        routes().battle({.area_id = 1, .stage_id = 1, .helper_id = 900001, .party_id = 1}));
    game.until("Popup/Button/Retry.png");
    game.restart();
    game.leaveTitle();
    game.answer("Yes", "要繼續進行任務嗎？");
    EXPECT_GE(game.until<BattleScene>()->battle().field().progress.rushGauge, 700);
}

TEST_F(RaidTest, TimeThatIsUpStaysSoWhenTheAppIsEnded)
{
    enter();
    BattleScene* battle = fightBoss();
    // Time is counted in frames, so 10 are gone long before the second that follows is over. The
    // restart must not give any back.
    battle->battle().field().data.time.now = 10;
    game.run(1);
    game.restart();
    game.leaveTitle();
    game.answer("Yes", "要繼續進行任務嗎？");
    battle = game.until<BattleScene>();
    // Waits up to 30 seconds for the battle to ask for a tap, so that a battle which does not end
    // fails the check below instead of hanging.
    for (int i = 0; i < 60 * 30 && battle->battle().awaited() != Awaited::Tap; ++i) game.tick(1);
    EXPECT_TRUE(battle->battle().isTimeOver());
    game.tap("160,240");
    game.until<EventRaidScene>();
}

TEST_F(RaidTest, AStoryThatWasCutShortIsToldAtTheNextVisit)
{
    comeHomeAfter(Raid);
    game.tap("img/event/2_banner.png");
    game.until("AdvScene");
    // Restarts in the middle of the story. goIn then insists on seeing it again, and the last
    // visit shows that once it was skipped it stays away.
    comeHomeAfter(0);
    goIn();
    game.back();
    game.until("MypageScene");
    game.run(1);
    game.tap("img/event/2_banner.png");
    game.until<EventRaidScene>();
}

TEST_F(RaidTest, AFallenBossMakesRoomForAStrongerOne)
{
    enter();
    const int32_t full = boss().hp_max, points = boss().assist_pt;
    BattleScene* battle = fightBoss("將戰鬥的時間限制延長900(約15秒)");
    // 90 seconds at 60 frames are 5400, and the extra 900 are 15 seconds more. They cost 10
    // points, taken when the battle begins.
    EXPECT_EQ(battle->battle().field().data.time.max, 90 * 60 + 900);
    EXPECT_EQ(boss().assist_pt, points - 10);
    // A friend's boss has fallen as well.
    EventRaidLib::writeUserIncentiveData({{"cnt", 1}, {"assist_pt", 7}});
    win(*battle);
    leaveResult();
    // It ends in a story.
    game.until("AdvScene");
    game.tap("Adv/SkipButton.png");
    // The count comes from the record written above, not from a friend's real battle.
    game.until("支援成功次數 1 回");
    EXPECT_EQ(boss().lv, 2);
    EXPECT_GT(boss().hp_max, full);
    // The stronger boss waits: no hunt for it runs until the player attacks.
    EXPECT_EQ(boss().end_date, 0);
}

// The one whom the player has chosen goes, also when the list has another order by then.
TEST_F(RaidTest, WhoeverWasChosenHelpsAFriendAndEarnsPoints)
{
    enter();
    game.tap("Event/Raid/Button/Assist.png");
    game.until<EventRaidFriendScene>();
    game.run(0.5);
    const _EventRaidAssistData helped = EventRaidLib::readAllAssistListData().at(0);
    game.tap(helped.name);
    game.until<EventRaidFriendCharaScene>();
    game.run(0.5);
    game.tap("img/chara/4_thum.png");
    game.tap("All/Sort/SortButton.png");
    game.run(1);
    // Changes the order of the list behind the page's back. Had the choice been kept as a place in
    // the list, somebody else would go.
    DrumrollLib::writeRows(SortList::EventRaidAssistChara, {.where = 2, .sort = 4});
    game.back();
    game.until<EventRaidFriendCharaScene>();
    game.run(0.5);
    game.tap("Event/Raid/Button/AssistOn.png");
    game.answer("Yes", "送出去支援？");
    game.until<EventRaidFriendScene>();
    const auto after = EventRaidLib::readAllAssistListData();
    // Looked up by the friend's id, since the list may have another order after the help was sent.
    const auto shown = std::ranges::find(after, helped.own_id, &_EventRaidAssistData::own_id);
    ASSERT_NE(shown, after.end());
    EXPECT_EQ(shown->user.chara.chara_id, 4u);
    ASSERT_EQ(EventRaidLib::readAllUserAssistData().size(), 1u);

    // Sooner or later a friend's boss falls.
    const int32_t points = boss().assist_pt;
    // Up to four stretches of six hours. If the helper is still with a friend, it waits on; if the
    // helper is free and nothing was earned, it is sent to the first friend's boss again.
    for (int tries = 0; tries < 4 && boss().assist_pt == points; ++tries) {
        comeHomeAfter(6 * Hour);
        // Whoever does not look at once is told later.
        comeHomeAfter(0);
        Director::get().replaceAll(routes().eventRaid());
        game.until<EventRaidScene>();
        game.run(1);
        if (game.sees("已討伐成功了！")) break;
        if (!EventRaidLib::readAllUserAssistData().empty()) continue;
        game.tap("Event/Raid/Button/Assist.png");
        game.until<EventRaidFriendScene>();
        const auto bosses = EventRaidLib::readAllAssistListData();
        if (bosses.empty()) continue;
        game.run(0.5);
        game.tap(bosses.front().name);
        game.until<EventRaidFriendCharaScene>();
        game.run(0.5);
        game.tap("img/chara/4_thum.png");
        game.tap("Event/Raid/Button/AssistOn.png");
        game.answer("Yes", "送出去支援？");
        game.until<EventRaidFriendScene>();
    }
    EXPECT_TRUE(game.sees("已討伐成功了！"));
    EXPECT_GT(boss().assist_pt, points);
    // A further login without new earnings must not repeat the news.
    comeHomeAfter(0);
    Director::get().replaceAll(routes().eventRaid());
    game.until<EventRaidScene>();
    game.run(1);
    EXPECT_FALSE(game.sees("已討伐成功了！"));
}

// The bosses of two friends fall, one after the other. Each login breaks off once, before or after the phone
// has heard of it. Who looks is told once what has come since the last time, and asks the server for nothing.
TEST_F(RaidTest, EarningsAreToldOnceToWhoeverLooksAfterEachLogin)
{
    earnAndLook(true);
}

TEST_F(RaidTest, EarningsAreToldTogetherToWhoeverLooksLate)
{
    // Here nobody looks for five hours, and the sixth look gets everything at once.
    earnAndLook(false);
}

// By the server's clock: the phone's may still leave it some minutes.
TEST_F(RaidTest, AHuntMayEndWhileThePlayerChooses)
{
    enter();
    for (const double slow : {0.0, 600.0}) {
        SCOPED_TRACE(slow);
        // Goes as far as the page of the party, with one tap left before the battle, so that the
        // time runs out between the choice and the start.
        for (const char* button : {Attack, "不使用", "All/Frame/ListButton.png"}) {
            game.until(button);
            game.run(1);
            game.tap(button);
        }
        game.until("All/Button/StartOn.png");
        game.run(0.5);
        Clock::shift(6 * Hour - slow);
        // The server is put ahead by what the phone lacks. With 600 the phone has seen 5 hours and
        // 50 minutes and still believes in the hunt, while for the server all 6 hours are over.
        game.server().step(slow);
        game.tap("All/Button/StartOn.png");
        game.answer("Close", "討伐已經結束");
        game.until<EventRaidScene>(Attack);
        EXPECT_EQ(boss().end_date, 0);
        game.run(1);
        // The refusal has told the player already, so the page must not add its own notice of the
        // failure.
        EXPECT_FALSE(game.sees("超過時間限制，討伐失敗了"));
    }
}

TEST_F(RaidTest, APhoneWhoseClockIsFastGoesOnHunting)
{
    enter();
    game.tap(Attack);
    game.until<EventRaidTimeScene>();
    const int64_t end = boss().end_date;
    Clock::shift(6 * Hour);
    // The reverse case: the phone thinks the six hours are over, but for the server ten minutes
    // are left.
    game.server().step(-600);
    game.run(1);
    game.back();
    game.until<EventRaidScene>();
    game.answer("Close", "超過時間限制，討伐失敗了");
    game.until<EventRaidScene>(Attack);
    game.run(1);
    EXPECT_FALSE(game.sees("超過時間限制，討伐失敗了"));
    fightBoss();
    // The end is the same as before, so the boss was not given up and no new hunt was begun.
    EXPECT_EQ(boss().end_date, end);
}

// It was begun in time, and its page does not say that it was lost.
TEST_F(RaidTest, ABossMayFallAfterTheEnd)
{
    // Four hours before the raid's seventh day is over, as enter adds the days up to its start.
    // Five hours later the raid has ended, but the six hours of the hunt have not.
    Clock::shift(6 * Day + 20 * Hour);
    enter();
    BattleScene* battle = fightBoss();
    Clock::shift(5 * Hour);
    win(*battle);
    EXPECT_TRUE(leaveResult(FirstHasFallen));
    game.until<EventRaidScene>();
    game.run(2);
    EXPECT_FALSE(game.sees("討伐失敗了"));
    // The page can still be seen, but a new battle is refused and the game goes back to the title.
    game.tap(Attack);
    game.answer("Close", "活動期間已結束");
    game.until("TitleScene");
}

TEST_F(RaidTest, ABattleThatOutlastsTheRaidLeadsHome)
{
    enter();
    // Eight days lead past the raid's end, so there is no raid page to return to. The win is still
    // told, and then the home page comes.
    win(*fightTooLong(8));
    EXPECT_TRUE(leaveResult(FirstHasFallen));
    game.greet();
}

// That one is new to the player, who enters it from home.
TEST_F(RaidTest, ABattleThatLastsUntilTheNextRaidLeadsHome)
{
    // The three ways out of a battle, each of which would lead back to the raid's page while the
    // same raid runs.
    const std::function<void(BattleScene&)> ends[] = {
        [&](BattleScene& battle) {
            win(battle);
            leaveResult();
        },
        [&](BattleScene& battle) { lose(battle); },
        [&](BattleScene&) { giveUp(); },
    };
    enter();
    for (const auto& end : ends) {
        // Three weeks later another raid runs. goIn waits for the story, and so proves that this
        // raid counts as one not yet visited; it also leaves the game where the next round begins.
        end(*fightTooLong(21));
        game.greet();
        goIn();
    }
}

TEST_F(RaidTest, FriendsGoOnHelpingWhileThePlayerLooks)
{
    constexpr double Minute = 60;
    enter();
    game.tap(Attack);
    game.until<EventRaidTimeScene>();
    // By then all who come are there.
    Clock::shift(4 * Hour);
    Director::get().replaceAll(Scene::with(make<EventRaidFriendScene>()));
    game.until<EventRaidFriendScene>();
    // Tells how much the boss loses in 20 minutes when the player looks this often. The first
    // round does not move the clock: it settles what friends have done so far, and counting starts
    // from there.
    const auto lookEvery = [&](double seconds) {
        const double end = Clock::preciseNow() + 20 * Minute;
        int32_t before = 0;
        while (Clock::preciseNow() < end) {
            if (before) Clock::shift(seconds);
            game.run(0.5);
            game.tap("Event/Raid/Button/Update.png");
            game.run(1);
            game.until<EventRaidFriendScene>();
            if (!before) before = boss().hp;
        }
        return before - boss().hp;
    };
    const int32_t lost = lookEvery(20 * Minute);
    EXPECT_GT(lost, 0);
    // One look after 20 minutes and one every 40 seconds must give about the same, within a tenth.
    // Otherwise looking often would help or harm the boss.
    EXPECT_NEAR(lookEvery(40), lost, lost / 10);
}

TEST_F(RaidTest, AnotherTakesThePlaceOfOneWhoWasSold)
{
    constexpr const char* Bear = "img/chara/32_thum.png";
    enter();
    // The friend is remembered by id, because the helper who marked the entry is sold next.
    const uint32_t friend_id = lend(Bear).own_id;
    Director::get().replaceAll(routes().charaSale());
    game.run(1);
    game.tap(Bear);
    game.tap("Sale/StartButtonOn.png");
    game.answer("Sale");
    game.run(2);
    Director::get().replaceAll(Scene::with(make<EventRaidFriendScene>()));
    game.run(1);
    game.tap("Event/Raid/Button/Update.png");
    game.run(2);
    game.back();
    game.until<EventRaidScene>();
    game.run(1);
    // lend takes the first friend without a helper. That it is the same one shows that the sale
    // has made the place free.
    EXPECT_EQ(lend("img/chara/4_thum.png").own_id, friend_id);
    const auto bosses = EventRaidLib::readAllAssistListData();
    EXPECT_EQ(std::ranges::find(bosses, friend_id, &_EventRaidAssistData::own_id)->user.chara.chara_id, 4u);
}

TEST_F(RaidTest, AFriendWhoseBossHasFallenNeedsNobody)
{
    enter();
    game.tap("Event/Raid/Button/Assist.png");
    game.until<EventRaidFriendScene>();
    game.run(0.5);
    // Takes the first friend in the list each time, and needs the page of friends to be open. It
    // leaves the character chosen but not yet sent.
    const auto choose = [&] {
        game.tap(EventRaidLib::readAllAssistListData().at(0).name);
        game.until<EventRaidFriendCharaScene>();
        game.run(0.5);
        game.tap("img/chara/4_thum.png");
    };
    choose();
    // The back key leaves also when someone was chosen.
    game.back();
    game.until<EventRaidFriendScene>();
    game.run(0.5);
    choose();
    game.tap("Event/Raid/Button/AssistOn.png");
    // Both failures must be set before the answer, which sends the request. The first says that
    // the hunt is over, the second breaks the fetching of the new list.
    game.server().fail("event/raid/update_assist.php", "EVENT_RAID_NONE");
    game.server().fail("event/raid/update_friend.php", "503");
    game.answer("Yes");
    game.answer("Close", "因為討伐已經結束\n所以無法支援了");
    game.until("Popup/Button/Retry.png");
    // The list is fetched anew over a still picture.
    EXPECT_TRUE(std::ranges::any_of(Director::get().scene()->layer()->children(),
                                    [](auto& child) { return dynamic_cast<RenderTexture*>(child.get()); }));
    game.answer("Retry");
    game.until<EventRaidFriendScene>();
    // The helper was refused, so the phone must not keep a record of having sent anyone.
    EXPECT_TRUE(EventRaidLib::readAllUserAssistData().empty());
}
