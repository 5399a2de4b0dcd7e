/*
 * Paints a cut crystal or the cracks in it, a splinter, a hanging banner and a beam of light, onto
 * the canvas the caller hands over. The main colour comes from the recipe's first kind, shapes are
 * measured mostly as parts of canvas.size(), and painting goes from back to front, so later calls
 * cover earlier ones. Cracks leave the stone out but are trimmed to its outline, so both pictures
 * fit over each other at equal size. Random shapes use seeds set on the spot: the same recipe
 * gives the same picture again, and nothing is kept between calls.
 */
#include <cmath>
#include <random>
#include <tuple>

#include "art/Looks.h"
#include "art/Palette.h"

// What characters come out of: crystals, and the banners that announce them.
namespace {

using namespace Palette;

// One signed scale lets a table or a sine run from lit to dim: 0.5 gives lighter(color, 0.5f),
// -0.2 gives darker(color, 0.2f).
Color shaded(Color color, float light)
{
    return light > 0 ? lighter(color, light) : darker(color, -light);
}

// Corners of the cut stone, in parts of the picture.
constexpr Point Tip{0.5f, 0.02f}, Foot{0.5f, 0.98f};
// Both rings run left to right and pair up by index. Points 0 and 3 lie on the outline, 1 and 2 on
// the front, so crystal() can build a column of facets from i and i + 1.
constexpr Point Upper[] = {{0.06f, 0.3f}, {0.33f, 0.37f}, {0.7f, 0.35f}, {0.94f, 0.27f}};
constexpr Point Lower[] = {{0.12f, 0.68f}, {0.37f, 0.76f}, {0.67f, 0.74f}, {0.88f, 0.65f}};

// Walks in short random steps until the length is used up; the last step may overshoot it. A
// branch paints itself while its parent is still walking, so the parent ends up on top at the
// fork.
void crack(Canvas& canvas, std::mt19937& random, Point from, float angle, float length, float width)
{
    const auto chance = [&](float low, float high) {
        return std::uniform_real_distribution<float>(low, high)(random);
    };
    std::vector<Point> line{from};
    while (length > 0) {
        const float step = chance(0.1f, 0.18f) * canvas.size().height;
        angle += chance(-0.7f, 0.7f);
        line.push_back(line.back() + Point{std::cos(angle), std::sin(angle)} * step);
        length -= step;
        // Three points mean two steps taken, so a line forks at most once. Width ends the
        // recursion: on a canvas 400 wide it goes 10.4, 6.24, 3.74, and the last is too thin to
        // fork.
        if (width > 4 && line.size() == 3)
            crack(canvas, random, line.back(), angle + 1, length * 0.7f, width * 0.6f);
    }
    const Mask mask(Path::stroke(line, width, width * 0.8f, 0.5f, 0.1f));
    canvas.paint(mask.grown(width).blurred(width * 1.6f), Color{190, 240, 255}, 0.9f);
    canvas.paint(mask, White);
}

}  // namespace

void Looks::crystal(Canvas& canvas, const Recipe& recipe)
{
    const Size size = canvas.size();
    const auto at = [size](Point part) { return Point{part.x * size.width, part.y * size.height}; };
    const Path outline =
        Path::polygon({at(Tip), at(Upper[0]), at(Lower[0]), at(Foot), at(Lower[3]), at(Upper[3])});
    // With a fixed seed and cracks drawn in turn, a higher count repeats the earlier cracks and
    // adds to them: a picture with 3 continues the one with 2.
    if (const int cracks = int(recipe.number("cracks", 0))) {
        std::mt19937 random(7);
        Canvas lines(canvas.width(), canvas.height());
        // Starts at 0.4, 2.8, 5.2 and so on. 2.4 radians is about 137 degrees, which spreads the
        // cracks around the stone.
        for (int i = 0; i < cracks; ++i)
            crack(lines, random, at({0.48f, 0.48f}), 0.4f + float(i) * 2.4f, size.height * 0.44f,
                  size.width * 0.026f);
        lines.keep(Mask(outline));
        return canvas.paint(lines, {});
    }

    const Color color = colorNamed(recipe.kind(0, "aqua"));
    canvas.paint(outline, {.fill = color, .outline = 5, .outlineFill = darker(color, 0.75f), .shadow = 0});
    // Rows are the top, middle and bottom facets, columns go left to right, so light falls from
    // the upper left. A facet fades from 0.16 above its value to 0.1 below: 0.12 runs from 0.28 to
    // 0.02.
    constexpr float Light[3][3] = {{0.78f, 0.5f, 0.12f}, {0.5f, 0.22f, -0.2f}, {0.1f, -0.22f, -0.48f}};
    for (size_t i = 0; i < 3; ++i) {
        const Point a = at(Upper[i]), b = at(Upper[i + 1]), c = at(Lower[i + 1]), d = at(Lower[i]);
        const auto facet = [&](std::vector<Point> corners, float light) {
            canvas.paint(Path::polygon(std::move(corners)),
                         Fill::slanted({shaded(color, light + 0.16f), shaded(color, light - 0.1f)}));
        };
        facet({at(Tip), a, b}, Light[0][i]);
        facet({a, b, c, d}, Light[1][i]);
        facet({d, c, at(Foot)}, Light[2][i]);
    }
    // Something glows in it.
    Canvas glow(canvas.width(), canvas.height());
    // The glow gets its own canvas so that trimming it to the stone leaves the caller's canvas
    // alone. It goes on before the edges, which stay crisp.
    glow.paint(Path::ellipse(at({0.48f, 0.52f}), size.width * 0.9f, size.height * 0.66f),
               Fill::around({clear(White, 0.85f), clear(lighter(color, 0.5f), 0.3f), clear(color)}));
    glow.keep(Mask(outline));
    canvas.paint(glow, {});
    const float edge = size.width * 0.008f;
    for (size_t i = 0; i < 4; ++i) {
        for (const auto& [from, to] : {std::pair(Tip, Upper[i]), {Upper[i], Lower[i]}, {Lower[i], Foot}})
            canvas.paint(Path::stroke({at(from), at(to)}, edge, edge * 2, edge), White, i < 3 ? 0.55f : 0.2f);
        // The rings have four points, so ring[i + 1] would read past the end here.
        if (i == 3) break;
        for (const auto* ring : {Upper, Lower})
            canvas.paint(Path::stroke({at(ring[i]), at(ring[i + 1])}, edge, edge * 2, edge), White, 0.45f);
    }
    canvas.paint(Path::star(at({0.27f, 0.3f}), size.width * 0.13f, size.width * 0.02f, 4), White);
    canvas.paint(Path::star(at({0.62f, 0.16f}), size.width * 0.06f, size.width * 0.01f, 4), White, 0.9f);
}

void Looks::shard(Canvas& canvas, const Recipe& recipe)
{
    // The index picks the shape: neighbouring shards differ, while the same index repeats its own.
    std::mt19937 random(uint32_t(recipe.index) * 31 + 5);
    const Color color = colorNamed(recipe.kind(0, "aqua"));
    const Size size = canvas.size();
    std::vector<Point> corners;
    for (int i = 0; i < 5; ++i) {
        // 1.2566 is a fifth of a turn. Shifts of at most 0.3 leave neighbours at least 0.4 of a
        // step apart, so the corners keep their order and the outline can't cross itself.
        const float angle = (float(i) + std::uniform_real_distribution<float>(-0.3f, 0.3f)(random)) * 1.2566f,
                    reach = std::uniform_real_distribution<float>(0.5f, 0.94f)(random);
        corners.push_back({size.width * (0.5f + 0.5f * reach * std::cos(angle)),
                           size.height * (0.5f + 0.5f * reach * std::sin(angle))});
    }
    const Point ridge = canvas.place().middle() + Point{size.width, size.height} * -0.08f;
    canvas.paint(Path::polygon(corners), {.fill = color, .outline = 3, .outlineFill = darker(color, 0.7f)});
    // 0.6 is about half a step, so the sine is taken near the middle of a side. With y pointing
    // down, side 1 faces the bottom and gets -0.08, side 3 faces the top and gets 0.77.
    for (size_t i = 0; i < corners.size(); ++i)
        canvas.paint(Path::polygon({corners[i], corners[(i + 1) % corners.size()], ridge}),
                     shaded(color, 0.35f - 0.45f * std::sin(float(i) * 1.2566f + 0.6f)));
}

void Looks::pennant(Canvas& canvas, const Recipe& recipe)
{
    const Color color = colorNamed(recipe.kind(0, "gold")), trim = recipe.color("trim", Gold);
    const Size size = canvas.size();
    const float pole = size.height * 0.055f, left = size.width * 0.09f, right = size.width - left,
                top = pole * 0.9f, edge = size.width * 0.035f;
    // The inset moves the sides and the tails but not the top, which the pole covers later: at a
    // height of 400 the cloth starts at 19.8 and the pole spans 3 to 25.
    const auto cloth = [&](float inset) {
        return Path::polygon({{left + inset, top},
                              {right - inset, top},
                              {right - inset, size.height - 6 - inset * 2.4f},
                              {size.width / 2, size.height * 0.84f - inset},
                              {left + inset, size.height - 6 - inset * 2.4f}});
    };
    canvas.paint(cloth(0), {.fill = Fill::slanted({lighter(trim, 0.5f), trim, darker(trim, 0.3f)}),
                            .outline = 4,
                            .outlineFill = darker(trim, 0.75f)});
    const Path inner = cloth(edge);
    canvas.paint(inner, Fill::down({darker(color, 0.25f), color, lighter(color, 0.15f)}));
    // Folds.
    for (int i = 0; i < 5; ++i) {
        const float x = left + (right - left) * (0.12f + 0.19f * float(i)), wide = size.width * 0.07f;
        // The blur comes before the cut, so the soft folds end sharply at the trim.
        const Mask fold =
            Mask(Path::stroke(
                     {{x, top}, {x + wide * 0.3f, size.height * 0.5f}, {x - wide * 0.2f, size.height}}, wide,
                     wide, wide))
                .blurred(wide * 0.35f) &
            Mask(inner);
        canvas.paint(fold, i % 2 ? lighter(color, 0.5f) : darker(color, 0.6f), i % 2 ? 0.3f : 0.26f);
    }
    const Point crest{size.width / 2, size.height * 0.24f};
    canvas.paint(Path::star(crest, size.width * 0.19f, size.width * 0.075f, 8),
                 {.fill = Fill::slanted({White, lighter(trim, 0.3f), trim}),
                  .outline = 3,
                  .outlineFill = darker(trim, 0.7f)});
    drawCaption(canvas, recipe.text, {size.width / 2, size.height * 0.54f}, size.height * 0.27f,
                (right - left) * 0.86f, White, darker(color, 0.8f));
    canvas.paint(Path::rounded({4, 3, size.width - 8, pole}, pole / 2),
                 {.fill = Fill::down({lighter(Wood, 0.4f), Wood, darker(Wood, 0.4f)}),
                  .outline = 3,
                  .outlineFill = Ink});
    for (const float x : {pole * 0.7f, size.width - pole * 0.7f})
        canvas.paint(Path::circle({x, 3 + pole / 2}, pole * 0.66f),
                     {.fill = Fill::slanted({White, Gold, Amber}), .outline = 3, .outlineFill = Ink});
}

void Looks::pillar(Canvas& canvas, const Recipe& recipe)
{
    const Color color = colorNamed(recipe.kind(0, "gold"));
    const Size size = canvas.size();
    const Fill fading = Fill::down({clear(color, 0.2f), color, color, lighter(color, 0.4f), clear(color)});
    for (const auto& [width, light, alpha] :
         {std::tuple(0.62f, 0.0f, 0.45f), {0.4f, 0.35f, 0.6f}, {0.16f, 0.85f, 0.9f}}) {
        const float wide = size.width * width;
        const Path beam = Path::rect({(size.width - wide) / 2, 0, wide, size.height});
        // Mixing with a white of the same alpha keeps the faded ends faded; an opaque white would
        // make them show.
        canvas.paint(Mask(beam).blurred(wide * 0.16f), fading.seenAs([light = light](Color one) {
            return mix(one, {255, 255, 255, one.a}, light);
        }),
                     alpha);
    }
}
