/*
 * Turns a recipe into a Person and paints that person from layered shapes. Person::of settles the
 * looks, from the recipe where it gives them and otherwise from the person's number; drawFigure
 * then walks bodyParts, and drawBodyPart sends each part to its painter. The painters share one
 * space, with x = 0 down the middle, the ground near y = 0 and negative y upwards. What is painted
 * later covers what came before, so the order of calls is part of the drawing.
 */
#include "art/Person.h"

#include <cmath>
#include <cstdlib>
#include <iterator>
#include <random>

#include "art/Shapes.h"

using namespace Palette;

namespace {

// The face's middle, and what 1 is in its measures.
constexpr Point Middle{0, -272};
constexpr float Half = 78;

// Converts the face's measures to the pen's: on(0, 0.97), the chin, is {0, -196.3}. Only positions
// are converted; sizes handed to Path need the factor Half written out.
Point on(float x, float y)
{
    return Middle + Point{x, y} * Half;
}

constexpr Color HairColors[] = {{92, 60, 48},    {250, 204, 92},  {60, 62, 92},    {236, 108, 84},
                                {242, 150, 188}, {122, 186, 232}, {206, 212, 226}, {150, 110, 204},
                                {112, 180, 112}, {224, 136, 62},  {70, 130, 176},  {180, 62, 78}};
constexpr Color EyeColors[] = {{60, 132, 220}, {62, 166, 96},  {200, 84, 60},
                               {140, 88, 206}, {226, 158, 40}, {214, 84, 140}};
constexpr Color Skins[] = {{255, 228, 204}, {252, 216, 186}, {255, 234, 216}, {226, 176, 138}};
// None, flame, water, tree.
constexpr Color Cloths[] = {{238, 228, 206}, {214, 72, 68}, {66, 122, 214}, {92, 168, 88}};
constexpr Color Trims[] = {{255, 206, 96}, {250, 240, 220}, {86, 70, 112}, {214, 220, 234}};

// Works from back to front for each eye: dark rim, white, iris, pupil, highlights, lashes, then
// brow and blush, which closed eyes get too.
void drawEyes(Pen& pen, const Person& person)
{
    Color line = darker(person.hair, 0.75f);
    for (float side : {-1.0f, 1.0f}) {
        // The 0.05 moves both eyes to the right, to 0.52 and -0.42. drawMouth shifts by the same
        // amount, so the features stay together on a slightly turned face.
        Point eye = on(side * 0.47f + 0.05f, 0.16f);
        float wide = 0.36f * Half, high = 0.52f * Half;
        bool isClosed = person.face == Face::Happy || person.face == Face::Asleep ||
                        (person.face == Face::Wink && side > 0);
        if (isClosed) {
            // With y pointing down, +10 sags the middle of the lid below its ends, and -12 arches
            // it above them.
            float bend = person.face == Face::Asleep ? 10.0f : -12.0f;
            pen.fill(Path::stroke({eye + Point{-wide * 0.6f, 4}, eye + Point{0, 4 + bend},
                                   eye + Point{wide * 0.6f, 4}},
                                  2, 6, 2),
                     line);
        } else {
            // The height must be final before the shapes below, since white, iris, lashes and brow
            // all depend on it. The normal 40.6 becomes 45.4 when surprised and 34.1 for a man; a
            // surprised man gets both factors.
            if (person.face == Face::Surprised) high *= 1.12f;
            if (person.isMan) high *= 0.84f;
            Path white = Path::ellipse(eye, wide, high);
            pen.fill(Path::ellipse(eye, wide + 3, high + 3), line);
            pen.fill(white, Fill::down({{220, 220, 236}, White, White}));
            Point look = eye + Point{2.5f, 1};
            // The offset of the gaze pushes the iris past the white: it reaches 12.1 + 2.5 = 14.6
            // to the right, while the white ends at 14. Clipping cuts off the rest.
            pen.within(white, Path::ellipse(look, wide * 0.86f, high * 0.92f),
                       Fill::down({darker(person.eyes, 0.55f), person.eyes, lighter(person.eyes, 0.6f)}));
            pen.within(white, Path::ellipse(look, wide * 0.42f, high * 0.46f), darker(person.eyes, 0.8f));
            pen.fill(Path::ellipse(eye + Point{-3.5f, -high * 0.24f}, wide * 0.36f, high * 0.26f), White);
            pen.fill(Path::ellipse(eye + Point{5, high * 0.24f}, wide * 0.2f, high * 0.13f), White, 0.85f);
            // Lashes, with a flick outwards.
            float flick = person.isMan ? 0.1f : 0.2f;
            // Multiplying x by side makes the stroke run from the nose outwards on both eyes, so
            // the flick and the thickest spot, 0.6 of the way along, fall on the outer half.
            pen.fill(
                Path::stroke({eye + Point{-side * wide * 0.62f, -high * 0.3f}, eye + Point{0, -high * 0.6f},
                              eye + Point{side * wide * 0.55f, -high * 0.36f},
                              eye + Point{side * wide * (0.66f + flick), -high * flick}},
                             2, 8, 1, 0.6f),
                line);
        }
        // A positive tilt lowers the inner end of the brow and lifts the outer one: angry gives 9
        // and -2.6, sad gives -8 and 4.2.
        float tilt = person.face == Face::Angry ? 9 : person.face == Face::Sad ? -8 : 0;
        float raise = person.face == Face::Surprised ? 8.0f : 0.0f;
        Point brow = eye + Point{0, -high * 0.5f - 13 - raise};
        pen.fill(Path::stroke({brow + Point{-side * 13, tilt}, brow - Point{0, 3},
                               brow + Point{side * 13, 1 - tilt * 0.4f}},
                              1.5f, 4.5f, 1.5f),
                 darker(person.hair, 0.45f));
        pen.fill(Path::ellipse(on(side * 0.62f + 0.03f, 0.5f), 26, 13),
                 Fill::around({{255, 120, 120, 130}, {255, 120, 120, 0}}));
    }
}

void drawMouth(Pen& pen, const Person& person)
{
    Point mouth = on(0.05f, 0.62f);
    Color line = darker(person.skin, 0.7f);
    if (person.face == Face::Happy || person.face == Face::Surprised || person.face == Face::Wink) {
        bool isRound = person.face == Face::Surprised;
        Path open = isRound ? Path::ellipse(mouth, 13, 17)
                            : Path::blob({mouth + Point{-13, -4}, mouth + Point{0, -2}, mouth + Point{13, -4},
                                          mouth + Point{7, 10}, mouth + Point{-7, 10}});
        pen.body(open, {178, 58, 66}, 1.6f);
        pen.within(open, Path::ellipse(mouth + Point{0, 9}, 14, 10), Color{250, 140, 140});
    } else {
        // The middle point sinks by 5 for a smile or rises by 4 for a frown; calm and sleeping
        // faces take the smile.
        float bend = person.face == Face::Sad || person.face == Face::Angry ? -4.0f : 5.0f;
        pen.fill(
            Path::stroke({mouth - Point{10, 0}, mouth + Point{0, bend}, mouth + Point{10, 0}}, 1, 3.6f, 1),
            line);
    }
}

struct Lock {
    Point tip, root;
};

// The locks over the forehead, from the right to the left: their tips, and where each meets the next.
const std::vector<Lock>& locksOf(int bangs)
{
    // Built once and handed out by reference. Each row must run from right to left and end with
    // the root {-1.1, 0}, because the hairline in drawHead starts at {1.06, 0} and begins its way
    // back over the crown from the last root.
    static const std::vector<Lock> all[] = {
        // Even.
        {{{0.98f, 0.62f}, {0.82f, -0.2f}},
         {{0.56f, -0.02f}, {0.36f, -0.3f}},
         {{0.1f, 0}, {-0.08f, -0.3f}},
         {{-0.36f, -0.02f}, {-0.56f, -0.3f}},
         {{-0.74f, 0.04f}, {-0.86f, -0.2f}},
         {{-1, 0.62f}, {-1.1f, 0}}},
        // Swept to one side.
        {{{1, 0.5f}, {0.86f, -0.3f}},
         {{0.62f, 0.02f}, {0.5f, -0.62f}},
         {{-0.1f, -0.1f}, {-0.12f, -0.5f}},
         {{-0.52f, 0}, {-0.6f, -0.3f}},
         {{-0.94f, 0.4f}, {-1.1f, 0}}},
        // Spiky.
        {{{1.12f, 0.3f}, {0.84f, -0.2f}},
         {{0.66f, 0.16f}, {0.44f, -0.4f}},
         {{0.24f, 0.08f}, {0.04f, -0.44f}},
         {{-0.24f, 0.14f}, {-0.34f, -0.4f}},
         {{-0.66f, 0.1f}, {-0.8f, -0.2f}},
         {{-1.14f, 0.34f}, {-1.1f, 0}}},
        // Parted in the middle.
        {{{1.02f, 0.7f}, {0.88f, 0}},
         {{0.74f, 0.1f}, {0.06f, -0.92f}},
         {{-0.7f, 0.1f}, {-0.88f, 0}},
         {{-1.02f, 0.7f}, {-1.1f, 0}}},
        // Over one eye.
        {{{1, 0.4f}, {0.88f, -0.3f}},
         {{0.7f, -0.04f}, {0.4f, -0.7f}},
         {{-0.2f, 0.16f}, {-0.24f, -0.06f}},
         {{-0.6f, 0.56f}, {-0.72f, 0.2f}},
         {{-0.98f, 0.72f}, {-1.1f, 0}}},
        // Short.
        {{{0.98f, 0.1f}, {0.8f, -0.42f}},
         {{0.46f, -0.26f}, {0.3f, -0.52f}},
         {{-0.04f, -0.24f}, {-0.2f, -0.52f}},
         {{-0.52f, -0.24f}, {-0.76f, -0.44f}},
         {{-0.98f, 0.1f}, {-1.1f, 0}}},
    };
    // Numbers past the table wrap round, so a recipe's 7 gives row 1.
    return all[size_t(bangs) % std::size(all)];
}

// Bears are bears.
void drawBearHead(Pen& pen, const Person& person)
{
    // Stands in for all of drawHead's work, so bears show neither bangs nor an expression.
    Path head =
        Path::blob({on(-1.06f, -0.5f), on(-1.2f, 0.2f), on(-0.9f, 0.74f), on(0, 0.98f), on(0.9f, 0.74f),
                    on(1.2f, 0.2f), on(1.06f, -0.5f), on(0.5f, -1.12f), on(-0.5f, -1.12f)});
    // The hair colour serves as fur here and in drawEars and, unless the recipe sets a skin, also
    // for the neck and hands.
    pen.body(head, person.hair, 2.6f);
    pen.body(Path::ellipse(on(0.04f, 0.5f), 0.92f * Half, 0.62f * Half), lighter(person.hair, 0.72f), 1.8f);
    for (float side : {-1.0f, 1.0f}) {
        Point eye = on(side * 0.5f + 0.04f, 0.06f);
        pen.fill(Path::ellipse(eye, 17, 22), Ink);
        pen.fill(Path::ellipse(eye - Point{3, 4}, 7, 8), White);
        pen.fill(Path::ellipse(on(side * 0.8f, 0.4f), 24, 14),
                 Fill::around({{255, 120, 120, 140}, {255, 120, 120, 0}}));
    }
    pen.fill(Path::ellipse(on(0.04f, 0.34f), 22, 15), Ink);
    pen.fill(Path::ellipse(on(0, 0.3f), 8, 4), White, 0.8f);
    pen.fill(Path::stroke(
                 {on(-0.2f, 0.58f), on(-0.08f, 0.66f), on(0.04f, 0.54f), on(0.16f, 0.66f), on(0.28f, 0.58f)},
                 2, 4, 2),
             Ink);
}

// The layers matter: elf ears go first so that the face covers their inner ends, and the hair
// comes last so that the locks fall over eyes and brows.
void drawHead(Pen& pen, const Person& person)
{
    if (person.tribe == Tribe::Bear) return drawBearHead(pen, person);
    Color skin = person.skin;
    if (person.tribe == Tribe::Elf)
        for (float side : {-1.0f, 1.0f}) {
            pen.body(Path::blob({on(side * 0.88f, 0), on(side * 1.2f, -0.16f), on(side * 1.44f, -0.42f),
                                 on(side * 1.3f, 0.08f), on(side * 0.92f, 0.34f)}),
                     skin, 2.2f);
            pen.fill(Path::stroke({on(side * 0.98f, 0.1f), on(side * 1.16f, -0.06f), on(side * 1.34f, -0.3f)},
                                  2, 5, 1),
                     Color{240, 150, 130}, 0.6f);
        }
    Path face = Path::blob({on(-0.94f, -0.4f), on(-0.98f, 0.16f), on(-0.78f, 0.6f), on(-0.3f, 0.9f),
                            on(0, 0.97f), on(0.3f, 0.9f), on(0.78f, 0.6f), on(0.98f, 0.16f), on(0.94f, -0.4f),
                            on(0.5f, -1), on(-0.5f, -1)});
    pen.body(face, Fill::down({darker(skin, 0.12f), skin, skin, mix(skin, {250, 170, 150}, 0.25f)}), skin,
             2.4f);
    drawEyes(pen, person);
    drawMouth(pen, person);
    pen.fill(Path::ellipse(on(0.05f, 0.42f), 5, 3), darker(skin, 0.3f), 0.7f);

    // The shade of the hair, then the hair from the crown to the tips.
    const auto& locks = locksOf(person.bangs);
    // Traces the hair's edge from the right temple down to each tip and up to each root, then back
    // over the crown. Each bend point is the middle of its stretch, nudged a little: from {1.06,
    // 0} to a first tip at {0.98, 0.62} it is {1.12, 0.37}. drop lowers the tips, the roots and
    // their bend points, but not the start or the crown.
    auto hairline = [&](float drop) {
        Path path;
        path.move(on(1.06f, 0));
        Point before{1.06f, 0};
        for (auto& lock : locks) {
            Point by{(before.x + lock.tip.x) / 2 + 0.1f, (before.y + lock.tip.y) / 2 + 0.06f};
            path.curve(on(by.x, by.y + drop), on(lock.tip.x, lock.tip.y + drop));
            by = {(lock.root.x + lock.tip.x) / 2 - 0.04f, (lock.root.y + lock.tip.y) / 2 + 0.02f};
            path.curve(on(by.x, by.y + drop), on(lock.root.x, lock.root.y + drop));
            before = lock.root;
        }
        path.curve(on(-1.3f, -0.9f), on(-0.66f, -1.36f)).curve(on(0, -1.72f), on(0.66f, -1.36f));
        path.curve(on(1.3f, -0.9f), on(1.06f, 0));
        return path;
    };
    // The same edge moved 0.12, or 9.4 units, lower. It is painted before the hair, which then
    // leaves only a strip in sight under the bangs, and it is clipped so that no shade falls
    // beside the face.
    pen.within(face, hairline(0.12f), darker(skin, 0.45f), 0.4f);
    Path hair = hairline(0);
    pen.body(hair,
             Fill::down({lighter(person.hair, 0.22f), person.hair, darker(person.hair, 0.12f),
                         lighter(person.hair, 0.15f)}),
             person.hair, 2.6f);
    for (auto& lock : locks)
        pen.within(hair,
                   Path::stroke({on(lock.root.x * 0.35f, -1.3f), on(lock.root.x * 0.8f, -0.9f),
                                 on(lock.root.x, lock.root.y)},
                                0.5f, 2.6f, 1.5f),
                   darker(person.hair, 0.5f), 0.6f);
    pen.within(hair,
               Path::stroke({on(-0.86f, -0.66f), on(-0.44f, -0.98f), on(0.1f, -1.06f), on(0.6f, -0.9f),
                             on(0.9f, -0.62f)},
                            2, 15, 2),
               White, 0.38f);
}

// Painted as a part of its own, named "hair" in drawBodyPart, so whether it lies behind the head
// depends on the order of bodyParts.
void drawBackHair(Pen& pen, const Person& person)
{
    if (person.tribe == Tribe::Bear) return;
    Color dark = darker(person.hair, 0.18f);
    Fill fill = Fill::down({person.hair, dark, person.hair});
    auto strands = [&](const Path& hair, float bottom) {
        for (float x : {-0.7f, -0.35f, 0.0f, 0.35f, 0.7f})
            pen.within(hair,
                       Path::stroke({on(x * 0.8f, -0.5f), on(x, 0.4f), on(x * 1.05f, bottom)}, 0.5f, 3, 1),
                       darker(person.hair, 0.45f), 0.5f);
    };
    Path hair;
    switch (person.backHair) {
        case 0:  // short
            hair = Path::blob({on(-1.02f, -0.6f), on(-1.06f, 0.3f), on(-0.7f, 0.86f), on(0, 0.8f),
                               on(0.7f, 0.86f), on(1.06f, 0.3f), on(1.02f, -0.6f), on(0, -1.3f)});
            pen.body(hair, fill, person.hair, 2.6f);
            break;
        case 1:  // to the shoulders
            hair = Path::blob({on(-1.06f, -0.5f), on(-1.14f, 0.4f), on(-1.12f, 1.06f), on(-0.5f, 1.2f),
                               on(0, 1.1f), on(0.5f, 1.2f), on(1.12f, 1.06f), on(1.14f, 0.4f),
                               on(1.06f, -0.5f), on(0, -1.3f)});
            pen.body(hair, fill, person.hair, 2.6f);
            strands(hair, 1);
            break;
        case 2:  // long
            hair = Path::polygon({});
            hair.move(on(-1, -0.6f))
                .curve(on(-1.26f, 0.4f), on(-1.1f, 1.18f))
                .line(on(-0.8f, 0.98f))
                .line(on(-0.62f, 1.24f))
                .line(on(-0.3f, 1.02f))
                .line(on(0, 1.26f));
            hair.line(on(0.3f, 1.02f))
                .line(on(0.62f, 1.24f))
                .line(on(0.8f, 0.98f))
                .line(on(1.1f, 1.18f))
                .curve(on(1.26f, 0.4f), on(1, -0.6f))
                .curve(on(0, -1.6f), on(-1, -0.6f));
            pen.body(hair, fill, person.hair, 2.6f);
            strands(hair, 1.1f);
            break;
        case 3:  // two tails
            // Tails and ties come before the rounded back of the head, which then overlaps the
            // tails' inner edges.
            for (float side : {-1.0f, 1.0f}) {
                Path tail =
                    Path::blob({on(side * 0.74f, -0.66f), on(side * 1.18f, -0.5f), on(side * 1.2f, 0.3f),
                                on(side * 1.02f, 1.2f), on(side * 0.84f, 0.4f)});
                pen.body(tail, fill, person.hair, 2.6f);
                pen.within(
                    tail,
                    Path::stroke({on(side * 0.96f, -0.5f), on(side * 1.06f, 0.2f), on(side, 1)}, 1, 4, 1),
                    darker(person.hair, 0.45f), 0.5f);
                pen.body(Path::circle(on(side * 0.9f, -0.56f), 9), person.trim, 2);
            }
            pen.body(Path::ellipse(on(0, -0.1f), 1.9f * Half, 1.7f * Half), fill, person.hair, 2.6f);
            break;
        case 4:  // one tail
            hair = Path::blob({on(0.2f, -1.2f), on(0.9f, -1.34f), on(1.2f, -0.6f), on(1.14f, 0.5f),
                               on(0.86f, 1.1f), on(0.84f, 0.2f), on(0.5f, -0.6f)});
            pen.body(hair, fill, person.hair, 2.6f);
            pen.body(Path::circle(on(0.52f, -1.08f), 10), person.trim, 2);
            pen.body(Path::ellipse(on(0, -0.1f), 1.9f * Half, 1.7f * Half), fill, person.hair, 2.6f);
            break;
        // Takes 5 from the dice as well as other numbers a recipe may give.
        default:  // wild
            hair = Path::star(on(0, -0.1f), 1.2f * Half, 0.94f * Half, 11, 8);
            pen.body(hair, fill, person.hair, 2.6f);
    }
}

// Elves get their ears in drawHead, under the face; tribes not named here get nothing.
void drawEars(Pen& pen, const Person& person)
{
    for (float side : {-1.0f, 1.0f}) {
        if (person.tribe == Tribe::Animal) {
            pen.body(Path::blob({on(side * 0.3f, -1.2f), on(side * 0.62f, -1.62f), on(side * 0.98f, -1.94f),
                                 on(side * 1.1f, -1.4f), on(side * 1.02f, -0.84f)}),
                     person.hair, 2.6f);
            pen.fill(Path::blob({on(side * 0.58f, -1.24f), on(side * 0.76f, -1.5f), on(side * 0.92f, -1.68f),
                                 on(side * 0.98f, -1.3f), on(side * 0.9f, -1)}),
                     Color{255, 190, 190});
        } else if (person.tribe == Tribe::Demon) {
            // The horn starts at its full 24 and, with the widest point only 0.05 of the way
            // along, narrows to 1 over the rest.
            pen.body(Path::stroke({on(side * 0.6f, -1.02f), on(side * 1.02f, -1.3f), on(side * 1.18f, -1.62f),
                                   on(side * 0.96f, -1.94f)},
                                  24, 24, 1, 0.05f),
                     {120, 70, 120}, 2.6f);
            for (float part : {0.3f, 0.5f})
                pen.fill(Path::stroke({on(side * (0.72f + part * 0.5f), -1.02f - part * 0.6f),
                                       on(side * (0.9f + part * 0.5f), -1.16f - part * 0.6f)},
                                      1, 3, 1),
                         Color{230, 190, 230}, 0.6f);
        } else if (person.tribe == Tribe::Bear) {
            pen.body(Path::circle(on(side * 0.86f, -0.98f), 25), person.hair, 2.6f);
            pen.fill(Path::circle(on(side * 0.86f, -0.96f), 13), lighter(person.hair, 0.6f));
        }
    }
}

// What only one of the rarest wears, made of shapes: where its middle is in the face's measures, and how
// large it is. Those beside the head are there twice.
struct Ornament {
    // Matched against Person::hat; rows that share a number make up one headdress.
    int hat;
    const char* shape;
    const char* surface;
    Color color;
    // From x = 0.5 on, drawOrnaments adds a mirrored copy; nearer the middle there is just one.
    Point at;
    Size size;
    float turn = 0;
};
// Rows are painted from top to bottom, so a later one lies over an earlier one with the same
// number. The numbers 8 to 15 are beyond what the dice in Person::of can give.
constexpr Ornament ornaments[] = {
    // Petals of a lotus
    {8, "petal", "ridged", {186, 30, 52}, {1, -1.2f}, {0.7f, 1.2f}, 56},
    {8, "petal", "ridged", {226, 52, 60}, {0.6f, -1.48f}, {0.7f, 1.2f}, 28},
    {8, "petal", "ridged", {250, 100, 84}, {0, -1.5f}, {0.76f, 1.1f}},
    {8, "orb", "", Gold, {0, -1.02f}, {0.34f, 0.34f}},
    // Fins and coral
    {9, "shell", "fanned", {120, 226, 232}, {1.26f, -0.7f}, {0.9f, 1.1f}, 38},
    {9, "coral", "", {250, 150, 170}, {0, -1.58f}, {1.1f, 0.84f}},
    {9, "orb", "", White, {0, -1.16f}, {0.3f, 0.3f}},
    // A witch's hat
    {10, "cone", "", {84, 62, 132}, {0.14f, -1.44f}, {2.1f, 1.24f}},
    {10, "brim", "", {66, 48, 110}, {0, -0.94f}, {3.46f, 1.7f}},
    {10, "moon", "", Gold, {0, -1.2f}, {0.4f, 0.4f}},
    // Wings
    {11, "pinion", "ridged", {214, 224, 244}, {1.36f, -0.86f}, {0.52f, 0.9f}, 58},
    {11, "pinion", "ridged", {232, 238, 252}, {1.34f, -1.16f}, {0.56f, 1.2f}, 34},
    {11, "pinion", "ridged", White, {1.12f, -1.36f}, {0.6f, 1.32f}, 10},
    {11, "orb", "", Gold, {0.98f, -0.72f}, {0.4f, 0.4f}},
    // A wolf's fur
    {12, "wolf", "", {150, 164, 182}, {0, -1.16f}, {2.8f, 1.8f}},
    {12, "fang", "", White, {0.56f, -0.62f}, {0.26f, 0.4f}, 180},
    {12, "petal", "", {90, 98, 122}, {1.1f, -1.66f}, {0.34f, 0.56f}, 20},
    {12, "orb", "", Gold, {0.5f, -1.22f}, {0.24f, 0.2f}},
    {12, "orb", "", Ink, {0, -0.72f}, {0.34f, 0.24f}},
    // A hammer of gold
    {13, "mallet", "", Gold, {0, -1.54f}, {1.8f, 1}},
    {13, "band", "", Amber, {0.62f, -1.72f}, {0.66f, 0.66f}, 90},
    // A ring of stars
    {14, "halo", "", {255, 226, 130}, {0, -0.46f}, {2.7f, 2.7f}},
    {14, "star", "cut", {255, 236, 160}, {0, -1.76f}, {0.56f, 0.56f}},
    {14, "star", "cut", {255, 236, 160}, {0.9f, -1.46f}, {0.46f, 0.46f}, 20},
    {14, "star", "cut", {255, 236, 160}, {1.46f, -0.66f}, {0.52f, 0.52f}, 40},
    // A mane
    {15, "mane", "", {178, 82, 36}, {0, -0.5f}, {3.02f, 3.02f}},
};

void drawOrnaments(Pen& pen, const Person& person)
{
    for (const Ornament& ornament : ornaments) {
        if (ornament.hat != person.hat) continue;
        for (float side : {1.0f, -1.0f}) {
            // The lotus, for example, has petals at x = 1, 0.6 and 0, which makes two, two and
            // one.
            if (side < 0 && ornament.at.x < 0.5f) continue;
            const Point middle = on(ornament.at.x, ornament.at.y);
            // Mirroring has to come before placing. It flips about x = 0, the face's middle, so a
            // shape at 1 lands at -1 with its tilt reversed; flipped after placing, it would stay
            // on the right.
            Pen part = (side < 0 ? pen.mirrored() : pen).placed({1, 0, 0, 1, middle.x, middle.y});
            // Once placed, {0, 0} is the ornament's own middle, so it spins on the spot.
            part.turn(ornament.turn, {0, 0});
            const Size size = ornament.size * (Half / 100);
            // Gives the shape a field of 100 x 100 centred on its place: size {0.7, 1.2} makes the
            // scales 0.546 and 0.936, which cover 54.6 by 93.6 units. It comes after the turn, so
            // the stretch follows the tilted axes.
            Pen field = part.placed({size.width, 0, 0, size.height, -50 * size.width, -50 * size.height});
            // Dividing by the width scale cancels the field's own scaling, so this number is again
            // 2.6 in the face's pen, the same as for the hair.
            drawShape(field, ornament.shape, ornament.color, ornament.surface, 2.6f / size.width);
        }
    }
}

// Numbers 0 and 7 draw nothing here. Those from 8 on are painted by drawOrnaments instead, so they
// too end in the default.
void drawHat(Pen& pen, const Person& person)
{
    Color cloth = person.cloth, trim = person.trim;
    switch (person.hat) {
        case 1:  // ribbon
            for (float side : {-1.0f, 1.0f})
                pen.body(Path::blob({on(0.62f, -1.22f), on(0.62f + side * 0.26f, -1.52f),
                                     on(0.62f + side * 0.5f, -1.36f), on(0.62f + side * 0.42f, -1.02f)}),
                         cloth, 2.4f);
            pen.body(Path::circle(on(0.62f, -1.22f), 9), trim, 2.2f);
            break;
        case 2:  // crown
            pen.body(Path::polygon({on(-0.5f, -1.2f), on(-0.58f, -1.74f), on(-0.26f, -1.46f), on(0, -1.86f),
                                    on(0.26f, -1.46f), on(0.58f, -1.74f), on(0.5f, -1.2f)}),
                     Gold, 2.6f);
            for (float x : {-0.3f, 0.0f, 0.3f})
                pen.body(Path::circle(on(x, -1.3f), 5), x == 0 ? Red : Blue, 1.4f);
            break;
        case 3: {  // pointed hat
            Path hat;
            hat.move(on(-0.72f, -1.06f))
                .curve(on(-0.3f, -1.6f), on(0.2f, -2))
                .curve(on(0.4f, -1.94f), on(0.3f, -1.76f))
                .curve(on(0.56f, -1.4f), on(0.74f, -1.06f))
                .curve(on(0, -1.3f), on(-0.72f, -1.06f));
            pen.body(hat, cloth, 2.6f);
            pen.within(hat, Path::stroke({on(-0.7f, -1.14f), on(0, -1.34f), on(0.72f, -1.14f)}, 14, 14, 14),
                       trim);
            pen.body(Path::blob({on(-1.3f, -0.78f), on(-0.6f, -1.08f), on(0, -1.16f), on(0.6f, -1.08f),
                                 on(1.3f, -0.78f), on(0, -1)}),
                     darker(cloth, 0.12f), 2.6f);
            break;
        }
        case 4:  // circlet
            pen.fill(Path::stroke({on(-1, -0.62f), on(0, -0.86f), on(1, -0.62f)}, 5, 7, 5),
                     darker(Gold, 0.4f));
            pen.fill(Path::stroke({on(-1, -0.63f), on(0, -0.88f), on(1, -0.63f)}, 2, 4, 2), Gold);
            pen.body(Path::star(on(0, -0.82f), 14, 8, 4), person.eyes, 2);
            break;
        case 5:  // flowers
            for (Point at : {Point{-0.86f, -0.92f}, {-0.62f, -1.14f}, {-0.98f, -0.62f}}) {
                pen.body(Path::star(on(at.x, at.y), 15, 9, 5), {255, 170, 200}, 1.8f);
                pen.fill(Path::circle(on(at.x, at.y), 4), Gold);
            }
            break;
        case 6:  // headband with a feather
            pen.body(Path::blob({on(0.7f, -0.9f), on(0.9f, -1.6f), on(1.24f, -1.9f), on(1.16f, -1.3f),
                                 on(0.9f, -0.86f)}),
                     trim, 2.4f);
            pen.fill(Path::stroke({on(-1.02f, -0.6f), on(0, -0.96f), on(1.02f, -0.6f)}, 13, 16, 13),
                     darker(cloth, 0.6f));
            pen.fill(Path::stroke({on(-1.02f, -0.61f), on(0, -0.97f), on(1.02f, -0.61f)}, 9, 11, 9), cloth);
            break;
        default:
            break;
    }
}

// The neck comes first and runs from -206, above the chin, to -182, below the collar, so no gap
// shows at either end. After it, each outfit paints its skirt before the chest, which hides the
// waist.
void drawBody(Pen& pen, const Person& person)
{
    Color cloth = person.cloth, trim = person.trim;
    pen.body(Path::rect({-13, -206, 26, 24}), person.skin, 2);
    Path chest = Path::blob({{-16, -190},
                             {-40, -184},
                             {-42, -150},
                             {-32, -112},
                             {0, -104},
                             {32, -112},
                             {42, -150},
                             {40, -184},
                             {16, -190},
                             {0, -186}});
    // wide is half the width at the hem, and bottom is the height at its two sides; the middle
    // hangs lower.
    auto skirt = [&](float wide, float bottom, Color color) {
        // Men get a narrower and often shorter skirt: up is negative, so the smaller number is the
        // higher hem. The gown's 72 and -18 become 57.6 and -66, while the armour's hem at -72
        // stays.
        if (person.isMan) wide *= 0.8f, bottom = std::min(bottom, -66.0f);
        Path path;
        path.move({-30, -126})
            .curve({-wide * 0.7f, -110}, {-wide, bottom})
            .curve({0, bottom + 14}, {wide, bottom})
            .curve({wide * 0.7f, -110}, {30, -126});
        pen.body(path, color, 2.4f);
        for (float x : {-0.5f, 0.0f, 0.5f})
            pen.within(path, Path::stroke({{x * 40, -120}, {x * wide * 1.1f, bottom + 6}}, 0.5f, 3, 3),
                       darker(color, 0.45f), 0.6f);
        // The hem bends halfway to its control point at bottom + 14, so its lowest point is bottom
        // + 7, where the middle of the trim lies. Clipping keeps the trim on the cloth.
        pen.within(path, Path::stroke({{-wide, bottom - 6}, {0, bottom + 7}, {wide, bottom - 6}}, 6, 6, 6),
                   trim);
    };
    switch (person.outfit) {
        case 7:  // armour with a cape
            // The cape is painted ahead of the shared armour, so falling through puts the skirt
            // and chest over it.
            for (float side : {-1.0f, 1.0f})
                pen.body(Path::blob({{side * 30, -186},
                                     {side * 50, -120},
                                     {side * 71, -30},
                                     {side * 50, -16},
                                     {side * 34, -100}}),
                         cloth, 2.6f);
            [[fallthrough]];
        case 0:  // armour
            skirt(44, -72, darker(cloth, 0.25f));
            pen.body(chest, Silver, 2.6f);
            pen.within(chest, Path::polygon({{-14, -192}, {14, -192}, {20, -104}, {-20, -104}}), cloth);
            pen.body(Path::star({0, -152}, 14, 7, 4), trim, 2);
            for (float side : {-1.0f, 1.0f}) pen.body(Path::ellipse({side * 40, -178}, 32, 26), Silver, 2.4f);
            break;
        case 1:  // robe
            skirt(60, -34, cloth);
            pen.body(chest, cloth, 2.6f);
            pen.within(chest, Path::polygon({{-12, -194}, {12, -194}, {0, -140}}), lighter(trim, 0.5f));
            pen.fill(Path::stroke({{-34, -122}, {0, -114}, {34, -122}}, 9, 10, 9), trim);
            break;
        case 2:  // dress
            // The wider, lighter skirt reaches lower than the one painted over it, which leaves a
            // band in sight.
            skirt(62, -58, lighter(cloth, 0.25f));
            skirt(50, -78, cloth);
            pen.body(chest, cloth, 2.6f);
            pen.within(chest, Path::ellipse({0, -188}, 54, 26), lighter(trim, 0.4f));
            pen.body(Path::star({0, -172}, 10, 5, 5), person.eyes, 1.8f);
            break;
        case 3:  // coat
            skirt(52, -52, cloth);
            pen.body(chest, cloth, 2.6f);
            pen.within(chest, Path::polygon({{-10, -194}, {10, -194}, {6, -104}, {-6, -104}}), Cream);
            for (float y : {-164.0f, -146.0f, -128.0f}) pen.fill(Path::circle({13, y}, 3.4f), trim);
            pen.body(Path::polygon({{-16, -192}, {-34, -180}, {-8, -158}}), trim, 1.8f);
            pen.body(Path::polygon({{16, -192}, {34, -180}, {8, -158}}), trim, 1.8f);
            break;
        case 4:  // scout
            skirt(42, -84, darker({142, 96, 66}, 0.1f));
            pen.body(chest, lighter(cloth, 0.1f), 2.6f);
            pen.within(chest, Path::stroke({{-40, -182}, {0, -150}, {36, -116}}, 9, 9, 9),
                       Color{120, 80, 52});
            pen.fill(Path::stroke({{-33, -118}, {0, -110}, {33, -118}}, 9, 9, 9), Color{120, 80, 52});
            pen.body(Path::rounded({-7, -120, 14, 13}, 3), Gold, 1.8f);
            pen.body(Path::blob({{-34, -190}, {0, -200}, {34, -190}, {26, -174}, {0, -168}, {-26, -174}}),
                     cloth, 2.2f);
            break;
        case 6:  // gown
            skirt(72, -18, darker(cloth, 0.2f));
            skirt(56, -52, cloth);
            pen.body(chest, cloth, 2.6f);
            pen.within(chest, Path::ellipse({0, -188}, 60, 40), person.skin);
            pen.fill(Path::stroke({{-34, -122}, {0, -114}, {34, -122}}, 9, 10, 9), trim);
            pen.body(Path::star({0, -164}, 13, 6, 4), person.eyes, 1.8f);
            break;
        default:  // fur
            skirt(46, -74, darker(cloth, 0.2f));
            pen.body(chest, cloth, 2.6f);
            // The transform halves y and then subtracts 93, so the star's middle stays at -186
            // while its reach up and down shrinks from 44 to 22.
            pen.body(Path::star({0, -186}, 44, 36, 14).moved({1, 0, 0, 0.5f, 0, -93}), Cream, 2.2f);
            pen.body(Path::circle({0, -164}, 8), person.eyes, 1.8f);
    }
}

// The right side; the left is its mirror image.
void drawLimb(Pen& pen, const Person& person, const std::string& limb)
{
    // Armour changes both sleeves and boots. The scout, number 4, stands between: no armour, but
    // the same narrow cuffs, and a sleeve of lighter cloth.
    const bool isArmoured = person.outfit == 0 || person.outfit == 7,
               hasSleeves = !isArmoured && person.outfit != 4;
    Color sleeve = hasSleeves ? person.cloth : isArmoured ? Silver : lighter(person.cloth, 0.1f);
    Color boot = isArmoured ? Silver : person.outfit == 2 ? lighter(person.cloth, 0.35f) : Color{126, 84, 58};
    if (limb == "arm") {
        pen.body(Path::stroke({{40, -178}, {54, -166}, {66, -150}}, 25, 27, 24), sleeve, 2.4f);
    } else if (limb == "hand") {
        float wide = hasSleeves ? 34.0f : 22.0f;
        // The hand is painted before the sleeve, so the cuff covers the wrist; loose sleeves open
        // to 34 and narrow ones to 22.
        pen.body(Path::circle({84, -117}, 12.5f), person.skin, 2.2f);
        pen.body(Path::stroke({{62, -156}, {73, -141}, {80, -126}}, 22, 26, wide, 0.3f), sleeve, 2.4f);
        pen.fill(Path::stroke({{80 - wide * 0.4f, -121}, {80 + wide * 0.36f, -130}}, 5, 6, 5), person.trim);
    } else if (limb == "leg") {
        pen.body(Path::stroke({{20, -100}, {22, -76}, {23, -54}}, 25, 25, 22),
                 person.outfit == 2 ? person.skin : darker(person.cloth, 0.45f), 2.4f);
    } else {
        // Limb names other than the three above come here, so the boot doubles as the fallback.
        pen.body(Path::blob({{12, -50}, {34, -50}, {36, -24}, {43, -8}, {40, -1}, {13, -1}, {11, -14}}), boot,
                 2.4f);
        pen.fill(Path::stroke({{12, -47}, {34, -47}}, 7, 7, 7), person.trim);
    }
}

}  // namespace

// Names other than the four listed are taken as limbs, such as arm_l: a last letter l picks the
// mirrored pen, and what stands before the underscore names the limb. The name must not be empty,
// as back() needs a letter.
void drawBodyPart(Canvas& canvas, const Person& person, const std::string& part, Transform place)
{
    Pen pen(canvas, place);
    if (part == "hair") {
        drawBackHair(pen, person);
    } else if (part == "head") {
        drawHead(pen, person);
    } else if (part == "acc") {
        // Ears cover the ornaments, and the hat covers both.
        drawOrnaments(pen, person);
        drawEars(pen, person);
        drawHat(pen, person);
    } else if (part == "body") {
        drawBody(pen, person);
    } else {
        Pen side = part.back() == 'l' ? pen.mirrored() : pen;
        drawLimb(side, person, part.substr(0, part.find('_')));
    }
}

void drawFigure(Canvas& canvas, const Person& person, Transform place)
{
    // The order of bodyParts is the order of painting, and one shared transform keeps the parts
    // aligned.
    for (auto& part : bodyParts) drawBodyPart(canvas, person, part.name, place);
}

// The number seeds the generator, so the same recipe gives the same person each time. Values in
// the recipe win, but their defaults are drawn either way, so fixing one feature, the tribe aside,
// leaves the random picks of the others as they were. Adding, removing or reordering a draw
// changes what is picked after it.
Person Person::of(const Recipe& recipe)
{
    const int id = std::atoi(recipe.kind(0, "1").c_str());
    std::mt19937 random(uint32_t(id) * 2654435761u);
    // The standard fixes what mt19937 produces but not what its distributions return, so a plain
    // remainder gives the same picks with different libraries.
    auto choose = [&](int count) { return int(random() % uint32_t(count)); };
    Person person{};
    // Numbers next to each other differ in tribe, hair and colour.
    person.tribe = Tribe(int(recipe.number("tribe", float((id + 4) % 5 + 1))) - 1);
    // 5 and 12 share no factor, so twelve numbers in a row get twelve different entries: 1, 2 and
    // 3 take 5, 10 and 3. The 12 is written out and must follow the length of HairColors.
    person.hair = recipe.color("hair", HairColors[size_t(id * 5 % 12)]);
    person.cloth = recipe.color("cloth", Cloths[size_t((id + 3) % 4)]);
    person.eyes = recipe.color("eyes", EyeColors[random() % std::size(EyeColors)]);
    // A bear takes its hair colour and skips this draw, so its trim and the picks after it use
    // earlier random values than another tribe's would.
    person.skin =
        recipe.color("skin", person.tribe == Tribe::Bear ? person.hair : Skins[random() % std::size(Skins)]);
    person.trim = recipe.color("trim", Trims[random() % std::size(Trims)]);
    person.isMan = recipe.number("man", 0) > 0;
    // Each table turns a dice result into a style for men, so its length must match the count
    // passed to choose: six, six, six and eight. Repeated entries make a style likelier; six of
    // the eight hats are none.
    static constexpr int mensBangs[] = {1, 2, 5, 2, 5, 4}, mensHair[] = {0, 0, 5, 0, 5, 4},
                         mensOutfits[] = {0, 1, 3, 4, 5, 3}, mensHats[] = {0, 0, 6, 0, 4, 0, 0, 0};
    auto own = [&](const int* mens, int choice) { return person.isMan ? mens[choice] : choice; };
    person.bangs = int(recipe.number("bangs", float(own(mensBangs, choose(6)))));
    person.backHair = int(recipe.number("back", float(own(mensHair, choose(6)))));
    // The dice stop at 5, so the gown, 6, and the caped armour, 7, appear only when a recipe asks
    // for them.
    person.outfit = int(recipe.number("outfit", float(own(mensOutfits, choose(6)))));
    person.hat = int(recipe.number("hat", float(own(mensHats, choose(8)))));
    // Must keep the order of the Face enum, as the position is cast to it.
    static constexpr const char* faces[] = {"calm", "happy", "angry", "sad", "surprised", "wink", "asleep"};
    // There is no break, so of several matching words the last in the table wins: happy and sad
    // give sad. With none, the face stays as Person{} set it.
    for (int i = 0; i < 7; ++i)
        if (recipe.is(faces[i])) person.face = Face(i);
    return person;
}
