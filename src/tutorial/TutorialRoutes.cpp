#include "tutorial/TutorialRoutes.h"

#include "core/Routes.h"
#include "tutorial/TutorialBattleWaitScene.h"
#include "tutorial/TutorialDownload.h"

void fillTutorialRoutes()
{
    routes().tutorial = [] { return Scene::with(make<TutorialDownload>()); };
    routes().tutorialBattleWait = [] { return Scene::with(make<TutorialBattleWaitScene>()); };
}
