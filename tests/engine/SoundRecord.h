#pragma once

#include <chrono>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <string>
#include <thread>
#include <vector>

#include "engine/data/Files.h"
#include "tests/engine/TemporaryFolder.h"

// A sound device that writes what it plays to a file, faster than real. It must be there before sound starts.
class SoundRecord {
public:
    SoundRecord()
    {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", m_file.c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "2", 1);
    }
    ~SoundRecord() { unsetenv("SDL_AUDIODRIVER"); }

    // So many of the samples that come now, each of two sides.
    std::vector<int16_t> next(size_t count) const
    {
        // What was asked for before now has reached the file after a few of the device's buffers.
        const size_t from = std::filesystem::file_size(m_file) + 4 * 4096;
        std::vector<int16_t> samples(count * 2);
        const size_t size = samples.size() * sizeof(int16_t);
        while (std::filesystem::file_size(m_file) < from + size)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        std::memcpy(samples.data(), Files::read(m_file).value().data() + from, size);
        return samples;
    }

private:
    TemporaryFolder m_folder;
    const std::string m_file = m_folder.path() + "record";
};
