/*
 * Turns names into outlines on a field of 100 by 100, y downwards, and paints them in a colour
 * with a chosen surface. Simple outlines are read from a table of text, the others are put
 * together from strokes, circles and stars. Looks::thing takes a shape twice, once to measure it
 * turned and once to place it, and then lets drawShape paint it through a pen that carries the
 * same transform. Nothing is kept between calls; a name is looked up and its path built anew each
 * time.
 */
#include "art/Shapes.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>
#include <optional>
#include <sstream>
#include <stdexcept>

#include "art/Land.h"

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// Zero degrees points right and, as y goes down, angles run clockwise: -90 is straight up.
Point around(Point middle, float degrees, float away)
{
    return middle + Point{std::cos(degrees * Pi / 180), std::sin(degrees * Pi / 180)} * away;
}

// From corner to corner. A line bends towards the point in brackets; after "~" it goes softly through all.
struct Outline {
    // Points are written as x,y and parted by spaces. The text must not be empty, since read looks
    // at its first character.
    std::string_view name, points;
};
// Outlines with bends repeat their first corner at the end, so that the last side can be a curve
// too. A bend needs a corner after it, and the search stops at the first entry of a name.
constexpr Outline outlines[] = {
    // Stone, crystal and metal
    {"rock", "10,62 20,32 46,16 76,22 93,50 86,80 54,90 20,86"},
    {"pebble", "~8,60 26,28 62,22 92,46 84,76 44,84"},
    {"heap", "~2,84 22,66 36,40 52,24 66,42 80,66 98,84 50,94"},
    {"shard", "46,2 72,22 68,96 32,96 28,26"},
    {"spindle", "50,0 78,34 78,66 50,100 22,66 22,34"},
    {"spikes", "50,0 61,27 86,14 78,41 100,58 75,66 74,94 50,78 24,96 24,66 0,52 23,39 16,12 40,26"},
    {"oval", "50,2 70,10 83,32 83,68 70,90 50,98 30,90 17,68 17,32 30,10"},
    {"oblong", "30,4 70,4 86,20 86,80 70,96 30,96 14,80 14,20"},
    {"triangle", "42,8 58,8 95,76 87,90 13,90 5,76"},
    {"ingot", "24,30 76,30 97,74 3,74"},
    {"boat", "2,28 (14,46) 28,46 (50,12) 72,46 (86,46) 98,28 (96,82) 66,84 34,84 (4,82) 2,28"},
    // Fire, water and sky
    {"flame", "52,0 68,28 80,18 94,62 76,92 48,99 20,90 6,60 20,30 34,42"},
    {"drop", "50,0 70,30 86,62 74,90 50,99 26,90 14,62 30,30"},
    {"blob", "~4,80 16,58 26,28 50,14 72,30 78,54 98,78 80,92 50,88 24,94"},
    {"cloud", "~6,74 4,54 20,44 28,22 52,16 72,30 92,42 96,64 80,78 40,80"},
    {"moon", "66,4 (8,0) 8,52 (10,100) 62,98 (84,96) 94,74 (46,90) 40,50 (38,20) 66,4"},
    {"shiver", "36,0 52,32 96,34 66,54 74,72 54,68 48,90 32,66 4,74 22,46"},
    // What grows
    {"leaf", "50,0 72,22 82,50 72,74 53,86 53,100 47,100 47,86 28,74 18,50 28,22"},
    {"lobes",
     "50,0 60,22 78,12 76,34 100,36 86,56 90,72 64,72 54,80 54,100 46,100 46,80 36,72 10,72 14,56 0,36 "
     "24,34 22,12 40,22"},
    {"petal", "50,0 (96,46) 66,100 34,100 (4,46) 50,0"},
    // Of beasts
    {"bone",
     "36,96 46,80 54,94 64,76 62,40 (88,46) 88,24 (88,4) 66,6 (54,8) 50,18 (46,8) 34,6 (12,4) 12,24 "
     "(12,46) 38,40"},
    {"fang", "20,90 (48,106) 78,90 (92,40) 40,0 (44,42) 20,90"},
    {"feather",
     "47,100 47,88 36,84 31,70 36,66 29,60 27,34 34,12 52,0 66,8 73,32 71,52 63,56 69,62 64,80 53,88 "
     "53,100"},
    {"pinion", "62,0 (92,40) 64,100 40,100 (10,50) 30,16 (42,2) 62,0"},
    {"wing", "50,100 20,88 4,60 8,26 28,0 30,20 46,10 46,32 64,26 62,48 82,46 76,66 96,70 80,90"},
    {"scale", "50,0 82,12 94,44 78,74 50,100 22,74 6,44 18,12"},
    {"tile", "22,98 78,98 (98,92) 98,50 (98,2) 50,2 (2,2) 2,50 (2,92) 22,98"},
    {"shell", "~50,98 36,88 10,66 2,36 18,14 34,8 50,3 66,8 82,14 98,36 90,66 64,88"},
    {"hide",
     "~50,4 62,18 92,6 96,22 78,40 80,62 98,82 86,94 60,80 50,98 40,80 14,94 2,82 20,62 22,40 4,22 8,6 "
     "38,18"},
    {"wolf",
     "4,96 0,60 8,40 2,0 30,22 50,18 70,22 98,0 92,40 100,60 96,96 86,74 76,84 68,64 58,70 50,86 42,70 "
     "32,64 24,84 14,74"},
    // Made by hand
    {"sack", "~30,4 40,10 50,3 60,10 72,4 64,28 84,50 95,82 78,97 22,97 5,82 16,50 36,28"},
    {"jar", "~30,8 70,8 74,26 94,50 84,92 50,96 16,92 6,50 26,26"},
    {"pail", "6,30 94,30 82,96 18,96"},
    {"arch", "4,98 4,46 (6,2) 50,2 (94,2) 96,46 96,98 72,98 72,48 (70,26) 50,26 (30,26) 28,48 28,98"},
    {"needle", "50,0 58,56 62,84 50,100 38,84 42,56"},
    {"mallet", "44,100 44,62 6,62 0,54 0,10 6,2 94,2 100,10 100,54 94,62 56,62 56,100"},
    {"cone", "8,92 (28,56) 36,24 (46,-4) 94,8 (66,18) 68,36 (76,70) 92,92 (50,70) 8,92"},
    {"brim", "~2,70 22,44 50,34 78,44 98,70 76,62 50,56 24,62"},
    // Blades
    {"blade", "50,0 82,16 70,30 74,84 88,90 74,100 26,100 12,90 26,84 30,30 18,16"},
    {"wave",
     "50,0 (86,10) 70,24 (56,36) 74,46 (92,56) 76,68 (62,78) 76,100 24,100 (38,88) 24,78 (8,66) 26,54 "
     "(40,44) 24,34 (14,20) 50,0"},
    {"bit", "40,100 34,62 0,36 18,12 50,0 82,12 100,36 66,62 60,100"},
    {"crescent", "0,100 (2,0) 50,0 (98,0) 100,100 (80,50) 50,50 (20,50) 0,100"},
    {"fork",
     "45,100 45,66 14,56 4,14 14,0 24,14 26,40 40,46 38,12 50,0 62,12 60,46 74,40 76,14 86,0 96,14 86,56 "
     "55,66 55,100"},
};

Path read(std::string_view text)
{
    const bool isSoft = text.front() == '~';
    // The flag counts as 1 or 0 and so skips just the tilde.
    std::istringstream words{std::string(text.substr(isSoft))};
    std::vector<Point> points;
    Path path;
    // Holds a point in brackets until the corner it belongs to has been read.
    std::optional<Point> bend;
    for (std::string word; words >> word;) {
        Point point;
        const bool isBend = word.front() == '(';
        // Skips an opening bracket in the same way. The closing one needs no care, as the scan
        // ends after the second number.
        std::sscanf(word.c_str() + isBend, "%f,%f", &point.x, &point.y);
        if (isBend) {
            bend = point;
        } else if (isSoft) {
            points.push_back(point);
        } else if (path.lines().empty()) {
            path.move(point);
        } else {
            // In "2,28 (14,46) 28,46" the path moves to 2,28, keeps 14,46 and then curves to
            // 28,46. The reset makes the following side straight unless it brings a bend of its
            // own.
            bend ? path.curve(*bend, point) : path.line(point);
            bend.reset();
        }
    }
    // A soft outline takes in plain points alone; brackets in it would have no effect.
    return isSoft ? Path::blob(points) : path;
}

// Branches that part and part again.
Path coral()
{
    // The stem comes first. Every branch starts on the stem or on an earlier branch, so that the
    // strokes run into one figure.
    Path path = Path::stroke({{48, 98}, {50, 70}, {46, 44}, {52, 6}}, 20, 15, 11, 0.2f);
    path.add(Path::stroke({{50, 74}, {74, 62}, {82, 30}}, 12, 13, 10, 0.4f));
    path.add(Path::stroke({{48, 60}, {24, 52}, {12, 22}}, 12, 13, 10, 0.4f));
    path.add(Path::stroke({{76, 56}, {92, 52}, {97, 42}}, 9, 10, 8, 0.4f));
    path.add(Path::stroke({{49, 34}, {64, 28}, {68, 14}}, 9, 10, 8, 0.4f));
    return path.add(Path::stroke({{22, 46}, {10, 52}, {4, 46}}, 9, 10, 8, 0.4f));
}

Path web()
{
    constexpr Point Middle{50, 50};
    Path path;
    // Eight threads, from 15 to 330 degrees.
    for (float thread = 15; thread < 360; thread += 45) {
        path.add(Path::stroke({Middle, around(Middle, thread, 24), around(Middle, thread, 48)}, 5, 4.5f, 3));
        // Each piece spans from this thread to the next and sags to 0.78 of its distance halfway,
        // 17 to about 13. The last one ends at 375 degrees, which is 15 again, and closes the
        // ring.
        for (float ring : {17.0f, 30.0f, 43.0f})
            path.add(Path::stroke({around(Middle, thread, ring), around(Middle, thread + 22.5f, ring * 0.78f),
                                   around(Middle, thread + 45, ring)},
                                  4, 4, 4));
    }
    return path;
}

Path gnat()
{
    Path path = Path::ellipse({50, 56}, 26, 60);
    path.add(Path::circle({50, 20}, 13));
    // Three pairs of legs. The left ones mirror the right ones about x = 50.
    for (float y : {30.0f, 52.0f, 74.0f}) {
        path.add(Path::stroke({{50, y}, {76, y - 10}, {92, y + 8}}, 6, 7, 6));
        path.add(Path::stroke({{8, y + 8}, {24, y - 10}, {50, y}}, 6, 7, 6));
    }
    return path;
}

// A bird's foot.
Path talon()
{
    Path path = Path::stroke({{50, 0}, {48, 30}, {50, 54}}, 28, 22, 26);
    // The toes start at 48, inside the leg that ends at 54. The middle joint lies at 0.6 x + 20,
    // so the outer toes bend alike: 14 gives 28.4 and 86 gives 71.6, both 21.6 from the centre.
    for (Point toe : {Point{14, 80}, {50, 88}, {86, 80}})
        path.add(Path::stroke({{50, 48}, {toe.x * 0.6f + 20, toe.y - 20}, toe}, 22, 20, 14, 0.3f));
    return path;
}

Path blossom()
{
    Path path = Path::circle({50, 52}, 20);
    // Five petals, the first straight up. At 27 from the middle and with a radius of 23 they
    // overlap the inner disc of 20 and leave no gap.
    for (float petal = -90; petal < 270; petal += 72) path.add(Path::circle(around({50, 52}, petal, 27), 23));
    return path;
}

// A flat ring. Its inner edge runs the other way, so that it is a hole.
Path hoop()
{
    Path path = Path::ellipse({50, 50}, 100, 40);
    // The transform maps x to 100 - x. An ellipse about x = 50 keeps its form by this, but its
    // direction is reversed. The band is 8 wide at the sides and 7 above and below.
    return path.add(Path::ellipse({50, 50}, 84, 26).moved({-1, 0, 0, 1, 100, 0}));
}

// A band around a head, open below, with so many points.
Path aureole(int points, float inner, float notch)
{
    // From the lower left over the top to the lower right, 400 being 40 degrees once more. The 100
    // degrees between 40 and 140 stay open.
    constexpr float From = 140, To = 400;
    constexpr Point Middle{50, 58};
    std::vector<Point> edge;
    // Even steps are notches and odd ones points at 56, so the edge begins and ends with a notch.
    // Fifteen points make 31 corners.
    for (int i = 0; i <= 2 * points; ++i)
        edge.push_back(around(Middle, From + (To - From) * float(i) / float(2 * points), i % 2 ? 56 : notch));
    // Returns along the inner edge in the opposite direction, which closes the band as a single
    // polygon.
    for (float degrees = To; degrees >= From; degrees -= 10) edge.push_back(around(Middle, degrees, inner));
    return Path::polygon(edge);
}

// Each facet shines as it is turned to the light.
void drawFacets(Pen& pen, const Path& shape, Color color)
{
    // Works on the first line of the path alone, so it suits shapes made of one outline.
    const std::vector<Point>& edge = shape.lines().front();
    Point middle;
    for (Point corner : edge) middle = middle + corner / float(edge.size());
    std::vector<Point> table;
    // The flat top is the outline at 52 percent about the average of its corners, shifted to the
    // upper left.
    for (Point corner : edge) table.push_back(middle + (corner - middle) * 0.52f - Point{2, 3});
    for (size_t i = 0; i < edge.size(); ++i) {
        const size_t next = (i + 1) % edge.size();
        const Point side = edge[next] - edge[i];
        // Compares the side's direction with (0.6, -0.8), giving -1 to 1. On an outline that runs
        // clockwise, an upper side going right gets 0.6 and a right side going down -0.8, so light
        // falls from the upper left; a reversed outline would swap bright and dark. The max avoids
        // a division by zero where two corners coincide.
        const float light = (side.x * 0.6f - side.y * 0.8f) / std::max(std::hypot(side.x, side.y), 1.0f);
        // light is zero or negative in the second case, and the minus turns it into a positive
        // amount of shade.
        pen.fill(Path::polygon({edge[i], edge[next], table[next], table[i]}),
                 light > 0 ? lighter(color, 0.75f * light) : shaded(color, -0.62f * light));
    }
    pen.fill(Path::polygon(table), Fill::slanted({lighter(color, 0.65f), lighter(color, 0.12f)}));
}

// A leaf's or a feather's.
void drawRibs(Pen& pen, const Path& shape, Color line)
{
    // Seven pairs of ribs, from 22 to 94, rising outwards from the middle line and cut off at the
    // edge.
    for (float y = 22; y < 96; y += 12)
        for (float side : {-1.0f, 1.0f})
            pen.within(
                shape,
                Path::stroke({{50, y}, {50 + side * 18, y - 12}, {50 + side * 40, y - 32}}, 3, 2.6f, 1), line,
                0.5f);
    // Drawn last to cover the ribs' roots.
    pen.within(shape, Path::stroke({{50, 100}, {50, 50}, {50, 8}}, 6, 5, 1), line);
}

}  // namespace

// Gives the outline for a name and throws when there is none, so a misspelt recipe fails instead
// of leaving a gap.
Path shapeNamed(const std::string& name)
{
    for (const Outline& outline : outlines)
        if (name == outline.name) return read(outline.points);
    if (name == "orb") return Path::circle({50, 50}, 46);
    // With equal radii, a star of five points is a regular figure of ten corners.
    if (name == "round") return Path::star({50, 50}, 46, 46, 5);
    if (name == "star") return Path::star({50, 54}, 50, 23, 5);
    if (name == "sun") return Path::star({50, 50}, 50, 33, 12);
    if (name == "pool") return Path::ellipse({50, 50}, 100, 32);
    if (name == "band") return Path::rounded({0, 36, 100, 28}, 14);
    if (name == "claw") return Path::stroke({{26, 96}, {22, 56}, {44, 20}, {88, 4}}, 30, 30, 1, 0.1f);
    if (name == "horn")
        return Path::stroke({{54, 98}, {16, 86}, {6, 48}, {30, 10}, {74, 8}, {94, 42}, {76, 62}}, 40, 34, 1,
                            0.12f);
    if (name == "coral") return coral();
    if (name == "web") return web();
    if (name == "gnat") return gnat();
    if (name == "talon") return talon();
    if (name == "blossom") return blossom();
    if (name == "hoop") return hoop();
    // The inner edge and the notches tell these two apart: the mane is a broad band with deep
    // teeth, 42 against 56, and the halo a thin one with barely any, 55.5 against 56.
    if (name == "mane") return aureole(15, 30, 42);
    if (name == "halo") return aureole(24, 49, 55.5f);
    throw std::runtime_error("no shape " + name);
}

// The body with its outline is painted for every surface; a surface without a branch leaves it
// plain. The patterns are clipped to the shape, except for the facets, which are built from its
// corners.
void drawShape(Pen& pen, const std::string& name, Color color, const std::string& surface, float outline)
{
    const Path shape = shapeNamed(name);
    const Color line = shaded(color, 0.5f);
    pen.body(shape, Fill::slanted({lighter(color, 0.45f), color, shaded(color, 0.34f)}), color, outline);
    if (surface == "cut") {
        drawFacets(pen, shape, color);
    } else if (surface == "ribbed") {
        drawRibs(pen, shape, line);
    } else if (surface == "ridged") {
        // Shades the half from x = 50 on, then sets a light ridge at 49 along the border.
        pen.within(shape, Path::rect({50, -10, 60, 120}), shaded(color, 0.45f), 0.75f);
        pen.within(shape, Path::stroke({{49, 100}, {49, 50}, {49, 0}}, 3, 4, 1), lighter(color, 0.7f), 0.9f);
    } else if (surface == "fanned") {
        // Rays that start close together at the bottom and spread towards the top: an x of 56
        // leads from 55.6 to 106.
        for (float x : {-56.0f, -34.0f, -12.0f, 12.0f, 34.0f, 56.0f})
            pen.within(shape, Path::stroke({{50 + x * 0.1f, 94}, {50 + x * 0.7f, 44}, {50 + x, -4}}, 1, 4, 4),
                       line, 0.7f);
    } else if (surface == "ringed") {
        constexpr Point Middle{50, 46};
        // Draws rays, not circles: thirteen of them, as 12 * 27.7 = 332.4 is the last below 360.
        // The middle of each is 7 degrees further round, which bends it.
        for (float ring = 0; ring < 360; ring += 27.7f)
            pen.within(shape,
                       Path::stroke(
                           {around(Middle, ring, 14), around(Middle, ring + 7, 34), around(Middle, ring, 62)},
                           2, 5, 5),
                       line, 0.8f);
    }
}

void Looks::thing(Canvas& canvas, const Recipe& recipe)
{
    const std::string name = recipe.kind(0, "rock");
    const float turn = recipe.number("turn", 0) * Pi / 180, c = std::cos(turn), s = std::sin(turn),
                side = recipe.is("flipped") ? -1.0f : 1.0f;
    const Size size = canvas.size();
    // Outline and margin grow with the shorter side: 100 gives a line of 3.2 and a margin of 8.2,
    // which leaves 83.6 for the shape.
    const float small = std::min(size.width, size.height), line = 1.6f + small * 0.016f,
                room = line + small * 0.05f;
    // Turned and measured somewhere in the open, then put into the middle.
    constexpr Transform Away{1, 0, 0, 1, 400, 400};
    // Mirrors x first and turns afterwards, so the turn has the same sense whether flipped or not.
    const Transform turned{side * c, side * s, -s, c, 0, 0};
    const Rect box = Mask(shapeNamed(name).moved(Away * turned)).place();
    // The tighter side decides and proportions are kept: a box of 80 by 92 in a free space of 83.6
    // is scaled by 83.6 / 92 = 0.91.
    const float zoom = std::min((size.width - 2 * room) / box.width, (size.height - 2 * room) / box.height);
    // Takes the 400 of the measuring place off again before scaling. What remains is the shift
    // that brings the box's middle to the canvas's: with 50 for both and a zoom of 0.9 it is 50 -
    // 45 = 5.
    const Point corner = canvas.place().middle() - (box.middle() - Point{400, 400}) * zoom;
    const Transform place = Transform{zoom, 0, 0, zoom, corner.x, corner.y} * turned;

    const Mask shape(shapeNamed(name).moved(place));
    // The glow has to come before the shape, which covers all but its rim.
    if (!recipe.option("light").empty())
        canvas.paint(shape.grown(line + 2).blurred(5), recipe.color("light", Palette::Gold));
    Pen pen(canvas, place);
    // The line was measured on the canvas, while the pen draws in the field's coordinates, hence
    // the division by its scale.
    drawShape(pen, name, recipe.color("color", Palette::Gray), recipe.kind(1), line / pen.scale());
    // The gleam has its place on the canvas and does not turn with the shape. Shrinking the mask
    // by the line keeps it off the outline.
    if (recipe.is("shiny"))
        canvas.paint(shape.grown(-line) & Mask(Path::ellipse({size.width * 0.36f, size.height * 0.28f},
                                                             size.width * 0.26f, size.height * 0.16f)),
                     White, 0.8f);
}
