#include "home/MenuMyStatusScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/ShareLib.h"
#include "core/Str.h"
#include "ui/Ask.h"
#include "ui/Popup.h"

MenuMyStatusScene::MenuMyStatusScene()
    : MenuInputPage("MyStatusLabel.png", {611, 591}, "玩家名稱可為全形・半形文字合計%d字以下的字串",
                    define().DEF_USER_MAX_NAME)
{
    float top = area().y + area().height - 10 * Base::getRatio().height;
    window()->setPosition(width() / 2, top - window()->height() / 2);
    _UserStatus status = UserLib::readStatusData();
    float bottom = addBox(addHeading("◎玩家名稱", window()->height() - 5), status.name);
    bottom = addField("◎等級", status.lv, bottom + 10);
    addField("◎ID", share().ownId, bottom);
}

float MenuMyStatusScene::addField(const std::string& heading, int64_t value, float below)
{
    const std::string number = Str::intToCommaSeparateString(value);
    return InputLib::addField(*window(), number, addHeading(heading, below))->position().y;
}

void MenuMyStatusScene::decide(const std::string& name)
{
    showPopup(*this, typedText("變更玩家名稱。", name, [name](Popup& popup) {
        ask(popup, {.request = {"menu/mystatus/set_name.php", {{"new_name", name}}, {"user_status"}},
                    .next = Next::plainly([] { return Scene::with(make<MenuMyStatusScene>()); }),
                    .messages = nameMessages()});
    }));
}
