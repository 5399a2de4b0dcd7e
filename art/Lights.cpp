#include <cmath>
#include <cstdlib>
#include <random>

#include "art/Looks.h"
#include "art/Palette.h"

namespace {

using namespace Palette;

// One frame of an effect that is shown frame after frame.
struct Moment {
    Canvas& canvas;
    Color color;
    // From 0 to 1.
    float time;
    Point middle;
    float radius;
    std::mt19937 random{11};

    float chance(float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); }
    Point away(float angle, float distance) const
    {
        return middle + Point{std::cos(angle), std::sin(angle)} * distance;
    }
    void glow(Point at, float size, float alpha)
    {
        canvas.paint(Path::circle(at, size), Fill::around({clear(lighter(color, 0.7f), alpha),
                                                           clear(color, alpha * 0.45f), clear(color)}));
    }
    void spark(Point at, float size, float alpha)
    {
        canvas.paint(Path::circle(at, size), Fill::around({clear(color, alpha * 0.7f), clear(color)}));
        canvas.paint(Path::star(at, size, size * 0.16f, 4), White, alpha);
    }
};

// Rays that turn about a bright middle.
void rays(Moment& m)
{
    const float alpha = 0.6f + 0.4f * std::sin(m.time * 6.2831853f);
    Path path;
    for (int i = 0; i < 12; ++i) {
        float angle = (float(i) + m.time) * 0.5235988f, reach = m.radius * (i % 2 ? 0.96f : 0.7f);
        path.add(Path::polygon({m.middle, m.away(angle - 0.09f, reach), m.away(angle + 0.09f, reach)}));
    }
    m.canvas.paint(Mask(path).blurred(m.radius * 0.05f),
                   Fill::around({White, clear(m.color, 0.6f), clear(m.color)}), alpha);
    m.glow(m.middle, m.radius * 0.62f, 0.85f);
}

// Small stars that come and go.
void glitter(Moment& m)
{
    for (int i = 0; i < 22; ++i) {
        Point at = m.away(m.chance(0, 6.28f), m.radius * std::sqrt(m.chance(0, 0.86f)));
        float life = std::fmod(m.chance(0, 1) + m.time, 1.0f);
        m.spark(at, m.radius * m.chance(0.06f, 0.16f) * std::sin(life * 3.1416f), std::sin(life * 3.1416f));
    }
}

void fireworks(Moment& m)
{
    const float open = 1 - (1 - m.time) * (1 - m.time), alpha = 1 - m.time * m.time;
    for (int i = 0; i < 40; ++i) {
        float angle = m.chance(0, 6.28f), reach = m.radius * open * m.chance(0.35f, 0.94f);
        Point at = m.away(angle, reach) + Point{0, m.radius * 0.2f * m.time * m.time};
        Point from = m.away(angle, reach * 0.72f);
        Color color = i % 3 == 0 ? Gold : i % 3 == 1 ? m.color : Aqua;
        m.canvas.paint(Path::stroke({from, at}, 0.5f, m.radius * 0.025f, m.radius * 0.02f), color, alpha);
        m.canvas.paint(Path::circle(at, m.radius * 0.032f), lighter(color, 0.6f), alpha);
    }
    m.glow(m.middle, m.radius * (0.25f + 0.4f * open), 0.9f * (1 - m.time));
}

void smoke(Moment& m)
{
    for (int i = 0; i < 11; ++i) {
        Point at = m.away(m.chance(0, 6.28f), m.radius * (0.15f + 0.5f * m.time) * m.chance(0.3f, 1.1f)) -
                   Point{0, m.radius * 0.3f * m.time};
        float size = m.radius * m.chance(0.2f, 0.34f) * (0.6f + 0.6f * m.time) * (1 - 0.5f * m.time);
        m.canvas.paint(Path::circle(at, size),
                       Fill::around({clear(lighter(m.color, 0.6f), 0.9f * (1 - m.time)),
                                     clear(m.color, 0.5f * (1 - m.time)), clear(m.color)}));
    }
    glitter(m);
}

// Light that streams upwards.
void aura(Moment& m)
{
    for (int i = 0; i < 14; ++i) {
        float x = m.middle.x + m.radius * m.chance(-0.8f, 0.8f),
              life = std::fmod(m.chance(0, 1) + m.time, 1.0f);
        float y = m.middle.y + m.radius * (1 - 1.7f * life), high = m.radius * m.chance(0.3f, 0.6f);
        m.canvas.paint(Mask(Path::stroke({{x, y}, {x, y - high}}, 1, m.radius * 0.06f, 1)).blurred(2),
                       lighter(m.color, 0.5f), std::sin(life * 3.1416f));
    }
    m.glow(m.middle + Point{0, m.radius * 0.7f}, m.radius * 0.5f, 0.5f);
}

// Cracks of light from a blow.
void burst(Moment& m)
{
    const float open = 0.35f + 0.65f * m.time;
    m.glow(m.middle, m.radius * open, 1 - 0.8f * m.time);
    m.canvas.paint(Path::star(m.middle, m.radius * open, m.radius * open * 0.35f, 9, m.time * 24),
                   Fill::around({White, lighter(m.color, 0.4f), clear(m.color, 0.8f)}), 1 - m.time * m.time);
    m.canvas.paint(Path::star(m.middle, m.radius * open * 0.6f, m.radius * open * 0.22f, 7, 12), White,
                   1 - m.time);
}

}  // namespace

// laurel COLOUR [left]: a branch of leaves that opens to the right
void Looks::laurel(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "gold"));
    Size size = canvas.size();
    auto at = [&](float x, float y) { return Point{x * size.width, y * size.height}; };
    const float edge = size.height * 0.012f;
    std::vector<Point> stem;
    for (int i = 0; i <= 8; ++i) {
        float part = float(i) / 8;
        stem.push_back(at(0.12f + 0.62f * std::sin(part * 1.45f), 0.92f - 0.84f * part));
    }
    canvas.paint(Path::stroke(stem, edge * 3, edge * 2, edge), darker(color, 0.4f));
    for (size_t i = 0; i + 1 < stem.size(); ++i)
        for (float side : {-1.0f, 1.0f}) {
            Point way = stem[i + 1] - stem[i], off = Point{-way.y, way.x} * side;
            Point tip = stem[i] + way * 1.5f + off * 1.3f, bulge = stem[i] + way * 0.4f + off * 0.9f,
                  back = stem[i] + way * 1.1f + off * 0.4f;
            canvas.paint(Path::blob({stem[i], bulge, tip, back}),
                         {.fill = Fill::down({White, lighter(color, 0.3f), color, darker(color, 0.25f)}),
                          .outline = edge,
                          .outlineFill = darker(color, 0.7f)});
        }
    if (recipe.is("left")) canvas.flip();
}

// light KIND COLOUR FRAME FRAMES. Kinds: rays, glitter, fireworks, smoke, aura, burst.
void Looks::light(Canvas& canvas, const Recipe& recipe)
{
    const float frame = float(std::atoi(recipe.kind(2, "1").c_str())),
                frames = float(std::atoi(recipe.kind(3, "1").c_str()));
    Moment moment{canvas, colorNamed(recipe.kind(1, "gold")), (frame - 0.5f) / frames,
                  canvas.place().middle(), std::min(canvas.size().width, canvas.size().height) / 2};
    if (recipe.is("glitter"))
        glitter(moment);
    else if (recipe.is("fireworks"))
        fireworks(moment);
    else if (recipe.is("smoke"))
        smoke(moment);
    else if (recipe.is("aura"))
        aura(moment);
    else if (recipe.is("burst"))
        burst(moment);
    else
        rays(moment);
}
