#pragma once

#include <string>

#include "art/Recipe.h"

// Draws one recipe's picture; each look of the recipe language is such a function.
using Look = void (*)(Canvas&, const Recipe&);

// Null when there is none.
Look lookNamed(const std::string& name);

// Draws a recipe and what its indented lines lay over it.
void draw(Canvas& canvas, const Recipe& recipe);

namespace Looks {

// Widgets
void button(Canvas&, const Recipe&);
void tile(Canvas&, const Recipe&);
void window(Canvas&, const Recipe&);
void ribbon(Canvas&, const Recipe&);
void caption(Canvas&, const Recipe&);
void digits(Canvas&, const Recipe&);
void bar(Canvas&, const Recipe&);
void plate(Canvas&, const Recipe&);
void badge(Canvas&, const Recipe&);
void fill(Canvas&, const Recipe&);
void stamp(Canvas&, const Recipe&);
void shade(Canvas&, const Recipe&);
void stand(Canvas&, const Recipe&);
void logo(Canvas&, const Recipe&);
void rule(Canvas&, const Recipe&);
void drum(Canvas&, const Recipe&);
void empty(Canvas&, const Recipe&);

void icon(Canvas&, const Recipe&);
void thing(Canvas&, const Recipe&);

// Thumbnails
void thumbBack(Canvas&, const Recipe&);
void thumbFrame(Canvas&, const Recipe&);
void mark(Canvas&, const Recipe&);
void glow(Canvas&, const Recipe&);
void hollow(Canvas&, const Recipe&);

// Characters
void part(Canvas&, const Recipe&);
void figure(Canvas&, const Recipe&);
void mood(Canvas&, const Recipe&);
void weapon(Canvas&, const Recipe&);
void weaponThumb(Canvas&, const Recipe&);
void slash(Canvas&, const Recipe&);
void monster(Canvas&, const Recipe&);
void beast(Canvas&, const Recipe&);
void breath(Canvas&, const Recipe&);

// Places and light
void scene(Canvas&, const Recipe&);
void near(Canvas&, const Recipe&);
void terrace(Canvas&, const Recipe&);
void library(Canvas&, const Recipe&);
void corner(Canvas&, const Recipe&);
void crest(Canvas&, const Recipe&);
void wall(Canvas&, const Recipe&);
void seal(Canvas&, const Recipe&);
void light(Canvas&, const Recipe&);
void laurel(Canvas&, const Recipe&);
void crystal(Canvas&, const Recipe&);
void shard(Canvas&, const Recipe&);
void pennant(Canvas&, const Recipe&);
void pillar(Canvas&, const Recipe&);

}  // namespace Looks

// What the looks share.
void drawCaption(Canvas& canvas, const std::string& text, Point middle, float height, float width,
                 Color color, Color outline = {70, 34, 20});
// Round corners and a rim of metal around a whole picture.
void drawFrame(Canvas& canvas, Color color);
void drawIcon(Canvas& canvas, const std::string& name, Rect place, Color tint = {0, 0, 0, 0});
