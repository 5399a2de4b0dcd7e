#include "art/Canvas.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>

Color mix(Color a, Color b, float part)
{
    auto between = [part](uint8_t a, uint8_t b) { return uint8_t(std::lround(a + (b - a) * part)); };
    return {between(a.r, b.r), between(a.g, b.g), between(a.b, b.b), between(a.a, b.a)};
}

Color Fill::at(Point place) const
{
    if (m_stops.size() == 1) return m_stops[0];
    Point way = m_to - m_from, off = place - m_from;
    float part = m_round ? 2 * std::hypot(off.x, off.y) / m_to.x
                         : (off.x * way.x + off.y * way.y) / (way.x * way.x + way.y * way.y);
    part = std::clamp(part, 0.0f, 1.0f) * float(m_stops.size() - 1);
    size_t stop = std::min(size_t(part), m_stops.size() - 2);
    return mix(m_stops[stop], m_stops[stop + 1], part - float(stop));
}

void Canvas::paint(const Mask& mask, const Fill& fill, float alpha)
{
    Point corner{float(mask.left()), float(mask.top())};
    Point step{1 / std::max(float(mask.width()), 1.0f), 1 / std::max(float(mask.height()), 1.0f)};
    for (int y = std::max(mask.top(), 0); y < std::min(mask.top() + mask.height(), m_height); ++y) {
        const float* row = mask.row(y);
        const int first = m_wraps ? mask.left() : std::max(mask.left(), 0);
        const int end = mask.left() + mask.width();
        for (int x = first; x < (m_wraps ? end : std::min(end, m_width)); ++x) {
            float cover = row[x - mask.left()] * alpha;
            if (cover <= 0) continue;
            Color color =
                fill.at({(float(x) + 0.5f - corner.x) * step.x, (float(y) + 0.5f - corner.y) * step.y});
            cover *= float(color.a) / 255;
            const int column = m_wraps ? ((x % m_width) + m_width) % m_width : x;
            Pixel& pixel = m_pixels[size_t(y) * size_t(m_width) + size_t(column)];
            float rest = 1 - cover;
            pixel = {pixel.r * rest + float(color.r) * cover, pixel.g * rest + float(color.g) * cover,
                     pixel.b * rest + float(color.b) * cover, pixel.a * rest + cover};
        }
    }
}

void Canvas::paint(const Mask& mask, const Finish& finish)
{
    if (mask.isEmpty()) return;
    Mask inner = finish.rim > 0 ? mask.grown(finish.rim) : mask;
    Mask outer = finish.outline > 0 ? inner.grown(finish.outline) : inner;
    if (finish.shadow > 0)
        paint(outer.blurred(finish.shadow).moved(0, int(std::ceil(finish.shadow * 0.6f))),
              finish.shadowColor);
    if (finish.outline > 0) paint(outer, finish.outlineFill);
    if (finish.rim > 0) paint(inner, finish.rimFill);
    paint(mask, finish.fill);
    if (finish.bevel > 0) {
        int depth = std::max(int(finish.bevel), 1);
        Mask light = mask - mask.moved(0, depth).blurred(finish.bevel);
        Mask shade = mask - mask.moved(0, -depth).blurred(finish.bevel);
        paint(light, Color{255, 255, 255, 150});
        paint(shade, Color{30, 6, 30, 90});
    }
    if (finish.gloss > 0) {
        Rect box = mask.place();
        Mask sheet(Path::ellipse({box.x + box.width / 2, box.y + box.height * 0.1f}, box.width * 1.3f,
                                 box.height * 0.75f));
        paint(mask.grown(-std::max(box.height * 0.04f, 1.0f)) & sheet,
              Fill::down({{255, 255, 255, uint8_t(200 * finish.gloss)},
                          {255, 255, 255, uint8_t(50 * finish.gloss)}}));
    }
}

Canvas::Pixel Canvas::between(float x, float y) const
{
    int left = int(std::floor(x)), top = int(std::floor(y));
    float right = x - float(left), down = y - float(top);
    Pixel sum;
    for (int i = 0; i < 4; ++i) {
        int column = left + i % 2, line = top + i / 2;
        if (column < 0 || line < 0 || column >= m_width || line >= m_height) continue;
        float part = (i % 2 ? right : 1 - right) * (i / 2 ? down : 1 - down);
        const Pixel& pixel = m_pixels[size_t(line) * size_t(m_width) + size_t(column)];
        sum = {sum.r + pixel.r * part, sum.g + pixel.g * part, sum.b + pixel.b * part,
               sum.a + pixel.a * part};
    }
    return sum;
}

void Canvas::paint(const Canvas& picture, const Transform& place, float alpha)
{
    Mask box(Path::rect(picture.place()).moved(place));
    Transform back = place.inverse();
    for (int y = std::max(box.top(), 0); y < std::min(box.top() + box.height(), m_height); ++y)
        for (int x = std::max(box.left(), 0); x < std::min(box.left() + box.width(), m_width); ++x) {
            Point from = back * Point{float(x) + 0.5f, float(y) + 0.5f};
            Pixel over = picture.between(from.x - 0.5f, from.y - 0.5f);
            Pixel& pixel = m_pixels[size_t(y) * size_t(m_width) + size_t(x)];
            float rest = 1 - over.a * alpha;
            pixel = {pixel.r * rest + over.r * alpha, pixel.g * rest + over.g * alpha,
                     pixel.b * rest + over.b * alpha, pixel.a * rest + over.a * alpha};
        }
}

void Canvas::keep(const Mask& mask)
{
    for (int y = 0; y < m_height; ++y)
        for (int x = 0; x < m_width; ++x) {
            Pixel& pixel = m_pixels[size_t(y) * size_t(m_width) + size_t(x)];
            float part = mask.at(x, y);
            pixel = {pixel.r * part, pixel.g * part, pixel.b * part, pixel.a * part};
        }
}

void Canvas::flip()
{
    for (int y = 0; y < m_height; ++y)
        std::reverse(&m_pixels[size_t(y) * size_t(m_width)],
                     &m_pixels[size_t(y) * size_t(m_width)] + m_width);
}

Color Canvas::at(int x, int y) const
{
    const Pixel& pixel = m_pixels[size_t(y) * size_t(m_width) + size_t(x)];
    const float full = pixel.a > 0 ? 1 / pixel.a : 0;
    auto part = [](float value) { return uint8_t(std::clamp(std::lround(value), 0L, 255L)); };
    return {part(pixel.r * full), part(pixel.g * full), part(pixel.b * full), part(pixel.a * 255)};
}

bool Canvas::save(const std::string& file) const
{
    std::vector<Color> pixels;
    pixels.reserve(m_pixels.size());
    for (int y = 0; y < m_height; ++y)
        for (int x = 0; x < m_width; ++x) pixels.push_back(at(x, y));
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), m_width, m_height, 32,
                                                              4 * m_width, SDL_PIXELFORMAT_RGBA32);
    bool saved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
    SDL_FreeSurface(surface);
    return saved;
}
