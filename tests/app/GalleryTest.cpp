
/*
 * Drives the gallery of widgets through taps, drags, typing and the back key, and checks what a
 * player would then see. The fixture opens the gallery anew for each test, and openPage pages
 * forward from there until the wanted title shows. Sounds, the server and the phone's log are
 * asked directly where the screen cannot tell.
 */
#include <filesystem>

#include "core/Sound.h"
#include "engine/data/Files.h"
#include "Game.h"

// The widgets as a player finds them, through the same hands as the console's.
class GalleryTest : public testing::Test {
protected:
    GalleryTest() { game.console().execute("gallery"); }

    void openPage(const std::string& title)
    {
        // Looks before it taps, so a page that is already open is not passed by; twenty steps
        // bound the search if the title never comes.
        for (int i = 0; i < 20 && !game.sees(title); ++i) game.tap("下一頁");
        ASSERT_TRUE(game.sees(title));
    }

    Game game;
};

TEST_F(GalleryTest, EveryPageOpensAndRuns)
{
    do {
        game.run(1);
        game.tap("下一頁");
    } while (!game.sees("冒險者公會"));
}

TEST_F(GalleryTest, ARowIsTappedBeforeItsButtonAndADragTapsNeither)
{
    openPage("清單");
    game.tap("選擇");
    EXPECT_TRUE(game.sees("點了第1列，按了第1列的按鈕"));
    game.drag({262, 300}, {262, 400});
    game.run(2);
    EXPECT_TRUE(game.sees("點了第1列，按了第1列的按鈕"));
    game.tap("第5列");
    EXPECT_TRUE(game.sees("點了第5列"));
}

TEST_F(GalleryTest, TextIsTypedIntoTheBoxThatWasTapped)
{
    openPage("輸入");
    game.tap("請輸入名字");
    game.type("冒險者");
    EXPECT_TRUE(game.sees("輸入了冒險者"));
}

TEST_F(GalleryTest, APageOfTheServerIsShown)
{
    openPage("網頁");
    game.until("使用條款");
    EXPECT_EQ(game.server().gets("webview/menu/rule/index.php"), 1);
}

TEST_F(GalleryTest, AMessageBoxStandsAboveTheScenesWhileTheyChange)
{
    openPage("場景");
    game.tap("訊息框");
    game.until("遊戲在下面繼續進行。");
    game.back();
    EXPECT_FALSE(game.sees("遊戲在下面繼續進行。"));
    game.tap("訊息框");
    game.tap("OK");
    game.tap("疊上一層");
    game.until("第3層");
    game.run(1);
    game.back();
    game.until("第2層");
}

TEST_F(GalleryTest, EachSoundWithANumberIsThere)
{
    std::vector<std::string> sounds;
    // Counts up to the first number without a name, so a gap in the numbers would show as too few
    // sounds.
    for (int id = 1; !Sound::GetBGM(id).empty(); ++id) sounds.push_back(Sound::GetBGM(id));
    EXPECT_EQ(sounds.size(), 14u);
    for (int id = 1; !Sound::GetSE(id).empty(); ++id) sounds.push_back(Sound::GetSE(id));
    EXPECT_EQ(sounds.size(), 14u + 122u);
    for (const std::string& sound : sounds) EXPECT_NE(Files::find(sound), "") << sound;
    // The way back from name to number: the last effect gives 122, and an effect asked for as
    // music gives 0.
    EXPECT_EQ(Sound::GetSE("Voice/WeaponCreate/Start.wav"), 122);
    EXPECT_EQ(Sound::GetBGM("SE/All/Up.wav"), 0);
}

TEST_F(GalleryTest, ThePhoneHearsWhatItIsAskedFor)
{
    openPage("手機");
    // Takes away what was logged until now, so that the two taps stand alone in the comparison.
    game.device().takeLog();
    game.tap("取消登入獎勵通知");
    game.tap("商店頁面");
    EXPECT_EQ(game.device().takeLog(),
              (std::vector<std::string>{"cancelStatusNotification 21", "openURL market://details"}));
}

TEST_F(GalleryTest, LinksThatNoMenuListsAreOpened)
{
    game.tap("上一頁");
    ASSERT_TRUE(game.sees("其他地方"));
    game.tap("會員中心");
    game.until("這裡可以查詢您的帳號，並綁定信箱或臉書。");
    game.run(1);
    game.back();
    game.run(1);
    game.tap("交易規範");
    game.until("鑽石於購買後立即送達，除法令另有規定外恕不退換。");
}
