#pragma once

#include <optional>
#include <string>

namespace server {

// The files that the game fetches by their paths. Without a folder there are none.
class Assets {
public:
    explicit Assets(std::string folder) : m_folder(std::move(folder)) {}

    std::optional<std::string> read(const std::string& path) const;
    // "" for a file that is not there. A program reads each file once for it, however many servers it starts.
    const std::string& md5(const std::string& path) const;

private:
    std::string m_folder;
};

}  // namespace server
