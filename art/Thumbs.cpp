/*
 * Paints the layers of a small card: a coloured back, a metal frame graded by rarity, a round
 * badge with an icon, a glow and an empty slot. Apart from the badge they are rounded rectangles
 * set in from the canvas by different amounts, with corner radii built on Corner. Each look stands
 * alone and can be called in any order; rings and shadows are made by subtracting one mask from
 * another.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "art/Looks.h"
#include "art/Palette.h"

namespace {

using namespace Palette;

constexpr float Corner = 13;

// Takes the margin off both sides: 3 on a canvas of 100 by 120 gives {3, 3, 94, 114}. The margin
// must stay below half the shorter side.
Rect inside(const Canvas& canvas, float by)
{
    return {by, by, canvas.size().width - 2 * by, canvas.size().height - 2 * by};
}

}  // namespace

void Looks::thumbBack(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "parchment"));
    Mask shape(Path::rounded(inside(canvas, 3), Corner));
    Point middle = canvas.place().middle();
    canvas.paint(shape, Fill::down({lighter(color, 0.5f), color, darker(color, 0.3f)}));
    if (recipe.is("bright")) {
        Path rays;
        for (int i = 0; i < 10; ++i) {
            // The tip lies at the origin so that the ray turns about it before being moved into
            // place. Ten turns of 0.6283185 make a full circle.
            Path ray = Path::polygon({{0, 0}, {-11, -130}, {11, -130}});
            float angle = float(i) * 0.6283185f, c = std::cos(angle), s = std::sin(angle);
            rays.add(ray.moved({c, s, -s, c, middle.x, middle.y + 8}));
        }
        // The rays are gathered in one path and painted once, so they don't add up to a brighter
        // spot where they meet.
        canvas.paint(shape & Mask(rays), White, 0.32f);
    }
    canvas.paint(shape & Mask(Path::ellipse(middle + Point{0, 10}, 150, 150)),
                 Fill::around({clear(White, 0.5f), clear(White)}));
}

void Looks::thumbFrame(Canvas& canvas, const Recipe& recipe)
{
    static const Fill metals[] = {
        Fill::slanted({{236, 176, 130}, {168, 104, 66}, {222, 160, 112}, {140, 82, 50}}),
        Fill::slanted({{196, 202, 210}, {120, 128, 142}, {180, 188, 200}, {96, 102, 118}}),
        Fill::slanted({White, {176, 190, 214}, White, {150, 164, 194}}),
        Fill::slanted({{255, 246, 180}, {236, 166, 40}, {255, 232, 140}, {206, 130, 30}}),
        Fill::slanted({{255, 120, 140}, {255, 214, 96}, {130, 232, 140}, {100, 196, 255}, {206, 130, 255}}),
    };
    // atoi gives 0 for text that isn't a number, which becomes 1; a 9 becomes 5. The index into
    // metals therefore stays within the table.
    int rarity = std::clamp(std::atoi(recipe.kind(0, "1").c_str()), 1, 5);
    Mask outer(Path::rounded(inside(canvas, 0.5f), Corner + 2));
    float wide = recipe.number("wide", rarity > 3 ? 7.0f : 5.5f);
    // Ink reaches 1.5 deeper than the metal, which itself starts 1.2 in, so a dark line is left on
    // both sides. The white glint lies 2.2 to 3.4 deep, so a "wide" below 3.4 would let it run off
    // the metal.
    canvas.paint(outer - outer.grown(-wide - 1.5f), Ink);
    canvas.paint(outer.grown(-1.2f) - outer.grown(-wide), metals[rarity - 1]);
    canvas.paint(outer.grown(-2.2f) - outer.grown(-3.4f), White, 0.7f);
    if (rarity < 4) return;
    Size size = canvas.size();
    for (Point at :
         {Point{9, 9}, {size.width - 9, 9}, {9, size.height - 9}, {size.width - 9, size.height - 9}})
        canvas.paint(Path::star(at, 8.5f, 4.5f, 4),
                     {.fill = rarity == 5 ? White : Gold, .outline = 1.2f, .outlineFill = Ink});
}

void Looks::mark(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "gray"));
    float radius = std::min(canvas.size().width, canvas.size().height) / 2;
    Point middle = canvas.place().middle();
    canvas.paint(Path::circle(middle, radius - 0.5f), Ink);
    canvas.paint(Path::circle(middle, radius - 1.6f),
                 recipe.is("bright") ? Fill::slanted({{255, 246, 180}, {236, 166, 40}, {255, 232, 140}})
                                     : Fill(Cream));
    canvas.paint(Path::circle(middle, radius - 3.4f),
                 Fill::down({lighter(color, 0.45f), color, darker(color, 0.25f)}));
    // The icon's corners lie 0.88 of the radius from the middle: with a radius of 30 that is 26.3,
    // just inside the disc of 26.6.
    float side = radius * 1.24f;
    drawIcon(canvas, recipe.option("icon", "star"), {middle.x - side / 2, middle.y - side / 2, side, side},
             recipe.color("tint", {0, 0, 0, 0}));
}

void Looks::glow(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "gold"));
    // The margin of 11 leaves room for the blur to fade out before the canvas ends. The middle is
    // filled too, so this hides what it is painted over.
    Mask shape(Path::rounded(inside(canvas, 11), Corner + 2));
    canvas.paint(shape.grown(3).blurred(7), color);
    canvas.paint(shape.grown(2), lighter(color, 0.6f));
}

void Looks::hollow(Canvas& canvas, const Recipe&)
{
    const Rect place = inside(canvas, 4);
    const Mask shape(Path::rounded(place, Corner));
    canvas.paint(shape, Fill::slanted({clear(Ink, 0.46f), clear(Ink, 0.26f)}));
    // Taking away a copy moved right and down leaves a soft shadow along the top and left, as if
    // the slot were sunk in.
    canvas.paint(shape - shape.moved(3, 4).blurred(4), Ink, 0.4f);
    canvas.paint(shape - shape.grown(-1.6f), Ink, 0.3f);
    // Dashes as long as their gaps, along each side.
    Path dashes;
    constexpr int Each = 5;
    constexpr float Deep = 14;
    for (int i = 0; i < Each; ++i) {
        // Each fifth holds a dash half its length with a quarter free on either side: at a width
        // of 100 the dashes cover 5 to 15, 25 to 35 and so on.
        const float from = (static_cast<float>(i) + 0.25f) / Each, wide = place.width / Each / 2;
        const float x = place.x + from * place.width, y = place.y + from * place.height;
        for (float top : {place.y, place.y + place.height - Deep})
            dashes.add(Path::rect({x, top, wide, Deep}));
        for (float left : {place.x, place.x + place.width - Deep})
            dashes.add(Path::rect({left, y, Deep, wide}));
    }
    // The ring lies 8 to 11.5 deep, so Deep must stay above 11.5 for the rectangles to cut right
    // through it.
    canvas.paint((shape.grown(-8) - shape.grown(-11.5f)) & Mask(dashes), Cream, 0.5f);
}
