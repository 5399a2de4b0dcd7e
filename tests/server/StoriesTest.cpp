/*
 * Tests the story maps without a network or envelopes: requests go straight to the feature's
 * handler through answer(), and stages are cleared, opened and paid for by calling the server's
 * functions on the player. All of it works on the one player that the fixture provides, so each
 * clear changes what the next question finds. The map's answers are read with the game's own
 * classes.
 */
#include "server/Stories.h"

#include <functional>

#include "records/quest/CharaStoryLib.h"
#include "records/quest/CharaStoryMapLib.h"
#include "server/Battles.h"
#include "server/Quests.h"
#include "tests/server/OnePlayer.h"

using namespace server;

namespace {

class StoriesTest : public OnePlayer {
protected:
    Reply download(int map_id)
    {
        return answer(player, "chara_story/map_download.php", {{"map_id", map_id}});
    }
    // How the player stands with each chip of the first map.
    std::vector<_UserConditionsData> conditions()
    {
        // Downloads the map again on each call, so it shows the state after the latest clear.
        return CharaStoryLib::setUserConditionsData(download(1).values.dictionary("user_conditions_data"));
    }
};

}  // namespace

TEST_F(StoriesTest, AClearOpensTheNextStageAndPaysItsRewardOnce)
{
    // The second stage needs the first.
    EXPECT_EQ(conditions()[1].clear_cnt, 0);
    // The 0 means that the condition is not met; it turns into 1 below, once the first stage is
    // cleared.
    EXPECT_EQ(conditions()[2].conditions[0], 0);
    EXPECT_EQ(conditions()[2].conditions[1], -1);

    Reply first, second;
    clearStoryStage(player, 5101, first);
    clearStoryStage(player, 5101, second);
    EXPECT_EQ(first.values.number("chara_story_map_id"), 1);
    EXPECT_EQ(first.values.number("chara_story_story_id"), 1);
    EXPECT_EQ(first.values.dictionary("chara_story_add_clear").number("num"), 500);
    // The 500 are for the first clear only, and the one gift checked next agrees with that. The
    // points come each time: 10 for this clear, 20 in all.
    EXPECT_FALSE(second.values.has("chara_story_add_clear"));
    EXPECT_EQ(player.gifts.size(), 1u);
    EXPECT_EQ(second.values.dictionary("chara_story_point_data").number("get_point"), 10);
    EXPECT_EQ(second.values.dictionary("chara_story_point_data").number("point"), 20);

    EXPECT_EQ(conditions()[1].clear_cnt, 2);
    EXPECT_EQ(conditions()[2].conditions[0], 1);
    const auto points = CharaStoryLib::setUserCharaStoryPointData(
        download(1).values.dictionary("user_chara_story_point_data"));
    EXPECT_EQ(CharaStoryLib::getPoint(points, 1), 20);
}

TEST_F(StoriesTest, AStageIsOpenToWhoHasWhatItAsksFor)
{
    EXPECT_TRUE(isStoryStageOpen(player, 5101));
    EXPECT_FALSE(isStoryStageOpen(player, 5102));
    // A stage that does not exist is simply not open.
    EXPECT_FALSE(isStoryStageOpen(player, 9999));

    // The gravestone needs the stage before it, and 500 of gold.
    player.status.money = 700;
    // There is gold enough, so what is missing is the stage before it.
    EXPECT_FALSE(isStoryStageOpen(player, 5303));
    Reply won;
    // Clearing does not ask whether 5302 is open, so the stages before it need not be played here.
    clearStoryStage(player, 5302, won);
    EXPECT_TRUE(isStoryStageOpen(player, 5303));
    payStoryStage(player, 5303);
    EXPECT_EQ(player.status.money, 200);
    // Of 700, 500 have been paid. The 200 that are left are too few, so the stage closes again
    // although 5302 stays cleared.
    EXPECT_FALSE(isStoryStageOpen(player, 5303));
}

TEST_F(StoriesTest, ABattleTellsItsStoryUntilItIsWon)
{
    const std::vector<std::string> None(3, "false");
    // Each sort of stage is won through a function of its own; std::function lets the three stand
    // in one table.
    const std::pair<int32_t, std::function<void(int32_t)>> Cases[] = {
        {1, [this](int32_t stage) { clearStage(player, stage, {}, {}); }},
        {1001, [this](int32_t stage) { clearEventStage(player, stage); }},
        {5101, [this](int32_t stage) {
             Reply reply;
             clearStoryStage(player, stage, reply);
         }}};
    for (const auto& [stage, win] : Cases) {
        SCOPED_TRACE(stage);
        // Checked before the win too, or a stage that has no story would pass.
        EXPECT_NE(newStoriesOf(player, stage), None);
        win(stage);
        EXPECT_EQ(newStoriesOf(player, stage), None);
    }
}

TEST_F(StoriesTest, PlacesSideBySideAreJoined)
{
    const auto map =
        CharaStoryLib::setCharaStoryMapData(download(1).values.dictionary("chara_story_map_data"));
    const auto chips = CharaStoryMapLib::mapChipAnalysys(map.map_chip);
    // Stops here on a wrong count, because the checks below go up to index 32.
    ASSERT_EQ(chips.size(), 33u);
    EXPECT_EQ(chips.size(), conditions().size());
    const auto ways = [&](size_t chip) {
        return std::array{chips[chip].left, chips[chip].right, chips[chip].up, chips[chip].down};
    };
    // The order is left, right, up, down, so the first chip leads only to the right.
    EXPECT_EQ(ways(0), (std::array{false, true, false, false}));
    EXPECT_EQ(ways(2), (std::array{true, true, true, false}));
    EXPECT_EQ(ways(32), (std::array{false, false, false, true}));
    // Places with nothing on them keep their index in the list, which is why the numbers of chips
    // and conditions can match.
    EXPECT_EQ(chips[5].type, _CharaStoryMapChipData::None);
    // Compares addresses, so it has to be this very define and not another with the same value.
    EXPECT_EQ(download(99).code, &_Define::DEF_RETURN_CODE_BAD_ACCESS);
}
