/*
 * Plays a Film, the shared description of an animation, by moving a frame counter and drawing the
 * film's layers as textured quads. load() takes the film and fills m_pictures, which has the same
 * numbering as the film's pictures. begin() sets the section's first frame and length for play()
 * and hold(). advance() then moves m_frame and tells the listener of an end, and draw() adds
 * m_frame to m_first to ask the layers how they stand. A film that could not be loaded is null,
 * and such an animation draws nothing but still ends when played.
 */
#include "engine/nodes/Animation.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Director.h"
#include "engine/Missing.h"
#include "engine/nodes/Film.h"

namespace {

// Sums of frame times miss a whole frame by a hair.
constexpr float Hair = 1e-3f;

// Both factors are widened to int, so 255 * 255 fits; the result is rounded down, as 128 and 128
// give 64.
uint8_t times(uint8_t a, uint8_t b)
{
    return uint8_t(a * b / 255);
}

// For one of the film's places, or null. What is seen as soon as a section begins is decoded at once, the
// others when their section begins.
RefPtr<Texture> load(const Film& film, int place, const std::string& section, const std::string& path)
{
    const Film::Section* running = film.section(section);
    const bool isSoon =
        film.pictures[place].opens || (running && std::ranges::count(running->pictures, place));
    auto texture = Texture::load(path, isSoon);
    // Null for an empty texture lets replacePicture() keep the old picture, while restorePicture()
    // leaves the place blank.
    return texture->isEmpty() ? nullptr : texture;
}

}  // namespace

RefPtr<Animation> Animation::create(const std::string& path, int id, AnimationListener* listener)
{
    return make<Animation>(path, id, listener);
}

Animation::Animation(const std::string& path, int id, AnimationListener* listener) : m_id(id)
{
    setListener(listener);
    setAnchor(0.5f, 0.5f);
    load(path);
}

void Animation::load(const std::string& path)
{
    // A path that failed before is tried again, since m_film is null then.
    if (m_film && path == m_path) return;
    m_path = path;
    m_film = Film::load(path);
    m_section.clear();
    m_first = 0;
    m_length = 1;
    m_frame = 0;
    ++m_starts;
    m_state = State::Still;
    setAdvancing(m_film != nullptr);
    setContentSize(m_film ? m_film->stage / Director::get().contentScale() : Size{});
    m_pictures.assign(m_film ? m_film->pictures.size() : 0, nullptr);
    if (m_film)
        for (auto& picture : m_film->pictures) restorePicture(picture.name);
}

void Animation::setListener(AnimationListener* listener)
{
    auto* node = dynamic_cast<Node*>(listener);
    m_listener = listener;
    // Tells a listener that is no node from a node that has gone, as the weak pointer is null for
    // both.
    m_listenerIsNode = node != nullptr;
    m_listenerNode = WeakPtr<Node>(node);
}

bool Animation::hasSection(const std::string& section) const
{
    return m_film && m_film->section(section);
}

std::vector<std::string> Animation::sections() const
{
    std::vector<std::string> names;
    if (m_film)
        for (const Film::Section& section : m_film->sections) names.push_back(section.name);
    return names;
}

bool Animation::begin(const std::string& name)
{
    const Film::Section* section = m_film ? m_film->section(name) : nullptr;
    if (m_film && !section) Missing::report(m_path + ", section " + name);
    m_section = name;
    // A missing section freezes what is seen: with first 10, length 5 and m_frame 7, the new first
    // frame is 10 + 4 = 14.
    m_first = section ? section->first : m_first + int(std::min(m_frame, float(m_length - 1)));
    m_length = section ? section->length : 1;
    m_frame = 0;
    ++m_starts;
    if (section)
        for (const int picture : section->pictures)
            if (m_pictures[picture]) m_pictures[picture]->decodeAhead();
    return section != nullptr;
}

void Animation::play(const std::string& section, bool loop)
{
    // begin() stands before the && so that it runs for a one-shot too. Its false for a missing
    // section turns looping off, or the end of that single frame would be reported over and over.
    m_loop = begin(section) && loop;
    m_state = State::Playing;
    // load() switches this off when there is no film, yet such an animation must advance to reach
    // its end.
    setAdvancing(true);
}

void Animation::hold(const std::string& section)
{
    begin(section);
    m_state = State::Still;
}

void Animation::pause()
{
    if (m_state == State::Playing) m_state = State::Paused;
}

void Animation::resume()
{
    if (m_state == State::Paused) m_state = State::Playing;
}

void Animation::advance(float seconds)
{
    if (!isPlaying()) return;
    m_frame += seconds * (m_film ? m_film->rate : 30);
    // The listener may have started another section, paused this one or taken the node away.
    for (int starts = m_starts;
         starts == m_starts && isPlaying() && isRunning() && m_frame > m_length - Hair;) {
        // The overshoot is kept, so a long step reports once per pass: length 10 at frame 25
        // leaves 15, then 5. An end at 9.9995 would leave -0.0005, hence the floor of 0.
        if (m_loop)
            m_frame = std::max(m_frame - float(m_length), 0.0f);
        else
            m_state = State::Still;
        // The name is passed as a copy, since the listener may start another section and so change
        // m_section during the call.
        if (m_listener && (!m_listenerIsNode || m_listenerNode))
            m_listener->animationEnded(m_id, std::string(m_section));
    }
}

void Animation::replacePicture(const std::string& name, const std::string& path)
{
    int picture = m_film ? m_film->picture(name) : Film::Hidden;
    if (picture == Film::Hidden) return;
    if (auto texture = ::load(*m_film, picture, m_section, path)) m_pictures[picture] = texture;
}

void Animation::restorePicture(const std::string& name)
{
    int picture = m_film ? m_film->picture(name) : Film::Hidden;
    if (picture == Film::Hidden) return;
    const std::string& path = m_film->pictures[picture].path;
    m_pictures[picture] = path.empty() ? nullptr : ::load(*m_film, picture, m_section, path);
}

Size Animation::drawnSize() const
{
    Size stage = m_film ? m_film->stage : Size{};
    return {stage.width * std::abs(scaleX()), stage.height * std::abs(scaleY())};
}

void Animation::unloadAll()
{
    Film::dropAll();
}

void Animation::draw(Renderer& renderer)
{
    if (!m_film) return;
    // Between two frames the pictures stand between their places, but never on the way to another section.
    float frame = float(m_first) + std::min(m_frame, float(m_length - 1));
    for (auto& layer : m_film->layers) {
        Film::Key key = layer.at(frame);
        if (key.picture == Film::Hidden || key.alpha <= 0) continue;
        const RefPtr<Texture>& texture = m_pictures[key.picture];
        if (!texture || texture->isEmpty()) continue;

        Transform place{key.scale.x, 0, 0, key.scale.y, key.place.x, key.place.y};
        if (key.rotation != 0) {
            // The minus makes positive degrees turn clockwise with y up. Scaling comes before
            // turning, so it follows the picture's own axes.
            float radians = -key.rotation * std::numbers::pi_v<float> / 180;
            float cosine = std::cos(radians), sine = std::sin(radians);
            place = {cosine * key.scale.x, sine * key.scale.x, -sine * key.scale.y,
                     cosine * key.scale.y, key.place.x,        key.place.y};
        }
        Size size = m_film->pictures[key.picture].size;
        float left = -layer.pivot.x * size.width, bottom = -layer.pivot.y * size.height;
        // A key's alpha may be above 1 and would overflow the byte, so it is capped; 0.5 with
        // opacity 200 gives 100.
        Color tint{times(key.color.r, color().r), times(key.color.g, color().g),
                   times(key.color.b, color().b),
                   uint8_t(std::lround(std::min(key.alpha, 1.0f) * float(opacity())))};
        Corner corners[4];
        for (int i = 0; i < 4; ++i) {
            // Counts top left, top right, bottom left, bottom right: texture rows run down while
            // the stage's y runs up.
            float right = i % 2, down = i / 2;
            Point corner = place * Point{left + right * size.width, bottom + (1 - down) * size.height};
            // Reflects the finished corner about the stage's middle, so turns are mirrored too: on
            // a stage 400 wide, 100 becomes 300.
            if (m_mirrored) corner.x = m_film->stage.width - corner.x;
            corners[i] = {corner, {right, down}, tint};
        }
        renderer.drawQuad(*texture, corners, layer.blend);
    }
}
