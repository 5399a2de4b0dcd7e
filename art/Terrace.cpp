#include <cmath>
#include <random>

#include "art/Looks.h"
#include "art/Palette.h"

namespace {

using namespace Palette;

constexpr Color Stone{226, 214, 206};
constexpr Color Leaf{74, 146, 78};

// Heights on a terrace 640 wide.
constexpr float RailTop = 4, Floor = 62, Edge = 200, Garden = 236;

Finish carved(Color color)
{
    return {.fill = Fill::down({lighter(color, 0.45f), color, darker(color, 0.2f)}),
            .outline = 2,
            .outlineFill = darker(color, 0.55f),
            .bevel = 2};
}

void drawRailing(Canvas& canvas, float width)
{
    canvas.paint(Path::rect({0, RailTop + 10, width, Floor - RailTop - 10}), Ink, 0.12f);
    for (float x = 8; x < width; x += 24) {
        float top = RailTop + 14, middle = (top + Floor) / 2;
        canvas.paint(Path::blob({{x - 3, top},
                                 {x + 3, top},
                                 {x + 7, middle + 8},
                                 {x + 3, Floor - 6},
                                 {x - 3, Floor - 6},
                                 {x - 7, middle + 8}}),
                     carved(Stone));
    }
    canvas.paint(Path::rect({-4, Floor - 10, width + 8, 14}), carved(Stone));
    canvas.paint(Path::rounded({-4, RailTop, width + 8, 14}, 4), carved(lighter(Stone, 0.2f)));
}

// Flagstones that run towards a point far behind, with a carpet across them.
void drawFloor(Canvas& canvas, float width)
{
    const Point far{width / 2, -260};
    auto across = [&](float x, float y) { return far.x + (x - far.x) * (y - far.y) / (Edge - far.y); };
    auto slab = [&](float left, float right, float top, float bottom) {
        return Path::polygon({{across(left, top), top},
                              {across(right, top), top},
                              {across(right, bottom), bottom},
                              {across(left, bottom), bottom}});
    };
    canvas.paint(Path::rect({0, Floor, width, Edge - Floor}), Fill::down({darker(Stone, 0.25f), Stone}));
    constexpr float Rows[] = {Floor, 76, 96, 124, 160, Edge};
    constexpr float Wide = 92;
    for (size_t row = 0; row + 1 < std::size(Rows); ++row)
        for (int i = -6; i < 14; ++i) {
            float left = (static_cast<float>(i) + (row % 2 ? 0.5f : 0)) * Wide;
            Color tone = (i + static_cast<int>(row)) % 3 ? Stone : mix(Stone, Parchment, 0.7f);
            canvas.paint(Mask(slab(left, left + Wide, Rows[row], Rows[row + 1])).grown(-1),
                         Fill::down({lighter(tone, 0.2f), tone}), 0.85f);
        }
    canvas.paint(slab(-70, width + 70, 78, 146), {.fill = Fill::down({darker(Red, 0.25f), Red}),
                                                  .outline = 2,
                                                  .outlineFill = darker(Red, 0.6f),
                                                  .shadow = 4});
    canvas.paint(Mask(slab(-58, width + 58, 82, 141)) - Mask(slab(-49, width + 49, 85, 137)), Gold);
    for (float x = -20; x < width + 30; x += 46)
        canvas.paint(Path::star({across(x, 111), 111}, 9, 3, 4), Gold, 0.5f);
    // The railing's shadow.
    canvas.paint(Path::rect({0, Floor, width, 22}), Fill::down({clear(Ink, 0.35f), clear(Ink)}));
}

void drawEdge(Canvas& canvas, float width)
{
    canvas.paint(Path::rect({-4, Edge + 8, width + 8, Garden - Edge}), carved(darker(Stone, 0.15f)));
    for (float x = 14; x < width; x += 104)
        canvas.paint(Path::rounded({x, Edge + 18, 88, Garden - Edge - 16}, 5), carved(darker(Stone, 0.06f)));
    canvas.paint(Path::rounded({-4, Edge - 4, width + 8, 14}, 4), carved(lighter(Stone, 0.3f)));
}

void drawHedge(Canvas& canvas, float width)
{
    std::mt19937 random(7);
    auto chance = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(random);
    };
    constexpr Color Petals[] = {{250, 120, 140}, {255, 244, 236}, {255, 206, 96}, {226, 84, 100}};
    canvas.paint(Path::rect({0, Garden + 16, width, canvas.size().height}), darker(Leaf, 0.3f));
    for (float y = Garden + 18; y < canvas.size().height + 30; y += 26)
        for (float x = chance(-30, 0); x < width + 30; x += 44) {
            Point at{x + chance(-8, 8), y + chance(-6, 6)};
            std::vector<Point> bush;
            for (int i = 0; i < 9; ++i) {
                float angle = static_cast<float>(i) * 0.698f;
                bush.push_back(at +
                               Point{std::cos(angle) * chance(28, 36), std::sin(angle) * chance(18, 25)});
            }
            canvas.paint(Path::blob(bush),
                         {.fill = Fill::down({lighter(Leaf, 0.35f), Leaf, darker(Leaf, 0.3f)}),
                          .outline = 1.5f,
                          .outlineFill = darker(Leaf, 0.5f)});
            for (int i = 0; i < 3; ++i) {
                Point flower = at + Point{chance(-24, 24), chance(-14, 12)};
                float size = chance(5, 8);
                canvas.paint(Path::star(flower, size, size * 0.6f, 5, chance(0, 72)),
                             {.fill = Petals[random() % std::size(Petals)],
                              .outline = 1,
                              .outlineFill = darker(Leaf, 0.5f)});
                canvas.paint(Path::circle(flower, size * 0.25f), Amber);
            }
        }
}

}  // namespace

// terrace: a paved place with a carpet, a railing behind it and flowers in front.
void Looks::terrace(Canvas& canvas, const Recipe&)
{
    float width = canvas.size().width;
    drawFloor(canvas, width);
    drawRailing(canvas, width);
    drawHedge(canvas, width);
    drawEdge(canvas, width);
}
