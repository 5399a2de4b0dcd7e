/*
 * Puts the shop's entry screens and item uses into the shared routes, and must run before any of
 * these is called.
 */
#include "shop/ShopRoutes.h"

#include "core/Routes.h"
#include "shop/ItemUse.h"
#include "shop/ShopDownload.h"

void fillShopRoutes()
{
    routes().shop = [] { return Scene::with(make<ShopDownload>()); };
    routes().shopFor = [](int itemKind) { return Scene::with(make<ShopDownload>(itemKind)); };
    routes().actHeal = ItemUse::heal;
    routes().revival = ItemUse::revival;
    routes().exploreHaste = ItemUse::haste;
}
