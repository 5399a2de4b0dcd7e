/*
 * Paints three kinds of full-canvas backdrop from a recipe: landscapes, patterned walls and magic
 * circles. A landscape takes its colours and its standing things from a fixed table and is laid
 * down back to front: sky, then stars or sun, then range after range with what stands on it, and
 * small ground detail last, so that nearer layers can cover farther ones. One generator, seeded
 * from the recipe, feeds all the scatter of a landscape; adding, dropping or reordering a draw
 * changes the rest of the picture. Walls and seals use no chance.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <random>

#include "art/Looks.h"
#include "art/Palette.h"

namespace {

using namespace Palette;

// Empty hills mean a place without ground: scene then paints coloured clouds, lets the small stars
// fill the full height and stops before the grass.
struct Place {
    std::vector<Color> sky;
    // From the farthest range to the ground.
    std::vector<Color> hills;
    // What stands on it.
    std::string things;
    // Picks stars instead of sun and clouds, which is why the cave and the volcano set it too.
    bool isNight = false;
};

// The table is built at the first call and shared read-only afterwards. The entry "field" has to
// stay, because scene falls back on it with at(), which throws when a key is missing.
const std::map<std::string, Place>& places()
{
    static const std::map<std::string, Place> places = {
        {"field",
         {{{92, 178, 240}, {196, 234, 250}, {255, 244, 214}},
          {{150, 200, 214}, {126, 196, 120}, {96, 172, 84}},
          "tree"}},
        {"forest",
         {{{74, 150, 150}, {170, 214, 170}}, {{92, 156, 128}, {58, 126, 92}, {46, 98, 66}}, "pine"}},
        {"castle",
         {{{84, 120, 206}, {240, 196, 196}, {255, 232, 190}},
          {{150, 156, 200}, {124, 158, 150}, {122, 166, 104}},
          "castle"}},
        {"town",
         {{{110, 186, 236}, {250, 240, 220}}, {{160, 196, 196}, {150, 190, 130}, {188, 160, 116}}, "house"}},
        {"desert",
         {{{250, 190, 110}, {255, 236, 180}}, {{232, 176, 120}, {226, 186, 116}, {206, 156, 86}}, "stone"}},
        {"snow",
         {{{120, 160, 214}, {226, 240, 252}}, {{170, 196, 226}, {206, 222, 242}, {240, 246, 254}}, "pine"}},
        {"sea",
         {{{70, 160, 232}, {214, 240, 250}}, {{84, 156, 206}, {58, 146, 196}, {240, 220, 170}}, "palm"}},
        {"cave",
         {{{34, 30, 58}, {74, 62, 104}}, {{58, 50, 86}, {74, 64, 98}, {92, 80, 112}}, "crystal", true}},
        {"volcano",
         {{{66, 26, 40}, {206, 72, 46}, {252, 170, 80}},
          {{112, 46, 50}, {84, 38, 44}, {62, 34, 40}},
          "stone",
          true}},
        {"tower",
         {{{58, 54, 122}, {166, 110, 176}, {250, 190, 170}},
          {{96, 86, 146}, {82, 76, 122}, {104, 98, 122}},
          "pillar"}},
        {"sunset",
         {{{116, 84, 160}, {244, 140, 130}, {255, 216, 150}},
          {{170, 110, 150}, {150, 96, 130}, {124, 80, 112}},
          "tree"}},
        {"night",
         {{{16, 20, 56}, {46, 54, 116}, {104, 92, 158}},
          {{44, 54, 104}, {34, 46, 84}, {28, 38, 66}},
          "pine",
          true}},
        {"space", {{{14, 12, 44}, {48, 30, 96}, {112, 56, 140}}, {}, "", true}},
    };
    return places;
}

void drawCloud(Canvas& canvas, Point at, float size)
{
    Mask cloud;
    // The puffs are united into one mask and painted once, so the half-clear white does not build
    // up where they overlap.
    for (Point puff : {Point{-0.7f, 0.1f}, {-0.3f, -0.15f}, {0.1f, -0.25f}, {0.45f, -0.05f}, {0.8f, 0.12f}})
        cloud = cloud | Mask(Path::ellipse(at + puff * size, size * 0.75f, size * 0.5f));
    // Gives the cloud its flat base: the rectangle starts one size above the middle and is 1.22
    // high, so it ends 0.22 below, while the lowest puff would reach 0.12 + 0.25 = 0.37.
    canvas.paint(cloud & Mask(Path::rect({at.x - 2 * size, at.y - size, 4 * size, size * 1.22f})),
                 Fill::down({{255, 255, 255, 235}, {255, 255, 255, 110}}));
}

// Draws one thing standing on foot, with its shape given in parts of size. The tone is the colour
// of the hill below and is mixed into many of the parts, so that a thing belongs to its range. A
// name without a branch, the empty one included, draws nothing.
void drawThing(Canvas& canvas, const std::string& thing, Point foot, float size, Color tone)
{
    // Turns y round: in the shapes below it counts upwards from the foot, on the canvas downwards.
    auto at = [&](float x, float y) { return foot + Point{x * size, -y * size}; };
    // Keeps outlines of small things visible: size 210 gives 4.2, but anything under 50 stays at
    // 1.
    float line = std::max(size * 0.02f, 1.0f);
    auto body = [&](const Path& path, Color color) {
        canvas.paint(path, {.fill = Fill::down({lighter(color, 0.3f), color, darker(color, 0.25f)}),
                            .outline = line,
                            .outlineFill = darker(color, 0.6f)});
    };
    if (thing == "tree") {
        body(Path::polygon({at(-0.06f, 0), at(0.06f, 0), at(0.04f, 0.4f), at(-0.04f, 0.4f)}), Wood);
        body(Path::blob({at(-0.3f, 0.4f), at(-0.34f, 0.66f), at(-0.12f, 0.94f), at(0.16f, 0.92f),
                         at(0.34f, 0.64f), at(0.26f, 0.38f)}),
             mix(Green, tone, 0.3f));
    } else if (thing == "pine") {
        // A rectangle is given by its upper left corner, so the corner is taken at the trunk's
        // top, 0.16 up, and the same height leads back down to the foot. The other rectangles here
        // work alike.
        body(Path::rect({at(-0.04f, 0.16f).x, at(0, 0.16f).y, size * 0.08f, size * 0.16f}), Wood);
        // Three tiers from the bottom up, each over the tip of the one before. Half the width is
        // 0.3 - y / 4, so 0.27, 0.205 and 0.145; the last tip is at 0.62 + 0.42 = 1.04 sizes.
        for (float y : {0.12f, 0.38f, 0.62f})
            body(Path::polygon({at(-0.3f + y * 0.25f, y), at(0.3f - y * 0.25f, y), at(0, y + 0.42f)}),
                 mix(tone, {40, 104, 84}, 0.6f));
    } else if (thing == "palm") {
        body(Path::stroke({at(0, 0), at(0.06f, 0.4f), at(0.02f, 0.8f)}, size * 0.08f, size * 0.07f,
                          size * 0.04f),
             Wood);
        // The middle of a leaf is at 0.96, above both its root at 0.8 and its tip, which makes it
        // rise and then droop.
        for (Point leaf : {Point{-0.4f, 0.7f}, {-0.3f, 0.95f}, {0.34f, 0.95f}, {0.44f, 0.7f}})
            body(Path::stroke({at(0.02f, 0.8f), at(leaf.x * 0.5f, 0.96f), at(leaf.x, leaf.y)}, size * 0.03f,
                              size * 0.1f, 1),
                 Green);
    } else if (thing == "house") {
        body(Path::rect({at(-0.25f, 0.36f).x, at(0, 0.36f).y, size * 0.5f, size * 0.36f}), Cream);
        // The eaves start at 0.34, a little below the wall's top at 0.36, so the roof covers the
        // seam.
        body(Path::polygon({at(-0.34f, 0.34f), at(0.34f, 0.34f), at(0, 0.7f)}), mix(Red, tone, 0.2f));
        canvas.paint(
            Path::rounded({at(-0.06f, 0.2f).x, at(0, 0.2f).y, size * 0.12f, size * 0.2f}, size * 0.05f),
            Wood);
    } else if (thing == "castle") {
        Color wall = mix(Silver, tone, 0.35f);
        // x is a tower's left edge. The middle tower comes last because it is the highest and
        // stands before the others.
        for (float x : {-0.42f, 0.28f, -0.09f}) {
            // Gives -0.42 a height of 0.5, 0.28 one of 0.56 and -0.09 one of 0.8. A changed
            // position must still fall into the right case.
            float high = x < -0.4f ? 0.5f : x > 0 ? 0.56f : 0.8f;
            body(Path::rect({at(x, high).x, at(0, high).y, size * 0.16f, size * high}), wall);
            body(Path::polygon({at(x - 0.03f, high), at(x + 0.19f, high), at(x + 0.08f, high + 0.26f)}),
                 mix(Blue, tone, 0.25f));
            canvas.paint(Path::rounded({at(x + 0.06f, high - 0.08f).x, at(0, high - 0.08f).y, size * 0.04f,
                                        size * 0.08f},
                                       size * 0.02f),
                         Night);
        }
        // Painted after the towers to hide their lower parts. It runs from -0.34 to 0.36, so the
        // outer towers still jut out at both ends.
        body(Path::rect({at(-0.34f, 0.34f).x, at(0, 0.34f).y, size * 0.7f, size * 0.34f}), wall);
        canvas.paint(
            Path::rounded({at(-0.08f, 0.2f).x, at(0, 0.2f).y, size * 0.16f, size * 0.26f}, size * 0.08f),
            Wood);
    } else if (thing == "pillar") {
        body(Path::rect({at(-0.08f, 0.8f).x, at(0, 0.8f).y, size * 0.16f, size * 0.8f}),
             mix(Silver, tone, 0.3f));
        // Base and capital. The upper slab reaches from 0.77 to 0.86 and covers the shaft's end at
        // 0.8.
        for (float y : {0.0f, 0.78f})
            body(Path::rounded({at(-0.14f, y + 0.08f).x, at(0, y + 0.08f).y, size * 0.28f, size * 0.09f}, 3),
                 mix(Silver, tone, 0.15f));
    } else if (thing == "crystal") {
        body(Path::polygon(
                 {at(-0.12f, 0), at(-0.16f, 0.4f), at(-0.04f, 0.7f), at(0.08f, 0.36f), at(0.06f, 0)}),
             mix(Aqua, tone, 0.15f));
        body(Path::polygon({at(0.02f, 0), at(0.1f, 0.28f), at(0.24f, 0.42f), at(0.22f, 0)}),
             mix(Purple, tone, 0.15f));
    } else if (thing == "stone") {
        body(Path::polygon(
                 {at(-0.3f, 0), at(-0.24f, 0.22f), at(-0.04f, 0.36f), at(0.2f, 0.24f), at(0.32f, 0)}),
             mix(Gray, tone, 0.6f));
    }
}

// A row of things at uneven distances, the farther ones first.
template <class Chance>
void drawRow(Canvas& canvas, const std::string& thing, float top, float width, float size, int count,
             Color tone, Chance& chance)
{
    // Each thing has a slot of its own and stays in the slot's middle half. Six things on a width
    // of 1200 have slots of 200, the first foot lies between 50 and 150, and neighbours are at
    // least 100 apart.
    std::vector<Point> feet;
    for (int i = 0; i < count; ++i)
        feet.push_back(
            {(float(i) + chance(0.25f, 0.75f)) * width / float(count), top + chance(0.14f, 0.5f) * size});
    // A smaller y is farther away, so sorting lets nearer things overlap those behind. Sizes are
    // drawn by chance only after this, in the sorted order.
    std::ranges::sort(feet, {}, &Point::y);
    for (Point foot : feet) {
        canvas.paint(Path::ellipse(foot, size * 0.6f, size * 0.12f), Ink, 0.2f);
        drawThing(canvas, thing, foot, size * chance(0.85f, 1.1f), tone);
    }
}

}  // namespace

// scene PLACE: a landscape. The horizon is where a fight or a menu leaves room for it.
void Looks::scene(Canvas& canvas, const Recipe& recipe)
{
    // Both a missing and an unknown place end up as the field.
    auto found = places().find(recipe.kind(0, "field"));
    const Place& place = found == places().end() ? places().at("field") : found->second;
    float width = canvas.size().width, height = canvas.size().height;
    // The recipe gives a part of the height: the default puts the horizon at 352 on a canvas 640
    // high.
    float horizon = recipe.number("horizon", 0.55f) * height;
    // The generator starts anew with each call, so one scene has no influence on the next.
    std::mt19937 random(uint32_t(recipe.number("seed", 3)));
    auto chance = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(random);
    };
    // Is 1 when the shorter side measures 640 and 0.5 at 320. Sizes multiplied by it keep their
    // proportion to the canvas.
    float unit = std::min(width, height) / 640;

    canvas.paint(Path::rect(canvas.place()), Fill::down(place.sky));
    if (place.hills.empty())
        for (int i = 0; i < 9; ++i) {
            static constexpr Color clouds[] = {{226, 96, 190}, {96, 120, 255}, {120, 230, 240}};
            Color cloud = clouds[i % 3];
            // The nine clouds climb in a diagonal, from 0.15 across and 0.9 down to 0.79 across
            // and 0.1 down. Only their width is left to chance.
            float wide = chance(260, 620) * unit, across = width * (0.15f + 0.08f * float(i)),
                  down = height * (0.9f - 0.1f * float(i));
            canvas.paint(Path::ellipse({across, down}, wide, wide * 0.6f),
                         Fill::around({clear(cloud, 0.3f), clear(cloud, 0.12f), clear(cloud)}));
        }
    if (place.isNight) {
        // Keeps the density of stars even, whatever the canvas: 1280 by 720 gets 184 of them.
        for (int i = 0; i < int(width * height / 5000); ++i) {
            Point at{chance(0, width), chance(0, place.hills.empty() ? height : horizon)};
            canvas.paint(Path::circle(at, chance(0.6f, 2.2f) * unit), White, chance(0.3f, 0.95f));
        }
        for (int i = 0; i < 5; ++i) {
            Point at{chance(0, width), chance(0, horizon)};
            canvas.paint(Path::star(at, 11 * unit, 1.8f * unit, 4), White, 0.85f);
        }
    } else {
        // The sun's place is fixed and takes no draw. The wide halo goes below the small disc.
        Point sun{width * 0.76f, horizon * 0.3f};
        canvas.paint(Path::circle(sun, 260 * unit), Fill::around({{255, 250, 214, 150}, {255, 250, 214, 0}}));
        canvas.paint(Path::circle(sun, 46 * unit), Fill::around({{255, 255, 240}, {255, 240, 190}}));
        for (int i = 0; i < 5; ++i)
            drawCloud(canvas, {chance(0, width), chance(horizon * 0.12f, horizon * 0.75f)},
                      chance(50, 110) * unit);
    }
    for (size_t range = 0; range < place.hills.size(); ++range) {
        float far = float(range) / float(place.hills.size());
        // Squaring moves the ranges closer together near the horizon. With three ranges, a height
        // of 640 and the horizon at 352, their tops lie at 352, 387 and 493.
        float top = horizon + (height - horizon) * far * far * 1.1f;
        float high = (range == 0 ? 90 : 34) * unit;
        // The right end goes on into the left one, so that a picture can follow itself.
        const int bends = range == 0 ? 10 : 5;
        std::vector<Point> line;
        for (int i = 0; i < bends; ++i)
            line.push_back({width * float(i) / float(bends), top + chance(-high, high * 0.4f)});
        line.push_back({width, line.front().y});
        Path path;
        // Starts, as it ends, 4 below the canvas, which keeps the closing edge out of sight.
        path.move({line.front().x, height + 4}).line(line.front());
        // Both control points lie halfway across, one at the height of each end. The line is
        // therefore level at every point and has no kink, not even where the picture follows
        // itself.
        for (size_t i = 1; i < line.size(); ++i)
            path.curve({(line[i - 1].x + line[i].x) / 2, line[i - 1].y},
                       {(line[i - 1].x + line[i].x) / 2, line[i].y}, line[i]);
        path.line({line.back().x, height + 4});
        Color hill = place.hills[range];
        Mask shape(path);
        canvas.paint(shape, Fill::down({lighter(hill, 0.28f), hill, darker(hill, 0.15f)}));
        if (place.things == "castle") {
            // One castle stands on the farthest range, and the next range covers its foot. Its
            // size is capped by top because the middle spire reaches 1.06 sizes up: 1.06 * 0.92 is
            // below 1, so the tip stays in the picture.
            if (range == 0)
                drawThing(canvas, "castle", {width * 0.36f, top + 30 * unit},
                          std::min(430 * unit, top * 0.92f), hill);
            if (range == 1) drawRow(canvas, "tree", top, width, 90 * unit, 6, hill, chance);
        } else if (range > 0) {
            // The farthest range stays bare. The next one gets seven small things and the front
            // one three of about double the size.
            drawRow(canvas, place.things, top, width, (range == 1 ? 104 : 210) * unit, range == 1 ? 7 : 3,
                    hill, chance);
        }
    }
    // Must come before the ground colour is read, since back() on an empty vector is undefined.
    if (place.hills.empty()) return;
    // Grass, and flowers or pebbles, larger towards the front.
    const Color ground = place.hills.back();
    for (int i = 0; i < int(width / (4 * unit)); ++i) {
        Point at{chance(0, width), chance(horizon + (height - horizon) * 0.3f, height)};
        // Grows from 0.3 of a unit at the highest spot to a whole one at the lower edge.
        float size = (at.y - horizon) / (height - horizon) * unit;
        // Five of six spots get a light and a dark blade from one root, the sixth a flower or a
        // pebble.
        if (i % 6) {
            canvas.paint(Path::stroke({at, at + Point{3, -14} * size}, 3 * size, 2.4f * size, 0.5f),
                         lighter(ground, 0.35f), 0.7f);
            canvas.paint(Path::stroke({at, at + Point{-5, -10} * size}, 3 * size, 2.4f * size, 0.5f),
                         darker(ground, 0.2f), 0.6f);
        } else if (place.things == "tree" || place.things == "house") {
            static constexpr Color petals[] = {{255, 244, 250}, {255, 210, 110}, {250, 160, 190}};
            canvas.paint(Path::star(at, 7 * size, 4 * size, 5), petals[i % 3]);
            canvas.paint(Path::circle(at, 2 * size), Amber);
        } else {
            canvas.paint(Path::ellipse(at, 16 * size, 8 * size),
                         Fill::down({lighter(ground, 0.4f), darker(ground, 0.3f)}), 0.8f);
        }
    }
}

// wall COLOUR: a quiet pattern behind a whole screen
void Looks::wall(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "wood"));
    canvas.paint(Path::rect(canvas.place()), Fill::down({lighter(color, 0.2f), color, darker(color, 0.3f)}));
    // The spacing of the grid. It has to be above zero, because both loops advance by it.
    float step = recipe.number("step", 80);
    Mask pattern;
    Path diamonds, flowers;
    // Runs a step past the right and lower edges, so that motifs cut by the frame are there as
    // well.
    for (float y = 0; y <= canvas.size().height + step; y += step)
        for (float x = 0; x <= canvas.size().width + step; x += step) {
            // Two grids, the second shifted by half a step both ways, so its flowers sit in the
            // middle between four diamonds.
            Point odd{x, y}, even{x + step / 2, y + step / 2};
            diamonds.add(Path::star(odd, step * 0.2f, step * 0.07f, 4));
            flowers.add(Path::star(even, step * 0.11f, step * 0.05f, 8));
        }
    canvas.paint(diamonds, lighter(color, 0.5f), 0.22f);
    canvas.paint(flowers, darker(color, 0.5f), 0.22f);
    // The first two of the three colours are clear, which leaves the darkening to the outer part.
    canvas.paint(Path::rect(canvas.place()),
                 Fill::around({clear(Ink), clear(Ink), clear(Ink, 0.5f)}, {0.5f, 0.45f}, 1.6f));
}

// seal COLOUR: a magic circle
void Looks::seal(Canvas& canvas, const Recipe& recipe)
{
    Color color = lighter(colorNamed(recipe.kind(0, "purple")), 0.3f);
    Point middle = canvas.place().middle();
    float radius = std::min(middle.x, middle.y) * 0.96f, line = std::max(radius * 0.014f, 1.0f);
    // A ring is a disc minus a smaller one. The first number is its outer edge as a part of the
    // radius; the second counts line widths and grows inwards.
    auto ring = [&](float at, float wide) {
        return Mask(Path::circle(middle, radius * at)) -
               Mask(Path::circle(middle, radius * at - wide * line));
    };
    Mask lines = ring(0.97f, 2) | ring(0.9f, 1) | ring(0.74f, 1.5f) | ring(0.36f, 1.2f);
    for (float turn : {0.0f, 60.0f}) {
        // With an inner radius of half the outer one, a star of three points has straight sides
        // and is a plain triangle. Its corners touch the ring at 0.74; the second, turned by 60
        // degrees, completes a star of six.
        Mask triangle(Path::star(middle, radius * 0.74f, radius * 0.37f, 3, turn));
        // Subtracting a shrunken copy leaves just the outline.
        lines = lines | (triangle - triangle.grown(-1.6f * line));
    }
    for (int i = 0; i < 12; ++i) {
        // A twelfth of a full turn in radians. The marks sit at 0.82, midway between the rings at
        // 0.74 and 0.9, with discs and small stars by turns.
        float angle = float(i) * 0.5235988f;
        Point at = middle + Point{std::cos(angle), std::sin(angle)} * (radius * 0.82f);
        lines = lines | Mask(i % 2 ? Path::star(at, radius * 0.06f, radius * 0.02f, 4, float(i) * 30)
                                   : Path::circle(at, radius * 0.035f));
    }
    lines = lines | Mask(Path::star(middle, radius * 0.3f, radius * 0.1f, 8));
    canvas.paint(Path::circle(middle, radius),
                 Fill::around({clear(color, 0.35f), clear(color, 0.12f), clear(color, 0.3f)}));
    // The blurred copy goes first and glows around the sharp lines painted over it.
    canvas.paint(lines.blurred(radius * 0.05f), color, 0.9f);
    canvas.paint(lines, lighter(color, 0.75f));
}
