/*
 * Shows the player's materials by the current filter and order, without picks; collecting, drawing
 * and counting are left to OwnedMaterials, so a change there reaches the sale screen too.
 */
#include "weapon/MaterialListScene.h"

#include "core/Routes.h"
#include "engine/Director.h"
#include "weapon/OwnedMaterials.h"

MaterialListScene::MaterialListScene()
{
    addFooter();
    addBackBar(ReturnLib::Length::Short, "WeaponLabel.png", Align::Left);
    addOrder(SortList::MaterialList);
    addHint("這是您所持有的素材一覽");
    addGrid<_MaterialNum>({.collect = [this] { return OwnedMaterials::collect(where(), sort()); },
                           .make = OwnedMaterials::makeThumbnail,
                           .count = OwnedMaterials::makeBox});
}

void MaterialListScene::goBack()
{
    Director::get().replace(routes().weapons());
}
