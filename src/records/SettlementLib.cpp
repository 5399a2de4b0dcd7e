/*
 * Keeps a list of products, a day count and a payment state in one shared object, which the
 * setters fill and the getters read. Products from a Dictionary are appended while those from a
 * vector replace the list, so init() has to come before the former when old products must go.
 * init() leaves surplus_day as it is.
 */
#include "records/SettlementLib.h"

#include "engine/PerRun.h"

namespace {

struct Settlement {
    std::vector<_SettlementData> products;
    int32_t surplus_day = 0;
    SettlementLib::PaymentState state = SettlementLib::PaymentState::None;
};

PerRun<Settlement> settlement;

}  // namespace

namespace SettlementLib {

void setSettlementData(const Dictionary& products)
{
    int32_t index = 0;
    for (_SettlementData& product : readList<_SettlementData>(products)) {
        // Counts from 0 in each call, so it equals the place in the list only if that was empty
        // before.
        product.index = index++;
        settlement->products.push_back(std::move(product));
    }
}
void setSettlementData(std::vector<_SettlementData> products) { settlement->products = std::move(products); }
const std::vector<_SettlementData>& getAllSettlementData() { return settlement->products; }
_SettlementData getSettlementData(int32_t index)
{
    const std::vector<_SettlementData>& products = settlement->products;
    // An index below 0 or past the end gives an empty record.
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
