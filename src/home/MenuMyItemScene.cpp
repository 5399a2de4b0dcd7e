/*
 * Lists the player's items that haveFileter yields for DEF_ITEM_KIND_SP_GACHA, in ascending order.
 * usableItems collects them, and makeRow draws each as a window with picture, name, detail and
 * amount.
 */
#include "home/MenuMyItemScene.h"

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/nodes/ColorLayer.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/ItemThum.h"

namespace {

constexpr Color Green{118, 209, 15};

std::vector<_ItemData> usableItems()
{
    return ItemLib::itemDataSortAsc(
        ItemLib::haveFileter(ItemLib::readData(), define().DEF_ITEM_KIND_SP_GACHA));
}

RefPtr<Node> makeRow(const _ItemData& item)
{
    auto row = LayoutLib::makeWindow(LayoutLib::Window::KhakiBlack, LayoutLib::KhakiBlackLong);
    Node* thumbnail = placeCorner(*row, ItemLib::makeThum(item.item_id), {6, 4});
    thumbnail->setScale(0.7f);
    // The texts hang on this point: from a pen.y of 40 the name goes to 40, the line to 38, the
    // detail to 23 and the amount to 39.
    Point pen = thumbnail->position() + Point{thumbnail->width() - 8, thumbnail->height() / 2};
    placeCorner(*row, makeText(item.name, 14), pen);
    pen.y -= 2;
    placeCorner(*row, ColorLayer::create({109, 109, 109}, {row->width() - thumbnail->width() - 6, 1}), pen);
    placeCorner(*row, makeText(item.detail, 11), {pen.x, pen.y - 15});

    Node* number = row->addChild(makeText(fill("%d", item.num), 24, Green));
    number->setAnchor(1, 1);
    number->setPosition(Director::get().winSize().width - 40, pen.y + 1);
    Node* cross = row->addChild(makeText("×", 24, Green));
    cross->setAnchor(1, 1);
    // Needs the finished amount, since the cross ends where that starts: 30 wide and ending at
    // 280, it puts the cross at 250.
    cross->setPosition(number->position().x - number->width(), pen.y + 1);
    return row;
}

}  // namespace

MenuMyItemScene::MenuMyItemScene() : MenuPage("MyItemLabel.png")
{
    addRows<_ItemData>({.collect = usableItems, .make = makeRow}, 20);
}
