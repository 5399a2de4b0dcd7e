#pragma once

#include "home/MenuPage.h"
#include "records/ItemLib.h"

// What the player has to use or draw with.
class MenuMyItemScene final : public MenuPage {
public:
    MenuMyItemScene();

private:
    RefPtr<Node> makeRow(const _ItemData& item) const;

    std::vector<_ItemData> m_items;
};
