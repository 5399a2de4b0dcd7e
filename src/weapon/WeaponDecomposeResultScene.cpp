/*
 * Puts the drops into chests on a result frame a quarter of a second after the screen was made,
 * and then waits for a tap. Touches are turned on only at the end of showDrops, so the screen
 * can't be left before the chests are there.
 */
#include "weapon/WeaponDecomposeResultScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/KeypadLayer.h"
#include "core/Sound.h"
#include "engine/Director.h"
#include "ui/MainMusic.h"
#include "ui/Place.h"
#include "ui/results/ResultFrame.h"
#include "ui/results/TreasureGrid.h"
#include "ui/TapSign.h"
#include "weapon/WeaponDecompose.h"

WeaponDecomposeResultScene::WeaponDecomposeResultScene(std::vector<_DropItemData> drops)
    : m_drops(std::move(drops))
{
    KeypadLayer::addCallbackFuncNull(this);
    addChild(Sprite::create("All/BG/Brown.png"))->setPosition(contentSize().middle());
    Sound::playBGM("BGM/Reward/Result.m4a", true);
    once(&WeaponDecomposeResultScene::showDrops, 0.25f);
}

void WeaponDecomposeResultScene::showDrops()
{
    auto* frame = placeMiddle(*this, ResultFrame::create(0, "Vantrel/frame_616x860.png"),
                              contentSize().middle() - Point{0, 16});
    frame->addGuide("拆解出的物品再拿去鍊\n更強的武器吧！");
    std::vector<TreasureGrid::Chest> chests;
    // Each drop becomes a reward with a count of 1. The rarity is raised to at least 1, so a drop
    // with rare_id 0 is shown as 1.
    for (const _DropItemData& drop : m_drops)
        chests.push_back({{static_cast<int8_t>(drop.kind), static_cast<uint32_t>(drop.pri_id), 1,
                           static_cast<int8_t>(drop.attr_id), static_cast<int8_t>(drop.tribe_id),
                           static_cast<int8_t>(std::max(drop.rare_id, 1))},
                          drop.new_flg != 0});
    frame->addChests("All/Reward/DropRewardLabel.png", chests, define().DEF_REWARD_EXPLORE_DROP_MAX);
    Sound::playEffect("SE/Reward/OpenRare.wav");
    setTouchEnabled(true);
    addTapSign(*this)->setVisible(true);
}

void WeaponDecomposeResultScene::touchBegan(const Touch&)
{
    // Turned off first, so that a second tap does not replace the scene again. The main music has
    // to be started here because the constructor put the result's in its place.
    setTouchEnabled(false);
    Sound::playEffect("SE/All/ContentSelect.wav");
    Sound::playEffect("SE/All/MenuSelect.wav");
    playMainMusic();
    Director::get().replace(WeaponReworkScene::scene(weaponDecompose));
}
