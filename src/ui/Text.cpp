/*
 * Makes labels whose size grows with the window, and sets several of them side by side as one
 * node.
 */
#include "ui/Text.h"

#include <algorithm>

#include "engine/Director.h"

RefPtr<Label> makeText(const std::string& text, float size, Color color, Size box, Align align, AlignY alignY)
{
    // On a window 640 points wide the scale is 2, so size 14 becomes 28.
    float scale = Director::get().winSize().width / 320;
    auto label = Label::create(text, "Verdana-Bold", scale * size, box, align, alignY);
    label->setColor(color);
    return label;
}

RefPtr<Node> makeTextLine(const std::vector<ColoredText>& texts, float size)
{
    auto line = Node::create();
    Size needed;
    for (auto& [text, color] : texts) {
        Node* label = line->addChild(makeText(text, size, color));
        // With the lower-left corner as anchor, the width so far is where the next label starts.
        label->setAnchor(0, 0);
        label->setPosition(needed.width, 0);
        needed = {needed.width + label->width(), std::max(needed.height, label->height())};
    }
    line->setContentSize(needed);
    line->setAnchor(0.5f, 0.5f);
    return line;
}
