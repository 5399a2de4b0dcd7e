/*
 * Takes a serial code for one campaign and redeems it after a confirmation. decide() shows the
 * typed code, redeem() sends it with the campaign's id, and closing the success message opens a
 * fresh campaign list.
 */
#include "home/MenuSerialInput.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "home/MenuSerialScene.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

namespace {

// What the code brings lies in the gift box then.
void redeem(Layer& caller, int32_t serial_id, const std::string& code)
{
    const auto tell = [](Layer& asking, const Dictionary&) {
        showPopup(asking, {.lines = {"特典道具\n已送至禮物盒"}, .closed = [](Popup&) {
                               Director::get().replaceAll(Scene::with(make<MenuSerialScene>()));
                           }});
    };
    // user_present may be missing from the reply. An invalid code and an expired one are told
    // apart by their own texts.
    ask(caller, {.request = {.path = "menu/serial/set_input.php",
                             .keys = {{"code", code}, {"serial_id", serial_id}},
                             .parts = {"serial_input_data", optional("user_present")},
                             .version = UserLib::SerialVersion},
                 .next = tell,
                 .messages = {{&_Define::DEF_RETURN_CODE_NO_ENABLE_CODE_ERROR, "輸入的字串不是有效序號。"},
                              {&_Define::DEF_RETURN_CODE_NO_SEASON_ERROR, "序號的有效期限已過。"}}});
}

}  // namespace

MenuSerialInput::MenuSerialInput(int32_t serial_id)
    : MenuInputPage("SerialCodeLabel.png", {611, 491}, "序號只能用半形文字輸入%d字以下的字串",
                    define().DEF_INPUT_SERIAL_CODE_MAX),
      m_serial_id(serial_id)
{
    window()->setPosition(area().middle());
    auto message = LayoutLib::makeAttensionBrownWindowMsg("請在序號輸入完成後\n按下「決定」按鍵", 480, 2);
    InputLib::addColumn(*window(), {message, InputLib::heading("◎序號"), makeBox("", Keyboard::Number)}, 206);
}

void MenuSerialInput::decide(const std::string& code)
{
    // code is copied, but m_serial_id is read through this when the button is pressed, so the page
    // has to outlive the popup.
    showPopup(*this, typedText("輸入序號。", code,
                               [this, code](Popup& popup) { redeem(popup, m_serial_id, code); }));
}

void MenuSerialInput::goBack()
{
    // The way back leads to the campaign list, not to the menu.
    Director::get().replace(Scene::with(make<MenuSerialScene>()));
}
