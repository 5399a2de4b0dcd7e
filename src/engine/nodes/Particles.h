#pragma once

#include <vector>

#include "engine/nodes/Sprite.h"

// A number that varies by so much to both sides.
struct Spread {
    float value = 0;
    float variance = 0;
};

// Small pictures thrown from a place and drawn by gravity.
struct ParticleSettings {
    int count = 32;
    // Of the emission, in seconds; below 0 endless.
    float duration = -1;
    float perSecond = 8;
    Point gravity;
    Point place;
    Point placeVariance;
    Spread angle, speed, radialAcceleration, tangentialAcceleration;
    Spread life{1, 0}, startSize, endSize, startSpin, endSpin;
    Color startColor, endColor;
    Blend blend = Blend::Additive;
};

class Particles : public Node {
public:
    // A missing picture is drawn as small white squares.
    static RefPtr<Particles> create(const std::string& path, const ParticleSettings& settings);
    Particles(RefPtr<Texture> texture, const ParticleSettings& settings);
    ~Particles() override;

    size_t alive() const;
    void draw(Renderer& renderer) override;

protected:
    void advance(float seconds) override;

private:
    struct Particle;

    void emit();

    RefPtr<Texture> m_texture;
    ParticleSettings m_settings;
    std::vector<Particle> m_particles;
    float m_elapsed = 0;
    float m_owed = 0;
};
