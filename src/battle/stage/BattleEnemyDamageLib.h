#pragma once

#include "battle/stage/BattleEffectLib.h"
#include "records/battle/BattleFormulas.h"

// The damage that an enemy takes, in digits that tell how well the blow suits it.
class BattleEnemyDamageLib final : public BattleEffectLib {
public:
    static RefPtr<BattleEnemyDamageLib> create() { return make<BattleEnemyDamageLib>(); }
    BattleEnemyDamageLib() : BattleEffectLib(Kind::EnemyDamage) {}

    // Of a skill it is larger, and stays.
    void start(int32_t damage, BattleLib::DamageType type, bool isSkill = false);
};
