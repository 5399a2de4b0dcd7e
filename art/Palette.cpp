/*
 * Turns a colour name or six hexadecimal digits into a Color, trying the names first, and throws
 * std::runtime_error when neither reading fits.
 */
#include "art/Palette.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <stdexcept>
#include <string>
#include <utility>

Color colorNamed(std::string_view name)
{
    using namespace Palette;
    static constexpr std::pair<std::string_view, Color> names[] = {
        {"ink", Ink},     {"wood", Wood},   {"cream", Cream}, {"parchment", Parchment}, {"gold", Gold},
        {"amber", Amber}, {"red", Red},     {"pink", Pink},   {"purple", Purple},       {"blue", Blue},
        {"aqua", Aqua},   {"green", Green}, {"lime", Lime},   {"gray", Gray},           {"silver", Silver},
        {"night", Night}, {"yellow", Gold}, {"white", White}, {"black", Black},
    };
    // Only the given name is lowered, so the table itself has to stay in lower case.
    for (auto& [known, color] : names)
        if (std::ranges::equal(known, name, {}, {}, [](char letter) { return std::tolower(letter); }))
            return color;
    unsigned r = 0, g = 0, b = 0;
    // Two digits go to each channel: ff8000 gives 255, 128 and 0.
    if (name.size() == 6 && std::sscanf(std::string(name).c_str(), "%2x%2x%2x", &r, &g, &b) == 3)
        return {uint8_t(r), uint8_t(g), uint8_t(b)};
    throw std::runtime_error("no colour " + std::string(name));
}
