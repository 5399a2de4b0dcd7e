#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

// An empty folder that goes with its owner.
class TemporaryFolder {
public:
    TemporaryFolder()
    {
        std::string pattern = std::filesystem::temp_directory_path() / "tesmir.XXXXXX";
        m_path = std::string(mkdtemp(pattern.data())) + "/";
    }
    ~TemporaryFolder() { std::filesystem::remove_all(m_path); }
    TemporaryFolder(const TemporaryFolder&) = delete;

    // Ends in a separator.
    const std::string& path() const { return m_path; }

private:
    std::string m_path;
};
