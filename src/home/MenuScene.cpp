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

namespace {

template <class T>
void show(Layer&)
{
    Director::get().replace(Scene::with(make<T>()));
}

template <Routes::Screen Routes::*Screen>
void leadTo(Layer&)
{
    Director::get().replace((routes().*Screen)());
}

constexpr _MenuData Entries[] = {
    {"Menu/MyItem.png", true, show<MenuMyItemScene>},
    {"Menu/MyStatus.png", true, show<MenuMyStatusScene>},
    {"Menu/PurchaseHistory.png", true, StillScene::push<MenuPurchaseHistoryScene>},
    {"Menu/SoundPush.png", true, show<MenuSoundPushScene>},
    {"Menu/DataTakeover.png", true, show<MenuMigrationScene>},
    {"Menu/Serialcode.png", false, show<MenuSerialScene>},
};

}  // namespace

MenuScene::MenuScene()
{
    addHeader();
    addFooter();
    addChild(make<MenuGrid>(*this, Entries, area(), 18));
}
