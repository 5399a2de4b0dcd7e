/*
 * Lets a party fall, or its battle be lost, and checks what the player is asked, what is paid and
 * where the game goes on. A question is answered with an item first, then with premium currency,
 * and without that through the store. The server and the store are told beforehand how to fail, so
 * that setting comes before the tap that sends the request. The tests then compare the currency
 * before and after with what happened to the battle.
 */
#include "core/UserLib.h"
#include "device/MessageBox.h"
#include "records/things/ItemLib.h"
#include "shop/PointBuy.h"
#include "tests/battle/BattleScreen.h"
#include "tests/shop/Pockets.h"

namespace {

constexpr const char* No = "Popup/Button/No.png";

class RevivalTest : public BattleScreen {
public:
    RevivalTest() : screen(fight()) { harden(*screen); }

    static int32_t lomix() { return UserLib::readStatusData().lomix; }
    void fall()
    {
        // Strikes every member, since one left standing would keep the battle going. It ends with
        // the question open, and the caller has to answer it.
        auto& field = screen->battle().field();
        for (int member = 0; member < field.partySize(); ++member) field.hurt(member, 1'000'000);
        game.run(5);
        game.tap("160,240");
        game.until("讓體力完全回復");
        game.until(No);
    }
    // The request fails, the app ends, and the battle goes on at the next start.
    void payAndComeBack(const char* failure)
    {
        // Set before the answer, which sends the request. The button to retry shows that the
        // failure has arrived, so the app is ended after the request and not before it.
        game.server().fail("shop/set_revival_point.php", failure);
        game.answer("Yes");
        game.until("Popup/Button/Retry.png");
        game.restart();
        comeBack();
    }
    void comeBack()
    {
        // The old scene is gone by now, so screen must be set again before isFighting() or fall()
        // can use it.
        game.leaveTitle();
        game.answer("Yes", "要繼續進行任務嗎？");
        screen = game.until<BattleScene>();
        game.run(3);
    }
    void heal(const char* question, const QuestChoice& chosen)
    {
        // Puts the healing directly over the scene that is shown, without the way through the
        // menus.
        Director::get().push(routes().actHeal(*Director::get().scene()->layer(), chosen));
        game.answer("Yes", question);
        game.run(1);
    }
    // The action points that this battle has cost.
    void loseAndHeal(const char* question, const QuestChoice& chosen)
    {
        fall();
        game.tap(No);
        game.run(3);
        heal(question, chosen);
    }
    bool isFighting() const { return !screen->battle().field().isBeaten(); }

    BattleScene* screen;
};

// Nor that there is any premium currency.
void forgetLomix()
{
    forgetItems();
    _UserStatus status = UserLib::readStatusData();
    // The currency is kept in two amounts, bought and given. Both must be 0 for the player to have
    // none.
    status.purchase_lomix = status.give_lomix = 0;
    UserLib::writeStatusData(writeRecord(status));
}

}  // namespace

TEST_F(RevivalTest, AFallenPartyStandsUpForAnItemAndThenForItsPrice)
{
    const int32_t before = lomix();
    fall();
    game.answer("Yes", "要使用1個鳳凰之羽嗎？");
    game.until<BattleScene>();
    game.run(1);
    EXPECT_TRUE(isFighting());
    // That was the last feather, so the second fall asks for the price instead.
    EXPECT_EQ(ItemLib::readData(2).num, 0);
    fall();
    game.answer("Yes", "要支付100鑽石嗎？");
    game.until<BattleScene>();
    game.run(1);
    EXPECT_TRUE(isFighting());
    EXPECT_EQ(lomix(), before - 100);
    fall();
    game.tap(No);
    game.run(3);
    EXPECT_FALSE(game.screen<BattleScene>());
}

TEST_F(RevivalTest, WhoLacksPremiumCurrencyBuysSomeInTheMiddleOfTheBattle)
{
    const int32_t before = lomix();
    forgetLomix();
    fall();
    // Cancelled, the question stays.
    game.device().store().setEnding(DesktopStore::Ending::Cancelled);
    game.answer("Yes");
    game.run(3);
    game.until("要支付100鑽石嗎？");
    game.device().store().setEnding(DesktopStore::Ending::Sold);
    game.answer("Yes");
    // The fight waits until the player has read what the phone says of it.
    game.until("Pause");
    game.run(30);
    // After a long run the message must still be there to be closed: it does not vanish by itself,
    // nor does the fight go on under it.
    EXPECT_TRUE(MessageBox::closeFront());
    // The battle is still paused once the message is closed, so the player has to return to it.
    game.tap("Popup/Button/BattleReturn.png");
    game.until<BattleScene>();
    game.run(1);
    EXPECT_TRUE(isFighting());
    EXPECT_EQ(lomix(), before);

    forgetLomix();
    fall();
    // Unlike a cancelled purchase, a failed one does not come back to the question: the battle is
    // left.
    game.device().store().setEnding(DesktopStore::Ending::Failed);
    game.answer("Yes");
    game.run(6);
    EXPECT_FALSE(game.screen<BattleScene>());
}

TEST_F(RevivalTest, WhoCancelsTwiceInARowIsStillAsked)
{
    forgetLomix();
    fall();
    game.device().store().setEnding(DesktopStore::Ending::Cancelled);
    // Waits for the store's screen to open and to close, and then gives the game just five ticks,
    // so the second cancelling follows closely on the first.
    for (int i = 0; i < 2; ++i) {
        game.tap("Popup/Button/Yes.png");
        game.until<PointBuy>();
        while (game.screen<PointBuy>()) game.tick(1);
        game.tick(5);
    }
    game.run(1);
    EXPECT_TRUE(game.sees("要支付100鑽石嗎？"));
}

// What was bought is credited later: the battle does not end for that.
TEST_F(RevivalTest, APurchaseThatNobodyHasConfirmedYetLeavesTheQuestion)
{
    forgetLomix();
    fall();
    game.server().fail("app/payment", "503");
    game.answer("Yes");
    game.run(6);
    EXPECT_TRUE(game.sees("要支付100鑽石嗎？"));
    EXPECT_TRUE(MessageBox::closeFront());
    // The question must still work and not just be seen: another Yes brings the player back to the
    // battle.
    game.answer("Yes");
    game.until("Pause");
}

TEST_F(RevivalTest, ARevivalThatWasPaidForIsNotLostWithTheApp)
{
    const int32_t before = lomix();
    // Without a feather the question is about the 100, so the answer costs currency.
    forgetItems();
    fall();
    payAndComeBack("cut");
    EXPECT_TRUE(isFighting());
    // The answer was cut off, yet the 100 are gone once and the party stands after the restart.
    EXPECT_EQ(lomix(), before - 100);
}

// The phone alone believes that it has paid.
TEST_F(RevivalTest, APartyStandsUpOnlyForWhatTheServerWasPaid)
{
    const int32_t before = lomix();
    forgetItems();
    fall();
    game.answer("Yes");
    game.until<BattleScene>();
    game.run(1);
    EXPECT_TRUE(isFighting());
    EXPECT_EQ(lomix(), before - 100);
    // The first revival was paid for, the second was not. So the party lies beaten after the
    // restart, and 100 are missing, not 200.
    fall();
    payAndComeBack("silent");
    EXPECT_FALSE(isFighting());
    EXPECT_EQ(lomix(), before - 100);
}

TEST_F(RevivalTest, WhoGivesUpAskingABusyServerHasNotLostTheBattle)
{
    forgetItems();
    fall();
    game.server().fail("shop/set_revival_point.php", "503");
    game.answer("Yes");
    game.tap("Popup/Button/Giveup.png");
    // Giving up leads to the title by itself, so no restart is needed before coming back.
    comeBack();
    game.run(5);
    game.tap("160,240");
    game.until("讓體力完全回復");
}

TEST_F(RevivalTest, ActionPointsThatAreThereAreNotPaidFor)
{
    loseAndHeal("要使用行動藥水嗎？", {.stage_id = 1, .party_id = 1});
    // Without a helper it leads back.
    game.until("QuestAreaScene");
    EXPECT_EQ(ItemLib::readData(1).num, 2);
    // There is nothing left to heal.
    heal("要使用行動藥水嗎？", {.stage_id = 1, .party_id = 1});
    // Still 2, as after the first healing, although the question was answered with Yes again.
    EXPECT_EQ(ItemLib::readData(1).num, 2);
}

TEST_F(RevivalTest, WithoutPotionsActionPointsCostPremiumCurrency)
{
    const int32_t before = lomix();
    forgetItems();
    // With a helper in the choice the healing leads straight into a battle.
    loseAndHeal("要使用100鑽石嗎？", {.stage_id = 1, .helper_id = 900001, .party_id = 1});
    game.until<BattleScene>();
    EXPECT_EQ(lomix(), before - 100);
}

namespace {

// The test framework makes a new fixture for each test, so every test has a game of its own.
class ItemUseTest : public ::testing::Test {
public:
    ItemUseTest() { game.comeHome(); }
    Game game;
};

}  // namespace
