/*
 * Turns outlines and texts into grids of cover and reworks those grids into borders, shadows and
 * cuts. A path is filled by writing its edges' changes of cover into the pixels they cross and
 * summing along the rows; a text's cover is the alpha of a picture that SDL_ttf renders. Growing
 * and blurring copy the mask into a wider one, then treat its columns and its rows in turn as
 * plain lines of numbers. These changes and the operators return new masks and leave their
 * operands as they were.
 */
#include "art/Mask.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <mutex>

namespace {

// Further than any outline reaches.
constexpr float Far = 1e5f;
// Pictures end long before; a shape that leaves them is cut here.
constexpr float Edge = 2400;

// Turns squared distances within one direction into those within two, along one line: the lowest of the
// parabolas that stand on each place.
class Distances {
public:
    // Reads every step-th number of line, so a row has step 1 and a column the grid's width, and
    // writes the results over them. The count must be at least 1. The first loop drops places
    // whose parabola lies above the others; the second walks over those left. With 0 at place 0
    // and 9 at place 1 the two meet at 9 / 2 + 0.5 = 5, so up to there the first is the lower.
    void along(float* line, int count, int step)
    {
        values.resize(size_t(count));
        places.resize(size_t(count));
        borders.resize(size_t(count) + 1);
        for (int i = 0; i < count; ++i) values[size_t(i)] = line[i * step];
        size_t last = 0;
        places[0] = 0;
        // Values are at most Far, so no two parabolas meet this far out: the search back through
        // the places stops at the first one instead of running below index 0.
        borders[0] = -10.0 * Far;
        borders[1] = 10.0 * Far;
        for (int i = 1; i < count; ++i) {
            double border = meeting(places[last], i);
            while (border <= borders[last]) border = meeting(places[--last], i);
            places[++last] = i;
            borders[last] = border;
            borders[last + 1] = 10.0 * Far;
        }
        size_t at = 0;
        for (int i = 0; i < count; ++i) {
            while (borders[at + 1] < i) ++at;
            double away = i - places[at];
            line[i * step] = float(values[size_t(places[at])] + away * away);
        }
    }

private:
    double meeting(int a, int b) const
    {
        return (values[size_t(b)] - values[size_t(a)]) / (2.0 * (b - a)) + (a + b) / 2.0;
    }

    std::vector<double> values, borders;
    std::vector<int> places;
};

void blurLine(float* line, int count, int step, int reach, std::vector<float>& copy)
{
    copy.resize(size_t(count));
    for (int i = 0; i < count; ++i) copy[size_t(i)] = line[i * step];
    float sum = 0;
    for (int i = 0; i < std::min(reach, count); ++i) sum += copy[size_t(i)];
    for (int i = 0; i < count; ++i) {
        if (i + reach < count) sum += copy[size_t(i + reach)];
        if (i - reach - 1 >= 0) sum -= copy[size_t(i - reach - 1)];
        // Rounding can leave the running sum a little below 0.
        line[i * step] = std::max(sum, 0.0f) / float(2 * reach + 1);
    }
}

// The fonts are not for several threads at once.
std::mutex fontLock;

// Call it with fontLock held, as it fills a shared map. A size is opened once and stays open.
TTF_Font* font(int size)
{
    static std::map<int, TTF_Font*> fonts;
    TTF_Font*& font = fonts[size];
    if (font) return font;
    if (!TTF_WasInit()) TTF_Init();
    // The collection holds the faces for Japanese, Korean, simplified and traditional Chinese.
    const char* file = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
    // The entry in the map is written directly. Past the last face it becomes null, which ends the
    // search and then the program.
    for (int face = 0; (font = TTF_OpenFontIndex(file, size, face)); ++face) {
        if (std::string(TTF_FontFaceFamilyName(font)) == "Noto Sans CJK TC") return font;
        TTF_CloseFont(font);
    }
    std::fprintf(stderr, "no font for captions: %s\n", file);
    std::_Exit(1);
}

}  // namespace

Mask::Mask(int left, int top, int width, int height)
    : m_left(left),
      m_top(top),
      m_width(std::max(width, 0)),
      m_height(std::max(height, 0)),
      m_cover(size_t(m_width) * size_t(m_height))
{
}

Mask::Mask(const Path& path)
{
    float left = Edge, top = Edge, right = -Edge, bottom = -Edge;
    for (auto& line : path.lines())
        for (Point p : line) {
            left = std::min(left, p.x), right = std::max(right, p.x);
            top = std::min(top, p.y), bottom = std::max(bottom, p.y);
        }
    // Without points, left is still Edge and right -Edge, so the mask stays empty, as it does for
    // a path without width or height.
    if (left >= right || top >= bottom) return;
    left = std::max(left, -Edge), top = std::max(top, -Edge);
    right = std::min(right, Edge), bottom = std::min(bottom, Edge);
    *this =
        Mask(int(std::floor(left)), int(std::floor(top)), int(std::ceil(right)) - int(std::floor(left)) + 2,
             int(std::ceil(bottom)) - int(std::floor(top)) + 1);

    // Each edge adds what it covers to the pixels it crosses; summed up along a row, that is the cover.
    auto edge = [&](Point from, Point to) {
        // A level edge changes no row's sum, and its slope would divide by zero.
        if (from.y == to.y) return;
        // Lines that run the same way add up and opposite ones cancel out, so an inner line drawn
        // the other way round leaves a hole.
        float sign = from.y < to.y ? 1 : -1;
        if (sign < 0) std::swap(from, to);
        float slope = (to.x - from.x) / (to.y - from.y);
        float start = std::max(from.y, 0.0f), end = std::min(to.y, float(m_height));
        for (int y = int(start); float(y) < end; ++y) {
            float y0 = std::max(start, float(y)), y1 = std::min(end, float(y + 1));
            if (y1 <= y0) continue;
            float high = (y1 - y0) * sign;
            // What is cut off on the left counts from column 0, so the rest stays filled. The
            // right bound keeps the loop below inside its row, as it writes one column past x1:
            // with a width of 10, x ends at 8.999 and the last column written is 9.
            auto within = [&](float x) { return std::clamp(x, 0.0f, float(m_width) - 1.001f); };
            float x0 = within(from.x + (y0 - from.y) * slope), x1 = within(from.x + (y1 - from.y) * slope);
            if (x0 > x1) std::swap(x0, x1);
            // What lies right of the edge, summed up to a place.
            auto upTo = [x0, x1](float x) {
                if (x <= x0) return 0.0f;
                return x >= x1 ? x - (x0 + x1) / 2 : (x - x0) * (x - x0) / (2 * (x1 - x0));
            };
            float* row = &m_cover[size_t(y) * size_t(m_width)];
            // An upright edge at 2.25 through the whole row covers 0.75 of pixel 2 and all of
            // pixel 3. The row gets 0.75 and 0.25, which later sum up to 0.75 and 1.
            float before = 0;
            for (int x = int(x0); x <= int(x1) + 1; ++x) {
                float cover = upTo(float(x + 1)) - upTo(float(x));
                row[x] += high * (cover - before);
                before = cover;
            }
        }
    };
    for (auto& line : path.lines())
        for (size_t i = 0; i < line.size(); ++i) {
            Point corner{float(m_left), float(m_top)};
            // The last point is joined to the first; an open line would let its cover run on to
            // the end of the rows.
            edge(line[i] - corner, line[(i + 1) % line.size()] - corner);
        }
    for (int y = 0; y < m_height; ++y) {
        float sum = 0;
        for (int x = 0; x < m_width; ++x) {
            float& cover = m_cover[size_t(y) * size_t(m_width) + size_t(x)];
            sum += cover;
            cover = std::min(std::abs(sum), 1.0f);
            // The sum is off by a hair; nearly nothing must stay nothing when the shape grows.
            if (cover < 0.004f) cover = 0;
            if (cover > 0.996f) cover = 1;
        }
    }
}

Mask Mask::text(const std::string& text, Point middle, float height, float width)
{
    // Split before the lock is taken, since both halves take it themselves and one thread can't
    // lock a std::mutex twice. At a height of 100 the two middles lie 124 apart.
    if (size_t end = text.find('|'); end != std::string::npos) {
        Point line{0, height * 0.62f};
        return Mask::text(text.substr(0, end), middle - line, height, width) |
               Mask::text(text.substr(end + 1), middle + line, height, width);
    }
    if (text.empty()) return {};
    std::lock_guard guard(fontLock);
    int size = std::max(int(height), 4);
    int wide = 0, high = 0;
    // Measured at the full size first: 300 wide where 150 is allowed turns size 40 into 20. Size 4
    // is the least, even if the text is then too wide.
    TTF_SizeUTF8(font(size), text.c_str(), &wide, &high);
    if (float(wide) > width) size = std::max(int(float(size) * width / float(wide)), 4);
    SDL_Surface* surface = TTF_RenderUTF8_Blended(font(size), text.c_str(), {255, 255, 255, 255});
    if (!surface) return {};
    Mask mask(int(middle.x) - surface->w / 2, int(middle.y) - surface->h / 2, surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y)
        for (int x = 0; x < surface->w; ++x) {
            // The text is white, so its shape is in the alpha byte alone. Rows are pitch bytes
            // apart, which may be more than their pixels take.
            const Uint8* pixel = static_cast<Uint8*>(surface->pixels) + y * surface->pitch + 4 * x;
            mask.m_cover[size_t(y) * size_t(surface->w) + size_t(x)] = float(pixel[3]) / 255;
        }
    SDL_FreeSurface(surface);
    return mask;
}

float Mask::at(int x, int y) const
{
    bool inside = x >= m_left && y >= m_top && x < m_left + m_width && y < m_top + m_height;
    return inside ? row(y)[x - m_left] : 0;
}

Mask Mask::widened(int pixels) const
{
    Mask mask(m_left - pixels, m_top - pixels, m_width + 2 * pixels, m_height + 2 * pixels);
    for (int y = m_top; y < m_top + m_height; ++y) std::copy_n(row(y), m_width, &mask.pixel(m_left, y));
    return mask;
}

// Finds each pixel's distance to the shape, or to what is outside it when shrinking, and turns
// that into cover. The columns go first, and the rows then build on their squared distances.
Mask Mask::grown(float pixels) const
{
    if (isEmpty() || pixels == 0) return *this;
    // Distances count from the shape's edge, and from its other side when it shrinks.
    Mask mask = widened(pixels > 0 ? int(std::ceil(pixels)) + 1 : 1);
    for (float& cover : mask.m_cover) {
        float part = pixels > 0 ? cover : 1 - cover;
        float away = part >= 1 ? 0 : part <= 0 ? Far : std::max(0.5f - part, 0.0f);
        // Only a partly covered pixel needs squaring: 0 is its own square, and Far serves as a
        // square already, about 316 pixels.
        cover = part > 0 && part < 1 ? away * away : away;
    }
    Distances distances;
    for (int x = 0; x < mask.m_width; ++x)
        distances.along(&mask.m_cover[size_t(x)], mask.m_height, mask.m_width);
    for (int y = 0; y < mask.m_height; ++y)
        distances.along(&mask.m_cover[size_t(y) * size_t(mask.m_width)], mask.m_width, 1);
    for (float& cover : mask.m_cover) {
        // For 2 pixels, a distance of 1 gives full cover, 2 gives half and 3 none, which keeps the
        // new edge soft.
        float near = std::clamp(std::abs(pixels) + 0.5f - std::sqrt(cover), 0.0f, 1.0f);
        cover = pixels > 0 ? near : 1 - near;
    }
    return mask;
}

Mask Mask::blurred(float pixels) const
{
    int reach = int(std::lround(pixels / 2));
    if (isEmpty() || reach < 1) return *this;
    // Each of the three passes carries cover outward by reach, so 8 pixels give a reach of 4 and
    // need a margin of 12.
    Mask mask = widened(3 * reach);
    std::vector<float> copy;
    for (int pass = 0; pass < 3; ++pass) {
        for (int x = 0; x < mask.m_width; ++x)
            blurLine(&mask.m_cover[size_t(x)], mask.m_height, mask.m_width, reach, copy);
        for (int y = 0; y < mask.m_height; ++y)
            blurLine(&mask.m_cover[size_t(y) * size_t(mask.m_width)], mask.m_width, 1, reach, copy);
    }
    return mask;
}

Mask Mask::moved(int right, int down) const
{
    Mask mask = *this;
    mask.m_left += right;
    mask.m_top += down;
    return mask;
}

// Keeps this mask's rectangle even where nothing is left, so a result without any cover still
// isn't isEmpty().
Mask Mask::operator&(const Mask& other) const
{
    Mask mask = *this;
    for (int y = m_top; y < m_top + m_height; ++y)
        for (int x = m_left; x < m_left + m_width; ++x) mask.pixel(x, y) *= other.at(x, y);
    return mask;
}

Mask Mask::operator-(const Mask& other) const
{
    Mask mask = *this;
    for (int y = m_top; y < m_top + m_height; ++y)
        for (int x = m_left; x < m_left + m_width; ++x) mask.pixel(x, y) *= 1 - other.at(x, y);
    return mask;
}

Mask Mask::operator|(const Mask& other) const
{
    // An empty mask lies at 0, 0 and would stretch the result's rectangle to there.
    if (isEmpty()) return other;
    if (other.isEmpty()) return *this;
    int left = std::min(m_left, other.m_left), top = std::min(m_top, other.m_top);
    Mask mask(left, top, std::max(m_left + m_width, other.m_left + other.m_width) - left,
              std::max(m_top + m_height, other.m_top + other.m_height) - top);
    // Covers join like chances: 0.5 and 0.5 make 0.75, so the result stays within 1.
    for (int y = top; y < top + mask.m_height; ++y)
        for (int x = left; x < left + mask.m_width; ++x)
            mask.pixel(x, y) = 1 - (1 - at(x, y)) * (1 - other.at(x, y));
    return mask;
}
