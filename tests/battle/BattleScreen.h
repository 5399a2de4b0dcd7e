/*
 * Brings a game from home into a battle and gives tests the means to steer it. The constructor
 * goes home, fight() opens a stage and waits until blows can fall, and the other helpers work on
 * the screen it returns. The waiting loops count ticks, so a battle that hangs ends the wait
 * instead of blocking the run.
 */
#pragma once

#include <gtest/gtest.h>

#include "battle/BattleScene.h"
#include "core/Routes.h"
#include "records/quest/QuestChoice.h"
#include "tests/Game.h"

// From home into a battle, up to its first blow.
class BattleScreen : public testing::Test {
protected:
    explicit BattleScreen(Game::Draws draws = Game::Draws::Nothing) : game(draws) { game.comeHome(); }

    BattleScene* fight(uint32_t stage = 1, uint32_t helper = 900001)
    {
        Director::get().replaceAll(routes().battle({.stage_id = stage, .helper_id = helper, .party_id = 1}));
        BattleScene* screen = game.until<BattleScene>();
        untilFight(*screen);
        return screen;
    }

    static int8_t row(BattleScene& screen, int member)
    {
        return screen.battle().field().data.members[member].position;
    }
    static Point middle(BattleScene& screen, int member)
    {
        const BattleCharaLib& node = screen.member(member);
        return node.position() + Point{node.width() / 2, node.height() * 0.4f};
    }
    // The fight goes on for as long as a test needs.
    static void harden(BattleScene& screen)
    {
        // This reaches the enemies of the moment, so a test that goes on to another wave calls it
        // again there.
        for (auto& enemy : screen.battle().field().enemies()) enemy.hp = enemy.hp_max = 1'000'000'000;
    }
    void skipStory()
    {
        if (game.sees("Adv/SkipButton.png")) game.tap("Adv/SkipButton.png");
    }
    void untilFight(BattleScene& screen)
    {
        // A story can come up at any tick before the fight, so each tick looks for its skip
        // button. After 1800 ticks the check below fails.
        for (int i = 0; i < 60 * 30 && screen.battle().step() != Battle::Step::Fight; ++i) {
            game.tick(1);
            skipStory();
        }
        EXPECT_EQ(screen.battle().step(), Battle::Step::Fight);
    }
    // To the sign after the last enemy.
    void untilCleared(BattleScene& screen)
    {
        // Gives up after 7200 ticks without a failure of its own; the caller's next checks have to
        // notice.
        for (int i = 0; i < 60 * 120 && screen.battle().awaited() != Awaited::Tap; ++i) {
            game.tick(1);
            skipStory();
        }
    }
    // A positive way leads to the front row, a negative one to the back.
    void flick(BattleScene& screen, int member, float way)
    {
        const Point from = middle(screen, member);
        game.drag(from, from + Point{way, 0}, 0.1);
        game.tick(2);
    }

    Game game;
};
