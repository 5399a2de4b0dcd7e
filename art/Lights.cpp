/*
 * Paints single frames of animated effects, and a laurel branch that stands still. Looks::light
 * reads effect, color and frame from the recipe, packs them with the canvas into a Moment and
 * hands it to the matching function. Nothing is kept from frame to frame: places follow from
 * random values and the time. The generator in Moment starts from the same seed for each frame, so
 * values drawn in the same order come out the same and things move smoothly. A call of chance put
 * between others therefore changes what comes after it.
 */
#include <cmath>
#include <cstdlib>
#include <random>
#include <stdexcept>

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
    // The outer stop is the color itself made clear, so the light keeps its hue as it fades to the
    // rim.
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
    // Swings between 0.2 and 1 and ends where it began, so the brightness does not jump when the
    // frames start over.
    const float alpha = 0.6f + 0.4f * std::sin(m.time * 6.2831853f);
    Path path;
    for (int i = 0; i < 12; ++i) {
        // 0.5235988 is 30 degrees, so twelve rays fill the circle, long and short in turn. Over
        // the whole time the wheel moves on by one gap.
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
        // The square root spreads the stars evenly over the disc; without it they would crowd in
        // the middle.
        Point at = m.away(m.chance(0, 6.28f), m.radius * std::sqrt(m.chance(0, 0.86f)));
        // A random start plus the time, wrapped at 1, lets the stars twinkle out of step: a start
        // of 0.7 at time 0.5 gives 0.2. The sine below is zero at both ends, so the wrap does not
        // show.
        float life = std::fmod(m.chance(0, 1) + m.time, 1.0f);
        m.spark(at, m.radius * m.chance(0.06f, 0.16f) * std::sin(life * 3.1416f), std::sin(life * 3.1416f));
    }
}

void fireworks(Moment& m)
{
    // Fast at first, then slower: at half time the sparks have already opened to 0.75 of their
    // reach, and their alpha is still 0.75.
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

// Puffs that drift apart and upwards while they thin out, with glitter on top.
void smoke(Moment& m)
{
    for (int i = 0; i < 11; ++i) {
        Point at = m.away(m.chance(0, 6.28f), m.radius * (0.15f + 0.5f * m.time) * m.chance(0.3f, 1.1f)) -
                   Point{0, m.radius * 0.3f * m.time};
        // The two time factors give 0.6 at the start, 0.675 at half time and 0.6 at the end, so a
        // puff swells a little and shrinks again.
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
        // Over its life a streak climbs from one radius below the middle to 0.7 above it; the sine
        // in its alpha hides the jump back.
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

// How strong something is that comes quickly and goes slowly.
float swell(float time)
{
    // Full from time 0.2 to about 0.55 and zero at both ends; 0.1 gives 0.5 and 0.8 gives 0.44.
    return std::min(time * 5, 1.0f) * std::min((1 - time) * 2.2f, 1.0f);
}

// A column of flames over its embers.
void fire(Moment& m)
{
    const float power = swell(m.time), ground = m.canvas.size().height * 0.96f;
    m.glow({m.middle.x, ground - m.radius * 0.5f}, m.radius * 0.95f * power, 0.8f * power);
    // From the outer flames to the pale core: the core must come last, or the larger flames would
    // hide it.
    for (Color color : {m.color, mix(m.color, Gold, 0.6f), Color{255, 250, 214}}) {
        const float size = color.b > 200 ? 0.42f : color.g > m.color.g ? 0.7f : 1;
        for (int i = 0; i < 7; ++i) {
            // side runs from -1 to 1. The outermost flames get 0.55 of the middle one's height,
            // and the 2.1 between neighbors keeps them from swaying in step.
            const float side = (float(i) - 3) / 3, wave = std::sin(m.time * 19 + float(i) * 2.1f);
            const float high = m.radius * 2.1f * power * size * (1 - 0.45f * std::abs(side)) *
                               (0.86f + 0.2f * wave),
                        wide = m.radius * 0.24f * size, x = m.middle.x + side * m.radius * 0.62f * size;
            const Point tip{x + wave * wide * 0.9f, ground - high};
            m.canvas.paint(Mask(Path::blob({{x - wide, ground - high * 0.12f},
                                            {x - wide * 0.8f, ground - high * 0.42f},
                                            {tip.x - wide * 0.1f, ground - high * 0.8f},
                                            tip,
                                            {x + wide * 0.8f, ground - high * 0.46f},
                                            {x + wide, ground - high * 0.12f},
                                            {x, ground}}))
                               .blurred(m.radius * 0.012f),
                           color, 0.92f * std::min(power * 1.6f, 1.0f));
        }
    }
    for (int i = 0; i < 12; ++i) {
        const float life = std::fmod(m.chance(0, 1) + m.time * 1.4f, 1.0f);
        m.spark({m.middle.x + m.chance(-0.9f, 0.9f) * m.radius, ground - life * m.radius * 2.3f},
                m.radius * 0.07f * (1 - life), power);
    }
}

// Water that shoots up and falls apart.
void splash(Moment& m)
{
    // The water stands highest at a third of the time and is down again at two thirds, while the
    // rings and drops go on.
    const float ground = m.canvas.size().height * 0.9f,
                rise = std::sin(std::min(m.time * 1.5f, 1.0f) * 3.1416f);
    const Color deep = darker(m.color, 0.25f);
    const float open = m.radius * (0.4f + 0.55f * m.time);
    m.canvas.paint(Path::ellipse({m.middle.x, ground}, 2 * open, open * 0.45f),
                   clear(m.color, 0.5f * (1 - m.time)));
    m.canvas.paint(Path::ellipse({m.middle.x, ground}, 1.5f * open, open * 0.3f),
                   clear(White, 0.5f * (1 - m.time)));
    // rise stays the same within the loop, so this leaves out all five columns at once when they
    // would be almost flat.
    for (int i = 0; i < 5 && rise > 0.08f; ++i) {
        const float side = (float(i) - 2) / 2, high = m.radius * 1.9f * rise * (1 - 0.42f * std::abs(side)),
                    x = m.middle.x + side * m.radius * 0.3f, lean = side * m.radius * (0.25f + 0.3f * m.time);
        const Path column =
            Path::stroke({{x, ground}, {x + lean * 0.3f, ground - high * 0.6f}, {x + lean, ground - high}},
                         m.radius * 0.34f, m.radius * 0.3f, m.radius * 0.12f, 0.2f);
        m.canvas.paint(column, {.fill = Fill::down({White, lighter(m.color, 0.45f), m.color, deep}),
                                .outline = m.radius * 0.02f,
                                .outlineFill = clear(deep, 0.6f)});
    }
    for (int i = 0; i < 26; ++i) {
        const float angle = m.chance(0.5f, 2.64f), speed = m.chance(0.9f, 2.3f), t = m.time;
        // A throw with gravity, measured in radii: straight up at speed 1 the height is 2.1 t
        // minus 2.7 t squared, which is 0.375 at half time and back at the ground near 0.78.
        const Point at{m.middle.x + std::cos(angle) * speed * t * m.radius,
                       ground - (std::sin(angle) * speed * 2.1f * t - 2.7f * t * t) * m.radius};
        if (at.y > ground) continue;
        m.canvas.paint(Path::circle(at, m.radius * m.chance(0.025f, 0.07f)),
                       {.fill = lighter(m.color, 0.6f), .outline = 1.5f, .outlineFill = deep});
    }
}

// A whirlwind that carries leaves.
void wind(Moment& m)
{
    const float power = swell(m.time), ground = m.canvas.size().height * 0.95f;
    constexpr int Rings = 11;
    for (int i = 0; i < Rings; ++i) {
        const float high = float(i) / (Rings - 1),
                    wide = m.radius * (0.2f + 0.72f * high * high + 0.1f * high) * power;
        const Point at{m.middle.x + std::sin(m.time * 12 + high * 5) * m.radius * 0.1f,
                       ground - high * m.radius * 2.1f};
        std::vector<Point> arc;
        const float turn = m.time * 22 + float(i) * 1.3f;
        // Ten points 0.42 apart cover about 217 degrees, so the ring stays open and its turning
        // can be seen. The factor 0.3 below flattens it to a ring seen from the side.
        for (int k = 0; k <= 9; ++k) {
            const float angle = turn + float(k) * 0.42f;
            arc.push_back(at + Point{std::cos(angle) * wide, std::sin(angle) * wide * 0.3f});
        }
        const Mask band(Path::stroke(arc, 1, m.radius * 0.13f, 1, 0.6f));
        m.canvas.paint(band.grown(3).blurred(5), m.color, 0.6f * power);
        m.canvas.paint(band, lighter(m.color, 0.2f + 0.6f * float(i % 2)), power);
    }
    for (int i = 0; i < 9; ++i) {
        const float high = std::fmod(m.chance(0, 1) + m.time, 1.0f), angle = m.chance(0, 6.28f) + m.time * 15;
        const Point at{m.middle.x + std::cos(angle) * m.radius * (0.3f + 0.6f * high),
                       ground - high * m.radius * 2};
        const Point way = Point{std::cos(angle * 2), std::sin(angle * 2)} * (m.radius * 0.1f);
        m.canvas.paint(Path::stroke({at - way, at, at + way}, 1, m.radius * 0.07f, 1), darker(m.color, 0.3f),
                       power);
    }
}

// Lightning strikes three times, each time elsewhere.
void thunder(Moment& m)
{
    // The whole part counts the strike, the rest is its age: time 0.5 is strike 1, half over, with
    // power 0.75.
    const float strike = m.time * 3, since = strike - std::floor(strike), power = 1 - since * since;
    const float ground = m.canvas.size().height * 0.93f, height = ground;
    // Seeded by the strike rather than taken from the Moment: a bolt keeps its shape through its
    // frames, and the next strike gets a new one. The seeds are 3, 10 and 17.
    std::mt19937 random(uint32_t(strike) * 7 + 3);
    const auto chance = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(random);
    };
    const float foot = m.middle.x + chance(-0.35f, 0.35f) * m.radius;
    std::vector<Point> bolt{{foot + chance(-0.4f, 0.4f) * m.radius, 0}};
    for (int i = 1; i < 7; ++i) {
        const float part = float(i) / 7;
        bolt.push_back(
            {bolt[0].x + (foot - bolt[0].x) * part + (i % 2 ? 1.0f : -1.0f) * chance(0.08f, 0.26f) * m.radius,
             height * part});
    }
    bolt.push_back({foot, ground});
    Path path;
    for (size_t i = 0; i + 1 < bolt.size(); ++i) {
        const float wide = m.radius * (0.13f - 0.009f * float(i));
        path.add(Path::polygon({bolt[i] + Point{-wide, 0}, bolt[i] + Point{wide, 0},
                                bolt[i + 1] + Point{wide * 0.7f, 0}, bolt[i + 1] + Point{-wide * 0.7f, 0}}));
        if (i == 2 || i == 4)
            path.add(
                Path::stroke({bolt[i], bolt[i] + Point{m.radius * (i == 2 ? 0.4f : -0.4f), m.radius * 0.3f}},
                             wide * 0.8f, wide * 0.5f, 0.5f));
    }
    const Mask mask(path);
    // Wide soft light, colored edge, pale core: the order matters, since each is narrower than the
    // one before.
    m.canvas.paint(mask.grown(m.radius * 0.05f).blurred(m.radius * 0.12f), m.color, power);
    m.canvas.paint(mask.grown(m.radius * 0.03f), m.color, power);
    m.canvas.paint(mask, Color{255, 255, 240}, power);
    m.glow({foot, ground}, m.radius * 0.7f * power, power);
    m.canvas.paint(Path::star({foot, ground}, m.radius * 0.5f * power, m.radius * 0.12f, 8, strike * 20),
                   White, power);
}

// Stars that rush past, on their own dark ground.
void stars(Moment& m)
{
    const Size size = m.canvas.size();
    m.canvas.paint(
        Path::rect(m.canvas.place()),
        Fill::slanted({lighter(m.color, 0.1f), darker(m.color, 0.45f), m.color, lighter(m.color, 0.25f)}));
    for (int i = 0; i < 46; ++i) {
        const float near = m.chance(0.2f, 1), long_ = size.width * 0.34f * near;
        // Near stars cross twice in the time and far ones once; whole numbers bring them back to
        // their start when the frames repeat.
        const float at = std::fmod(m.chance(0, 1) + m.time * (near > 0.6f ? 2.0f : 1.0f), 1.0f);
        // The head goes from half a width beyond the right edge to half a width beyond the left. A
        // tail reaches at most 0.34 of the width to the right, so the jump back happens out of
        // sight.
        const Point head{size.width * (1.5f - 2 * at), size.height * (m.chance(-0.5f, 1) + at * 0.9f)};
        const Point tail = head + Point{long_, -long_ * 0.3f};
        m.canvas.paint(
            Path::stroke({head, tail}, size.height * 0.016f * near, size.height * 0.012f * near, 0.5f, 0.1f),
            i % 4 ? lighter(Aqua, 0.6f) : lighter(Gold, 0.5f), 0.35f + 0.6f * near);
        if (near > 0.75f) m.spark(head, size.height * 0.06f * near, 1);
    }
}

}  // namespace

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
            // off is way turned by a right angle and just as long, so the leaves grow with the
            // step between two joints; side mirrors them.
            Point way = stem[i + 1] - stem[i], off = Point{-way.y, way.x} * side;
            Point tip = stem[i] + way * 1.5f + off * 1.3f, bulge = stem[i] + way * 0.4f + off * 0.9f,
                  back = stem[i] + way * 1.1f + off * 0.4f;
            canvas.paint(Path::blob({stem[i], bulge, tip, back}),
                         {.fill = Fill::down({White, lighter(color, 0.3f), color, darker(color, 0.25f)}),
                          .outline = edge,
                          .outlineFill = darker(color, 0.7f)});
        }
    // Last, since it mirrors the finished branch.
    if (recipe.is("left")) canvas.flip();
}

void Looks::light(Canvas& canvas, const Recipe& recipe)
{
    constexpr std::pair<std::string_view, void (*)(Moment&)> Kinds[] = {
        {"glitter", glitter}, {"fireworks", fireworks}, {"smoke", smoke},   {"aura", aura},
        {"burst", burst},     {"fire", fire},           {"splash", splash}, {"wind", wind},
        {"thunder", thunder}, {"stars", stars},         {"rays", rays}};
    // Frames count from 1, and the number of frames must not be 0, as the time is divided by it.
    const float frame = float(std::atoi(recipe.kind(2, "1").c_str())),
                frames = float(std::atoi(recipe.kind(3, "1").c_str()));
    // The time is the middle of the frame's share: frame 1 of 4 gives 0.125, frame 4 gives 0.875,
    // and a lone frame 0.5.
    Moment moment{canvas, colorNamed(recipe.kind(1, "gold")), (frame - 0.5f) / frames,
                  canvas.place().middle(), std::min(canvas.size().width, canvas.size().height) / 2};
    for (const auto& [name, draw] : Kinds)
        if (recipe.is(name)) return draw(moment);
    // draw in art/Looks.cpp adds the line when this comes from a part of another recipe.
    throw std::runtime_error("no light " + recipe.kind());
}
