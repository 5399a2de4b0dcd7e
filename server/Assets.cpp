#include "server/Assets.h"

#include "engine/data/Digest.h"
#include "engine/data/Files.h"

namespace server {

std::optional<std::string> Assets::read(const std::string& path) const
{
    const std::string file = m_folder + "/" + path;
    if (m_folder.empty() || !Files::isSafePath(path) || !Files::exists(file)) return std::nullopt;
    return Files::read(file);
}

const std::string& Assets::md5(const std::string& path)
{
    const auto [place, isNew] = m_digests.try_emplace(path);
    if (isNew)
        if (const std::optional<std::string> bytes = read(path)) place->second = Digest::md5(*bytes);
    return place->second;
}

}  // namespace server
