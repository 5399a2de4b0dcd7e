#pragma once

#include "engine/nodes/Menu.h"
#include "engine/nodes/Sprite.h"
#include "ui/LayoutLib.h"

// A line of a sale: pictures that name it, and its number. What is to come has a plus before it.
struct SaleAmount {
    std::vector<std::string> labels;
    int64_t value;
    bool isGain = false;
};

namespace SaleLib {

// What a sale brings of a currency, and what the player has of it.
std::vector<SaleAmount> amountsOf(const char* icon, int64_t gain, int64_t held);
// A brown window with such lines. The width is in picture pixels; two narrow ones stand side by side.
inline constexpr float NarrowWindow = 185;
RefPtr<Node> makeWindow(float width, const std::vector<SaleAmount>& amounts);

}  // namespace SaleLib

// The panel of a screen that sells what the player has chosen from its list: what that brings, and the button
// that sells it.
class SalePanel final : public Sprite {
public:
    static RefPtr<SalePanel> create(std::function<void()> sell) { return make<SalePanel>(std::move(sell)); }
    explicit SalePanel(std::function<void()> sell);

    // Side by side, in place of those before. Without anything to sell the button is off.
    void showWindows(const std::vector<RefPtr<Node>>& windows, bool isReady);
    // Below the first window, whose lower-left corner this is.
    Point lowerLeft() const { return m_lowerLeft; }
    void addBelow(RefPtr<MenuItem> button);

private:
    MenuItem* m_start;
    Node* m_windows = nullptr;
    Point m_lowerLeft;
};
