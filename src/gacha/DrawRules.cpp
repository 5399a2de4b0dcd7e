/*
 * Decides which buttons a draw offers, from the catalogue, the player's tickets or points and the
 * record of first draws. premium gives rows and forPoints a pair, each button with the order that
 * is sent if it is pressed. freeDraws is plain arithmetic on an offer.
 */
#include "gacha/DrawRules.h"

#include "core/DefineLib.h"
#include "records/things/ItemLib.h"

DrawTickets DrawTickets::read()
{
    // The items are read once and both counts are taken from that one reading.
    const Dictionary items = ItemLib::readDictionary();
    const auto held = [&items](int8_t id) { return ItemLib::setData(items, uint32_t(id)).num; };
    return {held(define().DEF_ITEM_ID_GOLD_GACHA), held(define().DEF_ITEM_ID_SILVER_GACHA)};
}

std::vector<std::vector<DrawButton>> DrawRules::premium(const _GachaData& draw, const GachaFirstFlags& first,
                                                        const DrawTickets& tickets)
{
    const _Define& d = define();
    // A draw that takes nothing but its own tickets has this single button, whatever else the
    // player holds.
    if (draw.lottery_limit == d.DEF_GACHA_LOTTERY_LIMIT_SP_TICKET)
        return {{{{1, d.DEF_ITEM_KIND_SP_GACHA}, 1, draw.sp_ticket_num}}};

    const auto size = [&draw](size_t size) {
        // The order's num_flg is one above the index; payFor subtracts it again.
        return DrawButton{{int8_t(size + 1)}, draw.num[size], draw.price[size]};
    };
    const bool hasSilver = tickets.silver >= d.DEF_GACHA_TICKET_USE_SILVER;
    const bool hasGold = tickets.gold >= d.DEF_GACHA_TICKET_USE_GOLD;
    const bool isConfirmOpen =
        draw.confirmed_flg && GachaLib::isFirstLot(first, draw.gacha_id, d.DEF_GACHA_NUM_FLG_TEN_TIMES);

    std::vector<std::vector<DrawButton>> rows;
    if (draw.confirmed_flg) {
        DrawButton confirm = size(2);
        confirm.order.isConfirmed = true;
        confirm.isOn = isConfirmOpen;
        rows.push_back({confirm});
    }
    // While the confirmed draw is open, the third size is left out here, as it already stands in
    // the row above. Once that is used up, the row has three buttons again. Held tickets replace
    // this row by one ticket button, silver before gold, unless the draw takes premium currency
    // only.
    if ((!hasSilver && !hasGold) || draw.lottery_limit == d.DEF_GACHA_LOTTERY_LIMIT_LOMIX)
        rows.push_back(isConfirmOpen ? std::vector{size(0), size(1)}
                                     : std::vector{size(0), size(1), size(2)});
    else if (hasSilver)
        rows.push_back({{{1, d.DEF_ITEM_ID_SILVER_GACHA}, 1, d.DEF_GACHA_TICKET_USE_SILVER}});
    else
        rows.push_back({{{1, d.DEF_ITEM_ID_GOLD_GACHA}, 1, d.DEF_GACHA_TICKET_USE_GOLD}});
    return rows;
}

std::vector<DrawButton> DrawRules::forPoints(const _GachaData& draw, const _UserStatus& status)
{
    const _Define& d = define();
    const bool isEvent = draw.type == d.DEF_GACHA_TYPE_EVENT;
    const int64_t points = isEvent ? status.event : status.sp, price = draw.price[0];
    const int64_t most = isEvent ? d.DEF_GACHA_EVENT_MAX : d.DEF_GACHA_NORMAL_MAX;
    const int64_t affordable = DrawOffer::affordable(points, price);
    // If glory pays for 7 and the limit is 10, the button offers 7. If it pays for 1, the button
    // shows 2 and stays off, as the points fall short of twice the price.
    const int64_t several = affordable > most ? most : std::max<int64_t>(affordable, 2);
    // Event points that pay for one are enough for the other button too, which then asks for one.
    return {{{1}, draw.num[0], price, points >= price},
            {{DrawOrder::Most}, several, several * price, points >= (isEvent ? price : 2 * price)}};
}

int64_t DrawRules::freeDraws(int64_t num, int64_t price, int64_t single)
{
    // Single draws that the price would buy are taken from the number: 11 for 2500 at 250 each
    // leaves 11 - 10 = 1. The checks keep a single price of 0 from being divided by, and a dearer
    // offer gives 0 instead of a negative number.
    return num > 0 && price > 0 && single > 0 ? std::max<int64_t>(0, num - price / single) : 0;
}
