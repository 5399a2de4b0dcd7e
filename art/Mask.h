#pragma once

#include <string>
#include <vector>

#include "art/Path.h"

// How much of each pixel a shape covers, from 0 to 1. Shadows, outlines and cuts are made of it.
class Mask {
public:
    Mask() = default;
    explicit Mask(const Path& path);
    // A text in one line, centred, as high as told and made smaller to fit a width. "|" breaks the line.
    static Mask text(const std::string& text, Point middle, float height, float width = 1e6f);

    // Wider to all sides by so many pixels, or narrower.
    Mask grown(float pixels) const;
    Mask blurred(float pixels) const;
    Mask moved(int right, int down) const;
    Mask operator&(const Mask& other) const;
    Mask operator|(const Mask& other) const;
    Mask operator-(const Mask& other) const;

    bool isEmpty() const { return m_cover.empty(); }
    int left() const { return m_left; }
    int top() const { return m_top; }
    int width() const { return m_width; }
    int height() const { return m_height; }
    Rect place() const { return {float(m_left), float(m_top), float(m_width), float(m_height)}; }
    // 0 outside.
    float at(int x, int y) const;
    const float* row(int y) const { return &m_cover[size_t(y - m_top) * size_t(m_width)]; }

private:
    Mask(int left, int top, int width, int height);
    Mask widened(int pixels) const;
    float& pixel(int x, int y) { return m_cover[size_t(y - m_top) * size_t(m_width) + size_t(x - m_left)]; }

    int m_left = 0, m_top = 0, m_width = 0, m_height = 0;
    std::vector<float> m_cover;
};
