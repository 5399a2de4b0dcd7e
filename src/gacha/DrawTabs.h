#pragma once

#include <functional>
#include <map>
#include <vector>

#include "engine/nodes/Menu.h"
#include "records/shop/GachaLib.h"

class ScrollView;

// A strip of tabs, one for each draw that has one. More than five scroll, and arrows tell where others are.
// It stands by its middle.
class DrawTabs final : public Node {
public:
    // Begins with a draw of the catalogue, or for 0 with the one that wants to be seen first.
    DrawTabs(const std::map<int8_t, _GachaData>& draws, uint32_t gacha_id,
             std::function<void(uint32_t gacha_id)> chosen);

    // 0 when there is none.
    uint32_t chosen() const;
    // The one that wants it most, or 0.
    static uint32_t firstView(const std::map<int8_t, _GachaData>& draws);

private:
    Point middleOf(size_t index) const;
    void addTab(Menu& menu, size_t index);
    void choose(size_t index);
    void addArrow(float x, bool isMirrored);
    void showArrows();

    // 0 for a place without a draw.
    std::vector<uint32_t> m_cells;
    size_t m_chosen = 0;
    float m_cellWidth;
    std::function<void(uint32_t)> m_told;
    ScrollView* m_view;
    // Lies over the chosen one.
    Node* m_mark = nullptr;
    std::vector<Node*> m_arrows;
};
