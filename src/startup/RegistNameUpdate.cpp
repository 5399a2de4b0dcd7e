#include "startup/RegistNameUpdate.h"

#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "ui/PopupLib.h"

Request RegistNameUpdate::request()
{
    return {.path = "tutorial/set_name.php",
            .keys = {{"new_name", m_name}},
            .parts = {{"user_status", Required, UserLib::writeStatusData}},
            .checksLogin = false};
}

void RegistNameUpdate::done()
{
    const bool isInReview = share().webApplyVer == ObjCMyStd::getAppVersion();
    once(&RegistNameUpdate::sceneNext, isInReview ? 0 : 2);
}

void RegistNameUpdate::sceneNext()
{
    Director::get().popToRoot();
    Director::get().fadeTo(routes().tutorialBattleWait(), 0.5f);
}

RefPtr<Node> RegistNameUpdate::errorPopup(int code, MenuItem::Callback buttons)
{
    return PopupLib::makeNameError(code, std::move(buttons));
}
