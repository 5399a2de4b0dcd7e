#pragma once

#include "records/things/MaterialLib.h"
#include "ui/ControlSliderLib.h"
#include "ui/lists/PickScreen.h"
#include "ui/lists/SalePanel.h"

// Sells pieces of one material, as many as the slider says.
class MaterialSaleScene final : public PickScreen {
public:
    MaterialSaleScene();

private:
    int count() const { return static_cast<int>(m_slider->getBarValue()); }
    void picksChanged() override;
    void showAmounts();
    // What the sale brings, and what the player has.
    std::vector<SaleAmount> gold() const;
    void goBack() override;
    void sell();

    SalePanel* m_panel;
    ControlSliderLib* m_slider;
    _MaterialNum m_chosen;
};
