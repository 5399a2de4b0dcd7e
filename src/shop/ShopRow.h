#pragma once

#include "ui/NumberLib.h"

// A row of the shop: what is sold and how much of it, a word about it, and its price.
struct ShopRow {
    // Stands at the lower left.
    RefPtr<Node> icon;
    Point corner{0, 4};
    // The name, as a picture.
    RefPtr<Node> name;
    // Things in the row, each a piece, several a set; 0 says nothing.
    int32_t pieces = 0;
    // In place of them, an amount of premium currency.
    int32_t points = 0;
    std::string text;
    float size = 10;
    Color color{0, 0, 255};
    // In premium currency, or in that of the phone's store.
    int32_t price = 0;
    bool isMoney = false;
    const char* frame = "All/Frame/ListButton.png";

    RefPtr<Sprite> make() const;
};
