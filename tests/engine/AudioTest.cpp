/*
 * Plays made-up tones through Audio and judges the result by measuring recorded samples. The
 * fixture writes the sound files into a temporary folder, makes it the asset root and starts
 * Audio; hear() then takes the next stretch of the record and names the frequencies in it. Since
 * listening uses up playing time, the place of a hear() among the play, pause and stop calls is
 * part of what is tested. Tests that depend on whether two effects begin at the same moment freeze
 * Clock first and release it at the end.
 */
#include "engine/sound/Audio.h"

#include <gtest/gtest.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Clock.h"
#include "engine/Missing.h"
#include "engine/PerRun.h"
#include "engine/sound/SoundDecoder.h"
#include "engine/SoundRecord.h"

namespace {

constexpr int Rate = 44100;

// A tone as a WAV file.
std::string tone(int frequency, int seconds = 1)
{
    // One channel of 16-bit samples, low byte first. A second takes 88,200 bytes, and zero seconds
    // leave a header with no samples behind it.
    std::string samples;
    for (int at = 0; at < seconds * Rate; ++at) {
        const int sample = int(8000 * std::sin(2 * std::numbers::pi * frequency * at / Rate));
        samples += char(sample);
        samples += char(sample >> 8);
    }
    // Copies the value's own bytes, so the header is right only where the low byte comes first.
    // Two 16-bit fields share a word: 2 | 16 << 16 puts 2 in the first and 16 in the second.
    auto word = [](uint32_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
    return "RIFF" + word(uint32_t(samples.size()) + 36) + "WAVEfmt " + word(16) + word(1 | 1 << 16) +
           word(Rate) + word(Rate * 2) + word(2 | 16 << 16) + "data" + word(uint32_t(samples.size())) +
           samples;
}

class AudioTest : public testing::Test {
protected:
    // The members are made before this body runs, so the folder can be written to and the record
    // is there by the time Audio starts. Names noted as missing by an earlier test are dropped
    // first, because one test compares the whole list.
    AudioTest()
    {
        Missing::forget();
        Files::setAssetRoot(folder.path());
        Files::write(folder.path() + "300.wav", tone(300));
        Files::write(folder.path() + "700.wav", tone(700));
        // What a file holds counts, not its name.
        Files::write(folder.path() + "1000.wav", Files::read(TESTS_FOLDER "engine/Tone.m4a").value());
        EXPECT_TRUE(Audio::start());
    }
    // The members are destroyed after this body, so the folder and the record still exist while
    // the run ends.
    ~AudioTest() override { Run::end(); }

    // The tones among 300, 700 and 1000 that can be heard in the next third of a second.
    std::string hear()
    {
        // Sides alternate in the record, so at * 2 below picks the left one.
        const std::vector<int16_t> samples = record.next(Rate / 3);
        std::string tones;
        for (const int frequency : {300, 700, 1000}) {
            // Compares the samples with a sine and a cosine of the frequency. Together they find
            // the tone wherever in its swing the recording begins; a sine alone would miss one
            // that is a quarter swing off.
            double sine = 0, cosine = 0;
            for (int at = 0; at < Rate / 3; ++at) {
                const double angle = 2 * std::numbers::pi * frequency * at / Rate;
                sine += samples[at * 2] * std::sin(angle);
                cosine += samples[at * 2] * std::cos(angle);
            }
            // A tone of height 8000 gives about half of that here, 4000, so 200 leaves room for
            // quieter tones while the slight traces that other tones leave stay below it.
            if (std::hypot(sine, cosine) / (Rate / 3) > 200) tones += std::to_string(frequency) + " ";
        }
        return tones;
    }

    TemporaryFolder folder;
    SoundRecord record;
};

}  // namespace

TEST_F(AudioTest, EffectsPlayTogetherAndObeyTheirHandles)
{
    EXPECT_EQ(hear(), "");
    const int low = Audio::playEffect("300.wav", true);
    const int high = Audio::playEffect("700.wav", true);
    EXPECT_EQ(hear(), "300 700 ");
    Audio::pauseEffect(low);
    EXPECT_EQ(hear(), "700 ");
    Audio::resumeEffect(low);
    Audio::stopEffect(high);
    EXPECT_EQ(hear(), "300 ");
    // This handle has been stopped already. Stopping it again must not touch the other effect,
    // which is heard once more further down.
    Audio::stopEffect(high);
    Audio::setEffectVolume(0);
    EXPECT_EQ(hear(), "");
    Audio::setEffectVolume(1);
    Audio::pauseAllEffects();
    EXPECT_EQ(hear(), "");
    Audio::resumeAllEffects();
    EXPECT_EQ(hear(), "300 ");
    // Unloading also silences the copy that is still playing.
    Audio::unloadEffect("300.wav");
    EXPECT_EQ(hear(), "");
    // Each copy begins a second after the one before. Without the steps they would count as begun
    // together and share one handle, as the next test shows, and there would not be fifty at once.
    Clock::freeze(0);
    for (int count = 0; count < 50; ++count) {
        Clock::step(1);
        Audio::playEffect("700.wav", true);
    }
    Clock::release();
    Audio::setEffectVolume(0.1f);
    EXPECT_NE(Audio::playEffect("300.wav", true), 0);
    Audio::stopAllEffects();
    EXPECT_EQ(hear(), "");
}

TEST_F(AudioTest, CopiesThatBeginTogetherAreAsLoudAsOne)
{
    // With the clock standing still, all five calls fall on the same moment and get the first
    // one's handle. Five tones added up would reach far beyond 8000.
    Clock::freeze(0);
    const int first = Audio::playEffect("300.wav", true);
    for (int copy = 0; copy < 4; ++copy) EXPECT_EQ(Audio::playEffect("300.wav", true), first);
    // The tone's own height.
    EXPECT_LE(std::ranges::max(record.next(Rate / 3)), 8000);
    Audio::stopEffect(first);
    // The moment is still the same, but a stopped effect is not joined: a new one starts under a
    // new handle.
    EXPECT_NE(Audio::playEffect("300.wav", true), first);
    EXPECT_EQ(hear(), "300 ");
    Clock::release();
}

TEST_F(AudioTest, AnEffectIsReadAgainOnceLongerOnesHaveTakenItsPlace)
{
    const auto hearOnce = [this] {
        Audio::playEffect("300.wav", true);
        const std::string tones = hear();
        Audio::stopAllEffects();
        return tones;
    };
    EXPECT_EQ(hearOnce(), "300 ");
    // The file changes on the disk, yet the old tone is heard next, because the sound read before
    // is still kept.
    Files::write(folder.path() + "300.wav", tone(700));
    EXPECT_EQ(hearOnce(), "300 ");
    // A minute of samples is 5,292,000 bytes, sixty times the short tone. Two of these are enough
    // to push 300.wav out, so its new content is heard at the end.
    Files::write(folder.path() + "minute.wav", tone(300, 60));
    Files::write(folder.path() + "other.wav", tone(300, 60));
    // Whoever is being heard stays, however long ago they began.
    Audio::playEffect("minute.wav", true);
    Audio::preloadEffect("other.wav");
    EXPECT_EQ(hear(), "300 ");
    Audio::stopAllEffects();
    EXPECT_EQ(hearOnce(), "700 ");
}

TEST_F(AudioTest, OneMusicTrackLoopsBesideTheEffects)
{
    Audio::preloadMusic("1000.wav");
    Audio::playMusic("1000.wav", true);
    Audio::playEffect("300.wav", true);
    // Half a second long, it has to start again in between.
    EXPECT_EQ(hear() + hear() + hear(), "300 1000 300 1000 300 1000 ");
    Audio::stopAllEffects();
    Audio::pauseMusic();
    EXPECT_EQ(hear(), "");
    Audio::resumeMusic();
    EXPECT_EQ(hear(), "1000 ");
    // A new track takes the place of the old one, so 1000 is gone. This one lasts a second and
    // does not loop.
    Audio::playMusic("700.wav", false);
    EXPECT_EQ(hear(), "700 ");
    // Music goes on while it can't be heard. A third of a second has been heard and a whole one
    // passes in silence, so the track is over when the volume returns, and only rewinding brings
    // it back.
    Audio::setMusicVolume(0);
    EXPECT_EQ(hear() + hear() + hear(), "");
    Audio::setMusicVolume(1);
    EXPECT_EQ(hear(), "");
    Audio::rewindMusic();
    EXPECT_EQ(hear(), "700 ");
    Audio::stopMusic();
    EXPECT_EQ(hear(), "");
}

TEST_F(AudioTest, MusicLoopsWithoutAHole)
{
    Audio::playMusic("1000.wav", true);
    const std::vector<int16_t> samples = record.next(Rate);
    // Two swings of the tone at a time: each is as loud as the others.
    constexpr size_t part = 2 * Rate / 1000 * 2;
    int least = 32767, most = 0;
    for (size_t at = 0; at + part <= samples.size(); at += part) {
        const int peak = *std::max_element(samples.begin() + long(at), samples.begin() + long(at + part));
        least = std::min(least, peak);
        most = std::max(most, peak);
    }
    // With a highest peak of 8000, the weakest part must be above 7200.
    EXPECT_GT(least, most * 9 / 10);
}

TEST_F(AudioTest, ASoundWithoutSamplesTakesNoChannel)
{
    Files::write(folder.path() + "silence.wav", tone(300, 0));
    // Given -1, Mix_AllocateChannels changes nothing and returns how many channels there are.
    const int before = Mix_AllocateChannels(-1);
    for (int time = 0; time < 3; ++time) EXPECT_GT(Audio::playEffect("silence.wav", false), 0);
    EXPECT_EQ(Mix_AllocateChannels(-1), before);
}

TEST(SoundDecoder, ASingleChannelIsAsLoudOnBothSides)
{
    // Needs neither the fixture nor a device. The source peaks at 7999, since 300 Hz swings once
    // in 147 samples and none falls exactly on the top; hence the tolerance.
    const auto decoder = SoundDecoder::create(std::make_shared<const std::string>(tone(300)));
    const std::vector<int16_t> samples = decoder->read();
    int16_t left = 0, right = 0;
    for (size_t at = 0; at + 1 < samples.size(); at += 2) {
        left = std::max(left, samples[at]);
        right = std::max(right, samples[at + 1]);
    }
    EXPECT_NEAR(left, 8000, 10);
    EXPECT_EQ(right, left);
}

TEST_F(AudioTest, WithoutADeviceOrAFileTheGameGoesOn)
{
    Files::write(folder.path() + "noise.wav", "no sound at all");
    for (const char* driver : {"disk", "dummy", "none of this name"}) {
        Audio::stop();
        // SDL reads the variable when its sound starts, so it has to be set between stop() and
        // start(). The two drivers beginning with d exist; the third makes start() fail, and the
        // calls after it must still behave the same.
        setenv("SDL_AUDIODRIVER", driver, 1);
        EXPECT_EQ(Audio::start(), driver[0] == 'd');
        EXPECT_GT(Audio::playEffect("300.wav", false), 0);
        Audio::playMusic("noise.wav", true);
        Audio::playEffect("noise.wav", true);
        Audio::rewindMusic();
        Audio::pauseAllEffects();
        Audio::unloadEffect("300.wav");
        EXPECT_EQ(Audio::playEffect("", false), 0);
        EXPECT_EQ(Audio::playEffect("none.wav", false), 0);
        // What is no sound is of no more use than what is not there.
        EXPECT_EQ(Missing::all(), (std::vector<std::string>{"noise.wav", "none.wav"}));
    }
}
