/*
 * Shows a web page on a menu page and leads back to the external links.
 */
#include "home/MenuWebScene.h"

#include "core/Base.h"
#include "home/MenuExternalLinkScene.h"
#include "ui/web/LayoutWebView.h"

MenuWebScene::MenuWebScene(const _WebPageData& page) : MenuPage(page.label, Align::Left)
{
    // Comes before area() is read, so the web view leaves this strip free.
    takeFromTop(10 * Base::getRatio().height);
    addChild(LayoutWebView::createWithRect(page.address(), area()), -1)->onVisible();
}

void MenuWebScene::goBack()
{
    Director::get().replace(Scene::with(make<MenuExternalLinkScene>()));
}
