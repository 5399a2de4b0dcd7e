/*
 * Turns code points into UTF-8 and back, and walks through texts one character at a time.
 * takeFirst decides where a character ends; length counts by it, and point relies on such a cut.
 * Damaged input costs one byte a step, so a walk still reaches the end.
 */
#include "engine/data/Utf8.h"

#include <charconv>

void Utf8::append(std::string& text, uint32_t point)
{
    if (point < 0x80) {
        text += char(point);
        return;
    }
    const int following = point < 0x800 ? 1 : point < 0x10000 ? 2 : 3;
    // The lead byte has a high bit for each byte of the sequence: U+6C34 has two following, so E0
    // | 6 gives E6, then come B0 and B4.
    text += char((0xFF00 >> (following + 1) & 0xFF) | point >> (6 * following));
    for (int left = following - 1; left >= 0; --left) text += char(0x80 | (point >> (6 * left) & 0x3F));
}

std::string_view Utf8::takeFirst(std::string_view& text)
{
    const auto lead = static_cast<uint8_t>(text.front());
    // 80 to C1 and F5 to FF begin no valid sequence.
    size_t wanted = lead < 0xC2 || lead > 0xF4 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    size_t size = 1;
    while (size < wanted && size < text.size() && (text[size] & 0xC0) == 0x80) ++size;
    // A sequence cut short gives up its lead byte alone.
    if (size < wanted) size = 1;
    std::string_view first = text.substr(0, size);
    text.remove_prefix(size);
    return first;
}

char32_t Utf8::point(std::string_view character)
{
    const auto lead = static_cast<uint8_t>(character.front());
    if (character.size() == 1) return lead < 0x80 ? lead : 0xFFFD;
    // The mask strips the length bits: for three bytes it is 0F.
    char32_t point = lead & (0x7F >> character.size());
    for (char following : character.substr(1)) point = point << 6 | (following & 0x3F);
    return point;
}

int Utf8::length(std::string_view text)
{
    int count = 0;
    for (; !text.empty(); ++count) takeFirst(text);
    return count;
}

size_t Utf8::readEntity(std::string_view text, std::string& out)
{
    static constexpr std::pair<std::string_view, char> Names[] = {
        {"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}};
    for (const auto& [name, character] : Names) {
        if (!text.starts_with(name)) continue;
        out += character;
        return name.size();
    }
    if (!text.starts_with("&#")) return 0;
    const bool hexadecimal = text.substr(2).starts_with('x');
    const char* begin = text.data() + (hexadecimal ? 3 : 2);
    const char* end = text.data() + text.size();
    uint32_t point = 0;
    const auto [stop, error] = std::from_chars(begin, end, point, hexadecimal ? 16 : 10);
    // Without the closing semicolon, or beyond the last code point, nothing is added.
    if (error != std::errc() || point > 0x10FFFF || stop == end || *stop != ';') return 0;
    append(out, point);
    return stop + 1 - text.data();
}
