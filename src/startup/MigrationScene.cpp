/*
 * Moves an account from another phone to this one. downloadForMigration() fetches the constants
 * first, because the screen takes its password limits from define(). typed() unlocks the decision
 * button, decide() asks once more, and migrate() sends the id and password. The reply goes through
 * takeOver(), which stores the new account before it deletes the records of the former player.
 * After the closing popup the game goes on from the title.
 */
#include "startup/MigrationScene.h"

#include <algorithm>
#include <filesystem>
#include <string_view>

#include "core/Base.h"
#include "core/DefineLib.h"
#include "core/File.h"
#include "core/NotificationLib.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/Str.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "publisher/AccountText.h"
#include "publisher/cObjectManager.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/popups/InputLib.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/WaitSceneChange.h"

namespace {

// The phone's own, and what the publisher keeps of accounts and payments. All other records are of the player
// who has played here: not every one comes anew with a login, and some were made by this phone alone.
constexpr std::string_view Staying[] = {
    "DefineData.plist", "DeviceToken.plist", "KeyValues.plist", "VolumeSetting.plist", "dl_file_cache.plist",
    "fastinfo.plist",   "mailinfo.plist",    "faceinfo.plist",  "pmgrinfo.plist",      "payments.plist",
    "Receipts.plist",   "StoreOrders.plist", "Version.plist"};

void forgetPlayer()
{
    // The names are gathered before anything is deleted, since it is unspecified how a directory
    // walk treats files that are removed under way.
    std::vector<std::string> records;
    // With an error code, a folder that cannot be opened gives an empty walk instead of an
    // exception.
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(Files::writableFolder(), error))
        if (file.path().extension() == ".plist") records.push_back(file.path().filename());
    // Whatever is not listed in Staying goes, so a new .plist that belongs to the phone and not to
    // the player must be added there. Names have to match in full, capitals included.
    for (const std::string& record : records)
        if (std::ranges::find(Staying, record) == std::end(Staying)) File::dropFile(record);
    // The records are gone, so their versions must not look current any longer, or a login could
    // leave them unfetched.
    UserLib::ageAllVersions();
}

// Both halves of an account, or nothing: the publisher's uid is the player's id.
bool takeOver(const Dictionary& reply)
{
    const auto ownId = static_cast<uint32_t>(reply.number("own_id"));
    const Dictionary account = Vantrel::AccountText::read(reply.text("sdk_file"));
    // A missing or zero own_id is refused, and so is a uid that differs: an own_id of 1234 needs
    // the uid "1234". Nothing has been written up to here.
    if (ownId == 0 || account.text("uid") != toText(int64_t{ownId})) return false;
    // Each write is tried only if the one before it succeeded, and forgetPlayer() is reached only
    // after all three. A failure therefore leaves the former player's records undeleted.
    if (!Vantrel::cObjectManager::get().save(Vantrel::FastRegister, account) || !UserLib::writeOwnId(ownId) ||
        !UserLib::writeUserAgent(ObjCMyStd::createUserAgent(ownId)))
        return false;
    forgetPlayer();
    NotificationLib::cancelLocalAct();
    NotificationLib::cancelLocalExplore();
    return true;
}

}  // namespace

void migrate(Layer& caller, const std::string& id, const std::string& password)
{
    // Made from the id that was typed in, since downloadForMigration() has set the shared one to
    // 0. The agent that takeOver() stores is made from the own_id of the reply.
    const std::string userAgent = ObjCMyStd::createUserAgent(static_cast<uint32_t>(toNumber(id)));
    const auto tell = [](Layer& asking, const Dictionary&) {
        showPopup(asking, {.lines = {"遊戲資料的繼承已經完成。"},
                           .next = [](Popup& popup) { WaitSceneChange::change(popup, routes().title()); }});
    };
    // The messages are keyed by members of _Define, so the return codes themselves come from the
    // constants and are not fixed here.
    ask(caller, {.request = {.path = "migration/set_migration_sdk.php",
                             .keys = {{"id", id}, {"pass", password}, {"user_agent", userAgent}},
                             .read = takeOver,
                             .checksLogin = false},
                 .next = tell,
                 .messages = {{&_Define::DEF_RETURN_CODE_MIGRATION_MISS, "輸入的繼承ID或密碼\n錯誤",
                               fill("※若連續%d次輸入錯誤\n則會暫時無法使用繼承機能",
                                    define().DEF_MIGRATION_LOCK_NUM)},
                              {&_Define::DEF_RETURN_CODE_MIGRATION_LOCK,
                               "因為錯誤次數超過5次\n暫時無法使用繼承機能", "※請稍待片刻後再重新嘗試"}},
                 .giveUpAnswered = Next::toRoot()});
}

RefPtr<Scene> downloadForMigration()
{
    // Has to happen before the request, which must not go out under the id of a player.
    share().ownId = 0;
    share().userAgent = ObjCMyStd::createUserAgent(0);
    return askScene({.request = {.path = "define/download.php", .parts = {{"define_data", Part::BeforeCode}}},
                     .next = Next::plainly([] { return Scene::with(make<MigrationScene>()); }),
                     .giveUp = routes().title,
                     .look = {.picture = "All/BG/Red.png"}});
}

MigrationScene::MigrationScene()
{
    // Nine digits reach 999999999 at most, which fits the 32 bits that migrate() casts the id to.
    constexpr int LongestId = 9;
    const float gap = 16 * Base::getRatio().height;
    addBackBar(ReturnLib::Length::Long, "MigrationLabel.png");
    auto window = LayoutLib::makeWindow(LayoutLib::Window::BeigeFrame, Pixels{611, 591});
    auto warning = LayoutLib::makeAttensionBrownWindowMsg(
        "將其他設備的遊戲資料繼承至這台設備。\n注意：目前裝置上的資料將不會被保留。\n請在輸入繼承ID和密碼後，"
        "按下確認鍵。",
        480, 4);
    auto id = InputLib::makeBox("ID:", LongestId, Keyboard::Number);
    auto password = InputLib::makeBox("PASSWORD:", define().DEF_INPUT_PASS_MAX, Keyboard::Password);
    // Plain pointers for typed() and decide(). They stay good only as long as the window, which is
    // given the boxes below, remains part of this scene.
    m_id = id.get();
    m_password = password.get();
    InputLib::addColumn(*window,
                        {warning, InputLib::heading("◎繼承ID"), id, InputLib::heading("◎密碼"), password},
                        window->height() - 24);
    for (EditBox* box : {m_id, m_password}) box->onEnded(bind(this, &MigrationScene::typed));
    m_decision = InputLib::addDecisionButton(*window, bind(this, &MigrationScene::decide));
    // Puts the window's upper edge one gap below the top: an area of 1000, a gap of 16 and a
    // window of 600 give a middle of 684 and an edge at 984. It is worked out before the window is
    // moved from.
    const Point middle{width() / 2, area().height - gap - window->height() / 2};
    placeMiddle(*this, std::move(window), middle);
}

void MigrationScene::typed()
{
    // Both password limits are inclusive, while the id only has to be non-empty.
    const int length = Str::getStringNum(m_password->text());
    m_decision->setEnabled(!m_id->text().empty() && length >= define().DEF_INPUT_PASS_MIN &&
                           length <= define().DEF_INPUT_PASS_MAX);
}

void MigrationScene::decide()
{
    Sound::playEffect("SE/All/ContentDecision.wav");
    // The fields are read when yes is pressed, and the popup, not this scene, becomes the caller
    // of the request.
    showPopup(*this, {.lines = {"確定要開始進行繼承嗎？",
                                {"※進行繼承後，\n就無法在原來的設備遊玩原有的遊戲資料。", 14, Red}},
                      .yes = [this](Popup& popup) { migrate(popup, m_id->text(), m_password->text()); }});
}

void MigrationScene::goBack()
{
    changeTo(routes().title());
}
