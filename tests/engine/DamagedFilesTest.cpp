/*
 * Feeds damaged or foreign bytes to Archive and SoundDecoder and checks that they are refused or
 * at least do no harm. The archive test flips each bit in turn and compares whatever was extracted
 * with the original files. The sound tests go through length(), which decodes to the end, so they
 * also show that decoding stops.
 */
#include <gtest/gtest.h>
#include <minizip/zip.h>

#include <filesystem>
#include <map>

#include "engine/data/Archive.h"
#include "engine/data/Files.h"
#include "engine/sound/SoundDecoder.h"
#include "engine/TemporaryFolder.h"

namespace {

// Gives the lowest bytes of the value, low byte first, on a machine that stores them so.
// number(16, 2) is the bytes 16 and 0. More than 4 would read past the value.
std::string number(uint32_t value, int bytes = 4)
{
    return std::string(reinterpret_cast<const char*>(&value), size_t(bytes));
}

// A tenth of a second of silence at 44,100 samples a second.
std::string wav(uint32_t rate, uint32_t codec = 1)
{
    const std::string samples(4410 * 2, '\0');
    return "RIFF" + number(uint32_t(samples.size()) + 36) + "WAVEfmt " + number(16) + number(codec, 2) +
           number(1, 2) + number(rate) + number(rate * 2) + number(2, 2) + number(16, 2) + "data" +
           number(uint32_t(samples.size())) + samples;
}

// How many samples a sound has, or -1 when it is none.
int64_t length(std::string bytes)
{
    const auto decoder = SoundDecoder::create(std::make_shared<const std::string>(std::move(bytes)));
    if (!decoder) return -1;
    int64_t samples = 0;
    // Reading goes on until an empty part. The parts hold values for both sides, so the sum is
    // divided to count moments: 4410 for a tenth of a second.
    for (auto part = decoder->read(); !part.empty(); part = decoder->read()) samples += int64_t(part.size());
    return samples / SoundDecoder::Sides;
}

}  // namespace

TEST(DamagedFiles, NoChangedBitOfAnArchivePassesForAnotherFile)
{
    const TemporaryFolder folder;
    const std::map<std::string, std::string> files = {
        {"7.png", "a picture, a picture, a picture and another picture"}, {"7.txt", "two words"}};
    const std::string path = folder.path() + "7.zip";
    zipFile zip = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (auto& [name, bytes] : files) {
        // One file is stored as it is and the other deflated, so that damage meets both ways of
        // packing.
        zipOpenNewFileInZip64(zip, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr,
                              name == "7.txt" ? 0 : Z_DEFLATED, 6, 0);
        zipWriteInFileInZip(zip, bytes.data(), unsigned(bytes.size()));
        zipCloseFileInZip(zip);
    }
    zipClose(zip, nullptr);

    std::string archive = Files::read(path).value();
    const std::string out = folder.path() + "out/";
    std::filesystem::create_directory(out);
    int refused = 0;
    for (size_t bit = 0; bit < archive.size() * 8; ++bit) {
        // Flipped for the write and flipped back right after, so each round has exactly one wrong
        // bit.
        archive[bit / 8] ^= char(1 << bit % 8);
        Files::write(path, archive);
        archive[bit / 8] ^= char(1 << bit % 8);
        const bool extracted = Archive::extract(path, out);
        refused += !extracted;
        size_t count = 0;
        for (auto& file : std::filesystem::directory_iterator(out)) {
            const auto found = files.find(file.path().filename());
            // Extraction may fail halfway, but a file it leaves must have a known name and its
            // whole, right content.
            ASSERT_TRUE(found != files.end() && Files::read(file.path()) == found->second)
                << "bit " << bit << ": " << file.path();
            ++count;
            // Emptied for the next round, or files from this one would be counted again.
            Files::remove(file.path());
        }
        // Claiming success with a file missing is as wrong as extracting a bad one.
        ASSERT_TRUE(!extracted || count == files.size()) << "bit " << bit;
    }
    // The rest are dates and the like.
    EXPECT_GT(refused, int(archive.size()) * 4);
}

TEST(DamagedFiles, OnlyTheGamesKindsOfSoundAreOpened)
{
    const TemporaryFolder folder;
    const std::string whole = wav(44100);
    Files::write(folder.path() + "whole.wav", whole);
    // The length is given because the text holds zero bytes, where a plain literal would end.
    std::string au = ".snd" + std::string("\0\0\0\x18\0\0\x22\x74\0\0\0\x03\0\0\xAC\x44\0\0\0\x01", 20);
    au += std::string(8820, '\0');
    // A length of -1 means that no decoder was made, 0 that one was made but gave no samples. The
    // list of files names a sound that exists, so following it would show as a length other than
    // -1.
    const struct {
        const char* name;
        std::string bytes;
        int64_t length;
    } cases[] = {
        {"whole", whole, 4410},
        {"no bytes", "", -1},
        {"a few bytes", "RIFF", -1},
        {"another kind", au, -1},
        {"a list of other files", "ffconcat version 1.0\nfile '" + folder.path() + "whole.wav'\n", -1},
        {"a list of addresses", "#EXTM3U\n#EXTINF:1\nhttp://127.0.0.1:1/a.ts\n#EXT-X-ENDLIST\n", -1},
        {"another codec", wav(44100, 0x2000), -1},
        {"one sample a second", wav(1), 0},
        {"too many a second", wav(1'000'000), 0},
    };
    for (auto& [name, bytes, expected] : cases) EXPECT_EQ(length(bytes), expected) << name;
}

TEST(DamagedFiles, ASoundWithAChangedBitEnds)
{
    // The first sound is cut after 56 bytes of samples, though its header promises 8820.
    for (std::string sound :
         {wav(44100).substr(0, 100), Files::read(TESTS_FOLDER "engine/Tone.m4a").value()}) {
        const int64_t whole = length(sound);
        // Steps of 31 save time and still reach every place within a byte: bits 0, 31, 62 and 93
        // are places 0, 7, 6 and 5.
        for (size_t bit = 0; bit < sound.size() * 8; bit += 31) {
            sound[bit / 8] ^= char(1 << bit % 8);
            // A changed bit may shorten the sound, make it unreadable (-1) or stretch it, but only
            // up to twelve times. One without an end would keep length() from returning.
            ASSERT_LE(length(sound), whole * 12) << "bit " << bit;
            sound[bit / 8] ^= char(1 << bit % 8);
        }
    }
}
