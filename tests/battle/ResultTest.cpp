/*
 * Plays battles to their end against a test server and checks the pages that follow, what the
 * records hold afterwards and which scene comes next. The pages are reached in two ways: through
 * win(), where the server has to take the result first, or by making a BattleResultScene from
 * battle data, a status and a BattleOutcome, with no result to send. read() then taps through the
 * pages and gives back what was seen, in order. Faults are laid on the server before the request
 * they are meant for, so their place among win(), restart() and leaveTitle() decides which request
 * they hit.
 */
#include "battle/result/BattleResultScene.h"
#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "records/battle/BattleLib.h"
#include "records/battle/BattleReturnLib.h"
#include "records/event/EventLib.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"
#include "records/home/CampaignLib.h"
#include "tests/battle/BattleScreen.h"

namespace {

class Result : public BattleScreen {
protected:
    // To the sign that the stage is clear, and past it.
    void win(uint32_t stage = 1)
    {
        BattleScene& screen = *fight(stage);
        // The enemies of all waves are weakened in the battle's own data, not only those who stand
        // on the field now, so that no later wave holds up the win.
        for (auto& wave : screen.battle().field().data.waves)
            for (auto& enemy : wave) enemy.hp = 1;
        untilCleared(screen);
        game.tap("160,200");
    }
    // Taps through all pages, and tells which of the texts were to be seen.
    std::vector<std::string> read(const std::vector<std::string>& texts)
    {
        std::vector<std::string> seen;
        // At most 60 taps, 0.3 seconds apart, so a page that never closes ends the loop after 18
        // seconds instead of hanging the test.
        for (int i = 0; i < 60 && game.screen<BattleResultScene>(); ++i) {
            int pages = 0;
            for (const std::string& text : texts) {
                if (!game.sees(text)) continue;
                // A page may stay for several taps, but its text is kept only once, at the place
                // where it was first seen. Callers can therefore compare the order too.
                if (!std::ranges::count(seen, text)) seen.push_back(text);
                ++pages;
            }
            // No two of the given texts may be on the screen together. The message is put together
            // only on failure, when pages is at least 2 and seen cannot be empty.
            EXPECT_LE(pages, 1) << seen.back();
            game.tap("160,200");
            game.run(0.3);
        }
        // The scene after the pages gets time to open before the caller looks for it.
        game.run(3);
        return seen;
    }
};

}  // namespace

TEST_F(Result, BringsWhatItTellsAndLeadsBackToTheQuests)
{
    // Read before the battle, since the checks below compare the gain and not fixed sums.
    const _UserStatus before = UserLib::readStatusData();
    win();
    game.until<BattleResultScene>();
    game.run(1.5);
    EXPECT_TRUE(game.sees("RushSign.sam"));
    const std::vector<std::string> pages = {"GetExpLabel.png", "GoldRewardLabel.png", "ClearTime.png"};
    // Equal lists mean that each page came, and in this order.
    EXPECT_EQ(read(pages), pages);
    EXPECT_FALSE(game.screen<BattleResultScene>());
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
    const _UserStatus after = UserLib::readStatusData();
    EXPECT_GT(after.money, before.money);
    EXPECT_GT(after.exp, before.exp);
    EXPECT_EQ(after.clear_id, 1);
    EXPECT_EQ(after.stage_id, 2);
    EXPECT_TRUE(BattleLib::readBattleResultStageData(1));
    game.until("QuestAreaScene");
}

// The phone takes back the reminder that they are full again.
TEST_F(Result, OfANewLevelFillsTheActionPoints)
{
    game.server().command("win 39");
    win(40);
    game.until<BattleResultScene>();
    const _UserStatus status = UserLib::readStatusData();
    EXPECT_EQ(status.lv, 2);
    // The points and their limit are checked apart: a raised limit alone would leave act below 22.
    EXPECT_EQ(status.act, 22);
    EXPECT_EQ(status.act_max, 22);
}

TEST_F(Result, SaysHowMuchALevelNeedsButForTheLastOne)
{
    BattleData battle = fight()->battle().field().data;
    // With 90 left to the next level the slash between the two numbers is shown. With 0, the mark
    // of the last level, it has to be missing.
    for (const int next : {90, 0}) {
        // Written before the scene is made, because the status is read while making it.
        UserLib::writeStatusData({{"lv", 7}, {"exp", 70}, {"next_exp", next}});
        // Replacing all scenes keeps the page of the first round from being found in the second.
        Director::get().replaceAll(
            Scene::with(make<BattleResultScene>(battle, UserLib::readStatusData(), BattleOutcome())));
        game.tick(2);
        EXPECT_EQ(game.sees("SmallSlashYellow.png"), next > 0);
    }
}

TEST_F(Result, LeavesTheSignToTapFree)
{
    BattleData battle = fight()->battle().field().data;
    battle.kind = define().DEF_QUEST_KIND_EVENT_EXTRA;
    const BattleOutcome outcome{.event = {.total_point_up = 30}};
    Director::get().push(Scene::with(make<BattleResultScene>(battle, UserLib::readStatusData(), outcome)));
    game.until<BattleResultScene>();
    // Taps on until the page of the points is there, for at most 20 taps. The loop stops without a
    // tap once the text is seen, so the page stays open to be measured.
    for (int taps = 0; taps < 20 && !game.sees("獲得討伐點數"); ++taps) {
        game.tap("160,200");
        game.run(0.3);
    }
    game.run(1);
    // Its middle and its size, up the screen.
    const auto find = [tree = game.console().execute("tree")](const std::string& name) {
        // Goes back from the name to the start of its line. On the first line rfind() finds
        // nothing, and adding 1 to npos gives 0, the start of the text.
        const size_t line = tree.rfind('\n', tree.find(name)) + 1;
        float y = 0, height = 0;
        // Reads from the first comma of the line. From ",100 200x50" it takes 100 as y and 50 as
        // height; the width is read but not stored, so two values are the full count.
        EXPECT_EQ(std::sscanf(tree.c_str() + tree.find(',', line), ",%f %*fx%f", &y, &height), 2) << name;
        return std::pair(y, height);
    };
    const auto [page, pageHeight] = find("LongMedium.png");
    // As y grows upwards, the middle less half the height is the lower edge. A page at 100 with a
    // height of 50 ends at 75, so the middle of the sign has to be below 67.
    EXPECT_GT(page - pageHeight / 2, find("RushSign.sam").first + 8);
}

TEST_F(Result, WhoseAnswerIsLostIsPaidOnce)
{
    const int32_t before = UserLib::readStatusData().money;
    game.server().fail("battle/result.php", "cut");
    win();
    game.answer("Retry");
    game.answer("Next", "※任務報酬已取得。\n請於再次登入後確認。");
    game.until("TitleScene");
    // The saved battle is gone as soon as the title is back, so the next login has nothing left to
    // send.
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
    game.leaveTitle();
    game.until("MypageScene");
    const int32_t after = UserLib::readStatusData().money;
    EXPECT_GT(after, before);
    // The upper bound checks the "once": the gain has to lie between 1 and 199.
    EXPECT_LT(after, before + 200);
}

// Who has won hears of nothing else at the next start, whatever the server knows of it.
TEST_F(Result, ThatNobodyHasHeardOfIsPaidAtTheNextStart)
{
    constexpr const char* Path = "battle/result.php";
    const struct {
        const char* failure;
        // What the next start meets.
        const char* again;
    } Cases[] = {{"cut", nullptr}, {"silent", nullptr}, {"cut", "DB_CONNECT_ERROR"}};
    for (const auto& [failure, again] : Cases) {
        SCOPED_TRACE(failure);
        const int32_t before = UserLib::readStatusData().money;
        // Counted anew in each round, since all rounds share one server and the earlier ones have
        // added to the number.
        const int paid = game.server().changes(Path);
        game.server().fail(Path, failure);
        win();
        // The button is only waited for, not pressed. The restart comes while the question is
        // still open.
        game.until("Popup/Button/Retry.png");
        game.restart();
        // Laid after the restart and before the title is left, so that it meets the request of the
        // new start.
        if (again) game.server().fail(Path, again);
        game.leaveTitle();
        if (again) game.answer("Retry");
        game.answer("Next", "※任務報酬已取得。");
        game.until("MypageScene");
        // One change in all, whichever of the requests brought it about.
        EXPECT_EQ(game.server().changes(Path), paid + 1);
        EXPECT_GT(UserLib::readStatusData().money, before);
        EXPECT_FALSE(BattleReturnLib::isBattleSave());
    }
}

// A battle that the server does not take for won goes on, and so does one with which it stays in trouble.
TEST_F(Result, ThatIsRefusedCanBeFoughtForAgain)
{
    // The round in trouble comes first, because it ends paid and at home, ready for another
    // battle. The refused one ends with its battle still open.
    for (const bool isRefused : {false, true}) {
        SCOPED_TRACE(isRefused);
        game.server().fail("battle/result.php", "silent");
        win();
        game.answer("Giveup");
        game.server().fail("battle/result.php", isRefused ? "BAD_ACCESS" : "DB_CONNECT_ERROR");
        game.leaveTitle();
        // Only trouble asks whether to give up. After a refusal the question about the running
        // battle comes at once.
        if (!isRefused) game.answer("Giveup");
        game.answer("Yes", "發現正進行中的任務資料");
        game.until<BattleScene>();
        game.restart();
        game.leaveTitle();
        // The server may yet take it, unless it has said no.
        game.until(isRefused ? "發現正進行中的任務資料" : "※任務報酬已取得。");
        if (isRefused) break;
        game.answer("Next");
        game.until("MypageScene");
    }
}

// Each kind of quest tells what belongs to it, and leads back to where it began.
TEST_F(Result, TellsOnlyWhatThereIs)
{
    const _Define& d = define();
    ClearBonusCampaignLib::writeData(
        {{"1", Dictionary{{"popup_title", "通關獎勵"}, {"popup_msg", "第一行#n第二行"}}}});
    ClearBonusItemLib::writeData(
        {{"1", Dictionary{{"kind", d.DEF_REWARD_KIND_GOLD}, {"num", 7}, {"name", "金幣"}}}});
    BattleOutcome full;
    full.levelUp = {.lv_up = 2, .act_up = 2, .present_flg = 1, .rush_chara = 2};
    full.firstClear = {.clear_name = "邊境",
                       .kind = d.DEF_REWARD_KIND_GOLD,
                       .num = 1,
                       .reward_name = "金幣",
                       .event_flg = 1};
    full.clear_bonus_flg = 1;
    full.friend_gift_user = "晨星";
    full.event = {.total_point_up = 30, .total_gacha_point_up = 12, .point_name = "潮歌點"};
    full.storyReward = {.kind = d.DEF_REWARD_KIND_GOLD, .num = 512, .reward_name = "金幣"};
    full.storyPoints = {.point = 20, .get_point = 10, .point_name = "麵包點"};

    // In the order in which the pages come. The numbers in Cases are places in this list.
    const std::vector<std::string> all = {"新的大暴走技能",
                                          "ClearTime.png",
                                          "等級0的\nBOSS討伐成功了",
                                          "初次通關！",
                                          "第二行",
                                          "512",
                                          "累計麵包點：20",
                                          "獲得討伐點數",
                                          "獲得潮歌點",
                                          "將會收到您的分享內容！"};
    const struct {
        int8_t kind;
        bool isFull;
        // The outcome alone does not decide: the same full one shows page 1 for a normal quest, 2
        // for a raid, 7 for an extra event and 8 for a tower.
        std::vector<size_t> pages;
        const char* leadsTo;
    } Cases[] = {
        {d.DEF_QUEST_KIND_NORMAL, false, {1}, "QuestAreaScene"},
        {d.DEF_QUEST_KIND_NORMAL, true, {0, 1, 3, 4, 5, 6, 9}, "QuestAreaScene"},
        {d.DEF_QUEST_KIND_EVENT_QUEST, false, {}, "QuestEventAreaScene"},
        {d.DEF_QUEST_KIND_EVENT_EXTRA, true, {0, 3, 4, 5, 6, 7, 9}, "EventExtraScene"},
        {d.DEF_QUEST_KIND_EVENT_RAID, true, {0, 2, 4, 5, 6, 9}, "EventRaidScene"},
        {d.DEF_QUEST_KIND_EVENT_TOWER, true, {0, 3, 4, 5, 6, 8, 9}, "EventTowerStageScene"},
        {d.DEF_QUEST_KIND_CHARA_STORY, false, {}, "CharaStoryListScene"},
    };
    EventRaidLib::writeUserData({{"lv", 1}});
    EventTowerLib::writeUserEventData({{"floor", 1}});
    const BattleData fought = fight()->battle().field().data;
    for (const auto& [kind, isFull, pages, leadsTo] : Cases) {
        SCOPED_TRACE(int(kind));
        // Each case changes a copy, so neither its kind nor its drops reach the next one.
        BattleData battle = fought;
        battle.kind = kind;
        // The kinds of events follow those of quests.
        EventLib::writeData({{"event_id", kind - 1}, {"kind", kind - 1}});
        battle.reward.enemy_drop_flg = "0,3";
        battle.reward.enemy_drop_reward = fill("0:0:0:0:0,%d:1:0:0:1", d.DEF_REWARD_KIND_MATERIAL);
        _UserStatus before = UserLib::readStatusData();
        // A status one level below the present one makes the scene see a new level.
        if (isFull) before.lv -= 1;
        Director::get().push(
            Scene::with(make<BattleResultScene>(battle, before, isFull ? full : BattleOutcome())));
        game.until<BattleResultScene>();
        std::vector<std::string> expected;
        for (size_t page : pages) expected.push_back(all[page]);
        EXPECT_EQ(read(all), expected);
        game.until(leadsTo);
    }
}
