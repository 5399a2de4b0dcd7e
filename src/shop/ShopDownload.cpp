/*
 * Fetches the game server's goods, the store's products and the monthly card's remaining days,
 * then gives way to a shop page. What the requests bring goes into shared records such as
 * SettlementLib, from which the pages read it. The item kind from the constructor matters in
 * done() alone, where it chooses the page.
 */
#include "shop/ShopDownload.h"

#include "core/DefineLib.h"
#include "core/ShareLib.h"
#include "core/UserLib.h"
#include "engine/Director.h"
#include "engine/nodes/Scene.h"
#include "records/shop/SettlementLib.h"
#include "shop/ShopLomixScene.h"
#include "shop/ShopScene.h"

namespace {

constexpr int NoMonthlyCard = 91910;

}  // namespace

ShopDownload::ShopDownload(int itemKind)
    : KitScene({.picture = "All/BG/Red.png", .isVeiled = false}), m_itemKind(itemKind)
{
    SettlementLib::init();
}

Requests ShopDownload::requests()
{
    return {[this] { return shop(); }, [this] { return products(); }, [this] { return monthlyCard(); }};
}

Request ShopDownload::shop() const
{
    return {.path = "shop/download.php",
            .parts = {"user_status", "user_item", "heal_data", "revival_data", "time_data",
                      "gacha_ticket_data", optional("payment_bonus_data")},
            .read =
                [](const Dictionary& reply) {
                    // An answer without settlement_data leaves the stored list as it was and
                    // counts as unread.
                    const Dictionary& products = reply.dictionary("settlement_data");
                    if (products.exists()) SettlementLib::setSettlementData(products);
                    return products.exists();
                },
            .version = UserLib::ShopVersion,
            .onlyReads = true};
}

Request ShopDownload::monthlyCard()
{
    return askKit(Vantrel::MonthlyCard, {{"uid", share().ownId}, {"action", "surplus_day"}}, NoMonthlyCard,
                  [this](const Vantrel::Answer& answer) {
                      // Returns before goOn(), so a failed answer neither stores days nor moves
                      // the scene on.
                      if (!answer.isSuccess()) return fail(NoMonthlyCard);
                      SettlementLib::setMonthlyCardData(answer.values);
                      goOn();
                  });
}

void ShopDownload::done()
{
    const _Define& d = define();
    // Any other kind leads to the menu, whose true argument marks a fresh entry and lets it show
    // the payment bonus.
    const bool lacksLomix = m_itemKind == d.DEF_ITEM_KIND_HEAL || m_itemKind == d.DEF_ITEM_KIND_GOLD_GACHA ||
                            m_itemKind == d.DEF_ITEM_KIND_TIME;
    Director::get().replace(lacksLomix ? Scene::with(make<ShopLomixScene>())
                                       : Scene::with(make<ShopScene>(true)));
}
