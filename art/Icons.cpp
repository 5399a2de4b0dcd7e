/*
 * Draws small pictures by name. A table joins each name to a drawing function and a default
 * colour; drawIcon looks the name up, sets a pen over the wanted place and calls the function with
 * the tint or that default. The functions share one set of measures, a square of about 100 units
 * with y growing downwards, and paint from back to front, so the order of their lines decides what
 * hides what. A turn of the pen counts for what is drawn after it, and as drawIcon makes a new pen
 * for each picture, it does not reach the next one.
 */
#include <map>
#include <stdexcept>
#include <tuple>

#include "art/Pen.h"

namespace {

using namespace Palette;

void coin(Pen& pen, Color color)
{
    pen.body(Path::circle({50, 50}, 42), color);
    // The dark disc spans y 17 to 83 and the lighter one on it 20 to 82, so 3 units of dark show
    // above and 1 below. That uneven rim makes the face look sunk in.
    pen.fill(Path::circle({50, 50}, 33), darker(color, 0.25f));
    pen.fill(Path::circle({50, 51}, 31), Fill::down({color, lighter(color, 0.5f)}));
    pen.body(Path::star({50, 52}, 22, 10, 5), lighter(color, 0.2f), 2);
    pen.shine({32, 26}, 18);
}

void gem(Pen& pen, Color color)
{
    // The four facets below share the corners (36, 40) and (64, 40) with each other. The upper
    // right and lower left facets are not painted and keep the plain colour of this outline, so
    // changing a corner means changing it in each facet that touches it.
    pen.body(Path::polygon({{28, 12}, {72, 12}, {94, 40}, {50, 92}, {6, 40}}), color);
    pen.fill(Path::polygon({{28, 12}, {72, 12}, {64, 40}, {36, 40}}), lighter(color, 0.7f), 0.85f);
    pen.fill(Path::polygon({{28, 12}, {36, 40}, {6, 40}}), lighter(color, 0.35f), 0.8f);
    pen.fill(Path::polygon({{36, 40}, {64, 40}, {50, 92}}), lighter(color, 0.25f), 0.8f);
    pen.fill(Path::polygon({{64, 40}, {94, 40}, {50, 92}}), darker(color, 0.3f), 0.7f);
    pen.shine({40, 24}, 16);
}

void medal(Pen& pen, Color color)
{
    pen.body(Path::polygon({{30, 4}, {48, 4}, {58, 40}, {40, 44}}), Red);
    pen.body(Path::polygon({{70, 4}, {52, 4}, {42, 40}, {60, 44}}), Blue);
    // The ribbons come first because their lower ends, at y 40 to 44, have to vanish behind this
    // disc, whose points reach up to about y 30.
    pen.body(Path::star({50, 64}, 34, 27, 12), color);
    pen.fill(Path::circle({50, 64}, 20), Fill::down({lighter(color, 0.6f), color}));
    pen.body(Path::star({50, 65}, 14, 6, 5), Amber, 2);
}

void star(Pen& pen, Color color)
{
    pen.body(Path::star({50, 54}, 48, 23, 5), color);
    // The lighter star is centred 4 units above the dark one, which leaves more of the darker
    // colour below, as if light fell from above.
    pen.fill(Path::star({50, 50}, 30, 15, 5), lighter(color, 0.6f), 0.6f);
}

void orb(Pen& pen, Color color)
{
    pen.body(Path::circle({50, 50}, 43), color);
    // The glow ends in the clear form of the same colour, so it melts into the ball without an
    // edge.
    pen.fill(Path::circle({50, 58}, 30), Fill::around({lighter(color, 0.7f), clear(color)}));
    pen.fill(Path::blob({{30, 58}, {44, 40}, {58, 50}, {72, 36}, {64, 64}, {48, 60}}), White, 0.4f);
    pen.shine({36, 26}, 26);
}

void ticket(Pen& pen, Color color)
{
    // The turn has to come before the shapes, since it moves only what is drawn later. The shapes
    // themselves can then be given upright.
    pen.turn(-14);
    pen.body(
        Path::polygon(
            {{4, 26}, {96, 26}, {96, 40}, {88, 50}, {96, 60}, {96, 74}, {4, 74}, {4, 60}, {12, 50}, {4, 40}}),
        color);
    // Gives five dashes, at y 32, 41, 50, 59 and 68. The last ends at 73, just inside the ticket's
    // lower edge at 74, so a larger limit or step needs checking against that edge.
    for (float y = 32; y < 72; y += 9) pen.fill(Path::rect({70, y, 3, 5}), darker(color, 0.6f));
    pen.body(Path::star({40, 51}, 17, 8, 5), lighter(color, 0.7f), 2);
}

void heart(Pen& pen, Color color)
{
    Path path;
    // The left half goes up from the tip to the notch, and the next line mirrors it about x 50: -6
    // becomes 106, 6 becomes 94 and 42 becomes 58. Control points may lie outside the square
    // because the curve does not reach them; halfway along, this side is at x (50 - 18 + 18 + 30)
    // / 8 = 10.
    path.move({50, 90}).curve({-6, 52}, {6, 14}, {30, 14}).curve({42, 14}, {50, 24}, {50, 32});
    path.curve({50, 24}, {58, 14}, {70, 14}).curve({94, 14}, {106, 52}, {50, 90});
    pen.body(path, color);
    pen.shine({30, 32}, 20);
}

void sword(Pen& pen, Color color)
{
    // From the tip at y -8 to the end of the knob at 109 the sword is 117 units long, too much for
    // the square upright but less than its diagonal of about 141.
    pen.turn(45);
    pen.body(Path::polygon({{50, -8}, {59, 6}, {57, 66}, {43, 66}, {41, 6}}), Silver);
    // Covers only the half of the blade right of x 50, which gives it a ridge down the middle.
    pen.fill(Path::polygon({{50, -4}, {57, 7}, {55, 64}, {50, 64}}), darker(Silver, 0.3f), 0.6f);
    pen.body(Path::rounded({26, 64, 48, 10}, 5), color);
    pen.body(Path::rounded({45, 74, 10, 24}, 3), Wood);
    pen.body(Path::circle({50, 101}, 8), color);
}

void shield(Pen& pen, Color color)
{
    Path path;
    path.move({10, 16}).curve({34, 18}, {50, 6}).curve({66, 18}, {90, 16}).curve({92, 66}, {50, 96});
    path.curve({8, 66}, {10, 16});
    pen.body(path, Gold);
    // The same outline at 0.78 of its size leaves an even-looking gold border. The shift of 11
    // keeps the middle in place, as 0.78 * 50 + 11 = 50; another scale needs a shift of 50 * (1 -
    // scale).
    pen.body(path.moved({0.78f, 0, 0, 0.78f, 11, 11}), color, 2);
    pen.fill(Path::star({50, 50}, 20, 8, 4), Cream);
}

void axe(Pen& pen, Color color)
{
    pen.turn(30);
    // The handle spans x 45 to 55. The blade starts at 55 and the piece behind it at 45, so both
    // have to follow if its width changes.
    pen.body(Path::rounded({45, 8, 10, 94}, 5), Wood);
    Path path;
    path.move({55, 16}).curve({76, 16}, {88, 2}).curve({104, 34}, {88, 62}).curve({76, 46}, {55, 46});
    pen.body(path, Silver);
    Path other;
    other.move({45, 20}).line({28, 24}).curve({20, 31}, {28, 40}).line({45, 42});
    pen.body(other, color);
}

void spear(Pen& pen, Color color)
{
    pen.turn(40);
    pen.body(Path::rounded({46, 24, 8, 86}, 4), Wood);
    pen.body(Path::polygon({{50, -14}, {64, 14}, {50, 34}, {36, 14}}), Silver);
    pen.fill(Path::polygon({{50, -10}, {61, 14}, {50, 30}}), darker(Silver, 0.3f), 0.6f);
    // Drawn last to cover the joint, where the head ends at y 34 on top of the shaft.
    pen.body(Path::blob({{42, 32}, {58, 32}, {62, 44}, {50, 40}, {38, 44}}), color);
}

void mace(Pen& pen, Color color)
{
    pen.turn(36);
    pen.body(Path::rounded({45, 40, 10, 64}, 5), Wood);
    pen.body(Path::star({50, 26}, 32, 22, 9), Silver);
    // Its radius of 18 stays within the star's inner radius of 22, so a silver band remains
    // between the spikes and the coloured middle.
    pen.body(Path::circle({50, 26}, 18), color);
    pen.shine({44, 18}, 12);
}

void bag(Pen& pen, Color color)
{
    pen.body(Path::blob({{50, 30}, {76, 42}, {92, 74}, {78, 94}, {22, 94}, {8, 74}, {24, 42}}), color);
    pen.body(Path::polygon({{34, 32}, {26, 10}, {40, 16}, {50, 8}, {60, 16}, {74, 10}, {66, 32}}),
             lighter(color, 0.2f));
    // The gold band covers y 28 to 37 and with it the seam where the neck ends at 32 and the sack
    // begins at 30.
    pen.body(Path::rounded({30, 28, 40, 9}, 4), Gold, 3);
    pen.fill(Path::star({50, 66}, 16, 7, 5), Gold);
}

void house(Pen& pen, Color color)
{
    pen.body(Path::rect({20, 46, 60, 44}), Cream);
    // The roof is painted over the wall, whose top at y 46 lies hidden above the eaves at 52.
    pen.body(Path::polygon({{50, 6}, {98, 52}, {2, 52}}), color);
    pen.body(Path::rounded({40, 58, 20, 32}, 8), Wood);
    pen.body(Path::circle({50, 36}, 8), Gold, 3);
}

void book(Pen& pen, Color color)
{
    pen.turn(-6);
    pen.body(Path::rounded({14, 10, 72, 82}, 6), color);
    // The pages reach the right edge of the cover at x 86. The dark strip of the spine ends at y
    // 80, where they begin, so the two do not cross.
    pen.fill(Path::rect({20, 80, 66, 7}), Cream);
    pen.fill(Path::rect({24, 10, 5, 70}), darker(color, 0.35f));
    pen.body(Path::star({57, 44}, 20, 9, 5), Gold, 3);
}

void scroll(Pen& pen, Color color)
{
    pen.body(Path::rect({20, 14, 60, 72}), color);
    // Five lines of writing, at y 30, 41, 52, 63 and 74. The last two are past 60 and thus 24 wide
    // instead of 40, like the short end of a text.
    for (float y = 30; y < 76; y += 11)
        pen.fill(Path::rounded({30, y, y > 60 ? 24.0f : 40.0f, 4}, 2), Wood, 0.7f);
    // Both rolls come after the sheet, whose ends at y 14 and 86 lie under them.
    pen.body(Path::rounded({10, 6, 80, 16}, 8), lighter(color, 0.3f));
    pen.body(Path::rounded({10, 78, 80, 16}, 8), lighter(color, 0.3f));
}

void chest(Pen& pen, Color color)
{
    pen.body(Path::rect({8, 44, 84, 46}), color);
    Path lid;
    lid.move({8, 46}).curve({8, 12}, {34, 12}).line({66, 12}).curve({92, 12}, {92, 46});
    pen.body(lid, lighter(color, 0.15f));
    // This band, y 42 to 50, hides the seam between the box, which starts at 44, and the lid,
    // which ends at 46. The upright bands and the lock go over it.
    pen.body(Path::rect({8, 42, 84, 8}), Gold, 3);
    for (float x : {16.0f, 74.0f}) pen.body(Path::rect({x, 14, 10, 76}), Gold, 3);
    pen.body(Path::rounded({40, 40, 20, 24}, 5), Gold, 3);
    pen.fill(Path::circle({50, 52}, 4), Ink);
}

void openChest(Pen& pen, Color color)
{
    // Painted from back to front: lid, glow, coins and jewel, then the front of the box. The front
    // has to stay after the coins, because it hides their lower parts: the one at (24, 44) reaches
    // y 53, while the rim starts at 48. That is what makes them lie inside.
    Path lid;
    lid.move({10, 34}).curve({8, 2}, {32, 2}).line({68, 2}).curve({92, 2}, {90, 34});
    pen.body(lid, darker(color, 0.2f));
    pen.fill(Path::ellipse({50, 44}, 88, 40), Fill::around({White, Gold, clear(Gold)}));
    for (Point at : {Point{24, 44}, {38, 36}, {52, 40}, {66, 36}, {78, 45}})
        pen.body(Path::circle(at, 9), Gold, 2);
    pen.body(Path::star({50, 30}, 12, 6, 4), Aqua, 2);
    pen.body(Path::rect({8, 50, 84, 42}), color);
    pen.body(Path::rect({8, 48, 84, 8}), Gold, 3);
    for (float x : {16.0f, 74.0f}) pen.body(Path::rect({x, 50, 10, 42}), Gold, 3);
    pen.body(Path::rounded({40, 54, 20, 20}, 5), Gold, 3);
}

void hand(Pen& pen, Color color)
{
    pen.turn(-24);
    pen.body(Path::blob({{40, 46},
                         {38, 12},
                         {45, 4},
                         {53, 12},
                         {54, 42},
                         {76, 48},
                         {84, 62},
                         {78, 88},
                         {44, 90},
                         {22, 66},
                         {20, 54},
                         {30, 54}}),
             color);
    // Two short dark strokes part the folded fingers; the one at 62 runs from (62, 50) to (63,
    // 62).
    for (float x : {62.0f, 72.0f})
        pen.fill(Path::stroke({{x, 50}, {x + 1, 62}}, 2, 3, 2), darker(color, 0.5f), 0.7f);
    pen.body(Path::rounded({42, 86, 38, 14}, 5), Blue);
}

void bubble(Pen& pen, Color color)
{
    pen.body(Path::blob({{50, 4}, {92, 20}, {94, 60}, {58, 78}, {30, 96}, {34, 76}, {6, 60}, {8, 20}}),
             color);
}

// Of a speech bubble that stands below the speaker; its foot is cut off.
void tail(Pen& pen, Color color)
{
    pen.body(Path::polygon({{2, 130}, {80, 130}, {96, 4}}), color, color, 5);
}

void envelope(Pen& pen, Color color)
{
    pen.body(Path::rounded({6, 20, 88, 62}, 6), color);
    pen.body(Path::polygon({{8, 24}, {92, 24}, {50, 58}}), lighter(color, 0.4f), 3);
    // The seal spans y 45 to 63 and so covers the tip of the flap at 58.
    pen.body(Path::circle({50, 54}, 9), Red, 3);
}

void gift(Pen& pen, Color color)
{
    pen.body(Path::rect({12, 42, 76, 50}), color);
    pen.body(Path::rect({6, 28, 88, 18}), lighter(color, 0.2f));
    pen.body(Path::rect({43, 28, 14, 64}), Gold, 3);
    // The two loops of the bow mirror each other about x 50 and meet at (50, 28), the top of the
    // upright ribbon.
    pen.body(Path::blob({{50, 28}, {30, 28}, {20, 12}, {36, 6}}), Gold, 3);
    pen.body(Path::blob({{50, 28}, {70, 28}, {80, 12}, {64, 6}}), Gold, 3);
}

void gear(Pen& pen, Color color)
{
    Path path = Path::circle({50, 50}, 32);
    pen.body(Path::star({50, 50}, 47, 33, 9), color);
    // At 32 the disc is a little smaller than the star's inner radius of 33, so the teeth stay
    // whole around it.
    pen.body(path, lighter(color, 0.2f), 1);
    pen.body(Path::circle({50, 50}, 13), darker(color, 0.6f), 3);
}

void person(Pen& pen, Color color)
{
    pen.body(Path::blob({{50, 52}, {82, 62}, {92, 96}, {8, 96}, {18, 62}}), color);
    pen.body(Path::circle({50, 32}, 26), {255, 220, 190});
    // Skin, hair and eyes keep their own colours; the given colour reaches only the shoulders. The
    // hair goes over the head, so it must come after it.
    pen.body(Path::blob({{24, 36}, {26, 10}, {50, 2}, {74, 10}, {76, 36}, {60, 20}, {40, 24}}), Wood, 3);
    for (float x : {41.0f, 59.0f}) pen.fill(Path::ellipse({x, 37}, 5, 9), Ink);
}

void people(Pen& pen, Color color)
{
    Pen left = pen;
    pen.body(Path::blob({{70, 54}, {92, 62}, {98, 90}, {48, 90}}), darker(color, 0.2f));
    pen.body(Path::circle({70, 36}, 19), {250, 210, 180});
    // The left figure is drawn second and stands in front, its shoulders overlapping those of the
    // other. The pen it uses is a copy of the first, and as neither is turned, both share the same
    // place and scale.
    left.body(Path::blob({{34, 56}, {60, 64}, {68, 96}, {2, 96}, {8, 64}}), color);
    left.body(Path::circle({34, 36}, 23), {255, 224, 196});
    left.body(Path::blob({{11, 38}, {14, 16}, {34, 9}, {54, 16}, {57, 38}, {42, 26}, {24, 30}}), Amber, 3);
    for (float x : {26.0f, 42.0f}) left.fill(Path::ellipse({x, 41}, 4, 8), Ink);
}

void flag(Pen& pen, Color color)
{
    pen.body(Path::rounded({16, 6, 8, 90}, 4), Wood);
    Path path;
    // The cloth starts and ends at x 24, the right edge of the pole. Its upper and lower edges
    // swing the same way, which makes it look blown by wind.
    path.move({24, 12})
        .curve({48, 2}, {58, 14})
        .curve({74, 24}, {92, 14})
        .line({88, 54})
        .curve({72, 64}, {56, 54});
    path.curve({44, 44}, {24, 54});
    pen.body(path, color);
    pen.fill(Path::star({56, 34}, 13, 6, 5), Gold);
}

void question(Pen& pen, Color color)
{
    pen.text("?", {50, 48}, 96, color);
}

void pencil(Pen& pen, Color color)
{
    pen.turn(45);
    pen.body(Path::polygon({{38, 8}, {62, 8}, {62, 72}, {50, 98}, {38, 72}}), color);
    pen.fill(Path::polygon({{38, 72}, {62, 72}, {50, 98}}), Cream);
    // The lead shares its tip with the wood. At y 90 the wood's left edge is at 38 + 12 * 18 / 26,
    // about 46.3, so corners at 46 and 54 nearly match its slopes.
    pen.fill(Path::polygon({{46, 90}, {54, 90}, {50, 98}}), Ink);
    pen.body(Path::rect({38, 4, 24, 12}), Pink, 3);
}

void check(Pen& pen, Color color)
{
    pen.body(Path::polygon({{8, 52}, {24, 36}, {42, 54}, {78, 12}, {94, 26}, {44, 86}}), color, 5);
}

void cross(Pen& pen, Color color)
{
    pen.turn(45);
    // An upright cross, even on all sides about (50, 50); the turn by 45 makes it an X.
    pen.body(Path::polygon({{40, 4},
                            {60, 4},
                            {60, 40},
                            {96, 40},
                            {96, 60},
                            {60, 60},
                            {60, 96},
                            {40, 96},
                            {40, 60},
                            {4, 60},
                            {4, 40},
                            {40, 40}}),
             color, 5);
}

void arrow(Pen& pen, Color color)
{
    pen.body(Path::polygon({{92, 50}, {50, 10}, {50, 32}, {10, 32}, {10, 68}, {50, 68}, {50, 90}}), color, 5);
}

void chevron(Pen& pen, Color color)
{
    pen.body(Path::polygon({{30, 6}, {74, 50}, {30, 94}, {20, 76}, {44, 50}, {20, 24}}), color, 4);
}

void down(Pen& pen, Color color)
{
    pen.body(Path::polygon({{12, 26}, {88, 26}, {50, 84}}), color, 5);
}

void ring(Pen& pen, Color color)
{
    // Draws two rings, each 7 units thick: radii 46 to 39, then 30 to 23.
    for (float size : {92.0f, 60.0f}) {
        // Mirroring the inner circle by x to 100 - x leaves it where it is, as its middle is at
        // 50, but reverses its direction. Without that, both circles would run the same way and
        // the ring would fill up to a disc.
        Path path = Path::circle({50, 50}, size / 2);
        // The other way round, it is a hole.
        path.add(Path::circle({50, 50}, size / 2 - 7).moved({-1, 0, 0, 1, 100, 0}));
        pen.fill(path, color);
    }
}

void back(Pen& pen, Color color)
{
    pen.body(Path::circle({50, 50}, 44), color);
    pen.body(Path::polygon({{20, 50}, {52, 22}, {52, 38}, {80, 38}, {80, 62}, {52, 62}, {52, 78}}), Cream, 3);
}

void lock(Pen& pen, Color color)
{
    pen.body(Path::rounded({28, 8, 44, 60}, 22), Silver);
    // The opening of the shackle is painted dark, not cut out, so what lies behind the icon does
    // not show through it. The body then covers the lower ends of both shapes.
    pen.fill(Path::rounded({39, 20, 22, 44}, 11), darker(color, 0.6f));
    pen.body(Path::rounded({16, 44, 68, 48}, 8), color);
    pen.fill(Path::circle({50, 62}, 7), Ink);
    pen.fill(Path::rect({47, 62, 6, 18}), Ink);
}

void note(Pen& pen, Color color)
{
    pen.body(Path::polygon({{36, 14}, {86, 4}, {86, 70}, {76, 70}, {76, 28}, {46, 34}, {46, 82}, {36, 82}}),
             color);
    pen.body(Path::ellipse({33, 82}, 28, 22), color);
    pen.body(Path::ellipse({73, 71}, 28, 22), color);
}

void bell(Pen& pen, Color color)
{
    // The clapper comes first, so that the bell, drawn over it down to about y 80, leaves only its
    // lower part showing.
    pen.body(Path::circle({50, 86}, 10), Amber);
    Path path;
    path.move({10, 80})
        .curve({24, 70}, {22, 46})
        .curve({22, 12}, {50, 10})
        .curve({78, 12}, {78, 46})
        .curve({76, 70}, {90, 80});
    pen.body(path, color);
    pen.shine({40, 28}, 14);
}

void crown(Pen& pen, Color color)
{
    pen.body(Path::polygon({{6, 26}, {28, 52}, {50, 10}, {72, 52}, {94, 26}, {84, 86}, {16, 86}}), color);
    pen.fill(Path::rect({17, 72, 66, 8}), Red);
    // The balls sit on the three outer points of the crown: (6, 26), (50, 10) and (94, 26).
    // Comparing the float with 50 is exact here, because the list holds that very value.
    for (float x : {6.0f, 50.0f, 94.0f}) pen.body(Path::circle({x, x == 50 ? 10.0f : 26.0f}, 7), Aqua, 3);
}

void flame(Pen& pen, Color color)
{
    Path path;
    path.move({52, 4})
        .curve({52, 30}, {74, 40})
        .curve({96, 66}, {72, 90})
        .curve({50, 104}, {28, 90})
        .curve({4, 66}, {28, 40});
    path.curve({34, 52}, {42, 48}).curve({34, 24}, {52, 4});
    pen.body(path, color);
    // Both inner flames are narrower than the one around them and end near the bottom, so the
    // colours go from the given one through gold to cream towards the base.
    pen.fill(Path::blob({{50, 48}, {66, 72}, {50, 92}, {34, 72}}), Gold, 0.95f);
    pen.fill(Path::blob({{50, 64}, {58, 78}, {50, 90}, {42, 78}}), Cream, 0.95f);
}

void drop(Pen& pen, Color color)
{
    Path path;
    path.move({50, 4})
        .curve({86, 46}, {86, 64})
        .curve({84, 96}, {50, 96})
        .curve({16, 96}, {14, 64})
        .curve({14, 46}, {50, 4});
    pen.body(path, color);
    pen.fill(Path::stroke({{28, 62}, {32, 78}, {46, 86}}, 2, 8, 2), White, 0.7f);
}

void leaf(Pen& pen, Color color)
{
    Path path;
    path.move({12, 90}).curve({0, 30}, {90, 8}).curve({96, 84}, {26, 80});
    pen.body(path, color);
    pen.fill(Path::stroke({{14, 90}, {40, 60}, {78, 22}}, 5, 4, 1), darker(color, 0.5f));
    // The numbers say how far along the middle vein, from (14, 90) to (78, 22), a pair of side
    // veins starts. For 0.55 this is (14 + 35.2, 90 - 37.4) = (49.2, 52.6). The factors 64 and 68
    // are the vein's extent and must change with its ends.
    for (float i : {0.35f, 0.55f, 0.72f}) {
        Point at{14 + 64 * i, 90 - 68 * i};
        pen.fill(Path::stroke({at, at + Point{20, 2}}, 3, 2, 1), darker(color, 0.45f));
        pen.fill(Path::stroke({at, at + Point{-3, -20}}, 3, 2, 1), darker(color, 0.45f));
    }
}

void paw(Pen& pen, Color color)
{
    pen.body(Path::blob({{50, 46}, {78, 70}, {66, 92}, {34, 92}, {22, 70}}), color);
    for (Point at : {Point{16, 46}, {36, 22}, {64, 22}, {84, 46}}) pen.body(Path::ellipse(at, 22, 28), color);
}

void horns(Pen& pen, Color color)
{
    pen.body(Path::stroke({{40, 90}, {12, 70}, {14, 34}, {34, 6}}, 22, 22, 1, 0.1f), color);
    pen.body(Path::stroke({{60, 90}, {88, 70}, {86, 34}, {66, 6}}, 22, 22, 1, 0.1f), color);
    // Covers the lower ends of both horns at (40, 90) and (60, 90), which would otherwise show as
    // two loose stumps.
    pen.body(Path::ellipse({50, 84}, 46, 24), darker(color, 0.3f));
}

void ears(Pen& pen, Color color)
{
    pen.body(Path::polygon({{2, 20}, {40, 40}, {30, 70}}), color);
    pen.body(Path::polygon({{98, 20}, {60, 40}, {70, 70}}), color);
    // Comes after the ears, whose inner corners lie inside this circle: (40, 40) is about 19 from
    // its centre and (30, 70) about 24, against a radius of 28.
    pen.body(Path::circle({50, 56}, 28), lighter(color, 0.4f));
    pen.body(Path::blob({{22, 52}, {30, 28}, {50, 22}, {70, 28}, {78, 52}, {60, 40}, {42, 44}}), Gold, 3);
}

void bear(Pen& pen, Color color)
{
    // The ears go first, so that the head covers their lower inner parts.
    for (float x : {22.0f, 78.0f}) {
        pen.body(Path::circle({x, 26}, 18), color);
        pen.fill(Path::circle({x, 26}, 9), Pink, 0.8f);
    }
    pen.body(Path::ellipse({50, 56}, 86, 76), color);
    pen.body(Path::ellipse({50, 70}, 36, 28), Cream, 2);
    for (float x : {32.0f, 68.0f}) pen.fill(Path::circle({x, 50}, 6), Ink);
    pen.fill(Path::ellipse({50, 64}, 14, 10), Ink);
}

void hourglass(Pen& pen, Color color)
{
    pen.body(Path::blob({{24, 12},
                         {76, 12},
                         {72, 36},
                         {54, 50},
                         {72, 64},
                         {76, 88},
                         {24, 88},
                         {28, 64},
                         {46, 50},
                         {28, 36}}),
             {220, 240, 250});
    // The given colour is used for the sand alone, a part still above and a heap below; glass and
    // wood keep fixed colours.
    pen.fill(Path::polygon({{32, 30}, {68, 30}, {50, 48}}), color);
    pen.fill(Path::polygon({{26, 86}, {74, 86}, {66, 70}, {50, 62}, {34, 70}}), color);
    // The caps span y 4 to 17 and 84 to 97 and hide the ends of the glass at 12 and 88.
    for (float y : {4.0f, 84.0f}) pen.body(Path::rounded({14, y, 72, 13}, 5), Wood);
}

void log(Pen& pen, Color color)
{
    pen.turn(-16);
    pen.body(Path::rounded({4, 30, 84, 42}, 18), color);
    for (float y : {42.0f, 58.0f})
        pen.fill(Path::stroke({{18, y}, {66, y + 2}}, 1, 3, 1), darker(color, 0.5f));
    // The cut end is as high as the trunk, 42 units about y 51, and hides its rounded right end. A
    // change to the trunk's height has to be made here too.
    pen.body(Path::ellipse({80, 51}, 28, 42), Parchment);
    pen.fill(Path::ellipse({80, 51}, 13, 21), darker(Parchment, 0.4f));
}

void clock(Pen& pen, Color color)
{
    pen.body(Path::circle({50, 50}, 44), color);
    pen.fill(Path::circle({50, 50}, 34), Cream);
    pen.fill(Path::stroke({{50, 50}, {50, 24}}, 5, 5, 3), Ink);
    pen.fill(Path::stroke({{50, 50}, {68, 60}}, 5, 5, 3), Ink);
}

void cart(Pen& pen, Color color)
{
    pen.body(Path::polygon({{22, 22}, {98, 22}, {86, 66}, {32, 66}}), color);
    // The handle's line runs through (32, 66), the lower left corner of the basket, and then on
    // under it as the frame above the wheels.
    pen.body(Path::stroke({{2, 10}, {16, 12}, {32, 66}, {84, 74}}, 6, 6, 6), Silver, 3);
    for (float x : {38.0f, 78.0f}) pen.body(Path::circle({x, 86}, 9), Gray);
}

void anvil(Pen& pen, Color color)
{
    Path path;
    path.move({4, 34})
        .line({96, 34})
        .curve({86, 56}, {64, 56})
        .line({64, 70})
        .line({80, 90})
        .line({22, 90})
        .line({38, 70});
    path.line({38, 56}).curve({10, 54}, {4, 34});
    pen.body(path, color);
    // Turned only now, after the anvil, so that the hammer alone is tilted. Moved to the top, the
    // line would tip the anvil as well.
    pen.turn(-28);
    pen.body(Path::rounded({46, -18, 8, 46}, 4), Wood);
    pen.body(Path::rounded({30, -22, 40, 18}, 4), Silver);
}

// A round seal of summoning with a star over it.
void summon(Pen& pen, Color color)
{
    pen.body(Path::circle({50, 50}, 46), color);
    pen.fill(Path::circle({50, 50}, 39), lighter(color, 0.65f));
    pen.fill(Path::circle({50, 50}, 36), darker(color, 0.35f));
    // A star of three points whose inner radius is half the outer one is a plain triangle, so the
    // two turns, 60 degrees apart, make a star of six points. In each the smaller dark triangle
    // leaves a light frame, 18 - 15 = 3 units wide along the sides.
    for (float turn : {0.0f, 60.0f}) {
        pen.fill(Path::star({50, 50}, 36, 18, 3, turn), lighter(color, 0.5f), 0.6f);
        pen.fill(Path::star({50, 50}, 30, 15, 3, turn), darker(color, 0.35f), 0.8f);
    }
    pen.body(Path::star({50, 52}, 25, 9, 4), Gold, 3);
    pen.body(Path::star({80, 18}, 14, 4, 4), Cream, 3);
}

void map(Pen& pen, Color color)
{
    pen.body(Path::polygon({{6, 20}, {36, 10}, {64, 20}, {94, 10}, {94, 80}, {64, 90}, {36, 80}, {6, 90}}),
             color);
    // Darkens only the middle of the three folds, whose corners are those of the sheet's zigzag
    // edges.
    pen.fill(Path::polygon({{36, 10}, {64, 20}, {64, 90}, {36, 80}}), darker(color, 0.3f), 0.35f);
    pen.fill(Path::stroke({{16, 74}, {30, 50}, {52, 62}, {76, 34}}, 4, 4, 4), Red);
    // A star of four points turned by 45 degrees has its points on the diagonals and so reads as
    // an X that marks the end of the route.
    pen.body(Path::star({78, 32}, 12, 5, 4, 45), Red, 2);
}

void search(Pen& pen, Color color)
{
    pen.turn(-45);
    pen.body(Path::rounded({42, 60, 16, 44}, 8), Wood);
    // Drawn over the handle, which starts at y 60, while the rim reaches down to 66; the joint is
    // thus hidden.
    pen.body(Path::circle({50, 34}, 32), color);
    pen.fill(Path::circle({50, 34}, 22), Fill::down({White, Aqua}));
}

void plus(Pen& pen, Color color)
{
    pen.body(Path::polygon({{38, 8},
                            {62, 8},
                            {62, 38},
                            {92, 38},
                            {92, 62},
                            {62, 62},
                            {62, 92},
                            {38, 92},
                            {38, 62},
                            {8, 62},
                            {8, 38},
                            {38, 38}}),
             color);
}

void minus(Pen& pen, Color color)
{
    pen.body(Path::rounded({8, 36, 84, 28}, 6), color);
}

void bottle(Pen& pen, Color color)
{
    pen.body(Path::rect({40, 6, 20, 16}), Wood);
    pen.body(Path::blob({{40, 22}, {60, 22}, {62, 40}, {84, 66}, {74, 94}, {26, 94}, {16, 66}, {38, 40}}),
             lighter(color, 0.7f));
    // The brew has the full colour and the glass a much lighter one, so a tint changes both. Its
    // outline lies inside the glass, which leaves a pale wall around it.
    pen.fill(Path::blob({{24, 62}, {50, 56}, {76, 62}, {78, 72}, {70, 90}, {30, 90}, {22, 72}}), color);
    pen.shine({34, 60}, 14);
}

void ore(Pen& pen, Color color)
{
    pen.body(Path::polygon({{18, 50}, {34, 20}, {62, 14}, {88, 44}, {80, 84}, {40, 92}, {12, 78}}), color);
    // The three facets meet at (54, 46), a point inside the lump. What they leave free shows the
    // plain colour.
    pen.fill(Path::polygon({{34, 20}, {62, 14}, {54, 46}}), lighter(color, 0.6f), 0.8f);
    pen.fill(Path::polygon({{54, 46}, {88, 44}, {80, 84}}), darker(color, 0.35f), 0.6f);
    pen.fill(Path::polygon({{18, 50}, {54, 46}, {40, 92}}), lighter(color, 0.25f), 0.6f);
}

// An iron pot on three feet, full of a brew of the colour.
void cauldron(Pen& pen, Color color)
{
    constexpr Color Iron{78, 76, 104};
    // Each foot leans outwards, from x 20 to 14 and from 80 to 86.
    for (float x : {20.0f, 80.0f})
        pen.body(Path::stroke({{x, 78}, {x < 50 ? 14.0f : 86.0f, 98}}, 12, 9, 6), darker(Iron, 0.2f), 1);
    for (float x : {6.0f, 94.0f}) {
        pen.body(Path::ellipse({x, 48}, 12, 20), Gold, 1);
        pen.fill(Path::ellipse({x, 48}, 5, 12), darker(Iron, 0.5f));
    }
    const Path belly = Path::blob({{50, 96}, {20, 88}, {5, 62}, {13, 34}, {87, 34}, {95, 62}, {80, 88}});
    pen.body(belly, Iron, 1);
    // The band's ends at x 2 and 98 lie outside the belly, so it is clipped to look as if it went
    // on around the pot.
    pen.within(belly, Path::stroke({{2, 58}, {50, 72}, {98, 58}}, 6, 7, 6), Gold);
    // The middle stud sits 4.5 units lower than the others to follow the sag of the band.
    for (float x : {22.0f, 50.0f, 78.0f})
        pen.body(Path::star({x, x == 50 ? 70.0f : 65.5f}, 7, 3, 4), color, 0.7f);
    pen.within(belly, Path::blob({{12, 52}, {18, 42}, {26, 44}, {20, 58}, {18, 76}, {12, 68}}), White, 0.25f);
    // The rim hides the belly's flat top at y 34. The dark ellipse and the brew are laid on it in
    // turn, each smaller, which gives the pot a wall and some depth.
    pen.body(Path::ellipse({50, 31}, 90, 24), lighter(Iron, 0.15f), 1);
    pen.fill(Path::ellipse({50, 31}, 76, 16), darker(color, 0.5f));
    pen.fill(Path::ellipse({50, 32.5f}, 74, 13), Fill::around({lighter(color, 0.75f), color}));
    // The first bubble names its type so that the others can be bare braces; without it the list's
    // type could not be deduced. The third number is the width, hence the halving below.
    for (const auto& [x, y, size] :
         {std::tuple(34.0f, 31.0f, 7.0f), {60.0f, 34.0f, 9.0f}, {72.0f, 30.0f, 5.0f}})
        pen.fill(Path::circle({x, y}, size / 2), lighter(color, 0.8f), 0.8f);
}

using Draw = void (*)(Pen&, Color);
// One entry of the table. The drawing is a plain function pointer, so it can carry no data of its
// own and gets all it needs through the pen and the colour.
struct Icon {
    Draw draw;
    Color color;
};

// Built at the first call and then kept for the rest of the program, so the reference stays valid
// and lookups do not build it again. A new drawing can be reached only once it has an entry here.
// Names are matched exactly, with upper and lower case distinct, and of two entries with the same
// name just one would remain.
const std::map<std::string, Icon>& icons()
{
    static const std::map<std::string, Icon> icons = {
        {"coin", {coin, Gold}},
        {"gem", {gem, Aqua}},
        {"medal", {medal, Gold}},
        {"star", {star, Gold}},
        {"orb", {orb, Purple}},
        {"ticket", {ticket, Gold}},
        {"heart", {heart, Pink}},
        {"sword", {sword, Gold}},
        {"shield", {shield, Blue}},
        {"axe", {axe, Red}},
        {"spear", {spear, Red}},
        {"mace", {mace, Purple}},
        {"bag", {bag, Amber}},
        {"house", {house, Red}},
        {"book", {book, Blue}},
        {"scroll", {scroll, Parchment}},
        {"chest", {chest, Wood}},
        {"openChest", {openChest, Wood}},
        {"hand", {hand, Cream}},
        {"bubble", {bubble, White}},
        {"tail", {tail, Cream}},
        {"envelope", {envelope, Cream}},
        {"gift", {gift, Pink}},
        {"gear", {gear, Silver}},
        {"person", {person, Blue}},
        {"people", {people, Green}},
        {"flag", {flag, Red}},
        {"question", {question, Gold}},
        {"pencil", {pencil, Gold}},
        {"check", {check, Green}},
        {"cross", {cross, Red}},
        {"arrow", {arrow, Gold}},
        {"down", {down, Gold}},
        {"ring", {ring, Gold}},
        {"back", {back, Red}},
        {"chevron", {chevron, Gold}},
        {"lock", {lock, Gold}},
        {"note", {note, Purple}},
        {"bell", {bell, Gold}},
        {"crown", {crown, Gold}},
        {"flame", {flame, Red}},
        {"drop", {drop, Blue}},
        {"leaf", {leaf, Green}},
        {"paw", {paw, Amber}},
        {"horns", {horns, Purple}},
        {"ears", {ears, Lime}},
        {"bear", {bear, Wood}},
        {"clock", {clock, Gold}},
        {"hourglass", {hourglass, Amber}},
        {"log", {log, Wood}},
        {"cart", {cart, Red}},
        {"anvil", {anvil, Gray}},
        {"summon", {summon, Purple}},
        {"map", {map, Parchment}},
        {"search", {search, Gold}},
        {"plus", {plus, Green}},
        {"minus", {minus, Red}},
        {"cauldron", {cauldron, Aqua}},
        {"bottle", {bottle, Pink}},
        {"ore", {ore, Aqua}},
    };
    return icons;
}

}  // namespace

// A tint with an alpha of 0 stands for no tint and picks the icon's default colour, so an icon
// cannot be drawn fully transparent this way. Any other alpha, however small, replaces the
// default. How much of the picture follows the tint depends on the drawing, as many parts have
// fixed colours.
void drawIcon(Canvas& canvas, const std::string& name, Rect place, Color tint)
{
    const auto found = icons().find(name);
    // Checked before the pen is made, so an unknown name throws with nothing drawn.
    if (found == icons().end()) throw std::runtime_error("no icon " + name);
    Pen pen(canvas, place);
    found->second.draw(pen, tint.a ? tint : found->second.color);
}

void Looks::icon(Canvas& canvas, const Recipe& recipe)
{
    Size size = canvas.size();
    // The margin is a twentieth of the shorter side and is the same all round: a canvas of 200 by
    // 100 has an edge of 5 and leaves a place of 190 by 90.
    float edge = std::min(size.width, size.height) * 0.05f;
    // The colour given as a fallback has an alpha of 0, which drawIcon takes as a wish for the
    // icon's own colour. A fallback that can be seen would paint over the defaults of the table.
    drawIcon(canvas, recipe.kind(0, "question"), {edge, edge, size.width - 2 * edge, size.height - 2 * edge},
             recipe.color("color", {0, 0, 0, 0}));
}
