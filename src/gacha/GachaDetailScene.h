#pragma once

#include "ui/Screen.h"

// Tells how likely a draw gives which rarity, and presents the best of those who can be drawn.
class GachaDetailScene final : public Screen {
public:
    explicit GachaDetailScene(uint32_t gacha_id);

private:
    void goBack() override;

    uint32_t m_gacha_id;
};

// "UR：3％　SR：17％　" for rarities with their rates in tenths of a per cent, "5:30,4:170".
std::string describeRates(const std::string& rare_rate);
