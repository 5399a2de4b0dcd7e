/*
 * Puts shapes given in a landscape's own units onto the canvas's pixels. The constructor sets the
 * scale, at() and atFrame() hand out changed copies that share the canvas and the random numbers,
 * and the drawing methods move a path by m_place before they paint it. Colours go through seen()
 * for the haze, except in glow().
 */
#include "art/Land.h"

#include <algorithm>
#include <cmath>

Land::Land(Canvas& canvas, float horizon, std::mt19937& random, int shift)
    : m_canvas(canvas), m_random(random), m_shift(float(shift))
{
    // A canvas 1280 wide gives 2; with the horizon at 300, m_top is then -150.
    m_scale = canvas.size().width / Width;
    m_place = {m_scale, 0, 0, m_scale, m_shift, horizon};
    m_top = -horizon / m_scale;
    m_bottom = (canvas.size().height - horizon) / m_scale;
    canvas.setWraps(true);
}

Land Land::at(Point foot, float scale, float air) const
{
    Land land = *this;
    land.m_place = m_place * Transform{scale, 0, 0, scale, foot.x, foot.y};
    land.m_scale = m_scale * scale;
    // The clear parts multiply: air of 0.5 within a haze of 0.5 gives 0.75, so it stays within 1.
    land.m_haze = 1 - (1 - m_haze) * (1 - air);
    return land;
}

Land Land::atFrame() const
{
    Land land = *this;
    // The shift is in pixels, as m_place.x is, so it comes off whole whatever the scale.
    land.m_place.x -= m_shift;
    return land;
}

float Land::room() const
{
    return std::clamp(-m_top / 300, 0.3f, 1.7f);
}

float Land::nearness() const
{
    return std::clamp((m_bottom - m_top) / 900, 0.25f, 1.2f);
}

Color Land::seen(Color color) const
{
    return mix(color, {m_air.r, m_air.g, m_air.b, color.a}, m_haze);
}

void Land::fill(const Path& path, const Fill& fill, float alpha) const
{
    m_canvas.paint(Mask(path.moved(m_place)), fill.seenAs([this](Color color) { return seen(color); }),
                   alpha);
}

void Land::solid(const Path& path, Color color, float line, float depth) const
{
    Mask shape(path.moved(m_place));
    const int deep = std::max(int(std::lround(depth * m_scale)), 1);
    // The outline goes under the shape, so only what grows past it shows.
    if (line > 0) m_canvas.paint(shape.grown(line), seen(mix(color, Palette::Ink, 0.8f)));
    m_canvas.paint(shape,
                   Fill::slanted({seen(lighter(color, 0.16f)), seen(color), seen(shaded(color, 0.2f))}));
    // Less itself moved up and left, the shape leaves a strip at its lower right; the next line
    // leaves one at the upper left, about half as deep.
    m_canvas.paint(shape - shape.moved(-deep, -deep), seen(shaded(color, 0.5f)), 0.55f);
    m_canvas.paint(shape - shape.moved((deep + 1) / 2, (deep + 1) / 2), seen(lighter(color, 0.6f)), 0.6f);
}

void Land::soft(const Path& path, float blur, Color color, float alpha) const
{
    m_canvas.paint(Mask(path.moved(m_place)).blurred(blur * m_scale), seen(color), alpha);
}

void Land::glow(Point middle, float radius, Color color, float alpha) const
{
    m_canvas.paint(Mask(Path::circle(middle, radius).moved(m_place)),
                   Fill::around({clear(color, alpha), clear(color, alpha * 0.36f), clear(color, alpha * 0.1f),
                                 clear(color)}));
}

void Land::band(float from, float to, std::vector<Color> colors, float alpha) const
{
    fill(Path::rect({0, from, Width, to - from}), Fill::down(std::move(colors)), alpha);
}
