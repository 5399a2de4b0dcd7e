#include "battle/BattleDownload.h"

#include "battle/BattleReply.h"
#include "battle/BattleScene.h"
#include "core/NotificationLib.h"
#include "core/UserLib.h"
#include "publisher/cObjectManager.h"
#include "records/AccountGradeLib.h"
#include "records/SettlementLib.h"
#include "ui/WaitSceneChange.h"

namespace {

// Why there is no list of products.
enum Fault { NotAsked = 91911, NoAnswer, Refused };

}  // namespace

BattleDownload::BattleDownload(const QuestChoice& choice)
    : RequestScene({.isVeiled = false, .wait = RequestLook::Wait::LoadingScreen}), m_choice(choice)
{
    SettlementLib::init();
    AccountGradeLib::writeBattleBeforeGrade();
}

Requests BattleDownload::requests()
{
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
                    m_battle.kind = m_choice.kind;
                    return true;
                },
            .flags = RequiredCheckLib::requiredCheckRecoveryCheck(),
            .version = UserLib::stageVersion("download", static_cast<int>(m_choice.stage_id)),
            .onlyReads = true};
}

Request BattleDownload::start() const
{
    return {.path = "battle/update.php",
            .parts = {"user_status", optional("user_event_raid")},
            .read =
                [](const Dictionary& reply) {
                    const int64_t full = reply.number("local_time");
                    if (full) NotificationLib::setLocalAct(full);
                    return full != 0;
                },
            .flags = RequiredCheckLib::requiredCheckRecoveryCheck()};
}

// In the place of a request: what the store sells may be needed in the middle of the battle.
Request BattleDownload::products()
{
    hold();
    if (Vantrel::cObjectManager::get().send(Vantrel::ProductID))
        everyFrame(&BattleDownload::waitForProducts);
    else
        fail(NotAsked);
    return {};
}

void BattleDownload::waitForProducts()
{
    const Vantrel::Answer& answer = Vantrel::cObjectManager::get().answer(Vantrel::ProductID);
    if (answer.isWaiting()) return;
    stop(&BattleDownload::waitForProducts);
    if (!answer.isSuccess()) return fail(answer.isSilent() ? NoAnswer : Refused);
    SettlementLib::setSettlementData(answer.values.array("data"));
    goOn();
}

void BattleDownload::done()
{
    WaitSceneChange::change(*this, Scene::with(make<BattleScene>(std::move(m_battle))));
}
