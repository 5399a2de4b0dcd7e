/*
 * Opens the rushes of the five characters in a running battle and checks the taps counted, the
 * damage, the rewards and the effects, and also the pause and the sound. RushScreen fills the
 * gauge, starts a rush and taps; Rush adds one battle with hardened enemies and a direct view of
 * its rush data. After a rush the tests wait with untilFight() before they open another. The test
 * of all five goes on to the server and compares what it pays with what the phone has counted.
 */
#include "battle/rush/BattleRushCutin.h"
#include "battle/rush/BattleRushZodozad.h"
#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/sound/Audio.h"
#include "records/chara/PartyLib.h"
#include "records/quest/QuestLib.h"
#include "tests/battle/BattleScreen.h"
#include "tests/engine/SoundRecord.h"

namespace {

using After = _BattleRushDetail::After;

class RushScreen : public BattleScreen {
protected:
    void open(BattleScene& battle)
    {
        // A full gauge is set by hand, so that a rush can start at once.
        battle.battle().field().progress.rushGauge = define().DEF_BATTLE_RUSH_GAUGE_MAX;
        EXPECT_TRUE(battle.battle().startRush());
        game.until<BattleRushCutin>();
    }
    // With a finger that is down for a third of the time, from the curtain to the end.
    void tapAlways(double interval)
    {
        // Ends when the cut-in closes, or after 1000 taps if it never does. The check behind the
        // loop tells the two apart.
        for (int i = 0; i < 1000 && game.screen<BattleRushCutin>(); ++i) {
            Director::get().touchDown(Place);
            game.run(interval / 3);
            Director::get().touchUp(Place);
            game.run(interval * 2 / 3);
        }
        EXPECT_TRUE(game.screen<BattleScene>());
    }
    // Without any more taps, until it can be closed.
    void close()
    {
        // Twelve seconds without a touch outlast the time in which taps count. Those that follow
        // only close the cut-in and leave the count as it is.
        game.run(12);
        tapAlways(0.5);
    }

    static constexpr Point Place{160, 240};
};

// Rushes in a battle whose enemies bear all of them.
class Rush : public RushScreen {
protected:
    Rush() : screen(*fight())
    {
        harden(screen);
        // A fixed cycle makes the next character foreseeable: after the first rush it is 2, after
        // the fifth it is 1 again.
        detail.rush_chara_cycle = {1, 2, 3, 4, 5};
    }
    // The Director is shared by all tests, so a changed frame interval would slow down or speed up
    // those that follow.
    ~Rush() override { Director::get().setFrameInterval(1.0 / 60); }

    void open(int rushChara)
    {
        detail.rush_chara = rushChara;
        // The base has to be named here, since open(int) hides its open(BattleScene&).
        RushScreen::open(screen);
    }
    int32_t life() { return screen.battle().field().enemies()[0].hp; }

    // Has to stay above detail, whose initializer uses it: members are set up in the order of
    // their declaration.
    BattleScene& screen;
    // A reference into the battle's own data. What a test writes here the battle reads, and its
    // counts show up here at once.
    _BattleRushDetail& detail = screen.battle().field().data.rush;
};

}  // namespace

TEST_F(Rush, EachOneStrikesAndEarnsInHerOwnWay)
{
    const auto& members = screen.battle().field().data.members;
    const struct {
        int chara;
        // Of one tap.
        int32_t damage;
        // All results that may come, of which the rush has to bring one: the first character earns
        // either {2} or {2, 3}. The same goes for effects.
        std::vector<std::vector<int32_t>> rewards;
        std::vector<int> effects;
    } Cases[] = {
        {1, BattleLib::getRushDamageOneZodedudo(members), {{2}, {2, 3}}, {0}},
        {2, 0, {{1}}, {After::Heal | After::AttackDown}},
        {3, BattleLib::getRushDamageOneZudeve(members), {{0}, {3}}, {After::Stop}},
        {4, BattleLib::getRushDamageOneZividuz(members), {{0}, {4}}, {After::AttackUp}},
        {5, -1, {{1}, {0}, {3}, {4}}, {0, After::Heal}},
    };
    int uses = 0;
    // Each character rushes at both frame rates, and the same counts are expected, so nothing may
    // hang on the length of a frame.
    for (const double frames : {60.0, 30.0})
        for (const auto& [chara, damage, rewards, effects] : Cases) {
            SCOPED_TRACE(chara);
            SCOPED_TRACE(frames);
            Director::get().setFrameInterval(1 / frames);
            const int32_t before = life();
            open(chara);
            tapAlways(0.2);
            ++uses;
            // Six seconds of taps.
            const int32_t taps = detail.rush_tap_cnt_each.back();
            // Six seconds with a tap every 0.2 seconds give 30. One more or less may fall on the
            // edges.
            EXPECT_NEAR(taps, 30, 1);
            EXPECT_EQ(detail.rush_use_cnt, uses);
            // The uses run on through both frame rates: after 5 uses 5 % 5 + 1 is 1, after 6 it is
            // 2.
            EXPECT_EQ(detail.rush_chara, uses % 5 + 1);
            EXPECT_EQ(detail.rush_prev_chara, chara);
            EXPECT_TRUE(std::ranges::count(rewards, detail.rush_reward_each.back()));
            EXPECT_TRUE(std::ranges::count(effects, detail.after.effects));
            if (damage >= 0) {
                EXPECT_EQ(before - life(), damage * taps);
            }
            untilFight(screen);
        }
    EXPECT_GT(detail.rush_money, 0);
    EXPECT_GT(detail.rush_chara_exp, 0);
}

TEST_F(Rush, EndsWithTheLastTapThatCounts)
{
    open(3);
    // Twenty taps a second would make about 120 in six seconds, so the limit and not the time has
    // to end the count.
    tapAlways(0.05);
    EXPECT_EQ(detail.rush_tap_cnt_each.back(), define().DEF_BATTLE_RUSH_TAP_MAX);
}

TEST_F(Rush, CountsBothThumbs)
{
    open(2);
    // Waits until taps count, as the first of them would be lost otherwise.
    game.run(4);
    for (int i = 0; i < 5; ++i) {
        Director::get().touchDown(Place, 0);
        game.tick(2);
        // The second finger goes down while the first still rests on the screen. Each touch counts
        // by itself, so five rounds make 10.
        Director::get().touchDown(Place, 1);
        game.tick(2);
        Director::get().touchUp(Place, 0);
        game.tick(2);
        Director::get().touchUp(Place, 1);
        game.tick(2);
    }
    close();
    EXPECT_EQ(detail.rush_tap_cnt_each.back(), 10);
}

TEST_F(Rush, WithoutATapEarnsNothing)
{
    for (int chara = 1; chara <= 5; ++chara) {
        SCOPED_TRACE(chara);
        open(chara);
        close();
        EXPECT_EQ(detail.rush_tap_cnt_each.back(), 0);
        EXPECT_EQ(detail.after.effects, 0);
        untilFight(screen);
    }
    EXPECT_EQ(detail.rush_money + detail.rush_chara_exp + detail.rush_fate_cnt + detail.rush_bear_cnt, 0);
    // A rush without taps still adds an entry, which holds a single 0 and is not empty.
    EXPECT_EQ(detail.rush_reward_each.back(), std::vector<int32_t>{0});
}

TEST_F(Rush, OnlyItsButtonPausesIt)
{
    open(1);
    game.run(3);
    // The back key must neither pause the cut-in nor close it.
    game.back();
    game.run(0.2);
    EXPECT_TRUE(game.screen<BattleRushCutin>());
    game.tap("PauseOn.png");
    game.answer("BattleReturn", "Pause");
    game.until<BattleRushCutin>();
}

TEST_F(Rush, ItsWindIsSilentInThePauseAndForWhoGivesUp)
{
    const SoundRecord record;
    // After a few seconds, when all short sounds have ended.
    const auto isWindy = [&] {
        Audio::stopMusic();
        // Throws away 220500 samples, in which short sounds fade out, and then looks at the next
        // 44100. With the music stopped, one sample other than 0 means wind.
        record.next(size_t{5} * 44100);
        return std::ranges::any_of(record.next(44100), [](int16_t sample) { return sample != 0; });
    };
    // Without sound each check for silence would pass by itself, so the test stops here.
    ASSERT_TRUE(Audio::start());
    open(4);
    game.run(4);
    EXPECT_TRUE(isWindy());
    game.tap("PauseOn.png");
    game.until("Pause");
    EXPECT_FALSE(isWindy());
    game.answer("BattleReturn", "Pause");
    game.until<BattleRushCutin>();
    EXPECT_TRUE(isWindy());
    game.tap("PauseOn.png");
    game.answer("Giveup", "Pause");
    game.answer("Yes", "真的要放棄嗎");
    game.until("QuestAreaScene");
    EXPECT_FALSE(isWindy());
}

TEST_F(Rush, OfNobodyDoesNotOpen)
{
    // No character has this number. The full gauge makes sure that only she can be the reason why
    // nothing opens.
    detail.rush_chara = 99;
    screen.battle().field().progress.rushGauge = define().DEF_BATTLE_RUSH_GAUGE_MAX;
    screen.battle().startRush();
    game.run(1);
    EXPECT_TRUE(game.screen<BattleScene>());
    EXPECT_EQ(detail.rush_use_cnt, 0);
    untilFight(screen);
}

// The server reckons by itself what they may have brought, and refuses anything else.
TEST_F(RushScreen, OfAllFiveBringWhatThePhoneHasCounted)
{
    EXPECT_EQ(game.server().command("level 15"), "");
    game.restart();
    game.comeHome();
    const std::vector<_QuestHelpUser> helpers = QuestLib::readHelpUser();
    // The first helper who is no friend yet. Only with a stranger does the question about a friend
    // request come after the win.
    const auto stranger = std::ranges::find(helpers, false, &_QuestHelpUser::friend_flg);
    ASSERT_NE(stranger, helpers.end());
    const auto bears = [] { return std::ranges::count(CharaLib::readAllData(), 31u, &_CharaData::chara_id); };
    const auto leader = [] { return CharaLib::readData(PartyLib::readPartyAllData()[0].chara_uid[0]); };
    const _UserStatus before = UserLib::readStatusData();
    const auto bearsBefore = bears();
    const uint32_t expBefore = leader().exp;

    BattleScene& screen = *fight(1, uint32_t(stranger->own_id));
    harden(screen);
    // Each once with all taps that count, and once without any.
    for (int rush = 0; rush < 10; ++rush) {
        open(screen);
        rush < 5 ? tapAlways(0.1) : close();
        untilFight(screen);
        // The gauge takes longer than that to fill.
        game.run(5);
    }
    // A copy, since the scene and its data need not outlast the change to the result, and the sums
    // below still need them.
    const BattleData fought = screen.battle().field().data;
    EXPECT_EQ(fought.rush.rush_use_cnt, 10);
    for (auto& wave : screen.battle().field().data.waves)
        for (auto& enemy : wave) enemy.hp = 1;
    untilCleared(screen);
    game.tap("160,200");
    game.answer("Apply", "要提出好友申請嗎？");
    game.until("BattleResultScene");
    EXPECT_EQ(game.said("friend/set_apply.php").number("friend_id"), stranger->own_id);

    const _UserStatus after = UserLib::readStatusData();
    EXPECT_EQ(after.money - before.money, fought.reward.drop_money + fought.rush.rush_money);
    EXPECT_EQ(after.sp - before.sp, 5);
    EXPECT_EQ(after.fate - before.fate, fought.rush.rush_fate_cnt);
    EXPECT_EQ(bears() - bearsBefore, fought.rush.rush_bear_cnt);
    EXPECT_EQ(leader().exp - expBefore, uint32_t(fought.reward.chara_exp + fought.rush.rush_chara_exp));
}

TEST(RushBlows, AreNeverLessThanNothing)
{
    // The eight blows add up to the total: 11 is five times 2, then 1, then nothing, and 1000 is
    // seven times 100 with 300 left for the last.
    const std::pair<int64_t, std::array<int32_t, 8>> Cases[] = {
        {0, {}},
        {5, {1, 1, 1, 1, 1, 0, 0, 0}},
        {11, {2, 2, 2, 2, 2, 1, 0, 0}},
        {1000, {100, 100, 100, 100, 100, 100, 100, 300}},
    };
    for (const auto& [total, blows] : Cases) EXPECT_EQ(BattleRushZodozad::blows(total), blows) << total;
}
