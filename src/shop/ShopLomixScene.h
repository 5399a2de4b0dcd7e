#pragma once

#include "records/shop/SettlementLib.h"
#include "ui/lists/ListScreen.h"

// Premium currency for money: the products of the phone's store, above them the card that brings some every
// day of a month. Nothing is sold before the publisher has told how long the player's card still runs.
class ShopLomixScene final : public ListScreen {
public:
    ShopLomixScene();

private:
    void goBack() override;
    void askForCard();
    void waitForCard();
    void choose(const _SettlementData& product);
    void openHistory();
    void unlock() { m_isReady = true; }

    bool m_isReady = false;
};
