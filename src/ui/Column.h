#pragma once

#include <vector>

#include "engine/nodes/Menu.h"
#include "ui/Text.h"

// One thing in a column: a text, a button, or any other node. It may stand further below what is above it.
struct Block {
    Block(const std::string& text, float size = 16, Color color = Black) : node(makeText(text, size, color))
    {
    }
    Block(const char* text, float size = 16, Color color = Black) : Block(std::string(text), size, color) {}
    template <class T>
    Block(RefPtr<T> node, float above = 0) : node(std::move(node)), above(above)
    {
    }
    // A button gets a menu of its own.
    Block(RefPtr<MenuItem> button, float above = 0);

    RefPtr<Node> node;
    float above = 0;
};

// Lays out what it is given from the top down, as high and as wide as that needs. It stands by its middle.
//
//     makeColumn({{"◎等級", 14, Ink}, makeField(level), {std::move(decision), 10}});
RefPtr<Node> makeColumn(const std::vector<Block>& blocks, float gap = 5, Align align = Align::Center);
// The same from left to right, with all middles on one height.
RefPtr<Node> sideBySide(const std::vector<RefPtr<Node>>& parts, float gap = 2);
