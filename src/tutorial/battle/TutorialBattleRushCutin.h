#pragma once

#include "battle/rush/BattleRushCutin.h"

class Guide;

// The first rush of a new player, who is told how it goes, and may try until it is done. It earns nothing.
class TutorialBattleRushCutin final : public BattleRushCutin {
public:
    explicit TutorialBattleRushCutin(BattleField& field);

private:
    void explain(int phase);
    void begin() override;
    bool isEnough(int taps) const override;
    void fail() override;
    void reward() override;

    Guide* m_guide;
};
