#pragma once

#include <string>
#include <string_view>

namespace Digest {

// 32 lower-case hexadecimal characters.
std::string md5(std::string_view bytes);
// Standard alphabet with padding, a line feed after every 72 characters and at the end.
std::string base64Encode(std::string_view bytes);
// Skips whatever is outside the alphabet.
std::string base64Decode(std::string_view text);

}  // namespace Digest
