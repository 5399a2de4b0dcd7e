#pragma once

#include "battle/rush/BattleRushFoot.h"

// The bar below a rush: who plays it, and the time that is left.
class BattleRushUseFrameLib final : public BattleRushFoot {
public:
    static RefPtr<BattleRushUseFrameLib> create(int rushChara)
    {
        return make<BattleRushUseFrameLib>(rushChara);
    }
    explicit BattleRushUseFrameLib(int rushChara);

    // In per cent.
    void update(float left) { m_bar->setPercent(left); }
    void readyMode();
    // The face beats time.
    void tapMode();
    void resultMode();
    void pauseFaceAnim() { m_face->pause(); }
    void resumeFaceAnim() { m_face->resume(); }

private:
    BattleEffectLib* m_full;
};
