/*
 * Reads files below one folder and remembers their digests in a table that all instances share
 * under one lock.
 */
#include "server/Assets.h"

#include <map>
#include <mutex>
#include <utility>

#include "engine/data/Digest.h"
#include "engine/data/Files.h"

namespace server {

std::optional<std::string> Assets::read(const std::string& path) const
{
    const std::string file = m_folder + "/" + path;
    // With an empty folder the path would begin at the root of the file system.
    if (m_folder.empty() || !Files::isSafePath(path) || !Files::exists(file)) return std::nullopt;
    return Files::read(file);
}

const std::string& Assets::md5(const std::string& path) const
{
    static std::mutex mutex;
    static std::map<std::pair<std::string, std::optional<Files::Mark>>, std::string> digests;
    const std::string file = m_folder + "/" + path;
    std::lock_guard lock(mutex);
    // A file whose mark has changed gets a new entry and is read again.
    const auto [place, isNew] = digests.try_emplace({file, Files::mark(file)});
    if (isNew)
        if (const std::optional<std::string> bytes = read(path)) place->second = Digest::md5(*bytes);
    return place->second;
}

}  // namespace server
