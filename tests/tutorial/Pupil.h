/*
 * Runs a battle and its lessons frame by frame without a scene, with puppets in place of the
 * animations. In each frame play() moves the lessons, then the puppets, and then lets the pupil
 * act. It notes each lesson as it begins, so a test can compare the order afterwards. One object
 * is good for one battle, because play() does not set the battle or the lists back.
 */
#pragma once

#include "tests/battle/Puppets.h"
#include "tutorial/battle/BattleLessons.h"
#include "tutorial/battle/TutorialBattleLib.h"

// A new player's first battle, which nobody sees. The pupil only does what the hand shows, or taps and flicks
// at random.
class Pupil {
public:
    enum class Kind { Follows, Fidgets };
    using Lesson = BattleLessons::Lesson;

    // The fixed seed makes the pupil's choices repeatable, so a seed named in a failed test can be
    // played again.
    Pupil(uint32_t seed, Kind kind) : m_kind(kind)
    {
        Random::fix(seed);
        m_puppets.length = [] { return Random::between(15, 50); };
        m_puppets.rush = [](Battle& battle) {
            auto& enemies = battle.field().enemies();
            // Whole numbers lose the remainder: with hp_max 1234 the damage is 1230, and an unhurt
            // enemy keeps 4. The first enemy's value is used for all of them.
            const int32_t damage = enemies.front().hp_max / 10 * 10;
            for (auto& enemy : enemies) enemy.hp = std::max(0, enemy.hp - damage);
            battle.field().data.rush.after.isFinished = true;
        };
    }

    // True when it comes to its last words, or back to the title, within ten minutes.
    bool play()
    {
        for (m_frames = 0; m_frames < 60 * 60 * 10; ++m_frames) {
            if (m_lessons.lesson() == Lesson::Farewell || isBeaten()) return true;
            // Taken before the tick, so that a lesson is recorded once, in the frame in which it
            // begins.
            const bool wasTeaching = m_lessons.isTeaching();
            m_lessons.tick();
            m_puppets.play(m_battle);
            if (m_lessons.isTeaching() && !wasTeaching) {
                learned.push_back(m_lessons.lesson());
                times.push_back(m_frames / 60);
                m_reading = m_kind == Kind::Follows ? 240 : Random::below(300);
            }
            // The count goes on below zero after ask(). From 240 it reaches 0 after four seconds,
            // and follow() acts when it has fallen to -30, about half a second later.
            if (m_lessons.isTeaching() && m_reading-- == 0) m_lessons.ask();
            m_kind == Kind::Follows ? follow() : fidget();
        }
        return false;
    }

    // A lost battle waits for a tap, and play() takes that as an end as well.
    bool isBeaten() const { return m_battle.awaited() == Awaited::Tap; }
    const BattleField& field() const { return m_battle.field(); }
    int frames() const { return m_frames; }
    std::string place() const
    {
        return "lesson " + std::to_string(static_cast<int>(m_lessons.lesson())) + ", step " +
               std::to_string(static_cast<int>(m_battle.step()));
    }

    std::vector<Lesson> learned;
    // In seconds.
    std::vector<int> times;

private:
    void follow()
    {
        if (!m_lessons.isTeaching() || m_reading > -30) return;
        switch (m_lessons.lesson()) {
            case Lesson::StepForward:
                return m_lessons.touch(BattleLessons::Fourth, Gesture::FlickForward);
            case Lesson::StepBack:
                return m_lessons.touch(BattleLessons::Fifth, Gesture::FlickBack);
            case Lesson::Skill:
                return m_lessons.touch(BattleLessons::Fourth, Gesture::DoubleTap);
            case Lesson::Rush:
                return m_lessons.startRush();
            // The lessons without a gesture of their own, such as Rest, end with a plain tap.
            default:
                return m_lessons.tap();
        }
    }
    void fidget()
    {
        // Nineteen frames out of twenty pass without a touch, which leaves about three tries a
        // second. They come whether a lesson is open or not.
        if (Random::below(20)) return;
        m_lessons.touch(Random::below(5), static_cast<Gesture>(Random::below(4)));
        if (Random::below(4) == 0) m_lessons.tap();
        if (Random::below(4) == 0) m_lessons.startRush();
    }

    Kind m_kind;
    // The order of these three matters: the battle is built with the puppets and the lessons with
    // the battle, and members are built in the order of their declaration.
    Puppets m_puppets;
    Battle m_battle{TutorialBattleLib::readData(), m_puppets};
    BattleLessons m_lessons{m_battle};
    int m_reading = 0;
    int m_frames = 0;
};
