/*
 * Paints fourteen outdoor scenes on a Land, each from back to front: the sky first, then far
 * things, the ground and what stands on it, and last a fringe of leaves, rocks or goods close to
 * the viewer. The horizon lies about y 0, with negative y above it. Except in dawn, heights and
 * sizes are multiplied by land.room(), so a picture keeps its composition when there is less room.
 * land.at gives a Land with its own origin and scale, and its third argument falls as things come
 * nearer. Places that belong together are derived from one value, often Goal.
 */
#include <cmath>
#include <tuple>

#include "art/Places.h"
#include "art/Scenery.h"

using namespace Palette;
using namespace Scenery;

namespace {

// Where the road and what it leads to stand: off the middle, so that the picture has a larger side.
constexpr float Goal = 372;

// Noon over farmland, with a windmill of such a size.
void farmland(Land& land, float mill)
{
    // Only heights and sizes follow room; the x places stay fixed. With a room of 0.5 the first
    // cloud moves from y -170 to -85 and shrinks from 330 to 165, but stays at x 130.
    const float room = land.room();
    sky(land, {{54, 146, 232}, {132, 204, 250}, {222, 244, 252}});
    cloud(land, {130, -170 * room}, 330 * room, White, {168, 206, 240});
    cloud(land, {520, -226 * room}, 260 * room, White, {168, 206, 240});
    cloud(land, {560, -60 * room}, 220 * room, White, {190, 220, 244});
    mountains(land.at({}, 1, 0.45f), 4, 130 * room, {104, 148, 200}, White);
    hills(land.at({}, 1, 0.3f), -16, 22, {122, 190, 120});
    // The first entry must be a pair of floats, as the braced entries after it take their type
    // from it.
    for (auto [x, size] :
         {std::pair{58.0f, 64.0f}, {96.0f, 84.0f}, {582.0f, 92.0f}, {540.0f, 60.0f}, {232.0f, 44.0f}})
        tree(land.at({x, 2}, 1, 0.2f), size * room, {92, 170, 84}, Wood);
    // This nearer rise comes after the trees, so that it can cover their feet, and before the mill
    // that stands on it.
    hills(land, 4, 9, {136, 204, 96});
    windmill(land.at({Goal, 10}, mill));
    ground(land, 18, {140, 206, 98});
    // The first number lies 4 beyond the mill's x, so the road still leads to the mill if Goal is
    // changed.
    road(land.at({0, 16}), {Goal + 4, 250, 190}, {238, 218, 160});
    tree(land.at({34, 46}), 190 * room, {74, 156, 74}, Wood);
    // The function is handed a Land for each spot and draws around that Land's own origin, so it
    // needs no position.
    sprinkle(land, 40, [](const Land& at) { grass(at, 16, {96, 168, 72}); });
    nearLeaves(land, {34, 92, 66}, false);
}

}  // namespace

void Places::field(Land& land)
{
    farmland(land, land.room());
}

void Places::farMill(Land& land)
{
    // Only the mill changes against field. At a room of 1 its scale is about 0.22 instead of 1,
    // and the rest of the farmland is painted with the same sizes.
    farmland(land, land.room() / 4.5f);
}

// A bright afternoon before the king's castle.
void Places::castle(Land& land)
{
    const float room = land.room();
    sky(land, {{70, 104, 206}, {150, 176, 240}, {255, 226, 200}});
    sun(land, {120, -196 * room}, 22 * room, {255, 244, 200});
    cloud(land, {540, -150 * room}, 360 * room, {255, 250, 244}, {190, 180, 226});
    cloud(land, {150, -96 * room}, 230 * room, {255, 250, 244}, {206, 190, 226});
    mountains(land.at({}, 1, 0.5f), 6, 150 * room, {120, 124, 190}, {255, 240, 240});
    hills(land.at({}, 1, 0.3f), -14, 26, {110, 160, 140});
    // The namespace has to be written out. Inside a member of Places the plain name finds
    // Places::castle first, whatever the using directive above offers.
    Scenery::castle(land.at({330, 2}, room), {232, 222, 226}, {70, 108, 206});
    for (auto [x, size] :
         {std::pair{96.0f, 76.0f}, {130.0f, 54.0f}, {520.0f, 60.0f}, {560.0f, 92.0f}, {598.0f, 70.0f}})
        pine(land.at({x, 16}, 1, 0.16f), size * room, {70, 134, 104});
    // Here room goes into the scale of the Land, so wide is passed as it stands. The pines above
    // do it the other way, with scale 1 and a multiplied size; doing both would apply room twice.
    for (auto [x, wide] : {std::pair{176.0f, 74.0f}, {232.0f, 50.0f}, {452.0f, 66.0f}})
        bush(land.at({x, 20}, room, 0.1f), wide, wide * 0.5f, {92, 158, 96});
    ground(land, 16, {212, 202, 182}, {138, 172, 112});
    rock(land.at({590, 60}), 70 * room, 44 * room, {150, 150, 164});
    sprinkle(land, 34, [](const Land& at) { grass(at, 14, {112, 164, 96}); });
    nearLeaves(land, {46, 66, 92}, false);
}

// The sun rises behind the castle, for those who set out.
void Places::dawn(Land& land)
{
    // Positions and sizes are plain numbers in this scene, not multiples of land.room(), so lines
    // copied from or to the other scenes need converting.
    sky(land, {{36, 66, 164}, {112, 134, 224}, {246, 176, 186}, {255, 232, 176}});
    const Point east{320, -150};
    land.glow(east, 420, {255, 236, 170}, 0.9f);
    // Eighteen rays of 0.349 radians, or 20 degrees, make one full turn. The even ones are
    // broader, 0.17 across against 0.1, and because their number is even the pattern also
    // alternates where the circle closes.
    for (int i = 0; i < 18; ++i) {
        const float angle = float(i) * 0.349f + 0.1f, wide = i % 2 ? 0.05f : 0.085f;
        auto at = [&](float turn) { return east + Point{std::cos(turn), std::sin(turn)} * 720; };
        // Each ray is a triangle with its point in the sun and its far corners 720 away. The fill
        // fades to nothing outwards, so the far edge does not show. Clouds and mountains come
        // later and cover the rays.
        land.fill(Path::polygon({east, at(angle - wide), at(angle + wide)}),
                  Fill::around({clear(White, 0.5f), clear({255, 244, 200}, 0.16f), clear(White)}), 0.7f);
    }
    cloud(land, {70, -330}, 330, {255, 226, 220}, {176, 150, 216});
    cloud(land, {600, -210}, 340, {255, 232, 214}, {206, 160, 206});
    cloud(land, {60, -96}, 300, {255, 240, 214}, {226, 176, 200});
    mountains(land.at({}, 1, 0.5f), 6, 150, {130, 126, 196}, {255, 236, 226});
    hills(land.at({}, 1, 0.34f), -10, 20, {110, 160, 130});
    Scenery::castle(land.at({320, 4}, 1.08f), {244, 230, 226}, {62, 106, 210});
    for (auto [x, size] : {std::pair{60.0f, 110.0f}, {104.0f, 76.0f}, {540.0f, 84.0f}, {586.0f, 124.0f}})
        pine(land.at({x, 18}, 1, 0.12f), size, {64, 130, 104});
    for (auto [x, wide] : {std::pair{168.0f, 90.0f}, {228.0f, 60.0f}, {470.0f, 84.0f}})
        bush(land.at({x, 20}, 1, 0.08f), wide, wide * 0.5f, {92, 158, 96});
    ground(land, 16, {146, 200, 116});
    road(land.at({0, 18}), {334, 320, 520, -60}, {246, 224, 176});
    sprinkle(land, 60, [](const Land& at) { grass(at, 16, {100, 166, 84}); });
    // This function captures land because it draws a chance from the scene itself: about half of
    // the flowers turn out Cream and half Pink. The gold heart goes on after the petals.
    sprinkle(land, 30, [&land](const Land& at) {
        at.fill(Path::star({}, 8, 4, 5), land.chance(0, 1) < 0.5f ? Cream : Pink);
        at.fill(Path::circle({}, 2), Gold);
    });
    nearLeaves(land, {30, 70, 84}, false);
}

// The last sun in the streets of a town.
void Places::town(Land& land)
{
    const float room = land.room();
    sky(land, {{104, 122, 196}, {244, 176, 150}, {255, 226, 164}});
    sun(land, {176, -70 * room}, 26 * room, {255, 220, 140});
    cloud(land, {470, -204 * room}, 300 * room, {255, 224, 196}, {206, 146, 170});
    // The back row shares one width of 84 and differs only in height. It is painted before the
    // clock tower, which therefore stands in front of the house at x 330.
    for (auto [x, high] :
         {std::pair{180.0f, 96.0f}, {250.0f, 120.0f}, {420.0f, 110.0f}, {480.0f, 134.0f}, {330.0f, 90.0f}})
        house(land.at({x, 8}, room, 0.5f), 84, high, {236, 190, 160}, {196, 110, 110});
    clockTower(land.at({Goal - 40, 12}, room, 0.06f));
    // The street opens towards us.
    struct House {
        // foot is a depth on the ground that goes through land.down before it is used; the other
        // numbers are in the house's own units and are scaled by room with its Land.
        float x, foot, wide, high;
        Color wall, roof;
    };
    // The entries are sorted by foot, from 12 to 48, because they are painted in this order and a
    // nearer house must cover a farther one. A new house belongs where its foot fits. The first
    // two, at x 222 and 452, leave the gap in which the clock tower shows at 332.
    static constexpr House houses[] = {{222, 12, 92, 134, {250, 224, 184}, {176, 86, 74}},
                                       {452, 14, 100, 146, {236, 208, 190}, {96, 112, 150}},
                                       {132, 26, 124, 182, {244, 206, 170}, {120, 104, 146}},
                                       {546, 30, 136, 196, {250, 226, 188}, {190, 92, 76}},
                                       {14, 48, 150, 230, {240, 214, 180}, {168, 80, 72}}};
    // The ground goes between the two rows: over the foot of the tower at y 12, but under the
    // houses of the street.
    ground(land, 10, {222, 190, 160});
    for (const House& at : houses)
        house(land.at({at.x, land.down(at.foot)}, room), at.wide, at.high, at.wall, at.roof);
    nearGoods(land, {84, 54, 84});
}

// A burning night over the land of the dead.
void Places::volcano(Land& land)
{
    const float room = land.room();
    sky(land, {{44, 16, 42}, {126, 34, 52}, {240, 110, 56}});
    // The clouds are 112 apart and, before room is applied, at least 240 wide, so neighbours
    // overlap in a closed ceiling while chance varies their heights between 130 and 280.
    for (int i = 0; i < 6; ++i)
        cloud(land, {float(i) * 112, (-130 - land.chance(0, 150)) * room}, land.chance(240, 380) * room,
              {150, 52, 62}, {70, 24, 50});
    mountains(land.at({}, 1, 0.35f), 8, 120 * room, {120, 44, 60}, Clear);
    Scenery::volcano(land.at({Goal - 30, 6}, room * 0.92f));
    // The fire is not far below.
    ground(land, 12, {150, 100, 108}, {220, 96, 60});
    for (auto [x, high] : {std::pair{60.0f, 118.0f}, {596.0f, 150.0f}})
        deadTree(land.at({x, 42}), high * room, {70, 40, 58});
    sprinkle(land, 26, [](const Land& at) { rock(at, 24, 14, {126, 84, 98}); });
    sparks(land, 40, {255, 160, 70});
    nearRocks(land, {56, 24, 48}, false);
}

// Morning in the harbour.
void Places::sea(Land& land)
{
    const float room = land.room();
    sky(land, {{64, 158, 236}, {150, 220, 250}, {255, 246, 224}});
    cloud(land, {300, -200 * room}, 320 * room, White, {176, 214, 240});
    cloud(land, {90, -70 * room}, 260 * room, White, {200, 226, 240});
    cloud(land, {380, -36 * room}, 230 * room, White, {200, 226, 240});
    // The water ends at land.shore(), where the ground and the kerb begin below. All three have to
    // use the same line, or a gap opens between sea and quay.
    water(land, 0, land.shore(), {96, 186, 224}, {54, 160, 204});
    // Ship and lighthouse stand at 0.4 and 0.5 of the way to the shore, so they stay in the water
    // wherever the shore lies.
    ship(land.at({190, land.shore() * 0.4f}, 0.62f * room, 0.12f), false);
    lighthouse(land.at({474, land.shore() * 0.5f}, room * 0.94f));
    // Only the height of a bird follows room; its wings keep their size. With a room of 0.5 the
    // first one has its middle at y -60 and its wing tips at -65 and -66.
    for (auto [x, y] : {std::pair{270.0f, -120.0f}, {310.0f, -146.0f}, {240.0f, -160.0f}})
        land.fill(Path::stroke({{x - 12, y * room - 5},
                                {x - 4, y * room - 8},
                                {x, y * room},
                                {x + 5, y * room - 8},
                                {x + 13, y * room - 6}},
                               1, 2.6f, 1),
                  {70, 90, 130});
    ground(land, land.shore(), {230, 186, 138}, {140, 96, 78});
    kerb(land, land.shore(), {196, 146, 108});
    nearQuay(land, {50, 70, 108});
}

// A ship that a storm has thrown ashore.
void Places::wreck(Land& land)
{
    const float room = land.room();
    sky(land, {{38, 46, 74}, {78, 94, 124}, {172, 190, 190}});
    for (int i = 0; i < 7; ++i)
        cloud(land, {float(i) * 100, (-150 - land.chance(0, 120)) * room}, land.chance(260, 400) * room,
              {104, 118, 146}, {52, 60, 92});
    land.glow({150, -190 * room}, 190 * room, {220, 226, 255}, 0.7f);
    // The first four corners go down to the tip at -30 and the last three climb back up. The steps
    // near -120 and -137 give the bolt its jag. It follows the clouds, so it flashes in front of
    // them.
    land.fill(Path::polygon({{150, -210 * room},
                             {122, -120 * room},
                             {140, -122 * room},
                             {112, -30 * room},
                             {164, -138 * room},
                             {146, -136 * room},
                             {172, -210 * room}}),
              {250, 250, 255});
    // The water is carried on to land.down(80), although the beach already starts at land.down(20)
    // and is painted over it, so no gap can show along the edge.
    water(land, 0, land.down(80), {120, 146, 160}, {66, 98, 122});
    rock(land.at({60, land.down(12)}, 1, 0.3f), 110 * room, 96 * room, {80, 86, 110});
    rock(land.at({116, land.down(10)}, 1, 0.3f), 60 * room, 44 * room, {80, 86, 110});
    beach(land, land.down(20), {186, 178, 166}, {132, 150, 168});
    // The shadow and the ship share this Land, so they move and scale together. The shadow has to
    // come first, as the ship lies on it.
    const Land hull = land.at({Goal, land.down(74)}, room * 1.12f);
    hull.fill(Path::ellipse({20, 4}, 300, 34), Fill::around({{30, 30, 60, 140}, {30, 30, 60, 0}}));
    ship(hull, true);
    sprinkle(land.at({0, land.down(90)}), 16, [](const Land& at) {
        at.solid(Path::stroke({{-22, 0}, {0, -5}, {24, 2}}, 4, 7, 4), {120, 96, 90}, 1, 2);
    });
    nearRocks(land, {34, 42, 66}, false);
}

// Where a dragon has come to die.
void Places::canyon(Land& land)
{
    const float room = land.room();
    sky(land, {{120, 76, 140}, {236, 130, 104}, {255, 214, 140}});
    sun(land, {420, -60 * room}, 46 * room, {255, 210, 120});
    cloud(land, {200, -214 * room}, 340 * room, {255, 190, 150}, {190, 104, 136});
    // Builds a cliff around the middle of its foot, so left is negative and -left is the right
    // edge. wide must be more than 36, or the two upper corners at left + 14 and -left - 22 would
    // cross.
    auto cliff = [&](float x, float wide, float high, float air) {
        const Land at = land.at({x, 10}, 1, air);
        float left = -wide / 2;
        at.solid(Path::polygon({{left - 16, 4},
                                {left, -high * 0.5f},
                                {left + 10, -high * 0.54f},
                                {left + 14, -high},
                                {-left - 22, -high * 1.04f},
                                {-left - 12, -high * 0.62f},
                                {-left, -high * 0.58f},
                                {-left + 20, 4}}),
                 {206, 106, 78}, 1.5f, 14);
        // The bands are laid out for the narrow upper part, as nothing clips them here. For a
        // width of 90 they run from x -31 to 25, inside the rock at all four heights.
        for (float y : {0.28f, 0.44f, 0.74f, 0.88f})
            at.fill(Path::rect({left + 14, -high * y, wide - 34, 5}), {150, 66, 70}, 0.4f);
    };
    // The cliffs go from far to near: the last argument falls from 0.6 to 0.1 while the heights
    // grow from 110 to 262, so a later cliff may overlap an earlier one.
    cliff(300, 90, 110 * room, 0.6f), cliff(500, 110, 150 * room, 0.5f), cliff(180, 130, 190 * room, 0.35f);
    cliff(590, 150, 236 * room, 0.14f), cliff(60, 130, 262 * room, 0.1f);
    ground(land, 10, {232, 172, 124});
    bones(land.at({350, land.down(44)}, room * 0.94f), {246, 228, 200});
    sprinkle(land, 26, [](const Land& at) { rock(at, 24, 13, {200, 130, 104}); });
    nearRocks(land, {92, 40, 66}, false);
}

// The sun goes down behind the long bridge.
void Places::sunset(Land& land)
{
    const float room = land.room();
    sky(land, {{92, 74, 160}, {226, 110, 140}, {255, 206, 130}});
    sun(land, {Goal - 40, -66 * room}, 62 * room, {255, 220, 130});
    cloud(land, {150, -190 * room}, 330 * room, {255, 170, 160}, {166, 92, 160});
    cloud(land, {540, -120 * room}, 280 * room, {255, 190, 160}, {190, 100, 150});
    mountains(land.at({}, 1, 0.4f), 4, 90 * room, {134, 86, 154}, Clear);
    water(land, 0, land.shore(), {255, 190, 140}, {150, 90, 150});
    // The glare on the water uses the x of the sun, Goal - 40, and must move with it. It lies over
    // the water and under the bridge, which is painted next.
    land.fill(Path::ellipse({Goal - 40, 34}, 150 * room, 60),
              Fill::around({{255, 240, 180, 220}, {255, 220, 150, 0}}));
    bridge(land.at({0, land.shore() / 2}, 1, 0.06f), 0, 640, {150, 96, 130});
    ground(land, land.shore(), {206, 150, 136});
    kerb(land, land.shore(), {190, 130, 130});
    tree(land.at({590, land.down(116)}), 240 * room, {214, 96, 84}, {110, 62, 70});
    // The fallen leaves have nearly the colour of the tree and begin at land.down(100), a little
    // behind its foot at 116.
    sprinkle(land.at({0, land.down(100)}), 50, [](const Land& at) { leaf(at, 13, {216, 92, 84}); });
    nearLeaves(land, {86, 40, 86}, false);
}

// A tea house under a full moon.
void Places::night(Land& land)
{
    const float room = land.room();
    sky(land, {{14, 18, 62}, {40, 52, 124}, {110, 116, 190}});
    stars(land, -40, 90);
    const Point moon{220, -176 * room};
    land.glow(moon, 230 * room, {200, 214, 255}, 0.6f);
    land.fill(Path::circle(moon, 62 * room), Fill::slanted({{255, 255, 236}, {236, 232, 214}}));
    // The spots are offsets from the moon's middle and shrink with it. The outermost, {-6, 26},
    // reaches about 38 from the middle with its radius of 11, well within the disc of 62.
    for (Point spot : {Point{-18, -14}, {20, 8}, {-6, 26}})
        land.fill(Path::circle(moon + spot * room, 11 * room), {214, 212, 206}, 0.6f);
    cloud(land, {90, -100 * room}, 260 * room, {120, 130, 200}, {70, 80, 156});
    hills(land.at({}, 1, 0.4f), -26 * room, 36 * room, {46, 58, 120});
    for (auto [x, size] : {std::pair{60.0f, 130.0f}, {110.0f, 96.0f}, {600.0f, 150.0f}, {556.0f, 90.0f}})
        pine(land.at({x, 8}, 1, 0.16f), size * room, {36, 66, 104});
    teaHouse(land.at({Goal, 12}, room));
    ground(land, 14, {112, 118, 170});
    // The first stone number is the x of the tea house, so the path keeps leading to its door when
    // Goal changes.
    steppingStones(land.at({0, 14}), {Goal, 220, 200, 170}, {150, 150, 200});
    sparks(land, 24, {255, 226, 130});
    nearLeaves(land, {24, 30, 78}, true);
    nearLeaves(land, {22, 28, 74}, false);
}

// The king's castle when a bell tolls that nobody has hung there: in the middle of the day it is night.
void Places::bell(Land& land)
{
    const float room = land.room();
    sky(land, {{26, 14, 70}, {84, 44, 142}, {214, 112, 178}});
    stars(land, -30, 70);
    const Point moon{330, -92 * room};
    land.glow(moon, 210 * room, {255, 206, 236}, 0.7f);
    land.fill(Path::circle(moon, 74 * room), Fill::slanted({{255, 246, 236}, {250, 206, 226}}));
    cloud(land, {560, -150 * room}, 300 * room, {150, 96, 186}, {84, 52, 140});
    cloud(land, {40, -60 * room}, 240 * room, {170, 106, 186}, {96, 60, 148});
    Scenery::castle(land.at({Goal + 150, 4}, room * 0.9f, 0.1f), {138, 112, 186}, {66, 50, 132});
    // From here on the name means this Land and hides the method itself. The origin hangs at the
    // moon's x, and as room is in the scale, the numbers below are plain. The bell spans -164 to
    // -58 times room, before a moon that spans -166 to -18.
    const Land bell = land.at({moon.x, -166 * room}, room);
    bell.fill(Path::stroke({{0, 4}, {2, -60}, {-3, -200}}, 3, 3, 3), {58, 34, 96});
    bell.solid(Path::ellipse({0, -2}, 22, 20), {222, 168, 92}, Line, 3);
    // The clapper comes before the bell, which hides its upper part: it reaches from y 103 to 129,
    // and the rim is at 108.
    bell.solid(Path::circle({5, 116}, 13), {150, 98, 78}, Line, 4);
    // The right side repeats the left with x negated and in reverse order, so a change to one
    // curve needs its mirror image in the other.
    bell.solid(Path()
                   .move({-12, 2})
                   .curve({-44, 10}, {-46, 58})
                   .curve({-48, 90}, {-68, 108})
                   .line({68, 108})
                   .curve({48, 90}, {46, 58})
                   .curve({44, 10}, {12, 2}),
               {232, 178, 96}, Line, 12);
    bell.fill(Path::rounded({-56, 84, 112, 7}, 3), {168, 108, 84}, 0.8f);
    hills(land, -6 * room, 12 * room, {104, 84, 160});
    ground(land, 14, {142, 126, 190});
    sprinkle(land, 40, [](const Land& at) { grass(at, 15, {102, 86, 164}); });
    sparks(land, 26, {255, 190, 240});
    nearRocks(land, {50, 34, 98}, false);
}

// A tower that goes on above the clouds.
void Places::tower(Land& land)
{
    const float room = land.room();
    sky(land, {{90, 96, 196}, {190, 160, 226}, {255, 220, 214}});
    cloud(land, {520, -226 * room}, 250 * room, {255, 236, 240}, {200, 170, 220});
    tallTower(land.at({Goal - 30, 14}, room), {214, 196, 222});
    // These clouds follow the tower and cut across it, which makes it seem to rise through them;
    // the single cloud before it stays behind.
    for (auto [x, y, wide] : {std::tuple{420.0f, -150.0f, 250.0f},
                              {250.0f, -70.0f, 230.0f},
                              {40.0f, -24.0f, 330.0f},
                              {560.0f, -18.0f, 380.0f}})
        cloud(land, {x, y * room}, wide * room, {255, 244, 246}, {210, 184, 226});
    ground(land, 10, {188, 196, 230}, {120, 140, 210});
    for (float x : {70.0f, 590.0f}) {
        const Land pillar = land.at({x, land.down(60)}, room);
        // The height comes from x, so the two pillars differ: the top is at y -63 for x 70 and at
        // -115 for x 590, before the Land scales it by room.
        pillar.solid(
            Path::polygon(
                {{-14, 0}, {-12, -x * 0.1f - 40}, {4, -x * 0.1f - 56}, {12, -x * 0.1f - 36}, {14, 0}}),
            {206, 190, 220}, Line, 5);
        pillar.solid(box(0, 40, -8, 4), {220, 206, 232}, Line, 3);
    }
    nearRocks(land, {70, 54, 124}, false);
}

// The same kind of tower by night. It leads into a line of stars that only stands there for some days.
void Places::starTower(Land& land)
{
    const float room = land.room();
    sky(land, {{16, 14, 62}, {54, 44, 132}, {168, 112, 190}, {255, 186, 170}});
    stars(land, -60 * room, 120);
    const Point middle{Goal - 30, -236 * room};
    land.glow(middle, 260 * room, {150, 190, 255}, 0.7f);
    // Eleven stars run from x 52 to 632 through the one in the middle, rising from -171 to -301
    // times room. For negative odd i the remainder is -1, which still counts as true, so large and
    // small stars alternate on both sides.
    for (int i = -5; i <= 5; ++i) {
        const Point star = middle + Point{58, -13 * room} * float(i);
        land.glow(star, 40 * room, {190, 220, 255}, 0.9f);
        land.fill(Path::star(star, (i % 2 ? 15.0f : 22.0f) * room, 3 * room, 4), White);
    }
    hills(land.at({}, 1, 0.35f), -20 * room, 30 * room, {74, 62, 140});
    // The tower has the same x as the middle star, Goal - 30, so that it points straight at the
    // line.
    tallTower(land.at({Goal - 30, 14}, room), {122, 118, 186});
    for (auto [x, y, wide] : {std::tuple{430.0f, -190.0f, 230.0f},
                              {240.0f, -96.0f, 240.0f},
                              {30.0f, -26.0f, 330.0f},
                              {570.0f, -20.0f, 380.0f}})
        cloud(land, {x, y * room}, wide * room, {150, 132, 206}, {90, 78, 160});
    ground(land, 10, {112, 100, 172});
    sprinkle(land, 34, [](const Land& at) { grass(at, 15, {74, 70, 146}); });
    sparks(land, 26, {150, 200, 255});
    nearRocks(land, {38, 30, 92}, false);
}
