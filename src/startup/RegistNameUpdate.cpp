/*
 * Sends the name under new_name and has UserLib::writeStatusData take the required user_status
 * part of the reply. done() then schedules sceneNext(), which drops back to the root scene before
 * fading to the tutorial battle.
 */
#include "startup/RegistNameUpdate.h"

#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "records/MenuLib.h"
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
    // A reviewed version moves on at once, any other after 2 seconds.
    once(&RegistNameUpdate::sceneNext, MenuLib::isReviewed(share().webApplyVer) ? 0 : 2);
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
