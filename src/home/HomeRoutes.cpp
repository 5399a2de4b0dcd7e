/*
 * Fills in the home screen's share of the common routes, so that other screens can open these
 * without knowing their classes. Some routes return a new scene for the caller to change to, while
 * others take the calling layer and put something over it. fillHomeRoutes() has to run before any
 * route set here is used.
 */
#include "home/HomeRoutes.h"

#include "core/Routes.h"
#include "core/StillScene.h"
#include "core/UserLib.h"
#include "home/CollaboScene.h"
#include "home/MenuExtLinkScene.h"
#include "home/MenuPurchaseHistoryScene.h"
#include "home/MenuScene.h"
#include "home/MypageScene.h"
#include "home/ReeviewPopup.h"
#include "ui/EventScreens.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/web/WebScene.h"

void fillHomeRoutes()
{
    // Only the function is stored: the scene is built anew at each call, not while the routes are
    // filled.
    routes().home = [] { return Scene::with(make<MypageScene>()); };
    routes().homeAfterLogin = [](const _UserBattleIncentive& reward) {
        return Scene::with(make<MypageScene>(reward));
    };
    routes().menu = [] { return Scene::with(make<MenuScene>()); };
    routes().quit = [](Layer& caller) {
        // The game quits only from the yes button; opening the popup does nothing by itself.
        return popupOver(caller, {.lines = {makeTextLine({{"是否要結束", Black}, {"特斯米爾？", Red}}, 18)},
                                  .yes = [](Popup&) { Director::get().quit(); }});
    };
    routes().review = [](Layer& caller) { return StillScene::over(caller, make<ReeviewPopup>()); };
    routes().info = [](Layer& caller, uint32_t infoId) {
        return StillScene::over(caller, make<WebScene>(WebPages::Info.address(infoId)));
    };
    routes().externalLinks = [] { return Scene::with(make<MenuExtLinkScene>()); };
    routes().collaboration = [](const std::string& picture, uint32_t collaboId) {
        // Captured by value, because the page is made after the reply, when the arguments of the
        // route are gone.
        const auto page = [=] {
            return Scene::with(make<CollaboScene>(picture, static_cast<int>(collaboId)));
        };
        // CollaboScene reads its data as it is built, so the page is handed over as the next step
        // and not made at once. The code for a collaboration that has ended has its own message
        // and leads home, whereas giving up leads to the title.
        return askScene(
            {.request = {.path = "collabo/download.php",
                         .keys = {{"collabo_id", collaboId}},
                         .parts = {"collabo_data"},
                         .version = UserLib::CollaboVersion,
                         .onlyReads = true},
             .next = Next::plainly(page),
             .messages = {{&_Define::DEF_RETURN_CODE_COLLABO_END, EventLib::IsOver, "", routes().home}},
             .giveUp = routes().title,
             .look = {.picture = "All/BG/Red.png"}});
    };
    routes().purchaseHistory = [](Layer& caller) {
        return StillScene::over(caller, make<MenuPurchaseHistoryScene>());
    };
}
