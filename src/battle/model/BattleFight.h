#pragma once

#include "battle/model/BattleBonuses.h"
#include "battle/model/BattleItems.h"
#include "battle/model/BattleSkills.h"

// One frame of the fight after another: who strikes, who is struck, who changes rows, who heals.
class BattleFight {
public:
    BattleFight(BattleField& field, BattleBonuses& bonuses, BattleItems& items, BattleSkills& skills)
        : m_field(field), m_bonuses(bonuses), m_items(items), m_skills(skills)
    {
    }

    enum class Outcome { GoesOn, Skill, Lost, WaveWon };
    // The time limit runs faster at a higher speed.
    Outcome tick(float speed);

    // The blow of an enemy lands.
    void enemyHits(int enemy);
    void memberDone(int member, Pose pose);
    void enemyDone(int enemy, Pose pose);
    void warningEnded(int enemy);

private:
    void tickEnemy(int enemy, bool isFrontEmpty);
    void decide(int enemy);
    bool prepareRange(int enemy);
    void strike(int enemy, Pose pose, EnemyMotion motion);
    void tickMember(int member);
    void tickStates(int member);
    void tickFront(int member, Gesture gesture);
    void tickBack(int member, Gesture gesture);
    void attack(int member);
    void tickRush();
    std::vector<int32_t> damages(const _BattleEnemyData& enemy, int32_t attack) const;

    BattleField& m_field;
    BattleBonuses& m_bonuses;
    BattleItems& m_items;
    BattleSkills& m_skills;
    // Members who stand in the front, in this frame.
    int m_front = 0;
    Outcome m_outcome = Outcome::GoesOn;
};
