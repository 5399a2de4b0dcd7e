/*
 * Draws the buildings of a landscape from simple shapes, each standing at the origin of the land
 * it is given, except the bridge, which spans two x positions. Heights count upwards from the
 * ground, and box and arch turn them into picture coordinates, where up is negative; polygons
 * written out by hand carry the minus themselves. Small pieces such as turrets, windows and
 * battlements are shared between buildings. Painting goes from back to front, so walls and roofs
 * often reach behind what covers them later.
 */
#include <cmath>

#include "art/Scenery.h"

using namespace Palette;
using namespace Scenery;

namespace {

void window(const Land& land, float x, float y, float width, bool isLit = false)
{
    land.fill(arch(x, width, y, width * 1.8f), isLit ? Lit : Color{52, 48, 92});
}

void battlements(const Land& land, float x, float width, float top, Color wall)
{
    // One tooth for each full 11 of width, but at least two: the castle's wall of 190 gets 17, its
    // gate of 62 gets 5.
    const int teeth = std::max(int(width / 11), 2);
    Path path = box(x, width + 6, top, top + 5);
    for (int i = 0; i < teeth; ++i)
        path.add(box(x - width / 2 + (float(i) + 0.5f) * width / float(teeth), width / float(teeth) * 0.56f,
                     top + 4, top + 12));
    land.solid(path, lighter(wall, 0.1f), Line, 1.5f);
}

void turret(const Land& land, float x, float width, float from, float top, float roof, Color wall,
            Color tiles)
{
    land.solid(box(x, width, from, top), wall, Line, width * 0.2f);
    // Windows keep 30 from the foot and 24 from the top. A turret from 60 to 226 gets them at 90,
    // 124, 158 and 192; a short one may get none.
    for (float y = from + 30; y < top - 24; y += 34) window(land, x - width * 0.06f, y, width * 0.16f);
    // A roof of zero or less means a flat top with battlements, and the tiles go unused.
    if (roof <= 0) {
        battlements(land, x, width, top, wall);
        return;
    }
    land.solid(box(x, width + 8, top - 4, top + 3), lighter(wall, 0.2f), Line, 1.5f);
    // At 0.62 of its height a straight roof would still be 0.26 of the width to each side. Taking
    // 0.2 bends the slopes inwards and makes the tip slender.
    land.solid(Path::polygon({{x - width * 0.68f, -top - 2},
                              {x - width * 0.2f, -top - roof * 0.62f},
                              {x, -top - roof},
                              {x + width * 0.2f, -top - roof * 0.62f},
                              {x + width * 0.68f, -top - 2}}),
               tiles, Line, width * 0.2f);
}

Path triangle(Point a, Point b, Point c)
{
    return Path::polygon({a, b, c});
}

}  // namespace

namespace Scenery {

// x is the middle, from and to are heights with from the lower one: box(10, 62, 36, 118) is the
// rect at (-21, -118), 62 wide and 82 high.
Path box(float x, float width, float from, float to)
{
    return Path::rect({x - width / 2, -to, width, to - from});
}

// The height includes the round top, so it has to be at least half the width. For arch(10, 34, 38,
// 50) the straight part goes from 38 to 71, and a circle 34 across brings the top to 88.
Path arch(float x, float width, float from, float height)
{
    Path path = box(x, width, from, from + height - width / 2);
    path.add(Path::ellipse({x, -(from + height - width / 2)}, width, width));
    return path;
}

// top is where the pole starts, not where it ends; it rises another 30 from there. Callers pass
// the tip of a roof, such as 226 + 74 = 300 on the castle.
void flag(const Land& land, float x, float top, Color color)
{
    land.fill(box(x, 2, top, top + 30), Ink);
    land.solid(Path::blob({{x + 1, -top - 30},
                           {x + 16, -top - 25},
                           {x + 32, -top - 28},
                           {x + 26, -top - 21},
                           {x + 31, -top - 14},
                           {x + 14, -top - 13},
                           {x + 1, -top - 16}}),
               color, 1, 1);
}

void castle(const Land& land, Color wall, Color roof)
{
    // The rock it stands on.
    land.solid(
        Path::blob(
            {{-190, 16}, {-172, -22}, {-120, -44}, {0, -54}, {110, -48}, {170, -20}, {196, 16}, {0, 26}}),
        {126, 132, 120}, Line, 8);
    const Land far = land.at({}, 1, 0.22f);
    // The two back towers come first. Like the main tower they start at 60, behind the wall drawn
    // later from 40 to 108, so their feet never show.
    turret(far, -38, 34, 60, 196, 58, wall, roof);
    turret(far, 76, 30, 60, 168, 52, wall, roof);
    turret(land, 18, 50, 60, 226, 74, wall, roof);
    turret(land, -5, 20, 140, 200, 34, wall, roof);
    flag(land, 18, 300, Red);
    flag(far, -38, 254, Gold);
    land.solid(box(-4, 190, 40, 108), shaded(wall, 0.06f), Line, 6);
    battlements(land, -4, 190, 108, wall);
    turret(land, -112, 46, 24, 134, 50, wall, roof);
    // No roof height, so this one gets battlements.
    turret(land, 112, 44, 28, 124, 0, wall, roof);
    turret(land, -58, 26, 38, 122, 32, wall, roof);
    // The gate, with a ramp down to the road.
    land.solid(box(10, 62, 36, 118), lighter(wall, 0.08f), Line, 5);
    battlements(land, 10, 62, 118, wall);
    land.fill(arch(10, 34, 38, 50), Fill::down({{44, 32, 60}, {96, 66, 60}}));
    // The bars end at 84 to stay inside the arch: the outer edges are 11 from its middle, where
    // the opening is 71 + 13 high.
    for (float x : {0.0f, 10.0f, 20.0f}) land.fill(box(x, 2, 40, 84), Gold, 0.5f);
    // Starts above the sill of the gate, at 40, and widens on its way down past the ground line.
    land.solid(Path::polygon({{-8, -40}, {28, -40}, {40, 2}, {22, 22}, {-20, 22}, {-2, 0}}), {226, 204, 160},
               0, 2);
    land.fill(Path::polygon({{-18, -100}, {-6, -100}, {-6, -68}, {-12, -74}, {-18, -68}}), Red);
}

void house(const Land& land, float width, float height, Color wall, Color roof)
{
    // Walls take 0.56 of the height and the roof the rest.
    const float eaves = height * 0.56f, half = width / 2;
    land.solid(box(0, width * 0.9f, 0, eaves), wall, Line, width * 0.05f);
    // Beams.
    const Color beam = mix(Wood, Ink, 0.35f);
    land.fill(box(0, width * 0.9f, eaves * 0.5f, eaves * 0.5f + 5), beam);
    for (float x : {-0.42f, -0.14f, 0.14f, 0.42f}) land.fill(box(x * width, 5, 0, eaves), beam);
    // A slanting brace from the middle beam up to the eaves, on the left side only.
    land.fill(Path::polygon({{-half * 0.8f, -eaves * 0.5f},
                             {-half * 0.7f, -eaves * 0.5f},
                             {-half * 0.28f, -eaves},
                             {-half * 0.38f, -eaves}}),
              beam);
    for (float x : {-0.28f, 0.28f}) {
        land.fill(box(x * width, width * 0.15f, eaves * 0.62f, eaves * 0.9f), Lit);
        land.fill(box(x * width, 2, eaves * 0.62f, eaves * 0.9f), beam);
    }
    land.fill(arch(0, width * 0.2f, 0, eaves * 0.42f), shaded(Wood, 0.3f));
    // Before the roof, which hides the foot of the chimney and leaves its top standing out.
    land.solid(box(half * 0.5f, width * 0.1f, height * 0.7f, height * 1.02f), {150, 110, 100}, Line, 2);
    // Reaches a little below the eaves and past the walls, to 1.1 of the half width against their
    // 0.9, so the top of the wall is covered.
    land.solid(Path::polygon({{-half * 1.1f, -eaves * 0.94f},
                              {-half * 0.66f, -height},
                              {half * 0.66f, -height},
                              {half * 1.1f, -eaves * 0.94f}}),
               roof, Line, width * 0.04f);
    for (int row = 1; row < 4; ++row) {
        // Rows of tiles at a quarter, half and three quarters of the way down. The width follows
        // the slanting sides: halfway it is 0.88 of half, midway between 0.66 at the ridge and 1.1
        // at the eaves. For a height of 100 the rows lie at 89, 78 and 67.
        float part = float(row) / 4, wide = half * (0.68f + 0.4f * part),
              y = height - (height - eaves) * part;
        land.fill(box(0, wide * 2, y, y + 1.6f), shaded(roof, 0.5f), 0.6f);
    }
}

void clockTower(const Land& land)
{
    const Color wall{240, 214, 176}, roof{70, 110, 150};
    land.solid(box(0, 70, 0, 196), wall, Line, 12);
    land.fill(arch(0, 40, 0, 66), Fill::down({{80, 56, 70}, {255, 214, 140}}));
    for (float y : {78.0f, 132.0f, 192.0f}) land.solid(box(0, 80, y, y + 7), lighter(wall, 0.3f), Line, 2);
    for (float x : {-18.0f, 0.0f, 18.0f}) window(land, x, 92, 9, true);
    land.solid(Path::circle({0, -164}, 21), Cream, Line, 2);
    // The long hand points straight up and the short one down to the right, so the clock shows
    // about four.
    land.fill(Path::stroke({{0, -164}, {0, -179}}, 3, 3, 3), Ink);
    land.fill(Path::stroke({{0, -164}, {9, -158}}, 3, 3, 3), Ink);
    land.solid(Path::polygon({{-46, -198}, {-16, -236}, {0, -290}, {16, -236}, {46, -198}}), roof, Line, 12);
    // Starts 2 below the tip of the roof, so that pole and roof join.
    flag(land, 0, 288, Red);
}

void windmill(const Land& land)
{
    const Color wall{250, 236, 210};
    land.solid(Path::polygon({{-46, 4}, {-28, -158}, {28, -158}, {46, 4}}), wall, Line, 12);
    for (float y : {44.0f, 92.0f}) window(land, -4, y, 12, true);
    land.fill(arch(2, 24, 0, 38), shaded(Wood, 0.2f));
    land.solid(Path::blob({{-36, -154}, {-26, -186}, {0, -204}, {26, -186}, {36, -154}, {0, -150}}),
               {206, 92, 70}, Line, 8);
    const Point hub{-6, -172};
    for (int i = 0; i < 4; ++i) {
        // Quarter turns, with a slant of 0.42 so that the sails don't stand as an upright cross.
        const float angle = 0.42f + float(i) * 1.5708f;
        const Point way{std::cos(angle), std::sin(angle)}, aside{-way.y, way.x};
        // Coordinates of one sail: along runs out from the hub, off is square to it. For the first
        // sail at(100, 0) is about (85, -131).
        auto at = [&](float along, float off) { return hub + way * along + aside * off; };
        // The cloth lies on one side of the spar only, which makes the wheel look as if it turns.
        land.solid(Path::polygon({at(24, 3), at(24, 25), at(122, 27), at(122, 3)}), Cream, Line, 2);
        for (float along = 40; along < 120; along += 16)
            land.fill(Path::polygon({at(along, 3), at(along, 26), at(along + 2, 26), at(along + 2, 3)}), Wood,
                      0.6f);
        // Drawn over the sail, so it covers the cloth's inner edge; the hub then covers the inner
        // ends of the four spars.
        land.solid(Path::polygon({at(0, -3), at(0, 3), at(126, 3), at(126, -2)}), Wood, Line, 1);
    }
    land.solid(Path::circle(hub, 8), Wood, Line, 2);
}

void lighthouse(const Land& land)
{
    const Color white{250, 246, 240}, red{222, 76, 70};
    land.solid(
        Path::blob(
            {{-130, 14}, {-110, -24}, {-60, -46}, {10, -52}, {70, -34}, {120, -12}, {150, 14}, {0, 22}}),
        {132, 124, 128}, Line, 10);
    land.fill(Path::blob({{-92, -30}, {-58, -50}, {10, -57}, {66, -38}, {20, -40}, {-40, -36}}),
              {132, 184, 96});
    auto ring = [&](float from, float to, Color color) {
        // Half the tower's width at a height: 27 at 46, and 15.1 at 216. Both ends of a ring use
        // it, so neighbouring rings meet without a step.
        auto half = [](float y) { return 27 - (y - 46) * 0.07f; };
        land.solid(
            Path::polygon({{-half(from), -from}, {-half(to), -to}, {half(to), -to}, {half(from), -from}}),
            color, Line, 8);
    };
    // Five rings of 34 reach from 46 to 216, just into the gallery that starts at 214. White comes
    // first and last.
    for (int i = 0; i < 5; ++i) ring(46 + float(i) * 34, 80 + float(i) * 34, i % 2 ? red : white);
    land.solid(box(0, 48, 214, 222), {90, 90, 120}, Line, 2);
    land.solid(box(0, 28, 222, 246), Lit, Line, 2);
    land.solid(Path::polygon({{-22, -245}, {0, -272}, {22, -245}}), red, Line, 5);
    land.glow({0, -234}, 80, Lit, 0.8f);
    land.solid(box(46, 40, 44, 66), white, Line, 4);
    // The roof of the hut begins 2 below the top of its wall and sticks out 6 on either side.
    land.solid(triangle({20, -64}, {46, -86}, {72, -64}), red, Line, 4);
}

void teaHouse(const Land& land)
{
    const Color wood{128, 62, 58}, tiles{54, 70, 112};
    // y is the height of the rim, half the half width before the tips, and high how far the flat
    // top lies above y. The tips at 1.16 of half lie higher than the edge beneath them, which
    // turns them up.
    auto eaves = [&](float y, float half, float high) {
        land.solid(Path::blob({{-half * 1.16f, -y - 8},
                               {-half * 0.8f, -y - 6},
                               {-half * 0.5f, -y - high},
                               {half * 0.5f, -y - high},
                               {half * 0.8f, -y - 6},
                               {half * 1.16f, -y - 8},
                               {half * 0.8f, -y + 8},
                               {-half * 0.8f, -y + 8}}),
                   tiles, Line, 6);
    };
    land.solid(box(0, 210, -6, 12), {140, 130, 150}, Line, 3);
    auto storey = [&](float from, float wide, float high) {
        // The glow is painted before the wall, so it shows around the storey and not on it.
        land.glow({0, -from - high / 2}, wide * 0.8f, Lit, 0.5f);
        land.solid(box(0, wide, from, from + high), wood, Line, 4);
        const int panes = int(wide / 30);
        for (int i = 0; i < panes; ++i) {
            // Centres the row on zero: a storey of 170 has five panes, at -68, -34, 0, 34 and 68,
            // each 26 wide.
            const float x = (float(i) - float(panes - 1) / 2) * wide / float(panes);
            land.fill(box(x, wide / float(panes) - 8, from + 7, from + high - 9),
                      Fill::down({Lit, {255, 178, 92}}));
            land.fill(box(x, 2, from + 7, from + high - 9), wood),
                land.fill(box(x, wide / float(panes) - 8, from + high / 2, from + high / 2 + 2), wood);
        }
    };
    // From the bottom up. The first eaves cover the top of the lower storey, and the upper storey
    // then covers the top of those eaves, so the order has to stay.
    storey(12, 170, 62), eaves(78, 108, 34);
    storey(104, 112, 48), eaves(154, 80, 34);
    land.solid(Path::stroke({{0, -186}, {0, -214}}, 8, 5, 2), Gold, Line, 2);
    for (float x : {-112.0f, -76.0f, 76.0f, 112.0f}) {
        // The outer lanterns hang slightly lower than the inner ones. y is a picture coordinate,
        // so -y turns it back into a height for the cords.
        const float y = -54 + std::abs(x) * 0.02f;
        land.glow({x, y}, 42, {255, 120, 80}, 0.8f);
        land.fill(box(x, 1.5f, -y + 10, -y + 30), Ink);
        land.solid(Path::ellipse({x, y}, 18, 22), {240, 84, 64}, 1.5f, 3);
        land.fill(Path::ellipse({x - 2, y}, 7, 16), {255, 214, 130}, 0.9f);
    }
}

void tallTower(const Land& land, Color wall)
{
    // Round after round, each with a ramp that climbs to the right.
    for (int i = 0; i < 7; ++i) {
        // Each round is 54 high and loses 6 on each side on the way up; the next starts another
        // 2.5 farther in, which leaves a narrow ledge.
        const float from = float(i) * 54, low = 78 - float(i) * 8.5f, high = low - 6;
        land.solid(Path::polygon({{-low, -from}, {-high, -from - 54}, {high, -from - 54}, {low, -from}}),
                   i % 2 ? wall : shaded(wall, 0.07f), Line, 16);
        for (int at = 0; at < 4; ++at) {
            // Four windows, spaced by the width of the round and set a little left of centre.
            // Their height rises with x, to go along with the ramp.
            const float x = (float(at) - 1.6f) * low * 0.46f;
            land.fill(arch(x, low * 0.2f, from + 16 + x * 0.12f, 26),
                      i == 3 || at == 1 ? Lit : Color{78, 66, 128});
        }
        // Laid over the seam with the round below. It climbs from about 2 above the seam on the
        // left to 24 on the right.
        land.solid(Path::polygon({{-low - 8, -from - 2},
                                  {-low - 8, -from + 6},
                                  {low + 4, -from - 14},
                                  {high + 4, -from - 24}}),
                   lighter(wall, 0.3f), Line, 2);
    }
}

void bridge(const Land& land, float from, float to, Color stone)
{
    // As many arches as fit at 84 or more each, stretched to fill the span: 400 gives four of 100.
    // The span has to be at least 84, or there is no arch to divide by.
    const int arches = int((to - from) / 84);
    const float step = (to - from) / float(arches);
    // Deck, piers and the stone between them go into one path and are drawn as one wall.
    Path wall = Path::rect({from - 10, -64, to - from + 20, 12});
    for (int i = 0; i <= arches; ++i) {
        const float x = from + float(i) * step;
        wall.add(Path::polygon({{x - 10, -56}, {x + 10, -56}, {x + 13, 6}, {x - 13, 6}}));
        // There is one pier more than there are arches, so nothing follows the last pier.
        if (i == arches) break;
        // What is left above an arch.
        std::vector<Point> fillet{{x, -56}};
        for (int part = 0; part <= 12; ++part) {
            const float angle = 3.1416f * float(part) / 12;
            // Traces the arch from left to right: it starts at (x + 9, -14), reaches -48 in the
            // middle and ends 9 short of the next pier's centre. Piers are at least 10 wide to
            // each side, so stone and pier overlap and leave no crack.
            fillet.push_back({x + step / 2 - std::cos(angle) * (step / 2 - 9), -14 - std::sin(angle) * 34});
        }
        fillet.push_back({x + step, -56});
        wall.add(Path::polygon(fillet));
    }
    land.solid(wall, stone, Line, 4);
    land.solid(Path::rect({from - 12, -74, to - from + 24, 11}), lighter(stone, 0.16f), Line, 2);
    // The same step as the piers, which puts a lamp post above each of them.
    for (float x = from; x <= to; x += step) {
        land.solid(box(x, 9, 74, 94), stone, Line, 2);
        land.glow({x, -100}, 26, Lit, 0.9f);
        land.fill(Path::circle({x, -99}, 5), Lit);
    }
}

}  // namespace Scenery
