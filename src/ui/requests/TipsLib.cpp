/*
 * Reads the tips file, takes one text from it and lays that text out line by line beside the
 * guide's picture in a window. The file is read and parsed anew for each window.
 */
#include "ui/requests/TipsLib.h"

#include <map>

#include "core/Str.h"
#include "engine/data/Files.h"
#include "engine/data/PropertyList.h"
#include "engine/Random.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/Text.h"

namespace {

std::string textOf(int number)
{
    const std::string words = Files::read(Files::find("Tips/Words.plist")).value_or("");
    // A file that can't be read gives an empty text and so no tips. A negative number then yields
    // "".
    std::map<int64_t, std::string> tips;
    for (const auto& [key, value] : PropertyList::parse(words))
        if (const std::string* text = value.text()) tips[toNumber(key)] = *text;
    // An unknown number makes an empty entry here, so it also yields "".
    if (number >= 0) return tips[number];
    // Picks by place in the map, not by key, so the numbers may have gaps.
    return tips.empty() ? "" : std::next(tips.begin(), Random::below(static_cast<int>(tips.size())))->second;
}

}  // namespace

RefPtr<Node> TipsLib::create(int number)
{
    auto window = LayoutLib::makeWindow(LayoutLib::Window::KhakiBlack, LayoutLib::KhakiBlackLongBig);
    Node* guide = placeCorner(*window, Sprite::create("All/Npc/ZuzivaveIcon.png"), {-10, -20});
    float x = guide->position().x + guide->width() + 8, y = window->height() - 27;
    for (const std::string& line : Str::split(textOf(number), "#n"))
        y -= placeCorner(*window, makeText(line, 12), {x, y})->height() + 2;
    return window;
}
