#pragma once

#include "gacha/DrawRules.h"
#include "ui/Screen.h"

class MenuItem;

// All draws: a tab for each draw with characters of its own, and below it what it offers, then the draws for
// points and the exchange of fate.
class GachaScene final : public Screen {
public:
    // No draw has it: the first tab is chosen, where 0 chooses the one that wants to be seen first.
    static constexpr uint32_t NoDraw = UINT32_MAX;

    explicit GachaScene(uint32_t gacha_id = 0);

private:
    void show(uint32_t gacha_id);
    void addPremium(std::vector<Block>& page);
    void addEvent(std::vector<Block>& page);
    void addFate(std::vector<Block>& page);
    void addGlory(std::vector<Block>& page);

    RefPtr<MenuItem> makeDraw(const _GachaData& draw, const DrawOrder& order, RefPtr<Node> face);
    RefPtr<Node> makePointDraws(const _GachaData& draw, float gap);
    // Leads to another place, with its sound.
    RefPtr<MenuItem> makeWay(RefPtr<Node> face, std::function<void()> open);

    std::map<uint32_t, _GachaData> m_draws;
    std::map<uint32_t, std::vector<_GachaDetailData>> m_charas;
    _UserStatus m_status;
    uint32_t m_gacha_id = 0;
    ScrollView* m_page = nullptr;
};
