#pragma once

#include <cmath>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"

// How a picture of an animation stands at one frame; nothing shows at alpha 0.
struct Pose {
    Point place;
    Point scale{1, 1};
    float turn = 0;
    float alpha = 1;
    // How red it is, from 0 to 1.
    float flush = 0;
    // Counted from the layer's first.
    int picture = 0;

    bool isShown() const { return alpha > 0; }
};

// Writes the keys of one layer: only where the way between two others would miss the poses.
class Keys {
public:
    Keys(std::string& text, int picture) : m_text(text), m_picture(picture) {}

    // A pose for each frame of a section, from its first frame on.
    void write(int first, const std::vector<Pose>& poses);

private:
    void key(int frame, const Pose& pose, bool holds);
    void append(char letter, float value, float& before);

    std::string& m_text;
    int m_picture;
    bool m_isShown = false, m_isFirst = true;
    int m_shown = 0;
    float m_x = 0, m_y = 0, m_w = 1, m_h = 1, m_turn = 0, m_alpha = 1, m_flush = 0;
};
