/*
 * Shows the shop's menu, and the purchase campaign to a player who has just entered.
 * collectGoods() describes each row together with the function that a tap on it calls, and
 * makeRow() turns the description into a ShopRow. Most goods have a page of their own that
 * replaces this scene; the two that add room for characters and weapons are asked about on the
 * menu itself.
 */
#include "shop/ShopScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "engine/Director.h"
#include "records/shop/ShopLib.h"
#include "shop/BoxLimits.h"
#include "shop/PaymentPopups.h"
#include "shop/ShopLomixScene.h"
#include "shop/ShopPackScene.h"
#include "shop/ShopRow.h"
#include "shop/ShopTicketScene.h"
#include "ui/Place.h"

namespace {

constexpr Color Ink{24, 24, 24};

// Something that the shop sells, and where.
struct Goods {
    // The pictures are named by it.
    const char* name;
    std::string text;
    // Gets the menu it was tapped on, which the questions about more room need to stand on.
    std::function<void(ShopScene&)> open;
    // With 0 the row shows no price; that holds for the goods with a page of their own.
    int32_t price = 0;
    // What the recommended pack saves.
    int profit = 0;
};

// Arguments are fixed at compile time, so every use is a plain function that fits Goods::open
// without a capture. An address such as &HealPacks works here because it is a constant with static
// storage.
template <class Page, auto... Arguments>
void openPage(ShopScene&)
{
    Director::get().replace(Scene::with(make<Page>(Arguments...)));
}

int profitOf(const ShopPacks& packs)
{
    const auto all = packs.read();
    const auto bargain =
        std::ranges::find_if(all, [](const _ShopItemData& pack) { return pack.bargain != 0; });
    // 0 when no pack is recommended, and then makeRow() leaves out the balloon.
    return bargain == all.end() ? 0 : bargain->profit;
}

std::vector<Goods> collectGoods()
{
    const _Define& d = define();
    std::vector<Goods> goods{
        {"Lomix", fill("可在商店或轉蛋使用%s進行購買。", d.DEF_NAME_POINT_LOMIX), openPage<ShopLomixScene>}};
    // Tickets get a row only while there are packs of them to sell.
    if (!ShopLib::readGachaTicketData().empty())
        goods.push_back({"GachaTicket", "這是可以抽選特殊轉蛋的票券", openPage<ShopTicketScene>});
    goods.push_back({"Heal", "讓行動值恢復至上限。", openPage<ShopPackScene, &HealPacks>, 0,
                     std::max(0, profitOf(HealPacks))});
    goods.push_back({"Revival", "可在遊戲結束時讓隊伍復活。", openPage<ShopPackScene, &RevivalPacks>, 0,
                     profitOf(RevivalPacks)});
    goods.push_back(
        {"Time", "可以縮短探索需要的時間。", openPage<ShopPackScene, &TimePacks>, 0, profitOf(TimePacks)});
    goods.push_back({"Ext", fill("讓同伴角色持有欄位的上限增加 %d 個。", d.DEF_SHOP_CHARA_LIMIT_ADD),
                     [](ShopScene& shop) { askForCharaRoom(shop); }, d.DEF_SHOP_CHARA_LIMIT_PRICE});
    goods.push_back({"WeaponExt", fill("讓武器持有欄位的上限增加 %d 個。", d.DEF_SHOP_WEAPON_LIMIT_ADD),
                     [](ShopScene& shop) { askForWeaponRoom(shop); }, d.DEF_SHOP_WEAPON_LIMIT_PRICE});
    return goods;
}

RefPtr<Node> makeBalloon(int profit)
{
    auto balloon = Sprite::create("Shop/Balloon.png");
    auto words =
        NumberLib::makeRow({Sprite::create("Shop/BargainSale.png"), NumberLib::makeNormalNum(profit),
                            Sprite::create("Shop/Piece1.png"), Sprite::create("Shop/ProfitLabel.png")},
                           1);
    words->setAnchor(0.5f, 0.5f);
    placeMiddle(*balloon, std::move(words), balloon->contentSize().middle() + Point{0, 2});
    return balloon;
}

RefPtr<Node> makeRow(const Goods& goods)
{
    const std::string name = goods.name;
    // Compared as a std::string; == on the bare pointers would compare addresses, not letters.
    const bool isFirst = name == "Lomix", isTicket = name == "GachaTicket";
    auto row = ShopRow{.icon = Sprite::create(fill("Shop/%sIcon.png", name)),
                       .corner = {0, isTicket ? 10.0f : 4.0f},
                       .name = Sprite::create(isFirst ? "Shop/LomixBuyBlueLabel.png"
                                                      : fill("Shop/%sLabel.png", name)),
                       .text = goods.text,
                       .size = 8,
                       .color = isFirst ? Ink : Black,
                       .price = goods.price,
                       .frame = isFirst ? "Shop/LomixFrame.png" : "All/Frame/ListButton.png"}
                   .make();
    if (goods.profit) {
        auto balloon = makeBalloon(goods.profit);
        // The balloon's right edge ends 6 before the row's: in a row 300 wide, a balloon of 80 has
        // its middle at 254 and ends at 294. It takes the side where a price would stand, but the
        // goods with a profit have none here.
        const Point place{row->width() - balloon->width() / 2 - 6, row->height() / 2};
        placeMiddle(*row, std::move(balloon), place);
    }
    return row;
}

}  // namespace

ShopScene::ShopScene(bool hasEntered)
{
    addHeader();
    addFooter();
    addRows<Goods>({.collect = collectGoods,
                    .make = makeRow,
                    .tapped = [this](const Goods& goods) { goods.open(*this); }},
                   16);
    // A campaign_id of 0 means that no campaign is running. The pages of the shop come back with
    // hasEntered false, so the popup isn't repeated each time the player returns to the menu.
    if (hasEntered && ShopLib::readPaymentBonusData().campaign_id) once(&ShopScene::showPaymentBonus, 0.2f);
}

// Without the leading :: the name would mean this method, which takes no argument.
void ShopScene::showPaymentBonus()
{
    ::showPaymentBonus(*this);
}
