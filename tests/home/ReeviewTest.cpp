/*
 * Takes the review request that home raises through each of its exits: later, the back key, a
 * review, giving up after a failed request, and never. Each test looks at what the server was
 * asked, what the phone was told to open and what the player's record holds afterwards.
 */
#include "home/ReeviewPopup.h"

#include "core/DefineLib.h"
#include "home/Homecoming.h"

namespace {

constexpr const char* Path = "reeview/set_reward.php";

// Home asks for a review.
class Asked : public Homecoming {
public:
    Asked() { ask(); }
    void ask()
    {
        share().reeviewFlg = true;
        goHome();
        until<ReeviewPopup>("評論後可獲得100鑽石唷‼︎");
        run(1);
        // Empties the log, so that whatever it holds later comes from the button under test.
        device().takeLog();
    }
};

}  // namespace

TEST(Reeview, LaterAndTheBackKeySendNothingAndEndTheAsking)
{
    Asked game;
    for (bool isLater : {true, false}) {
        // The constructor has asked once already, so only the second round asks anew.
        if (!isLater) game.ask();
        isLater ? game.tap("Reeview/Later.png") : game.back();
        game.until<MypageScene>();
        EXPECT_FALSE(share().reeviewFlg);
    }
    EXPECT_EQ(game.server().posts(Path), 0);
}

TEST(Reeview, TheStoreOpensForAReviewThatTheServerKnowsOf)
{
    Asked game;
    // The first request fails: the flag is taken back at once, but the store must stay shut until
    // the retry gets through.
    game.server().failOnce(Path);
    game.tap("Reeview/Reeview.png");
    game.until("Popup/Button/Giveup.png");
    EXPECT_FALSE(share().reeviewFlg);
    EXPECT_TRUE(game.device().takeLog().empty());
    game.answer("Retry");
    game.until<MypageScene>();
    EXPECT_EQ(game.device().takeLog().size(), 1u);
    EXPECT_EQ(giftsFor("評論謝禮"), 1);
    EXPECT_EQ(UserLib::readStatusData().reeview_flg, define().DEF_REEVIEW_WRITE);

    // The second reward would be one too many.
    game.ask();
    game.tap("Reeview/Reeview.png");
    game.until<MypageScene>();
    EXPECT_EQ(giftsFor("評論謝禮"), 1);
}

TEST(Reeview, WhoGivesUpIsHomeAgain)
{
    for (const char* failure : {"503", "cut"}) {
        Asked game;
        game.server().fail(Path, failure);
        game.tap("Reeview/Reeview.png");
        game.answer("Giveup");
        game.until<MypageScene>();
        EXPECT_TRUE(game.device().takeLog().empty());
    }
}

TEST(Reeview, ANeverOpensNothing)
{
    Asked game;
    game.tap("Reeview/Reject.png");
    game.until<MypageScene>();
    EXPECT_TRUE(game.device().takeLog().empty());
    EXPECT_EQ(UserLib::readStatusData().reeview_flg, define().DEF_REEVIEW_REJECT);
    EXPECT_EQ(giftsFor("評論謝禮"), 0);
}
