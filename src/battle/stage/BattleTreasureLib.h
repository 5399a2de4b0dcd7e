#pragma once

#include "battle/stage/BattleEffectLib.h"

// The chest that an enemy leaves. It flies to its kind in the header, and closes there.
class BattleTreasureLib final : public BattleEffectLib {
public:
    static RefPtr<BattleTreasureLib> create() { return make<BattleTreasureLib>(); }
    BattleTreasureLib() : BattleEffectLib(Kind::Treasure) {}

    // Says when it is on its way, and which kind of chest has arrived.
    void start(Point place, int drop, Ended left = {}, std::function<void(int kind)> arrived = {});

private:
    void fly(int kind, std::function<void(int kind)> arrived);
};
