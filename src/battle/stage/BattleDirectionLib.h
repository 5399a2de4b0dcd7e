#pragma once

#include "battle/stage/BattleEffectLib.h"

// The signs between the waves: the next one with its number, a boss, and that the stage is clear.
class BattleDirectionLib final : public BattleEffectLib {
public:
    static constexpr const char* NextBattle = "next_battle";
    static constexpr const char* BossPrev = "boss";
    static constexpr const char* BossStart = "boss2";
    static constexpr const char* StageClear = "stage_clear";
    static constexpr const char* StageRepeat = "stage_repeat";

    static RefPtr<BattleDirectionLib> create() { return make<BattleDirectionLib>(); }
    BattleDirectionLib() : BattleEffectLib(Kind::Direction) {}

    void replaceWave(int wave, int count);
};
