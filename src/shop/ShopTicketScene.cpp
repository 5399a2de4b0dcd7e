/*
 * Sells tickets for the gacha: the recommended pack as a banner, the others as a list below it.
 * Both lead to buy(), which hands the question and the request to askForPack(). After a purchase a
 * new scene reads the packs again, while a sale that has ended leads back through the shop's
 * download.
 */
#include "shop/ShopTicketScene.h"

#include "core/Sound.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "shop/ShopPackScene.h"
#include "shop/ShopRow.h"
#include "shop/ShopScene.h"

namespace {

// Below each row.
constexpr float Gap = 21;
constexpr const char* Nothing = "　";

// How many tickets a pack brings for nothing, by the price of a single one.
int64_t freeTickets(const _ShopItemData& pack, const std::vector<_ShopItemData>& packs)
{
    const int index = ShopLib::getBaseShopId(packs, pack.base_id);
    // Without a base pack that has a price there is nothing to compare with, and the division
    // below would fail.
    if (pack.num <= 0 || index < 0 || packs[size_t(index)].price <= 0) return 0;
    const _ShopItemData& single = packs[size_t(index)];
    // If one ticket costs 5 and a pack of 11 costs 50, 55 - 50 = 5 is saved, which makes 1 free
    // ticket. Part of a ticket is dropped. The product is taken in 64 bits so that it can't
    // overflow an int.
    const int64_t saved = int64_t{pack.num} * single.price - pack.price;
    return saved > 0 ? saved / single.price : 0;
}

RefPtr<Node> makeRow(const _ShopItemData& pack, const std::vector<_ShopItemData>& packs)
{
    auto icon = Sprite::create(ShopLib::getTicketIconFullPath(pack.item_id));
    icon->setScale(0.85f);
    // Puts the icon's middle 5 above that of the frame, whose picture is loaded here just for its
    // height. With a frame of 80 and an icon of 60 the corner is 40 + 5 - 25.5 = 19.5. The scale
    // is multiplied in by hand, as height() leaves it out.
    const float corner =
        Sprite::create("All/Frame/ListButton.png")->height() / 2 + 5 - icon->height() * 0.85f / 2;
    const int64_t free = freeTickets(pack, packs);
    return ShopRow{
        .icon = std::move(icon),
        .corner = {0, corner},
        .name = Sprite::create(ShopLib::getTicketNameFullPath(pack.base_id ? pack.base_id : pack.item_id)),
        .pieces = pack.num,
        .text = free > 0 ? fill("加贈 %d 票券", free) : Nothing,
        .price = pack.price}
        .make();
}

}  // namespace

ShopTicketScene::ShopTicketScene()
{
    addHeader();
    addFooter();
    addBackBar(ReturnLib::Length::Long, "ShopLabel.png", Align::Left);
    // Sorted before the split, because ShopShelf keeps the order it is given.
    const ShopShelf shelf(ShopLib::sortItemData(ShopLib::readGachaTicketData()));
    if (shelf.bargain.item_id)
        addBelow(MenuItem::create(
            makeBargainBanner(&_Define::DEF_IMG_SHOP_GACHA_TICKET_BARGAIN_PATH, shelf.bargain),
            bind(this, [this, pack = shelf.bargain] {
                Sound::playEffect("SE/All/ContentSelect.wav");
                buy(pack);
            })));
    // The lambdas hold their own copies of the packs, since shelf ends with the constructor. A row
    // looks for its base pack among these, without the recommended one.
    addRows<_ShopItemData>(
        {.collect = [packs = shelf.packs] { return packs; },
         .make = [packs = shelf.packs](const _ShopItemData& pack) { return makeRow(pack, packs); },
         .tapped =
             [this](const _ShopItemData& pack) {
                 if (pack.item_id) buy(pack);
             }},
        Gap);
}

// The sale may have ended while the page was open.
void ShopTicketScene::buy(const _ShopItemData& pack)
{
    // When the server answers that the period is over, the route loads the goods anew instead of
    // opening this page with the old ones.
    askForPack(*this, pack, "shop/set_ticket.php", [] { return Scene::with(make<ShopTicketScene>()); },
               {{.code = &_Define::DEF_RETURN_CODE_SHOP_PURCHASE_PERIOD_END,
                 .text = "開放購買的期限已過。",
                 .next = routes().shop}});
}

void ShopTicketScene::goBack()
{
    Director::get().replace(Scene::with(make<ShopScene>()));
}
