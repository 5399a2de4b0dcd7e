#include "core/File.h"
#include "device/Device.h"
#include "device/MessageBox.h"
#include "records/shop/SettlementLib.h"
#include "shop/ShopLomixScene.h"
#include "tests/shop/ShopVisit.h"

namespace {

constexpr const char* Yes = "Popup/Button/Yes.png";

// Diamonds are bought for money.
class Purchase : public ShopVisit {
public:
    void enterLomix()
    {
        enter();
        game.tap("Shop/LomixBuyBlueLabel.png");
        game.until<ShopLomixScene>("Shop/LomixBuyRedLabel2.png");
        game.run(0.5);
    }
    // Up to the question that begins a purchase for money.
    void chooseFirst()
    {
        game.tap("Shop/LomixBuyRedLabel.png");
        game.until("將使用NT30購買100鑽石");
        game.run(0.5);
    }
    // The store and the publisher have their say, and the phone tells of it.
    void buy()
    {
        game.tap(Yes);
        game.run(1.5);
        while (MessageBox::closeFront()) game.run(0.5);
    }
};

}  // namespace

TEST_F(Purchase, APurchaseIsCreditedAndBringsGiftsAndAGrade)
{
    const int32_t before = lomix();
    enterLomix();
    // The card brings half of the first grade at once.
    game.tap("Shop/LomixBuyRedLabel2.png");
    game.until("將使用NT150購買500鑽石");
    game.run(0.5);
    buy();
    game.until("初次購買獎勵");
    EXPECT_EQ(lomix(), before + 500 + 150);
    EXPECT_EQ(SettlementLib::getMonthlyCardData(), 30);
    game.run(0.5);
    game.tap(Close);
    game.until("月卡剩餘 30 天");
    game.run(1);
    game.tap("500鑽石＋加贈 30鑽石");
    game.until("將使用NT150購買530鑽石");
    game.run(0.5);
    buy();
    game.until("已升級完成了。");
    EXPECT_EQ(lomix(), before + 500 + 150 + 530);
    // Each day of the month brings some, also while the game stays open, and when nobody plays.
    game.run(1);
    game.back();
    Clock::shift(24 * 3600);
    game.run(1);
    for (const char* button : {"All/Footer/FriendButton.png", "All/Footer/MypageButton.png"}) {
        game.until(button);
        game.run(1);
        game.tap(button);
    }
    game.greet();
    EXPECT_EQ(lomix(), before + 500 + 150 * 2 + 530);
    Clock::shift(2 * 24 * 3600);
    game.restart();
    game.comeHome();
    EXPECT_EQ(lomix(), before + 500 + 150 * 4 + 530);
    // A new card pays from its first day, also when the old one has run out long ago.
    Clock::shift(40 * 24 * 3600);
    game.restart();
    game.comeHome();
    const int32_t renewed = lomix();
    EXPECT_EQ(renewed, before + 500 + 150 * 30 + 530);
    enterLomix();
    game.tap("Shop/LomixBuyRedLabel2.png");
    game.until("將使用NT150購買500鑽石");
    game.run(0.5);
    buy();
    game.until("月卡剩餘 30 天");
    EXPECT_EQ(lomix(), renewed + 500 + 150);
}

TEST_F(Purchase, ACardPaysForAllItsDaysWheneverTheServerHearsOfIt)
{
    constexpr int Day = 24 * 3600;
    const char* question = "將使用NT150購買500鑽石";
    const int32_t before = lomix();
    enterLomix();
    game.tap("Shop/LomixBuyRedLabel2.png");
    game.until(question);
    game.run(0.5);
    game.server().fail("shop/get_lomix_end.php", "503");
    buy();
    game.run(5);
    Clock::shift(27 * Day);
    game.restart();
    game.comeHome();
    EXPECT_EQ(lomix(), before + 500 + 150 * 28);
    // The page lies open for two days before the card is renewed.
    enterLomix();
    Clock::shift(2 * Day);
    game.tap("Shop/LomixBuyRedLabel2.png");
    game.until(question);
    game.run(0.5);
    buy();
    EXPECT_EQ(SettlementLib::getMonthlyCardData(), 31);
    EXPECT_EQ(lomix(), before + 2 * 500 + 150 * 30);
}

// There are limits to what is given, and none to what is bought.
TEST_F(Purchase, WhatWasPaidForIsNeverCut)
{
    const int32_t before = lomix();
    for (int bought = 12500; bought <= 100'000; bought += 12500) {
        enterLomix();
        game.run(1);
        while (game.sees(Close)) {
            game.tap(Close);
            game.run(1);
        }
        game.drag({160, 160}, {160, 400});
        game.run(1);
        game.tap("10000鑽石＋加贈 2500鑽石");
        game.until("購買12500鑽石");
        game.run(0.5);
        buy();
        game.run(3);
        EXPECT_EQ(lomix(), before + bought);
        game.restart();
        game.comeHome();
    }
}

TEST_F(Purchase, APurchaseThatIsKilledAnywhereIsCreditedOnceOrNotBegun)
{
    const int32_t before = lomix();
    int bought = 0;
    // The store takes half a second, then come the publisher and the game's server.
    for (const double moment : {0.1, 0.5, 0.76, 0.8, 0.84, 0.9, 1.0, 1.3}) {
        SCOPED_TRACE(moment);
        enterLomix();
        // What an ended purchase has brought besides is told by now.
        game.run(1);
        if (game.sees(Close)) game.tap(Close);
        game.run(1);
        chooseFirst();
        game.tap(Yes);
        game.run(moment);
        game.restart();
        game.comeHome();
        game.run(1);
        const int32_t gained = lomix() - before - 100 * bought;
        EXPECT_TRUE(gained == 0 || gained == 100) << gained;
        EXPECT_TRUE(moment > 0.7 || gained == 0);
        EXPECT_TRUE(moment < 1 || gained == 100);
        bought += gained / 100;
        EXPECT_FALSE(File::fileExists("Receipts.plist") && !File::readDictionary("Receipts.plist").empty());
    }
}

TEST_F(Purchase, ALostVerdictIsAskedForAgain)
{
    const int32_t before = lomix();
    enterLomix();
    chooseFirst();
    // The publisher has credited it, and nobody has heard.
    game.server().fail("app/payment", "cut");
    game.tap(Yes);
    game.run(0.7);
    game.back();
    game.run(1);
    while (MessageBox::closeFront()) game.run(0.5);
    game.until("初次購買獎勵");
    EXPECT_EQ(lomix(), before + 100);
}

// Nobody is kept waiting, and what was paid for comes with the next login, as the player is told.
TEST_F(Purchase, APurchaseEndsWhenThePublisherGivesNoVerdict)
{
    const int32_t before = lomix();
    enterLomix();
    const struct {
        const char* failure;
        int times;
        double seconds;
    } Cases[] = {{"500", 1, 3}, {"silent", 1000, 63}};
    int bought = 0;
    for (const auto& [failure, times, seconds] : Cases) {
        SCOPED_TRACE(failure);
        const int asked = game.server().posts("app/payment");
        game.server().fail("app/payment", failure, times);
        chooseFirst();
        game.tap(Yes);
        game.until("Wait/Loading/Small/Loading.sam");
        game.until("鑽石將於下次登入時送達", seconds);
        EXPECT_TRUE(MessageBox::closeFront());
        game.until<ShopLomixScene>();
        EXPECT_EQ(SettlementLib::getPaymentState(), SettlementLib::PaymentState::Cancel);
        EXPECT_LE(game.server().posts("app/payment") - asked, 62);
        // The store hands it over at the start, and the login asks again. When both fail, the one after that
        // pays.
        game.server().fail("app/payment", "500", 2);
        for (const int credited : {0, 100}) {
            game.restart();
            game.comeHome();
            EXPECT_EQ(lomix(), before + bought + credited);
        }
        bought += 100;
        enterLomix();
        game.run(1);
    }
    // That was the first purchase, and its gifts are no news at the next one.
    chooseFirst();
    buy();
    game.run(1);
    EXPECT_EQ(lomix(), before + bought + 100);
    EXPECT_FALSE(game.sees("初次購買獎勵"));
}

TEST_F(Purchase, ATapAsksAgainForACardOfWhichNothingWasHeard)
{
    enter();
    game.server().fail("app/monthly_card", "500", 2);
    game.tap("Shop/LomixBuyBlueLabel.png");
    game.until<ShopLomixScene>("Shop/LomixBuyRedLabel.png");
    game.run(1);
    game.tap("Shop/LomixBuyRedLabel.png");
    game.answer("Close", "發生通訊錯誤");
    game.run(1);
    chooseFirst();
}

TEST_F(Purchase, AStoreThatNeverBeginsSellsNothing)
{
    enterLomix();
    Device::provide(Device::Activity, "sendBuyRequest", "(ILjava/lang/String;)V",
                    [](int32_t, std::string) {});
    chooseFirst();
    game.tap(Yes);
    game.run(7);
    EXPECT_TRUE(game.screen<ShopLomixScene>());
    EXPECT_EQ(SettlementLib::getPaymentState(), SettlementLib::PaymentState::Ng);
}

TEST_F(Purchase, WhatTheStoreSaysIsHeard)
{
    const int32_t before = lomix();
    enterLomix();
    for (const auto& [ending, state] :
         {std::pair(DesktopStore::Ending::Cancelled, SettlementLib::PaymentState::Cancel),
          {DesktopStore::Ending::Failed, SettlementLib::PaymentState::Ng}}) {
        game.device().store().setEnding(ending);
        chooseFirst();
        game.tap(Yes);
        game.run(2);
        game.until<ShopLomixScene>();
        EXPECT_EQ(SettlementLib::getPaymentState(), state);
    }
    EXPECT_EQ(lomix(), before);
    // A server that cannot say what was credited is asked again; who gives up has it all the same.
    game.device().store().setEnding(DesktopStore::Ending::Sold);
    game.server().fail("shop/get_lomix_end.php", "503");
    chooseFirst();
    buy();
    game.answer("Giveup");
    EXPECT_EQ(SettlementLib::getPaymentState(), SettlementLib::PaymentState::Ok);
    game.run(1);
    game.until<ShopLomixScene>();
    EXPECT_EQ(lomix(), before + 100);
}
