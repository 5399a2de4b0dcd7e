/*
 * Fills the places of a pattern with values that are already text, without using printf. The
 * pattern is consumed from the front, and inserted values are never scanned again, so a per cent
 * sign in a value stays as it is.
 */
#include "engine/data/Fill.h"

#include <algorithm>

namespace {

// Keeps a pattern from asking for huge padding, and the width from overflowing: "%100d" gets 64.
constexpr size_t WidestPlace = 64;

struct Place {
    size_t length = 0;
    size_t width = 0;
    bool zeros = false;
};

// Reads a place such as %d, %02d or %lu, which begins the text. No length when it begins with none.
Place readPlace(std::string_view text)
{
    Place place;
    // Skips the per cent sign. An empty text is fine too, as every step checks the end first.
    size_t at = 1;
    while (at < text.size() && text[at] == '0') {
        place.zeros = true;
        ++at;
    }
    while (at < text.size() && text[at] >= '0' && text[at] <= '9')
        place.width = std::min<size_t>(place.width * 10 + (text[at++] - '0'), WidestPlace);
    while (at < text.size() && text[at] == 'l') ++at;
    if (at < text.size() && (text[at] == 'd' || text[at] == 'u' || text[at] == 's')) place.length = at + 1;
    return place;
}

void append(std::string& filled, const std::string& value, const Place& place)
{
    // The smaller of the two is subtracted, since the unsigned difference would wrap for a value
    // longer than its place.
    const size_t missing = place.width - std::min(place.width, value.size());
    // Zeros go between sign and digits: "-5" in %04d becomes "-005".
    const size_t sign = place.zeros && value.starts_with('-') ? 1 : 0;
    filled.append(value, 0, sign);
    filled.append(missing, place.zeros ? '0' : ' ');
    filled.append(value, sign);
}

}  // namespace

std::string fill(std::string_view pattern, std::initializer_list<Filling> values)
{
    std::string filled;
    const Filling* next = values.begin();
    while (!pattern.empty()) {
        const size_t plain = std::min(pattern.find('%'), pattern.size());
        filled += pattern.substr(0, plain);
        pattern.remove_prefix(plain);
        // Must come before places are read, or "%%d" would print one sign and then take a value
        // for "%d".
        if (pattern.starts_with("%%")) {
            filled += '%';
            pattern.remove_prefix(2);
        } else if (const Place place = readPlace(pattern); !pattern.empty() && place.length) {
            if (next != values.end()) append(filled, (next++)->text(), place);
            pattern.remove_prefix(place.length);
        } else if (!pattern.empty()) {
            filled += '%';
            pattern.remove_prefix(1);
        }
    }
    return filled;
}
