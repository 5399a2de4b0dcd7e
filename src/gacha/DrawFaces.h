#pragma once

#include "gacha/DrawRules.h"
#include "ui/LayoutLib.h"

// What the buttons of the draws look like: how many characters, and what they cost.
namespace DrawFaces {

// Three, two or one a row.
inline constexpr Pixels Narrow{186, 100}, Half{292, 100}, Wide{584, 100};

struct Offer {
    // DEF_GACHA_TYPE_..., the currency.
    int8_t type;
    int64_t num;
    int64_t price;
    // That of one, which tells how many of them come for nothing.
    int64_t single = 0;
};
// Some events have points with a picture of their own.
RefPtr<Node> makeOn(const Offer& offer, Pixels size = Narrow, RefPtr<Node> currency = nullptr);
// What the player cannot pay.
RefPtr<Node> makeOff(const Offer& offer, Pixels size = Narrow, RefPtr<Node> currency = nullptr);

// One of the buttons of a premium draw, in a row of so many.
RefPtr<Node> makePremium(const _GachaData& draw, const DrawButton& button, size_t inRow);
// The way to what a draw holds, with the mark of its campaign.
RefPtr<Node> makeDetails(int32_t campaign_id = 0);

}  // namespace DrawFaces
