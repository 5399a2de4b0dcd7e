#pragma once

#include "engine/nodes/ProgressBar.h"
#include "ui/NumberCntLib.h"

// The time that is left of a battle, in frames. It stands by its centre.
class BattleTimeLib final : public Node {
public:
    static RefPtr<BattleTimeLib> create(int32_t maximum) { return make<BattleTimeLib>(maximum); }
    explicit BattleTimeLib(int32_t maximum);

    void update(int32_t left);

private:
    int32_t m_maximum;
    ProgressBar* m_bar;
    NumberCntLib* m_number;
};
