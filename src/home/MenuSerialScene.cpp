/*
 * Lists the campaigns from SerialLib, each with its name and end date, or a note when there are
 * none. A tap replaces the list with the code entry for that campaign's serial_id.
 */
#include "home/MenuSerialScene.h"

#include "home/MenuSerialInput.h"
#include "records/home/SerialLib.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"

namespace {

RefPtr<Node> makeRow(const _SerialData& campaign)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::CreamFrame, LayoutLib::CreamFrameLong);
    // With y at 60 and a name 14 high, the name's middle lies at 46 and the date's at 23, half of
    // what remains.
    float x = window->width() / 2, y = window->height();
    placeMiddle(*window, Sprite::create("Menu/Pencil.png"), {0, y / 2 + 3});
    auto name = makeText(campaign.name, 12, Black);
    float line = name->height();
    placeMiddle(*window, std::move(name), {x, y - line});
    placeMiddle(*window, makeText(campaign.entry_end_date, 12, Black), {x, (y - line) / 2});
    return window;
}

void openInput(const _SerialData& campaign)
{
    Director::get().replace(Scene::with(make<MenuSerialInput>(campaign.serial_id)));
}

}  // namespace

MenuSerialScene::MenuSerialScene() : MenuPage("SerialCodeLabel.png")
{
    addRows<_SerialData>({.collect = SerialLib::sortReadAllSerialData,
                          .make = makeRow,
                          .tapped = openInput,
                          .note = "現在沒有可以輸入的代碼。"});
}
