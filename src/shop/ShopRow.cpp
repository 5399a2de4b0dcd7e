/*
 * Lays out one row of the shop on its frame. The icon comes first, the name stands beside it near
 * the top, amounts follow the name, and the text and price go below. Each position is worked out
 * from the parts already placed, so the order of steps in make() matters.
 */
#include "shop/ShopRow.h"

#include <algorithm>

#include "ui/Place.h"
#include "ui/Text.h"

namespace {

// How far the price keeps from the right edge.
constexpr float Edge = 20;

RefPtr<Node> makePrice(int32_t price, bool isMoney)
{
    using namespace NumberLib;
    if (isMoney) return makeRow({makeSmallSign(Sign::NT), makeSmallNum(price)}, 1);
    auto lomix = Sprite::create("All/Icon/Lomix.png");
    lomix->setScale(0.8f);
    return makeRow({std::move(lomix), makeSmallSign(Sign::Cross), makeSmallNum(price)}, 1);
}

}  // namespace

RefPtr<Sprite> ShopRow::make() const
{
    auto row = Sprite::create(frame);
    const Node* picture = placeCorner(*row, icon, corner);
    // width() leaves out the scale, hence the product. The name's top keeps 6 from the frame's:
    // with a frame 80 high and a name of 20, it starts at 54.
    const Point start{corner.x + picture->width() * picture->scale() + 4, row->height() - 6 - name->height()};
    placeCorner(*row, name, start);

    Point pen = start + Point{name->width() + 4, 1};
    // Places a part at the pen, lowered by drop, and moves the pen past it, so the calls run from
    // left to right.
    const auto add = [&](RefPtr<Node> part, float gap, float drop = 0) {
        const Node* placed = placeCorner(*row, std::move(part), pen - Point{0, drop});
        pen.x += placed->width() + gap;
    };
    if (points) add(NumberLib::makeLomixNum(points), 0);
    if (pieces) {
        add(NumberLib::makeLomixNum(pieces), 1);
        add(Sprite::create("Shop/Piece2.png"), 1, 1);
        if (pieces > 1) add(Sprite::create("Shop/SetLabel.png"), 0, 1);
    }

    auto words = makeText(text, size, color);
    const float foot = start.y - 2 - words->height();
    placeCorner(*row, std::move(words), {start.x + 1, foot});
    if (price) {
        Node* amount =
            placeCorner(*row, makePrice(price, isMoney), {row->width() - Edge, std::max(3.0f, foot - 1)});
        // Anchored at its right end, a longer price grows to the left and keeps its distance from
        // the edge.
        amount->setAnchor(1, 0);
    }
    return row;
}
