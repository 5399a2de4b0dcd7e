/*
 * Sets the routes that lead to the draw screens and the fate screen. Both go through download(),
 * which asks the server for the catalogue first and builds the screen only from the callback for
 * the answer.
 */
#include "gacha/GachaRoutes.h"

#include "core/UserLib.h"
#include "gacha/box/BoxRoutes.h"
#include "gacha/FateScene.h"
#include "gacha/GachaScene.h"
#include "ui/requests/Ask.h"

namespace {

// Brings the catalogue up to date before a screen that shows it.
RefPtr<Scene> download(Routes::Screen next)
{
    // The parts cover what the screens read on being built: status, items, draws, details, first
    // draws and fate offers. If the player gives up, the way leads to the title; that route is
    // looked up when the download starts, so it need not be set before fillGachaRoutes().
    return askScene({.request = {.path = "gacha/download.php",
                                 .parts = {"user_status", "user_item", "gacha_data", "detail_data",
                                           "first_flg_data", "fate_data"},
                                 .version = UserLib::gachaVersion("screen"),
                                 .onlyReads = true},
                     .next = Next::plainly(std::move(next)),
                     .giveUp = routes().title,
                     .look = {.picture = "All/BG/Library.png", .delay = 0.25f}});
}

}  // namespace

void fillGachaRoutes()
{
    fillBoxRoutes();
    // Looks up the draw route at the time of the call, so it does not matter that the route is set
    // only afterwards. The 0 asks for no particular draw.
    routes().gacha = [] { return routes().draw(0); };
    routes().draw = [](uint32_t gacha_id) {
        // The scene has to be made inside the callback: its constructor copies the catalogue, and
        // made any earlier it would copy the old one.
        return download([gacha_id] { return Scene::with(make<GachaScene>(gacha_id)); });
    };
    // NoDraw stands in for the tab to go back to, since the player did not come from one.
    routes().fate = [] { return download([] { return Scene::with(make<FateScene>(GachaScene::NoDraw)); }); };
}
