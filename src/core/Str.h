#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Texts, counted and cut by their UTF-8 characters.
namespace Str {

// An empty search changes nothing.
std::string strReplace(std::string_view text, std::string_view search, std::string_view replacement);
std::string strErase(std::string_view text, std::string_view search);
int getSearchCnt(std::string_view text, std::string_view search);

// What follows the last dot; the whole text without one.
std::string getExtension(std::string_view path);
// Up to the last separator, with it.
std::string getFileCutDirPath(std::string_view path);

// Groups of three digits: 1,234,567.
std::string intToCommaSeparateString(int64_t number);

// Number of characters, without a byte-order mark.
int getStringNum(std::string_view text);
std::vector<std::string> splitChar(std::string_view text);
// The last piece is there even when it is empty.
std::vector<std::string> split(std::string_view text, std::string_view delimiter);
// The number each piece begins with.
std::vector<int32_t> splitNumbers(std::string_view text, std::string_view delimiter);
// Pieces of so many characters.
std::vector<std::string> splitLenStr(std::string_view text, int length);

}  // namespace Str
