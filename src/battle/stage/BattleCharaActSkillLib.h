#pragma once

#include "battle/stage/BattleEffectLib.h"

// What an active skill looks and sounds like, on a member or an enemy.
class BattleCharaActSkillLib final : public BattleEffectLib {
public:
    static RefPtr<BattleCharaActSkillLib> create() { return make<BattleCharaActSkillLib>(); }
    BattleCharaActSkillLib() : BattleEffectLib(Kind::ActSkill) {}

    // By the skill's type. Those that strike look like the attribute; where there is nothing to be seen, it
    // has ended at once.
    void start(int32_t type, int8_t attribute, Ended ended = {});
    // An attack remains changed: it glows on, once the effect under way has ended.
    void remain(bool isUp);
    void stop() override;

protected:
    void onExit() override { silence(); }

private:
    void silence();

    // That of a heal or a stop rings out.
    int m_sound = 0;
};
