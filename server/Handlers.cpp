/*
 * Reads numbered choices out of requests and gathers what a reply carries; the Reply methods
 * return the reply itself, so calls can be chained.
 */
#include "server/Handlers.h"

#include <algorithm>

namespace server {

std::vector<uint32_t> readPicks(const Dictionary& request, const std::string& name, int places)
{
    std::vector<uint32_t> picks;
    for (int place = 1; place <= places; ++place) {
        const std::string key = name + toText(int64_t{place});
        const auto u_id = static_cast<uint32_t>(request.number(key));
        // With four places, 7, 0, 9, 0 give {7, 9}, while 7, 7 or a missing key give nothing.
        if (!request.has(key) || (u_id && std::ranges::count(picks, u_id))) return {};
        if (u_id) picks.push_back(u_id);
    }
    // One key past the last place means that the request has too many.
    return request.has(name + toText(int64_t{places} + 1)) ? std::vector<uint32_t>() : picks;
}

Reply& Reply::with(std::string key, Value value)
{
    values.set(std::move(key), std::move(value));
    return *this;
}

Reply& Reply::withList(const std::vector<std::string>& paths)
{
    list.insert(list.end(), paths.begin(), paths.end());
    return *this;
}

Reply& Reply::withFiles(const std::vector<std::string>& paths)
{
    files.insert(files.end(), paths.begin(), paths.end());
    return *this;
}

}  // namespace server
