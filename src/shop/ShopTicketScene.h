#pragma once

#include "ui/lists/ListScreen.h"

// Tickets for draws, in packs that save some against single ones.
class ShopTicketScene final : public ListScreen {
public:
    ShopTicketScene();

private:
    void goBack() override;
    void buy(const struct _ShopItemData& pack);
};
