#pragma once

#include "battle/BattlePaths.h"
#include "records/battle/BattleData.h"

// The moment before a skill, over the battle that holds its breath. It leaves by itself.
//
//     StillScene::push<BattleActCutin>(*this, member, skill);
class BattleActCutin final : public Layer {
public:
    BattleActCutin(const _BattleCharaData& member, const _BattleActSkillData& skill,
                   const BattlePaths& paths = BattlePaths::Downloaded);

private:
    void speak();

    std::string m_voice;
};
