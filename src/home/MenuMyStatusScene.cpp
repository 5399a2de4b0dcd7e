/*
 * Shows the player's name, level and id, with the name in an edit box. decide() asks for
 * confirmation, sends the name and, on success, opens the page anew, so that it reads the stored
 * status again.
 */
#include "home/MenuMyStatusScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/ShareLib.h"
#include "core/Str.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

MenuMyStatusScene::MenuMyStatusScene()
    : MenuInputPage("MyStatusLabel.png", {611, 591}, "玩家名稱可為全形・半形文字合計%d字以下的字串",
                    define().DEF_USER_MAX_NAME)
{
    float top = area().y + area().height - 10 * Base::getRatio().height;
    window()->setPosition(width() / 2, top - window()->height() / 2);
    _UserStatus status = UserLib::readStatusData();
    InputLib::addColumn(
        *window(),
        {InputLib::heading("◎玩家名稱"), makeBox(status.name), InputLib::heading("◎等級"),
         InputLib::makeField(Str::intToCommaSeparateString(status.lv)), InputLib::heading("◎ID"),
         InputLib::makeField(Str::intToCommaSeparateString(share().ownId))},
        window()->height() - 22);
}

void MenuMyStatusScene::decide(const std::string& name)
{
    // The callback keeps its own copy of the name, because it runs after decide() has returned.
    // The request is built only then, with the popup as the layer that asks.
    showPopup(*this, typedText("變更玩家名稱。", name, [name](Popup& popup) {
        ask(popup, {.request = {.path = "menu/mystatus/set_name.php",
                                .keys = {{"new_name", name}},
                                .parts = {"user_status"},
                                .mayRepeat = true},
                    .next = Next::plainly([] { return Scene::with(make<MenuMyStatusScene>()); }),
                    .messages = nameMessages()});
    }));
}
