/*
 * Takes a new password for the account and sends it together with the stored login data. The
 * constructor lays out the player's id and the password box; decide() prepares the whole request,
 * which is sent once the player confirms the text in a popup. Success ends in a message whose
 * closing replaces all scenes with a fresh page, and three refusal codes have messages of their
 * own.
 */
#include "home/MenuMigrationScene.h"

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/ShareLib.h"
#include "core/Str.h"
#include "engine/data/Fill.h"
#include "publisher/AccountText.h"
#include "publisher/cObjectManager.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

MenuMigrationScene::MenuMigrationScene()
    : MenuInputPage("MigrationLabel.png", {611, 591},
                    fill("密碼必須為半形英文字母及數字所構成之%d字以上%d字以下的字串",
                         define().DEF_INPUT_PASS_MIN, define().DEF_INPUT_PASS_MAX),
                    define().DEF_INPUT_PASS_MAX, define().DEF_INPUT_PASS_MIN, 8)
{
    const float top = area().y + area().height - 10 * Base::getRatio().height;
    // The middle goes half the window's height below top, so the window hangs from there whatever
    // its height.
    window()->setPosition(width() / 2, top - window()->height() / 2);

    auto demand = makeText("◎您必須變更初始密碼，\n才能使用資料繼承功能！", 14, Red, {}, Align::Left);
    auto rule = LayoutLib::makeAttensionBrownWindowMsg(
        "密碼請使用8〜12字的半形英文字母及數字進行設定(a…z、A…Z、0…9)", 480, 4);
    InputLib::addColumn(*window(),
                        {InputLib::heading("◎繼承ID"),
                         InputLib::makeField(Str::intToCommaSeparateString(share().ownId)),
                         {demand, 15},
                         makeBox("PASSWORD:"),
                         {rule, 3}},
                        window()->height() - 9);
}

void MenuMigrationScene::decide(const std::string& password)
{
    // Read at the moment of decision, and turned into text for sdk_file below.
    const Dictionary account = Vantrel::cObjectManager::get().load(Vantrel::FastLogin);
    const _Define& d = define();
    const auto tell = [](Layer& asking, const Dictionary&) {
        showPopup(asking, {.lines = {"密碼已變更。"}, .closed = [](Popup&) {
                               Director::get().replaceAll(Scene::with(make<MenuMigrationScene>()));
                           }});
    };
    Ask set{.request = {.path = "menu/migration/set_pass_sdk.php",
                        .keys = {{"pass", password}, {"sdk_file", Vantrel::AccountText::write(account)}},
                        .parts = {"user_status"},
                        .mayRepeat = true},
            .next = tell,
            .messages = {{&_Define::DEF_RETURN_CODE_NG_WORD_ERROR, "密碼中含有不合法的字元。"},
                         {&_Define::DEF_RETURN_CODE_UNDER_WORD_ERROR,
                          fill("密碼至少需要設定%d字元。", d.DEF_INPUT_PASS_MIN)},
                         {&_Define::DEF_RETURN_CODE_OVER_WORD_ERROR,
                          fill("密碼長度超過%d字元上限。", d.DEF_INPUT_PASS_MAX)}}};
    // The callback holds a copy of set, since decide() has returned by the time the player presses
    // the button.
    showPopup(*this, typedText("變更密碼。", password, [set](Popup& popup) { ask(popup, set); }));
}
