#pragma once

#include <string>

#include "art/Recipe.h"

// Draws one recipe's picture; each look of the recipe language is such a function.
using Look = void (*)(Canvas&, const Recipe&);

// Null when there is none.
Look lookNamed(const std::string& name);

// Draws a recipe and what its indented lines lay over it. Throws what is wrong with them, as each look does.
void draw(Canvas& canvas, const Recipe& recipe);

namespace Looks {

// Widgets

// button COLOUR [icon=NAME] "caption"
void button(Canvas&, const Recipe&);
// tile COLOUR icon=NAME "caption": a square button with a picture above its caption
void tile(Canvas&, const Recipe&);
// window KIND COLOUR: a picture whose middle is stretched. Kinds: flat, shadow, frame, gem, wood, paper.
void window(Canvas&, const Recipe&);
// ribbon COLOUR "caption": a band with folded tails
void ribbon(Canvas&, const Recipe&);
// caption COLOUR [icon=NAME] "text": a text alone, as high as the picture allows
void caption(Canvas&, const Recipe&);
// digits COLOUR ["characters"]: cells of equal width, 0 to 9 unless told
void digits(Canvas&, const Recipe&);
// bar KIND COLOUR: a gauge's filling or its groove. Kinds: fill, groove, thumb.
void bar(Canvas&, const Recipe&);
// plate COLOUR ["caption"] [icon=NAME]: a band across the picture, for bars and bottom frames
void plate(Canvas&, const Recipe&);
// badge COLOUR ["text"]: a round mark, or a small tag with a word
void badge(Canvas&, const Recipe&);
// fill COLOUR [fade]: one colour all over, or less and less of it from the top down
void fill(Canvas&, const Recipe&);
// stamp COLOUR "text": pressed on paper, a little askew
void stamp(Canvas&, const Recipe&);
// shade: the shadow of something that stands
void shade(Canvas&, const Recipe&);
// stand COLOUR: a round step under someone's feet
void stand(Canvas&, const Recipe&);
// logo COLOUR "NAME|its other name": letters of metal before a winged sword, the other name on a ribbon
void logo(Canvas&, const Recipe&);
// rule COLOUR: a line that parts texts, thin at its ends, with a jewel in the middle
void rule(Canvas&, const Recipe&);
// drum COLOUR: lies over a drum of five rows, shades the outer ones and frames the middle one
void drum(Canvas&, const Recipe&);
// empty: nothing to see
void empty(Canvas&, const Recipe&);

// icon NAME [color=COLOUR]
void icon(Canvas&, const Recipe&);
// thing SHAPE [SURFACE] color=COLOUR [turn=DEGREES] [flipped] [shiny] [light=COLOUR]: as large as its
// picture. Shapes.h tells of the surfaces.
void thing(Canvas&, const Recipe&);

// Thumbnails

// thumbBack COLOUR [bright]: the ground of a thumbnail
void thumbBack(Canvas&, const Recipe&);
// thumbFrame RARITY [wide=7]: 1 copper, 2 iron, 3 silver, 4 gold, 5 rainbow
void thumbFrame(Canvas&, const Recipe&);
// mark COLOUR icon=NAME [bright]: a small round sign
void mark(Canvas&, const Recipe&);
// glow COLOUR: light around a thumbnail
void glow(Canvas&, const Recipe&);
// hollow: a place where nothing lies yet, pressed into whatever is behind it
void hollow(Canvas&, const Recipe&);

// Characters

// part NUMBER NAME: one part of a character's moving figure, in the size that its name has there
void part(Canvas&, const Recipe&);
// figure NUMBER [FACE] [zoom=1] [at the top=0]: a standing character, cut where the picture ends
void figure(Canvas&, const Recipe&);
// mood fierce|hurt|fallen|glad|blink|down|amazed [bear] [skin]: what lies over a character's own eyes and
// mouth while it moves, as large as the picture is wide
void mood(Canvas&, const Recipe&);
// weapon NUMBER [kind=1 sword, 2 axe, 3 spear, 4 mace; form=0 to 2, or for the rarest head, wings, heart with
// their surfaces (head_as), wide and shaft; blade, hilt, jewel]: as a hand holds it, pointing right
void weapon(Canvas&, const Recipe&);
// weaponThumb NUMBER: the same, slanted, as large as a thumbnail's frame leaves room for
void weaponThumb(Canvas&, const Recipe&);
// slash COLOUR 1-3: what a blow leaves in the air, growing and fading
void slash(Canvas&, const Recipe&);
// monster KIND [color] [eyes]: a small enemy. Monsters.cpp has the kinds.
void monster(Canvas&, const Recipe&);
// beast KIND PART [color] [eyes] [zoom=1]: a part of a big enemy, in the size that its skeleton gives it, or
// several as they stand, from the back to the front: neck_top+chin+head, with the last one in the middle
void beast(Canvas&, const Recipe&);
// breath COLOUR FRAME FRAMES: fire that is blown from the upper right to the lower left
void breath(Canvas&, const Recipe&);

// Places and light

// scene PLACE [ground=NAMES] [horizon=0.55] [shift=0] [seed=3]: a landscape whose left and right side join,
// so that it may be shifted to the right by so many pixels. Places.h has them; the horizon is as far down as
// told. Each has a ground of its own; Grounds.cpp has others, which lie over one another when named with
// commas.
void scene(Canvas&, const Recipe&);
// near COLOUR [above]: dark leaves in the lower corners, or the upper ones, over what stands behind them
void near(Canvas&, const Recipe&);
// terrace: a paved place with a carpet, a railing behind it and flowers in front
void terrace(Canvas&, const Recipe&);
// library: shelves full of books around a window with late light, and a floor to stand on
void library(Canvas&, const Recipe&);
// corner: a quiet corner of the guild, a red cloth before dark panels, in a lamp's light from the upper left
void corner(Canvas&, const Recipe&);
// crest COLOUR: the sign of the guild, as printed on paper
void crest(Canvas&, const Recipe&);
// wall COLOUR: a quiet pattern behind a whole screen
void wall(Canvas&, const Recipe&);
// seal COLOUR: a magic circle
void seal(Canvas&, const Recipe&);
// light KIND COLOUR FRAME FRAMES. Kinds: rays, glitter, fireworks, smoke, aura, burst, fire, splash, wind,
// thunder, stars.
void light(Canvas&, const Recipe&);
// laurel COLOUR [left]: a branch of leaves that opens to the right
void laurel(Canvas&, const Recipe&);
// crystal COLOUR [cracks=0]: a tall cut stone, or with a number the cracks in it alone, the more the higher
void crystal(Canvas&, const Recipe&);
// shard COLOUR: a splinter of such a stone, each one of a pattern another
void shard(Canvas&, const Recipe&);
// pennant COLOUR "SR": a banner that hangs from a pole, with a rarity on it
void pennant(Canvas&, const Recipe&);
// pillar COLOUR: a beam of light from top to bottom
void pillar(Canvas&, const Recipe&);

}  // namespace Looks

// What the looks share.
void drawCaption(Canvas& canvas, const std::string& text, Point middle, float height, float width,
                 Color color, Color outline = {70, 34, 20});
// Round corners and a rim of metal around a whole picture.
void drawFrame(Canvas& canvas, Color color);
void drawIcon(Canvas& canvas, const std::string& name, Rect place, Color tint = {0, 0, 0, 0});
