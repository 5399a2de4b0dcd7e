/*
 * Fills the shared table of routes with functions that build the startup scenes, so that other
 * code can reach them through routes() without knowing their classes. It has to run before any of
 * these routes is called. Each call builds a fresh scene.
 */
#include "startup/StartupRoutes.h"

#include "core/Routes.h"
#include "startup/InitScene2.h"
#include "startup/LoginDownload.h"
#include "startup/MainteScene.h"
#include "startup/RegistSetNameScene.h"
#include "startup/TitleScene.h"
#include "startup/VersionCheckPopup.h"

void fillStartupRoutes()
{
    Routes& all = routes();
    all.start = [] { return Scene::with(make<InitScene2>()); };
    all.title = [] { return Scene::with(make<TitleScene>()); };
    all.login = [] { return Scene::with(make<LoginDownload>()); };
    all.nameRegistration = [] { return Scene::with(make<RegistSetNameScene>()); };
    all.maintenance = [] { return Scene::with(make<MainteScene>()); };
    all.newVersion = [](Layer& caller) { return StillScene::over(caller, make<VersionCheckPopup>()); };
    all.battleReturnLogin = [] { return Scene::with(make<LoginDownload>(true)); };
}
