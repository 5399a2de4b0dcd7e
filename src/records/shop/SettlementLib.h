#pragma once

#include "core/Fields.h"

// A product of the store.
struct _SettlementData {
    std::string product_id;
    // In the store's currency, and the premium currency it gives.
    int32_t price = 0;
    int32_t point = 0;
    // Products with a higher one stand further up. The card for a month has MonthlyCardTop.
    int32_t top = 0;
    // Its place in the list.
    int32_t index = 0;
};

template <>
inline constexpr auto fieldsOf<_SettlementData> = fields(field("id", &_SettlementData::product_id),
                                                         field("pr", &_SettlementData::price),
                                                         field("pt", &_SettlementData::point));

// What a purchase for real money needs while the app runs. None of it is stored.
namespace SettlementLib {

inline constexpr int32_t MonthlyCardTop = 999;

// The game server's products are added to the list; the publisher's, as its kit tells them, take its place.
void setSettlementData(const Dictionary& products);
void setSettlementData(const Array& products);
const std::vector<_SettlementData>& getAllSettlementData();
// The empty product for a place that the list does not have.
_SettlementData getSettlementData(int32_t index);

// Days that the player's monthly card still runs; below 1 there is none.
void setMonthlyCardData(const Dictionary& card);
int32_t getMonthlyCardData();

// How the last purchase ended.
enum class PaymentState { None, Ok, Ng, Cancel };
void setPaymentState(PaymentState state);
PaymentState getPaymentState();

// Forgets the products and the last purchase.
void init();

}  // namespace SettlementLib
