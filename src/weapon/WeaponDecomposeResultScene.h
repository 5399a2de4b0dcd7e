#pragma once

#include "engine/nodes/Layer.h"
#include "records/things/VTWeaponLib.h"

// What a weapon has left when it was taken apart, in chests that open. A tap leads back to the others.
class WeaponDecomposeResultScene final : public Layer {
public:
    explicit WeaponDecomposeResultScene(std::vector<_DropItemData> drops);

    void touchBegan(const Touch& touch) override;

private:
    void showDrops();

    std::vector<_DropItemData> m_drops;
};
