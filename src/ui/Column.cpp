/*
 * Measures nodes by drawnSize and puts them into a new parent just large enough. Both layouts
 * first find the largest size across, then walk along the other way, and leave no gap beyond the
 * last node. Nothing is measured again later, so sizes must be final.
 */
#include "ui/Column.h"

#include <algorithm>
#include <ranges>

#include "ui/Place.h"

Block::Block(RefPtr<MenuItem> button, float above) : node(Node::create()), above(above)
{
    // The column measures this node, so it takes the button's size.
    node->setContentSize(button->contentSize());
    node->setAnchor(0.5f, 0.5f);
    placeButton(*node, std::move(button), node->contentSize().middle());
}

RefPtr<Node> makeColumn(const std::vector<Block>& blocks, float gap, Align align)
{
    auto column = Node::create();
    float width = 0, y = 0;
    for (const Block& block : blocks) width = std::max(width, block.node->drawnSize().width);
    // y grows upward, so the last block is placed first, at 0.
    for (const Block& block : blocks | std::views::reverse) {
        const Size size = block.node->drawnSize();
        block.node->setAnchor(0.5f, 0.5f);
        block.node->setPosition(align == Align::Left ? size.width / 2 : width / 2, y + size.height / 2);
        column->addChild(block.node);
        y += size.height + gap + block.above;
    }
    // Takes off what the topmost block added above itself: heights 20 and 30 with a gap of 5 end
    // at 60 and come down to 55.
    if (!blocks.empty()) y -= gap + blocks.front().above;
    column->setContentSize({width, y});
    column->setAnchor(0.5f, 0.5f);
    return column;
}

RefPtr<Node> sideBySide(const std::vector<RefPtr<Node>>& parts, float gap)
{
    auto row = Node::create();
    float height = 0, x = 0;
    for (const auto& part : parts) height = std::max(height, part->drawnSize().height);
    for (const auto& part : parts) {
        const float width = part->drawnSize().width;
        part->centreOn({x + width / 2, height / 2});
        row->addChild(part);
        x += width + gap;
    }
    // With no parts and a positive gap, x - gap is negative, hence the 0.
    row->setContentSize({std::max(0.0f, x - gap), height});
    row->setAnchor(0.5f, 0.5f);
    return row;
}
