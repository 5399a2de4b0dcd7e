#pragma once

#include <algorithm>

#include "battle/result/BattleResultScene.h"
#include "engine/Clock.h"
#include "tests/battle/BattleScreen.h"

// A player who comes home on a day of an event. The game begins on a day without one.
class EventGame : public BattleScreen {
protected:
    static constexpr double Hour = 3600, Day = 24 * Hour;
    // From the first day of each.
    static constexpr double Extra = Day, Raid = 8 * Day;

    void comeHomeAfter(double seconds)
    {
        Clock::shift(seconds);
        game.restart();
        game.comeHome();
    }
    // From the choice of a stage on, up to the first blow of the last wave.
    BattleScene* fightThrough()
    {
        game.until("QuestFriendScene");
        game.tap("All/Frame/ListButton.png");
        game.until("QuestPartyScene");
        game.run(0.5);
        game.tap("All/Button/StartOn.png");
        BattleScene* screen = game.until<BattleScene>();
        untilFight(*screen);
        while (!screen->battle().field().isLastWave()) {
            const int32_t wave = screen->battle().field().progress.wave;
            for (int i = 0; i < 60 * 60 && screen->battle().field().progress.wave == wave; ++i) {
                for (auto& enemy : screen->battle().field().enemies()) enemy.hp = std::min(enemy.hp, 1);
                game.tick(1);
            }
            if (screen->battle().field().progress.wave == wave) {
                ADD_FAILURE() << "wave " << wave << " does not end";
                break;
            }
            untilFight(*screen);
        }
        return screen;
    }
    void win(BattleScene& screen)
    {
        for (auto& enemy : screen.battle().field().enemies()) enemy.hp = 1;
        untilCleared(screen);
        game.tap("160,240");
        game.until("BattleResultScene");
    }
    void lose(BattleScene& screen)
    {
        auto& field = screen.battle().field();
        for (int member = 0; member < field.partySize(); ++member) field.hurt(member, 1'000'000);
        game.run(5);
        game.tap("160,240");
        game.answer("No");
    }
    // Past all that the result tells. Says whether this was among it.
    bool leaveResult(const std::string& text = "")
    {
        bool isTold = false;
        for (int i = 0; i < 60 && game.screen<BattleResultScene>(); ++i) {
            isTold = isTold || game.sees(text);
            game.tap("160,200");
            game.run(0.3);
        }
        game.run(3);
        return isTold;
    }
};
