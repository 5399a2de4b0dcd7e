/*
 * Turns bytes into MD5 hex text and into base64 and back. The two base64 directions share one
 * alphabet: encoding indexes it, while decoding uses a reverse table built from it at compile
 * time. Nothing is kept between calls.
 */
#include "engine/data/Digest.h"

#include <openssl/evp.h>

#include <array>
#include <cstdint>

namespace {

constexpr std::string_view Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr size_t LineLength = 72;
// One above 63, the largest six-bit value, so it can't clash with a real place.
constexpr uint8_t Outside = 64;

constexpr auto Places = [] {
    std::array<uint8_t, 256> places{};
    places.fill(Outside);
    for (size_t place = 0; place < Alphabet.size(); ++place)
        places[uint8_t(Alphabet[place])] = uint8_t(place);
    return places;
}();

}  // namespace

std::string Digest::md5(std::string_view bytes)
{
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr);
    std::string text;
    for (unsigned int at = 0; at < size; ++at) {
        text += "0123456789abcdef"[digest[at] >> 4];
        text += "0123456789abcdef"[digest[at] & 15];
    }
    return text;
}

std::string Digest::base64Encode(std::string_view bytes)
{
    std::string text;
    text.reserve(bytes.size() / 3 * 4 + bytes.size() / 54 + 8);
    size_t column = 0;
    for (size_t at = 0; at < bytes.size(); at += 3) {
        const size_t count = std::min<size_t>(3, bytes.size() - at);
        uint32_t group = 0;
        // Missing bytes count as zero: "M" gives 0x4D0000, whose first two places are 19 and 16,
        // so "TQ" and two padding signs come out.
        for (size_t byte = 0; byte < 3; ++byte)
            group = group << 8 | (byte < count ? uint8_t(bytes[at + byte]) : 0);
        for (size_t place = 0; place < 4; ++place)
            text += place <= count ? Alphabet[group >> (18 - 6 * place) & 63] : '=';
        if ((column += 4) == LineLength) {
            text += '\n';
            column = 0;
        }
    }
    text += '\n';
    return text;
}

std::string Digest::base64Decode(std::string_view text)
{
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3 + 3);
    uint32_t group = 0;
    int bits = 0;
    for (const char character : text) {
        const uint8_t place = Places[uint8_t(character)];
        if (place == Outside) continue;
        // Older bits fall off the top of the group; only the lowest ones, counted in bits, are
        // still owed. "TQ" gives 1232 with 12 bits, and 1232 >> 4 is 77, "M". Fewer than eight
        // bits left at the end are dropped.
        group = group << 6 | place;
        if ((bits += 6) < 8) continue;
        bits -= 8;
        bytes += char(group >> bits);
    }
    return bytes;
}
