#pragma once

#include "records/things/WeaponLib.h"
#include "ui/lists/PickScreen.h"
#include "ui/lists/SalePanel.h"

// Sells weapons, several at once.
class WeaponSaleScene final : public PickScreen {
public:
    WeaponSaleScene();

private:
    std::vector<_WeaponData> chosen() const;
    void picksChanged() override;
    void goBack() override;
    void sell();

    SalePanel* m_panel;
    // Also those that the list does not show.
    Dictionary m_owned;
};
