#pragma once

#include "battle/model/Battle.h"

// What a new player learns in the first battle, one thing after another: when each lesson comes, what the
// player has to do then, and what may be done since. It ticks the battle, which waits during a lesson.
//
// The guide speaks first. From ask() on, the lesson waits for the gesture that it is about; one that has
// become impossible counts as made.
class BattleLessons {
public:
    // As the guide's words are numbered.
    enum class Lesson : uint8_t {
        None = 0,
        // The fourth member steps forward, and the fifth back once it is wounded.
        StepForward = 1,
        StepBack = 2,
        // Who rests is healed.
        Rest = 3,
        // The fourth uses its skill. Later all see when theirs are ready.
        Skill = 4,
        ReadySkills = 5,
        Rush = 6,
        Farewell = 9
    };
    static constexpr int Fourth = 3, Fifth = 4;

    explicit BattleLessons(Battle& battle);

    void tick();
    // The latest one, which may be over.
    Lesson lesson() const { return m_lesson; }
    bool isTeaching() const { return m_isTeaching; }
    void ask() { m_isAsked = m_isTeaching; }

    void touch(int member, Gesture gesture);
    // Anywhere on the screen.
    void tap();
    void startRush();

private:
    Lesson due() const;
    Lesson dueInFirstWave() const;
    void teach(Lesson lesson);
    bool isPossible() const;
    void obey(int member, Gesture gesture);
    void finish();

    Battle& m_battle;
    BattleField& m_field;
    Lesson m_lesson = Lesson::None;
    bool m_isTeaching = false, m_isAsked = false;
    // How often the fifth member was healed in the back row, and since when it waits for the next time.
    int m_heals = 0;
    int32_t m_healTime = 0;
};
