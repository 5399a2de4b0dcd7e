#pragma once

#include "engine/nodes/ProgressBar.h"

// How far a member's active skill is. A full gauge blinks.
class BattleSkillGaugeLib final : public Node {
public:
    static RefPtr<BattleSkillGaugeLib> create() { return make<BattleSkillGaugeLib>(); }
    BattleSkillGaugeLib();

    void update(int32_t value, int32_t maximum);

private:
    ProgressBar* m_bar;
    Sprite* m_full;
};
