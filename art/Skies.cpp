/*
 * Paints sky, weather, light, water and shore onto a Land, out of bands of colour, glows and
 * scattered shapes. What is painted later covers what came before, so large and soft things go
 * down first and small bright ones over them. Places and sizes are drawn by land.chance within set
 * limits, and y grows downward.
 */
#include <cmath>

#include "art/Scenery.h"

namespace Scenery {

void sky(Land& land, std::vector<Color> colors)
{
    // colors runs from the top down and must hold at least one, as its last is read here. That has
    // to happen before std::move gives the list away.
    land.setAir(colors.back());
    // The last colour goes on below the sky. It starts at -3 while the sky ends at 0.5, so they
    // overlap and leave no gap.
    land.band(-3, land.bottom(), {colors.back()});
    land.band(land.top() - 1, 0.5f, std::move(colors));
}

void sun(const Land& land, Point at, float size, Color color)
{
    land.glow(at, size * 6, color, 0.7f);
    land.fill(Path::circle(at, size), lighter(color, 0.7f));
}

void stars(const Land& land, float down, int count)
{
    for (int i = 0; i < count; ++i) {
        Point at{land.chance(0, Land::Width), land.chance(land.top(), down)};
        // About 8 in 100 get size 7 and become stars; the others, at most 1.9, become dots. The
        // test against 6 tells the two apart.
        const float size = land.chance(0, 1) < 0.08f ? 7 : land.chance(0.6f, 1.9f);
        land.fill(size > 6 ? Path::star(at, size, 1.2f, 4) : Path::circle(at, size), White,
                  land.chance(0.4f, 1));
    }
}

void cloud(const Land& land, Point middle, float width, Color light, Color shade)
{
    // A flat foot and towers above it, the highest off the middle.
    const float peak = land.chance(-0.18f, 0.18f);
    // Nine circles rise towards peak. There high is 0.2, so at a width of 100 the circle sits 12.4
    // up with size 14.5; far out high stops at 0.03, which gives 1.9 and 6. As peak is already
    // drawn, both calls below get the same outline.
    auto puffs = [&](Point off, float size) {
        Path path = Path::ellipse(middle + off, width * size, width * 0.13f * size);
        for (int i = 0; i < 9; ++i) {
            float across = (float(i) - 4) / 9, high = std::max(0.2f - std::abs(across - peak) * 0.42f, 0.03f);
            path.add(Path::circle(middle + off + Point{across * width * size, -high * width * 0.62f * size},
                                  width * (0.045f + high * 0.5f) * size));
        }
        return path;
    };
    land.fill(puffs({}, 1), Fill::down({mix(light, shade, 0.4f), shade, clear(shade)}));
    // Slightly smaller and moved up and left, so a rim of shade stays visible at the lower right.
    land.fill(puffs({-width * 0.008f, -width * 0.012f}, 0.965f), Fill::down({light, light, clear(light)}));
}

void rays(const Land& land, Point from, Color color, float alpha)
{
    for (int i = 0; i < 5; ++i) {
        // The beams fan out to the right: the third slants by about 0.85, so with down at 500 its
        // foot lies 425 to the side.
        const float slant = 0.25f + 0.3f * float(i) + land.chance(-0.05f, 0.05f), wide = land.chance(14, 46),
                    down = land.chance(380, 620);
        Point foot = from + Point{slant * down, down};
        land.fill(Path::polygon({from + Point{float(i) * 16, 0}, from + Point{float(i) * 16 + 10, 0},
                                 foot + Point{wide * 2, 0}, foot - Point{wide, 0}}),
                  Fill::down({clear(color, 0.75f), clear(color, 0.35f), clear(color)}), alpha);
    }
}

void mist(const Land& land, float middle, float high, Color color, float alpha)
{
    // high counts to each side of middle, so the band is twice as tall.
    land.band(middle - high, middle + high,
              {clear(color), clear(color, 0.8f), color, clear(color, 0.8f), clear(color)}, alpha);
}

void water(const Land& land, float from, float to, Color far, Color near)
{
    land.band(from, to, {far, near});
    for (int i = 0; i < 46; ++i) {
        // part is nearness: at 0 a glint lies at from and measures 16 by 1, at 1 it lies at to and
        // measures 86 by 3.4.
        float part = land.chance(0, 1), wide = 16 + 70 * part;
        land.fill(Path::ellipse({land.chance(0, 640), from + part * (to - from)}, wide, 1 + 2.4f * part),
                  lighter(near, 0.7f), 0.6f);
    }
}

void beach(const Land& land, float from, Color sand, Color pools)
{
    // Foam, wet sand, dry sand.
    hills(land.at({}, 1), from, 9, White);
    // Covers the foam from 6 further down, so about that much of it shows; the dry sand then
    // leaves some 8 of this.
    hills(land.at({}, 1), from + 6, 8, shaded(sand, 0.2f));
    hills(land.at({}, 1), from + 14, 8, sand);
    ground(land, from + 24, sand, pools);
}

void sparks(const Land& land, int count, Color color)
{
    for (int i = 0; i < count; ++i) {
        const Point at{land.chance(0, Land::Width), land.chance(land.top(), land.bottom() * 0.7f)};
        land.glow(at, land.chance(6, 13), color, 0.7f);
        land.fill(Path::circle(at, land.chance(0.8f, 2)), lighter(color, 0.7f));
    }
}

}  // namespace Scenery
