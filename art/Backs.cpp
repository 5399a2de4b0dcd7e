/*
 * Paints two backgrounds from a recipe, each in shades of one named colour: a wall with a
 * repeating pattern, and a round seal of rings, triangles and small signs. Shapes of one kind are
 * gathered into one path or mask and painted together, so the seal's crossing lines don't add up
 * where they meet.
 */
#include <cmath>

#include "art/Looks.h"
#include "art/Palette.h"

using namespace Palette;

void Looks::wall(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "wood"));
    canvas.paint(Path::rect(canvas.place()), Fill::down({lighter(color, 0.2f), color, darker(color, 0.3f)}));
    float step = recipe.number("step", 80);
    Mask pattern;
    Path diamonds, flowers;
    // Runs one step past both sizes, so that the pattern also covers the far edges. The step must
    // be above zero, or the loops don't end.
    for (float y = 0; y <= canvas.size().height + step; y += step)
        for (float x = 0; x <= canvas.size().width + step; x += step) {
            Point odd{x, y}, even{x + step / 2, y + step / 2};
            diamonds.add(Path::star(odd, step * 0.2f, step * 0.07f, 4));
            flowers.add(Path::star(even, step * 0.11f, step * 0.05f, 8));
        }
    canvas.paint(diamonds, lighter(color, 0.5f), 0.22f);
    canvas.paint(flowers, darker(color, 0.5f), 0.22f);
    canvas.paint(Path::rect(canvas.place()),
                 Fill::around({clear(Ink), clear(Ink), clear(Ink, 0.5f)}, {0.5f, 0.45f}, 1.6f));
}

void Looks::seal(Canvas& canvas, const Recipe& recipe)
{
    Color color = lighter(colorNamed(recipe.kind(0, "purple")), 0.3f);
    Point middle = canvas.place().middle();
    // Lines grow with the seal but stay at least 1 wide: a radius of 50 would give 0.7 and gets 1.
    float radius = std::min(middle.x, middle.y) * 0.96f, line = std::max(radius * 0.014f, 1.0f);
    auto ring = [&](float at, float wide) {
        return Mask(Path::circle(middle, radius * at)) -
               Mask(Path::circle(middle, radius * at - wide * line));
    };
    Mask lines = ring(0.97f, 2) | ring(0.9f, 1) | ring(0.74f, 1.5f) | ring(0.36f, 1.2f);
    for (float turn : {0.0f, 60.0f}) {
        // With the inner radius at half the outer one, the inner corners fall on the sides and the
        // star is a plain triangle. Taking away its shrunken copy leaves the outline.
        Mask triangle(Path::star(middle, radius * 0.74f, radius * 0.37f, 3, turn));
        lines = lines | (triangle - triangle.grown(-1.6f * line));
    }
    for (int i = 0; i < 12; ++i) {
        // A twelfth of a full turn, in radians.
        float angle = float(i) * 0.5235988f;
        Point at = middle + Point{std::cos(angle), std::sin(angle)} * (radius * 0.82f);
        lines = lines | Mask(i % 2 ? Path::star(at, radius * 0.06f, radius * 0.02f, 4, float(i) * 30)
                                   : Path::circle(at, radius * 0.035f));
    }
    lines = lines | Mask(Path::star(middle, radius * 0.3f, radius * 0.1f, 8));
    canvas.paint(Path::circle(middle, radius),
                 Fill::around({clear(color, 0.35f), clear(color, 0.12f), clear(color, 0.3f)}));
    canvas.paint(lines.blurred(radius * 0.05f), color, 0.9f);
    canvas.paint(lines, lighter(color, 0.75f));
}
