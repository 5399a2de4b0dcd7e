/*
 * Reads a decimal number from the front of a text in one pass, keeping its digits as one whole
 * number beside a power of ten. The two meet at the end, where the size is checked. The text is
 * shortened only on success, so after a failure a caller can try something else with it.
 */
#include "engine/data/Real.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstdlib>

namespace {

bool isDigit(const char* at, const char* end)
{
    return at != end && *at >= '0' && *at <= '9';
}

}  // namespace

// By hand: not every standard library reads one without asking for the language.
std::optional<double> takeReal(std::string_view& text)
{
    // More digits than a number can hold change nothing.
    constexpr uint64_t Most = UINT64_MAX / 100;
    const char *at = text.data(), *end = at + text.size();
    const bool negative = at != end && *at == '-';
    if (negative) ++at;
    uint64_t digits = 0;
    int power = 0;
    bool hasDigits = false, hasPoint = false;
    for (; isDigit(at, end) || (!hasPoint && at != end && *at == '.'); ++at) {
        if (*at == '.') {
            hasPoint = true;
            continue;
        }
        hasDigits = true;
        const bool isHeld = digits < Most;
        if (isHeld) digits = digits * 10 + static_cast<uint64_t>(*at - '0');
        // A held digit behind the point lowers the power, and a dropped one before it raises it:
        // 2.50 gives 250 and -2.
        power += !isHeld - hasPoint;
    }
    if (!hasDigits) return std::nullopt;
    if (at != end && (*at == 'e' || *at == 'E')) {
        const char* exponent = at + 1;
        const bool isSmall = exponent != end && *exponent == '-';
        if (exponent != end && (*exponent == '-' || *exponent == '+')) ++exponent;
        // Without a digit the e stays in the text: 3em gives 3 and leaves em.
        if (isDigit(exponent, end)) {
            int value = 0;
            const auto [behind, error] = std::from_chars(exponent, end, value);
            constexpr int TooLarge = 9999;
            value = error == std::errc() ? std::min(value, TooLarge) : TooLarge;
            power += isSmall ? -value : value;
            at = behind;
        }
    }
    const double scale = std::pow(10.0, std::abs(power)), whole = static_cast<double>(digits);
    // Zero is set apart because 0 times an infinite scale, as in 0e999, would be NaN.
    const double number = !digits ? 0 : power < 0 ? whole / scale : whole * scale;
    if (!std::isfinite(number)) return std::nullopt;
    text.remove_prefix(static_cast<size_t>(at - text.data()));
    return negative ? -number : number;
}
