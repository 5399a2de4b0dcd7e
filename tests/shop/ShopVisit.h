/*
 * Gives the shop's tests a game that has already come home, the balance from the phone's records,
 * and a way past the page that covers the shop on entering.
 */
#pragma once

#include "core/UserLib.h"
#include "shop/ShopScene.h"
#include "tests/Game.h"

// A player at home, and the way into the shop.
class ShopVisit : public ::testing::Test {
public:
    static constexpr const char* Close = "Popup/Button/Close.png";

    ShopVisit() { game.comeHome(); }

    static int32_t lomix() { return UserLib::readStatusData().lomix; }

    void enter()
    {
        game.tap("All/Footer/ShopButton.png");
        game.until("Shop/PaymentBonus/NowLomix.png");
        game.run(0.5);
        game.tap(Close);
        game.until<ShopScene>();
    }

    Game game;
};
