#include <gtest/gtest.h>

#include <algorithm>

#include "core/DefineLib.h"
#include "core/File.h"
#include "engine/Clock.h"
#include "engine/data/Fill.h"
#include "home/MypageScene.h"
#include "quest/ExploreEditScene.h"
#include "quest/ExploreResultScene.h"
#include "quest/ExploreScene.h"
#include "quest/ExploreStageScene.h"
#include "records/chara/PartyLib.h"
#include "records/things/ItemLib.h"
#include "tests/Game.h"
#include "tests/shop/Pockets.h"

namespace {

class ExploreTest : public testing::Test {
protected:
    ExploreTest()
    {
        game.comeHome();
        game.tap("Mypage/ExploreButton.png");
        game.until<ExploreScene>();
    }

    // Everybody who stays at home and is of no other's group, up to four. The last place is left to the
    // finger.
    static void fillParty(size_t most)
    {
        ExpeditionParties parties(0);
        for (const _CharaData& chara : CharaLib::readAllData()) {
            const auto members = parties.members();
            const auto free = std::ranges::find(members, 0u, [](auto& member) { return member.chara.u_id; });
            if (size_t(free - members.begin()) >= most) return;
            if (parties.standing(chara).isOff()) continue;
            parties.choosePlace(int(free - members.begin()));
            parties.chooseChara(chara);
        }
    }
    bool hasNotification(const std::string& method)
    {
        return std::ranges::any_of(game.device().takeLog(),
                                   [&](const std::string& line) { return line.starts_with(method); });
    }
    void changeParty()
    {
        fillParty(4);
        game.tap("Explore/ExploreGoLabel.png");
        game.tap("Explore/PartyEditLabel.png");
        game.until<ExploreEditScene>();
        game.run(1);
        game.back();
    }
    void start()
    {
        changeParty();
        game.until<ExploreStageScene>("All/Button/StartOn.png");
        game.run(1);
        game.device().takeLog();
        game.tap("All/Button/StartOn.png");
    }
    void send()
    {
        start();
        game.until<ExploreScene>("Explore/ExploreNow.png");
    }
    void hasten(const std::string& question)
    {
        game.tap("Explore/TimeSavingsLabel.png");
        game.answer("Yes", question);
        game.run(2);
        game.until<ExploreScene>();
    }

    Game game;
};

}  // namespace

TEST_F(ExploreTest, APartyGoesOutAndComesBackWithWhatItHasFound)
{
    send();
    EXPECT_TRUE(hasNotification("setStatusNotification"));
    EXPECT_EQ(game.server().posts("explore/set_party.php"), 1);

    Clock::shift(898);
    game.until<ExploreScene>("Explore/RewardLabel.png", 5);
    const int32_t money = UserLib::readStatusData().money;
    // Whatever it has found, its picture comes at the second try only, and the result is asked for once.
    for (int material : {1, 2, 4, 6}) {
        const std::string picture = fill(define().DEF_IMG_MATERIAL_PATH, material);
        File::dropFile(picture);
        EXPECT_TRUE(game.server().fail(picture, "404"));
    }
    game.tap("Explore/RewardLabel.png");
    game.answer("Retry");
    for (int i = 0; i < 100 && !game.screen<ExploreResultScene>(); ++i, game.run(0.2))
        if (game.sees("Popup/Button/Retry.png")) game.tap("Popup/Button/Retry.png");
    game.until<ExploreResultScene>();
    EXPECT_EQ(game.server().posts("explore/result.php"), 1);
    EXPECT_GT(UserLib::readStatusData().money, money);
    game.run(1);
    // What they had before lies over what they gain.
    EXPECT_TRUE(game.sees("All/Exp/BarAqua.png"));
    // The bars jump to their ends, the chests open, and the list comes again.
    game.tap("160,300");
    game.run(0.5);
    game.tap("160,300");
    game.until("All/Reward/DropRewardLabel.png");
    game.tap("160,300");
    game.run(0.5);
    game.tap("160,300");
    game.until<ExploreScene>("Explore/ExploreGoLabel.png");
}

TEST_F(ExploreTest, APhoneWhoseClockIsFastIsToldThatThePartyIsStillAway)
{
    send();
    Clock::shift(900);
    game.server().step(-900);
    game.until<ExploreScene>("Explore/RewardLabel.png", 5);
    game.tap("Explore/RewardLabel.png");
    game.until("隊伍尚在探索中");
    game.server().step(900);
    game.answer("Retry");
    game.until<ExploreResultScene>();
}

TEST_F(ExploreTest, APartyThatIsCalledBackBringsNothing)
{
    send();
    game.device().takeLog();
    game.server().failOnce("explore/set_cancel.php");
    game.tap("Explore/ExploreCancelLabel.png");
    game.answer("Yes", "中斷探索");
    game.answer("Giveup");
    // Yes was said; only No is left.
    game.until("中斷探索");
    game.run(0.5);
    game.drag({224, 202}, {224, 202});
    game.run(0.5);
    EXPECT_EQ(game.server().posts("explore/set_cancel.php"), 1);
    game.answer("No", "中斷探索");
    game.until<ExploreScene>("Explore/ExploreNow.png");
    game.tap("Explore/ExploreCancelLabel.png");
    game.answer("Yes", "中斷探索");
    game.until<ExploreScene>("Explore/ExploreGoLabel.png");
    EXPECT_TRUE(hasNotification("cancelStatusNotification"));
}

TEST_F(ExploreTest, APartyWithAGapStaysAtHome)
{
    game.tap("Explore/ExploreGoLabel.png");
    game.until<ExploreStageScene>("All/Button/StartOff.png");
    game.tap("Explore/PartyEditLabel.png");
    game.until<ExploreEditScene>();
    game.run(1);
    game.back();
    game.until<ExploreStageScene>();
    game.run(1);
    game.back();
    game.until<ExploreScene>();
    EXPECT_EQ(game.server().posts("explore/set_party.php"), 0);
}

TEST_F(ExploreTest, APartyComesBackSoonerForAnItem)
{
    send();
    const auto hourglass = static_cast<uint32_t>(define().DEF_ITEM_ID_TIME);
    const int32_t before = ItemLib::readData(hourglass).num;
    EXPECT_EQ(ExploreLib::getClearNum(), 0);
    hasten("讓探索時間縮短30分。");
    EXPECT_EQ(ItemLib::readData(hourglass).num, before - 1);
    EXPECT_EQ(ExploreLib::getClearNum(), 1);
}

TEST_F(ExploreTest, WithoutTheItemAPartyComesBackSoonerForItsPrice)
{
    send();
    const int32_t before = UserLib::readStatusData().lomix;
    forgetItems();
    hasten("要支付20鑽石嗎？");
    EXPECT_EQ(UserLib::readStatusData().lomix, before - 20);
    EXPECT_EQ(ExploreLib::getClearNum(), 1);
}

// Two hourglasses were offered, and one is enough by now.
TEST_F(ExploreTest, WhoeverTakesTheirTimePaysLessForIt)
{
    const auto hourglass = static_cast<uint32_t>(define().DEF_ITEM_ID_TIME);
    const int32_t before = ItemLib::readData(hourglass).num;
    // The second destination: an hour away.
    DrumrollLib::writeExploreStage(1, 3);
    send();
    game.tap("Explore/TimeSavingsLabel.png");
    game.until("讓探索時間縮短1小時。");
    Clock::shift(45 * 60);
    game.answer("Yes");
    game.run(2);
    game.until<ExploreScene>("Explore/RewardLabel.png");
    EXPECT_EQ(ItemLib::readData(hourglass).num, before - 1);
}

// The answer to the start is lost, and the app ended: the login tells who is away.
TEST_F(ExploreTest, WhoHasLeftUnheardIsAnnouncedAfterTheNextLogin)
{
    game.server().fail("explore/set_start.php", "cut");
    start();
    game.until("Popup/Button/Retry.png");
    EXPECT_FALSE(hasNotification("setStatusNotification"));
    game.restart();
    game.comeHome();
    EXPECT_TRUE(hasNotification("setStatusNotification"));
}

// The answer to a change is lost, and the next login shows who is in the party.
TEST_F(ExploreTest, NobodyLeavesWhoIsNotShown)
{
    game.server().fail("explore/set_party.php", "cut");
    changeParty();
    game.answer("Giveup");
    game.leaveTitle();
    game.until("MypageScene");
    EXPECT_FALSE(ExploreLib::isTempFile());
    EXPECT_NE(ExploreLib::readPartyData(1).chara_uid[0], 0u);
}

// A change of the parties that the server has not heard of: whoever is in it could leave, and it would never
// be taken.
TEST_F(ExploreTest, ExpeditionsOpenOnceTheServerKnowsTheParties)
{
    game.back();
    game.until<MypageScene>();
    game.run(1);
    _PartyData party = PartyLib::readPartyAllData()[1];
    party.chara_uid[0] = CharaLib::readAllData().back().u_id;
    ASSERT_TRUE(PartyLib::writeTempData(party));
    game.server().fail("edit/set_party.php", "silent");
    game.tap("Mypage/ExploreButton.png");
    game.answer("Giveup");
    game.run(2);
    EXPECT_TRUE(game.screen<MypageScene>());
    game.tap("Mypage/ExploreButton.png");
    game.until<ExploreScene>();
    EXPECT_FALSE(PartyLib::isTempFile());
    EXPECT_EQ(PartyLib::readPartyAllData()[1].chara_uid, party.chara_uid);
}
