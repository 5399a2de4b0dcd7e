/*
 * Fills the tutorial's entries in the shared routes with functions that build a new scene at each
 * call. Screens open one another through these entries without including each other's headers, so
 * this has to run before the first of them is used.
 */
#include "tutorial/TutorialRoutes.h"

#include "core/Routes.h"
#include "tutorial/battle/TutorialBattleScene.h"
#include "tutorial/TutorialAdvScene.h"
#include "tutorial/TutorialBattleWaitScene.h"
#include "tutorial/TutorialDownload.h"
#include "tutorial/TutorialGachaScene.h"
#include "tutorial/TutorialMypageScene.h"

void fillTutorialRoutes()
{
    routes().tutorial = [] { return Scene::with(make<TutorialDownload>()); };
    routes().tutorialBattleWait = [] { return Scene::with(make<TutorialBattleWaitScene>()); };
    routes().tutorialBattle = [] { return Scene::with(make<TutorialBattleScene>()); };
    routes().tutorialStory = [](int step) { return Scene::with(make<TutorialAdvScene>(step)); };
    routes().tutorialGacha = [] { return Scene::with(make<TutorialGachaScene>()); };
    routes().tutorialMypage = [] { return Scene::with(make<TutorialMypageScene>()); };
}
