/*
 * Plays a chest from where it drops to its count at the top of the window. start shows the drop,
 * fly carries it up, and the two callbacks mark these two stages.
 */
#include "battle/stage/BattleTreasureLib.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "records/things/TreasureLib.h"

void BattleTreasureLib::start(Point place, int drop, Ended left, std::function<void(int kind)> arrived)
{
    const int kind = TreasureLib::getTreasureId(drop);
    if (kind) replacePicture("Battle/Drop/Treasure/Treasure_99x81.png", fill("All/Treasure/%d.png", kind));
    stopActions();
    setPosition(place);
    Sound::playEffect("SE/Battle/GetTreasure.wav");
    // With kind 0 there is no new picture and no flight, so arrived is never called; left is
    // called all the same.
    BattleEffectLib::start("start", [this, kind, left = std::move(left), arrived = std::move(arrived)] {
        if (kind) fly(kind, arrived);
        if (left) left();
    });
}

void BattleTreasureLib::fly(int kind, std::function<void(int kind)> arrived)
{
    // The x for kinds 1 to 3, so kind 2 flies to 93, 6 below the upper edge.
    constexpr float Places[] = {155, 93, 25};
    repeat("repeat");
    auto arrive = [this, kind, arrived = std::move(arrived)](Node*) {
        BattleEffectLib::start("close");
        if (arrived) arrived(kind);
    };
    const Point target{Places[kind - 1], Director::get().winSize().height - 6};
    run(Actions::sequence({Actions::moveTo(0.25f, target), Actions::call(arrive)}));
}
