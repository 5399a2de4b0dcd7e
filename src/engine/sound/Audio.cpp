/*
 * Plays one music track and many effects through SDL_mixer. Music is decoded piece by piece on the
 * device's thread, while effects are decoded whole and played on the mixer's channels. A single
 * Player holds both, along with the latest handle of each channel, by which a single effect is
 * stopped, paused or resumed. Until start succeeds nothing is decoded or played, though playEffect
 * still gives out handles.
 */
#include "engine/sound/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <map>
#include <mutex>

#include "engine/Clock.h"
#include "engine/data/Files.h"
#include "engine/Missing.h"
#include "engine/PerRun.h"
#include "engine/sound/SoundDecoder.h"

namespace {

using Bytes = std::shared_ptr<const std::string>;

// The effects that are kept, all together: two minutes.
constexpr size_t MostSamples = size_t(120) * SoundDecoder::Rate * SoundDecoder::Sides;
// Clock ticks in which a frame makes all its sounds.
constexpr int64_t Together = 10'000;

// The one track. The device's thread draws from it what it plays.
class Music {
public:
    // Null ends the track. A new one starts unpaused, even after a pause.
    void play(std::unique_ptr<SoundDecoder> decoder, bool loop)
    {
        std::lock_guard lock(m_mutex);
        // The old decoder leaves in the parameter, which outlives the lock, so the device's thread
        // need not wait while it is freed.
        std::swap(m_decoder, decoder);
        m_samples.clear();
        m_at = 0;
        m_loop = loop;
        m_paused = false;
    }
    void setPaused(bool paused)
    {
        std::lock_guard lock(m_mutex);
        m_paused = paused;
    }
    void rewind()
    {
        std::lock_guard lock(m_mutex);
        if (m_decoder) m_decoder->rewind();
        // Samples decoded before the rewind would otherwise be heard first.
        m_samples.clear();
        m_at = 0;
    }
    void setVolume(int volume)
    {
        std::lock_guard lock(m_mutex);
        m_volume = volume;
    }

    // Called on the device's thread, which is why every method that touches the track takes the
    // lock.
    static void fill(void* music, Uint8* bytes, int size)
    {
        static_cast<Music*>(music)->mixInto(bytes, size_t(size));
    }

private:
    void mixInto(Uint8* bytes, size_t size)
    {
        std::lock_guard lock(m_mutex);
        // When the track is paused or over, the rest of the buffer stays as it came.
        while (size > 0 && m_decoder && !m_paused && hasSamples()) {
            // Sizes are in bytes, m_at in samples. With 3000 samples left and 4096 bytes wanted,
            // m_at moves on by 2048; the next call takes the other 1904 bytes and then decodes
            // more.
            const size_t part = std::min(size, (m_samples.size() - m_at) * sizeof(int16_t));
            const auto* from = reinterpret_cast<const Uint8*>(m_samples.data() + m_at);
            SDL_MixAudioFormat(bytes, from, AUDIO_S16SYS, Uint32(part), m_volume);
            m_at += part / sizeof(int16_t);
            bytes += part;
            size -= part;
        }
    }

    // Needs the lock and a decoder. Decodes the next part once the present one is used up.
    bool hasSamples()
    {
        if (m_at < m_samples.size()) return true;
        m_at = 0;
        m_samples = m_decoder->read();
        // Tried once only, so a looping file that gives no samples ends in silence instead of
        // holding the thread.
        if (m_samples.empty() && m_loop) {
            m_decoder->rewind();
            m_samples = m_decoder->read();
        }
        return !m_samples.empty();
    }

    std::mutex m_mutex;
    std::unique_ptr<SoundDecoder> m_decoder;
    std::vector<int16_t> m_samples;
    size_t m_at = 0;
    bool m_loop = false;
    bool m_paused = false;
    int m_volume = MIX_MAX_VOLUME;
};

// One decoded sound and its mixer chunk. Since played begins at -Together, the difference is
// 10,000 even at tick 0, and a first play does not pass for a copy.
struct Effect {
    explicit Effect(std::vector<int16_t> all) : samples(std::move(all)) {}
    // SDL_mixer stops the channels that play a chunk when it is freed, so destroying an effect
    // also silences it.
    ~Effect() { Mix_FreeChunk(chunk); }

    std::vector<int16_t> samples;
    // The latest handle there was when it was loaded or played last.
    int used = 0;
    // In clock ticks.
    int64_t played = -Together;
    // The chunk points into samples without a copy. So samples must be declared before it and must
    // not grow or shrink afterwards.
    Mix_Chunk* chunk =
        Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(samples.data()), Uint32(samples.size() * sizeof(int16_t)));
};

struct Player {
    ~Player() { close(); }

    // The hook goes first, so that the device's thread stops drawing music, and the chunks are
    // freed while the mixer is still open. Volumes, preloaded music and lastHandle stay, so
    // handles count on after another start.
    void close()
    {
        // The destructor comes here too, also after Audio::stop.
        if (!isOpen) return;
        Mix_HookMusic(nullptr, nullptr);
        Mix_HaltChannel(-1);
        effects.clear();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        isOpen = false;
    }

    bool isOpen = false;
    Music music;
    // File contents, not yet decoded.
    std::map<std::string, Bytes> preloadedMusic;
    std::map<std::string, std::unique_ptr<Effect>> effects;
    int effectVolume = MIX_MAX_VOLUME;
    int lastHandle = 0;
    // The latest handle on each of the mixer's channels.
    std::vector<int> handles;
};

Player& player()
{
    static PerRun<Player> player;
    return *player;
}

int asVolume(float volume)
{
    // Rounded down: 0.5 gives 64 of 128, and anything above 1 gives 128.
    return int(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME);
}

// Some effects were packed anew: what is asked for as "Bear.wav" is there as "Bear.wav.m4a".
std::string findSound(const std::string& path)
{
    const std::string found = Files::find(path);
    return found.empty() ? Files::find(path + ".m4a") : found;
}

Bytes readSound(const std::string& path)
{
    std::optional<std::string> bytes = Files::read(findSound(path));
    return bytes ? std::make_shared<const std::string>(std::move(*bytes)) : nullptr;
}

bool isPlaying(const Mix_Chunk* chunk)
{
    // A channel may still name its last chunk after it has ended, so Mix_Playing is asked as well.
    for (int channel = 0; channel < int(player().handles.size()); ++channel)
        if (Mix_Playing(channel) && Mix_GetChunk(channel) == chunk) return true;
    return false;
}

// Makes room for new samples where effects were not needed for the longest time.
void forgetOldEffects(size_t added)
{
    auto& effects = player().effects;
    // Lengths are added up with the new one included. With 50, 40 and 20 seconds kept and 30 to
    // come there are 140; dropping the oldest, of 50, leaves 90, and the rest stay. Effects that
    // are playing count but are not dropped, so the sum may stay above the limit.
    size_t all = added;
    std::vector<std::pair<int, std::string>> silent;
    for (const auto& [path, effect] : effects) {
        all += effect->samples.size();
        if (!isPlaying(effect->chunk)) silent.emplace_back(effect->used, path);
    }
    std::ranges::sort(silent);
    for (auto oldest = silent.begin(); all > MostSamples && oldest != silent.end(); ++oldest) {
        // Subtracted first, because the effect is gone after the erase.
        all -= effects[oldest->second]->samples.size();
        effects.erase(oldest->second);
    }
}

// Null when there is no such sound.
Effect* loadEffect(const std::string& path)
{
    auto& effects = player().effects;
    if (const auto found = effects.find(path); found != effects.end()) return found->second.get();
    const Bytes bytes = readSound(path);
    const std::unique_ptr<SoundDecoder> decoder = bytes ? SoundDecoder::create(bytes) : nullptr;
    if (!decoder) {
        // Reported here only when the file is there but cannot be decoded; playEffect reports one
        // that is not found.
        if (bytes) Missing::reportFile(path);
        return nullptr;
    }
    std::vector<int16_t> samples;
    for (auto part = decoder->read(); !part.empty(); part = decoder->read())
        samples.insert(samples.end(), part.begin(), part.end());
    // Done before the new effect is stored, so that it cannot be chosen itself.
    forgetOldEffects(samples.size());
    std::unique_ptr<Effect>& effect = effects[path] = std::make_unique<Effect>(std::move(samples));
    // Counts as used just now; with 0, a preloaded effect would be among the first to be
    // forgotten.
    effect->used = player().lastHandle;
    return effect.get();
}

// A channel that is silent, or a new one.
int playChunk(Mix_Chunk* chunk, bool loop)
{
    const int loops = loop ? -1 : 0;
    // The first -1 asks for any free channel. As loops, -1 repeats without end and 0 plays once.
    int channel = Mix_PlayChannel(-1, chunk, loops);
    if (channel < 0) {
        // All channels are taken, so 16 are added, 32 becoming 48. The handles grow with them,
        // since they are indexed by channel.
        player().handles.resize(size_t(Mix_AllocateChannels(int(player().handles.size()) + 16)));
        channel = Mix_PlayChannel(-1, chunk, loops);
    }
    return channel;
}

// Does nothing for an effect that has ended.
template <class Call>
void onChannel(int handle, Call call)
{
    const std::vector<int>& handles = player().handles;
    // A channel that was taken over holds a newer handle, so the old one is not found and cannot
    // disturb the new effect. Channels not yet used hold 0, which is refused below.
    const auto found = std::ranges::find(handles, handle);
    if (handle > 0 && found != handles.end()) call(int(found - handles.begin()));
}

// The handle stays on its channel after the effect ends, so finding it is not enough.
bool isHeard(int handle)
{
    bool isPlaying = false;
    onChannel(handle, [&isPlaying](int channel) { isPlaying = Mix_Playing(channel); });
    return isPlaying;
}

}  // namespace

bool Audio::start()
{
    if (player().isOpen) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    if (Mix_OpenAudioDevice(SoundDecoder::Rate, AUDIO_S16SYS, SoundDecoder::Sides, 1024, nullptr, 0) != 0) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    // Set before setEffectVolume, which reaches the mixer only when this is true. That brings in a
    // volume chosen before the start.
    player().isOpen = true;
    player().handles.resize(size_t(Mix_AllocateChannels(32)));
    setEffectVolume(float(player().effectVolume) / MIX_MAX_VOLUME);
    Mix_HookMusic(Music::fill, &player().music);
    return true;
}

void Audio::stop()
{
    player().close();
}

void Audio::preloadMusic(const std::string& path)
{
    if (!player().isOpen || player().preloadedMusic.contains(path)) return;
    // Stays in the map after playing, so the same track can start again without reading the file.
    if (Bytes bytes = readSound(path)) player().preloadedMusic[path] = std::move(bytes);
}

void Audio::playMusic(const std::string& path, bool loop)
{
    if (Files::find(path).empty() && !path.empty()) Missing::reportFile(path);
    if (!player().isOpen) return;
    const auto preloaded = player().preloadedMusic.find(path);
    const Bytes bytes = preloaded != player().preloadedMusic.end() ? preloaded->second : readSound(path);
    // If the file cannot be read or decoded, play gets null and the track before it ends all the
    // same.
    player().music.play(bytes ? SoundDecoder::create(bytes) : nullptr, loop);
}

void Audio::stopMusic()
{
    player().music.play(nullptr, false);
}

void Audio::pauseMusic()
{
    player().music.setPaused(true);
}

void Audio::resumeMusic()
{
    player().music.setPaused(false);
}

void Audio::rewindMusic()
{
    player().music.rewind();
}

void Audio::setMusicVolume(float volume)
{
    player().music.setVolume(asVolume(volume));
}

void Audio::preloadEffect(const std::string& path)
{
    if (player().isOpen) loadEffect(path);
}

void Audio::unloadEffect(const std::string& path)
{
    // Copies that are still playing stop with it.
    player().effects.erase(path);
}

int Audio::playEffect(const std::string& path, bool loop)
{
    if (path.empty()) return 0;
    if (findSound(path).empty()) {
        Missing::reportFile(path);
        return 0;
    }
    Effect* effect = player().isOpen ? loadEffect(path) : nullptr;
    // Copies of one effect that begin together are no more than that effect, too loud.
    if (effect && Clock::ticks() - effect->played < Together && isHeard(effect->used)) return effect->used;
    // Counted up even without a device or a playable sound, so callers get a handle in either
    // case.
    const int handle = ++player().lastHandle;
    if (!player().isOpen) return handle;
    // A play at tick 5,000 with handle 7 makes a call at 12,000 return 7 as well, while it is
    // still playing; a call at 15,000 gets a new handle.
    if (effect) {
        effect->used = handle;
        effect->played = Clock::ticks();
    }
    const int channel = effect && !effect->samples.empty() ? playChunk(effect->chunk, loop) : -1;
    if (channel >= 0) {
        // Set for each play, since the channel may have just been added and not know the volume.
        Mix_Volume(channel, player().effectVolume);
        player().handles[size_t(channel)] = handle;
    }
    return handle;
}

void Audio::stopEffect(int handle)
{
    onChannel(handle, Mix_HaltChannel);
}

void Audio::pauseEffect(int handle)
{
    onChannel(handle, Mix_Pause);
}

void Audio::resumeEffect(int handle)
{
    onChannel(handle, Mix_Resume);
}

void Audio::stopAllEffects()
{
    if (player().isOpen) Mix_HaltChannel(-1);
}

void Audio::pauseAllEffects()
{
    if (player().isOpen) Mix_Pause(-1);
}

void Audio::resumeAllEffects()
{
    if (player().isOpen) Mix_Resume(-1);
}

void Audio::setEffectVolume(float volume)
{
    // Kept while closed too, for start to apply.
    player().effectVolume = asVolume(volume);
    if (player().isOpen) Mix_Volume(-1, player().effectVolume);
}
