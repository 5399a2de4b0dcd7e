#pragma once

#include "engine/nodes/Menu.h"
#include "engine/nodes/Sprite.h"

// The panel at the foot of a detail screen: a thumbnail at the left, numbers beside it, a button at the
// right, and room for texts below.
class DetailPanel final : public Sprite {
public:
    static constexpr float Edge = 14;

    static RefPtr<DetailPanel> create(RefPtr<Node> thumbnail)
    {
        return make<DetailPanel>(std::move(thumbnail));
    }
    explicit DetailPanel(RefPtr<Node> thumbnail);

    // The rows count from the top.
    void addRow(int row, const char* label, RefPtr<Node> number);
    // Another thumbnail. With a badge it says that a tap leads to a change.
    MenuItem* addButton(RefPtr<Node> thumbnail, bool hasBadge, MenuItem::Callback pressed);

    // Where the room for texts ends at the top.
    float textTop() const { return m_textTop; }

private:
    float m_textTop;
};
