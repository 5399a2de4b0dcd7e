/*
 * Paints a stone terrace seen from above its garden: a floor in perspective, the railing behind
 * it, a hedge in front and the stone edge between them. Only the width comes from the canvas;
 * heights are the fixed constants below, shared by the drawing functions so that their parts meet.
 * Looks::terrace() calls them in an order that matters, since parts overlap and the later one
 * hides the seam.
 */
#include <cmath>
#include <random>

#include "art/Looks.h"
#include "art/Palette.h"
#include "art/Scenery.h"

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

// The rails go on after the balusters to hide their ends: the feet stop at 56 and the lower rail
// covers 52 to 66. Starting at -4 and running 8 wider keeps the rails' end outlines out of the
// picture.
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
    // x is where a line meets the front edge; further back it is drawn towards the far point. At
    // Edge the factor is 1, at Floor it is 322 / 460 = 0.7, so a slab 92 wide in front is 64 wide
    // at the railing.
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
    // The range of i runs well past both sides because the lines draw together at the back. It
    // fills the last row up to a width of about 1060; a wider terrace needs more slabs on the
    // right.
    for (size_t row = 0; row + 1 < std::size(Rows); ++row)
        for (int i = -6; i < 14; ++i) {
            float left = (static_cast<float>(i) + (row % 2 ? 0.5f : 0)) * Wide;
            // The cast keeps the sum signed. With i below 0 an unsigned sum would wrap round and
            // break the pattern of every third slab.
            Color tone = (i + static_cast<int>(row)) % 3 ? Stone : mix(Stone, Parchment, 0.7f);
            // Shrinking by 1 leaves a joint through which the plain floor shows.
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

// The ledge, 196 to 210, covers both the front end of the floor at 200 and the top of the wall at
// 208.
void drawEdge(Canvas& canvas, float width)
{
    canvas.paint(Path::rect({-4, Edge + 8, width + 8, Garden - Edge}), carved(darker(Stone, 0.15f)));
    for (float x = 14; x < width; x += 104)
        canvas.paint(Path::rounded({x, Edge + 18, 88, Garden - Edge - 16}, 5), carved(darker(Stone, 0.06f)));
    canvas.paint(Path::rounded({-4, Edge - 4, width + 8, 14}, 4), carved(lighter(Stone, 0.3f)));
}

void drawHedge(Canvas& canvas)
{
    std::mt19937 random(7);
    const Land land(canvas, Garden, random);
    constexpr Color Petals[] = {{250, 120, 140}, {255, 244, 236}, {255, 206, 96}};
    land.band(0, land.bottom(), {darker(Leaf, 0.45f)});
    // Rows go from far to near, so nearer bushes overlap those behind. They continue 60 past the
    // bottom, for bushes that stand below the picture and still reach into it.
    for (float y = 60; y < land.bottom() + 60; y += 30)
        for (float x = land.chance(0, 80); x < Land::Width; x += land.chance(70, 124)) {
            const Land at = land.at({x, y + land.chance(-8, 8)});
            const float wide = land.chance(110, 170);
            Scenery::bush(at, wide, wide * 0.56f, mix(Leaf, {112, 176, 84}, land.chance(0, 0.7f)));
            if (land.chance(0, 1) < 0.45f) continue;
            // Roses, a few together and all of one colour.
            const Color petal = Petals[random() % std::size(Petals)];
            for (int i = 0; i < 4; ++i) {
                // Roses stay within the bush: for one 150 wide and 84 tall they sit 30 to 72 up
                // and at most 39 to either side.
                const Land flower =
                    at.at({land.chance(-0.26f, 0.26f) * wide, -land.chance(0.2f, 0.48f) * wide},
                          land.chance(0.7f, 1.1f));
                flower.solid(Path::star({}, 10, 7, 6, land.chance(0, 60)), petal, 1, 2);
                flower.fill(Path::circle({}, 3.4f), mix(petal, Amber, 0.6f));
            }
        }
    // The edge is painted next, with wrapping off, though its ends stick out on both sides.
    canvas.setWraps(false);
}

}  // namespace

// The edge comes after the hedge because its wall reaches down to 244, over the garden's start at
// 236.
void Looks::terrace(Canvas& canvas, const Recipe&)
{
    float width = canvas.size().width;
    drawFloor(canvas, width);
    drawRailing(canvas, width);
    drawHedge(canvas);
    drawEdge(canvas, width);
}
