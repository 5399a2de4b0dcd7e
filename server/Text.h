#pragma once

#include <algorithm>
#include <string>
#include <string_view>

namespace server {

// Cuts off everything up to the mark, which goes too; the whole text when there is none.
inline std::string_view takeUntil(std::string_view& text, std::string_view mark)
{
    const size_t end = std::min(text.find(mark), text.size());
    const std::string_view taken = text.substr(0, end);
    text.remove_prefix(std::min(end + mark.size(), text.size()));
    return taken;
}

inline std::string_view trimmed(std::string_view text)
{
    const size_t first = std::min(text.find_first_not_of(" \t\r"), text.size());
    text.remove_prefix(first);
    return text.substr(0, text.find_last_not_of(" \t\r") + 1);
}

}  // namespace server
