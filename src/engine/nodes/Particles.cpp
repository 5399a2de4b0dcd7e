/*
 * Simulates and draws a swarm of textured squares. Each advance ages and moves the living
 * particles, drops those whose life is over, then emits new ones from a running debt of fractions,
 * so any rate works with any tick length. Particle places count from the emission's own place,
 * which draw adds back when it builds four corners per particle. Size, spin and colour are not
 * stored per tick but worked out from age divided by life.
 */
#include "engine/nodes/Particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Random.h"

namespace {

float pick(Spread spread)
{
    return spread.value + spread.variance * (Random::fraction() * 2 - 1);
}

float between(float from, float to, float part)
{
    return from + (to - from) * part;
}

Color between(Color from, Color to, float part)
{
    auto mix = [&](uint8_t a, uint8_t b) { return static_cast<uint8_t>(std::lround(between(a, b, part))); };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

float radians(float degrees)
{
    return degrees * std::numbers::pi_v<float> / 180;
}

}  // namespace

// Complete only in this file, which is why the destructor and alive() are defined here: both need
// the size of a particle.
struct Particles::Particle {
    // From the place they are thrown from.
    Point place;
    Point velocity;
    float radialAcceleration, tangentialAcceleration;
    float life;
    float startSize, endSize, startSpin, endSpin;
    float age = 0;
};

RefPtr<Particles> Particles::create(const std::string& path, const ParticleSettings& settings)
{
    return make<Particles>(Texture::load(path), settings);
}

Particles::Particles(RefPtr<Texture> texture, const ParticleSettings& settings)
    : m_texture(std::move(texture)), m_settings(settings)
{
    setAdvancing(true);
}

Particles::~Particles() = default;

size_t Particles::alive() const
{
    return m_particles.size();
}

// The initializers must keep the order of Particle's fields. Life has a floor of 0.01 because draw
// divides by it, and sizes stop at 0 so that a wide variance cannot turn a square inside out.
void Particles::emit()
{
    const ParticleSettings& s = m_settings;
    float angle = radians(pick(s.angle)), speed = pick(s.speed);
    m_particles.push_back({
        .place = {pick({0, s.placeVariance.x}), pick({0, s.placeVariance.y})},
        .velocity = Point{std::cos(angle), std::sin(angle)} * speed,
        .radialAcceleration = pick(s.radialAcceleration),
        .tangentialAcceleration = pick(s.tangentialAcceleration),
        .life = std::max(0.01f, pick(s.life)),
        .startSize = std::max(0.0f, pick(s.startSize)),
        .endSize = std::max(0.0f, pick(s.endSize)),
        .startSpin = pick(s.startSpin),
        .endSpin = pick(s.endSpin),
    });
}

void Particles::advance(float seconds)
{
    for (Particle& particle : m_particles) {
        particle.age += seconds;
        float distance = std::hypot(particle.place.x, particle.place.y);
        // Exactly at the origin there is no outward direction, so the radial and tangential pulls
        // rest there instead of dividing by zero.
        Point outwards = distance > 0 ? particle.place / distance : Point{};
        Point across{-outwards.y, outwards.x};
        particle.velocity = particle.velocity + (m_settings.gravity + outwards * particle.radialAcceleration +
                                                 across * particle.tangentialAcceleration) *
                                                    seconds;
        particle.place = particle.place + particle.velocity * seconds;
    }
    // Goes before the emission, so that the dead make room in the same tick.
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.life; });

    // Once the duration is over nothing new is thrown, but the living particles still play out.
    m_elapsed += seconds;
    if (m_settings.duration >= 0 && m_elapsed > m_settings.duration) return;
    // Those there is no room for are not made up for later.
    m_owed = std::min(m_owed + seconds * m_settings.perSecond,
                      static_cast<float>(m_settings.count) - static_cast<float>(m_particles.size()));
    // At 8 a second and 60 ticks a second the debt grows by 0.133, so the first particle comes in
    // the eighth tick; the remainder stays owed.
    for (; m_owed >= 1; --m_owed) emit();
}

void Particles::draw(Renderer& renderer)
{
    std::vector<Corner> corners;
    for (const Particle& particle : m_particles) {
        float done = particle.age / particle.life;
        Color color = between(m_settings.startColor, m_settings.endColor, done);
        float half = between(particle.startSize, particle.endSize, done) / 2;
        // Negative because spin is clockwise in degrees, while sine and cosine turn
        // counter-clockwise with y up.
        float turned = -radians(between(particle.startSpin, particle.endSpin, done));
        Point right = Point{std::cos(turned), std::sin(turned)} * half;
        Point up{-right.y, right.x};
        Point middle = m_settings.place + particle.place;
        // Corners go top left, top right, bottom left, bottom right, with the texture's v running
        // downwards.
        corners.push_back({middle - right + up, {0, 0}, color});
        corners.push_back({middle + right + up, {1, 0}, color});
        corners.push_back({middle - right - up, {0, 1}, color});
        corners.push_back({middle + right - up, {1, 1}, color});
    }
    if (m_texture->isEmpty())
        renderer.fillQuads(corners, m_settings.blend);
    else
        renderer.drawQuads(*m_texture, corners, m_settings.blend);
}
