/*
 * Shows the title and decides on a tap where the player goes: back into a saved battle, to the
 * login, to the tutorial, or to a notice that the account is lost. The decision compares what the
 * phone has stored through UserLib with what the publisher's kit knows. The corner buttons lead to
 * the account migration and, for a phone with a player id, to clearing the cache.
 */
#include "startup/TitleScene.h"

#include "core/DownloadLib.h"
#include "core/KeypadLayer.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/ShareLib.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "engine/Random.h"
#include "publisher/cObjectManager.h"
#include "records/battle/BattleReturnLib.h"
#include "startup/Greeting.h"
#include "startup/MigrationScene.h"
#include "ui/animations/MotionAnim.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"
#include "ui/WaitSceneChange.h"

TitleScene::TitleScene()
{
    Random::reseedFromClock();
    KeypadLayer::addCallbackFuncQuit(this);
    Sound::playBGM("BGM/Title/Title.m4a", true);
    setTouchEnabled(true);

    m_animation = addChild(MotionLib::makeAnim(MotionLib::Motion::Title, 1, this));
    m_animation->setPosition(contentSize().middle());
    // Played once; animationEnded() then starts the endless "repeat" section. The constructor
    // passed itself as the listener for this.
    m_animation->play("start");

    const uint32_t ownId = UserLib::readOwnId();
    // An id of 0 means that no player is stored here. The button for the cache and the line with
    // the id are then left out.
    addButtons(ownId != 0);
    auto version = makeText(fill("ver %s", ObjCMyStd::getAppVersion()), 12);
    placeCorner(*this, version, {2, 0});
    if (ownId != 0) {
        auto id = makeText(fill("ID:%d", ownId), 12);
        placeCorner(*this, id, {width() - id->width() - 2, 0});
    }
    once(&TitleScene::voiceStart, 0.5f);
}

void TitleScene::addButtons(bool hasPlayer)
{
    const auto decide = [this](auto action) {
        // Gives both buttons the same sound before their own action, which is copied into the
        // callback because the local one is gone by the time of a tap.
        return bind(this, [action](MenuItem*) {
            Sound::playEffect("SE/All/MenuSelect.wav");
            action();
        });
    };
    auto migration = MenuItem::create(
        "Title/Migration.png", decide([this] { WaitSceneChange::change(*this, downloadForMigration()); }));
    migration->setPosition(migration->width() / 2 + 12, height() - migration->height() / 2);
    Menu* menu = addChild(Menu::create({migration}));
    if (!hasPlayer) return;

    auto window = LayoutLib::makeWindow(LayoutLib::Window::Gold, Pixels{232, 48});
    placeMiddle(*window, Sprite::create("Title/DataGetLabel.png"),
                window->contentSize().middle() + Point{0, 2});
    auto cache = MenuItem::create(window, decide([this] { askToClearCache(); }));
    cache->setPosition(width() - cache->width() / 2 - 12, height() - 12 - cache->height() / 2);
    menu->addChild(cache);
}

namespace {

// The server forgets which files it has listed for this phone, so that the next login lists and fetches all.
void clearCache(Layer& caller)
{
    // Local files go first, then the animations and textures in memory, so that nothing loaded
    // from the old files stays in use.
    DownloadLib::Clear_DL_FILE_CacheFile();
    Animation::unloadAll();
    Texture::dropAll();
    // The title comes before the login, so the shared id and user agent are filled here from what
    // is stored, ahead of the request. The user agent is built anew from the id only if one was
    // stored.
    share().ownId = UserLib::readOwnId();
    share().userAgent = UserLib::readUserAgent();
    if (!share().userAgent.empty()) share().userAgent = ObjCMyStd::createUserAgent(share().ownId);
    ask(caller, {.request = {.path = "cache/del_dl_list.php",
                             .parts = {{"define_data", Part::BeforeCode}},
                             .read = [](const Dictionary&) { return UserLib::ageAllVersions(); },
                             .checksLogin = false},
                 .next =
                     [](Layer& asking, const Dictionary&) {
                         // Only after the server has answered is success reported, and closing
                         // that notice returns to the root scene.
                         showPopup(asking, {.lines = {"快取資料已刪除"},
                                            .next = [](Popup&) { Director::get().popToRoot(); }});
                     },
                 .giveUpAnswered = Next::toRoot()});
}

}  // namespace

void TitleScene::askToClearCache()
{
    showPopup(*this, {.lines = {"要刪除快取資料嗎？\n登入時將重新取得資料",
                                {"※請於重新啟動完成之後，\n尚未進行遊戲的狀況下嘗試", 14, Red}},
                      .yes = clearCache});
}

void TitleScene::voiceStart()
{
    greet("Voice/Title/%s1.wav");
}

void TitleScene::animationEnded(int, const std::string& section)
{
    if (section == "start") m_animation->play("repeat", true);
}

void TitleScene::touchEnded(const Touch&)
{
    Sound::playEffect("SE/Title/StartSelect.wav");
    // Two sources have to agree: the kit's own registration and the id and status file of the
    // game. tuto_prog below 0 marks a player who has finished the tutorial.
    const auto& kit = Vantrel::cObjectManager::get();
    const uint32_t ownId = UserLib::readOwnId();
    const bool isKnown = UserLib::isStatusFile(), isTaught = UserLib::readStatusData().tuto_prog < 0;
    if (!kit.IsFastRegisted() && (ownId != 0 || isKnown)) {
        // Game data without a registration in the kit. A taught player, or one whose status file
        // is damaged, is sent to the migration; only an unfinished tutorial with a whole file may
        // be given up and begun again.
        if (isTaught || !UserLib::isStatusWhole()) return tellLostAccount();
        // Who still learns has no password yet, and begins anew as another player.
        UserLib::writeOwnId(0);
        UserLib::writeUserAgent("");
    }
    // A phone that has lost its player's id is given it again on the way of a new player.
    const bool isReady = isTaught && kit.load(Vantrel::FastLogin).number("uid") == ownId;
    // A saved battle counts only for a ready player. Its scene is pushed, so the title stays
    // beneath it, while the other ways change the scene.
    if (isReady && BattleReturnLib::isBattleSave())
        Director::get().push(routes().battleReturn(*this));
    else
        WaitSceneChange::change(*this, isReady ? routes().login() : routes().tutorial());
}

// The publisher gives each account out once. A new one would be another player's.
void TitleScene::tellLostAccount()
{
    // The change starts from the popup, which is the layer on top when the player agrees, and not
    // from the title below.
    showPopup(*this, {.lines = {"這台設備上的帳號資料已遺失，\n無法登入遊戲。\n要進行資料繼承嗎？",
                                {"※需要繼承ID和已設定的密碼", 14, Red}},
                      .yes = [](Popup& popup) { WaitSceneChange::change(popup, downloadForMigration()); }});
}
