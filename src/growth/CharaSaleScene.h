#pragma once

#include "growth/CharaPickScreen.h"
#include "ui/lists/SalePanel.h"

// Sells characters, several at once, for gold and fate.
class CharaSaleScene final : public CharaPickScreen {
public:
    CharaSaleScene();

private:
    Standing standing(const _CharaData& chara) const override { return m_rules.forSale(chara); }
    void picksChanged() override;
    std::vector<RefPtr<Node>> makeAmounts(const std::vector<_CharaData>& charas) const;
    void sell();

    SalePanel* m_panel;
};
