#pragma once

#include <functional>

#include "art/Land.h"

// What landscapes are made of. A thing stands at its land's origin and is as high as told there.
namespace Scenery {

// One width for all outlines of the middle ground.
inline constexpr float Line = 2;
inline constexpr Color Lit{255, 226, 140};

// Sky and water
void sky(Land& land, std::vector<Color> colors);
void sun(const Land& land, Point at, float size, Color color);
void stars(const Land& land, float down, int count);
void cloud(const Land& land, Point middle, float width, Color light, Color shade);
void rays(const Land& land, Point from, Color color, float alpha);
void mist(const Land& land, float middle, float high, Color color, float alpha);
void water(const Land& land, float from, float to, Color far, Color near);
void beach(const Land& land, float from, Color sand, Color pools);
void sparks(const Land& land, int count, Color color);

// Nature
// Peaks of uneven height behind one another, as far down as a height.
void mountains(const Land& land, float foot, float height, Color color, Color snow);
// A soft or, the rougher the more, broken line of hills, down to the picture's end.
void hills(const Land& land, float height, float swing, Color color, bool rough = false);
// What the land's ground is made of, from a height on and lighter where fighters stand. The second colour
// shows between its stones or lies in its hollows.
void ground(const Land& land, float from, Color color, Color under = Clear);
void tree(const Land& land, float height, Color leaves, Color bark);
void bush(const Land& land, float width, float height, Color color);
void pine(const Land& land, float height, Color color);
void deadTree(const Land& land, float height, Color bark);
void rock(const Land& land, float width, float height, Color color);
void crystal(const Land& land, float height, Color color);
void grass(const Land& land, float height, Color color);
void leaf(const Land& land, float size, Color color);
// Small things on the ground, larger towards the front, none where the middle is.
void sprinkle(const Land& land, int count, const std::function<void(const Land&)>& thing);

// The edge of paved ground above water.
void kerb(const Land& land, float from, Color color);
// From a place at the horizon to one at the lower edge, where it is so wide, in bends.
struct Way {
    float from, to, width, bend = 120;
};
void road(const Land& land, Way way, Color color);
void boardwalk(const Land& land, Way way, Color color);
void steppingStones(const Land& land, Way way, Color color);
void rails(const Land& land, Way way, Color wood, Color iron);

// Dark shapes cut off by the frame
void nearLeaves(const Land& land, Color color, bool above);
void nearRocks(const Land& land, Color color, bool above);
void nearGoods(const Land& land, Color color);
void nearQuay(const Land& land, Color color);

// About a middle, from one height to another; and as high as told, round above.
Path box(float x, float width, float from, float to);
Path arch(float x, float width, float from, float height);
void flag(const Land& land, float x, float top, Color color);

// What makes a place, 300 high at most
void castle(const Land& land, Color wall, Color roof);
void house(const Land& land, float width, float height, Color wall, Color roof);
void clockTower(const Land& land);
void windmill(const Land& land);
void lighthouse(const Land& land);
void teaHouse(const Land& land);
void tallTower(const Land& land, Color wall);
void bridge(const Land& land, float from, float to, Color stone);
void ship(const Land& land, bool isWreck);
void temple(const Land& land, Color stone);
void hut(const Land& land);
void portal(const Land& land, Color light);
void bones(const Land& land, Color color);
void archway(const Land& land, Color stone);
void volcano(const Land& land);
void greatTree(const Land& land, Color leaves, Color bark);

}  // namespace Scenery
