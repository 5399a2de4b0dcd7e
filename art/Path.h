#pragma once

#include <vector>

#include "engine/drawing/Geometry.h"

// The outline of a shape, in pixels from the picture's upper-left corner, y down. Curves are kept as short
// lines.
class Path {
public:
    static Path rect(Rect place);
    static Path rounded(Rect place, float radius);
    static Path ellipse(Point middle, float width, float height);
    static Path circle(Point middle, float radius) { return ellipse(middle, 2 * radius, 2 * radius); }
    static Path polygon(std::vector<Point> corners);
    // A soft closed shape through all points.
    static Path blob(const std::vector<Point>& points);
    static Path star(Point middle, float outer, float inner, int rays, float turn = 0);
    // A brush stroke along a soft line, as wide at its ends as told and widest at "fullAt" of its length.
    static Path stroke(const std::vector<Point>& points, float startWidth, float width, float endWidth,
                       float fullAt = 0.5f);

    Path& move(Point to);
    Path& line(Point to);
    Path& curve(Point by, Point to);
    Path& curve(Point by1, Point by2, Point to);
    Path& add(const Path& other);
    Path moved(Transform transform) const;

    const std::vector<std::vector<Point>>& lines() const { return m_lines; }

private:
    std::vector<std::vector<Point>> m_lines;
};
