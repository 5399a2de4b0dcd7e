/*
 * Draws the large single things of a landscape, each with one function that gets a Land and paints
 * on it at once. Coordinates count from the Land's origin, where the thing stands, and heights are
 * negative, as y grows downwards. What is painted later covers what came before, so the order of
 * the calls goes from back to front and can't be changed freely. Figures that meet, such as a
 * column's foot and the step under it, are fixed numbers in separate calls and have to be changed
 * together.
 */
#include <cmath>

#include "art/Scenery.h"

namespace {

using namespace Palette;

Path triangle(Point a, Point b, Point c)
{
    return Path::polygon({a, b, c});
}

}  // namespace

namespace Scenery {

// Masts come first, then sails, then the hull, which hides the masts' feet at -30. A wreck keeps
// two masts, the middle one broken off at 128 instead of 216, and gets a torn sail and a hole.
void ship(const Land& land, bool isWreck)
{
    const Color hull = isWreck ? Color{112, 84, 78} : Color{164, 96, 58},
                sail = isWreck ? Color{176, 168, 160} : Cream;
    auto mast = [&](float x, float high) {
        land.solid(Path::polygon({{x - 3, -30}, {x - 2, -high}, {x + 2, -high}, {x + 3, -30}}),
                   shaded(hull, 0.2f), Line, 2);
    };
    // Here y is how high the lower edge hangs. The middle of that edge is drawn up by 0.12 of the
    // height, and the right side bulges to 0.56 of the width while the left is drawn in to 0.42,
    // so the sail looks filled from the left.
    auto sheet = [&](float x, float y, float wide, float high) {
        land.solid(Path::blob({{x - wide * 0.44f, -y - high},
                               {x + wide * 0.44f, -y - high},
                               {x + wide * 0.56f, -y - high * 0.5f},
                               {x + wide * 0.5f, -y},
                               {x, -y - high * 0.12f},
                               {x - wide * 0.5f, -y},
                               {x - wide * 0.42f, -y - high * 0.5f}}),
                   sail, Line, 7);
    };
    mast(-44, 178), mast(22, isWreck ? 128 : 216);
    if (!isWreck) {
        mast(82, 160);
        // Two sails to a mast, the upper one narrower. For a width of 76 the lower goes from 58 to
        // about 117 and the upper, 61 wide, from about 126 to 186, which leaves a gap and stays
        // below the mast's top at 216.
        for (auto [x, wide] : {std::pair{-44.0f, 56.0f}, {22.0f, 76.0f}, {82.0f, 46.0f}})
            for (int i = 0; i < 2; ++i)
                sheet(x, 58 + float(i) * wide * 0.9f, wide * (1 - 0.2f * float(i)), wide * 0.78f);
        flag(land, 22, 214, Red);
    } else {
        // What is left of a sail, and the ribs that show.
        land.solid(
            Path::polygon(
                {{-74, -160}, {-10, -152}, {-16, -112}, {-30, -126}, {-38, -84}, {-52, -118}, {-66, -98}}),
            sail, Line, 5);
        // The yard the rag hangs from; it crosses the mast at -44, which a wreck keeps at its full
        // height.
        land.solid(Path::stroke({{-80, -164}, {-6, -150}}, 4, 5, 3), shaded(hull, 0.2f), Line, 1);
    }
    land.solid(Path::polygon({{-112, -62},
                              {-84, -58},
                              {-78, -36},
                              {66, -34},
                              {78, -60},
                              {128, -68},
                              {112, -24},
                              {86, 6},
                              {-70, 8},
                              {-98, -20}}),
               hull, Line, 10);
    for (float y : {-24.0f, -10.0f})
        land.fill(Path::stroke({{-96, y - 2}, {0, y + 4}, {106, y - 4}}, 2, 2, 2), shaded(hull, 0.5f), 0.7f);
    // A whole ship ends with its golden rail; all that follows is for the wreck.
    if (!isWreck) {
        land.fill(Path::stroke({{-94, -34}, {0, -28}, {110, -36}}, 4, 5, 4), Gold);
        return;
    }
    // The hole is a plain dark fill without a lit edge, so it looks cut into the hull. It has to
    // come after the hull and before the ribs that cross it.
    land.fill(Path::polygon({{-12, -30}, {18, -34}, {44, -26}, {40, -2}, {22, 8}, {-4, 4}, {-18, -12}}),
              {40, 30, 52});
    for (float x : {-2.0f, 12.0f, 27.0f})
        land.solid(Path::stroke({{x, -36}, {x + 4, -16}, {x, 8}}, 4, 5, 4), hull, 1, 1);
}

// Built from the back: steps, the dark wall, the lit door, then the columns before them, and last
// the beam and the gable, which rest on the columns.
void temple(const Land& land, Color stone)
{
    // Each step is 16 narrower than the one below, from 260 to 212. They are 10 high but only 9
    // apart, so no gap shows between them; the top one ends at 29, just over the columns' feet at
    // 28.
    for (int step = 0; step < 4; ++step)
        land.solid(box(0, 260 - float(step) * 16, float(step) * 9 - 8, float(step) * 9 + 2),
                   lighter(stone, 0.08f * float(step)), Line, 2);
    land.fill(box(0, 186, 28, 158), Fill::down({shaded(stone, 0.62f), shaded(stone, 0.45f)}));
    land.glow({0, -76}, 74, {150, 250, 255}, 0.9f);
    land.fill(arch(0, 40, 28, 92), Fill::down({{220, 255, 255}, {120, 226, 246}}));
    // The columns narrow from 22 at the foot to 18 at the top. The blocks at 26 and 150 cover both
    // ends, and the upper one ends at 158, where the beam begins.
    for (float x : {-94.0f, -58.0f, 58.0f, 94.0f}) {
        land.solid(Path::polygon({{x - 11, -28}, {x - 9, -152}, {x + 9, -152}, {x + 11, -28}}), stone, Line,
                   5);
        for (float off : {-4.0f, 1.0f}) land.fill(box(x + off, 1.5f, 34, 148), shaded(stone, 0.4f), 0.5f);
        for (float y : {26.0f, 150.0f}) land.solid(box(x, 28, y, y + 8), lighter(stone, 0.2f), Line, 2);
    }
    land.solid(box(0, 232, 158, 176), stone, Line, 3);
    // The gable is 252 wide over a beam of 232, so it juts out by 10 on either side. The darker
    // triangle within it makes the field look sunken.
    land.solid(triangle({-126, -176}, {0, -232}, {126, -176}), lighter(stone, 0.1f), Line, 6);
    land.fill(triangle({-92, -181}, {0, -220}, {92, -181}), shaded(stone, 0.25f));
    land.solid(Path::star({0, -194}, 14, 6, 8), {150, 236, 246}, 1, 1);
}

void hut(const Land& land)
{
    const Color wood{124, 98, 78}, thatch{150, 132, 74};
    // The lean moves only the foot: the outer posts spread by 8, the inner ones stand in a little.
    // Their tops at -66 vanish behind the floor drawn next.
    for (auto [x, lean] : {std::pair{-44.0f, -8.0f}, {-14.0f, 4.0f}, {20.0f, -3.0f}, {48.0f, 8.0f}})
        land.solid(Path::stroke({{x + lean, 14}, {x, -66}}, 7, 7, 6), shaded(wood, 0.3f), Line, 2);
    land.solid(Path::polygon({{-72, -60}, {-70, -70}, {74, -66}, {74, -56}}), wood, Line, 3);
    land.solid(Path::polygon({{-54, -68}, {-46, -136}, {44, -130}, {54, -66}}), wood, Line, 8);
    for (float x : {-34.0f, -16.0f, 32.0f}) land.fill(box(x, 2, 70, 130), shaded(wood, 0.5f), 0.6f);
    // The glow goes under the pane, and the two dark bars go over it to make four panes of one.
    land.glow({8, -100}, 60, Lit, 0.75f);
    land.solid(box(8, 26, 86, 114), Lit, Line, 0);
    land.fill(box(8, 3, 86, 114), Ink), land.fill(box(8, 26, 99, 102), Ink);
    // The roof comes after the walls, because its lower edge, from -114 to -128, has to hide their
    // top at -130 to -136.
    land.solid(Path::blob({{-82, -118},
                           {-44, -168},
                           {-8, -214},
                           {10, -208},
                           {46, -156},
                           {80, -114},
                           {40, -126},
                           {0, -120},
                           {-40, -128}}),
               thatch, Line, 12);
    // The straw starts at 0.4 of its x near the ridge, so the lines fan out downwards: the one at
    // -40 begins at -16.
    for (float x : {-40.0f, -18.0f, 8.0f, 34.0f})
        land.fill(Path::stroke({{x * 0.4f, -186}, {x, -134}}, 1, 2.5f, 1), shaded(thatch, 0.5f), 0.7f);
    land.solid(Path::stroke({{58, -56}, {66, 14}}, 3, 3, 3), wood, 1, 1);
    land.solid(Path::stroke({{74, -56}, {82, 12}}, 3, 3, 3), wood, 1, 1);
    // Five rungs, from -46 to 6. They move right by 0.12 for each unit down, which nearly follows
    // the lean of the rails, 8 in 70.
    for (float y = -46; y < 10; y += 13) land.fill(Path::rect({60 - y * -0.12f, y, 17, 3}), wood);
}

void portal(const Land& land, Color light)
{
    const Color stone{104, 88, 158};
    land.glow({0, -128}, 210, light, 0.8f);
    Path ring = Path::circle({0, -128}, 96);
    land.fill(ring, Fill::around({White, lighter(light, 0.6f), light, shaded(light, 0.5f)}));
    // Five arms a fifth of a turn apart (1.2566 is 72 degrees). Each has five points going out
    // from 14 to 86, turned by 0.42 more at each step, so the arm winds and still ends within the
    // disc of 96.
    for (int i = 0; i < 5; ++i) {
        float angle = float(i) * 1.2566f;
        std::vector<Point> arm;
        for (int step = 0; step < 5; ++step) {
            float out = 14 + float(step) * 18, turn = angle + float(step) * 0.42f;
            arm.push_back(Point{std::cos(turn) * out, -128 + std::sin(turn) * out});
        }
        land.fill(Path::stroke(arm, 1, 9, 1), White, 0.55f);
    }
    // Blocks of a broken ring.
    for (int i = 0; i < 13; ++i) {
        // Blocks are 0.39 wide and start every 0.44, which leaves a narrow joint. Thirteen of them
        // go from 1.95 to 7.62, short of a full turn; the space left is at the bottom, where the
        // slab drawn last stands. Blocks 9 and 10 have slipped outwards.
        const float from = 1.95f + float(i) * 0.44f, to = from + 0.39f, off = i == 9 ? 16 : i == 10 ? 7 : 0;
        auto at = [&](float angle, float out) {
            return Point{std::cos(angle) * (out + off), -128 + std::sin(angle) * (out + off)};
        };
        // The inner edge at 92 lies over the rim of the disc at 96, so no gap opens between light
        // and stone, save where a block has slipped.
        land.solid(
            Path::polygon({at(from, 92), at(from, 122), at((from + to) / 2, 126), at(to, 122), at(to, 92)}),
            i % 3 ? stone : lighter(stone, 0.15f), Line, 5);
        // The gem uses at() too, so it moves out with its block.
        land.fill(Path::star(at((from + to) / 2, 108), 5, 2, 4), lighter(light, 0.6f));
    }
    land.solid(Path::polygon({{-74, 8}, {-56, -26}, {56, -26}, {74, 8}}), stone, Line, 5);
}

void bones(const Land& land, Color color)
{
    const Color dark = shaded(color, 0.2f);
    // The far ribs, the spine, the near ribs, and the skull that looks out of the picture.
    auto rib = [&](float x, float high, float bend, Color tone) {
        land.solid(
            Path::stroke(
                {{x, -high}, {x + bend, -high * 0.7f}, {x + bend * 0.9f, -high * 0.3f}, {x + bend * 0.2f, 6}},
                10, 12, 3, 0.3f),
            tone, Line, 4);
    };
    // The far ribs bend to the right and are darker, the near ones bend to the left; between them
    // they make the cage. Both rows get 16 lower with each rib towards the tail.
    for (int i = 0; i < 5; ++i)
        rib(-42 + float(i) * 42, 150 - float(i) * 16, 42 - float(i) * 2, shaded(dark, 0.2f));
    land.solid(Path::stroke({{-116, -112}, {-60, -160}, {10, -158}, {100, -104}, {190, -20}, {226, 6}}, 12,
                            22, 3, 0.3f),
               color, Line, 6);
    for (int i = 0; i < 8; ++i) {
        float part = float(i) / 8;
        // A rough curve of its own for the spikes, not taken from the spine's points: it is
        // highest at a part of 0.15 and falls ever faster towards the tail. Whoever moves the
        // spine has to fit these numbers again.
        Point at{-66 + part * 216, -166 + std::abs(part - 0.15f) * 80 + part * part * 60};
        // The tip sinks towards the base as part grows, so the spikes get smaller: 32 high at
        // first, about 20 at the last.
        land.solid(triangle(at + Point{-10, 8}, at + Point{4, -24 + part * 14}, at + Point{11, 8}), color,
                   Line, 3);
    }
    for (int i = 0; i < 5; ++i) rib(-56 + float(i) * 42, 152 - float(i) * 16, -34 + float(i) * 3, color);
    land.solid(Path::blob({{-92, -128},
                           {-126, -148},
                           {-166, -128},
                           {-222, -92},
                           {-230, -74},
                           {-190, -70},
                           {-150, -72},
                           {-112, -78}}),
               color, Line, 10);
    land.solid(Path::blob({{-106, -84}, {-150, -62}, {-212, -54}, {-204, -44}, {-140, -42}, {-100, -62}}),
               dark, Line, 6);
    // Five teeth, from -214 to -154. They come after skull and jaw, so that their roots lie over
    // the one and their tips over the other.
    for (float x = -214; x < -140; x += 15)
        land.solid(triangle({x, -74}, {x + 10, -74}, {x + 4, -58}), Cream, 1, 1);
    land.solid(Path::stroke({{-116, -138}, {-92, -164}, {-56, -178}}, 16, 12, 1, 0.2f), color, Line, 4);
    land.fill(Path::blob({{-152, -112}, {-138, -122}, {-126, -110}, {-140, -100}}), {54, 26, 50});
}

void archway(const Land& land, Color stone)
{
    // A vault, ring after ring into the dark, with light at its end.
    for (int i = 0; i < 5; ++i) {
        // The sizes are 1, 0.83, 0.66, 0.49 and 0.32. Each ring has to fit into the opening before
        // it: the second is 249 wide in an opening of 256.
        const float size = 1 - float(i) * 0.17f;
        Path ring = arch(0, 300 * size, -6, 262 * size);
        land.solid(ring, shaded(stone, 0.06f + 0.12f * float(i)), i ? 0 : Line, 8);
        for (int block = 0; block < 15; ++block) {
            // Every other ring is turned by half a block, so the joints don't line up from ring to
            // ring.
            float angle = 3.1416f * (float(block) + 0.5f * float(i % 2)) / 14;
            auto at = [&](float out) {
                return Point{-std::cos(angle) * out * size,
                             6 - (262 * size - 150 * size) - std::sin(angle) * out * size};
            };
            land.fill(Path::stroke({at(128), at(149)}, 2, 2, 2), shaded(stone, 0.6f), 0.5f);
        }
        // Covers the inside of the ring and leaves a rim of stone. It gets darker with each ring,
        // which makes the depth.
        land.fill(arch(0, 256 * size, -6, 238 * size), shaded(stone, 0.3f + 0.1f * float(i)));
    }
    // At 88 wide it covers the last opening, which is about 82.
    land.fill(arch(0, 88, -6, 92), Fill::down({{255, 244, 200}, {186, 226, 190}}));
    land.glow({0, -46}, 130, {255, 240, 180}, 0.75f);
}

void volcano(const Land& land)
{
    const Color rock{96, 54, 66}, fire{255, 150, 50};
    // Painted before the mountain, so that it shows only behind the summit and the slopes.
    land.glow({0, -190}, 210, fire, 0.9f);
    land.solid(Path::blob({{-290, 20},
                           {-190, -40},
                           {-110, -120},
                           {-52, -196},
                           {0, -186},
                           {50, -200},
                           {104, -128},
                           {196, -44},
                           {300, 20},
                           {0, 60}}),
               rock, 0, 5);
    // The slope on the right lies in shadow, as the light comes from the upper left.
    land.fill(
        Path::polygon({{26, -190}, {50, -198}, {104, -128}, {196, -44}, {280, 20}, {110, 24}, {70, -60}}),
        shaded(rock, 0.4f), 0.7f);
    land.fill(Path::ellipse({0, -190}, 100, 18), Fill::down({{255, 240, 170}, fire}));
    // A stream is drawn twice: a blurred band about twice as wide for the heat on the rock, then
    // the bright core. Its way begins at the crater's height, so that it seems to spill over the
    // rim.
    auto lava = [&](std::vector<Point> way, float wide) {
        land.soft(Path::stroke(way, wide, wide * 2, wide * 2.4f), 14, fire, 0.6f);
        land.fill(Path::stroke(way, wide * 0.5f, wide, wide * 1.3f, 0.8f),
                  Fill::down({{255, 246, 180}, {255, 190, 80}, {248, 110, 44}}));
    };
    lava({{-8, -190}, {-30, -134}, {6, -92}, {-14, -46}, {14, 6}}, 17);
    lava({{22, -188}, {62, -130}, {76, -76}, {118, -30}}, 9);
    lava({{-34, -188}, {-78, -120}, {-92, -74}}, 7);
    for (int i = 0; i < 5; ++i) {
        // Smoke rises from -216 to -336, drifts right by 72 and swells from 80 to 188; each cloud
        // fades to nothing at its edge, so they run into one another.
        float up = float(i) * 30;
        land.fill(Path::ellipse({10 + up * 0.6f, -216 - up}, 80 + up * 0.9f, 54 + up * 0.4f),
                  Fill::around({{110, 60, 76, 190}, {110, 60, 76, 130}, {110, 60, 76, 0}}));
    }
}

// Two dark roots lie behind the trunk and two lighter ones before it, with the light from the
// hollow between. The leaves come last and hide the flat top of the trunk at -320.
void greatTree(const Land& land, Color leaves, Color bark)
{
    const Color dark = shaded(bark, 0.3f);
    auto root = [&](std::vector<Point> way, float wide, Color tone) {
        land.solid(Path::stroke(way, wide, wide * 0.72f, 2, 0.1f), tone, Line, 8);
    };
    root({{-50, -170}, {-120, -110}, {-150, -30}, {-230, 16}}, 54, dark);
    root({{50, -170}, {124, -120}, {160, -40}, {246, 12}}, 56, dark);
    land.solid(Path::polygon({{-74, -320},
                              {-70, -200},
                              {-92, -110},
                              {-78, -40},
                              {-96, 12},
                              {-30, 20},
                              {-26, -40},
                              {0, -74},
                              {28, -40},
                              {30, 20},
                              {100, 14},
                              {82, -46},
                              {96, -116},
                              {70, -200},
                              {78, -320}}),
               bark, Line, 16);
    for (auto [x, bend] : {std::pair{-46.0f, -16.0f}, {-16.0f, 6.0f}, {20.0f, -6.0f}, {50.0f, 14.0f}})
        land.fill(Path::stroke({{x, -310}, {x + bend, -200}, {x * 1.1f, -100}}, 2, 6, 1), dark, 0.7f);
    // Light from within, where the roots part.
    land.glow({0, -20}, 120, {190, 255, 190}, 0.85f);
    // Fits the notch in the trunk's outline, whose peak is at -74; this one ends at -66, so a rim
    // of bark is left around it.
    land.fill(Path::blob({{-26, 14}, {-20, -34}, {0, -66}, {22, -34}, {27, 14}}),
              Fill::down({White, {196, 255, 196}, {130, 226, 170}}));
    root({{-60, -130}, {-112, -60}, {-90, -10}, {-150, 26}}, 30, bark);
    root({{62, -130}, {106, -70}, {110, -10}, {176, 28}}, 32, bark);
    // Clumps 192 wide stand some 85 to 90 apart and so overlap into one crown. The outer, lower
    // ones come first and the middle one lies on top.
    for (Point at : {Point{-176, -250}, {170, -262}, {-90, -306}, {84, -316}, {0, -330}}) {
        land.fill(Path::blob({at + Point{-96, 10}, at + Point{-50, -50}, at + Point{30, -56},
                              at + Point{96, 0}, at + Point{50, 40}, at + Point{-40, 44}}),
                  Fill::slanted({lighter(leaves, 0.25f), leaves, shaded(leaves, 0.4f)}));
    }
}

}  // namespace Scenery
