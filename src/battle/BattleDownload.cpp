/*
 * Readies a battle with three requests: the first reads it into m_battle, the second saves it on
 * the phone and has the server begin it, and the third asks for the store's products. When they
 * are done, m_battle moves on into the battle scene. The save stays on the phone unless it could
 * not be written or the server has clearly refused the battle.
 */
#include "battle/BattleDownload.h"

#include "battle/BattleReply.h"
#include "battle/BattleScene.h"
#include "core/DefineLib.h"
#include "core/NotificationLib.h"
#include "core/UserLib.h"
#include "records/battle/BattleReturnLib.h"
#include "records/shop/AccountGradeLib.h"
#include "records/shop/SettlementLib.h"
#include "ui/popups/PopupLib.h"
#include "ui/requests/KeptPart.h"
#include "ui/WaitSceneChange.h"

BattleDownload::BattleDownload(const QuestChoice& choice)
    : KitScene({.isVeiled = false, .wait = RequestLook::Wait::LoadingScreen, .steps = 2}), m_choice(choice)
{
    SettlementLib::init();
    AccountGradeLib::writeBattleBeforeGrade();
}

// These are functions and not finished requests, because start saves m_battle, which has nothing
// in it until the answer to battle has been read.
Requests BattleDownload::requests()
{
    // What the store sells may be needed in the middle of the battle.
    return {[this] { return battle(); }, [this] { return start(); }, [this] { return products(); }};
}

Request BattleDownload::battle()
{
    return {.path = "battle/download.php",
            .keys = {{"last_login_update_flg", 1},
                     {"stage_id", m_choice.stage_id},
                     {"event_flg", m_choice.kind},
                     {"friend_id", m_choice.helper_id},
                     {"party_id", m_choice.party_id},
                     {"time_id", m_choice.time_id}},
            .parts = {"user_item", "help_user", "weapon_img_id"},
            .read =
                [this](const Dictionary& reply) {
                    if (!readBattle(reply, m_battle)) return false;
                    // The kind comes from the choice and not from the reply. The way out of the
                    // battle is later looked up by it.
                    m_battle.kind = m_choice.kind;
                    return true;
                },
            .flags = RequiredCheckLib::requiredCheckRecoveryCheck(),
            .version = UserLib::stageVersion("download", static_cast<int>(m_choice.stage_id)),
            .onlyReads = true};
}

// The phone knows of the battle before the server does: the answer may be lost, and with it what was paid. A
// phone without room for that pays nothing.
Request BattleDownload::start()
{
    // What an earlier battle has left goes first, so that its save and its count of revivals are
    // not taken for this one's.
    BattleReturnLib::dropBattleSave();
    BattleReturnLib::dropBattleRevivalCnt();
    const BattleProgress progress{.rushGauge = UserLib::readStatusData().rush_gauge};
    if (!BattleReturnLib::writeBattle(prepared(m_battle), progress)) {
        BattleReturnLib::dropBattleSave();
        fail(PopupLib::NotWritten);
        return {};
    }
    return {.path = "battle/update.php",
            .parts = {"user_status", kept("user_event_raid")},
            .read =
                [](const Dictionary& reply) {
                    // A time of 0 makes the whole reply count as unreadable, and no notification
                    // is set for it.
                    const int64_t full = reply.number("local_time");
                    if (full) NotificationLib::setLocalAct(full);
                    return full != 0;
                },
            .flags = RequiredCheckLib::requiredCheckRecoveryCheck()};
}

void BattleDownload::giveUpAnswered()
{
    // Only a clear refusal drops the save. After an unsure answer, or a code of 0 or less, the
    // server may have begun the battle and taken its price, so the phone keeps what it needs to
    // return to it.
    const int64_t code = reply().number("code");
    if (!isUnsure() && code > 0 && code != define().DEF_RETURN_CODE_SUCCESS)
        BattleReturnLib::dropBattleSave();
    KitScene::giveUpAnswered();
}

void BattleDownload::done()
{
    WaitSceneChange::change(*this, Scene::with(make<BattleScene>(std::move(m_battle))));
}
