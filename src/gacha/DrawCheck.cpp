/*
 * Works out what an order costs, asks the player to confirm it and sends it to the server.
 * askForDraw gets the price and the number of draws from payFor, which passes premium orders with
 * tickets on to payByTickets. When the player agrees, makeDraw sends the order, and the reply's
 * results go to the scene that shows them. The price here serves the question and the check of
 * what is held; the request carries just the order, without any amount.
 */
#include "gacha/DrawCheck.h"

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "gacha/GachaAnimScene.h"
#include "records/things/ItemLib.h"
#include "ui/popups/Popup.h"
#include "ui/requests/Ask.h"

namespace {

bool isForPoints(const _GachaData& draw)
{
    return draw.type == define().DEF_GACHA_TYPE_GAME || draw.type == define().DEF_GACHA_TYPE_EVENT;
}

struct Payment {
    Price price;
    int64_t draws;
};

Payment payByTickets(const _GachaData& draw, int8_t ticket_id)
{
    const _Define& d = define();
    // For the draw's own tickets the order holds a kind and no item id, so the item comes from
    // sp_ticket_id. Silver and gold orders hold the item's id itself.
    const bool isSpecial = ticket_id == d.DEF_ITEM_KIND_SP_GACHA;
    const _ItemData item = ItemLib::readData(isSpecial ? draw.sp_ticket_id : uint32_t(ticket_id));
    const int needed = isSpecial                                 ? draw.sp_ticket_num
                       : ticket_id == d.DEF_ITEM_ID_SILVER_GACHA ? d.DEF_GACHA_TICKET_USE_SILVER
                                                                 : d.DEF_GACHA_TICKET_USE_GOLD;
    // Tickets pay for one draw at a time, however many of them it needs.
    return {{needed, item.num, item.name}, 1};
}

Payment payFor(const _GachaData& draw, const DrawOrder& order)
{
    const _Define& d = define();
    // Tickets count only for premium draws; for the other types the order is priced in points even
    // if it names a ticket.
    if (order.ticket_id && draw.type == d.DEF_GACHA_TYPE_REAL) return payByTickets(draw, order.ticket_id);
    const _UserStatus status = UserLib::readStatusData();
    // The catalogue's sizes are counted from zero and num_flg from one: 2 gives index 1 and 3
    // gives index 2. Anything else falls back to the first size, though Most does not use the
    // index at all.
    const size_t size = order.num_flg == 2 || order.num_flg == 3 ? size_t(order.num_flg - 1) : 0;
    const DrawOffer offer = order.num_flg == DrawOrder::Most ? GachaLib::getNumPrice(draw, status)
                                                             : DrawOffer{draw.num[size], draw.price[size]};
    if (draw.type == d.DEF_GACHA_TYPE_REAL)
        return {{offer.price, status.lomix, d.DEF_NAME_POINT_LOMIX}, offer.num};
    if (draw.type == d.DEF_GACHA_TYPE_EVENT)
        return {{offer.price, status.event, d.DEF_NAME_POINT_EVENT}, offer.num};
    // Glory is what remains for every type that is neither premium nor event.
    return {{offer.price, status.sp, d.DEF_NAME_POINT_GLORY}, offer.num};
}

void makeDraw(Popup& popup, uint32_t tab_id, const _GachaData& draw, const DrawOrder& order)
{
    // Draws for points know only one and many.
    const int num_flg = isForPoints(draw) ? order.num_flg == DrawOrder::Most : order.num_flg;
    ask(popup,
        {.request = {.path = "gacha/set_chara.php",
                     .keys = {{"gacha_id", draw.gacha_id},
                              {"num_flg", num_flg},
                              {"ticket_id", order.ticket_id},
                              {"confirmed_flg", order.isConfirmed}},
                     .parts = {"user_status", "user_chara", optional("user_item"), optional("user_present"),
                               optional("gacha_data"), optional("user_gacha_first"),
                               optional("user_mission")},
                     .read = [](const Dictionary& reply) { return reply.dictionary("result_data").exists(); },
                     .flags = RequiredCheckLib::requiredMainteOnlyCheck(),
                     .version = UserLib::gachaVersion("chara")},
         .next = [tab_id, type = draw.type](Layer&, const Dictionary& reply) {
             Director::get().replaceAll(Scene::with(make<GachaAnimScene>(
                 tab_id, type, GachaLib::setAllResultData(reply.dictionary("result_data")),
                 GachaLib::setAllPresentBonusData(reply.dictionary("gacha_present_bonus")))));
         }});
}

}  // namespace

void askForDraw(Layer& screen, uint32_t tab_id, const _GachaData& draw, const DrawOrder& order)
{
    const auto [price, draws] = payFor(draw, order);
    // Missing tickets of the draw's own kind end in a plain message, without the offer to buy
    // premium currency that other shortages get.
    if (price.isShort() && order.ticket_id == define().DEF_ITEM_KIND_SP_GACHA)
        return showPopup(screen, {.lines = {{"轉蛋所需要的票券不足！", 15}}});

    // A shortage names the missing part: with 50 needed and 30 held, the question speaks of 20.
    const std::string question = price.isShort() ? fill("%d%s不足。\n要購買%s嗎？", price.needed - price.held,
                                                        price.name, define().DEF_NAME_POINT_LOMIX)
                                                 : fill("確定要使用%s抽選 %d 次嗎？", price.name, draws);
    showPopup(
        screen,
        {.lines = {{fill("【%s】", draw.name), 12},
                   {question, 11},
                   {fill("目前持有的%s：%d", price.name, price.held), 11},
                   {makeTextLine({{fill("需要使用的%s：", price.name), Black}, {toText(price.needed), Red}},
                                 11)}},
         .yes = [=](Popup& popup) { makeDraw(popup, tab_id, draw, order); },
         .price = price});
}
