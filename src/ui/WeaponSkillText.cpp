/*
 * Sets the pieces of a skill's description one after another, moving a corner along by the width
 * of each, on one line or two.
 */
#include "ui/WeaponSkillText.h"

#include <algorithm>

#include "ui/Place.h"

RefPtr<Node> WeaponLib::layoutWeaponSkillDetail(const SkillDetail& detail, const SkillLook& look)
{
    constexpr float Height = 15;
    // Positions in the detail, which must match the order in which its pieces come.
    constexpr size_t Rate = 1, SecondHalf = 3, Value = 4, End = 6;

    auto text = Node::create();
    Point corner;
    float width = 0;
    for (size_t piece = 0; piece < detail.size(); ++piece) {
        if (piece == End && look.lines == 1) break;
        // On one line the second half follows after a gap of 5; on two it starts again at x = 0,
        // 15 lower.
        if (piece == SecondHalf) corner = look.lines == 1 ? corner + Point{5, 0} : Point{0, -Height};
        Color color = piece == Rate || piece == Value ? Red : look.color;
        corner.x +=
            placeCorner(*text, makeText(detail[piece], look.size, color, {0, Height}, Align::Left), corner)
                ->width();
        // The wider of the two lines counts, as the corner goes back for the second.
        width = std::max(width, corner.x);
    }
    text->setContentSize({width, Height * static_cast<float>(look.lines)});
    return text;
}
