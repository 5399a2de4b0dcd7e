#pragma once

#include "engine/nodes/Menu.h"

// Framed buttons, two a row, from the top of an area down.
class ButtonGrid final : public Menu {
public:
    static RefPtr<ButtonGrid> create(Rect area, float rowGap) { return make<ButtonGrid>(area, rowGap); }
    ButtonGrid(Rect area, float rowGap);

    // An empty frame, to be filled and given back.
    static RefPtr<Node> makeFrame();
    // The next button. A tap on it makes a sound and opens something.
    void add(RefPtr<Node> frame, std::function<void()> open);

private:
    float m_rowGap;
    int m_count = 0;
};
