#include <cmath>
#include <tuple>

#include "art/Places.h"
#include "art/Scenery.h"

using namespace Palette;
using namespace Scenery;

namespace {

// Where the road and what it leads to stand: off the middle, so that the picture has a larger side.
constexpr float Goal = 372;

}  // namespace

// Between the worlds: a gate and islands without a ground.
void Places::dimension(Land& land)
{
    const float room = land.room();
    sky(land, {{24, 14, 66}, {72, 36, 136}, {196, 92, 190}});
    for (int i = 0; i < 7; ++i)
        land.glow({land.chance(0, 640), land.chance(land.top(), 0)}, land.chance(90, 240) * room,
                  i % 2 ? Color{110, 220, 255} : Pink, 0.45f);
    stars(land, 0, 130);
    for (auto [x, y, size] : {std::tuple{90.0f, -150.0f, 0.5f},
                              {560.0f, -190.0f, 0.6f},
                              {600.0f, -60.0f, 0.9f},
                              {170.0f, -50.0f, 0.7f}}) {
        const Land isle = land.at({x, y * room}, size * room, 0.25f);
        isle.solid(Path::blob({{-70, 0}, {-30, 34}, {-6, 80}, {14, 40}, {66, 4}, {0, -10}}), {112, 92, 168},
                   1.5f, 8);
        isle.solid(Path::blob({{-72, 0}, {-30, -12}, {40, -12}, {70, 2}, {0, 14}}), {150, 226, 214}, 0, 3);
        crystal(isle.at({-8, -4}), 60, {236, 130, 220});
    }
    ground(land, 6, {132, 104, 190}, {130, 190, 240});
    land.band(-8, 30, {clear(White), clear(White, 0.6f), clear(White)}, 0.7f);
    portal(land.at({Goal - 40, 12}, room), {120, 210, 255});
    sprinkle(land, 30, [](const Land& at) { at.fill(Path::star({}, 9, 3, 4), {226, 240, 255}, 0.7f); });
    nearRocks(land, {52, 30, 98}, false);
}

// Under the earth, where the gold lies.
void Places::cave(Land& land)
{
    const float room = land.room();
    sky(land, {{30, 26, 66}, {62, 52, 116}, {126, 112, 176}});
    land.glow({Goal - 60, -80 * room}, 260 * room, {255, 226, 150}, 0.7f);
    hills(land.at({}, 1, 0.5f), -60 * room, 90 * room, {70, 58, 120}, true);
    hills(land.at({}, 1, 0.25f), -14, 40 * room, {74, 60, 116}, true);
    for (auto [x, size] : {std::pair{250.0f, 120.0f}, {392.0f, 150.0f}, {320.0f, 236.0f}})
        crystal(land.at({x, 14}, 1, 0.05f), size * room, x == 320 ? Gold : Amber);
    nearRocks(land.at({}, 1, 0.2f), {66, 52, 104}, true);
    ground(land, 12, {128, 112, 160});
    rays(land, {60, land.top()}, {255, 240, 190}, 0.3f);
    rails(land.at({0, 10}), {Goal - 50, 440, 190, -110}, {120, 96, 118}, {168, 168, 198});
    sprinkle(land, 24, [](const Land& at) { rock(at, 26, 16, {120, 104, 150}); });
    crystal(land.at({52, 60}), 84 * room, {90, 200, 230});
    crystal(land.at({600, 48}), 60 * room, {90, 200, 230});
    nearRocks(land, {40, 30, 72}, false);
}

// A temple in the sea, by the light from above.
void Places::temple(Land& land)
{
    const float room = land.room();
    sky(land, {{16, 62, 118}, {34, 132, 168}, {140, 226, 214}});
    hills(land.at({}, 1, 0.55f), -50 * room, 60 * room, {34, 90, 130}, true);
    for (float x : {60.0f, 134.0f, 560.0f, 618.0f}) {
        const Land pillar = land.at({x, 8}, room, 0.42f);
        pillar.solid(Path::rect({-13, -land.chance(90, 210), 26, 220}), {150, 190, 206}, 1, 5);
    }
    Scenery::temple(land.at({Goal - 42, 14}, room), {196, 216, 214});
    ground(land, 14, {146, 206, 198}, {96, 176, 186});
    rays(land, {40, land.top()}, {220, 255, 244}, 0.3f);
    rays(land, {330, land.top()}, {220, 255, 244}, 0.24f);
    for (auto [x, size] : {std::pair{46.0f, 74.0f}, {84.0f, 46.0f}, {590.0f, 90.0f}})
        for (int i = 0; i < 4; ++i) {
            const float lean = float(i) - 1.5f;
            land.at({x, land.down(46)}, room)
                .solid(Path::stroke(
                           {{0, 0}, {lean * 9, -size * 0.5f}, {lean * 17, -size * (1 - 0.1f * float(i))}}, 9,
                           7, 5),
                       i % 2 ? Color{236, 120, 140} : Color{240, 160, 120}, 1.5f, 2);
        }
    for (int i = 0; i < 26; ++i) {
        Point at{land.chance(0, 640), land.chance(land.top(), land.bottom() * 0.7f)};
        const float size = land.chance(2, 6);
        land.fill(Path::circle(at, size),
                  Fill::around({clear(White, 0.1f), clear(White, 0.2f), clear(White, 0.8f)}));
    }
    nearLeaves(land, {14, 62, 92}, false);
}

// Old trees that let little light through.
void Places::forest(Land& land)
{
    const float room = land.room();
    sky(land, {{60, 140, 110}, {150, 214, 150}, {244, 255, 206}});
    for (int layer = 0; layer < 3; ++layer)
        for (int i = 0; i < 7 - layer; ++i) {
            const float wide = (16 + 12 * float(layer)) * room,
                        x = (float(i) + land.chance(0.1f, 0.7f)) * 640 / float(7 - layer);
            // The clearing stays open.
            if (std::abs(x - Goal) < 70 + 44 * float(layer)) continue;
            const Land trunk = land.at({x, 4 + 12 * float(layer)}, 1, 0.62f - 0.22f * float(layer));
            trunk.solid(Path::polygon({{-wide * 0.5f, land.top() - 30},
                                       {-wide * 0.42f, -60},
                                       {-wide * 0.9f, 4},
                                       {wide * 0.9f, 4},
                                       {wide * 0.45f, -60},
                                       {wide * 0.5f, land.top() - 30}}),
                        {84, 92, 72}, layer ? 1.5f : 0, wide * 0.2f);
        }
    hills(land.at({}, 1, 0.3f), -6, 12, {120, 180, 100});
    tree(land.at({Goal, 12}, 1, 0.1f), 250 * room, {150, 200, 84}, {120, 92, 66});
    ground(land, 14, {134, 184, 104});
    rays(land, {110, land.top()}, {255, 255, 210}, 0.4f);
    rays(land, {400, land.top()}, {255, 255, 210}, 0.3f);
    sprinkle(land, 80, [](const Land& at) { at.fill(Path::ellipse({}, 74, 20), {236, 255, 170}, 0.22f); });
    sprinkle(land, 50, [](const Land& at) { leaf(at, 11, {156, 164, 76}); });
    sprinkle(land, 26, [](const Land& at) { grass(at, 18, {86, 146, 76}); });
    sprinkle(land, 9, [](const Land& at) {
        at.solid(Path::rect({-4, -14, 8, 15}), Cream, 1.5f, 2);
        at.solid(Path::blob({{-14, -11}, {-9, -23}, {0, -27}, {9, -23}, {14, -11}, {0, -9}}), {226, 90, 74},
                 1.5f, 3);
    });
    nearLeaves(land, {24, 74, 58}, true);
    nearLeaves(land, {20, 66, 54}, false);
}

// Fog over black water, and somebody lives there.
void Places::swamp(Land& land)
{
    const float room = land.room();
    sky(land, {{96, 116, 122}, {156, 172, 158}, {222, 222, 188}});
    land.glow({150, -150 * room}, 90 * room, {255, 250, 220}, 0.8f);
    for (auto [x, high, air] : {std::tuple{40.0f, 190.0f, 0.6f},
                                {220.0f, 150.0f, 0.66f},
                                {520.0f, 214.0f, 0.56f},
                                {460.0f, 130.0f, 0.7f}})
        deadTree(land.at({x, 4}, 1, air), high * room, {74, 80, 74});
    mist(land, -20, 50, {230, 232, 206}, 0.7f);
    water(land, 0, 60, {176, 184, 150}, {120, 140, 116});
    hut(land.at({Goal - 40, 16}, room));
    mist(land, 18, 18, {230, 232, 206}, 0.6f);
    ground(land, 32, {152, 162, 112}, {168, 190, 178});
    boardwalk(land.at({0, 28}), {Goal + 34, 230, 150, 200}, {176, 146, 112});
    deadTree(land.at({600, 64}), 220 * room, {66, 66, 66});
    sprinkle(land, 34, [](const Land& at) { grass(at, 24, {112, 130, 74}); });
    nearLeaves(land, {44, 62, 58}, false);
}

// The vaults under the king's town.
void Places::sewer(Land& land)
{
    const float room = land.room();
    const Color stone{120, 132, 128};
    sky(land, {{44, 54, 66}, {70, 84, 92}, {96, 112, 112}});
    for (int row = 0; row * 22 < -land.top(); ++row)
        for (int i = 0; i < 12; ++i)
            land.solid(
                Path::rounded({(float(i) + (row % 2 ? 0.5f : 0)) * 53.33f + 2, -float(row) * 22 - 20, 49, 18},
                              3),
                mix({84, 98, 104}, {104, 112, 108}, land.chance(0, 1)), 0, 2);
    land.band(land.top(), -40, {{24, 26, 48, 210}, {24, 26, 48, 60}, {24, 26, 48, 0}});
    archway(land.at({Goal - 52, 10}, room), stone);
    for (float x : {90.0f, 560.0f}) {
        land.glow({x, -112 * room}, 130 * room, {255, 190, 90}, 0.8f);
        land.solid(Path::polygon(
                       {{x - 8, -96 * room}, {x + 8, -96 * room}, {x + 4, -74 * room}, {x - 4, -74 * room}}),
                   {90, 66, 60}, 2, 2);
        land.fill(Path::blob({{x - 8, -98 * room},
                              {x - 4, -114 * room},
                              {x + 1, -130 * room},
                              {x + 7, -112 * room},
                              {x + 8, -98 * room}}),
                  Fill::down({{255, 246, 170}, {255, 150, 50}}));
    }
    water(land, 8, land.shore(), {110, 170, 150}, {80, 136, 128});
    land.glow({Goal - 52, land.shore() / 2}, 60 * room, {255, 250, 180}, 0.6f);
    ground(land, land.shore(), {136, 148, 140}, {112, 150, 138});
    kerb(land, land.shore(), {150, 162, 154});
    nearGoods(land, {34, 40, 60});
}

// Night between the roots of the tree that carries the world.
void Places::worldTree(Land& land)
{
    const float room = land.room();
    sky(land, {{14, 40, 76}, {26, 92, 108}, {110, 190, 160}});
    stars(land, -60, 70);
    hills(land.at({}, 1, 0.5f), -36 * room, 40 * room, {30, 84, 96});
    for (float x : {30.0f, 110.0f, 560.0f, 620.0f})
        pine(land.at({x, 6}, 1, 0.4f), land.chance(90, 160) * room, {30, 96, 96});
    greatTree(land.at({Goal - 44, 14}, room), {52, 140, 110}, {116, 104, 96});
    ground(land, 16, {96, 160, 128}, {100, 152, 120});
    road(land.at({0, 16}), {Goal - 44, 390, 170, -200}, {166, 214, 166});
    sprinkle(land, 40, [](const Land& at) { grass(at, 17, {62, 128, 104}); });
    sparks(land, 44, {200, 255, 140});
    nearLeaves(land, {12, 50, 66}, false);
}

// Stars and clouds of light behind a whole screen.
void Places::space(Land& land)
{
    sky(land, {{14, 12, 44}, {48, 30, 96}, {112, 56, 140}});
    land.band(0, land.bottom(), {{112, 56, 140}, {30, 20, 74}});
    static constexpr Color clouds[] = {{226, 96, 190}, {96, 120, 255}, {120, 230, 240}};
    for (int i = 0; i < 12; ++i) {
        float part = float(i) / 11;
        land.glow(
            {40 + 560 * part + land.chance(-50, 50), land.bottom() + (land.top() - land.bottom()) * part},
            land.chance(120, 260), clouds[i % 3], 0.42f);
    }
    stars(land, land.bottom(), 240);
}
