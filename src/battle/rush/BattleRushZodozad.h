#pragma once

#include "battle/rush/BattleRushBaseLib.h"

// She sleeps until enough dolls have fallen on her. Then she heals the party or strikes the enemies eight
// times; with too few taps she sleeps on.
class BattleRushZodozad final : public BattleRushBaseLib {
public:
    BattleRushZodozad(const Loan& loan, BattleBGLib& ground);

    void ready(Done done) override;
    void tapProc(int taps) override;
    bool isEnough(int taps) const override { return taps >= m_goal; }
    void finish(int taps, Done done) override;
    void leave(int taps, _BattleRushDetail::After& after) const override;

    // What the eight blows do, all together as much as this.
    static std::array<int32_t, 8> blows(int64_t total);

private:
    void attack(const Done& done);
    void pose(const Done& done);
    void wake(const Done& done);

    bool m_heals;
    int32_t m_goal;
};
