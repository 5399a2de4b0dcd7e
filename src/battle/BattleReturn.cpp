/*
 * Brings a player back into an interrupted battle. A result kept on the phone is sent to the
 * server again first; without one, or when the server doesn't take it, a popup asks whether to go
 * on. Yes lets the server check that the battle can still be resumed, and No leads to the ordinary
 * login. BattleReturnDownload then sends the save, fills the battle and its progress from the
 * reply, and moves both into a new BattleScene.
 */
#include "battle/BattleReturn.h"

#include "battle/BattleExits.h"
#include "battle/BattleReply.h"
#include "battle/BattleScene.h"
#include "core/ObjCMyStd.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "records/battle/BattleReturnLib.h"
#include "records/event/EventLib.h"
#include "records/shop/SettlementLib.h"
#include "ui/popups/Popup.h"
#include "ui/WaitSceneChange.h"

namespace {

// Serves the No button as well as the notice that a battle is over, so both leave by the same
// login.
void leaveBattle(Popup& popup)
{
    WaitSceneChange::change(popup, routes().login());
}

// Of a battle that was won the server has paid the rewards.
void sayThatItIsOver(Layer& caller)
{
    std::vector<Block> lines{{"這是由以前的舊版本所進行的遊戲內容\n沒有辦法從中途繼續接關。", 16, Red},
                             "將會自動前往到首頁。"};
    // After an accepted result BattleResultAgain leaves the kept one in place, and that is what
    // selects this text. Had it been dropped before, the notice about an old battle would appear.
    if (BattleReturnLib::readBattleResult().exists()) lines = {"※任務報酬已取得。\n請於再次登入後確認。"};
    showPopup(caller, {.lines = std::move(lines), .next = leaveBattle});
}

// Asks the server whether the battle can still go on.
class BattleReturnDeleteUpdate final : public RequestScene {
    Requests requests() override
    {
        return {[] { return constants(true); },
                [] {
                    return Request{.path = "battle/return_delete_check.php",
                                   .keys = {{"new_user_agent", ObjCMyStd::createUserAgent(share().ownId)}},
                                   .flags = RequiredCheckLib::requiredMainteOnlyCheck(),
                                   .checksLogin = false,
                                   .onlyReads = true};
                }};
    }
    void giveUp() override { giveUpAnswered(); }
    void done() override
    {
        // With 0 the way back into the battle goes on through its login; with 1 the notice ends
        // it.
        if (reply().number("return_data_delete") < 1)
            return WaitSceneChange::change(*this, routes().battleReturnLogin());
        sayThatItIsOver(*this);
    }
};

RefPtr<Scene> askToGoOn(Layer& caller)
{
    return popupOver(caller, {.lines = {"發現正進行中的任務資料。\n要繼續進行任務嗎？",
                                        {"※若選擇「否」\n放棄此任務。", 16, Red}},
                              .closed = [](Popup&) { Director::get().popToRoot(); },
                              .closing = PopupContent::Closing::BesideFrame,
                              .buttons = {{"Popup/Button/No.png", leaveBattle},
                                          {"Popup/Button/Yes.png", [](Popup& popup) {
                                               // Without a save there is nothing to send for the
                                               // return, so the server isn't asked.
                                               if (!BattleReturnLib::readBattleSave().exists())
                                                   return sayThatItIsOver(popup);
                                               StillScene::push<BattleReturnDeleteUpdate>(popup);
                                           }}}});
}

// Whoever has won may have missed the server's answer, or the server the end of the battle. It hears of it
// once more, before anybody is asked to fight on.
class BattleResultAgain final : public RequestScene {
    Requests requests() override
    {
        return {[] { return constants(true); },
                [] {
                    Dictionary keys = BattleReturnLib::readBattleResult();
                    keys.set("file_version", "");
                    return Request{.path = "battle/result.php",
                                   .keys = std::move(keys),
                                   .flags = RequiredCheckLib::requiredMainteOnlyCheck(),
                                   .isFollowed = true,
                                   .mayBeRefused = true};
                }};
    }
    // Reaches the override below, so both ways of giving up make the same choice by the code.
    void giveUp() override { giveUpAnswered(); }
    // A server that stays in trouble with this battle must not bar the way to all else.
    void giveUpAnswered() override
    {
        // With a code above 0 the player is asked to fight on, and the result stays on the phone
        // to be sent another time. Otherwise the base class deals with the failure.
        reply().number("code") > 0 ? goOnFighting() : RequestScene::giveUpAnswered();
    }
    void done() override
    {
        const int64_t code = reply().number("code");
        if (code == define().DEF_RETURN_CODE_SUCCESS ||
            code == define().DEF_RETURN_CODE_BATTLE_RESULT_PROCESSED) {
            // Of a raid's first boss.
            EventLib::writeStory(reply().text("adv_data"));
            return sayThatItIsOver(*this);
        }
        // To be won again.
        BattleReturnLib::dropBattleResult();
        // Once it is dropped, the next askForBattleReturn() goes straight to the question instead
        // of sending the same result again.
        goOnFighting();
    }
    void goOnFighting() { Director::get().push(askToGoOn(*this)); }
};

}  // namespace

RefPtr<Scene> askForBattleReturn(Layer& title)
{
    // Set before a request is built, since the check for a deleted return makes its user agent
    // from ownId.
    share().ownId = UserLib::readOwnId();
    share().userAgent = UserLib::readUserAgent();
    if (BattleReturnLib::readBattleResult().exists())
        return StillScene::over(title, make<BattleResultAgain>());
    return askToGoOn(title);
}

BattleReturnDownload::BattleReturnDownload()
    : KitScene({.isVeiled = false, .wait = RequestLook::Wait::LoadingScreen, .steps = 2})
{
    // Comes before the requests, because readBattle() hands the settlement data of the reply to
    // the same library.
    SettlementLib::init();
}

// The two entries match the two steps given to the constructor. The products stand second, after
// the reader of the battle has stored the settlement data.
Requests BattleReturnDownload::requests()
{
    return {[this] { return battle(); }, [this] { return products(); }};
}

Request BattleReturnDownload::battle()
{
    return {
        .path = "battle/download_return.php",
        .keys = {{"save_data", BattleReturnLib::readBattleSave()}},
        .read =
            [this](const Dictionary& reply) {
                if (!reply.dictionary("adv_data").exists() || !readBattle(reply, m_battle)) return false;
                m_progress = readRecord<BattleProgress>(reply);
                // With three waves 0 to 2 pass, and with none nothing does, so the wave can serve
                // as an index. The check has to follow readBattle(), which fills the list.
                if (m_progress.wave < 0 || m_progress.wave >= std::ssize(m_battle.waves)) return false;
                m_battle.isLate = !isEventOn(m_battle.kind);
                // Only the server knows whether one was paid for, and the party has not stood up since.
                if (reply.has("revival_flg") && reply.number("revival_flg") == int64_t{share().ownId})
                    BattleReturnLib::writeBattleRevival();
                else
                    BattleReturnLib::dropBattleRevival();
                // A reply without the count leaves the one on the phone untouched.
                if (reply.has("revival_cnt"))
                    BattleReturnLib::writeBattleRevivalCnt(static_cast<int32_t>(reply.number("revival_cnt")));
                return true;
            },
        .onlyReads = true};
}

void BattleReturnDownload::done()
{
    // Both records are moved away, so they can't be used here afterwards.
    WaitSceneChange::change(*this,
                            Scene::with(make<BattleScene>(std::move(m_battle), std::move(m_progress))));
}
