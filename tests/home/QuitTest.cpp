/*
 * Checks that the back key at home merely raises a question, and that the game quits after Yes but
 * not after No or a second back.
 */
#include "home/Homecoming.h"
#include "ui/popups/Popup.h"

TEST(Quit, TheGameEndsAfterAYesAlone)
{
    Homecoming game;
    const auto ask = [&] {
        game.run(1);
        game.back();
        game.until<Popup>("特斯米爾？");
        game.run(1);
    };
    ask();
    game.back();
    game.until<MypageScene>();
    ask();
    game.tap("Popup/Button/No.png");
    game.until<MypageScene>();
    EXPECT_FALSE(Director::get().hasQuit());
    ask();
    game.tap("Popup/Button/Yes.png");
    EXPECT_TRUE(Director::get().hasQuit());
}
