/*
 * Walks through the entries of the menu with a test server and a phone whose log can be read, and
 * compares what is seen, what is stored and what the server was asked. Failures are set on the
 * server before the tap that sends the request; the popup that follows is then answered with Retry
 * or Giveup. Where something is meant to last, the game is restarted and the screen or the sound
 * is checked again.
 */
#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "core/UserLib.h"
#include "engine/nodes/EditBox.h"
#include "engine/sound/Audio.h"
#include "home/Homecoming.h"
#include "home/MenuMyStatusScene.h"
#include "home/MenuPurchaseHistoryScene.h"
#include "home/MenuSerialScene.h"
#include "home/MenuSoundPushScene.h"
#include "records/quest/QuestChoice.h"
#include "records/shop/AccountGradeLib.h"
#include "tests/engine/SoundRecord.h"

TEST(Menu, EveryEntryLeadsSomewhereAndBack)
{
    const char* always[] = {"MyItem",    "MyStatus",     "PurchaseHistory",
                            "SoundPush", "DataTakeover", "ExternalLink"};
    const char* outsideReview[] = {"FriendInvitation", "Serialcode", "Leaderboard"};
    Homecoming game;
    game.openMenu();
    auto picture = [](const char* entry) { return "Menu/" + std::string(entry) + ".png"; };
    // Starts from the menu and comes back to it, so that the entries can be visited in a row.
    auto visit = [&](const char* entry) {
        SCOPED_TRACE(entry);
        game.tap(picture(entry));
        game.run(1);
        EXPECT_FALSE(game.screen<MenuScene>());
        game.back();
        game.until<MenuScene>();
    };
    for (const char* entry : always) visit(entry);
    for (const char* entry : outsideReview) visit(entry);

    // With webApplyVer at the app's own version, a newly opened menu leaves out the second list.
    share().webApplyVer = ObjCMyStd::getAppVersion();
    game.openMenu();
    for (const char* entry : always) EXPECT_TRUE(game.sees(picture(entry))) << entry;
    for (const char* entry : outsideReview) EXPECT_FALSE(game.sees(picture(entry))) << entry;
}

TEST(Menu, ANewNameIsKept)
{
    Homecoming game;
    game.openMenu("MyStatus");
    game.decideOn("莉莉安", "變更玩家名稱。");
    game.until<MenuMyStatusScene>("莉莉安");
    EXPECT_EQ(UserLib::readStatusData().name, "莉莉安");
    // After a restart the name has to come from what was kept, not from the screen that was open.
    game.restart();
    game.comeHome();
    game.openMenu("MyStatus");
    EXPECT_TRUE(game.sees("莉莉安"));
}

TEST(Menu, ANameThatTheServerRefusesMayBeTypedAgain)
{
    Homecoming game;
    game.openMenu("MyStatus");
    // The third name is made of wide and narrow blanks, and is refused like the empty one.
    const struct {
        const char* name;
        const char* message;
    } Cases[] = {{"官方", "含有禁止文字"}, {"", "玩家名稱為空白"}, {"　 　", "玩家名稱為空白"}};
    for (auto& [name, message] : Cases) {
        game.until<MenuMyStatusScene>();
        game.decideOn(name, "變更玩家名稱。");
        game.answer("Close", message);
    }
    game.until<MenuMyStatusScene>();
    EXPECT_EQ(UserLib::readStatusData().name, "冒險者");
}

TEST(Menu, OnlyALineThatFitsIsDecidedOn)
{
    Homecoming game;
    game.openMenu("MyStatus");
    // The rows build on one another, since an empty line changes neither the button nor the note:
    // there is no button at first, it stays after a line that fits, and the note stays after one
    // that is too long. "一二三四abc８" has 4 + 3 + 1 = 8 characters and fits; one more makes 9.
    const struct {
        const char* text;
        bool isOn;
        bool isNoted;
    } Cases[] = {{"", false, false},
                 {"一二三四abc８", true, false},
                 {"", true, false},
                 {"一二三四abc８九", false, true},
                 {"", false, true}};
    for (auto& [text, isOn, isNoted] : Cases) {
        SCOPED_TRACE(text);
        game.tap("All/Window/BrownBlack12x12x12.png");
        EditBox::current()->setText(text);
        game.type("");
        EXPECT_EQ(game.sees("Popup/Button/Decision.png"), isOn);
        EXPECT_EQ(game.sees("玩家名稱可為全形・半形文字合計8字以下的字串"), isNoted);
    }
}

TEST(Menu, ASerialCodeIsRedeemedOnceThoughItsPictureFails)
{
    Homecoming game;
    // Gone from the phone, the picture has to be fetched again for the gift. The count that
    // follows is a base, because the picture may have been fetched before.
    File::dropFile("img/item/4.png");
    const int fetched = game.server().gets("img/item/4.png");
    game.openMenu("Serialcode");
    game.tap("冒險者公會會報讀者特典");
    game.until("◎序號");
    game.server().failOnce("img/item/4.png");
    game.decideOn("11223344", "輸入序號。");
    // The code has been accepted by now and the picture is what failed. Retry fetches the picture
    // again without sending the code: one post, two gets.
    game.answer("Retry");
    game.answer("Close", "特典道具\n已送至禮物盒");
    game.until<MenuSerialScene>("原聲帶購買特典");
    EXPECT_EQ(game.server().posts("menu/serial/set_input.php"), 1);
    EXPECT_EQ(game.server().gets("img/item/4.png"), fetched + 2);
    EXPECT_EQ(giftsFor("會報讀者特典"), 1);
}

TEST(Menu, ASerialCodeIsRedeemedOnceThoughTheAnswerIsLost)
{
    Homecoming game;
    game.openMenu("Serialcode");
    game.tap("冒險者公會會報讀者特典");
    game.until("◎序號");
    game.server().fail("menu/serial/set_input.php", "cut");
    game.decideOn("11223344", "輸入序號。");
    // The server has done its work when its answer is cut off. Retry sends the code a second time,
    // and the single gift shows that the repeat isn't counted as new.
    game.answer("Retry");
    game.answer("Close", "特典道具\n已送至禮物盒");
    EXPECT_EQ(game.server().posts("menu/serial/set_input.php"), 2);
    EXPECT_EQ(giftsFor("會報讀者特典"), 1);
}

TEST(Menu, ALetterInANumberBoxIsExplainedForAMoment)
{
    Homecoming game;
    game.openMenu("Serialcode");
    game.tap("冒險者公會會報讀者特典");
    game.until("◎序號");
    game.tap("All/Window/BrownBlack12x12x12.png");
    game.type("12");
    EXPECT_FALSE(game.sees("只能輸入數字"));
    // The box is found by the text that it now holds.
    game.tap("12");
    game.type("a");
    EXPECT_TRUE(game.sees("只能輸入數字"));
    game.run(3);
    EXPECT_FALSE(game.sees("只能輸入數字"));
}

TEST(Menu, ThePurchaseHistoryTellsOfPerksAndTheNextGradeOnlyWhatThereIs)
{
    Homecoming game;
    game.openMenu();
    UserLib::writeStatusData({{"purchase_lomix", 120}, {"give_lomix", 30}});
    AccountGradeData grade{.name = "銅牌會員", .all_payment = 120};
    // Written with the menu already open: the history reads the grades when it opens itself, so a
    // second open() shows the new ones.
    AccountGradeLib::writeData(writeRecord(grade));
    AccountGradeLib::writeNextData({});
    auto open = [&] {
        game.tap("Menu/PurchaseHistory.png");
        game.until<MenuPurchaseHistoryScene>("實際購買部分 :  120個\n免費發送部分 :  30個");
    };
    open();
    EXPECT_TRUE(game.sees("120鑽石"));
    EXPECT_FALSE(game.sees("【可使用的功能】"));
    EXPECT_FALSE(game.sees("All/Line/SwordLine1.png"));
    game.tap("Popup/Button/Close.png");
    game.until<MenuScene>();

    // A perk with nothing to say but a number is left out.
    grade.effect = {{2, {"經驗值增加", "%", 0.15f, 150}}, {3, {"", "", 0.1f, 100}}};
    AccountGradeLib::writeData(writeRecord(grade));
    AccountGradeLib::writeNextData(writeRecord(AccountGradeData{.name = "銀牌會員", .all_payment = 380}));
    open();
    EXPECT_TRUE(game.sees("經驗值增加"));
    EXPECT_TRUE(game.sees("15"));
    // 0.15 is shown as 15, so the nameless perk of 0.1 would be seen as 10.
    EXPECT_FALSE(game.sees("10"));
    // This is the whole sum of the next grade, not the 260 that are wanting after 120.
    EXPECT_TRUE(game.sees("380鑽石"));
    EXPECT_TRUE(game.sees("升級至『銀牌會員』！！"));
    EXPECT_FALSE(game.sees("即可使用上述功能。"));
}

TEST(Menu, SettingsHoldOnceTheServerHasAgreedAndCancelWhatIsOff)
{
    Homecoming game;
    game.openMenu("SoundPush");
    game.tap("All/Bar/SliderPlus.png");
    // The first of each kind: action points.
    game.tap("Menu/SoundPush/offoff.png");
    game.device().takeLog();

    // Giving up leaves the slider at 6 while the stored volume is still 0.5, so the same choice
    // can be decided on again without setting it anew.
    for (const char* failure : {"503", "silent"}) {
        game.server().fail("menu/soundpush/set_push_setting.php", failure);
        game.tap("Popup/Button/Decision.png");
        game.answer("Giveup");
        game.until<MenuSoundPushScene>("6");
        EXPECT_EQ(SettingLib::readVolumeSetting().bgm, 0.5f);
    }
    EXPECT_EQ(game.device().takeLog(), std::vector<std::string>());

    // This time the server answers, and the volume of 0.6 and the choice are stored. The phone
    // hears of it only now.
    game.tap("Popup/Button/Decision.png");
    game.run(2);
    EXPECT_TRUE(game.screen<MenuSoundPushScene>());
    EXPECT_EQ(SettingLib::readVolumeSetting().bgm, 0.6f);
    EXPECT_TRUE(SettingLib::readPushSetting().act);
    EXPECT_FALSE(SettingLib::readPushSetting().game);
    EXPECT_EQ(game.device().takeLog(), std::vector<std::string>{"cancelStatusNotification 1"});

    game.tap("Menu/SoundPush/offoff.png");
    game.tap("Popup/Button/Decision.png");
    game.run(2);
    EXPECT_EQ(game.device().takeLog(),
              (std::vector<std::string>{"cancelStatusNotification 1", "cancelStatusNotification 11",
                                        "cancelStatusNotification 12", "cancelStatusNotification 13",
                                        "cancelStatusNotification 14"}));

    // On again, with action points to wait for.
    Director::get().replaceAll(routes().battle({.stage_id = 1, .helper_id = 900001, .party_id = 1}));
    game.until("BattleScene");
    game.goHome();
    game.openMenu("SoundPush");
    // Empties the log of what the battle and the way home have written.
    game.device().takeLog();
    game.tap("Menu/SoundPush/onoff.png");
    game.tap("Popup/Button/Decision.png");
    game.run(2);
    // The two ends of the line are compared, the command in front and the message with number 1 at
    // the back. What stands between them is left open.
    EXPECT_TRUE(std::ranges::any_of(game.device().takeLog(), [](const std::string& line) {
        return line.starts_with("setStatusNotification") && line.ends_with(" 行動值已經完全恢復了喔！ 1");
    }));
}

TEST(Menu, SoundThatIsTurnedOffStaysOffAfterARestart)
{
    // Declared before the game, so that it is destroyed after it.
    const SoundRecord record;
    Homecoming game;
    const auto isLoud = [&] {
        return std::ranges::any_of(record.next(10000), [](int16_t sample) { return sample != 0; });
    };
    // Of the title's music and an effect.
    const auto hear = [&] {
        // Music and effect are listened to one after the other: effects are stopped before the
        // first samples are read, and the music before the second. Otherwise one could be taken
        // for the other.
        game.restart();
        Audio::start();
        game.until("TitleScene");
        Audio::stopAllEffects();
        std::string heard = isLoud() ? "music " : "";
        Audio::stopMusic();
        Audio::playEffect("SE/All/Up.wav", true);
        return heard += isLoud() ? "effects" : "";
    };
    // Comes home first because hear() ends on the title. The slider at height 404 is the music's,
    // the one at 358 the effects'.
    const auto turnOff = [&](float slider) {
        game.comeHome();
        game.openMenu("SoundPush");
        game.drag({220, slider}, {160, slider});
        game.tap("Popup/Button/Decision.png");
        game.run(2);
    };
    EXPECT_EQ(hear(), "music effects");
    turnOff(404);
    EXPECT_EQ(hear(), "effects");
    turnOff(358);
    // Silence here also means that the music is still off two restarts after it was turned off.
    EXPECT_EQ(hear(), "");
}
