#include "tutorial/TutorialDownload.h"

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "records/battle/BattleReturnLib.h"
#include "tutorial/TutorialLib.h"
#include "ui/WaitSceneChange.h"

using Vantrel::cObjectManager;

namespace {

constexpr int FirstFault = 89890;
enum Fault { OtherPlayer = 3 };

// By the last step that is over, the screen with which the tutorial goes on.
constexpr struct {
    int16_t _Define::*over;
    RefPtr<Scene> (*next)();
} Steps[] = {
    {&_Define::DEF_TUTORIAL_PROG_NAME_END, [] { return routes().tutorialBattleWait(); }},
    {&_Define::DEF_TUTORIAL_PROG_BATTLE_END, [] { return routes().tutorialStory(1); }},
    {&_Define::DEF_TUTORIAL_PROG_CHARA_SELECT_END, [] { return routes().tutorialStory(2); }},
    {&_Define::DEF_TUTORIAL_PROG_ADV_END, [] { return routes().tutorialGacha(); }},
    {&_Define::DEF_TUTORIAL_PROG_GACHA_END, [] { return routes().tutorialMypage(); }},
    {&_Define::DEF_TUTORIAL_PROG_EDIT_END, [] { return routes().tutorialStory(5); }},
};

}  // namespace

TutorialDownload::TutorialDownload() : AccountScene({.picture = "All/BG/Red.png", .delay = 0.25f}, FirstFault)
{
}

Requests TutorialDownload::requests()
{
    return {
        [] { return constants(true); },      [this] { return registerPhone(); },
        [this] { return registerPlayer(); }, [] { return introduction(); },
        [] { return deviceToken(); },        [this] { return player(); },
    };
}

Request TutorialDownload::registerPhone()
{
    const cObjectManager& kit = cObjectManager::get();
    const auto uid = static_cast<uint32_t>(kit.load(Vantrel::FastLogin).number("uid"));
    if (!kit.IsInnerDataReady()) {
        failKit(Unready);
    } else if (!kit.IsFastRegisted()) {
        askKit(Vantrel::FastRegister);
    } else if (uid == 0) {
        failKit(Silent);
    } else if (share().ownId != 0 && share().ownId != uid) {
        // The next start goes on as the player whom the publisher knows.
        UserLib::writeOwnId(uid);
        UserLib::writeUserAgent("");
        failKit(OtherPlayer);
    }
    return {};
}

// The server gives a player whom it knows the same id again.
Request TutorialDownload::registerPlayer()
{
    if (share().ownId != 0) return {};
    return {.path = "regist/register.php",
            .keys = {{"uid", cObjectManager::get().load(Vantrel::FastLogin).text("uid")}},
            .read =
                [](const Dictionary& reply) {
                    share().ownId = static_cast<uint32_t>(reply.number("own_id"));
                    return share().ownId != 0 && UserLib::writeOwnId(share().ownId);
                },
            .isFollowed = true};
}

// A phone that the server does not know yet introduces itself by speaking.
Request TutorialDownload::introduction()
{
    Request request = userAgent("regist/set_user_agent.php");
    if (UserLib::readUserAgent().empty()) request.keys = {};
    return request;
}

Request TutorialDownload::player()
{
    return {.path = "tutorial/download.php",
            .parts = {"user_status", "weapon_img_id", optional("user_party"), optional("user_chara"),
                      optional("user_weapon")},
            .read =
                [](const Dictionary& reply) {
                    share().webReleaseVer = reply.text("release_version");
                    share().webApplyVer = reply.text("apply_version");
                    return true;
                },
            .checksLogin = false,
            .report = Request::Report::None,
            .mayRepeat = true};
}

void TutorialDownload::done()
{
    const int8_t over = UserLib::readStatusData().tuto_prog;
    // The constants are wider than the player's status.
    const auto is = [over](int16_t _Define::*step) { return over == static_cast<int8_t>(define().*step); };
    for (const auto& step : Steps)
        if (is(step.over)) return Director::get().fadeTo(step.next(), TutorialLib::_FADE_TIME);
    // A phone that had lost its player may still hold a battle: the title asks whether it goes on.
    if (is(&_Define::DEF_TUTORIAL_PROG_END))
        WaitSceneChange::change(*this, BattleReturnLib::isBattleSave() ? routes().title() : routes().login());
    else
        Director::get().replace(routes().nameRegistration());
}
