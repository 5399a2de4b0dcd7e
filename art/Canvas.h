#pragma once

#include <string>
#include <vector>

#include "art/Mask.h"

Color mix(Color a, Color b, float part);
inline Color lighter(Color color, float part = 0.35f)
{
    return mix(color, {255, 255, 255, color.a}, part);
}
inline Color darker(Color color, float part = 0.35f)
{
    return mix(color, {30, 12, 20, color.a}, part);
}
inline Color clear(Color color, float alpha = 0)
{
    return {color.r, color.g, color.b, uint8_t(alpha * 255)};
}

// Colours laid over a shape, placed by its box from (0, 0) to (1, 1).
class Fill {
public:
    Fill(Color color) : m_stops{color} {}
    // Evenly spaced from top to bottom.
    static Fill down(std::vector<Color> colors) { return {{0, 0}, {0, 1}, false, std::move(colors)}; }
    static Fill across(std::vector<Color> colors) { return {{0, 0}, {1, 0}, false, std::move(colors)}; }
    static Fill slanted(std::vector<Color> colors) { return {{0, 0}, {1, 1}, false, std::move(colors)}; }
    // From the middle outwards; the last colour is reached at the radius, in halves of the box.
    static Fill around(std::vector<Color> colors, Point middle = {0.5f, 0.5f}, float radius = 1)
    {
        return {middle, {radius, 0}, true, std::move(colors)};
    }

    Color at(Point place) const;
    // With each colour changed.
    template <class Change>
    Fill seenAs(Change change) const
    {
        Fill fill = *this;
        for (Color& color : fill.m_stops) color = change(color);
        return fill;
    }

private:
    Fill(Point from, Point to, bool round, std::vector<Color> colors)
        : m_from(from), m_to(to), m_round(round), m_stops(std::move(colors))
    {
    }

    Point m_from, m_to;
    bool m_round = false;
    std::vector<Color> m_stops;
};

// How a shape is finished: from the bottom up its shadow, its outer and inner outline, its colours and its
// gloss.
struct Finish {
    Fill fill{Color{}};
    float outline = 0;
    Fill outlineFill{Color{}};
    float rim = 0;
    Fill rimFill{Color{}};
    float shadow = 0;
    Color shadowColor{40, 16, 10, 130};
    // A soft light along the upper edge and shade along the lower one, inside the shape.
    float bevel = 0;
    // A sheet of light over the upper half.
    float gloss = 0;
};

// A picture being drawn, y down.
class Canvas {
public:
    Canvas(int width, int height) : m_width(width), m_height(height), m_pixels(size_t(width) * size_t(height))
    {
    }

    int width() const { return m_width; }
    int height() const { return m_height; }
    Size size() const { return {float(m_width), float(m_height)}; }
    Rect place() const { return {0, 0, float(m_width), float(m_height)}; }

    void paint(const Mask& mask, const Fill& fill, float alpha = 1);
    void paint(const Path& path, const Fill& fill, float alpha = 1) { paint(Mask(path), fill, alpha); }
    void paint(const Mask& mask, const Finish& finish);
    void paint(const Path& path, const Finish& finish) { paint(Mask(path), finish); }
    // Another picture, moved, turned or scaled.
    void paint(const Canvas& picture, const Transform& place, float alpha = 1);
    // Takes away what lies outside a shape.
    void keep(const Mask& mask);
    void flip();
    // What a shape leaves on one side comes in on the other, so that the picture can follow itself.
    void setWraps(bool wraps) { m_wraps = wraps; }

    Color at(int x, int y) const;
    bool save(const std::string& file) const;

private:
    // Multiplied by its own alpha.
    struct Pixel {
        float r = 0, g = 0, b = 0, a = 0;
    };
    Pixel between(float x, float y) const;

    int m_width, m_height;
    std::vector<Pixel> m_pixels;
    bool m_wraps = false;
};
