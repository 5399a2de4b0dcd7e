#pragma once

#include "battle/model/BattleField.h"

// The item that may lie behind a member after its blows. Who steps back to it takes it, for better or worse.
class BattleItems {
public:
    explicit BattleItems(BattleField& field) : m_field(field) {}

    // After a blow of this member.
    void drop(int member);
    // It lies there for a while.
    void age();
    bool liesBehind(int member) const;
    void take(int member);
    // Its effect has reached the member.
    void use();

private:
    void harm(int member, int32_t kind);
    void help(int member, const _BattleItemRateData& item);
    void changeAttack(int member, int32_t percent, int32_t frames);

    BattleField& m_field;
};
