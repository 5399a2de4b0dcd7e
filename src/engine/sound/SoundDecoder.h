#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Turns a WAV or MPEG-4 sound into samples: 44,100 a second, for left and right in turn. What the bytes hold
// decides how, not the file's name.
class SoundDecoder {
public:
    static constexpr int Rate = 44100;
    static constexpr int Sides = 2;

    // Null when the bytes hold no sound.
    static std::unique_ptr<SoundDecoder> create(std::shared_ptr<const std::string> bytes);
    ~SoundDecoder();

    // The next samples, as many as come at once. None at the end.
    std::vector<int16_t> read();
    void rewind();

private:
    struct Parts;
    explicit SoundDecoder(std::unique_ptr<Parts> parts);

    std::unique_ptr<Parts> m_parts;
};
