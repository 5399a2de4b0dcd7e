/*
 * Shows a tip over a red picture and goes on by itself: 0.75 seconds after it has been built it
 * fades to the tutorial's battle, which takes half a second more.
 */
#include "tutorial/TutorialBattleWaitScene.h"

#include "core/Routes.h"
#include "engine/Director.h"
#include "engine/nodes/Sprite.h"
#include "tutorial/TutorialLib.h"
#include "ui/Place.h"
#include "ui/requests/TipsLib.h"

TutorialBattleWaitScene::TutorialBattleWaitScene()
{
    constexpr int HowToFight = 22;
    placeMiddle(*this, Sprite::create("All/BG/Red.png"), contentSize().middle());
    placeMiddle(*this, TipsLib::create(HowToFight), contentSize().middle());
    once(&TutorialBattleWaitScene::nextScene, TutorialLib::_SCHEDULE_DELAY);
}

void TutorialBattleWaitScene::nextScene()
{
    Director::get().fadeTo(routes().tutorialBattle(), TutorialLib::_FADE_TIME);
}
