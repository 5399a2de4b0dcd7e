#pragma once

#include "ui/requests/KitScene.h"

// The way into the shop: what it sells, what the phone's store sells, and the monthly card. Leads to the
// menu, or straight to the premium currency for a player who lacks some for an item of this kind.
class ShopDownload final : public KitScene {
public:
    explicit ShopDownload(int itemKind = 0);

private:
    Requests requests() override;
    void giveUp() override { giveUpAnswered(); }
    void done() override;

    Request shop() const;
    Request monthlyCard();

    int m_itemKind;
};
