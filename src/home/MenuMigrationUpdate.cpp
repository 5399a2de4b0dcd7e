/*
 * Sends a password with the account's stored login data, hands the returned user_status to
 * UserLib, and then shows a new migration page. Three errors about the password's content or
 * length get their own texts, with the limits taken from define().
 */
#include "home/MenuMigrationUpdate.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "engine/Fill.h"
#include "home/MenuMigrationScene.h"
#include "publisher/AccountText.h"
#include "publisher/cObjectManager.h"
#include "ui/PopupLib.h"

Request MenuMigrationUpdate::request()
{
    const Dictionary account = Vantrel::cObjectManager::get().load(Vantrel::FastLogin);
    return {"menu/migration/set_pass_sdk.php",
            {{"pass", m_password}, {"sdk_file", Vantrel::AccountText::write(account)}},
            {{"user_status", Required, UserLib::writeStatusData}}};
}

void MenuMigrationUpdate::done()
{
    // popToRoot comes first: replace then exchanges the root scene, so nothing of the old stack
    // stays underneath.
    Director::get().popToRoot();
    Director::get().replace(Scene::with(make<MenuMigrationScene>()));
}

RefPtr<Node> MenuMigrationUpdate::errorPopup(int code, MenuItem::Callback buttons)
{
    const _Define& d = define();
    return PopupLib::makeErrorByCode(
        code,
        {{d.DEF_RETURN_CODE_NG_WORD_ERROR, "密碼中含有不合法的字元。"},
         {d.DEF_RETURN_CODE_UNDER_WORD_ERROR, fill("密碼至少需要設定%d字元。", d.DEF_INPUT_PASS_MIN)},
         {d.DEF_RETURN_CODE_OVER_WORD_ERROR, fill("密碼長度超過%d字元上限。", d.DEF_INPUT_PASS_MAX)}},
        std::move(buttons));
}
