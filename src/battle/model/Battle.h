#pragma once

#include "battle/model/BattleFight.h"

// The party with its weapons, in two rows, as a battle begins.
BattleData prepared(BattleData data);

// A whole battle: from the story before it over its waves to the end, without anything to be seen. It ticks
// once a frame; its view plays what it says, and tells it what has ended.
class Battle {
public:
    enum class Step : int8_t {
        // For what awaited() names.
        Wait,
        OpeningStory,
        Arrival,
        Assist,
        Skills,
        Passives,
        BigEnemy,
        FieldEffect,
        Start,
        Fight,
        Cutin,
        Effect,
        WaveWon,
        Walk,
        Clear,
        Lost,
        BossStory,
        BossStart,
        EndingStory,
        Friendship,
        Return,
        AfterRush,
        Over
    };

    // A battle from its beginning.
    Battle(BattleData data, BattleView& view);
    // One that was interrupted. A revival that was paid for lets all members stand up.
    Battle(BattleData data, BattleProgress progress, bool isRevived, BattleView& view);

    void tick(float speed = 1);
    // While it is held nobody begins anything new, but blows under way still land.
    void hold(bool held) { m_isHeld = held; }

    void ended(Awaited what);
    void memberDone(int member, Pose pose);
    void enemyDone(int enemy, Pose pose);
    void enemyHits(int enemy) { m_fight.enemyHits(enemy); }
    void warningEnded(int enemy) { m_fight.warningEnded(enemy); }
    void treasureLeft(int enemy) { m_field.enemyDown[enemy] = true; }
    void itemArrived() { m_items.use(); }

    // A member who cannot obey yet does so as soon as possible.
    void touch(int member, Gesture gesture)
    {
        if (gesture != Gesture::None) m_field.gestures[member] = gesture;
    }
    // After the sign that the stage is clear.
    void tap();
    // The rush begins when its gauge is full, and has ended when the battle runs again.
    bool startRush();
    void rushHasEnded();
    // After a lost battle: how often the party may still stand up (-1 for ever), and that it does.
    int revivalsLeft(int used) const;
    void revive();

    Step step() const { return m_step; }
    Awaited awaited() const { return m_awaited; }
    bool isTimeOver() const { return m_field.data.time.max > 0 && m_field.data.time.now <= 0; }
    // Whose skill is under way, or -1.
    int skillUser() const { return m_skills.user(); }
    BattleField& field() { return m_field; }
    const BattleField& field() const { return m_field; }

private:
    void go(Step step) { m_step = step; }
    void wait(Awaited what);
    void watch();
    void take();
    void fight(float speed);
    void beginWave();
    void announce();
    void tell(size_t story, Step then);
    Step afterOpening() const;
    bool isBossUntouched() const;
    void poseParty(Pose pose);
    void standUp();

    BattleField m_field;
    BattleBonuses m_bonuses{m_field};
    BattleItems m_items{m_field};
    BattleSkills m_skills{m_field};
    BattleFight m_fight{m_field, m_bonuses, m_items, m_skills};
    Step m_step = Step::OpeningStory;
    Awaited m_awaited = Awaited::Nothing;
    // Frames that the battle has waited.
    int m_waited = 0;
    bool m_isHeld = false;
};
