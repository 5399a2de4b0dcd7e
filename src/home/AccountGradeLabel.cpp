/*
 * Stacks one line of text for each perk that has enough to say, and sizes the node to fit them.
 */
#include "home/AccountGradeLabel.h"

#include <algorithm>
#include <ranges>

RefPtr<Node> AccountGradeLib::getEffectStrLabel(float size, Color color, Color numberColor,
                                                const std::map<int8_t, AccountGradeEffect>& effects)
{
    auto lines = Node::create();
    Size needed;
    // Lines are laid from the bottom up, so going backwards puts the lowest kind at the top.
    for (auto& [kind, effect] : effects | std::views::reverse) {
        std::vector<ColoredText> texts{{"・", color},
                                       {effect.name_front, color},
                                       {getEffectNumStr(kind, effect.name_param), numberColor},
                                       {effect.name_back, color}};
        // The bullet stays and counts as one. With only a front name that makes 2 and the perk is
        // dropped; with a number too it makes 3 and is shown.
        std::erase_if(texts, [](const ColoredText& one) { return one.text.empty(); });
        // One word alone says nothing.
        if (texts.size() < 3) continue;
        Node* line = lines->addChild(makeTextLine(texts, size));
        line->setAnchor(0, 0);
        line->setPosition(0, needed.height);
        needed = {std::max(needed.width, line->width()), needed.height + line->height()};
    }
    lines->setContentSize(needed);
    lines->setAnchor(0.5f, 0.5f);
    return lines;
}
