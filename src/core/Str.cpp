/*
 * Cuts, counts and rebuilds UTF-8 texts. Searches work on bytes, while splitLenStr and
 * getStringNum step by whole characters, each with its own reading of the lead byte.
 */
#include "core/Str.h"

#include <algorithm>
#include <bit>

#include "engine/data/Dictionary.h"

namespace {

// How many bytes the character at the start of a text has.
size_t characterLength(std::string_view text)
{
    auto lead = static_cast<uint8_t>(text.front());
    // A lead byte of 0xE3 gives 3.
    size_t length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    // A character cut off at the end yields only the bytes left.
    return std::min(length, text.size());
}

}  // namespace

std::string Str::strReplace(std::string_view text, std::string_view search, std::string_view replacement)
{
    std::string result;
    size_t from = 0;
    while (!search.empty()) {
        size_t found = text.find(search, from);
        if (found == std::string_view::npos) break;
        result.append(text.substr(from, found - from)).append(replacement);
        // Continues behind the match, so replacements are not searched again: "aaa" with "aa"
        // replaced by "b" becomes "ba".
        from = found + search.size();
    }
    return result.append(text.substr(from));
}

std::string Str::strErase(std::string_view text, std::string_view search)
{
    return strReplace(text, search, "");
}

int Str::getSearchCnt(std::string_view text, std::string_view search)
{
    // Matches do not overlap, and n of them leave n + 1 pieces.
    return search.empty() ? 0 : static_cast<int>(split(text, search).size()) - 1;
}

std::string Str::getExtension(std::string_view path)
{
    // Without a dot, npos + 1 wraps to 0 and the whole path comes back.
    return std::string(path.substr(path.rfind('.') + 1));
}

std::string Str::getFileCutDirPath(std::string_view path)
{
    // Keeps the slash; without one the result is empty.
    return std::string(path.substr(0, path.rfind('/') + 1));
}

std::string Str::intToCommaSeparateString(int64_t number)
{
    std::string text = std::to_string(number);
    // Keeps a comma from following the minus sign: "-123456" gets one at 4, and place 1 ends the
    // loop.
    auto first = static_cast<int>(number < 0);
    for (int place = static_cast<int>(text.size()) - 3; place > first; place -= 3)
        text.insert(static_cast<size_t>(place), 1, ',');
    return text;
}

int Str::getStringNum(std::string_view text)
{
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    int count = 0;
    for (; !text.empty(); ++count) {
        // The leading one bits give the length: none for ASCII, raised to 1, and three for 0xE3.
        auto length = static_cast<size_t>(std::countl_one(static_cast<uint8_t>(text.front())));
        text.remove_prefix(std::clamp<size_t>(length, 1, text.size()));
    }
    return count;
}

std::vector<std::string> Str::splitChar(std::string_view text)
{
    return splitLenStr(text, 1);
}

std::vector<std::string> Str::split(std::string_view text, std::string_view delimiter)
{
    std::vector<std::string> pieces;
    while (!delimiter.empty()) {
        size_t found = text.find(delimiter);
        if (found == std::string_view::npos) break;
        pieces.emplace_back(text.substr(0, found));
        text.remove_prefix(found + delimiter.size());
    }
    // Runs even for an empty rest, so there is at least one piece, and "a," gives "a" and "".
    pieces.emplace_back(text);
    return pieces;
}

std::vector<int32_t> Str::splitNumbers(std::string_view text, std::string_view delimiter)
{
    std::vector<int32_t> numbers;
    for (const std::string& piece : split(text, delimiter))
        numbers.push_back(static_cast<int32_t>(toNumber(piece)));
    return numbers;
}

std::vector<std::string> Str::splitLenStr(std::string_view text, int length)
{
    std::vector<std::string> pieces;
    for (int count = 0; !text.empty(); ++count) {
        // A length below 1 keeps the whole text in one piece.
        if (length < 1 ? pieces.empty() : count % length == 0) pieces.emplace_back();
        size_t bytes = characterLength(text);
        pieces.back() += text.substr(0, bytes);
        text.remove_prefix(bytes);
    }
    return pieces;
}
