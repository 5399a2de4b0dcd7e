#pragma once

#include "server/Player.h"

namespace server {

// What a player has bought for money, as far as it has been credited.
struct Purchases {
    static constexpr auto Name = "purchases";

    std::vector<std::string> orders;
    // The last day for which a monthly card has paid.
    int32_t card_day = 0;
    // Bought in each of the campaigns that reward it.
    std::map<int32_t, int32_t> campaigns;
    // How much had been bought when the player last asked anything.
    int32_t before = 0;
};

// Credits what the publisher has confirmed since, each order once, and what monthly cards bring by now.
void creditPurchases(Player& player);

}  // namespace server

template <>
inline constexpr auto fieldsOf<server::Purchases> = fields(FIELDS(server::Purchases, orders, card_day,
                                                                  campaigns, before));
