#include "art/Places.h"

#include <cstdio>
#include <cstdlib>
#include <map>

#include "art/Looks.h"
#include "art/Scenery.h"

// scene PLACE [horizon=0.55] [shift=0] [seed=3]: a landscape whose left and right side join, so that it may
// be shifted to the right by so many pixels. Places.h has them; the horizon is as far down as told.
void Looks::scene(Canvas& canvas, const Recipe& recipe)
{
    static const std::map<std::string, void (*)(Land&)> places = {
        {"bell", Places::bell},       {"canyon", Places::canyon},       {"castle", Places::castle},
        {"cave", Places::cave},       {"dawn", Places::dawn},           {"dimension", Places::dimension},
        {"field", Places::field},     {"forest", Places::forest},       {"night", Places::night},
        {"sea", Places::sea},         {"sewer", Places::sewer},         {"space", Places::space},
        {"sunset", Places::sunset},   {"starTower", Places::starTower}, {"swamp", Places::swamp},
        {"temple", Places::temple},   {"tower", Places::tower},         {"town", Places::town},
        {"volcano", Places::volcano}, {"worldTree", Places::worldTree}, {"wreck", Places::wreck},
    };
    auto place = places.find(recipe.kind(0, "field"));
    if (place == places.end()) {
        std::fprintf(stderr, "no place %s\n", recipe.kind().c_str());
        std::_Exit(1);
    }
    std::mt19937 random(uint32_t(recipe.number("seed", 3)));
    Land land(canvas, recipe.number("horizon", 0.55f) * canvas.size().height, random,
              int(recipe.number("shift", 0)));
    place->second(land);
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
