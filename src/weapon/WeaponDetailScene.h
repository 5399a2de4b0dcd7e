#pragma once

#include "records/chara/DetailLib.h"
#include "ui/lists/DetailScreen.h"

// Shows one weapon after another, each with the character that carries it. From a player's own it leads to
// all that are equipped.
class WeaponDetailScene final : public DetailScreen {
public:
    WeaponDetailScene(size_t index, std::vector<_DetailData> pairs, bool isViewOnly);

private:
    void showWeapon();
    void openEquipment();

    std::vector<_DetailData> m_pairs;
    bool m_isViewOnly;
};
