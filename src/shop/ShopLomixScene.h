#pragma once

#include "records/shop/SettlementLib.h"
#include "ui/lists/ListScreen.h"

// Premium currency for money: the products of the phone's store, above them the card that brings some every
// day of a month. Nothing is sold before the publisher has told how long the player's card still runs; when
// it fails to, a tap has it asked again, and goes through once it has answered.
class ShopLomixScene final : public ListScreen {
public:
    ShopLomixScene();

private:
    void goBack() override;
    void askForCard();
    void waitForCard();
    void hearNoCard(int code);
    // Lets one tap through at a time.
    bool takes(std::function<void()> tap);
    void choose(const _SettlementData& product);
    void resume();
    void openHistory();
    void unlock();

    bool m_isReady = false;
    bool m_isUnanswered = false;
    bool m_isOutdated = false;
    // Waits for the publisher.
    std::function<void()> m_tap;
};
