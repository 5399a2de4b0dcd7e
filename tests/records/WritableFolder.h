#pragma once

#include <filesystem>
#include <string>

#include "engine/Files.h"

// An empty writable folder that goes with the test.
class WritableFolder {
public:
    WritableFolder()
    {
        std::string name = (std::filesystem::temp_directory_path() / "records-XXXXXX").string();
        m_path = mkdtemp(name.data());
        Files::setWritableFolder(m_path);
    }
    ~WritableFolder() { std::filesystem::remove_all(m_path); }

private:
    std::string m_path;
};
