/*
 * Makes the game's sounds by calculation, from a Recipe to stereo samples. makeSound picks one of
 * three ways: syllables from speak, a looping tune from compose, or a list of tones from effects.
 * All of them come down to Tone values that Mix::play adds into one buffer, which Mix::finish then
 * gives echo and an even loudness. Randomness is seeded by the recipe's path or a fixed number, so
 * a sound can be made again the same.
 */
#include "art/Sounds.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <numbers>
#include <random>

namespace {

// Frames per second. The code that saves the samples has a Rate of its own, which must be the
// same, or sounds would play too fast or too slow.
constexpr int Rate = 44100;
constexpr float Round = 2 * std::numbers::pi_v<float>;

// What sounds at a phase, in whole rounds, and a time since the note began.
using Voice = float (*)(float phase, float seconds);

float sine(float phase, float)
{
    return std::sin(phase * Round);
}
// Overtones at 2, 3 and 5 times the pitch give it a sharper sound than sine. It does not fade by
// itself; play does that.
float reed(float phase, float)
{
    return 0.6f * std::sin(phase * Round) + 0.25f * std::sin(2 * phase * Round) +
           0.2f * std::sin(3 * phase * Round) + 0.1f * std::sin(5 * phase * Round);
}
// One wave shakes the phase of another at 3.5 times its speed, which gives the clang. The shaking
// dies off faster than the loudness, so a note starts bright and ends almost as a pure sine. After
// one second about 7 in 100 of the loudness is left.
float bell(float phase, float seconds)
{
    return std::sin(phase * Round + 1.8f * std::exp(-5 * seconds) * std::sin(3.5f * phase * Round)) *
           std::exp(-2.6f * seconds);
}
// The higher an overtone, the faster it fades: after half a second the first still has a third of
// its strength, the fifth less than a hundredth.
float harp(float phase, float seconds)
{
    float sum = 0;
    for (int n = 1; n <= 5; ++n)
        sum += std::sin(float(n) * phase * Round) * std::exp(-float(n) * 2.2f * seconds) / float(n);
    return 0.8f * sum;
}
// Two players at once, one with vibrato five times a second and one 0.4 percent sharp. They drift
// in and out of step, at 440 Hz about 1.8 times a second, which makes the tone sound full.
float strings(float phase, float seconds)
{
    float sum = 0, vibrato = 0.004f * std::sin(seconds * 5 * Round);
    for (int n = 1; n <= 6; ++n)
        sum +=
            (std::sin(float(n) * (phase + vibrato) * Round) + std::sin(float(n) * 1.004f * phase * Round)) /
            float(n * n);
    return 0.4f * sum;
}
// open goes from 0 to 1 in a twelfth of a second. Meanwhile the factor from one overtone to the
// next grows from 0.1 to 0.65, so the note starts dull and then brightens.
float horn(float phase, float seconds)
{
    float sum = 0, open = std::min(seconds * 12, 1.0f);
    for (int n = 1; n <= 6; ++n)
        sum += std::sin(float(n) * phase * Round) * std::pow(0.55f * open + 0.1f, float(n - 1));
    return 0.6f * sum;
}

// The effects below fill these in by position, so the order of the fields must not change.
struct Tone {
    // In seconds, at from the start of the sound.
    float at, length;
    // Hertz, gliding from one to the other.
    float from, to;
    // Counts against the other tones of the same sound, since finish evens out the whole.
    float volume;
    Voice voice = sine;
    // Of noise in place of the voice, as bright as its pitch.
    float noise = 0;
    // Seconds until full loudness. It has to be above 0, as play divides by it.
    float attack = 0.005f;
};

// One sound in the making. Call play as often as needed, then finish once, which hands the samples
// out and leaves none behind. They lie as left and right in turn, so a frame is two values.
class Mix {
public:
    // Round: what sounds on past the end begins the next pass.
    Mix(float seconds, bool isRound) : m_samples(size_t(seconds * Rate) * 2), m_isRound(isRound) {}

    // Adds a tone to what is there. side goes from -1 for left to 1 for right: 0.3 gives 0.7 on
    // the left and 1.3 on the right.
    void play(const Tone& tone, float side = 0)
    {
        const size_t frames = m_samples.size() / 2;
        const int count = int(tone.length * Rate);
        float phase = 0, low = 0;
        for (int i = 0; i < count; ++i) {
            float seconds = float(i) / Rate, part = float(i) / float(count);
            // Glides by equal ratios, as the ear hears pitch: from 400 to 1600 it is at 800
            // halfway. from must not be 0.
            float pitch = tone.from * std::pow(tone.to / tone.from, part);
            // The phase is summed up step by step. Time multiplied by the current pitch would run
            // wrong while the pitch glides.
            phase += pitch / Rate;
            float value = tone.noise < 1 ? tone.voice(phase, seconds) * (1 - tone.noise) : 0;
            if (tone.noise > 0) {
                // Moves a part of the way towards each new random value, which takes off the high
                // sounds. At a pitch of 600 it is a tenth of the way, from 6000 up the whole way,
                // which leaves the noise as it is.
                low += (m_noise(m_random) - low) * std::min(pitch / 6000, 1.0f);
                value += low * tone.noise * 1.8f;
            }
            // The smallest of three counts: the rise during attack, the fall over the last quarter
            // and full strength. On top of that the tone sinks steadily to half by its end.
            float fade = std::min({seconds / tone.attack, (1 - part) * 4, 1.0f}) * (1 - 0.5f * part);
            size_t frame = size_t(tone.at * Rate) + size_t(i);
            // In a tune the tail goes on at the beginning, so the loop has no break; elsewhere it
            // is cut off.
            if (frame >= frames) {
                if (!m_isRound) break;
                frame %= frames;
            }
            value *= fade * tone.volume;
            m_samples[2 * frame] += value * (1 - side);
            m_samples[2 * frame + 1] += value * (1 + side);
        }
    }

    // Adds a little room and keeps within the range.
    std::vector<float> finish(float room)
    {
        const size_t count = m_samples.size();
        for (float delay : {0.031f, 0.047f, 0.083f}) {
            // The odd 1 makes each echo come from the other side: 0.031 seconds are 1367 frames,
            // so off is 2735, and a left value takes a right one. As values already changed are
            // read again, echoes repeat and grow fainter.
            size_t off = 2 * size_t(delay * Rate) + 1;
            // A tune starts at 0 and takes its first echoes from its end. Others start at off,
            // where there is something to look back on. off % count keeps the subtraction from
            // going below 0 in a very short tune.
            for (size_t i = m_isRound ? 0 : off; i < count; ++i)
                m_samples[i] += m_samples[(i + count - off % count) % count] * room;
        }
        // What does not go round ends softly.
        constexpr size_t end = 2 * Rate / 25;
        // Fades the last 3528 values, 0.04 seconds, down to 0, which avoids a click.
        for (size_t i = 0; !m_isRound && i < std::min(end, count); ++i)
            m_samples[count - 1 - i] *= float(i) / float(end);
        // Starts above 0, so that silence is not divided by 0.
        float loudest = 0.01f;
        for (float sample : m_samples) loudest = std::max(loudest, std::abs(sample));
        // Brings the loudest value to 1 and then bends the peaks softly. The result stays within
        // tanh(1.2) * 0.8, about 0.67, however many tones were added.
        for (float& sample : m_samples) sample = std::tanh(sample / loudest * 1.2f) * 0.8f;
        return std::move(m_samples);
    }

private:
    std::vector<float> m_samples;
    bool m_isRound;
    // A fixed seed: the same calls of play in the same order get the same noise.
    std::mt19937 m_random{7};
    std::uniform_real_distribution<float> m_noise{-1, 1};
};

// Keys are counted as in MIDI, twelve to the octave: 69 is 440 Hz, 81 is 880 and 60 about 262.
float hertz(float key)
{
    return 440 * std::pow(2.0f, (key - 69) / 12);
}

using Effect = std::vector<Tone>;

// Rising or falling notes, one after another.
Effect run(std::initializer_list<float> keys, float step, float length, Voice voice, float volume = 0.5f)
{
    Effect effect;
    // The start is worked out before the note is added, so the first is at 0, the second at step
    // and so on. A length above step lets notes ring into each other.
    for (float key : keys)
        effect.push_back({step * float(effect.size()), length, hertz(key), hertz(key), volume, voice});
    return effect;
}

// Lays effects over one another. Their start times stay as they are, so nothing is put one after
// the other.
Effect together(std::initializer_list<Effect> effects)
{
    Effect all;
    for (auto& effect : effects) all.insert(all.end(), effect.begin(), effect.end());
    return all;
}

const std::map<std::string, Effect>& effects()
{
    // This and blow stand before the map because its entries copy them.
    static const Effect sparkle = run({84, 88, 91, 96, 100}, 0.05f, 0.5f, bell, 0.3f);
    // A burst of noise that grows darker, over a low thump falling from 180 to 50 Hz.
    static const Effect blow = {{0, 0.18f, 900, 120, 0.9f, sine, 1}, {0, 0.2f, 180, 50, 0.8f}};
    static const std::map<std::string, Effect> effects = {
        {"select", run({79, 86}, 0.05f, 0.16f, harp)},
        {"decide", run({76, 83, 88}, 0.06f, 0.4f, bell)},
        {"back", run({79, 72}, 0.06f, 0.16f, harp)},
        {"menu", run({72, 79}, 0.04f, 0.2f, bell)},
        {"change", {{0, 0.09f, 700, 1200, 0.5f, reed}}},
        {"tick", {{0, 0.05f, 1600, 1400, 0.5f, harp}}},
        {"up", {{0, 0.3f, 400, 1300, 0.5f, reed}, {0.25f, 0.3f, 1318, 1318, 0.4f, bell}}},
        {"down", {{0, 0.45f, 700, 180, 0.5f, reed}}},
        {"sparkle", sparkle},
        {"success", run({72, 76, 79, 84}, 0.09f, 0.6f, horn, 0.4f)},
        {"fanfare", together({run({67, 72, 76, 79}, 0.12f, 0.3f, horn, 0.5f),
                              {{0.5f, 1.2f, hertz(84), hertz(84), 0.5f, horn},
                               {0.5f, 1.2f, hertz(76), hertz(76), 0.4f, horn},
                               {0.5f, 1.2f, hertz(72), hertz(72), 0.4f, horn}},
                              sparkle})},
        {"sad", run({72, 71, 67, 64, 60}, 0.22f, 0.7f, strings)},
        {"coin", run({88, 95}, 0.07f, 0.5f, bell)},
        {"fireworks",
         {{0, 0.35f, 500, 1800, 0.2f},
          {0.35f, 0.6f, 3500, 300, 0.9f, sine, 1},
          {0.45f, 0.5f, 5000, 900, 0.4f, sine, 1}}},
        {"whoosh", {{0, 0.35f, 400, 3000, 0.7f, sine, 1, 0.12f}}},
        {"slash", {{0, 0.16f, 5200, 1500, 0.8f, sine, 1}, {0.05f, 0.25f, 2400, 1900, 0.2f, bell}}},
        {"thrust", {{0, 0.12f, 2500, 5200, 0.7f, sine, 1}, {0.08f, 0.14f, 700, 200, 0.5f, reed}}},
        {"hit", blow},
        {"heavy", {{0, 0.4f, 700, 60, 1, sine, 1}, {0, 0.45f, 120, 36, 1}}},
        {"step", {{0, 0.08f, 500, 150, 0.5f, sine, 1}, {0.28f, 0.08f, 420, 130, 0.5f, sine, 1}}},
        {"stomp", {{0, 0.5f, 90, 30, 1}, {0, 0.3f, 400, 80, 0.8f, sine, 1}}},
        {"fire", {{0, 0.9f, 600, 1600, 0.8f, sine, 1, 0.15f}, {0.1f, 0.8f, 110, 70, 0.4f, reed}}},
        {"water",
         {{0, 0.2f, 500, 1100, 0.4f},
          {0.12f, 0.2f, 400, 1000, 0.4f},
          {0.2f, 0.6f, 2600, 700, 0.5f, sine, 1, 0.1f}}},
        {"wind", {{0, 1, 700, 2600, 0.7f, sine, 1, 0.4f}}},
        {"thunder", {{0, 0.12f, 7000, 2000, 1, sine, 1}, {0.08f, 0.9f, 500, 60, 1, sine, 1}}},
        {"heal", together({run({72, 76, 79, 84, 88}, 0.08f, 0.7f, harp, 0.4f),
                           {{0, 0.9f, hertz(72), hertz(72), 0.2f, strings, 0, 0.2f}}})},
        {"power", {{0, 0.7f, 130, 520, 0.5f, reed}, {0.1f, 0.7f, 196, 784, 0.4f, reed}}},
        {"weaken", {{0, 0.7f, 520, 110, 0.5f, reed}, {0.1f, 0.6f, 392, 90, 0.4f, reed}}},
        {"stop",
         {{0, 0.05f, 1800, 1800, 0.6f, harp},
          {0.15f, 0.05f, 1400, 1400, 0.6f, harp},
          {0.3f, 0.5f, 900, 880, 0.5f, bell}}},
        {"full", run({76, 80, 83, 88}, 0.06f, 0.5f, reed, 0.4f)},
        {"alarm",
         {{0, 0.35f, 620, 460, 0.5f, reed},
          {0.4f, 0.35f, 620, 460, 0.5f, reed},
          {0.8f, 0.5f, 620, 300, 0.5f, reed}}},
        {"roar", {{0, 1.1f, 150, 60, 0.8f, horn, 0.5f, 0.1f}, {0, 1, 92, 50, 0.6f, reed, 0, 0.1f}}},
        {"crack", {{0, 0.05f, 4200, 2500, 0.9f, sine, 1}, {0.07f, 0.1f, 3600, 1500, 0.8f, sine, 1}}},
        {"shatter", together({{{0, 0.3f, 7000, 2500, 0.9f, sine, 1}},
                              run({100, 97, 103, 95, 92}, 0.04f, 0.5f, bell, 0.3f)})},
        {"boil",
         {{0, 0.12f, 220, 520, 0.5f},
          {0.15f, 0.1f, 300, 640, 0.4f},
          {0.3f, 0.14f, 200, 560, 0.5f},
          {0.5f, 0.1f, 340, 700, 0.4f}}},
        {"magic", together({{{0, 1, 300, 1500, 0.3f, strings, 0, 0.3f}},
                            run({81, 85, 88, 93}, 0.1f, 0.8f, bell, 0.3f)})},
        {"open",
         together({{{0, 0.2f, 260, 420, 0.4f, reed, 0.3f}}, run({76, 81, 85, 88}, 0.08f, 0.6f, bell, 0.4f)})},
        {"drum", {{0, 0.4f, 160, 50, 1}, {0.3f, 0.5f, 140, 45, 1}}},
    };
    return effects;
}

// Syllables without words, high or low by the speaker.
void speak(Mix& mix, const Recipe& recipe)
{
    // The same path gives the same syllables, and different paths sound like different lines.
    std::mt19937 random(uint32_t(std::hash<std::string>{}(recipe.path)));
    auto chance = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(random);
    };
    static constexpr Voice vowels[] = {reed, horn, strings};
    float pitch = recipe.number("pitch", 300);
    // Leaves the end free for the last syllable to fade. A sound of 0.1 seconds or less stays
    // silent.
    float end = recipe.size.width - 0.1f;
    for (float at = 0.01f; at < end;) {
        // The last syllable is shortened to stop 0.05 seconds after end. While at is below end the
        // length stays above 0.05, so the loop moves on.
        float length = std::min(chance(0.1f, 0.2f), end - at + 0.05f);
        float from = pitch * chance(0.85f, 1.2f);
        mix.play({at, length, from, from * chance(0.8f, 1.15f), 0.6f, vowels[random() % 3], 0.04f, 0.02f});
        // A short hiss at the start of the syllable, like a consonant.
        mix.play({at, 0.03f, 3500, 2000, 0.15f, sine, 1});
        // The next one begins shortly before this one is over, so speech flows.
        at += length * 0.95f;
    }
}

struct Mood {
    int beatsPerMinute;
    bool isMinor;
    // Steps of the scale on which the chords stand, a bar each.
    std::vector<int> chords;
    // lead plays the melody, pad the long chords under it.
    Voice lead, pad;
    // Of the drums; 0 for none.
    float drums;
    // The key on which step 0 of the scale lies, counted as hertz does.
    int key;
};

const std::map<std::string, Mood>& moods()
{
    static const std::map<std::string, Mood> moods = {
        {"calm", {84, false, {0, 4, 5, 3, 0, 4, 3, 4}, harp, strings, 0, 60}},
        {"bright", {116, false, {0, 3, 4, 0, 5, 3, 1, 4}, bell, strings, 0.4f, 62}},
        {"title", {96, false, {0, 5, 3, 4, 0, 2, 3, 4}, horn, strings, 0.5f, 57}},
        {"battle", {148, true, {0, 5, 6, 0, 3, 5, 6, 4}, horn, strings, 1, 57}},
        {"boss", {160, true, {0, 0, 5, 6, 0, 3, 1, 4}, reed, strings, 1.2f, 52}},
        {"rush", {176, false, {0, 5, 3, 4, 0, 5, 1, 4}, reed, strings, 1.1f, 64}},
        {"sad", {66, true, {0, 5, 3, 4, 0, 2, 3, 4}, harp, strings, 0, 57}},
        {"dark", {72, true, {0, 1, 0, 5, 0, 1, 3, 4}, strings, strings, 0.3f, 50}},
        {"fun", {128, false, {0, 4, 0, 4, 3, 0, 4, 0}, reed, harp, 0.6f, 65}},
    };
    return moods;
}

// A melody over chords that goes round; the path decides its notes.
void compose(Mix& mix, const Recipe& recipe, const Mood& mood)
{
    // Decides the motif below; the rest follows from the mood.
    std::mt19937 random(uint32_t(std::hash<std::string>{}(recipe.path)));
    static constexpr int major[] = {0, 2, 4, 5, 7, 9, 11}, minor[] = {0, 2, 3, 5, 7, 8, 10};
    // Turns a step of the scale into a key, from step -7 up. In calm, with key 60 in major, step 9
    // is an octave and two steps up: 60 + 12 + 4 = 76.
    auto key = [&](int step) {
        int octave = step >= 0 ? step / 7 : -1;
        return float(mood.key + 12 * octave + (mood.isMinor ? minor : major)[(step + 7) % 7]);
    };
    // Four beats to a bar, so a bar lasts 240 / beatsPerMinute seconds. The count is rounded and
    // the bars are stretched to fill the length, or the loop would end in mid-bar: 30 seconds at
    // 84 give 10.5, so 11 bars of 2.73 seconds.
    const int bars = std::max(int(std::lround(recipe.size.width * float(mood.beatsPerMinute) / 240)), 1);
    const float bar = recipe.size.width / float(bars), beat = bar / 4;
    // Two bars of rhythm and tune that come back over other chords.
    struct Note {
        // In beats from the start of the two bars. step is counted from the chord's own step.
        float at, length;
        int step;
    };
    std::vector<Note> motif;
    for (float at = 0; at < 8;) {
        // Half a beat, one and one and a half are equally likely.
        float length = (random() % 3 == 0 ? 0.5f : random() % 2 ? 1.0f : 1.5f);
        // Longer notes take steps 0, 2 or 4, which belong to the chord; half beats take 1, 3 or 5
        // and pass between them.
        motif.push_back({at, length, int(random() % 3) * 2 + (length < 1 ? 1 : 0)});
        at += length;
    }
    for (int i = 0; i < bars; ++i) {
        int chord = mood.chords[size_t(i) % mood.chords.size()];
        float start = bar * float(i);
        for (int note : {0, 2, 4}) {
            // The remainder keeps the chord within one octave: chord 5 gives steps 5, 0 and 2.
            float pitch = hertz(key((chord + note) % 7));
            mix.play({start, bar * 1.05f, pitch, pitch, 0.13f, mood.pad, 0, 0.12f}, float(note - 2) * 0.2f);
        }
        for (int half = 0; half < 4; ++half) {
            // The bass, on each of four beats, two octaves down. The last beat goes up a fifth, 7
            // keys, and leads into the next bar.
            float pitch = hertz(key(chord % 7) - 24 + (half == 3 ? 7.0f : 0.0f));
            mix.play({start + beat * float(half), beat * 0.9f, pitch, pitch, 0.32f, reed});
        }
        for (auto& note : motif) {
            // Even bars play the motif's first four beats, odd bars the other four.
            if (int(note.at / 4) != i % 2) continue;
            // In the second half of eight bars, the odd bars lie two steps higher, so the repeat
            // is not quite the same.
            int step = chord + note.step + (i % 8 >= 4 && i % 2 ? 2 : 0);
            // Lies an octave above the chords. Steps from 10 up start again from 0, so the melody
            // does not climb too high.
            float pitch = hertz(key(step % 10) + 12);
            mix.play({start + (note.at - 4 * float(i % 2)) * beat, note.length * beat * 1.3f, pitch, pitch,
                      0.3f, mood.lead, 0, 0.015f},
                     0.15f);
        }
        for (int eighth = 0; mood.drums > 0 && eighth < 8; ++eighth) {
            float at = start + beat * float(eighth) / 2;
            // Deep drum on beats one and three, noise on two and four, and a faint hiss on each
            // eighth, a little to the right.
            if (eighth % 4 == 0) mix.play({at, 0.2f, 130, 45, 0.55f * mood.drums});
            if (eighth % 4 == 2) mix.play({at, 0.14f, 3800, 1500, 0.3f * mood.drums, sine, 1});
            mix.play({at, 0.04f, 9000, 8000, 0.1f * mood.drums, sine, 1}, 0.3f);
        }
    }
}

}  // namespace

// The width of the recipe's size is the length in seconds. A voice needs no known kind; a tune or
// effect of an unknown kind gives an empty result.
std::vector<float> makeSound(const Recipe& recipe)
{
    std::string kind = recipe.kind();
    bool isTune = recipe.look() == "tune";
    Mix mix(recipe.size.width, isTune);
    if (recipe.look() == "voice") {
        speak(mix, recipe);
    } else if (auto mood = moods().find(kind); isTune && mood != moods().end()) {
        compose(mix, recipe, mood->second);
    } else if (auto effect = effects().find(kind); !isTune && effect != effects().end()) {
        // A factor here, with 1 for no change, while speak takes the same entry as Hertz.
        float pitch = recipe.number("pitch", 1);
        // Each tone is a copy, so the shared table keeps its pitches.
        for (Tone tone : effect->second) {
            tone.from *= pitch, tone.to *= pitch;
            mix.play(tone);
        }
    } else {
        return {};
    }
    // A tune gets somewhat more echo than short sounds do.
    return mix.finish(isTune ? 0.12f : 0.08f);
}
