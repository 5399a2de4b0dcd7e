/*
 * Shows a grid of entries, each joining a picture to a function that opens its page. Most go
 * through show(), which replaces the menu; the purchase history and the leaderboard are pushed
 * with StillScene instead.
 */
#include "home/MenuScene.h"

#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/StillScene.h"
#include "core/UserLib.h"
#include "home/MenuExternalLinkScene.h"
#include "home/MenuGrid.h"
#include "home/MenuMigrationScene.h"
#include "home/MenuMyItemScene.h"
#include "home/MenuMyStatusScene.h"
#include "home/MenuPurchaseHistoryScene.h"
#include "home/MenuSerialScene.h"
#include "home/MenuSoundPushScene.h"
#include "ui/web/WebScene.h"

namespace {

// T must be constructible without arguments, as make<T>() passes none. The unnamed Layer is there
// so that the function fits the table beside those that need the menu.
template <class T>
void show(Layer&)
{
    Director::get().replace(Scene::with(make<T>()));
}

void inviteFriends(Layer&)
{
    Director::get().replace(routes().friendInvitation());
}

void showLeaderboard(Layer& menu)
{
    // The id goes both into the page's address and into the user agent.
    const uint32_t ownId = UserLib::readOwnId();
    StillScene::push<WebScene>(menu, WebPages::Leaderboard.address(ownId), ObjCMyStd::createUserAgent(ownId));
}

constexpr _MenuData Entries[] = {
    {"Menu/MyItem.png", true, show<MenuMyItemScene>},
    {"Menu/MyStatus.png", true, show<MenuMyStatusScene>},
    {"Menu/PurchaseHistory.png", true, StillScene::push<MenuPurchaseHistoryScene>},
    {"Menu/SoundPush.png", true, show<MenuSoundPushScene>},
    {"Menu/FriendInvitation.png", false, inviteFriends},
    {"Menu/DataTakeover.png", true, show<MenuMigrationScene>},
    {"Menu/Serialcode.png", false, show<MenuSerialScene>},
    {"Menu/Leaderboard.png", false, showLeaderboard},
    {"Menu/ExternalLink.png", true, show<MenuExternalLinkScene>},
};

}  // namespace

MenuScene::MenuScene()
{
    addHeader();
    addFooter();
    addChild(makeMenuGrid(*this, Entries, area(), 18));
}
