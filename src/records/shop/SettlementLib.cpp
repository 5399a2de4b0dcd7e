/*
 * Keeps the store's product list, the days left on the monthly card and the outcome of the last
 * purchase in one per-run record. The list is filled from a Dictionary, which appends, or from an
 * Array, which first clears it, and is read back whole or by place. Calling init drops the list
 * and the outcome but leaves the days of the card.
 */
#include "records/shop/SettlementLib.h"

#include "engine/PerRun.h"

namespace {

struct Settlement {
    std::vector<_SettlementData> products;
    int32_t surplus_day = 0;
    SettlementLib::PaymentState state = SettlementLib::PaymentState::None;
};

PerRun<Settlement> settlement;

// The last word of a product tells how much it brings, or that it is the card for a month.
bool isMonthlyCard(const std::string& product_id)
{
    // Without an underscore rfind gives npos, and adding 1 wraps to 0, so the whole id is
    // searched. "gem_60" is no card, for its m stands before the last word; "gem_m30" is one.
    return product_id.find('m', product_id.rfind('_') + 1) != std::string::npos;
}

}  // namespace

namespace SettlementLib {

void setSettlementData(const Dictionary& products)
{
    int32_t index = 0;
    for (_SettlementData& product : readList<_SettlementData>(products)) {
        product.index = index++;
        settlement->products.push_back(std::move(product));
    }
}
void setSettlementData(const Array& products)
{
    settlement->products.clear();
    for (int32_t index = 0; size_t(index) < products.size(); ++index) {
        const Dictionary& product = products.dictionary(index);
        const std::string& id = product.text("product_id");
        // The first product gets 99, the next 98 and so on, so ordering by top keeps the order of
        // the list with the card above it.
        settlement->products.push_back({.product_id = id,
                                        .price = static_cast<int32_t>(product.number("price")),
                                        .point = static_cast<int32_t>(product.number("gold")),
                                        .top = isMonthlyCard(id) ? MonthlyCardTop : 99 - index,
                                        .index = index});
    }
}
const std::vector<_SettlementData>& getAllSettlementData() { return settlement->products; }
_SettlementData getSettlementData(int32_t index)
{
    const std::vector<_SettlementData>& products = settlement->products;
    // The test for a negative index comes first, for the cast would turn -1 into a huge size.
    return index >= 0 && size_t(index) < products.size() ? products[index] : _SettlementData();
}

void setMonthlyCardData(const Dictionary& card) { settlement->surplus_day = card.number("surplus_day"); }
int32_t getMonthlyCardData() { return settlement->surplus_day; }

void setPaymentState(PaymentState state) { settlement->state = state; }
PaymentState getPaymentState() { return settlement->state; }

void init()
{
    settlement->products.clear();
    settlement->state = PaymentState::None;
}

}  // namespace SettlementLib
