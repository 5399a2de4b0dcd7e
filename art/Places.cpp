/*
 * Paints the landscape behind a picture and the leaves close to the viewer. A recipe's first kind
 * picks a drawing function and its usual ground from a table, and the ground is set on the Land
 * before that function runs. Randomness comes from seeds alone, so a recipe repeats its picture.
 */
#include "art/Places.h"

#include <map>
#include <stdexcept>

#include "art/Looks.h"
#include "art/Scenery.h"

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
        {"farMill", {Places::farMill, "meadow"}},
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
    // A recipe that names no place gets the field; an unknown name throws.
    auto place = places.find(recipe.kind(0, "field"));
    if (place == places.end()) throw std::runtime_error("no place " + recipe.kind());
    std::mt19937 random(uint32_t(recipe.number("seed", 3)));
    // The horizon is a share of the height: 0.55 of 400 is 220.
    Land land(canvas, recipe.number("horizon", 0.55f) * canvas.size().height, random,
              int(recipe.number("shift", 0)));
    // An option given but left empty still replaces the table's ground.
    land.setGround(recipe.option("ground", place->second.ground));
    place->second.draw(land);
    canvas.setWraps(false);
}

void Looks::near(Canvas& canvas, const Recipe& recipe)
{
    std::mt19937 random(7);
    Land land(canvas, 0, random);
    // The colour must stand before "above", since the first kind is read as its name.
    Scenery::nearLeaves(land, colorNamed(recipe.kind(0, "night")), recipe.is("above"));
    canvas.setWraps(false);
}
