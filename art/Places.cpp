#include "art/Places.h"

#include <cstdio>
#include <cstdlib>
#include <map>

#include "art/Looks.h"
#include "art/Scenery.h"

// scene PLACE [ground=NAMES] [horizon=0.55] [shift=0] [seed=3]: a landscape whose left and right side join,
// so that it may be shifted to the right by so many pixels. Places.h has them; the horizon is as far down as
// told. Each has a ground of its own; Grounds.cpp has others, which lie over one another when named with
// commas.
void Looks::scene(Canvas& canvas, const Recipe& recipe)
{
    struct Place {
        void (*draw)(Land&);
        const char* ground;
    };
    static const std::map<std::string, Place> places = {
        {"bell", {Places::bell, "slabs"}},
        {"canyon", {Places::canyon, "dunes,ripples"}},
        {"castle", {Places::castle, "slabs"}},
        {"cave", {Places::cave, "earth"}},
        {"dawn", {Places::dawn, "meadow"}},
        {"dimension", {Places::dimension, "honeycomb"}},
        {"field", {Places::field, "meadow"}},
        {"forest", {Places::forest, "meadow"}},
        {"night", {Places::night, "gravel,rings"}},
        {"sea", {Places::sea, "planks"}},
        {"sewer", {Places::sewer, "slabs,puddles"}},
        {"space", {Places::space, ""}},
        {"starTower", {Places::starTower, "bricks,mosaic"}},
        {"sunset", {Places::sunset, "bricks"}},
        {"swamp", {Places::swamp, "ripples,puddles,puddles"}},
        {"temple", {Places::temple, "bricks,mosaic"}},
        {"tower", {Places::tower, "ice"}},
        {"town", {Places::town, "cobbles"}},
        {"volcano", {Places::volcano, "basalt"}},
        {"worldTree", {Places::worldTree, "roots"}},
        {"wreck", {Places::wreck, "ripples,puddles"}},
    };
    auto place = places.find(recipe.kind(0, "field"));
    if (place == places.end()) {
        std::fprintf(stderr, "no place %s\n", recipe.kind().c_str());
        std::_Exit(1);
    }
    std::mt19937 random(uint32_t(recipe.number("seed", 3)));
    Land land(canvas, recipe.number("horizon", 0.55f) * canvas.size().height, random,
              int(recipe.number("shift", 0)));
    land.setGround(recipe.option("ground", place->second.ground));
    place->second.draw(land);
    canvas.setWraps(false);
}

// near COLOUR [above]: dark leaves in the lower corners, or the upper ones, over what stands behind them
void Looks::near(Canvas& canvas, const Recipe& recipe)
{
    std::mt19937 random(7);
    Land land(canvas, 0, random);
    Scenery::nearLeaves(land, colorNamed(recipe.kind(0, "night")), recipe.is("above"));
    canvas.setWraps(false);
}
