/*
 * Enters the functions of the ui folder in the shared table of routes, through which they can be
 * called without including their headers.
 */
#include "ui/UiRoutes.h"

#include "core/Routes.h"
#include "ui/PopupLib.h"
#include "ui/WaitBigLib.h"
#include "ui/WaitSceneChange.h"
#include "ui/WaitSmallLib.h"

void fillUiRoutes()
{
    Routes& all = routes();
    all.change = WaitSceneChange::change;
    all.spinner = WaitSmallLib::createWithConnect;
    all.loadingScreen = WaitBigLib::create;
    all.showProgress = [](Node& screen, int done, int total, int part, int parts) {
        // The cast holds only for a screen that loadingScreen made.
        static_cast<WaitBigLib&>(screen).update(done, total, part, parts);
    };
    all.connectError = PopupLib::makeConnectError;
}
