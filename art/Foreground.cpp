/*
 * Draws dark things close to the viewer at the edge of a picture: goods, a quay, leaves or rocks.
 * The first three work in a corner Land, set just beyond the edge and sized by nearness(), where y
 * = 0 is the foot and negative y is up. nearRocks() spans the whole width in the coordinates of
 * the frame and applies the nearness to its heights itself.
 */
#include <algorithm>
#include <cmath>

#include "art/Scenery.h"

namespace {

// A dark thing at a lower corner, 130 high, as if the light were behind it.
void nearBarrel(const Land& land, Color color)
{
    const Path body =
        Path::blob({{-40, 0}, {-50, -62}, {-40, -126}, {0, -134}, {40, -126}, {50, -62}, {40, 0}, {0, 8}});
    land.solid(body, color, 0, 5);
    for (float y : {-30.0f, -98.0f})
        land.fill(Path::stroke({{-47, y}, {0, y + 8}, {47, y}}, 8, 9, 8), shaded(color, 0.5f));
    // The seams bulge with the barrel: the one at 25 is at 30 halfway up.
    for (float x : {-22.0f, 2.0f, 25.0f})
        land.fill(Path::stroke({{x, -126}, {x * 1.2f, -62}, {x, 2}}, 1, 2.4f, 1), shaded(color, 0.4f));
}

void nearCrate(const Land& land, Color color)
{
    land.solid(Path::rect({-62, -118, 124, 126}), color, 0, 5);
    land.fill(Path::rect({-46, -102, 92, 96}), shaded(color, 0.35f));
    // The brace ends at -46 and 46, the sides of the sunken panel, so the two have to change
    // together.
    land.solid(Path::polygon({{-46, -20}, {-46, -2}, {46, -88}, {46, -104}}), color, 0, 3);
}

}  // namespace

namespace Scenery {

void nearGoods(const Land& land, Color color)
{
    const Land corner = land.atFrame().at({0, land.bottom() + 12}, land.nearness());
    // From left to right, each piece covering the edge of the one before. The first barrel reaches
    // about -82, the crate starts at -102, and so no gap opens between them.
    nearBarrel(corner.at({-122, 0}, 0.8f), shaded(color, 0.1f));
    nearCrate(corner.at({-34, 0}, 1.1f), color);
    nearBarrel(corner.at({66, 4}, 1.2f), shaded(color, 0.15f));
    nearCrate(corner.at({150, 8}, 0.66f), shaded(color, 0.1f));
}

void nearQuay(const Land& land, Color color)
{
    const Land corner = land.atFrame().at({0, land.bottom() + 10}, land.nearness());
    const Color rope = mix(color, {214, 190, 150}, 0.34f);
    // A rope hangs from post to post, and from each one out of the picture.
    const std::vector<Point> ropes[] = {{{-96, -104}, {-6, -44}, {84, -104}},
                                        {{84, -104}, {150, -50}, {190, 20}},
                                        {{-96, -104}, {-162, -50}, {-202, 20}}};
    // Ropes before posts: their ends at -104 vanish behind the posts and the coils around them.
    for (const auto& way : ropes)
        corner.fill(Path::stroke(way, 11, 13, 11),
                    Fill::down({lighter(rope, 0.2f), rope, shaded(rope, 0.4f)}));
    for (float x : {-96.0f, 84.0f}) {
        corner.solid(Path::rect({x - 24, -124, 48, 134}), color, 0, 6);
        corner.solid(Path::ellipse({x, -124}, 62, 24), lighter(color, 0.1f), 0, 4);
        for (float y : {-106.0f, -95.0f, -84.0f})
            corner.solid(Path::stroke({{x - 27, y}, {x, y + 5}, {x + 27, y}}, 10, 10, 10), rope, 0, 2);
    }
}

void nearLeaves(const Land& land, Color color, bool above)
{
    const Land corner = land.atFrame().at({0, above ? land.top() - 14 : land.bottom() + 22}, land.nearness());
    const float up = above ? 1 : -1;
    // The second layer is shorter and darker and lies over the first, which gives the bush depth.
    for (int layer = 0; layer < 2; ++layer)
        for (int i = 0; i < 15; ++i) {
            // Fans out 1.45 to each side. With the chance of 0.1 that stays under a quarter turn,
            // so no leaf grows back over the edge.
            const float angle = (float(i) / 14 - 0.5f) * 2.9f + land.chance(-0.1f, 0.1f);
            const float length = (layer ? 116 : 168) * land.chance(0.8f, 1.1f) * (above ? 0.9f : 1);
            Point way{std::sin(angle) * length, up * std::cos(angle) * length * 0.9f};
            // The y is never negative, so the tips droop down the picture whether the leaves hang
            // from above or stand below.
            Point bend{way.y * 0.12f * (angle < 0 ? up : -up), std::abs(way.x) * 0.1f};
            std::vector<Point> spine{{way.x * 0.1f, 0}, way * 0.55f - bend, way + bend * 1.6f};
            Color tone = layer ? shaded(color, 0.3f) : color;
            corner.fill(Path::stroke(spine, 4, length * 0.26f, 0.5f, 0.52f),
                        Fill::slanted({lighter(tone, 0.14f), tone, shaded(tone, 0.35f)}));
            corner.fill(Path::stroke(spine, 1, 2.2f, 0.5f), lighter(color, 0.24f), 0.5f);
        }
}

void nearRocks(const Land& land, Color color, bool above)
{
    const float up = above ? 1 : -1, edge = above ? land.top() : land.bottom(), size = land.nearness();
    // High at the sides, low in the middle. Where two such pictures meet, the sides are one broad ridge.
    for (int layer = 0; layer < 2; ++layer) {
        std::vector<Point> line;
        for (int i = 0; i <= 16; ++i) {
            // The limit of 0.8 makes the outer tenth on each side level, at about 0.61 after the
            // power.
            float x = float(i) / 16, side = std::pow(std::min(std::abs(2 * x - 1), 0.8f), 2.2f);
            // The first and last points take a fixed 0.75 in place of chance. Both come to about
            // 107 times the size in the first layer, so neighboring pictures join without a step.
            float high =
                size * (20 + 200 * side) * (layer ? 0.62f : 1) * (i % 16 ? land.chance(0.6f, 1.15f) : 0.75f);
            line.push_back({x * Land::Width, edge + up * high * (i % 2 ? 0.8f : 1)});
        }
        // Closes the shape 3 beyond the edge, so that no line of background shows there.
        line.push_back({Land::Width, edge - up * 3});
        line.push_back({0, edge - up * 3});
        Color tone = layer ? shaded(color, 0.4f) : color;
        land.atFrame().fill(Path::polygon(line),
                            above ? Fill::down({shaded(tone, 0.3f), tone})
                                  : Fill::down({lighter(tone, 0.12f), shaded(tone, 0.3f)}));
    }
}

}  // namespace Scenery
