/*
 * Builds outlines as lists of points, so curves are already broken into short straight pieces
 * before a shape is transformed. The static makers start fresh paths, while move opens a new line,
 * and line and the two curves extend the last one, so they need an earlier move or maker. Soft
 * shapes pass through their given points by way of onSoftLine, and stroke widens such a line into
 * a closed outline.
 */
#include "art/Path.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr int CurveSteps = 14;
constexpr float Circle = 2 * std::numbers::pi_v<float>;

Point along(Point a, Point b, float part)
{
    return a + (b - a) * part;
}

// The point between b and c on a soft line that goes through all four.
Point onSoftLine(Point a, Point b, Point c, Point d, float t)
{
    // At t = 0 this gives b and at t = 1 it gives c; a and d only bend the way between, so
    // neighbouring pieces meet without a kink.
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
            (b * 3 - a - c * 3 + d) * (t * t * t)) /
           2;
}

}  // namespace

Path& Path::move(Point to)
{
    m_lines.push_back({to});
    return *this;
}

Path& Path::line(Point to)
{
    m_lines.back().push_back(to);
    return *this;
}

Path& Path::curve(Point by, Point to)
{
    Point from = m_lines.back().back();
    // Two thirds of the way to the single control point gives the same curve as a cubic: from 0 by
    // 3 to 6, the controls are 2 and 4.
    return curve(along(from, by, 2 / 3.0f), along(to, by, 2 / 3.0f), to);
}

Path& Path::curve(Point by1, Point by2, Point to)
{
    Point from = m_lines.back().back();
    // Starts at 1 because the starting point is already stored, and ends with t = 1 exactly on the
    // end.
    for (int i = 1; i <= CurveSteps; ++i) {
        float t = float(i) / CurveSteps;
        Point a = along(from, by1, t), b = along(by1, by2, t), c = along(by2, to, t);
        line(along(along(a, b, t), along(b, c, t), t));
    }
    return *this;
}

Path& Path::add(const Path& other)
{
    m_lines.insert(m_lines.end(), other.m_lines.begin(), other.m_lines.end());
    return *this;
}

Path Path::moved(Transform transform) const
{
    Path path = *this;
    for (auto& line : path.m_lines)
        for (Point& point : line) point = transform * point;
    return path;
}

Path Path::rect(Rect r)
{
    return polygon(
        {{r.x, r.y}, {r.x + r.width, r.y}, {r.x + r.width, r.y + r.height}, {r.x, r.y + r.height}});
}

Path Path::rounded(Rect r, float radius)
{
    radius = std::min({radius, r.width / 2, r.height / 2});
    Path path;
    const Point middles[] = {{r.x + r.width - radius, r.y + radius},
                             {r.x + r.width - radius, r.y + r.height - radius},
                             {r.x + radius, r.y + r.height - radius},
                             {r.x + radius, r.y + radius}};
    path.m_lines.emplace_back();
    for (int corner = 0; corner < 4; ++corner)
        for (int i = 0; i <= 8; ++i) {
            // Corner 0 runs from -90 degrees, which is up as y points down, to 0; each corner
            // takes the next quarter.
            float angle = Circle * (float(corner) - 1 + i / 8.0f) / 4;
            path.line(middles[corner] + Point{std::cos(angle), std::sin(angle)} * radius);
        }
    return path;
}

Path Path::ellipse(Point middle, float width, float height)
{
    Path path;
    path.m_lines.emplace_back();
    for (int i = 0; i < 48; ++i) {
        float angle = Circle * i / 48;
        path.line(middle + Point{std::cos(angle) * width / 2, std::sin(angle) * height / 2});
    }
    return path;
}

Path Path::polygon(std::vector<Point> corners)
{
    Path path;
    path.m_lines.push_back(std::move(corners));
    return path;
}

Path Path::blob(const std::vector<Point>& points)
{
    Path path;
    path.m_lines.emplace_back();
    const size_t count = points.size();
    // Adding count before subtracting keeps the unsigned index from wrapping below zero at i = 0.
    for (size_t i = 0; i < count; ++i)
        for (int step = 0; step < CurveSteps; ++step)
            path.line(onSoftLine(points[(i + count - 1) % count], points[i], points[(i + 1) % count],
                                 points[(i + 2) % count], float(step) / CurveSteps));
    return path;
}

Path Path::star(Point middle, float outer, float inner, int rays, float turn)
{
    Path path;
    path.m_lines.emplace_back();
    for (int i = 0; i < 2 * rays; ++i) {
        float angle = Circle * (float(i) / (2.0f * rays) - 0.25f + turn / 360);
        path.line(middle + Point{std::cos(angle), std::sin(angle)} * (i % 2 ? inner : outer));
    }
    return path;
}

Path Path::stroke(const std::vector<Point>& points, float startWidth, float width, float endWidth,
                  float fullAt)
{
    std::vector<Point> line;
    // Needs two points or more; with an empty list this subtraction would wrap.
    const size_t last = points.size() - 1;
    for (size_t i = 0; i < last; ++i)
        for (int step = 0; step < CurveSteps; ++step)
            line.push_back(onSoftLine(points[i ? i - 1 : 0], points[i], points[i + 1],
                                      points[std::min(i + 2, last)], float(step) / CurveSteps));
    line.push_back(points.back());

    std::vector<Point> left, right;
    for (size_t i = 0; i < line.size(); ++i) {
        Point way = line[std::min(i + 1, line.size() - 1)] - line[i ? i - 1 : 0];
        // Coinciding points give no direction; the lower limit keeps the division below finite.
        float length = std::max(std::hypot(way.x, way.y), 1e-3f);
        float part = float(i) / float(line.size() - 1);
        float from = part < fullAt ? startWidth : endWidth;
        float way01 = part < fullAt ? part / fullAt : (1 - part) / (1 - fullAt);
        // A quarter sine swells the width: with widths 2, 6, 2 and fullAt 0.5, part 0.25 gives 2 +
        // 4 * 0.71 = 4.8, so half is 2.4.
        float half = (from + (width - from) * std::sin(way01 * Circle / 4)) / 2;
        Point aside = Point{-way.y, way.x} * (half / length);
        left.push_back(line[i] + aside);
        right.push_back(line[i] - aside);
    }
    // Going back along the right side closes the outline round the brush line.
    left.insert(left.end(), right.rbegin(), right.rend());
    return polygon(std::move(left));
}
