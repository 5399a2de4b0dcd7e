/*
 * Lays two copies of one picture side by side and slides the layer left by exactly one picture.
 * The second copy then stands where the first began, so the jump back to the start cannot be seen.
 */
#include "ui/BattleBGLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "engine/Director.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Sprite.h"

namespace {

constexpr float MoveSeconds = 2;

}  // namespace

BattleBGLib::BattleBGLib(uint8_t bg_id)
{
    const std::string picture = assetPath(define().DEF_IMG_BATTLE_BG_PATH, bg_id);
    auto* first = addChild(Sprite::create(picture));
    addChild(Sprite::create(picture))->setPosition(first->width(), 0);
    setContentSize({2 * first->width(), first->height()});
    initPosition();
}

void BattleBGLib::initPosition()
{
    setPosition(Director::get().winSize().middle());
}

// With a picture 400 wide the layer is 800, so it moves 400. arrived is called last, with the
// layer back in place.
void BattleBGLib::move(std::function<void()> arrived)
{
    run(Actions::sequence({Actions::moveBy(MoveSeconds, {-width() / 2, 0}),
                           Actions::call(bind(this, &BattleBGLib::initPosition)),
                           Actions::call([arrived = std::move(arrived)](Node*) { arrived(); })}));
}

void BattleBGLib::scroll(float seconds)
{
    run(Actions::forever(Actions::sequence({Actions::call(bind(this, &BattleBGLib::initPosition)),
                                            Actions::moveBy(seconds, {-width() / 2, 0})})));
}
