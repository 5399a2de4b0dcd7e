#pragma once

#include "engine/nodes/Sprite.h"

// Which wave it is, and how many there are. It stands by its centre.
class BattleWaveLib final : public Node {
public:
    static RefPtr<BattleWaveLib> create(int wave, int count) { return make<BattleWaveLib>(wave, count); }
    BattleWaveLib(int wave, int count);

    void update(int wave);

private:
    int m_count;
};
