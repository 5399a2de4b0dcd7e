#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

#include "core/DefineLib.h"
#include "core/DownloadLib.h"
#include "core/ShareLib.h"
#include "engine/Files.h"

// A phone on which the game has never run: an empty writable folder, and nothing in memory.
class Phone {
public:
    Phone()
    {
        std::string pattern = testing::TempDir() + "phone.XXXXXX";
        m_folder = mkdtemp(pattern.data());
        Files::setWritableFolder(m_folder);
        restart();
        DownloadLib::Clear_DL_FILE_CacheFile();
    }
    ~Phone() { std::filesystem::remove_all(m_folder); }

    // What a new process knows.
    void restart()
    {
        share() = {};
        DefineLib::setData(Dictionary::none());
    }
    const std::string& folder() const { return m_folder; }

private:
    std::string m_folder;
};
