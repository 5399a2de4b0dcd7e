#pragma once

#include <array>

#include "ui/bars/Bar.h"

// A top bar with four counters and nothing else. It stands at the screen's origin and draws at the top.
class SlimHeader final : public Node {
public:
    using Counters = std::array<Bar::Counter, 4>;
    explicit SlimHeader(Counters (*read)());

    // Counts anew whenever its screen comes, or comes back. The curtain shows it before.
    void onEnter() override { count(); }

private:
    void count();

    Counters (*m_read)();
    Node* m_bar;
};

// Premium currency, glory points, money and fate points.
namespace HeaderPtOnlyLib {

RefPtr<SlimHeader> create();

}  // namespace HeaderPtOnlyLib

// Premium currency, glory points, and the gold and silver tickets of the draws.
namespace HeaderGachaLib {

RefPtr<SlimHeader> create();

}  // namespace HeaderGachaLib
