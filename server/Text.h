#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "engine/data/Dictionary.h"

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

// Of a page's query, as "event_id=1&own_id=7"; 0 when it does not say.
inline int32_t queryNumber(std::string_view query, std::string_view key)
{
    while (!query.empty()) {
        std::string_view value = takeUntil(query, "&");
        if (takeUntil(value, "=") == key) return static_cast<int32_t>(toNumber(value));
    }
    return 0;
}

}  // namespace server
