/*
 * Sends the id and password of another phone's account and stores what comes back. request() hands
 * the reply to takeOver(), which checks it before it writes anything; done() then shows a frame
 * whose button leads to the title. errorPopup() has its own words for two return codes and leaves
 * the others to RequestScene.
 */
#include "startup/MigrationUpdate.h"

#include "core/DefineLib.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "engine/Fill.h"
#include "publisher/AccountText.h"
#include "publisher/cObjectManager.h"
#include "records/BattleReturnLib.h"
#include "startup/DoneFrame.h"
#include "ui/PopupLib.h"

Request MigrationUpdate::request()
{
    const std::string userAgent = ObjCMyStd::createUserAgent(static_cast<uint32_t>(toNumber(m_id)));
    return {.path = "migration/set_migration_sdk.php",
            .keys = {{"id", m_id}, {"pass", m_password}, {"user_agent", userAgent}},
            .read = [this](const Dictionary& reply) { return takeOver(reply); }};
}

// Both halves of an account, or nothing: the publisher's uid is the player's id.
bool MigrationUpdate::takeOver(const Dictionary& reply)
{
    const auto ownId = static_cast<uint32_t>(reply.number("own_id"));
    const Dictionary account = Vantrel::AccountText::read(reply.text("sdk_file"));
    // Zero stands for no player. Otherwise the two ids are compared as text, so an own_id of 1234
    // needs the uid "1234".
    if (ownId == 0 || account.text("uid") != toText(int64_t{ownId})) return false;
    // The writes stop at the first that fails, and the battle save is dropped only after all have
    // succeeded.
    if (!Vantrel::cObjectManager::get().save(Vantrel::FastRegister, account) || !UserLib::writeOwnId(ownId) ||
        !UserLib::writeUserAgent(ObjCMyStd::createUserAgent(ownId)))
        return false;
    BattleReturnLib::dropBattleSave();
    return true;
}

void MigrationUpdate::done()
{
    auto frame = makeDoneFrame("遊戲資料的繼承已經完成。", 12,
                               bind(this, [this] { routes().change(*this, routes().title()); }));
    addChild(std::move(frame))->setPosition(contentSize().middle());
}

RefPtr<Node> MigrationUpdate::errorPopup(int code, MenuItem::Callback buttons)
{
    // The codes are constants read at run time, so they are compared one by one and cannot be the
    // cases of a switch.
    const _Define& d = define();
    if (code == d.DEF_RETURN_CODE_MIGRATION_MISS)
        return PopupLib::makeAttenError(
            "輸入的繼承ID或密碼\n錯誤",
            fill("※若連續%d次輸入錯誤\n則會暫時無法使用繼承機能", d.DEF_MIGRATION_LOCK_NUM),
            std::move(buttons));
    if (code == d.DEF_RETURN_CODE_MIGRATION_LOCK)
        return PopupLib::makeAttenError("因為錯誤次數超過5次\n暫時無法使用繼承機能",
                                        "※請稍待片刻後再重新嘗試", std::move(buttons));
    return RequestScene::errorPopup(code, std::move(buttons));
}
