#pragma once

#include "gacha/DrawShow.h"
#include "records/shop/GachaLib.h"

// Shows who was drawn, and then what came with them. Leads back to the tab that the player came from.
class GachaAnimScene final : public DrawShow {
public:
    GachaAnimScene(uint32_t tab_id, int8_t type, const std::vector<_GachaResultData>& results,
                   std::vector<_GachaPresentBonusData> bonuses);

private:
    Block makeCard(size_t index) override;
    void listed() override;
    void next() override;
    void showBonuses();

    uint32_t m_tab_id;
    std::vector<_DetailData> m_charas;
    std::vector<_GachaPresentBonusData> m_bonuses;
};
