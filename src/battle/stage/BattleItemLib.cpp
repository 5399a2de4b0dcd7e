/*
 * Shows items on the field and what becomes of them once taken. Both classes choose their pictures
 * from the kinds given, set their place and then play named sections of BattleEffectLib, where the
 * end of one section starts the next.
 */
#include "battle/stage/BattleItemLib.h"

#include "core/DefineLib.h"
#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/nodes/Action.h"

void BattleItemTreasureLib::appear(Point place, int dropKind)
{
    replacePicture("Battle/Item/ItemTreasure/ItemTreasure_99x81.png",
                   fill("Battle/Item/ItemTreasure/Treasure/%d.png", dropKind));
    setPosition(place);
}

void BattleItemTreasureLib::start(Point place, int dropKind)
{
    appear(place, dropKind);
    Sound::playEffect("SE/Battle/GetTreasure.wav");
    // The loop begins only when the fall has ended; repeat enters it at once, without the sound.
    BattleEffectLib::start("start", [this] { BattleEffectLib::repeat("repeat"); });
}

void BattleItemTreasureLib::repeat(Point place, int dropKind)
{
    appear(place, dropKind);
    BattleEffectLib::repeat("repeat");
}

void BattleItemEffectLib::start(Point place, int dropKind, int itemKind, bool isHarmful, Ended ended)
{
    static constexpr Point RushGauge{45, 53};
    replacePicture("Battle/Item/ItemEffect/ItemEffect_61x60.png",
                   fill("Battle/Item/ItemEffect/Icon/%d.png", isHarmful ? -1 : itemKind));
    // Ends a flight left from an earlier use, which would otherwise go on moving this node away
    // from its new place.
    stopActions();
    setPosition(place);
    const std::string size = dropKind == define().DEF_BATTLE_ITEM_DROP_KIND_GAMBLING ? "_l" : "";
    if (isHarmful || itemKind != define().DEF_BATTLE_ITEM_KIND_RUSH)
        return BattleEffectLib::start("start" + size, std::move(ended));

    auto arrive = [this, size, ended = std::move(ended)](Node*) {
        BattleEffectLib::start("close_rush" + size, ended);
    };
    // Loops while it flies for a quarter of a second, then closes at the gauge. Only the end of
    // the closing section calls ended.
    BattleEffectLib::start("start_rush" + size, [this, size, arrive = std::move(arrive)] {
        repeat("repeat_rush" + size);
        run(Actions::sequence({Actions::moveTo(0.25f, RushGauge), Actions::call(arrive)}));
    });
}
