#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Utf8 {

void append(std::string& text, uint32_t point);
// Cuts the first character off a text that is not empty. Bytes that belong to none come one by one.
std::string_view takeFirst(std::string_view& text);
// The point of a character cut off like that; U+FFFD for a byte that belongs to none.
char32_t point(std::string_view character);
// In characters.
int length(std::string_view text);
// Adds the character that an entity of XML stands for ("&amp;", "&#x6C34;") and gives the entity's length, or
// 0 when the text does not begin with one.
size_t readEntity(std::string_view text, std::string& out);

}  // namespace Utf8
