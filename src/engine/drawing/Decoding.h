#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <string>

#include "engine/drawing/Pixels.h"

// A picture file that is decoded once: on a thread of its own, or by whoever needs it before its turn comes.
class Decoding {
public:
    // Its turn is passed over when nobody keeps it any more. What was read of the file already is not read
    // again.
    static std::shared_ptr<Decoding> begin(std::string file, std::string bytes = "");
    Decoding(std::string file, std::string bytes) : m_file(std::move(file)), m_bytes(std::move(bytes)) {}

    bool isDone() const { return m_isDone; }
    // Once it is done.
    Size size() const { return {float(m_pixels.columns), float(m_pixels.rows)}; }
    Pixels take();

private:
    class Workers;

    void decode();

    std::string m_file;
    std::string m_bytes;
    std::once_flag m_once;
    Pixels m_pixels;
    std::atomic<bool> m_isDone = false;
};
