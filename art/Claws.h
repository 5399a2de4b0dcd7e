#pragma once

#include "art/Pen.h"

// What wild things are drawn with. The light comes from the upper left; shades are darker and bluer.
class Claws {
public:
    explicit Claws(Pen& pen) : pen(pen) {}

    static Color shaded(Color color, float part = 0.4f) { return mix(color, {24, 18, 74, color.a}, part); }

    // A solid form, and a flat one behind others.
    void mass(const Path& path, Color color, float outline = 4) const;
    void back(const Path& path, Color color, float outline = 4) const { mass(path, shaded(color), outline); }
    // Along a line, with round ends.
    void limb(const std::vector<Point>& points, float start, float middle, float end, Color color) const;
    static Path tube(const std::vector<Point>& points, float start, float middle, float end);
    // From the root to a sharp tip, bent to a side.
    void spike(Point root, Point tip, float width, Color color, float bend = 0, float outline = 3) const;
    // Several along a line, from the first to the last.
    void spikes(Point from, Point to, int count, Point reach, float width, Color color) const;
    // Slanted and glowing, looking to the left; a wider size opens it.
    void eye(Point at, float size, Color glow, float slant = 20) const;
    // A dark mouth with teeth along its upper and lower edge.
    void maw(const std::vector<Point>& outline, const std::vector<Point>& upper,
             const std::vector<Point>& lower, float tooth, Color inside = {110, 22, 40}) const;
    // A part that shines by itself, with its light around.
    void glow(Point at, float radius, Color color) const;
    // Hewn from stone, with a bright and a dark face.
    void rock(const std::vector<Point>& corners, Color color) const;
    // Dark, with a light in its depth.
    void crack(const std::vector<Point>& line, float width, Color glow) const;

protected:
    Pen& pen;
};
