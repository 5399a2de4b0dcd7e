/*
 * Saves tones of several lengths and decodes them again to compare the number of samples.
 */
#include "art/Sounds.h"

#include <gtest/gtest.h>

#include "engine/data/Files.h"
#include "engine/sound/SoundDecoder.h"
#include "engine/TemporaryFolder.h"

TEST(SoundFile, IsAsLongAsTheSound)
{
    const TemporaryFolder folder;
    const std::string file = folder.path() + "tone.m4a";
    // Two floats make one count, one for each channel. 30001 is 29 times 1024 and 305 over, so a
    // padded end would show.
    for (const size_t count : {1, 1024, 30001}) {
        ASSERT_TRUE(saveSound(std::vector<float>(count * 2, 0.5f), file));
        const auto decoder =
            SoundDecoder::create(std::make_shared<const std::string>(Files::read(file).value()));
        size_t read = 0;
        for (auto part = decoder->read(); !part.empty(); part = decoder->read()) read += part.size() / 2;
        EXPECT_EQ(read, count);
    }
}
