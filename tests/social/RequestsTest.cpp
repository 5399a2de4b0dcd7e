/*
 * Sends the requests of friends, invitations, presents and missions from their screens, and checks
 * where the player ends when they fail or succeed. The first test plays a table: each row has a
 * path, a screen to start from, the taps that send the request, and what is seen after giving up
 * and after success. The others deal with a failure that offers no retry, a gift that is already
 * gone, and a question left unanswered.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "core/File.h"
#include "core/Routes.h"
#include "engine/data/Fill.h"
#include "records/home/PresentBoxLib.h"
#include "social/FriendScreens.h"
#include "social/InvitationScene.h"
#include "social/MissionScenes.h"
#include "social/PresentBoxScene.h"
#include "startup/TitleScene.h"
#include "tests/Game.h"

namespace {

// Turned into a plain function for each screen, so that it fits the same field of the table as
// openFriends.
template <class Screen>
RefPtr<Scene> screen()
{
    return Scene::with(make<Screen>());
}

}  // namespace

// Each is given up once before the server has done anything, and tried again until it has.
TEST(SocialRequests, LeadBackWhenGivenUpAndOnWhenDone)
{
    Game game;
    game.comeHome();
    const auto press = [&game](const char* picture) {
        game.run(0.6);
        game.tap(picture);
    };
    const auto search = [&](const char* number) {
        game.run(0.6);
        game.tap("ID:");
        game.type(number);
    };
    using Screen = RefPtr<Scene> (*)();
    // One game plays all rows, so their order matters. A single application is rejected before all
    // the rest are, and a single gift is taken before the box is emptied; the other way round
    // there would be nothing left to press.
    const struct {
        const char* path;
        Screen from;
        // Empty for friend/download.php, which is sent by opening the screen.
        std::function<void()> send;
        const char* givenUp;
        // What is to be seen when it is done.
        const char* done;
    } Cases[] = {
        {"friend/download.php", openFriends, [] {}, "TitleScene", "Friend/RemoveIcon.png"},
        {"friend/remove_friend.php", screen<FriendListScene>,
         [&] {
             press("All/Frame/ListButton.png");
             press("Popup/Button/Yes.png");
         },
         "FriendListScene", "FriendListScene"},
        {"friend/set_consent.php", screen<FriendApplyScene>,
         [&] {
             press("All/Frame/ListButton.png");
             press("Popup/Button/Reject.png");
         },
         "FriendApplyScene", "FriendApplyScene"},
        {"friend/set_all_reject.php", screen<FriendApplyScene>,
         [&] {
             press("Friend/AllRejectLabel.png");
             press("Popup/Button/Yes.png");
         },
         "FriendApplyScene", "目前沒有好友申請"},
        {"friend/get_search_user.php", screen<FriendSearchScene>,
         [&] {
             search("900005");
             press("Popup/Button/SearchOn.png");
         },
         "FriendSearchScene", "要提出好友申請嗎？"},
        {"menu/friend/set_invite.php", screen<InvitationScene>,
         [&] {
             game.run(0.6);
             game.drag({160, 200}, {160, 420});
             search("900006");
             press("Popup/Button/Decision.png");
         },
         "InvitationScene", "道具已送至禮物盒"},
        {"presentbox/accept.php", screen<PresentBoxScene>, [&] { press("PresentBox/AcceptButton.png"); },
         "PresentBoxScene", "PresentBoxScene"},
        {"presentbox/lump_accept.php", screen<PresentBoxScene>,
         [&] {
             press("PresentBox/LumpAcceptLabel.png");
             press("PresentBox/LumpAcceptLabel2.png");
         },
         "PresentBoxScene", "目前沒有任何禮物。"},
        {"mission/result.php", screen<MissionScene>, [&] { press("All/Label/Reward.png"); }, "TitleScene",
         "已獲得報酬"},
    };
    for (const auto& [path, from, send, givenUp, done] : Cases) {
        SCOPED_TRACE(path);
        const auto count = [&game, path = std::string(path)] {
            return std::ranges::count(game.server().requests(), path, &GameServer::Asked::path);
        };
        // The failure is set before the screen opens, because opening may already send the
        // request. replaceAll() clears what the last try has left, and applyChanges() puts the new
        // screen up at once, so that the taps don't meet the old one.
        const auto begin = [&] {
            game.server().command(fill("fail %s 503 1", path));
            Director::get().replaceAll(from());
            Director::get().applyChanges();
            send();
            game.until("Popup/Button/Retry.png");
        };
        begin();
        press("Popup/Button/Giveup.png");
        game.until(givenUp);
        begin();
        press("Popup/Button/Retry.png");
        game.until(done);
        // One that was given up, one that failed again, and the retry that came through. The count
        // runs from the start of the game, so no earlier row may send the same path.
        EXPECT_EQ(count(), 3);
    }
}

TEST(SocialRequests, AFailedApplicationCanOnlyBeClosed)
{
    Game game;
    game.comeHome();
    Director::get().replace(Scene::with(make<FriendSearchScene>()));
    game.run(0.6);
    game.tap("ID:");
    game.type("900005");
    game.tap("Popup/Button/SearchOn.png");
    game.until("要提出好友申請嗎？");
    game.server().failOnce("friend/set_apply.php");
    game.answer("Apply");
    game.until("發生錯誤。\n請稍待片刻後再重新進行嘗試。");
    EXPECT_FALSE(game.sees("Popup/Button/Retry.png"));
    game.tap("Popup/Button/Close.png");
    game.until<FriendSearchScene>();
    // Neither the message nor closing it has sent the application a second time.
    EXPECT_EQ(game.server().posts("friend/set_apply.php"), 1);
}

// As another phone of the player may have done it, or a newer gift in a full box.
TEST(SocialRequests, AGiftThatIsGoneLeavesTheBox)
{
    Game game;
    game.comeHome();
    const Dictionary before = File::readDictionary("MyPresentData.plist");
    // Opens the box anew each time, so that it shows the records as they are by then.
    const auto accept = [&] {
        Director::get().replace(routes().presentBox());
        game.run(1);
        game.tap("PresentBox/AcceptButton.png");
        game.run(1);
    };
    accept();
    const size_t left = PresentBoxLib::readAllData().size();
    ASSERT_EQ(left, before.size() - 1);
    // The phone lists the gift again, while the server has already handed it out. A box of 3 gifts
    // goes to 2, back to 3 here, and must end at 2.
    PresentBoxLib::writeData(before);
    accept();
    game.answer("Next", "已經無法取得了。");
    game.until<PresentBoxScene>();
    EXPECT_EQ(PresentBoxLib::readAllData().size(), left);
}

TEST(SocialRequests, AnApplicationMayWaitForItsAnswer)
{
    Game game;
    game.comeHome();
    game.tap("All/Footer/FriendButton.png");
    game.until<FriendListScene>();
    game.run(0.6);
    game.tap("Friend/ConsentWaitLabel.png");
    game.until<FriendApplyScene>();
    game.run(0.6);
    game.tap("All/Frame/ListButton.png");
    game.until("要批准好友申請嗎？");
    game.run(0.6);
    // Beside the buttons.
    game.tap("160,230");
    game.until<FriendApplyScene>();
    EXPECT_TRUE(game.sees("All/Frame/ListButton.png"));
    // Leaving the question is no answer: the application stays in the list, and the server hears
    // nothing.
    EXPECT_EQ(game.server().posts("friend/set_consent.php"), 0);
}
