#pragma once

#include "ui/lists/ListScreen.h"

// All that the shop sells, a row each.
class ShopScene final : public ListScreen {
public:
    // Who enters the shop hears of the campaign that rewards purchases.
    explicit ShopScene(bool hasEntered = false);

private:
    void showPaymentBonus();
};
