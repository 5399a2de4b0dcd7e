#pragma once

#include "records/shop/GachaLib.h"
#include "ui/Screen.h"

// Characters that are had for fate points. Leads back to the draw that the player came from.
class FateScene final : public Screen {
public:
    explicit FateScene(uint32_t gacha_id);

private:
    void goBack() override;
    RefPtr<Node> makeOffer(const _FateData& offer, int32_t fate);
    void askFor(const _FateData& offer);

    uint32_t m_gacha_id;
};
