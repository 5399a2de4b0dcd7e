#pragma once

#include "battle/stage/BattleEffectLib.h"

// An item that lies on the field until somebody takes it.
class BattleItemTreasureLib final : public BattleEffectLib {
public:
    static RefPtr<BattleItemTreasureLib> create() { return make<BattleItemTreasureLib>(); }
    BattleItemTreasureLib() : BattleEffectLib(Kind::ItemTreasure) {}

    // A DEF_BATTLE_ITEM_DROP_KIND_ value. It falls, or lies there already.
    void start(Point place, int dropKind);
    void repeat(Point place, int dropKind);

private:
    void appear(Point place, int dropKind);
};

// What was taken. What fills the rush gauge flies there.
class BattleItemEffectLib final : public BattleEffectLib {
public:
    static RefPtr<BattleItemEffectLib> create() { return make<BattleItemEffectLib>(); }
    BattleItemEffectLib() : BattleEffectLib(Kind::ItemEffect) {}

    void start(Point place, int dropKind, int itemKind, bool isHarmful, Ended ended);
};
