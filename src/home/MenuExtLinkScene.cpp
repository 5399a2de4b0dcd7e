/*
 * Lists the recommended sites as rows, each drawn by makeRow() and opened in the browser by a tap.
 * The page hands addRows() the source, the drawing, the tap and the note for an empty list.
 */
#include "home/MenuExtLinkScene.h"

#include "core/ObjCMyStd.h"
#include "home/MenuExternalLinkScene.h"
#include "records/home/ExtLinkLib.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> makeRow(const _ExtLinkData& site)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, LayoutLib::CreamFrameLong);
    auto pencil = Sprite::create("Menu/Pencil.png");
    auto name = makeText(site.name, 14, Black);
    // With a pencil 60 wide, a window 80 high and a name 16 high, the name goes to (50, 56) and
    // the detail to (50, 42). Both points are worked out before the name is moved into the window.
    const Point corner{pencil->width() - 10, window->height() - name->height() - 8};
    const Point below = corner - Point{0, name->height() - 2};
    placeMiddle(*window, pencil, {pencil->width() / 2 - 15, window->height() / 2 + 3});
    placeCorner(*window, std::move(name), corner);
    placeCorner(*window, makeText(site.detail, 12, Black), below);
    return window;
}

}  // namespace

MenuExtLinkScene::MenuExtLinkScene() : MenuPage("ExtLinkLabel.png")
{
    addRows<_ExtLinkData>({.collect = ExtLinkLib::readAllData,
                           .make = makeRow,
                           .tapped = [](auto& site) { ObjCMyStd::openURL(site.url); },
                           .note = "目前沒有推薦網站的情報。"});
}

void MenuExtLinkScene::goBack()
{
    // The links menu is built anew, since this screen does not return to one kept beneath it.
    Director::get().replace(Scene::with(make<MenuExternalLinkScene>()));
}
