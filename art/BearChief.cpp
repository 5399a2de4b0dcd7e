/*
 * Draws one named part of the bear for each call, through a chain of branches; a name that matches
 * none draws nothing. The parts share one space in which up is negative, from soles near -7 to the
 * top of the head near -410, so separately drawn parts meet at their joints. Within a part, later
 * shapes cover earlier ones, and the order of the parts themselves is up to the caller.
 */
#include "art/Beast.h"

using namespace Palette;

// A chief with an axe as large as himself.
void Beast::bear(const std::string& part) const
{
    const Color far = shaded(color, 0.35f), pale = lighter(color, 0.55f), hide{146, 58, 50},
                iron{142, 150, 172};
    // Fixes width and colour, so that a tuft needs just its root line, its number of spikes and
    // the way they point.
    auto fur = [&](Point from, Point to, int count, Point reach) {
        spikes(from, to, count, reach, 22, color);
    };
    if (part == "head") {
        // Ears come before the head, which then hides their lower halves. The one on the right
        // takes the darker shade.
        for (Point at : {Point{-56, -386}, {40, -388}}) {
            mass(Path::circle(at, 23), at.x < 0 ? color : far);
            pen.fill(Path::circle(at + Point{-2, 3}, 12), pale);
        }
        fur({46, -350}, {54, -296}, 3, {18, 6});
        const Path head = Path::blob({{-84, -330},
                                      {-62, -390},
                                      {0, -410},
                                      {54, -388},
                                      {68, -330},
                                      {44, -276},
                                      {-20, -262},
                                      {-70, -284}});
        mass(head, color, 5);
        const Path muzzle =
            Path::blob({{-92, -312}, {-50, -332}, {-4, -314}, {-6, -276}, {-46, -262}, {-88, -280}});
        mass(muzzle, pale);
        maw({{-84, -292}, {-46, -294}, {-10, -296}, {-20, -270}, {-64, -268}}, {{-76, -293}, {-22, -295}},
            {{-66, -269}, {-34, -269}}, 17);
        pen.fill(Path::ellipse({-78, -318}, 30, 20), Ink);
        pen.fill(Path::ellipse({-84, -322}, 10, 5), White, 0.8f);
        eye({-54, -350}, 12, eyes, 24);
        eye({2, -350}, 12, eyes, -18);
        pen.fill(Path::stroke({{10, -392}, {22, -360}, {14, -322}}, 2, 7, 2), Color{250, 190, 170});
    } else if (part == "body") {
        const Path body = Path::blob(
            {{-50, -250}, {0, -272}, {52, -250}, {60, -190}, {36, -144}, {-34, -144}, {-56, -190}});
        mass(body, color, 5);
        // Both fills are cut to the body's outline: the strap's ends lie outside it on purpose, so
        // that it seems to run on around the back.
        pen.within(body, Path::ellipse({-14, -196}, 66, 92), pale);
        pen.within(body, Path::stroke({{-56, -246}, {10, -196}, {58, -150}}, 15, 15, 15), hide);
        for (Point at : {Point{-28, -224}, {4, -200}, {34, -172}})
            spike(at + Point{-4, -6}, at + Point{-2, 16}, 11, Cream, 0, 2);
    } else if (part == "waist") {
        // Reaches up to -172, over the lower end of the body at -144, so the seam is covered when
        // the waist is drawn after the body.
        const Path belt =
            Path::blob({{-56, -172}, {0, -166}, {56, -172}, {58, -118}, {28, -92}, {-26, -92}, {-56, -118}});
        mass(belt, hide, 5);
        pen.within(belt, Path::stroke({{-64, -158}, {0, -150}, {66, -158}}, 18, 18, 18), darker(hide, 0.4f));
        mass(Path::circle({-12, -150}, 15), Gold, 3);
        fur({-44, -100}, {44, -100}, 5, {0, 12});
    } else if (part == "leg") {
        mass(Path::blob({{-20, -118}, {20, -118}, {21, -72}, {0, -52}, {-21, -72}}), color, 5);
    } else if (part == "foot") {
        mass(Path::blob({{-20, -70}, {18, -70}, {23, -20}, {19, -7}, {-28, -7}, {-32, -22}, {-21, -38}}),
             shaded(color, 0.15f), 5);
        for (float x : {-28.0f, -15.0f, -2.0f}) spike({x, -12}, {x - 6, -2}, 9, Cream, 0, 2);
    } else if (part == "shoulder") {
        mass(Path::blob({{24, -262}, {60, -284}, {110, -262}, {120, -222}, {74, -214}, {28, -226}}), iron, 5);
        for (Point at : {Point{56, -262}, {84, -262}})
            spike(at + Point{0, 6}, at + Point{10, -18}, 18, Cream);
    } else if (part == "arm_l") {
        // The one that swings the axe, before the body.
        limb({{74, -226}, {88, -180}, {76, -138}}, 60, 58, 44, color);
        // Lies across the end of the arm at (76, -138), where the hand joins on.
        pen.fill(Path::stroke({{54, -144}, {78, -136}, {100, -146}}, 10, 10, 10), hide);
    } else if (part == "hand_l") {
        limb({{70, -114}, {60, -100}}, 44, 46, 46, shaded(color, 0.1f));
        for (float y : {-118.0f, -104.0f, -90.0f})
            pen.fill(Path::stroke({{38, y}, {56, y + 2}}, 3, 4, 2), darker(color, 0.7f));
    } else if (part == "arm_r") {
        limb({{-40, -222}, {-70, -206}, {-90, -190}}, 48, 44, 36, far);
    } else if (part == "hand_r") {
        limb({{-92, -184}, {-104, -172}}, 34, 36, 34, shaded(color, 0.4f));
    } else if (part == "ax") {
        // From the grip in the hand up to the left.
        limb({{130, -40}, {-40, -176}, {-190, -296}}, 17, 17, 17, Wood);
        for (float at : {0.36f, 0.4f, 0.44f}) {
            // A point on the straight haft, as a share of the way from (130, -40) to (-190, -296):
            // 0.4 gives (2, -142.4). Moving the haft means changing these numbers too.
            const Point on{130 - 320 * at, -40 - 256 * at};
            pen.fill(Path::stroke({on + Point{-6, 10}, on + Point{8, -8}}, 5, 5, 5), hide);
        }
        const Point eyeOf{-170, -282};
        // Turns blade coordinates into the space of the skeleton: along runs up the haft, off runs
        // square to it. For example at(0, 100) is (-232, -204), down and to the left of the eye.
        auto at = [&](float along, float off) {
            return eyeOf + Point{-0.78f * along - 0.62f * off, -0.62f * along + 0.78f * off};
        };
        // The negative side mirrors the blade across the haft, and 0.62 makes the second one
        // shallower: 93 where the first has 150.
        for (float side : {1.0f, -0.62f}) {
            Path blade;
            blade.move(at(-24, side * 8)).curve(at(-46, side * 60), at(-84, side * 104));
            blade.curve(at(0, side * 150), at(78, side * 96)).curve(at(44, side * 56), at(26, side * 8));
            mass(blade, iron, 5);
            // The light edge repeats the corners of the blade, so both must change together; the
            // blade cuts off what sticks out.
            pen.within(blade,
                       Path::stroke({at(-84, side * 104), at(0, side * 126), at(78, side * 96)}, 16, 22, 16),
                       lighter(iron, 0.8f));
        }
        // Comes after the blades to hide where they and the haft meet.
        mass(Path::circle(eyeOf, 24), shaded(iron), 4);
        glow(eyeOf, 12, eyes);
    }
}
