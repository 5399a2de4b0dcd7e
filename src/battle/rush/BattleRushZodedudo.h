#pragma once

#include "battle/rush/BattleRushBaseLib.h"

// She sends a wave along each of three lines with every slash.
class BattleRushZodedudo final : public BattleRushBaseLib {
public:
    // A new player's first rush has places and blows of its own.
    struct Setting {
        // How high she stands, and how far above her the enemies' line is.
        float height = 0.45f;
        float lift = 70;
        // How far the waves along a line spread.
        float spread = 19;
        // Of a slash; below 0 it follows from the members.
        int32_t damage = -1;
    };
    BattleRushZodedudo(const Loan& loan, BattleBGLib& ground, const Setting& setting);
    BattleRushZodedudo(const Loan& loan, BattleBGLib& ground) : BattleRushZodedudo(loan, ground, Setting()) {}

    void ready(Done done) override;
    void tapProc(int taps) override;
    void finish(int taps, Done done) override;

private:
    void win(const Done& done);
    void finishBlow();

    float m_spread;
    int32_t m_damage;
    int m_slash = 0;
};
