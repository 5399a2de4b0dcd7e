#pragma once

#include <algorithm>
#include <random>
#include <string>

#include "art/Canvas.h"
#include "art/Palette.h"

// A landscape being drawn: 640 wide, its horizon at y = 0, lit from the upper left. What leaves it on one
// side comes in on the other. Far things are drawn through air, which takes their colour.
class Land {
public:
    static constexpr float Width = 640;

    // The horizon is in pixels from the canvas's top. All but what stands at the frame is shifted to the
    // right by so many.
    Land(Canvas& canvas, float horizon, std::mt19937& random, int shift = 0);

    // A place of its own, further away by so much air, from 0 to 1. Its origin is where a thing stands.
    Land at(Point foot, float scale = 1, float air = 0) const;
    // The same place, where the picture itself begins.
    Land atFrame() const;
    void setAir(Color air) { m_air = air; }
    // What one walks on, as names with commas; Grounds.cpp has them.
    void setGround(std::string ground) { m_ground = std::move(ground); }
    const std::string& ground() const { return m_ground; }

    // Where the picture ends.
    float top() const { return m_top; }
    float bottom() const { return m_bottom; }
    // How large a thing 300 high may be to keep some sky above it.
    float room() const;
    // How far down a place on the ground is: in a low picture all is nearer to the horizon.
    float down(float y) const { return y * std::clamp(m_bottom / 400, 0.12f, 1.0f); }
    // How far down water reaches that ends behind those who fight.
    float shore() const { return std::min(32.0f, m_bottom * 0.3f); }
    // How large the dark shapes at the frame are.
    float nearness() const;
    float chance(float from, float to) const
    {
        return std::uniform_real_distribution<float>(from, to)(m_random);
    }

    void fill(const Path& path, const Fill& fill, float alpha = 1) const;
    void fill(const Path& path, Color color, float alpha = 1) const { fill(path, Fill(color), alpha); }
    // With a light edge, a shadowed one as deep as told, and an outline.
    void solid(const Path& path, Color color, float line = 0, float depth = 3) const;
    void soft(const Path& path, float blur, Color color, float alpha = 1) const;
    void glow(Point middle, float radius, Color color, float alpha = 1) const;
    // From one side to the other, between two heights.
    void band(float from, float to, std::vector<Color> colors, float alpha = 1) const;

private:
    Color seen(Color color) const;

    Canvas& m_canvas;
    std::mt19937& m_random;
    Transform m_place;
    float m_scale = 1, m_top = 0, m_bottom = 0, m_haze = 0, m_shift = 0;
    Color m_air;
    std::string m_ground;
};

// A shadow's colour: darker and bluer, never grey.
inline Color shaded(Color color, float part = 0.3f)
{
    return mix(color, {36, 22, 84, color.a}, part);
}
