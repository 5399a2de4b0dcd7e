#include "home/MenuScene.h"

#include "core/Routes.h"
#include "core/StillScene.h"
#include "home/MenuGrid.h"
#include "home/MenuMigrationScene.h"
#include "home/MenuMyItemScene.h"
#include "home/MenuMyStatusScene.h"
#include "home/MenuPurchaseHistoryScene.h"
#include "home/MenuSerialScene.h"
#include "home/MenuSoundPushScene.h"
#include "ui/StandInScene.h"

namespace {

template <class T>
void show(Layer&)
{
    Director::get().replace(Scene::with(make<T>()));
}

void inviteFriends(Layer&)
{
    Director::get().replace(routes().friendInvitation());
}

constexpr _MenuData Entries[] = {
    {"Menu/MyItem.png", true, show<MenuMyItemScene>},
    {"Menu/MyStatus.png", true, show<MenuMyStatusScene>},
    {"Menu/PurchaseHistory.png", true, StillScene::push<MenuPurchaseHistoryScene>},
    {"Menu/SoundPush.png", true, show<MenuSoundPushScene>},
    {"Menu/FriendInvitation.png", false, inviteFriends},
    {"Menu/DataTakeover.png", true, show<MenuMigrationScene>},
    {"Menu/Serialcode.png", false, show<MenuSerialScene>},
    {"Menu/Leaderboard.png", false, [](Layer& menu) { StillScene::push<StandInScene>(menu, "排行榜"); }},
    {"Menu/ExternalLink.png", true, [](Layer& menu) { StillScene::push<StandInScene>(menu, "相關資訊"); }},
};

}  // namespace

MenuScene::MenuScene()
{
    addHeader();
    addFooter();
    addChild(make<MenuGrid>(*this, Entries, area(), 18));
}
