/*
 * Draws roads, plank walks, stepping stones and rails that run from the horizon to the lower edge
 * and widen on the way. Course turns a place between 0 and 1 into a point and a half width; strip
 * joins such places into one long outline, and lay walks down them to set separate pieces. The
 * four functions in Scenery each build a Course and paint the lower layers and the far pieces
 * first, so that what is nearer covers them.
 */
#include <cmath>
#include <functional>

#include "art/Scenery.h"

namespace {

// A way's middle line and how wide it is, from 0 at the horizon to 1 at the lower edge.
struct Course {
    const Land& land;
    Scenery::Way way;

    Point middle(float part) const
    {
        // The bend is nothing at both ends, as the sine is 0 at 0 and the last factor is 0 at 1,
        // so the way meets from and to. 6.2 is nearly a full turn, which makes an S between them.
        return {way.from + (way.to - way.from) * part +
                    std::sin(part * 6.2f) * way.bend * (0.25f + part) * (1 - part),
                (land.bottom() + 4) * std::pow(part, 1.8f)};
    }
    float half(float part) const { return way.width * (0.04f + 0.96f * std::pow(part, 1.35f)) / 2; }
    // A line along it, so far aside in halves of its width, and so wide.
    Path strip(float aside, float part, float wider = 0, float rough = 0) const
    {
        std::vector<Point> left, right;
        for (int i = 0; i <= 50; ++i) {
            const float at = float(i) / 50, wide = half(at) * part + wider * (0.1f + std::pow(at, 1.8f) / 2) +
                                                   std::sin(at * 60) * rough * at;
            const Point line = middle(at) + Point{half(at) * aside, 0};
            left.push_back(line - Point{wide, 0});
            right.push_back(line + Point{wide, 0});
        }
        // The right edge is added backwards, so that the outline goes down one side and comes up
        // the other.
        left.insert(left.end(), right.rbegin(), right.rend());
        return Path::polygon(std::move(left));
    }
    // Things laid on it one after another, each so high and so far from the next in halves of the way's
    // width.
    void lay(float high, float gap, const std::function<void(Point, float half, float high)>& thing) const
    {
        for (float part = 0.04f; part < 1;) {
            const float size = std::max(land.down(half(part) * high), 2.0f),
                        next = size + land.down(half(part) * gap);
            thing(middle(part), half(part), size);
            // The step is added to y, not to part, because y goes with the power of 1.8; the
            // inverse power then gives the new part. A quarter of the full depth, for example, is
            // a part of about 0.46.
            const float y = middle(part).y + next;
            part = std::pow(y / (land.bottom() + 4), 1 / 1.8f);
        }
    }
};

// Lies flat, with its shadow on the ground.
void layFlat(const Land& land, const Path& path, Color color, float high)
{
    land.fill(path.moved({1, 0, 0, 1, high * 0.12f, high * 0.24f}), shaded(color, 0.7f), 0.4f);
    land.solid(path, color, 0, high * 0.12f);
}

}  // namespace

namespace Scenery {

void road(const Land& land, Way way, Color color)
{
    const Course course{land, way};
    land.fill(course.strip(0, 1, 10, 2).moved({1, 0, 0, 1, 2, 2}), shaded(color, 0.4f), 0.3f);
    land.fill(course.strip(0, 1, 0, 2),
              Fill::down({color, lighter(color, 0.2f), lighter(color, 0.15f), color, shaded(color, 0.2f),
                          shaded(color, 0.5f)}),
              0.9f);
}

void boardwalk(const Land& land, Way way, Color color)
{
    Course{land, way}.lay(0.3f, 0.05f, [&](Point at, float half, float high) {
        const float left = half * land.chance(0.88f, 1.06f), right = half * land.chance(0.88f, 1.06f),
                    tilt = high * land.chance(-0.12f, 0.12f);
        layFlat(land,
                Path::polygon({at + Point{-left, -tilt}, at + Point{right, tilt},
                               at + Point{right, high + tilt}, at + Point{-left, high - tilt}}),
                mix(color, shaded(color, 0.24f), land.chance(0, 1)), high);
    });
}

void steppingStones(const Land& land, Way way, Color color)
{
    float side = 1;
    Course{land, way}.lay(0.62f, 0.4f, [&](Point at, float half, float high) {
        // Turned before use, so the first stone lies to the left. At 0.24 aside and at most 0.66
        // across, a stone stays within 0.9 of the half width.
        side = -side;
        std::vector<Point> rim;
        for (int i = 0; i < 8; ++i) {
            const float turn = float(i) * 0.785f, far = land.chance(0.84f, 1);
            rim.push_back(at + Point{half * 0.24f * side + std::cos(turn) * half * 0.66f * far,
                                     std::sin(turn) * high * 0.5f * far});
        }
        layFlat(land, Path::blob(rim), color, high);
    });
}

void rails(const Land& land, Way way, Color wood, Color iron)
{
    const Course course{land, way};
    course.lay(0.2f, 0.36f, [&](Point at, float half, float high) {
        layFlat(land, Path::rect({at.x - half, at.y, 2 * half, high}), wood, high);
    });
    for (float side : {-0.62f, 0.62f}) {
        land.fill(course.strip(side + 0.05f, 0.07f, 1), shaded(iron, 0.7f), 0.7f);
        land.fill(course.strip(side, 0.05f, 1), lighter(iron, 0.2f));
    }
}

}  // namespace Scenery
