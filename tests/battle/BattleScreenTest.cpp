/*
 * Plays battles through the real screen and the test server: saving and resuming, time, rows,
 * skills, items and the ways a battle ends. Tests set hit points, skill bars or items directly in
 * the battle's field to reach a state quickly, then tick the game and look at what follows.
 * Hardened enemies keep a fight open, while enemies with one hit point bring on the next wave.
 * Where the game is restarted, the old screen is gone and has to be fetched anew.
 */
#include "tests/battle/BattleScreen.h"

#include <filesystem>

#include "battle/stage/BattleItemLib.h"
#include "core/File.h"
#include "engine/data/Fill.h"
#include "records/battle/BattleReturnLib.h"

namespace {

constexpr int8_t Forward = 1, Back = 2;

}  // namespace

// What takes the place of a part cannot be written over.
TEST_F(BattleScreen, ABattleIsPaidForOnlyOnceAllOfItIsSaved)
{
    for (const int part : {1, 2, 10}) {
        SCOPED_TRACE(part);
        const std::string obstacle = File::fullPath(BattleReturnLib::saveFile(part));
        // The save of the round before must go first, since no folder can be made where a file
        // still lies.
        BattleReturnLib::dropBattleSave();
        std::filesystem::create_directory(obstacle);
        const int before = game.server().changes("battle/update.php");
        Director::get().replaceAll(routes().battle({.stage_id = 1, .helper_id = 900001, .party_id = 1}));
        game.until("無法儲存資料");
        // The count has not moved, so the server has not been asked to take the price yet.
        EXPECT_EQ(game.server().changes("battle/update.php"), before);
        std::filesystem::remove(obstacle);
        // Parts written before the failure must not pass for a battle that could be resumed.
        EXPECT_FALSE(BattleReturnLib::isBattleSave());
        // The obstacle is gone by now, so the second attempt saves and the server is asked exactly
        // once.
        game.answer("Retry");
        game.until<BattleScene>();
        EXPECT_EQ(game.server().changes("battle/update.php"), before + 1);
        EXPECT_TRUE(BattleReturnLib::readBattleSave().exists());
    }
}

// At a higher speed only the time limit runs faster.
TEST_F(BattleScreen, AFightLastsAsLongHoweverManyFramesAreDrawn)
{
    BattleScene& screen = *fight();
    harden(screen);
    BattleField& field = screen.battle().field();
    // A reference, so that it shows the running count and before keeps a copy of it.
    const int32_t& counted = field.progress.values.time_cnt;
    for (const float speed : {1.0f, 1.3f}) {
        if (speed > 1) game.tap("Battle/Button/NormalSpeedOn.png");
        for (const int frames : {60, 45, 20, 120}) {
            SCOPED_TRACE(testing::Message() << frames << " frames, speed " << speed);
            Director::get().setFrameInterval(1.0 / frames);
            // Eight runs of five seconds follow one another in the same battle. Hit points and
            // time are filled up before each, so that neither a fallen party nor the time limit
            // ends it.
            for (auto& member : field.data.members) member.hp = member.hp_max;
            field.data.time = {.max = 10000, .now = 10000};
            const int32_t before = counted;
            game.run(5);
            // Five seconds are 300 counts at any frame rate and speed. The limit loses 300 at
            // speed 1 and 390 at 1.3, which leaves 9610.
            EXPECT_NEAR(counted - before, 300, 1);
            EXPECT_NEAR(field.data.time.now, 10000 - 300 * speed, 3);
        }
    }
}

TEST_F(BattleScreen, AFlickMovesAMemberButNotTheLastOneInFront)
{
    BattleScene& screen = *fight();
    harden(screen);
    EXPECT_EQ(row(screen, 0), Forward);
    EXPECT_EQ(row(screen, 1), Back);
    flick(screen, 0, -50);
    flick(screen, 2, -50);
    EXPECT_EQ(row(screen, 0), Back);
    EXPECT_EQ(row(screen, 2), Back);
    // With 0 and 2 gone back, 4 is the last one in front and has to stay.
    flick(screen, 4, -50);
    EXPECT_EQ(row(screen, 4), Forward);
    // A move to the front still works after the one that was refused.
    flick(screen, 1, 50);
    EXPECT_EQ(row(screen, 1), Forward);
}

TEST_F(BattleScreen, AStageWithoutAPictureIsFoughtAllTheSame)
{
    // A copy, because the battle it comes from is dropped when the scenes are replaced.
    BattleData data = fight()->battle().field().data;
    data.stage.bg_id = 0;
    Director::get().replaceAll(Scene::with(make<BattleScene>(data)));
    // Makes the change take effect now; otherwise screen() below could still find the first
    // battle.
    Director::get().applyChanges();
    untilFight(*game.screen<BattleScene>());
}

TEST_F(BattleScreen, ALargeEnemyStrikes)
{
    constexpr uint32_t AgainstOne = 16;
    game.server().win(AgainstOne);
    BattleScene& screen = *fight(AgainstOne);
    harden(screen);
    const auto isHurt = [&] {
        return std::ranges::any_of(screen.battle().field().data.members,
                                   [](const auto& member) { return member.hp < member.hp_max; });
    };
    // Ends at the first wound, or after 1200 ticks. The enemy is hardened so that the party cannot
    // beat it before it strikes.
    for (int i = 0; i < 60 * 20 && !isHurt(); ++i) game.tick(1);
    EXPECT_TRUE(isHurt());
}

TEST_F(BattleScreen, TwoTapsFireASkillThatIsReady)
{
    BattleScene& screen = *fight();
    BattleField& field = screen.battle().field();
    harden(screen);
    const auto tapTwice = [&] {
        for (int i = 0; i < 2; ++i) {
            // A drag that ends where it began is a tap.
            game.drag(middle(screen, 0), middle(screen, 0), 0.05);
            game.tick(2);
        }
    };
    // The bar is not full yet, so these taps must neither open another screen nor choose a skill
    // user.
    tapTwice();
    EXPECT_EQ(game.screen<BattleScene>(), &screen);
    EXPECT_EQ(screen.battle().skillUser(), -1);

    // It strikes one of them.
    field.data.actSkills[0].type = 1;
    // Filled to exactly what the skill costs, which is enough to make it ready.
    field.data.members[0].act_use_point_bar = field.data.actSkills[0].use_point;
    game.tick(30);
    // Being ready does not fire the skill; it takes the taps.
    EXPECT_EQ(screen.battle().skillUser(), -1);
    tapTwice();
    game.tick(5);
    EXPECT_NE(game.screen<BattleScene>(), &screen);
    // The sum over the enemies falls whichever of them is struck. It needs 64 bits: three hardened
    // enemies already have 3,000,000,000 hit points.
    const auto life = [&field] {
        int64_t sum = 0;
        for (const auto& enemy : field.enemies()) sum += enemy.hp;
        return sum;
    };
    const int64_t before = life();
    // Another scene has come before the battle. The battle lives on beneath it, which is why
    // screen may still be used afterwards.
    game.until<BattleScene>();
    untilFight(screen);
    EXPECT_LT(life(), before);
}

// Nobody hears taps while the banner of the next wave is there.
TEST_F(BattleScreen, AsksForASkillOnlyInTheFight)
{
    constexpr const char* Hand = "DoubleTap.sam";
    BattleScene& screen = *fight();
    BattleField& field = screen.battle().field();
    field.data.members[0].act_use_point_bar = field.data.actSkills[0].use_point;
    game.tick(2);
    EXPECT_TRUE(game.sees(Hand));
    // The next blow fells each of them, which brings on the second wave; waves count from 0.
    for (auto& enemy : field.enemies()) enemy.hp = 1;
    for (int i = 0; i < 60 * 20 && field.progress.wave == 0; ++i) game.tick(1);
    game.tick(5);
    EXPECT_FALSE(game.sees(Hand));
    // The bar was not touched in between, so the hand has to come back with the fight itself.
    untilFight(screen);
    game.tick(2);
    EXPECT_TRUE(game.sees(Hand));
}

TEST_F(BattleScreen, AKilledBattleGoesOnWhereItWas)
{
    BattleScene* screen = fight();
    for (auto& enemy : screen->battle().field().enemies()) enemy.hp = 1;
    for (int i = 0; i < 60 * 20 && screen->battle().field().progress.wave == 0; ++i) game.tick(1);
    untilFight(*screen);
    // The second wave has its own enemies. Their billion hit points also serve as a mark: more
    // than 900,000,000 after the restart can only come from the save, even though blows have
    // fallen since.
    harden(*screen);
    const int32_t strong = screen->battle().field().data.members[2].hp_max;
    screen->battle().field().data.members[2].hp = strong / 2;
    // It is saved every six seconds.
    game.run(7);

    game.restart();
    game.leaveTitle();
    game.answer("Yes", "發現正進行中的任務資料");
    screen = game.until<BattleScene>();
    untilFight(*screen);
    EXPECT_EQ(screen->battle().field().progress.wave, 1);
    EXPECT_GT(screen->battle().field().enemies()[0].hp, 900'000'000);
    EXPECT_EQ(screen->battle().field().data.members[2].hp_max, strong);
    // Compared with the full value and not with the half, because the fight goes on before and
    // after the save.
    EXPECT_LT(screen->battle().field().data.members[2].hp, strong);
}

TEST_F(BattleScreen, AnItemIsSeenWhereItLies)
{
    BattleScene* screen = fight();
    harden(*screen);
    // Captures screen by reference, so after the restart it searches the new battle. It returns a
    // reference and therefore throws when there is no item.
    const auto find = [&]() -> const BattleItemTreasureLib& {
        for (const auto& child : screen->children())
            if (const auto* item = dynamic_cast<const BattleItemTreasureLib*>(child.get())) return *item;
        throw std::logic_error("there is none");
    };
    // One expires in the frame in which the next one falls.
    for (const int owner : {0, 4}) {
        // Written straight into the progress, as if an enemy had dropped the item for this member.
        // One tick later it has to lie at half the member's height and be in its first section.
        screen->battle().field().progress.item = {
            .visible_flg = true, .drop_idx = 0, .item_idx = 0, .chara_idx = owner};
        game.tick(1);
        const BattleCharaLib& member = screen->member(owner);
        EXPECT_EQ(find().position().y, member.position().y + member.height() / 2);
        EXPECT_EQ(find().section(), "start");
    }
    // Longer than the six seconds between two saves, so the item is in the save.
    game.run(7);

    game.restart();
    game.leaveTitle();
    game.answer("Yes", "發現正進行中的任務資料");
    screen = game.until<BattleScene>();
    EXPECT_TRUE(find().isVisible());
    // The item had already fallen before the restart, so its fall is not shown again.
    EXPECT_EQ(find().section(), "repeat");
}

TEST_F(BattleScreen, WhoGivesUpLosesTheBattleAndItsSave)
{
    fight();
    EXPECT_TRUE(BattleReturnLib::isBattleSave());
    // Speeds the battle up first, so that the check of the time scale shows that the pause takes
    // it back to 1.
    game.tap("Battle/Button/NormalSpeedOn.png");
    game.back();
    EXPECT_EQ(Director::get().timeScale(), 1);
    game.answer("Giveup", "Pause");
    game.answer("Yes", "真的要放棄嗎？");
    game.run(3);
    EXPECT_FALSE(game.screen<BattleScene>());
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
}

TEST_F(BattleScreen, AfterTheLastEnemyATapLeadsOn)
{
    BattleScene& screen = *fight();
    // The enemies are not hardened here, so the party wins by itself.
    untilCleared(screen);
    const Point member = middle(screen, 0);
    // tap() takes a place as text in whole numbers: 80.5 and 200 become "80,200".
    game.tap(fill("%d,%d", int(member.x), int(member.y)));
    game.run(3);
    EXPECT_FALSE(game.screen<BattleScene>());
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
}

TEST_F(BattleScreen, AFallenPartyLeavesTheBattle)
{
    BattleScene& screen = *fight();
    harden(screen);
    // More than the members have, so the whole party falls at once while the hardened enemies
    // still stand.
    for (int i = 0; i < 5; ++i) screen.battle().field().hurt(i, 1'000'000);
    for (int i = 0; i < 60 * 20 && screen.battle().awaited() != Awaited::Tap; ++i) game.tick(1);
    // Whoever taps on has not answered.
    for (int taps = 0; taps < 4; ++taps) {
        // Four quick taps, where one leads on. Those left over fall on the question that follows,
        // which must still be open for the answer below.
        game.drag({100, 205}, {100, 205}, 0.05);
        game.run(0.1);
    }
    game.answer("No", "就可讓體力完全回復");
    game.run(3);
    EXPECT_FALSE(game.screen<BattleScene>());
    EXPECT_FALSE(BattleReturnLib::isBattleSave());
}
