/*
 * Sends the name, stores the returned status and ends on a fresh status page.
 */
#include "home/MenuMyStatusNameUpdate.h"

#include "core/UserLib.h"
#include "engine/Director.h"
#include "home/MenuMyStatusScene.h"
#include "ui/PopupLib.h"

Request MenuMyStatusNameUpdate::request()
{
    return {"menu/mystatus/set_name.php",
            {{"new_name", m_name}},
            {{"user_status", Required, UserLib::writeStatusData}}};
}

void MenuMyStatusNameUpdate::done()
{
    // Unwinds the stack first, so that replace exchanges the root scene and not this one.
    Director::get().popToRoot();
    Director::get().replace(Scene::with(make<MenuMyStatusScene>()));
}

RefPtr<Node> MenuMyStatusNameUpdate::errorPopup(int code, MenuItem::Callback buttons)
{
    return PopupLib::makeNameError(code, std::move(buttons));
}
