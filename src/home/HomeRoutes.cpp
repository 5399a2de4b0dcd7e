#include "home/HomeRoutes.h"

#include "core/Routes.h"
#include "core/StillScene.h"
#include "home/MenuPurchaseHistoryScene.h"
#include "home/MenuScene.h"

void fillHomeRoutes()
{
    routes().menu = [] { return Scene::with(make<MenuScene>()); };
    routes().purchaseHistory = [](Layer& caller) {
        return StillScene::over(caller, make<MenuPurchaseHistoryScene>());
    };
}
