#include "home/MenuSerialInput.h"

#include "core/DefineLib.h"
#include "home/MenuSerialScene.h"
#include "home/MenuSerialUpdate.h"
#include "ui/Place.h"
#include "ui/Popup.h"

MenuSerialInput::MenuSerialInput(int32_t serial_id)
    : MenuInputPage("SerialCodeLabel.png", {611, 491}, "序號只能用半形文字輸入%d字以下的字串",
                    define().DEF_INPUT_SERIAL_CODE_MAX),
      m_serial_id(serial_id)
{
    window()->setPosition(area().middle());
    auto message = LayoutLib::makeAttensionBrownWindowMsg("請在序號輸入完成後\n按下「決定」按鍵", 480, 2);
    Point corner{Margin, 206 - message->height()};
    placeCorner(*window(), std::move(message), corner);
    addBox(addHeading("◎序號", corner.y + 10), "", Keyboard::Number);
}

void MenuSerialInput::decide(const std::string& code)
{
    showPopup(*this, typedText("輸入序號。", code, [this, code](Popup& popup) {
        StillScene::push<MenuSerialUpdate>(popup, m_serial_id, code);
    }));
}

void MenuSerialInput::goBack()
{
    Director::get().replace(Scene::with(make<MenuSerialScene>()));
}
