/*
 * Lays out the foot panel from its upper edge: a thumbnail at the left, rows of numbers beside it
 * and a button at the right.
 */
#include "ui/lists/DetailPanel.h"

#include "ui/Place.h"

DetailPanel::DetailPanel(RefPtr<Node> thumbnail)
{
    setTexture("Chara/Detail1.png");
    // Worked out before the thumbnail is moved away.
    m_textTop = height() - Edge - thumbnail->height();
    placeCorner(*this, std::move(thumbnail), {Edge, m_textTop});
}

void DetailPanel::addRow(int row, const char* label, RefPtr<Node> number)
{
    constexpr float RowHeight = 18, LabelX = 72, NumberX = 246;
    // Row 0 starts 14 + 18 = 32 below the panel's top, row 1 at 50.
    const float y = height() - Edge - RowHeight * static_cast<float>(row + 1);
    placeCorner(*this, Sprite::create(label), {LabelX, y});
    // Numbers end at the same x: one 40 wide starts at 206.
    const float x = NumberX - number->width();
    placeCorner(*this, std::move(number), {x, y});
}

MenuItem* DetailPanel::addButton(RefPtr<Node> thumbnail, bool hasBadge, MenuItem::Callback pressed)
{
    if (hasBadge) {
        auto badge = Sprite::create("Chara/ChangeWeapon.png");
        const Point foot{thumbnail->width() / 2, badge->height() / 2};
        placeMiddle(*thumbnail, std::move(badge), foot);
    }
    const Point corner{width() - Edge, height() - Edge};
    // Needs the thumbnail's size, so it comes before the move into the button.
    const Point middle = corner - thumbnail->contentSize().middle();
    return placeButton(*this, MenuItem::create(std::move(thumbnail), std::move(pressed)), middle);
}
