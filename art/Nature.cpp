/*
 * Builds the natural things of a landscape from a few random numbers and layers of flat shapes.
 * Mountains and hills span the land, while the plants and stones stand on 0, 0 with their height
 * going into negative y. Within a thing, shadows or glows are drawn first, then the dark body,
 * then lighter patches over it. Sprinkle scatters such a thing by calling it with a land placed at
 * each chosen spot.
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>

#include "art/Scenery.h"

namespace {

constexpr float Round = 2 * std::numbers::pi_v<float>;

// The upper edge of something that goes on from the right side into the left one.
std::vector<Point> skyline(const Land& land, float height, float swing, bool rough)
{
    float parts[7], shifts[7];
    for (int i = 0; i < 7; ++i)
        parts[i] = land.chance(0.5f, 1) / std::pow(float(i + 1), rough ? 0.7f : 1.3f),
        shifts[i] = land.chance(0, Round);
    std::vector<Point> line;
    for (float x = 0; x <= Land::Width; x += rough ? 20 : 8) {
        float y = 0;
        for (int i = 0; i < 7; ++i)
            y += parts[i] * std::sin(Round * float(i + 1) * x / Land::Width + shifts[i]);
        line.push_back({x, height + swing * y * 0.5f});
    }
    return line;
}

// Closes a line that runs from left to right into an area, and must not be empty. The right corner
// comes before the left one, or the outline would cross itself.
Path below(std::vector<Point> line, float bottom)
{
    line.push_back({line.back().x, bottom + 2});
    line.push_back({line.front().x, bottom + 2});
    return Path::polygon(std::move(line));
}

// A heap of round leaves or vapour, thick in the middle.
Path heap(const Land& land, Point middle, float width, float height, int puffs)
{
    Path path = Path::ellipse(middle, width * 0.8f, height * 0.8f);
    for (int i = 0; i < puffs; ++i) {
        // Each puff stays in the first 0.6 of its own slice of the circle, so two never share a
        // place: with 13 puffs their directions are at least 11 degrees apart.
        float angle = Round * (float(i) + land.chance(0, 0.6f)) / float(puffs);
        Point at{std::cos(angle) * width * 0.36f, std::sin(angle) * height * 0.34f};
        path.add(Path::circle(middle + at, std::min(width, height) * land.chance(0.13f, 0.24f)));
    }
    return path;
}

}  // namespace

namespace Scenery {

// The first three peaks form the back row and the last three the front one. Back peaks reach at
// least 0.72 of the height and front ones at most 0.62, so the front never hides the tops behind
// it.
void mountains(const Land& land, float foot, float height, Color color, Color snow)
{
    const int count = 6;
    for (int i = 0; i < count; ++i) {
        // Every second one stands in front, between its neighbours.
        const bool isNear = i >= count / 2;
        const float high = height * (isNear ? land.chance(0.4f, 0.62f) : land.chance(0.72f, 1)),
                    wide = high * land.chance(0.8f, 1.15f);
        // Front peaks are moved by half a gap: number 4 stands at (1 + 0.5) / 3, the middle of the
        // width, give or take the random shift.
        const Point peak{(float(i % (count / 2)) + (isNear ? 0.5f : 0) + land.chance(-0.2f, 0.2f)) *
                             Land::Width / (count / 2),
                         foot - high};
        const Color tone = isNear ? shaded(color, 0.08f) : color;
        std::vector<Point> left, right, fold, rim;
        // Both flanks start at the peak and end on the foot without a random shift, as step % 6 is
        // 0 there. The fold swings about the middle: 0.117 of wide at step 1, -0.027 at step 2.
        for (int step = 0; step <= 6; ++step) {
            float down = float(step) / 6;
            left.push_back(
                peak + Point{-wide * down + (step % 6 ? land.chance(-0.05f, 0.05f) * wide : 0), high * down});
            right.push_back(
                peak + Point{wide * down + (step % 6 ? land.chance(-0.05f, 0.05f) * wide : 0), high * down});
            fold.push_back(
                peak +
                Point{wide * (0.1f * down + (step % 2 ? 0.1f : -0.06f) * (step ? 1.0f : 0.0f)), high * down});
        }
        std::vector<Point> body = left, shade = fold;
        // The right flank is added backwards, so that the outline goes down one side and up the
        // other. The shade takes the same flank and therefore fits the body's edge exactly.
        body.insert(body.end(), right.rbegin(), right.rend());
        shade.insert(shade.end(), right.rbegin(), right.rend());
        land.fill(Path::polygon(body), Fill::down({lighter(tone, 0.12f), tone, lighter(tone, 0.25f)}));
        land.fill(Path::polygon(shade),
                  Fill::down({shaded(tone, 0.26f), shaded(tone, 0.16f), clear(tone, 0.2f)}));
        // A clear snow colour means bare mountains.
        if (snow.a == 0) continue;
        // The cap reuses the flanks' own points, so snow doesn't stick out over the rock. It
        // reaches down a third of the left side and a sixth of the right.
        std::vector<Point> cap{left[0], left[1], left[2]};
        for (float at : {-0.2f, -0.1f, 0.04f, 0.16f, 0.27f})
            cap.push_back(peak + Point{at * wide, high * (0.26f + 0.14f * float(int(at * 100) % 2 == 0))});
        cap.push_back(right[1]);
        land.fill(Path::polygon(cap), Fill::across({snow, snow, shaded(snow, 0.2f), shaded(snow, 0.25f)}),
                  0.9f);
    }
}

// The height is where the line lies, counted downwards like the land's bottom, not how tall the
// hills are.
void hills(const Land& land, float height, float swing, Color color, bool rough)
{
    Path shape = below(skyline(land, height, swing, rough), land.bottom());
    land.fill(shape, Fill::down({lighter(color, 0.22f), color, color}));
}

void tree(const Land& land, float height, Color leaves, Color bark)
{
    const float wide = height * land.chance(0.7f, 0.9f), lean = height * land.chance(-0.05f, 0.05f);
    land.fill(Path::ellipse({height * 0.12f, 0}, wide * 0.9f, height * 0.08f),
              Fill::around({{30, 30, 80, 90}, {30, 30, 80, 0}}));
    land.solid(Path::stroke({{0, height * 0.02f}, {lean * 0.4f, -height * 0.3f}, {lean, -height * 0.62f}},
                            height * 0.15f, height * 0.08f, height * 0.05f, 0.4f),
               bark, 2, height * 0.03f);
    // The trunk ends at 0.62 of the height and the crown's middle is at 0.66, both moved by the
    // same lean, so the leaves cover its end.
    const Point crown{lean, -height * 0.66f};
    land.solid(heap(land, crown, wide, height * 0.66f, 13), shaded(leaves, 0.24f), 2, height * 0.03f);
    for (Point lump : {Point{0.2f, -0.02f}, {-0.2f, 0.04f}, {0.04f, -0.16f}, {-0.12f, -0.14f}})
        land.fill(heap(land, crown + Point{lump.x * wide, lump.y * height}, wide * 0.46f, height * 0.26f, 9),
                  Fill::slanted({lighter(leaves, 0.35f), leaves, clear(shaded(leaves, 0.24f), 0.1f)}));
}

void bush(const Land& land, float width, float height, Color color)
{
    const Point middle{0, -height * 0.46f};
    land.solid(heap(land, middle, width, height, 15), shaded(color, 0.26f), 1.5f, height * 0.05f);
    for (Point lump : {Point{0.24f, 0}, {-0.22f, 0.05f}, {0.02f, -0.16f}, {-0.14f, -0.14f}})
        land.fill(
            heap(land, middle + Point{lump.x * width, lump.y * height}, width * 0.44f, height * 0.44f, 9),
            Fill::slanted({lighter(color, 0.34f), color, clear(shaded(color, 0.26f), 0.1f)}));
}

void pine(const Land& land, float height, Color color)
{
    land.fill(Path::rect({-height * 0.025f, -height * 0.14f, height * 0.05f, height * 0.15f}),
              shaded(Palette::Wood, 0.4f));
    // Tiers go from the ground up, so each lies over the tip of the one below. The lowest has its
    // tip at 0.37 of the height while the next begins at 0.27. Their shades alternate to keep them
    // apart.
    for (int tier = 0; tier < 5; ++tier) {
        float y = -height * (0.1f + 0.17f * float(tier)), half = height * (0.25f - 0.042f * float(tier));
        std::vector<Point> skirt{{0, y - height * 0.27f}};
        // Nine points from right to left form the hem: odd ones are raised for a jagged edge, and
        // the outer ones lie higher than the middle.
        for (int i = 0; i <= 8; ++i)
            skirt.push_back({half * (1 - float(i) / 4), y + height * (i % 2 ? -0.03f : 0.015f) -
                                                            std::abs(float(i) - 4) * height * 0.006f});
        land.solid(Path::polygon(skirt), tier % 2 ? color : shaded(color, 0.08f), tier ? 0 : 1.5f,
                   height * 0.03f);
    }
}

void deadTree(const Land& land, float height, Color bark)
{
    Path wood = Path::stroke({{-height * 0.04f, height * 0.03f},
                              {height * 0.03f, -height * 0.4f},
                              {-height * 0.05f, -height * 0.72f},
                              {height * 0.04f, -height}},
                             height * 0.17f, height * 0.08f, 1, 0.3f);
    // Takes fractions of the height. The branches join the trunk's path, so the wood is drawn in
    // one piece, and the smaller ones start on or near the bend of a larger one.
    auto branch = [&](Point from, Point by, Point to, float wide) {
        wood.add(Path::stroke({from * height, by * height, to * height}, wide * height, wide * height * 0.8f,
                              1, 0.2f));
    };
    branch({0.02f, -0.42f}, {0.2f, -0.52f}, {0.3f, -0.74f}, 0.06f);
    branch({0.2f, -0.52f}, {0.3f, -0.55f}, {0.42f, -0.5f}, 0.03f);
    branch({-0.03f, -0.62f}, {-0.2f, -0.7f}, {-0.26f, -0.92f}, 0.05f);
    branch({-0.18f, -0.69f}, {-0.3f, -0.68f}, {-0.38f, -0.6f}, 0.03f);
    land.solid(wood, bark, 1.5f, height * 0.02f);
}

void rock(const Land& land, float width, float height, Color color)
{
    // Turns y around, so 1 is the top. Only the upper corners get the lean, and the body and both
    // facets share it, or they would come apart.
    auto at = [&](float x, float y) { return Point{x * width, -y * height}; };
    const float lean = land.chance(-0.12f, 0.12f);
    land.fill(Path::ellipse({width * 0.1f, 0}, width * 1.2f, height * 0.3f),
              Fill::around({{30, 24, 70, 110}, {30, 24, 70, 0}}));
    land.solid(Path::polygon({at(-0.5f, -0.02f), at(-0.42f, 0.5f), at(-0.14f + lean, 0.96f),
                              at(0.12f + lean, 1), at(0.4f, 0.56f), at(0.5f, 0), at(0.2f, -0.08f)}),
               color, 1.5f, height * 0.05f);
    land.fill(
        Path::polygon({at(0.12f + lean, 1), at(0.4f, 0.56f), at(0.5f, 0), at(0.2f, -0.06f), at(0.04f, 0.5f)}),
        shaded(color, 0.3f), 0.7f);
    land.fill(Path::polygon(
                  {at(-0.14f + lean, 0.95f), at(0.12f + lean, 0.98f), at(0.04f, 0.52f), at(-0.24f, 0.56f)}),
              lighter(color, 0.4f), 0.7f);
}

void crystal(const Land& land, float height, Color color)
{
    land.glow({0, -height * 0.4f}, height, lighter(color, 0.3f), 0.55f);
    // Drawn from the back to the front, with the tallest and nearly upright one last. A positive
    // turn leans right: 0.55 at size 0.7 puts the tip at 0.37 of the height across and 0.6 up.
    for (auto [turn, size] : {std::pair{-0.5f, 0.62f}, {0.55f, 0.7f}, {-0.2f, 0.82f}, {0.12f, 1.0f}}) {
        auto at = [&, turn = turn, size = size](float x, float y) {
            return Point{(x * std::cos(turn) + y * std::sin(turn)) * height * size,
                         (x * std::sin(turn) - y * std::cos(turn)) * height * size};
        };
        land.solid(Path::polygon({at(-0.1f, 0), at(-0.13f, 0.72f), at(0, 1), at(0.12f, 0.68f), at(0.1f, 0)}),
                   color, 1.5f, height * 0.02f);
        land.fill(
            Path::polygon({at(-0.1f, 0), at(-0.13f, 0.72f), at(0, 1), at(-0.02f, 0.66f), at(-0.02f, 0)}),
            lighter(color, 0.6f), 0.8f);
    }
}

void grass(const Land& land, float height, Color color)
{
    Path blades;
    for (int i = 0; i < 5; ++i) {
        // Blades spread from their foot: at a height of 10 the outermost starts at 2.6, passes 4.4
        // and ends at 8.4.
        float off = (float(i) - 2) * 0.22f;
        blades.add(Path::stroke({{off * height * 0.6f, 0},
                                 {off * height, -height * 0.5f},
                                 {off * height * 1.9f, -height * land.chance(0.7f, 1)}},
                                height * 0.12f, height * 0.11f, 0.3f));
    }
    land.fill(blades, Fill::down({lighter(color, 0.35f), color}));
}

void leaf(const Land& land, float size, Color color)
{
    const float turn = land.chance(-0.6f, 0.6f);
    // Half the rise makes the leaf look as if it lay flat on the ground.
    const Point tip{size * std::cos(turn), size * std::sin(turn) * 0.5f};
    const Path shape = Path::stroke({{-tip.x, -tip.y}, {tip.y * 0.3f, 0}, tip}, 1, size * 0.7f, 0.5f);
    land.fill(shape.moved({1, 0, 0, 1, size * 0.1f, size * 0.16f}), shaded(color, 0.6f), 0.4f);
    land.fill(shape, Fill::slanted({lighter(color, 0.3f), color}));
}

// Goes from the far end to the front, so nearer things cover farther ones. The square crowds them
// towards the back: near 0.25 gives 0.08 of the way down, up to 235 to either side and a size of
// 0.43; near 1 gives 0.96, 160 and 1.1. A count of 0 draws nothing.
void sprinkle(const Land& land, int count, const std::function<void(const Land&)>& thing)
{
    for (int i = 0; i < count; ++i) {
        const float near = (float(i) + land.chance(0, 1)) / float(count), aside = 310 - 150 * std::sqrt(near);
        thing(land.at({land.chance(-aside, aside), land.bottom() * (0.02f + 0.94f * near * near)},
                      0.2f + 0.9f * near));
    }
}

}  // namespace Scenery
