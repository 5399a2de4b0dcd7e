/*
 * Sends a campaign's id and code, stores the parts of the reply and reports the gift. done() does
 * not leave the scene: it puts up a message whose button runs close(), and that opens a fresh
 * campaign list.
 */
#include "home/MenuSerialUpdate.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "home/MenuSerialScene.h"
#include "records/PresentBoxLib.h"
#include "ui/Place.h"
#include "ui/PopupLib.h"

Request MenuSerialUpdate::request()
{
    // user_present is Optional, so a reply may come without it.
    return {.path = "menu/serial/set_input.php",
            .keys = {{"code", m_code}, {"serial_id", m_serial_id}},
            .parts = {{"serial_input_data", Required, SerialLib::writeData},
                      {"user_present", Optional, PresentBoxLib::writeData}},
            .version = UserLib::SerialVersion};
}

void MenuSerialUpdate::done()
{
    auto message = PopupLib::makeSimpleError("特典道具\n已送至禮物盒", bind(this, &MenuSerialUpdate::close));
    placeMiddle(*this, std::move(message), contentSize().middle());
}

void MenuSerialUpdate::close()
{
    // Back to the root first, so that replace exchanges the root scene itself.
    Director::get().popToRoot();
    Director::get().replace(Scene::with(make<MenuSerialScene>()));
}

RefPtr<Node> MenuSerialUpdate::errorPopup(int code, MenuItem::Callback buttons)
{
    const _Define& d = define();
    return PopupLib::makeErrorByCode(code,
                                     {{d.DEF_RETURN_CODE_NO_ENABLE_CODE_ERROR, "輸入的字串不是有效序號。"},
                                      {d.DEF_RETURN_CODE_NO_SEASON_ERROR, "序號的有效期限已過。"}},
                                     std::move(buttons));
}
