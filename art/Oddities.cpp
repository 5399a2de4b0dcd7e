/*
 * Paints eight monsters, one const method for each, from literal points in a space roughly 250
 * units on a side. Each works from back to front, because whatever is painted later covers what is
 * already there: far limbs, stalks or spikes first, then the body, then the main features. An
 * outline needed more than once is kept in a Path, so that pen.within can hold shading, spots or
 * grain inside the very shape that mass or pen.body has painted. Most tints are mixed from the
 * monster's own color and eyes, beside fixed ones such as Bone and Bark.
 */
#include "art/Monster.h"

using namespace Palette;

void Monster::slime() const
{
    // The spike goes first: its foot at {150, 96} lies inside the outline and disappears under the
    // body.
    spike({150, 96}, {196, 22}, 60, color, 26, 4);
    const Path body = Path::blob({{14, 220},
                                  {32, 150},
                                  {76, 98},
                                  {130, 80},
                                  {186, 104},
                                  {222, 160},
                                  {238, 222},
                                  {186, 243},
                                  {60, 243}});
    mass(body, color);
    // This shadow is 60 high around y 232, so it would reach y 262, below the body's foot at 243.
    // Only within keeps it from spilling out.
    pen.within(body, Path::ellipse({150, 232}, 190, 60), shaded(color, 0.5f), 0.5f);
    pen.within(body, Path::ellipse({158, 176}, 62, 54), lighter(color, 0.5f), 0.5f);
    pen.shine({82, 122}, 34);
    eye({66, 164}, 15, eyes, 24);
    eye({116, 164}, 15, eyes, -12);
    maw({{48, 196}, {90, 204}, {136, 194}, {124, 222}, {70, 224}}, {{64, 201}, {92, 204}, {118, 200}},
        {{80, 223}, {108, 222}}, 13);
}

void Monster::mushroom() const
{
    limb({{64, 190}, {38, 206}, {28, 232}}, 22, 18, 22, Cream);
    limb({{178, 186}, {206, 196}, {216, 224}}, 22, 18, 22, Cream);
    mass(Path::blob({{78, 130}, {168, 130}, {188, 214}, {160, 243}, {86, 243}, {62, 214}}), {236, 214, 184});
    // The cap closes on its starting point. Its lower rim sags to about y 157 in the middle, which
    // hides the top of the stem at 130 and still clears the eyes at 178.
    Path cap;
    cap.move({6, 136})
        .curve({8, 84}, {72, 52})
        .curve({110, 26}, {156, 6})
        .curve({164, 44}, {206, 66})
        .curve({250, 92}, {244, 140})
        .curve({125, 176}, {6, 136});
    mass(cap, color);
    // Only the first entry spells out Point. The braced pairs after it take their type from it,
    // and the loop would not compile without it.
    for (Point at : {Point{62, 96}, {118, 64}, {186, 96}, {132, 118}, {30, 122}, {222, 126}})
        pen.within(cap, Path::ellipse(at, 34, 28), Cream);
    eye({92, 178}, 13, eyes, 24);
    eye({136, 178}, 13, eyes, -12);
    maw({{86, 204}, {112, 210}, {146, 202}, {136, 228}, {96, 228}}, {{98, 206}, {116, 209}, {134, 206}}, {},
        12);
}

void Monster::flytrap() const
{
    // One leaf is written once and mirrored about x 125: its outer tip lands at x 7 for side -1
    // and at x 243 for side 1.
    for (float side : {-1.0f, 1.0f})
        mass(Path::blob({{125 + side * 8, 236},
                         {125 + side * 50, 190},
                         {125 + side * 118, 204},
                         {125 + side * 74, 243}}),
             {70, 148, 84});
    limb({{140, 238}, {190, 196}, {168, 130}, {150, 96}}, 30, 22, 24, {84, 164, 88});
    for (Point at : {Point{176, 208}, {186, 164}}) spike(at, at + Point{26, -10}, 12, Bone);
    mass(Path::blob({{60, 128}, {20, 128}, {34, 164}, {92, 184}, {150, 160}, {172, 112}, {120, 120}}), color);
    // The dark throat covers part of the lower jaw and is then covered in turn by the upper jaw,
    // so these three shapes cannot change places.
    pen.body(Path::blob({{28, 122}, {92, 108}, {160, 104}, {124, 150}, {64, 156}}), {120, 24, 48}, 2);
    mass(Path::blob({{8, 88}, {50, 34}, {120, 16}, {182, 50}, {180, 108}, {120, 108}, {60, 106}}), color);
    // Six upper teeth start at x 18, 42 and so on up to 138. Five lower ones fill the gaps: for x
    // 18 the upper tip is at 12, the lower at 28 and the next upper at 36.
    for (int i = 0; i < 6; ++i) {
        const float x = 18 + float(i) * 24;
        spike({x, 98 + float(i % 3) * 2}, {x - 6, 130}, 14, Bone, 0, 2.4f);
        // The last lower tooth, i 4, has its foot raised from y 160 to 150, as the jaw climbs on
        // that side.
        if (i < 5)
            spike({x + 22, 160 + float(i % 2) * 6 - float(i == 4) * 10}, {x + 10, 132}, 13, Bone, 0, 2.4f);
    }
    for (Point at : {Point{92, 40}, {136, 36}, {150, 72}})
        pen.fill(Path::ellipse(at, 22, 16), lighter(color, 0.5f), 0.8f);
    eye({62, 72}, 13, eyes, 22);
    eye({108, 70}, 13, eyes, -8);
}

void Monster::rockling() const
{
    for (float x : {72.0f, 164.0f})
        mass(Path::polygon({{x - 24, 200}, {x + 24, 200}, {x + 32, 243}, {x - 32, 243}}),
             shaded(color, 0.2f));
    mass(Path::polygon({{176, 82}, {232, 92}, {248, 150}, {238, 206}, {196, 204}, {180, 150}}),
         shaded(color, 0.25f));
    const Path trunk = Path::polygon(
        {{56, 60}, {98, 18}, {162, 26}, {200, 80}, {196, 168}, {160, 214}, {80, 214}, {44, 150}});
    mass(trunk, color);
    // Both facets reuse corners of trunk and meet at {110, 70}. If a corner of the trunk moves,
    // the same numbers have to move here.
    pen.within(trunk, Path::polygon({{98, 18}, {110, 70}, {56, 60}}), lighter(color, 0.5f), 0.8f);
    pen.within(trunk, Path::polygon({{110, 70}, {200, 80}, {196, 168}, {150, 130}}), shaded(color, 0.4f),
               0.5f);
    spikes({176, 50}, {200, 92}, 3, {34, -24}, 26, {120, 200, 214});
    // This arm is the near one. It comes after the trunk and overlaps its left edge, while the
    // other arm was painted before it.
    mass(Path::polygon({{26, 96}, {66, 96}, {72, 160}, {62, 214}, {14, 212}, {2, 160}}), color);
    for (float x : {92.0f, 134.0f})
        pen.fill(Path::polygon({{x - 20, 86}, {x + 18, 94}, {x + 12, 116}, {x - 14, 112}}), Ink);
    glow({90, 101}, 9, eyes);
    glow({132, 104}, 9, eyes);
    // Each crack is stroked twice, broad and dark and then narrower in the eye colour, which
    // leaves a dark rim along a glowing core. The second crack starts at {132, 156}, a point of
    // the first, and so branches off it.
    for (auto line :
         {std::vector<Point>{{120, 130}, {132, 156}, {118, 176}, {128, 206}}, {{132, 156}, {160, 164}}}) {
        pen.fill(Path::stroke(line, 9, 8, 4), darker(color, 0.6f));
        pen.fill(Path::stroke(line, 4, 4, 2), eyes);
    }
}

void Monster::treant() const
{
    // The two short twigs start next to the bends of the big boughs, {44, 80} by {46, 78} and
    // {204, 68} by {206, 66}, so a bough and its twig have to be moved together.
    for (auto line : {std::vector<Point>{{90, 110}, {46, 78}, {20, 20}},
                      {{160, 100}, {206, 66}, {222, 8}},
                      {{44, 80}, {8, 84}},
                      {{204, 68}, {244, 62}},
                      {{126, 70}, {118, 30}, {138, 0}}})
        limb(line, 30, 20, 3, Bark);
    for (Point at : {Point{36, 44}, {210, 36}, {130, 28}, {220, 72}, {30, 88}, {74, 64}, {180, 60}})
        mass(Path::blob({at + Point{-26, 6}, at + Point{-16, -18}, at + Point{8, -22}, at + Point{28, -4},
                         at + Point{18, 18}, at + Point{-8, 20}}),
             color, 3);
    Path trunk;
    trunk.move({70, 76})
        .curve({124, 96}, {180, 74})
        .curve({176, 160}, {196, 196})
        .curve({210, 232}, {244, 243})
        .line({170, 234})
        .line({150, 245})
        .line({122, 232})
        .line({84, 245})
        .line({76, 232})
        .line({4, 243})
        .curve({48, 224}, {58, 190})
        .curve({76, 150}, {70, 76});
    // The trunk comes after the leaves because the clump at {74, 64} hangs down to y 84, past the
    // trunk's corner at y 76.
    mass(trunk, Bark);
    // The grain is drawn too long on purpose of the clipping: the middle line ends at {122, 236},
    // while the trunk has a notch there at y 232.
    for (float x : {90.0f, 126.0f, 160.0f})
        pen.within(trunk, Path::stroke({{x, 86}, {x + 6, 130}, {x - 4, 236}}, 1, 4, 2), darker(Bark, 0.5f),
                   0.7f);
    eye({98, 130}, 15, eyes, 26);
    eye({146, 128}, 15, eyes, -16);
    maw({{84, 170}, {122, 164}, {166, 168}, {152, 204}, {124, 190}, {94, 206}},
        {{100, 168}, {122, 166}, {146, 168}}, {}, 16);
}

void Monster::mimic() const
{
    mass(Path::blob({{30, 70}, {60, 14}, {150, 2}, {222, 30}, {232, 92}, {130, 112}, {34, 108}}), color);
    pen.body(Path::polygon({{30, 100}, {232, 84}, {226, 164}, {24, 166}}), {92, 16, 44}, 2);
    // The upper feet rise by 2 a tooth, from y 102 to 90, along the slope of the lid. The lower
    // feet at y 172 vanish behind the chest, whose edge is at 166 and which is painted next.
    for (int i = 0; i < 7; ++i) {
        const float x = 44 + float(i) * 29;
        spike({x, 102 - float(i) * 2}, {x - 3, 134}, 21, Bone, 0, 2.4f);
        spike({x - 12, 172}, {x - 9, 142}, 20, Bone, 0, 2.4f);
    }
    mass(Path::polygon({{18, 166}, {232, 166}, {224, 243}, {30, 243}}), color);
    // The comma makes both bands one statement, so both belong to the loop. The upper one starts
    // lower the further x is from 130, as the lid is rounded: at y 18.9 for x 56 and 17.2 for x
    // 190.
    for (float x : {56.0f, 190.0f})
        mass(Path::rect({x - 11, 166, 22, 77}), Gold, 3),
            mass(Path::stroke({{x, 10 + std::abs(x - 130) * 0.12f}, {x, 104}}, 20, 20, 20), Gold, 3);
    // The tongue follows the chest so that it can hang over its front.
    pen.body(tube({{180, 158}, {110, 140}, {58, 172}, {50, 214}}, 34, 36, 26), {226, 84, 110}, 4);
    mass(Path::rounded({104, 168, 42, 38}, 8), Gold, 3);
    pen.fill(Path::circle({125, 184}, 6), Ink);
    eye({98, 52}, 16, eyes, 24);
    eye({150, 50}, 16, eyes, -16);
}

void Monster::watcher() const
{
    // Odd and even arms bend opposite ways. For i 0 the arm runs from x 70 out to 52 and back to
    // 80.8. All start at y 160, inside the ball that later covers their upper ends.
    for (int i = 0; i < 5; ++i) {
        const float x = 70 + float(i) * 28, sway = i % 2 ? 18.0f : -18.0f;
        limb({{x, 160}, {x + sway, 200}, {x - sway * 0.6f, 246}}, 20, 16, 3, shaded(color, 0.2f));
    }
    // The stalks fan out: each foot has only 0.6 of its eye's distance from x 125, so the eye at x
    // 46 grows from x 77.6. The outer eyes also sit lower, at y 44 against 20 in the middle.
    for (int i = 0; i < 5; ++i) {
        const float x = 46 + float(i) * 40, top = 20 + std::abs(x - 126) * 0.3f;
        limb({{125 + (x - 125) * 0.6f, 60}, {x, top + 14}}, 12, 10, 8, color);
        eye({x, top}, 10, eyes, 10);
    }
    const Path ball = Path::circle({125, 118}, 74);
    mass(ball, color);
    const Path white = Path::ellipse({110, 108}, 98, 84);
    // This ellipse is 8 wider and higher than the white painted over it, which leaves a rim of 4
    // all round.
    pen.fill(Path::ellipse({110, 108}, 106, 92), Ink);
    pen.fill(white, Fill::around({White, {255, 226, 206}, {224, 150, 140}}));
    pen.within(white, Path::circle({98, 108}, 27),
               Fill::around({lighter(eyes, 0.4f), eyes, darker(eyes, 0.5f)}));
    pen.within(white, Path::ellipse({96, 108}, 14, 46), Ink);
    pen.shine({84, 92}, 20);
    // The upper corners lie well outside the ball and are cut off by within. The lower edge falls
    // over the eye: at x 110 the white begins at y 66 and the lid reaches 72.
    pen.within(ball, Path::polygon({{50, 44}, {200, 44}, {168, 80}, {110, 72}, {54, 92}}),
               shaded(color, 0.3f));
    maw({{80, 160}, {118, 168}, {160, 156}, {142, 184}, {98, 186}},
        {{92, 163}, {110, 167}, {128, 166}, {146, 161}}, {}, 13);
}

void Monster::ember() const
{
    Path fire;
    fire.move({30, 170})
        .curve({20, 110}, {44, 70})
        .curve({56, 96}, {72, 100})
        .curve({66, 40}, {116, -4})
        .curve({112, 44}, {150, 66})
        .curve({160, 44}, {158, 22})
        .curve({204, 66}, {196, 108})
        .curve({212, 104}, {220, 84})
        .curve({240, 150}, {212, 200})
        .curve({180, 250}, {122, 246})
        .curve({52, 240}, {30, 170});
    pen.body(fire, Fill::down({lighter(color, 0.3f), color, darker(color, 0.3f)}), color, 4);
    // The inner flames are the same outline, scaled and then shifted. The tip at {116, -4} goes to
    // about {116, 57} and then {117, 122}, while the foot at y 246 only rises to 242 and 237, so
    // the flames nest with their feet together.
    pen.within(fire, fire.moved({0.74f, 0, 0, 0.74f, 30, 60}), lighter(color, 0.5f));
    pen.within(fire, fire.moved({0.46f, 0, 0, 0.46f, 64, 124}), Cream, 0.9f);
    for (Point at : {Point{14, 60}, {232, 44}, {84, 20}}) mass(Path::ellipse(at, 16, 24), color, 3);
    eye({90, 150}, 17, eyes, 26);
    eye({148, 150}, 17, eyes, -18);
    maw({{82, 184}, {122, 194}, {164, 182}, {146, 218}, {100, 220}}, {{100, 188}, {122, 193}, {146, 187}}, {},
        14);
}
