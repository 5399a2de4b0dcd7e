#include "art/Claws.h"

#include <cmath>

using namespace Palette;

void Claws::mass(const Path& path, Color color, float outline) const
{
    pen.body(path, Fill::slanted({lighter(color, 0.45f), color, color, shaded(color)}), color, outline);
}

void Claws::limb(const std::vector<Point>& points, float start, float middle, float end, Color color) const
{
    mass(tube(points, start, middle, end), color);
}

Path Claws::tube(const std::vector<Point>& points, float start, float middle, float end)
{
    // Circles run the other way round than strokes, unless their width is negative.
    return Path::stroke(points, start, middle, end)
        .add(Path::ellipse(points.front(), -start, start))
        .add(Path::ellipse(points.back(), -end, end));
}

void Claws::spike(Point root, Point tip, float width, Color color, float bend, float outline) const
{
    const Point way = tip - root, side = Point{-way.y, way.x} / std::max(std::hypot(way.x, way.y), 1.0f);
    const Point belly = root + way * 0.5f + side * bend;
    Path path;
    path.move(root - side * (width / 2))
        .curve(belly - side * (width * 0.36f), tip)
        .curve(belly + side * (width * 0.36f), root + side * (width / 2));
    mass(path, color, outline);
}

void Claws::spikes(Point from, Point to, int count, Point reach, float width, Color color) const
{
    for (int i = 0; i < count; ++i) {
        const float part = count > 1 ? float(i) / float(count - 1) : 0;
        const Point root = from + (to - from) * part;
        spike(root, root + reach * (0.7f + 0.3f * std::sin(part * 3.1f)), width, color);
    }
}

void Claws::eye(Point at, float size, Color glow, float slant) const
{
    Path lid = Path::blob({{-1.2f, -0.25f}, {-0.3f, -0.7f}, {1.1f, -0.6f}, {0.7f, 0.5f}, {-0.4f, 0.75f}});
    const float angle = slant * 3.14159f / 180, c = std::cos(angle) * size, s = std::sin(angle) * size;
    const Transform place{c, s, -s, c, at.x, at.y};
    pen.fill(Path::circle(at, size * 2), Fill::around({clear(glow, 0.5f), clear(glow)}));
    pen.fill(lid.moved(place * Transform{1.25f, 0, 0, 1.35f, 0, 0}), Ink);
    pen.fill(lid.moved(place), Fill::down({glow, lighter(glow, 0.7f)}));
    pen.fill(Path::ellipse(at - Point{size * 0.25f, 0}, size * 0.42f, size * 1.05f), Ink);
    pen.fill(Path::circle(at - Point{size * 0.45f, size * 0.3f}, size * 0.2f), White);
}

void Claws::maw(const std::vector<Point>& outline, const std::vector<Point>& upper,
                const std::vector<Point>& lower, float tooth, Color inside) const
{
    const Path hole = Path::blob(outline);
    pen.body(hole, Fill::down({darker(inside, 0.5f), inside}), inside, 3);
    auto row = [&](const std::vector<Point>& at, float way) {
        for (Point root : at)
            pen.body(Path::polygon({root - Point{tooth * 0.34f, 0}, root + Point{tooth * 0.34f, 0},
                                    root + Point{-tooth * 0.08f, tooth * way}}),
                     Cream, 1.6f);
    };
    row(upper, 1);
    row(lower, -0.8f);
}

void Claws::glow(Point at, float radius, Color color) const
{
    pen.fill(Path::circle(at, radius * 2.3f), Fill::around({clear(lighter(color), 0.75f), clear(color)}));
    pen.fill(Path::circle(at, radius), Fill::around({White, lighter(color, 0.5f), color}));
}

void Claws::rock(const std::vector<Point>& corners, Color color) const
{
    const Path path = Path::polygon(corners);
    mass(path, color, 5);
    Point middle;
    for (Point corner : corners) middle = middle + corner / float(corners.size());
    const Transform inner{0.72f, 0, 0, 0.72f, middle.x * 0.28f - 3, middle.y * 0.28f - 5};
    // The faces between the edge and the inner one take the light as they are turned to it.
    for (size_t i = 0; i < corners.size(); ++i) {
        const Point a = corners[i], b = corners[(i + 1) % corners.size()], out = (a + b) * 0.5f - middle;
        const float light = -(out.x * 0.6f + out.y) / std::max(std::hypot(out.x, out.y), 1.0f);
        pen.within(path, Path::polygon({a, b, inner * b, inner * a}),
                   light > 0 ? lighter(color, 0.55f) : shaded(color, 0.7f), std::abs(light) * 0.6f);
    }
}

void Claws::crack(const std::vector<Point>& line, float width, Color glow) const
{
    pen.fill(Path::stroke(line, width * 1.5f, width * 2, width), darker(glow, 0.8f));
    pen.fill(Path::stroke(line, width * 0.6f, width, 1), lighter(glow, 0.3f));
}
