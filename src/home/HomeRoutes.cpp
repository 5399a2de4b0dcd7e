#include "home/HomeRoutes.h"

#include "core/Routes.h"
#include "core/StillScene.h"
#include "home/CollaboDownload.h"
#include "home/MenuExtLinkScene.h"
#include "home/MenuPurchaseHistoryScene.h"
#include "home/MenuScene.h"
#include "home/MypageScene.h"
#include "home/ReeviewPopup.h"
#include "ui/Popup.h"
#include "ui/WebScene.h"

void fillHomeRoutes()
{
    routes().home = [] { return Scene::with(make<MypageScene>()); };
    routes().homeAfterLogin = [](const _UserBattleIncentive& reward) {
        return Scene::with(make<MypageScene>(reward));
    };
    routes().menu = [] { return Scene::with(make<MenuScene>()); };
    routes().quit = [](Layer& caller) {
        return popupOver(caller, {.lines = {makeTextLine({{"是否要結束", Black}, {"特斯米爾？", Red}}, 18)},
                                  .yes = [](Popup&) { Director::get().quit(); }});
    };
    routes().review = [](Layer& caller) { return StillScene::over(caller, make<ReeviewPopup>()); };
    routes().info = [](Layer& caller, uint32_t infoId) {
        return StillScene::over(caller, make<WebScene>(WebPages::Info.address(infoId)));
    };
    routes().externalLinks = [] { return Scene::with(make<MenuExtLinkScene>()); };
    routes().collaboration = [](const std::string& picture, uint32_t collaboId) {
        return Scene::with(make<CollaboDownload>(picture, static_cast<int>(collaboId)));
    };
    routes().purchaseHistory = [](Layer& caller) {
        return StillScene::over(caller, make<MenuPurchaseHistoryScene>());
    };
}
