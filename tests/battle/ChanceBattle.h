/*
 * Builds a random battle from a seed and plays it with random touches until it ends or twenty
 * minutes are over. The constructor sets how long things take and what a rush does, then make
 * draws the waves, skills and ranges. All draws come from the one generator fixed there, so a seed
 * that fails can be played again, and a draw added anywhere changes what follows it.
 */
#pragma once

#include <string>

#include "battle/MadeBattle.h"

// A battle that is left to chance: who fights and how, how long everything takes, what fingers do to the
// members, and what the rushes bring.
class ChanceBattle {
public:
    explicit ChanceBattle(uint32_t seed) : m_isLame(seed % 20 == 0)
    {
        // Has to come before make and before any length is drawn, or the battle would depend on
        // what ran earlier.
        Random::fix(seed);
        m_puppets.length = [isLame = m_isLame] {
            // A length of -1 never ends. One in eight is such in a lame battle; otherwise it is 0
            // to 89 frames, and 0 is a case worth having.
            return isLame && Random::below(8) == 0 ? -1 : Random::below(90);
        };
        m_puppets.rush = [](Battle& battle) {
            _BattleRushDetail& rush = battle.field().data.rush;
            rush.after = {Random::below(16), 0.3f, 30, 30, Random::below(4) > 0};
            // One rush in four does not finish, and then it harms nobody.
            for (auto& enemy : battle.field().enemies())
                if (rush.after.isFinished) enemy.hp -= Random::below(1500);
        };
        m_battle = std::make_unique<Battle>(make(), m_puppets);
    }

    // Now and then something never ends by itself, and is reported.
    bool isLame() const { return m_isLame; }

    // True when it has an end, whoever wins, within twenty minutes.
    bool play()
    {
        for (int frame = 0; frame < 60 * 60 * 20; ++frame) {
            // A beaten party that is asked for a tap counts as an end, since nobody here revives
            // it.
            if (m_puppets.isOver || (m_battle->awaited() == Awaited::Tap && m_battle->field().isBeaten()))
                return true;
            if (Random::below(20) == 0)
                m_battle->touch(Random::below(5), static_cast<Gesture>(Random::below(4)));
            // Started as soon as the gauge is full; if the battle refuses, the next frame tries
            // again.
            if (m_battle->field().progress.rushGauge >= define().DEF_BATTLE_RUSH_GAUGE_MAX)
                m_battle->startRush();
            m_battle->tick();
            m_puppets.play(*m_battle);
        }
        return false;
    }

    // For the message of a failed test: where the battle stood still and what it was waiting for.
    std::string place() const
    {
        return "step " + std::to_string(static_cast<int>(m_battle->step())) + ", awaits " +
               std::to_string(static_cast<int>(m_battle->awaited()));
    }

private:
    static BattleData make()
    {
        BattleData data = Made::battle(1 + Random::below(3), 1 + Random::below(3));
        data.itemDropRates = {{1, 400}, {2, 400}};
        // The last numbers are shares of a thousand, 250 for each of the four kinds.
        data.itemRates.assign(2, {{1, 300, 250}, {2, 30, 250}, {3, 50, 250}, {4, 300, 250}});
        data.enemySkills = {{1, {.enemy_skill_id = 1, .kind = 1, .range_flg = 1, .frame = 200}},
                            {2,
                             {.enemy_skill_id = 2,
                              .kind = 2,
                              .range_flg = 1,
                              .frame = 200,
                              .interval_frame = 40,
                              .damage = 50}}};
        // Ten random bits, two for each of five members, so a range may also strike nobody.
        for (int id = 1; id < 4; ++id) data.ranges[id] = {id, 150, Random::below(1024), Random::below(40)};
        for (size_t i = 0; i < 5; ++i) data.actSkills[i].type = 1 + Random::below(9);
        for (auto& wave : data.waves)
            for (auto& enemy : wave) {
                enemy.at = Random::between(50, 1500);
                enemy.position = static_cast<int8_t>(Random::between(1, 2));
                enemy.enemy_range_id = {1, 2, 3, 4};
                enemy.enemy_range_rate = {250, 250, 250, 250};
                enemy.enemy_skill_id = {1, 2};
                enemy.enemy_skill_rate = {300, 300};
            }
        data.waves.back()[0].type = static_cast<int8_t>(Random::below(7));
        return data;
    }

    bool m_isLame;
    // Declared before m_battle, so it is built first and destroyed last: the battle uses it all
    // its life.
    Puppets m_puppets;
    std::unique_ptr<Battle> m_battle;
};
