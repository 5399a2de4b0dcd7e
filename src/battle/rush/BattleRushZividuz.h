#pragma once

#include "battle/rush/BattleRushBaseLib.h"

// Bears fly out of her whirlwind. The party strikes harder afterwards.
class BattleRushZividuz final : public BattleRushBaseLib {
public:
    BattleRushZividuz(const Loan& loan, BattleBGLib& ground);

    void ready(Done done) override;
    void tapInit() override;
    void tapProc(int taps) override;
    void finish(int taps, Done done) override;
    void leave(int taps, _BattleRushDetail::After& after) const override;

protected:
    void onEnter() override;
    void onExit() override;

private:
    void addBear(int number, Point target);

    int32_t m_damage;
    // The sound of the whirlwind, 0 when there is none.
    int m_wind = 0;
};
