#pragma once

#include "battle/rush/BattleRushBaseLib.h"

// She makes gold in a kettle that boils the more the player taps, and fights nobody. The party is healed
// afterwards, and the enemies are weaker.
class BattleRushRedez final : public BattleRushBaseLib {
public:
    BattleRushRedez(const Loan& loan, BattleBGLib& ground);

    void ready(Done done) override;
    void tapInit() override;
    void tapProc(int taps) override;
    void finish(int taps, Done done) override;
    void leave(int taps, _BattleRushDetail::After& after) const override;

private:
    void boil();

    int m_stage = 1;
};
