#pragma once

#include "battle/model/BattleField.h"

// What makes the members stronger or weaker than they are: abilities and passive skills, once for the whole
// battle, and the field effect of each wave.
class BattleBonuses {
public:
    explicit BattleBonuses(BattleField& field) : m_field(field) {}

    // All at once, so that a save has all of them or none.
    void addSkills();
    // True when a passive skill that is new glows.
    bool showPassives();

    // The effect of this wave comes into force, and what the one before has changed is taken back. The new
    // one changes the members when it is announced.
    void chooseEffect();
    void applyEffect();
    // Its changes go as soon as a wave with another effect counts, so that a save never holds those of both.
    void endEffect();
    // For a battle that was interrupted. The members have its changes already if it had been announced; if
    // not, they get them now, unless the opening is still to come.
    void resumeEffect(bool isOpened);
    // Heals and wounds that it brings from time to time.
    void tick(int member);

private:
    struct Passive {
        int32_t type;
        int32_t num;
    };
    std::vector<Passive> passivesOf(int member) const;
    void add(int member, const BattleLib::Bonus& bonus);
    void takeBack();
    bool hasChangedMembers() const;

    BattleField& m_field;
    struct Waits {
        int heal = 0;
        int damage = 0;
    };
    std::vector<Waits> m_waits;
    // Whose passive skills have been added in this opening.
    std::vector<bool> m_glows;
};
