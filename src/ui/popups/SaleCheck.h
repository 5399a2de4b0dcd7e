#pragma once

#include "ui/popups/Popup.h"

// What a player sees before something is sold.
struct SaleCheck {
    // Thumbnails of what goes, and how many there could be: five stand side by side, smaller than in a list.
    std::vector<RefPtr<Node>> things;
    int places = 1;
    // SaleLib::makeWindow.
    std::vector<RefPtr<Node>> windows;
    // In a window of their own.
    std::vector<Block> notes;
    // Something rare goes: the player is asked once more, with this in red.
    std::string warning;
    const char* last = "您確定要繼續嗎？";
    // Who says no then has said no to all of it.
    bool closesWithWarning = false;
    PopupAction sell;
};

//     askBeforeSale(*this, {.things = makeThumbnails(picks()),
//                           .places = define().DEF_WEAPON_SALE_SELECT_MAX,
//                           .windows = {SaleLib::makeWindow(515, SaleLib::amountsOf(Gold, gain, money))},
//                           .notes = {fill("將%s出售並獲得%s", d.DEF_NAME_WEAPON, d.DEF_NAME_POINT_GOLD)},
//                           .warning = isRare ? "…" : "",
//                           .sell = [this](Popup& popup) { ask(popup, {...}); }});
void askBeforeSale(Layer& caller, SaleCheck check);

// What it is made of, for other questions. Thumbnails five in a row, smaller than in a list, and the places
// that are left.
RefPtr<Node> makePlaces(std::vector<RefPtr<Node>> things, int count);
// Texts in a window of their own.
RefPtr<Node> makeNotes(const std::vector<Block>& notes);
