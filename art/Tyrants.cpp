/*
 * Paints three large monsters: a hooded skeleton with a scythe, a bull-headed giant and a stone
 * idol. Coordinates are fixed numbers in a picture about 250 across, and the body and glow colours
 * come from the members color and eyes. Each method works from back to front, so the order of
 * calls decides what hides what, and a part often relies on a later one to cover its root.
 * Markings go through pen.within(), which keeps them inside the shape they belong to.
 */
#include "art/Monster.h"

using namespace Palette;

// The scythe comes first and the hand last, so the cloak lies between them. The dark hollow of the
// hood must be painted before the skull, and the hood's rim after it, so that the face sits
// inside.
void Monster::reaper() const
{
    // The scythe hangs over whoever stands before it.
    limb({{196, 244}, {176, 130}, {150, 10}}, 9, 9, 9, Bark);
    Path blade;
    blade.move({160, 14}).curve({70, -8}, {4, 74}).curve({66, 40}, {156, 40}).line({160, 14});
    mass(blade, Iron);
    pen.within(blade, Path::stroke({{8, 70}, {66, 30}, {152, 34}}, 2, 8, 3), lighter(Iron, 0.8f));
    Path cloak;
    cloak.move({66, 120})
        .curve({60, 50}, {118, 42})
        .curve({180, 48}, {190, 130})
        .curve({214, 180}, {240, 236});
    // The torn hem runs right to left, going on from the curve that ends at {240, 236}. Heights
    // swing between about 225 and 247, and the last point is where the closing curve starts;
    // another order would make the outline cross itself.
    for (Point at : {Point{212, 222},
                     {200, 246},
                     {176, 224},
                     {156, 248},
                     {132, 226},
                     {108, 248},
                     {88, 226},
                     {62, 244},
                     {52, 216},
                     {26, 228}})
        cloak.line(at);
    cloak.curve({62, 180}, {66, 120});
    mass(cloak, color);
    for (auto fold : {std::vector<Point>{{100, 150}, {88, 190}, {92, 230}},
                      {{140, 150}, {146, 196}, {134, 236}},
                      {{172, 150}, {190, 190}, {196, 236}}})
        pen.within(cloak, Path::stroke(fold, 1, 10, 6), shaded(color, 0.7f), 0.7f);
    pen.within(cloak, Path::ellipse({106, 100}, 84, 98), shaded(color, 0.97f));
    const Path skull = Path::blob(
        {{72, 92}, {80, 66}, {108, 58}, {136, 70}, {138, 98}, {124, 114}, {120, 134}, {88, 134}, {84, 114}});
    mass(skull, Bone, 3);
    // The comma keeps both calls in the loop, so a socket gets its glow before the next one is
    // painted.
    for (Point at : {Point{90, 96}, {120, 96}}) pen.fill(Path::ellipse(at, 24, 22), Ink), glow(at, 6, eyes);
    pen.fill(Path::polygon({{100, 108}, {108, 108}, {103, 118}}), Ink);
    for (float x : {92.0f, 100.0f, 108.0f, 116.0f})
        pen.fill(Path::stroke({{x, 123}, {x, 133}}, 2.4f, 2.4f, 2.4f), Ink);
    pen.fill(Path::stroke({{68, 130}, {62, 84}, {84, 54}, {122, 48}, {150, 76}, {152, 128}}, 4, 9, 4),
             lighter(color, 0.25f));
    // Bony hands on the shaft.
    limb({{164, 124}, {186, 140}, {178, 152}}, 34, 26, 20, shaded(color, 0.15f));
    for (float y : {146.0f, 155.0f, 164.0f}) limb({{188, y}, {168, y + 3}}, 9, 8, 6, Bone);
}

// The arm on the right is painted before the trunk and in a darker shade, so it falls behind; the
// one on the left comes near the end, over the body, with its chain.
void Monster::minotaur() const
{
    for (float x : {92.0f, 164.0f}) {
        limb({{x, 184}, {x + 8, 212}, {x - 2, 232}}, 46, 32, 24, shaded(color, 0.2f));
        mass(Path::polygon({{x - 22, 226}, {x + 14, 226}, {x + 18, 244}, {x - 28, 244}}), Ink);
    }
    limb({{192, 98}, {222, 136}, {208, 184}}, 50, 44, 34, shaded(color, 0.25f));
    const Path trunk =
        Path::blob({{44, 88}, {124, 62}, {206, 88}, {208, 136}, {176, 196}, {84, 196}, {46, 136}});
    mass(trunk, color);
    // side mirrors the strokes about x = 124, the middle of the trunk: 44 out gives 80 and 168.
    for (float side : {-1.0f, 1.0f})
        pen.within(
            trunk,
            Path::stroke({{124 + side * 6, 132}, {124 + side * 44, 140}, {124 + side * 66, 116}}, 2, 7, 2),
            shaded(color, 0.6f));
    for (float y : {152.0f, 168.0f})
        pen.within(trunk, Path::stroke({{98, y}, {124, y + 5}, {150, y}}, 2, 5, 2), shaded(color, 0.6f));
    mass(Path::polygon({{72, 174}, {186, 174}, {192, 214}, {150, 204}, {128, 226}, {106, 204}, {66, 214}}),
         {150, 56, 48});
    mass(Path::ellipse({128, 182}, 30, 24), Gold, 3);
    // Horns as wide as the shoulders.
    for (float side : {-1.0f, 1.0f}) {
        Path horn;
        horn.move({118 + side * 30, 40})
            .curve({118 + side * 84, 50}, {118 + side * 96, 6})
            .curve({118 + side * 74, 24}, {118 + side * 28, 18});
        mass(horn, Bone);
    }
    spikes({150, 60}, {186, 86}, 4, {20, -22}, 26, shaded(color, 0.6f));
    const Path head =
        Path::blob({{78, 34}, {118, 10}, {158, 34}, {152, 76}, {138, 112}, {96, 112}, {82, 76}});
    mass(head, color);
    mass(Path::blob({{76, 86}, {116, 76}, {152, 86}, {148, 118}, {114, 130}, {80, 118}}),
         lighter(color, 0.4f));
    for (float x : {100.0f, 130.0f}) pen.fill(Path::ellipse({x, 94}, 13, 9), Ink);
    pen.fill(Path::ellipse({115, 106}, 26, 22), darker(Gold, 0.5f));
    pen.fill(Path::ellipse({115, 106}, 20, 16), Gold);
    // The hole of the nose ring is a patch in the muzzle's colour, so both must change together.
    // It sits 2 higher than the ring, which leaves the gold about 1 thick above and 5 below.
    pen.fill(Path::ellipse({115, 104}, 13, 10), lighter(color, 0.4f));
    eye({98, 58}, 12, eyes, 26);
    eye({138, 58}, 12, eyes, -20);
    // A chain with an iron ball.
    limb({{56, 100}, {22, 134}, {44, 166}}, 50, 44, 34, color);
    // Links drift left as they hang, x = 40, 37.2, 34.4, to meet the ball at 34. The ball is
    // painted later and covers the end of the last one.
    for (float y : {178.0f, 192.0f, 206.0f})
        mass(Path::ellipse({40 - (y - 178) * 0.2f, y}, 12, 16), Iron, 2.4f);
    // Spikes start about 14 from the middle, under the ball's radius of 20, so the ball hides
    // where they begin. It has to be painted after them.
    for (Point way : {Point{-1, -0.4f}, {-0.8f, 0.5f}, {0.9f, -0.4f}, {0.9f, 0.5f}})
        spike(Point{34, 224} + way * 14, Point{34, 224} + way * 34, 14, Iron);
    mass(Path::circle({34, 224}, 20), Iron);
}

// Paired parts are mirrored about x = 125, either through side or by points that add up to 250,
// such as the brows at 56 and 194. Move both halves together.
void Monster::idol() const
{
    // An old god of stone; something burns in its mouth.
    for (float side : {-1.0f, 1.0f}) {
        rock({{125 + side * 74, 108},
              {125 + side * 118, 120},
              {125 + side * 122, 176},
              {125 + side * 92, 190},
              {125 + side * 70, 160}},
             shaded(color, 0.2f));
        spike({125 + side * 56, 60}, {125 + side * 104, 6}, 40, shaded(color, 0.1f), side * 22, 4);
    }
    rock({{40, 204}, {210, 204}, {234, 244}, {16, 244}}, shaded(color, 0.3f));
    // The corners are kept as a list because they are needed twice: for the rock itself and as the
    // shape that trims the moss.
    const std::vector<Point> face = {{48, 70},   {84, 24},   {166, 24}, {202, 70},
                                     {206, 160}, {176, 212}, {74, 212}, {44, 160}};
    rock(face, color);
    pen.within(Path::polygon(face), Path::blob({{60, 40}, {100, 20}, {150, 22}, {130, 44}, {90, 46}}),
               Color{112, 160, 84}, 0.8f);
    mass(Path::polygon({{104, 42}, {146, 42}, {138, 74}, {112, 74}}), Gold, 3);
    glow({125, 57}, 8, eyes);
    mass(Path::polygon({{56, 80}, {116, 98}, {116, 110}, {56, 100}}), shaded(color, 0.35f), 3);
    mass(Path::polygon({{194, 80}, {134, 98}, {134, 110}, {194, 100}}), shaded(color, 0.35f), 3);
    for (Point at : {Point{88, 112}, {162, 112}}) pen.fill(Path::ellipse(at, 44, 22), Ink), glow(at, 9, eyes);
    mass(Path::polygon({{114, 106}, {136, 106}, {146, 140}, {104, 140}}), color, 3);
    const Path mouth = Path::polygon({{66, 152}, {184, 152}, {172, 200}, {78, 200}});
    pen.body(mouth, Color{48, 20, 36}, 3);
    // The fire is larger than the mouth and centred near its floor, so it is hottest at the bottom
    // and gets cut off at the lips. The teeth come after it and stand dark against the light.
    pen.within(mouth, Path::circle({125, 186}, 56),
               Fill::around({White, lighter(eyes, 0.3f), clear(eyes, 0.7f), clear(eyes)}));
    // Upper teeth are 22 wide in steps of 24, leaving gaps of 2. The lower ones are 20 wide and
    // start 2 further in, since the mouth narrows to 78 to 172 at the bottom.
    for (float x : {76.0f, 100.0f, 124.0f, 148.0f}) {
        mass(Path::rect({x, 150, 22, 14}), lighter(color, 0.3f), 2.4f);
        mass(Path::rect({x + 2, 190, 20, 12}), lighter(color, 0.3f), 2.4f);
    }
    for (float side : {-1.0f, 1.0f})
        crack({{125 + side * 70, 118}, {125 + side * 60, 138}, {125 + side * 72, 156}}, 5, eyes);
}
