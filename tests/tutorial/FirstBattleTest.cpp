/*
 * Plays the tutorial battle, first with touches on the real scene and then with pupils that need
 * none. The fixture registers a player, opens the battle and offers gestures aimed at the members
 * where they stand. A lesson is waited for, read and then answered, and isTeaching() tells whether
 * the answer was accepted. Gestures made too early, by the wrong member or in the wrong direction
 * must leave the lesson open. The pupils repeat the battle over many seeds.
 */
#include "core/Routes.h"
#include "startup/RegistSetNameScene.h"
#include "startup/TitleScene.h"
#include "tests/battle/MadeBattle.h"
#include "tests/Game.h"
#include "tests/tutorial/Pupil.h"
#include "tutorial/battle/TutorialBattleRushCutin.h"
#include "tutorial/battle/TutorialBattleScene.h"
#include "tutorial/TutorialInterChangeDownload.h"

namespace {

using enum BattleLessons::Lesson;
constexpr int Fourth = BattleLessons::Fourth, Fifth = BattleLessons::Fifth;

class FirstBattle : public testing::Test {
protected:
    // The way to the name screen registers the player; the battle is then opened directly, with no
    // name given.
    FirstBattle()
    {
        game.server().setTutorial(true);
        Director::get().replace(routes().tutorial());
        game.until<RegistSetNameScene>();
        Director::get().replace(routes().tutorialBattle());
        screen = game.until<TutorialBattleScene>();
    }

    BattleField& field() { return screen->battle().field(); }
    bool isTeaching() const { return screen->lessons().isTeaching(); }
    // Waits at most 60 * 90 ticks, which is ninety seconds at sixty frames, and skips the stories
    // that come between. The checks at the end fail if the time ran out first.
    void untilLesson(BattleLessons::Lesson lesson)
    {
        for (int i = 0; i < 60 * 90 && !(isTeaching() && screen->lessons().lesson() == lesson); ++i) {
            game.tick(1);
            if (game.sees("Adv/SkipButton.png")) game.tap("Adv/SkipButton.png");
        }
        EXPECT_EQ(screen->lessons().lesson(), lesson);
        EXPECT_TRUE(isTeaching());
    }
    void read()
    {
        game.tap("Tutorial/Skip.png");
        // A lesson accepts its gesture only some time after the pages were skipped.
        game.run(0.5);
    }
    // The point lies at half the width and two fifths of the height: a node 50 wide and 100 high
    // is touched 25 to the right of its position and 40 above.
    Point middle(int member) const
    {
        const BattleCharaLib& node = screen->member(member);
        return node.position() + Point{node.width() / 2, node.height() * 0.4f};
    }
    // A positive way is forward and a negative one back. The ticks let the battle take up the
    // gesture before a test looks at the result.
    void flick(int member, float way)
    {
        game.drag(middle(member), middle(member) + Point{way, 0}, 0.1);
        game.tick(2);
    }
    // Down and up lie in different ticks, so that the battle can see the finger resting in
    // between.
    void tap(Point place)
    {
        Director::get().touchDown(place);
        game.tick(2);
        Director::get().touchUp(place);
        game.tick(2);
    }
    // The second touch begins four ticks after the first, soon enough to count as a double tap.
    void tapTwice(int member)
    {
        tap(middle(member));
        tap(middle(member));
    }
    bool isInFront(int member) { return BattleLib::checkForward(field().data.members[member]); }

    static constexpr Point Anywhere{160, 40};
    Game game;
    TutorialBattleScene* screen;
};

}  // namespace

TEST_F(FirstBattle, AsksForOneGestureAfterAnother)
{
    untilLesson(StepForward);
    flick(Fourth, 60);
    EXPECT_TRUE(isTeaching()) << "before all was read";
    read();
    // Neither another member nor the wrong direction may end the lesson.
    flick(0, -60);
    flick(Fourth, -60);
    EXPECT_TRUE(isTeaching());
    flick(Fourth, 60);
    EXPECT_FALSE(isTeaching());
    EXPECT_TRUE(isInFront(Fourth));
    flick(0, -60);
    EXPECT_TRUE(isInFront(0)) << "nobody has learned that yet";

    untilLesson(StepBack);
    EXPECT_LE(field().data.members[Fifth].hp, field().data.members[Fifth].hp_max / 2);
    read();
    flick(Fifth, -60);
    EXPECT_FALSE(isInFront(Fifth));
    untilLesson(Rest);
    read();
    tap(Anywhere);
    EXPECT_FALSE(isTeaching());
    // Stepping back has been taught by now, so the flick that member 0 ignored earlier has to
    // work.
    flick(0, -60);
    // In the middle of a blow it obeys later.
    game.run(1);
    EXPECT_FALSE(isInFront(0));
    flick(0, 60);

    untilLesson(Skill);
    read();
    // Only the fourth member's skill ends the lesson, and its emptied bar shows that the skill was
    // really used.
    tapTwice(0);
    EXPECT_TRUE(isTeaching());
    tapTwice(Fourth);
    EXPECT_FALSE(isTeaching());
    EXPECT_EQ(field().data.members[Fourth].act_use_point_bar, 0);
    untilLesson(ReadySkills);
    // The last page is not lost to a finger that skips twice.
    game.tap("Tutorial/Skip.png");
    tap(Anywhere);
    EXPECT_TRUE(isTeaching());
    game.run(0.5);
    tap(Anywhere);
    EXPECT_FALSE(isTeaching());

    untilLesson(Rush);
    read();
    game.tap("Battle/Rush/RushMax/RushMax.sam");
    game.until<TutorialBattleRushCutin>("Tutorial/Skip.png");
    const int32_t life = field().enemies().front().hp_max;
    // Nine taps are one too few: seven seconds later the enemy still has its full life and the
    // pages can be read again. The second round with ten taps succeeds, and the enemies are dead
    // by the last lesson.
    for (int taps : {9, 10}) {
        EXPECT_EQ(field().enemies().front().hp, life);
        read();
        tap(Anywhere);
        for (int i = 0; i < taps; ++i) tap(Anywhere);
        game.run(taps < 10 ? 7 : 12);
    }
    EXPECT_EQ(field().data.rush.rush_use_cnt, 0);
    tap(Anywhere);
    game.until<TutorialBattleScene>();
    untilLesson(Farewell);
    EXPECT_FALSE(BattleLib::checkAlive(field().enemies()));
    read();
    game.until<TutorialInterChangeDownload>();
}

TEST_F(FirstBattle, LastsAsLongWithFewerFrames)
{
    untilLesson(StepForward);
    read();
    flick(Fourth, 60);
    // Full life here and a million for each enemy keep the battle from ending while the time is
    // counted.
    for (auto& member : field().data.members) member.hp = member.hp_max;
    for (auto& enemy : field().enemies()) enemy.hp = 1'000'000;
    // At 0.05 seconds a frame, two seconds are 40 frames. The counter must still rise by about
    // 120, so each frame has to count for three.
    Director::get().setFrameInterval(0.05);
    // This is a reference and follows the battle, while before is a copy of its value now.
    const int32_t& counted = field().progress.values.time_cnt;
    const int32_t before = counted;
    game.run(2);
    EXPECT_NEAR(counted - before, 120, 1);
}

TEST_F(FirstBattle, LostLeadsToTheTitle)
{
    untilLesson(StepForward);
    read();
    flick(Fourth, 60);
    for (int i = 0; i < field().partySize(); ++i) field().hurt(i, 1'000'000);
    // The battle needs some time to notice that all have fallen; it then waits for the tap that
    // leads to the title. The loop gives up after 60 * 60 ticks.
    for (int i = 0; i < 60 * 60 && screen->battle().awaited() != Awaited::Tap; ++i) game.tick(1);
    tap(Anywhere);
    game.until<TitleScene>();
}

// Nobody sees these.
class Pupils : public testing::Test {
protected:
    Pupils() { useConstants(); }
    Game game;
};

TEST_F(Pupils, WhoFollowsTheHandLearnsEverythingAndLosesNobody)
{
    const std::vector<BattleLessons::Lesson> all{StepForward, StepBack, Rest,    Skill,
                                                 ReadySkills, Rush,     Farewell};
    for (uint32_t seed = 1; seed <= 20; ++seed) {
        Pupil pupil(seed, Pupil::Kind::Follows);
        EXPECT_TRUE(pupil.play()) << pupil.place();
        // Comparing the whole list also catches a lesson that is given twice or out of order.
        EXPECT_EQ(pupil.learned, all) << seed;
        for (const auto& member : pupil.field().data.members) EXPECT_GT(member.hp, 0) << seed;
    }
}

TEST_F(Pupils, WhoFidgetsComesToAnEnd)
{
    for (uint32_t seed = 1; seed <= 40; ++seed) {
        Pupil pupil(seed, Pupil::Kind::Fidgets);
        // A fidgeting pupil may lose or miss lessons; it is only required that the battle does not
        // get stuck. The seed and the place in the message tell where it did.
        EXPECT_TRUE(pupil.play()) << seed << ": " << pupil.place();
    }
}
