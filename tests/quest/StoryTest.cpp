/*
 * Plays short stories from the home screen and checks what the player sees, taps and ends up with.
 * Listener enters home, saves a player name, pushes a story scene over the current one and records
 * the shot numbers the scene reports. Each test then drives taps and time until the home screen is
 * back, so a story that fails to end is caught there.
 */
#include "core/Routes.h"
#include "core/UserLib.h"
#include "home/MypageScene.h"
#include "quest/AdvScene.h"
#include "tests/Game.h"

namespace {

// GOTO counts shots from one: 2 names the shot that asks, and 9 names none, which ends the story.
constexpr const char* Script = R"(<ADV>
<SHOT><LEFT_CHARA><NAME>薩爾</NAME><MOTION>zarur1</MOTION></LEFT_CHARA>
  <MSG><P>山路上有腳印。</P><P>是#USER_NAME#的嗎？</P></MSG></SHOT>
<SHOT><RIGHT_CHARA><NAME>#USER_NAME#</NAME><MOTION>chara1</MOTION></RIGHT_CHARA>
  <MSG><P>怎麼辦？</P><P>那就出發吧。</P></MSG>
  <TOP_SELECT><MSG>追上去</MSG><GOTO>2</GOTO></TOP_SELECT>
  <BUTTOM_SELECT><MSG>回家</MSG><GOTO>9</GOTO></BUTTOM_SELECT></SHOT>
<SHOT><MSG><P>腳印到此為止。一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十一二三</P></MSG></SHOT>
</ADV>)";

// Somebody at home, to whom a story is told.
class Listener : public Game {
public:
    Listener()
    {
        comeHome();
        _UserStatus status = UserLib::readStatusData();
        // The name holds markup characters, so it shows whether a name can upset the script it is
        // put into.
        status.name = "A&B<";
        UserLib::writeStatusData(writeRecord(status));
    }

    void tell(Routes::Story story)
    {
        // The callback keeps a pointer to this listener, which must outlive the scene.
        story.shown = [this](size_t shot) { shown.push_back(shot); };
        Director::get().push(routes().story(*Director::get().scene()->layer(), story));
        until<AdvScene>();
        run(0.25);
    }
    void tapWindow() { tap("160,60"); }
    // Shows the whole page, and then the next one.
    void turnPage()
    {
        tapWindow();
        tapWindow();
    }

    std::vector<size_t> shown;
};

// Two questions in a row, whose first answers stand in the same place.
constexpr const char* Questions = R"(<ADV>
<SHOT><MSG><P>考試開始。</P></MSG></SHOT>
<SHOT><MSG><P>第一題</P></MSG><TOP_SELECT><MSG>甲</MSG><GOTO>3</GOTO></TOP_SELECT></SHOT>
<SHOT><MSG><P>第二題</P></MSG><TOP_SELECT><MSG>乙</MSG><GOTO>0</GOTO></TOP_SELECT></SHOT>
</ADV>)";

}  // namespace

TEST(Story, WritesItsPagesAndGoesWhereThePlayerChooses)
{
    Listener game;
    game.tell({Script});
    // A letter every third frame.
    game.tick(3 * 4);
    EXPECT_TRUE(game.sees("山路上有"));
    // Twelve frames give four letters, so the fifth must still be missing; changing the wait in
    // tell can shift this.
    EXPECT_FALSE(game.sees("山路上有腳印"));
    game.tapWindow();
    EXPECT_TRUE(game.sees("山路上有腳印。"));
    game.tapWindow();
    game.run(1);
    EXPECT_TRUE(game.sees("是A&B<的嗎？"));

    // The question stands until it is answered; the answer takes its place.
    game.tapWindow();
    game.run(0.1);
    game.tapWindow();
    game.run(0.1);
    EXPECT_TRUE(game.sees("怎麼辦？"));
    EXPECT_FALSE(game.sees("TalkNext.sam"));
    game.tap("追上去");
    game.run(1);
    EXPECT_TRUE(game.sees("TalkNext.sam"));
    EXPECT_FALSE(game.sees("回家"));
    EXPECT_TRUE(game.sees("追上去"));
    game.tapWindow();
    game.turnPage();
    game.run(1);
    EXPECT_TRUE(game.sees("腳印到此為止。"));

    game.tap("Adv/LogButton.png");
    EXPECT_TRUE(game.sees("【薩爾】"));
    EXPECT_TRUE(game.sees("【A&B<】"));
    EXPECT_TRUE(game.sees("怎麼辦？"));
    // The page's 40 characters break into lines of 17, 18 and 5.
    EXPECT_TRUE(game.sees("七八九十\n一二三四五六七八九十一二三四五六七八\n九十一二三"));
    // Nothing below it hears of a finger; the back key closes it, and nothing else.
    game.run(0.5);
    game.tapWindow();
    game.back();
    game.run(0.6);
    EXPECT_FALSE(game.sees("【薩爾】"));
    game.back();
    game.run(0.6);
    EXPECT_TRUE(game.screen<AdvScene>());

    game.tapWindow();
    game.until<MypageScene>();
    // These numbers count from zero, so the answer's GOTO 2 is heard as a second 1.
    EXPECT_EQ(game.shown, (std::vector<size_t>{0, 1, 1, 2}));
}

TEST(Story, QuickTapsAnswerNoQuestion)
{
    Listener game;
    game.tell({Questions});
    constexpr const char* FirstAnswer = "160,306";
    for (const char* question : {"第一題", "第二題"}) {
        // Taps 0.3 seconds apart leave the question standing, though they hit the answer. With the
        // further 0.5 seconds below, a tap after 0.8 seconds of rest is taken.
        for (int i = 0; i < 10; ++i) {
            game.tap(FirstAnswer);
            game.run(0.3);
        }
        EXPECT_TRUE(game.sees(question));
        game.run(0.5);
        game.tap(FirstAnswer);
    }
    game.until<MypageScene>();
}

TEST(Story, EndsWhenItIsSkippedBrokenOrLedNowhere)
{
    Listener game;
    game.tell({Script});
    game.tap("Adv/SkipButton.png");
    game.until<MypageScene>();

    game.tell({.script = Script, .canSkip = false});
    EXPECT_FALSE(game.sees("Adv/SkipButton.png"));
    game.turnPage();
    game.turnPage();
    game.tap("回家");
    game.until<MypageScene>();

    // These scripts yield no shots. tell would wait for a story scene, so the story is pushed
    // directly and home must be back within three frames.
    for (const char* broken : {"", "<ADV>", "<ADV/>"}) {
        Director::get().push(routes().story(*game.screen<MypageScene>(), {broken}));
        game.tick(3);
        EXPECT_TRUE(game.screen<MypageScene>()) << broken;
    }
}
