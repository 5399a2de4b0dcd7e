/*
 * Follows what greets a player on the way home: the stamp, the campaigns, the web page, then the
 * popups one after another. The tests first write the records and set the flags of share(), then
 * call goHome() and tap their way through. The order of the scenes is part of what they check.
 */
#include "core/ShareLib.h"
#include "engine/Clock.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "engine/drawing/Texture.h"
#include "engine/Missing.h"
#include "home/MypageScene.h"
#include "records/home/LoginCampaignLib.h"
#include "records/home/LoginPopupLib.h"
#include "social/LoginBonusScene.h"
#include "social/LoginCampaignScene.h"
#include "social/LoginPopupScene.h"
#include "tests/home/Homecoming.h"

namespace {

constexpr const char* Anywhere = "160,60";
// Says that a tap leads on.
constexpr const char* TapSign = "RushSign.sam";

// The contents list one present for each day, with commas between them, and day counts from 1. Day
// 2 of the first campaign below shows the second entry, 藥水×2, and announces the third, 300.
Dictionary campaign(const std::string& contents, int day)
{
    return {{"campaign_content", contents}, {"banner_id", 1}, {"day", day}};
}

}  // namespace

// The way out is never covered.
TEST(Greeting, ADamagedPictureIsLeftOut)
{
    Homecoming game;
    const std::string path = LoginPopupLib::getLoginPopupImgPath(1);
    ASSERT_TRUE(Files::write(path, "damaged"));
    Texture::drop(path);
    LoginPopupLib::writeData(
        {{"1", Dictionary{{"popup_id", 7}, {"img_id", 1}, {"scene_no", 4}, {"detail", "第一行#n第二行"}}}});
    // With the flag down, the stamp and the campaigns are passed over and the web page comes
    // first.
    share().loginActionFlg = false;
    game.goHome(_UserBattleIncentive());
    game.until("WebScene");
    game.run(1);
    game.back();
    game.until<LoginPopupScene>("第二行");
    game.run(0.5);
    game.tap("Popup/Button/Close.png");
    game.until<MypageScene>();
    EXPECT_TRUE(LoginPopupLib::readHideFlg(7));
    Missing::forget();
}

TEST(Greeting, TheFifthDayWithTwoCampaignsThenNewsThatAreNotHidden)
{
    Homecoming game;
    share().bonusCnt = 5;
    share().loginActionFlg = true;
    share().campaignFlg = false;
    // The second one has run past its last present, and still lets the player go on.
    LoginCampaignLib::writeData(
        {{"1", campaign("5:0:100:2:金幣:0:0:0,4:1:2:3:藥水:0:0:0,5:0:300:2:金幣:0:0:0", 2)},
         {"2", campaign("5:0:100:2:金幣:0:0:0", 9)}});
    // All three share one picture, so only the number in the text tells which popup is open.
    const auto popup = [](int id, int scene) {
        return Dictionary{
            {"popup_id", id}, {"img_id", 1}, {"scene_no", scene}, {"detail", fill("第%d則#n內容", id)}};
    };
    LoginPopupLib::writeData({{"1", popup(1, 99)}, {"2", popup(2, 1)}, {"3", popup(3, 4)}});
    // Popup 2 is hidden beforehand, so 3 has to follow 1.
    LoginPopupLib::writeHideFlg(2);

    game.goHome(_UserBattleIncentive());
    game.until<LoginBonusScene>();
    EXPECT_TRUE(game.sees("LoginBonus/LoginStamp1.png"));
    game.run(1);
    EXPECT_FALSE(game.sees(TapSign));
    // Hurries, and closes after a moment.
    game.tap(Anywhere);
    game.run(0.3);
    EXPECT_TRUE(game.sees(TapSign));
    game.tap(Anywhere);
    game.until<LoginCampaignScene>("藥水×2を獲得!");
    EXPECT_TRUE(game.sees("下回的禮物是300ゴールド!"));
    game.run(1);
    game.tap(Anywhere);
    // The tap was too early to lead on: the present still stands there, and the sign comes only
    // about a second later.
    EXPECT_TRUE(game.sees("藥水×2を獲得!"));
    EXPECT_FALSE(game.sees(TapSign));
    game.run(1.1);
    EXPECT_TRUE(game.sees(TapSign));
    game.tap(Anywhere);
    game.run(2.1);
    EXPECT_FALSE(game.sees("藥水×2を獲得!"));
    game.tap(Anywhere);
    game.until("WebScene");
    EXPECT_FALSE(share().loginActionFlg);
    game.run(1);
    game.back();
    game.until<LoginPopupScene>("第1則");
    game.run(0.5);
    // It names a place that the game doesn't have.
    game.tap("img/login_popup/1.png");
    game.run(0.5);
    EXPECT_TRUE(game.sees("第1則"));
    game.tap("Popup/CheckBox/HideMessage.png");
    game.tap("Popup/Button/Close.png");
    game.until<LoginPopupScene>("第3則");
    game.run(0.5);
    game.tap("img/login_popup/1.png");
    game.until("WebScene");
    game.run(1);
    game.back();
    game.until<LoginPopupScene>("第3則");
    game.run(0.5);
    game.tap("Popup/Button/Close.png");
    game.until<MypageScene>();
    // Against its name, readHideFlg() gives true for a popup that may be shown. Popup 1 was closed
    // with its box ticked and gives false; 3 was closed without a tick and gives true.
    EXPECT_FALSE(LoginPopupLib::readHideFlg(1));
    EXPECT_TRUE(LoginPopupLib::readHideFlg(3));
    Clock::shift(24 * 3600);
    // Hiding is over after a day, so both 1 and 2 may be shown again.
    EXPECT_TRUE(LoginPopupLib::readHideFlg(1));
    EXPECT_TRUE(LoginPopupLib::readHideFlg(2));
}
