/*
 * Turns the number pictures under a node into text. collect() walks the tree and files the sign of
 * each sprite under its x on the screen, and the sorted map then gives them from left to right.
 */
#include "tests/ui/Digits.h"

#include <map>

#include "engine/nodes/Sprite.h"

namespace {

using Signs = std::multimap<float, std::string>;

std::string signOf(const Sprite& sprite)
{
    const std::string& path = sprite.texture()->path();
    for (auto& [name, unit] : {std::pair{"Label/Day", "d"}, {"Label/Hour", "h"}, {"Label/Minute", "m"}})
        if (path.find(name) != path.npos) return unit;
    if (path.find("All/Number/") == path.npos) return "";
    for (auto& [name, sign] : {std::pair{"Colon", ":"}, {"Dot", "."}, {"Slash", "/"}, {"Infinity", "∞"}})
        if (path.find(name) != path.npos) return sign;
    // The digits lie side by side in one picture, so the place of the piece tells which it is: 72
    // at a width of 24 is 3. The half rounds to the nearest digit.
    return std::to_string(static_cast<int>(sprite.piece().x / sprite.piece().width + 0.5f));
}

void collect(const Node& node, Signs& signs)
{
    if (auto* sprite = dynamic_cast<const Sprite*>(&node))
        signs.emplace(sprite->pointToWorld({}).x, signOf(*sprite));
    for (auto& child : node.children()) collect(*child, signs);
}

}  // namespace

std::string readDigits(const Node& node)
{
    Signs signs;
    collect(node, signs);
    std::string text;
    for (auto& [x, sign] : signs) text += sign;
    return text;
}
