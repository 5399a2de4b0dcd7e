#pragma once

#include "battle/model/BattleField.h"

// The members' skills: who fires one, whom it needs and what it does, and what a rush leaves behind.
class BattleSkills {
public:
    explicit BattleSkills(BattleField& field) : m_field(field) {}

    // True when the member may begin. The enemies stop what they are doing.
    bool begin(int member);
    // True when it finds whom it needs. Only then the gauge is emptied.
    bool open();
    // The effects begin. False when there is none to wait for.
    bool apply();
    // The same for what the last rush has earned.
    bool applyRush();
    // The light in which all who live are healed.
    void showHealing();
    // They have ended: heals come now, and everybody goes on.
    void finish();

    // Whose skill is under way, or -1.
    int user() const { return m_user; }

private:
    struct Type;
    const Type& type() const;
    int32_t strength() const { return m_field.data.members[m_user].act_skill_num; }
    bool hasTarget() const;
    std::vector<int> targets() const;
    void damage(int enemy);
    void healAll();
    void strengthen(int32_t percent, size_t source);
    void weaken(const std::vector<int>& enemies, int32_t percent, size_t source);

    BattleField& m_field;
    int m_user = -1;
};
