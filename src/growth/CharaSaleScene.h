#pragma once

#include "growth/CharaPickScreen.h"
#include "ui/lists/SalePanel.h"

// Sells characters, several at once, for gold and fate.
class CharaSaleScene final : public CharaPickScreen {
public:
    // Where it is sold, and what is asked before.
    struct Way {
        const char* path = "chara/set_sale.php";
        Questions questions{};
        const char* warning = "欲出售的角色中包含了\n稀有(R)等級以上的%s。";
        const char* last = "您確定要繼續嗎？";
        // Neither counts the characters nor tells of the limit of gold, and a No to the last question leads
        // back to the list.
        bool isBrief = false;
    };
    // No menu offers the second one.
    static const Way First, Second;
    explicit CharaSaleScene(const Way& way = First);

private:
    Questions questions() const override { return m_way.questions; }
    Standing standing(const _CharaData& chara) const override { return m_rules.forSale(chara); }
    void picksChanged() override;
    std::vector<RefPtr<Node>> makeAmounts(const std::vector<_CharaData>& charas) const;
    void sell();

    Way m_way;
    SalePanel* m_panel;
};
