#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <string>

#include "engine/Pixels.h"

// A picture file that is decoded once: on a thread of its own, or by whoever needs it before its turn comes.
class Decoding {
public:
    // Its turn is passed over when nobody keeps it any more.
    static std::shared_ptr<Decoding> begin(std::string file);
    explicit Decoding(std::string file) : m_file(std::move(file)) {}

    bool isDone() const { return m_isDone; }
    Pixels take();

private:
    class Worker;

    void decode();

    std::string m_file;
    std::once_flag m_once;
    Pixels m_pixels;
    std::atomic<bool> m_isDone = false;
};
