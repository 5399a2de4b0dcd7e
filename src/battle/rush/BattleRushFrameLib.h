#pragma once

#include "battle/rush/BattleRushFoot.h"
#include "engine/nodes/Menu.h"

// The bar below a battle: who has the next rush, and how far its gauge is. Full, it becomes the button that
// starts it. It stands by its middle.
class BattleRushFrameLib final : public BattleRushFoot {
public:
    static RefPtr<BattleRushFrameLib> create(int rushChara, int value, int maximum,
                                             std::function<void()> rush)
    {
        return make<BattleRushFrameLib>(rushChara, value, maximum, std::move(rush));
    }
    BattleRushFrameLib(int rushChara, int value, int maximum, std::function<void()> rush);

    // A sealed gauge stands still.
    void update(int value);
    void setSealed(bool isSealed);
    void setEnabled(bool enabled) { m_button->setEnabled(enabled); }

private:
    int m_maximum;
    int m_value = -1;
    bool m_isSealed = false;
    BattleEffectLib *m_full, *m_percent;
    MenuItem* m_button;
};
