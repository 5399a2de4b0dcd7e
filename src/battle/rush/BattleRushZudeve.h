#pragma once

#include "battle/rush/BattleRushBaseLib.h"

// Too fast to be seen, she cuts wherever the player taps. The enemies stand still afterwards.
class BattleRushZudeve final : public BattleRushBaseLib {
public:
    BattleRushZudeve(const Loan& loan, BattleBGLib& ground);

    void ready(Done done) override;
    void tapProc(int taps) override;
    void finish(int taps, Done done) override;
    void leave(int taps, _BattleRushDetail::After& after) const override;

private:
    int32_t m_damage;
    size_t m_flash = 0;
};
