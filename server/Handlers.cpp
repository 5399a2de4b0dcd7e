#include "server/Handlers.h"

namespace server {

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
