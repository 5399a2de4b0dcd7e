#pragma once

#include <vector>

#include "records/shop/GachaLib.h"

// What a button of the draws asks for.
struct DrawOrder {
    // One of the three sizes of the catalogue, or as many as the player's points pay for.
    static constexpr int8_t Most = 4;

    int8_t num_flg = 0;
    // DEF_ITEM_ID_SILVER_GACHA or GOLD, DEF_ITEM_KIND_SP_GACHA for the draw's own tickets, 0 for none.
    int8_t ticket_id = 0;
    // The ten that hold one of the highest rarity for certain.
    bool isConfirmed = false;

    bool operator==(const DrawOrder&) const = default;
};

struct DrawButton {
    DrawOrder order;
    // How many characters for how much of the draw's currency, or for how many tickets.
    int64_t num = 0;
    int64_t price = 0;
    bool isOn = true;
};

// The tickets that the player has.
struct DrawTickets {
    int32_t gold = 0;
    int32_t silver = 0;

    static DrawTickets read();
};

// Which buttons a draw has now.
namespace DrawRules {

// Rows, from the top down. Whoever has tickets spends those first, where the draw takes them.
std::vector<std::vector<DrawButton>> premium(const _GachaData& draw, const GachaFirstFlags& first,
                                             const DrawTickets& tickets);
// One, and several, for glory or event points.
std::vector<DrawButton> forPoints(const _GachaData& draw, const _UserStatus& status);

// How many of a draw's characters come for nothing, against single ones at this price.
int64_t freeDraws(int64_t num, int64_t price, int64_t single);

}  // namespace DrawRules
