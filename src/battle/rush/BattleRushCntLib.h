#pragma once

#include "battle/stage/BattleEffectLib.h"

// How often the player has tapped in a rush, and then what that has earned.
class BattleRushCntLib final : public BattleEffectLib {
public:
    static RefPtr<BattleRushCntLib> create() { return make<BattleRushCntLib>(); }
    BattleRushCntLib();

    void replaceSlash(int taps);
    // An amount of a DEF_BATTLE_RUSH_REWARD_, and a treasure, 0 for none.
    void replaceReward(int32_t amount, int32_t kind);
    void replaceTreasure(int32_t kind);

    // What was earned, with an amount or a treasure or both. It stays to be read.
    void showResult(bool hasAmount, bool hasTreasure, Ended ended);
};
