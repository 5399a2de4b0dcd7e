#pragma once

#include <algorithm>
#include <string>

#include "art/Looks.h"
#include "art/Palette.h"

// Draws in measures of its own, such as a field of 100 x 100 for icons, wherever and as large as it is
// placed.
class Pen {
public:
    Pen(Canvas& canvas, Transform place) : m_canvas(canvas), m_place(place) {}
    // A field of 100 x 100 in the middle of a place.
    Pen(Canvas& canvas, Rect place) : m_canvas(canvas)
    {
        float scale = std::min(place.width, place.height) / 100;
        m_place = {scale, 0, 0, scale, place.middle().x - 50 * scale, place.middle().y - 50 * scale};
    }

    void fill(const Path& path, const Fill& fill, float alpha = 1)
    {
        m_canvas.paint(Mask(path.moved(m_place)), fill, alpha);
    }
    // With a dark outline and a soft light from above.
    void body(const Path& path, Color color, float outline = 4)
    {
        body(path, Fill::down({lighter(color, 0.4f), color, darker(color, 0.25f)}), color, outline);
    }
    void body(const Path& path, const Fill& fill, Color color, float outline)
    {
        m_canvas.paint(Mask(path.moved(m_place)), {.fill = fill,
                                                   .outline = outline * scale(),
                                                   .outlineFill = darker(color, 0.72f),
                                                   .bevel = 3 * scale()});
    }
    // Only where the first shape is.
    void within(const Path& shape, const Path& path, const Fill& fill, float alpha = 1)
    {
        m_canvas.paint(Mask(path.moved(m_place)) & Mask(shape.moved(m_place)), fill, alpha);
    }
    // Light around a shape, so wide.
    void glow(const Path& path, float wide, Color color)
    {
        m_canvas.paint(Mask(path.moved(m_place)).grown(wide * 0.4f * scale()).blurred(wide * 0.6f * scale()),
                       color);
    }
    void shine(Point at, float size) { fill(Path::ellipse(at, size, size * 0.6f), White, 0.75f); }
    void text(const std::string& text, Point at, float height, Color color)
    {
        drawCaption(m_canvas, text, m_place * at, height * scale(), 100 * scale(), color,
                    darker(color, 0.75f));
    }
    // About a point, clockwise.
    void turn(float degrees, Point about = {50, 50});
    void stretch(float x, float y) { m_place = m_place * Transform{x, 0, 0, y, 0, 0}; }
    // One whose measures lie within this one's.
    Pen placed(Transform place) const { return {m_canvas, m_place * place}; }
    // The same pen on the other side of a line.
    Pen mirrored(float x = 0) const { return {m_canvas, m_place * Transform{-1, 0, 0, 1, 2 * x, 0}}; }

    float scale() const;

private:
    Canvas& m_canvas;
    Transform m_place;
};
