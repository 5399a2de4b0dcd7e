/*
 * Plays the tower event from the home screen against a test server that can be told to lose,
 * refuse or replace an answer. Most tests first enter the tower past its story, then go on to its
 * list of blocks, its rankings or its box, and compare the screens with the stored records and the
 * server's count of requests. Dialogs and rankings are also opened directly on the current scene
 * with made-up data, so those tests need the tower's page or list to be up first.
 */
#include "core/Sound.h"
#include "core/UserLib.h"
#include "event/tower/EventTowerAfterScene.h"
#include "event/tower/EventTowerRankingScene.h"
#include "event/tower/EventTowerStageScene.h"
#include "event/tower/TowerRelease.h"
#include "quest/QuestFriendScene.h"
#include "tests/event/EventGame.h"

namespace {

constexpr const char* Event = "img/event/3_banner.png";
constexpr const char* Attack = "OrcAttackButton.sam";
constexpr const char* Skip = "Adv/SkipButton.png";

// The fixture is built anew for each test, which therefore meets the story again. Call enter()
// before haveWon() and climb(): both expect the tower's page, and neither skips a story.
class TowerTest : public EventGame {
protected:
    // On the second day of the tower.
    TowerTest() { comeHomeAfter(16 * Day); }

    // For the first time, past its story.
    void enter()
    {
        game.tap(Event);
        game.until(Skip);
        game.run(1);
        game.tap(Skip);
        game.until<EventTowerScene>();
        game.run(1);
    }
    // At the next login all of this has been won.
    void haveWon(const std::vector<int>& blocks)
    {
        // These are only orders to the server. The login in the next line is what brings their
        // effect into the game's records, so it has to follow them.
        for (const int block : blocks) game.server().command("win " + std::to_string(block));
        comeHomeAfter(0);
        game.tap(Event);
        game.until<EventTowerScene>();
        game.run(1);
    }
    void climb()
    {
        game.tap(Attack);
        game.until<EventTowerStageScene>();
        game.run(0.6);
    }
};

}  // namespace

TEST_F(TowerTest, IsEnteredOnceAndClimbedByBattles)
{
    enter();
    game.back();
    game.until("MypageScene");
    game.run(1);
    game.tap(Event);
    game.until<EventTowerScene>();
    game.run(1);
    // The tower has been opened twice by now, with the story skipped only the first time, and that
    // first visit alone may be reported.
    EXPECT_EQ(game.server().posts("event/tower/update_first.php"), 1);

    // A drag that ends on a button is none.
    game.drag({160, 300}, {160, 240});
    game.run(0.5);
    EXPECT_TRUE(game.screen<EventTowerScene>());
    climb();
    game.tap("Event/Tower/Floor.png");
    game.until<QuestFriendScene>();
    game.run(0.6);
    game.back();
    game.until<EventTowerStageScene>();
    game.run(0.6);
    game.tap("Event/Tower/Floor.png");
    win(*fightThrough());
    leaveResult();
    game.until<EventTowerStageScene>();
    game.run(0.6);
    // No longer that of the result.
    EXPECT_TRUE(Sound::isPlayFileBGM("BGM/All/Main.m4a"));
    // Both values follow from the single win above. The empty argument reads the stages without
    // any progress of the player.
    EXPECT_EQ(EventTowerLib::readSetUserEventData().floor, 5);
    EXPECT_EQ(EventTowerLib::readSetStageData({}).size(), 2u);
    game.back();
    game.until<EventTowerScene>();
}

TEST_F(TowerTest, OpensABlockForGoldAndIsPaidOnce)
{
    enter();
    haveWon({2301, 2301, 2301, 2302});
    climb();
    // The first block is used up, and two locked ones have come into sight.
    EXPECT_EQ(EventTowerLib::readSetStageData(EventTowerLib::readSetUserEventStageData()).size(), 3u);
    const int32_t before = UserLib::readStatusData().money;
    game.tap("All/Icon/Gold.png");
    game.until("消耗金幣之後");
    game.run(0.5);
    // The request arrives and only its answer is lost, so the retry sends an order that has
    // already been carried out.
    game.server().fail("event/tower/update_release.php", "cut");
    game.tap("Event/Tower/Label/ProccedAt.png");
    game.answer("Retry");
    game.until<EventTowerStageScene>();
    game.run(0.6);
    // The block costs 3000. Were the retry charged as well, 6000 would be gone.
    EXPECT_EQ(UserLib::readStatusData().money, before - 3000);
    EXPECT_FALSE(EventTowerLib::readSetEachStageData(2303).lock_flg);
    // A depth of one means that neither the question nor the retry dialog is left above the list.
    EXPECT_EQ(Director::get().depth(), 1u);
}

TEST_F(TowerTest, WhoHasTooLittlePremiumCurrencyGoesBackToTheList)
{
    enter();
    climb();
    // The offer is made up here instead of being tapped in the list, so the test does not depend
    // on which blocks are in sight.
    askForRelease(*Director::get().scene()->layer(), {.stage_id = 2311, .release_lomix = 50});
    game.until("消耗鑽石之後");
    game.run(0.5);
    game.server().fail("event/tower/update_release.php", "MONEY_ERROR");
    game.tap("Event/Tower/Label/ProccedAt.png");
    game.answer("Close", "鑽石不足");
    game.until<EventTowerStageScene>();
}

// Gold is checked on the phone: 99 against a price of 100 sends nothing, while exactly 100 is
// enough. An offer for 9999 in premium currency is sent without such a check.
TEST_F(TowerTest, OffersOnlyWhatThePlayerCanPay)
{
    constexpr Point TheOffer{160, 242};
    const struct {
        int8_t kind;
        int32_t amount, lomix, money;
        const char* name;
        bool opens;
    } Cases[] = {
        {1, 100, 0, 99, "消耗金幣之後", false},
        {1, 100, 0, 100, "消耗金幣之後", true},
        // The server decides about premium currency.
        {0, 0, 9999, 0, "消耗鑽石之後", true},
    };
    enter();
    for (const auto& [kind, amount, lomix, money, name, opens] : Cases) {
        SCOPED_TRACE(money);
        // The whole record is written back with only the money changed, so the rest of the
        // player's status stays as the login left it.
        Dictionary status = writeRecord(UserLib::readStatusData());
        status.set("money", money);
        UserLib::writeStatusData(status);
        askForRelease(*Director::get().scene()->layer(), {.stage_id = 2301,
                                                          .area_id = 301,
                                                          .event_id = 3,
                                                          .release_item_kind = kind,
                                                          .release_item_detail = amount,
                                                          .release_lomix = lomix});
        game.until(name);
        game.run(1);
        game.server().answerOnce("event/tower/update_release.php", R"({"code":"907"})");
        // Counted anew in each case, as earlier cases add to the same total.
        const int asked = game.server().posts("event/tower/update_release.php");
        // A finger also falls on what takes none.
        game.drag(TheOffer, TheOffer);
        game.run(2);
        // The flag adds 0 or 1, so an offer that can be paid has to send exactly one request, and
        // one that cannot has to send none.
        EXPECT_EQ(game.server().posts("event/tower/update_release.php"), asked + opens);
        // Whatever the case has left open must go, because the next offer is put on the layer of
        // the scene that is then on top.
        Director::get().popToRoot();
        game.run(1);
    }
}

// The first ranking that the tower has, the button for the other one, and the way back.
TEST_F(TowerTest, ShowsTheRankingsItHas)
{
    constexpr const char* Floors = "Event/Tower/FloorTop.png";
    constexpr const char* Stones = "Event/Tower/StoneTop.png";
    const struct {
        int flags;
        const char* title;
        const char* other;
        const char* otherTitle;
    } Cases[] = {{0, nullptr, nullptr, nullptr},
                 {1, Floors, nullptr, nullptr},
                 {2, Stones, nullptr, nullptr},
                 {3, Floors, "Event/Tower/ButtonStone.png", Stones}};
    enter();
    for (const auto& [flags, title, other, otherTitle] : Cases) {
        SCOPED_TRACE(flags);
        EventTowerLib::writeAreaData({{"event_id", 3}, {"ranking_flg", flags}});
        openTowerRankings(*Director::get().scene()->layer(), 3);
        game.run(1);
        if (!title) {
            game.until<EventTowerScene>();
            game.run(1);
            continue;
        }
        game.until<EventTowerRankingScene>(title);
        game.run(0.6);
        EXPECT_TRUE(game.sees("Event/Tower/Label/NoneRank.png"));
        EXPECT_EQ(game.sees("Event/Tower/ButtonStone.png"), other != nullptr);
        EXPECT_FALSE(game.sees("Event/Tower/ButtonFloor.png"));
        if (other) {
            game.tap(other);
            game.until<EventTowerRankingScene>(otherTitle);
            game.run(0.6);
        }
        // One step back has to be enough even after changing to the other ranking, so the change
        // may not leave the first one underneath.
        game.back();
        game.until<EventTowerScene>();
        game.run(1);
    }
}

TEST_F(TowerTest, ShowsItsResultsForSomeDays)
{
    enter();
    // Five days after day 16 the tower is over, so its banner is gone from home, but its results
    // can still be opened.
    comeHomeAfter(5 * Day);
    EXPECT_FALSE(game.sees(Event));
    Director::get().replaceAll(routes().eventTowerAfter());
    game.until<EventTowerAfterScene>();
    game.run(1);
    // A position instead of a picture, since the tap is meant to land where nothing reacts.
    constexpr const char* ClosedAttack = "160,354";
    game.tap(ClosedAttack);
    game.run(1);
    EXPECT_TRUE(game.screen<EventTowerAfterScene>());
    game.tap("All/Label/Ranking.png");
    game.until<EventTowerRankingScene>();
    game.run(1);
    game.back();
    game.until<EventTowerAfterScene>();
    game.run(1);

    comeHomeAfter(5 * Day);
    // Ten days after the start of the test the results have expired too, and an event id of zero
    // says that there are none.
    EXPECT_FALSE(EventTowerLib::readSetAreaAfterData().event_id);
}

TEST_F(TowerTest, ItsPageLeadsToTheBoxAndBack)
{
    enter();
    // The page is dragged first to bring the banner of the box within reach.
    game.drag({160, 150}, {160, 400});
    game.run(1);
    game.tap("img/event_gacha/2_banner.png");
    game.until("EventGachaScene");
    game.run(1);
    game.back();
    game.until<EventTowerScene>();
}
