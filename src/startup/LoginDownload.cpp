/*
 * Runs a login as a chain of steps, each giving a Request or an empty one, then leads home or back
 * into a battle. The account is checked first, then the publisher signs the player in and open
 * purchases are settled, and only then is the player's data fetched. The reply to user() sets
 * m_version, which later downloads send, so it must stay ahead of them. others() fills
 * m_incentive, which done() hands to the home screen.
 */
#include "startup/LoginDownload.h"

#include <algorithm>

#include "core/DownloadLib.h"
#include "core/NotificationLib.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "engine/Director.h"
#include "publisher/Receipts.h"
#include "records/battle/BattleReturnLib.h"
#include "records/chara/PartyLib.h"
#include "records/home/PictureBookLib.h"
#include "records/quest/ExploreLib.h"
#include "startup/LoginParts.h"
#include "ui/WaitSceneChange.h"

namespace {

constexpr int FirstFault = 87870;
// signIn() takes zero for "no fault", so no value here may be 0. Counting on from 2 makes NoFastId
// 3 and NoSign 4.
enum Fault { NoAccount = 2, NoFastId, NoSign };

// What the loading screen counts, one after the other.
enum Count { StepCount = 1, FileCount };

}  // namespace

LoginDownload::LoginDownload(bool returnsToBattle)
    : AccountScene(
          {.isVeiled = false, .wait = RequestLook::Wait::LoadingScreen, .delay = 0.25f, .parts = FileCount},
          FirstFault),
      m_returnsToBattle(returnsToBattle)
{
    PartyLib::dropTempData();
    ExploreLib::dropTempData();
    PictureBookLib::dropAll();
    pictureBookShare() = {};
    share().isOutdated = false;
    DownloadLib::Init_DL_FILE_CacheFile();
}

Requests LoginDownload::requests()
{
    // The inner function reads m_version when its step runs; while the list is being built it is
    // still empty. The parts are held by reference, so only lists that outlive this scene's steps
    // may be passed, as those of LoginParts do.
    const auto download = [this](const char* path, const std::vector<Part>& parts) {
        return [this, path, &parts] {
            return Request{.path = path,
                           .keys = {{"file_version", m_version}},
                           .parts = parts,
                           .isFollowed = true,
                           .mayRepeat = true};
        };
    };
    Requests steps = {
        [this] { return checkAccount(); },
        [] { return userAgent("login/set_user_agent.php"); },
        [] { return deviceToken(); },
        [this] { return user(); },
        download("login/download_chara.php", LoginParts::Charas),
        download("login/download_weapon.php", LoginParts::Weapons),
        download("login/download_present.php", LoginParts::Presents),
        download("login/download_friend.php", LoginParts::Friends),
        [] {
            return Request{.path = "login/download_event.php",
                           .parts = LoginParts::Events,
                           .isFollowed = true,
                           .mayRepeat = true};
        },
        [] {
            return Request{.path = "login/download_files.php",
                           .keys = {{"dl_ver", DownloadLib::readCacheVersion()}},
                           .isFollowed = true};
        },
        [this] { return others(); },
    };
    // Taken before signIn() and settlePurchases() are added, so the loading screen counts 11 steps
    // and not 13.
    m_steps = static_cast<int>(steps.size());
    // Each step is wrapped in one that first shows its number: the first shows 0 of 11, the last
    // 10 of 11. The wrapper captures a copy of the step it replaces; a reference would make it
    // call itself without end.
    for (int done = 0; auto& step : steps)
        step = [this, done = done++, step] {
            showProgress(done, m_steps, StepCount);
            return step();
        };
    // Put in behind checkAccount() and after the wrapping, so they run second and third but do not
    // move the count.
    steps.insert(steps.begin() + 1, {[this] { return signIn(); }, [this] { return settlePurchases(); }});
    return steps;
}

// A phone whose two halves of an account are not the same player's goes back without a word.
Request LoginDownload::checkAccount()
{
    const Dictionary account = Vantrel::cObjectManager::get().load(Vantrel::FastLogin);
    const uint32_t ownId = share().ownId;
    // A missing publisher account passes here, since signIn() reports it as NoAccount. An id of 0,
    // or an account with another uid, does not.
    if (ownId != 0 && (!account.exists() || account.text("uid") == toText(int64_t{ownId})))
        return constants(true);
    hold();
    giveUp();
    return {};
}

Request LoginDownload::signIn()
{
    const auto& kit = Vantrel::cObjectManager::get();
    const Dictionary account = kit.load(Vantrel::FastLogin);
    // The first fault that applies is the one reported, so the order matters: the account must
    // exist before its fields are looked at.
    const int fault = !kit.IsInnerDataReady()           ? Unready
                      : !account.exists()               ? NoAccount
                      : account.text("fast_id").empty() ? NoFastId
                      : account.text("sign").empty()    ? NoSign
                                                        : 0;
    if (fault)
        failKit(fault);
    else
        askKit(Vantrel::FastLogin, account);
    return {};
}

// What was paid for before the app ended is credited before the player's currency is told.
Request LoginDownload::settlePurchases()
{
    m_receipts = Vantrel::Receipts::orders();
    if (m_receipts.empty()) return {};
    // Keeps the empty Request from letting the next step begin; waitForVerdict() ends the wait
    // with goOn(). Without receipts there is no hold, and the chain moves on at once.
    hold();
    settleNext();
    everyFrame(&LoginDownload::waitForVerdict);
    return {};
}

void LoginDownload::settleNext()
{
    // Orders are taken from the back, one at a time. The list must not be empty, which both
    // callers check first.
    Vantrel::Receipts::resume(m_receipts.back());
    m_receipts.pop_back();
}

// A publisher who says nothing keeps nobody waiting, and is asked again at the next login.
void LoginDownload::waitForVerdict()
{
    const int32_t verdict = Vantrel::Receipts::verdict();
    if (verdict == Vantrel::Answer::Waiting) return;
    // A positive verdict starts the next order and the polling continues. Any other verdict, or an
    // empty list, ends it: if the second of three orders gets no positive verdict, the third is
    // not resumed in this login.
    if (verdict > 0 && !m_receipts.empty()) return settleNext();
    stop(&LoginDownload::waitForVerdict);
    goOn();
}

Request LoginDownload::user()
{
    const bool isKnown = UserLib::isStatusFile();
    _UserStatus status = UserLib::readStatusData();
    // A phone without a status file has no place in the world yet, so it reports country, area and
    // stage 1.
    if (!isKnown) status.country_id = status.area_id = status.stage_id = 1;
    return {
        .path = "login/download_user.php",
        .keys = {{"last_login_update_flg", 1},
                 {"country_id", status.country_id},
                 {"area_id", status.area_id},
                 {"stage_id", status.stage_id}},
        .parts = LoginParts::User,
        .read =
            [this](const Dictionary& reply) {
                m_version = reply.text("file_version");
                storeVersion(UserLib::MasterVersion, reply.text("master_version"));
                share().webReleaseVer = reply.text("release_version");
                share().webApplyVer = reply.text("apply_version");
                NotificationLib::setSetting(SettingLib::readPushSetting());
                return true;
            },
        .flags = isKnown ? RequiredCheckLib::requiredCheckRecoveryCheck() : RequiredCheckLib::requiredCheck(),
        .version = UserLib::LoginVersion,
        .isFollowed = true,
        .mayRepeat = true};
}

// The server tells only once what helping others has earned, so that is kept first, whatever else is missing.
Request LoginDownload::others()
{
    std::vector<Part> parts = LoginParts::Others;
    parts.insert(parts.begin(), {"user_battle_incentive", Part::Optional, [this](const Dictionary& earned) {
                                     const auto incentive = readRecord<_UserBattleIncentive>(earned);
                                     // A count of zero leaves m_incentive alone, so that a
                                     // repeated request with nothing more to tell does not wipe
                                     // out what an earlier reply brought.
                                     if (incentive.cnt > 0) m_incentive = incentive;
                                     return true;
                                 }});
    return {.path = "login/download_etc.php",
            .keys = {{"file_version", m_version}},
            .parts = std::move(parts),
            .mayRepeat = true};
}

void LoginDownload::chooseFiles(std::vector<std::string>& files)
{
    // unique() only drops equal neighbours, so the names are sorted first: b, a, b becomes a, b, b
    // and then a, b.
    std::ranges::sort(files);
    files.erase(std::ranges::unique(files).begin(), files.end());
    // With nothing to fetch, the file count is shown as full, 1 of 1. Otherwise the step count is
    // filled up, 11 of 11, before the files are counted.
    if (files.empty())
        showProgress(1, 1, FileCount);
    else
        showProgress(m_steps, m_steps, StepCount);
}

void LoginDownload::done()
{
    // The save of the interrupted battle is kept on this way; only the way home drops it.
    if (m_returnsToBattle) return Director::get().replace(routes().battleReturnDownload());
    BattleReturnLib::dropBattleSave();
    WaitSceneChange::change(*this, routes().homeAfterLogin(m_incentive));
}
