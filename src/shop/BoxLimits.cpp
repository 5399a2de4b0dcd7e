/*
 * Builds the two popups that sell more holding slots, one for characters and one for weapons. Each
 * function gets a price from shopPrice, fills a PopupContent with the question and, where the
 * limit forbids another step, a refusal, then hands it to askForRoom. There the yes action is
 * added: it sends the request to the given path and opens a new ShopScene afterwards.
 */
#include "shop/BoxLimits.h"

#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "shop/ShopPackScene.h"
#include "shop/ShopScene.h"
#include "ui/popups/Popup.h"

namespace {

void askForRoom(Layer& shop, PopupContent content, const char* path)
{
    // Only the pointer is captured, so path must outlive the popup; both callers pass string
    // literals.
    content.yes = [path](Popup& popup) {
        ask(popup, {.request = {path, {}, {"user_status"}},
                    .next = afterPurchase([] { return Scene::with(make<ShopScene>()); })});
    };
    showPopup(shop, std::move(content));
}

}  // namespace

void askForCharaRoom(Layer& shop)
{
    const _Define& d = define();
    const Price price = shopPrice(d.DEF_SHOP_CHARA_LIMIT_PRICE);
    PopupContent content{.price = price};
    // A step that would pass the maximum is refused whole: with a maximum of 100 and steps of 5,
    // 95 slots may still grow, 96 may not.
    if (!price.isShort() &&
        UserLib::readStatusData().chara_max + d.DEF_SHOP_CHARA_LIMIT_ADD > d.DEF_MAX_CHARA)
        content.refusal = fill("%s持有欄位的上限\n已增加為最大 %d 個。", d.DEF_NAME_CHARA, d.DEF_MAX_CHARA);
    content.lines = {
        {price.question(fill("將使用 %d %s 讓%s\n持有欄位的上限增加 %d 個。\n確定要繼續嗎？", price.needed,
                             price.name, d.DEF_NAME_CHARA, d.DEF_SHOP_CHARA_LIMIT_ADD)),
         12}};
    askForRoom(shop, std::move(content), "shop/set_chara_ext.php");
}

void askForWeaponRoom(Layer& shop)
{
    const _Define& d = define();
    const Price price = shopPrice(d.DEF_SHOP_WEAPON_LIMIT_PRICE);
    const _UserStatus status = UserLib::readStatusData();
    const int left = d.DEF_SHOP_WEAPON_EXT_MAX - status.weapon_ext_cnt;
    PopupContent content{.price = price};
    // Too little currency returns before the limits are looked at. Needing 100 and holding 30, the
    // player reads that 70 are missing.
    if (price.isShort()) {
        content.lines = {
            {fill("%s不足%d。\n請問您要購買%s嗎？", price.name, price.needed - price.held, price.name), 12}};
        return askForRoom(shop, std::move(content), "shop/set_weapon_ext.php");
    }
    content.lines = {{fill("花費 %d %s 可讓%s\n持有欄位的上限增加 %d 個。\n請問您確定嗎？", price.needed,
                           price.name, d.DEF_NAME_WEAPON, d.DEF_SHOP_WEAPON_LIMIT_ADD),
                      12}};
    // Two limits apply: how often room was bought, and the total of slots. The line with the
    // remaining purchases appears only when neither refuses.
    if (left <= 0)
        content.refusal = fill("無法繼續擴充%s欄位。", d.DEF_NAME_WEAPON);
    else if (status.weapon_max + d.DEF_SHOP_WEAPON_LIMIT_ADD > d.DEF_MAX_WEAPON)
        content.refusal = fill("%s持有欄位已經達到最大值%d。", d.DEF_NAME_WEAPON, d.DEF_MAX_WEAPON);
    else
        content.lines.emplace_back(fill("尚餘 %d 次 擴充機會", left), 12, Red);
    askForRoom(shop, std::move(content), "shop/set_weapon_ext.php");
}
