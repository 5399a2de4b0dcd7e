/*
 * Plain values for drawing: places, sizes, rectangles, colours and affine transforms. They compare
 * field by field with exact equality, so floats that differ by rounding count as different. None
 * of them checks its input, so dividing by zero is left to the caller to avoid.
 */
#pragma once

#include <cstdint>

struct Point {
    float x = 0;
    float y = 0;

    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
    Point operator/(float f) const { return {x / f, y / f}; }
    bool operator==(const Point&) const = default;
};

struct Size {
    float width = 0;
    float height = 0;

    Size operator*(float f) const { return {width * f, height * f}; }
    Size operator/(float f) const { return {width / f, height / f}; }
    Point middle() const { return {width / 2, height / 2}; }
    bool operator==(const Size&) const = default;
};

// A rectangle by its lower-left corner; for pieces of a picture, by its upper-left one.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    Size size() const { return {width, height}; }
    Point middle() const { return {x + width / 2, y + height / 2}; }
    // All four edges count as inside, so two rectangles that touch both contain a point on their
    // common edge.
    bool contains(Point p) const { return p.x >= x && p.x <= x + width && p.y >= y && p.y <= y + height; }
    bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255;
    uint8_t g = 255;
    uint8_t b = 255;
    uint8_t a = 255;

    bool operator==(const Color&) const = default;
};

inline constexpr Color White{255, 255, 255, 255};
inline constexpr Color Black{0, 0, 0, 255};
inline constexpr Color Clear{0, 0, 0, 0};

// How the points of one node's space lie in another's.
struct Transform {
    // a and b say where the x axis goes, c and d where the y axis goes, and x and y where the
    // origin lands: {1, 0, 0, -1, 0, 600} takes (10, 20) to (10, 580).
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Point operator*(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // Applies the right-hand side first.
    Transform operator*(const Transform& t) const
    {
        return {a * t.a + c * t.b, b * t.a + d * t.b,     a * t.c + c * t.d,
                b * t.c + d * t.d, a * t.x + c * t.y + x, b * t.x + d * t.y + y};
    }
    Transform inverse() const;
    bool operator==(const Transform&) const = default;
};
