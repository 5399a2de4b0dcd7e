/*
 * Paints nine creatures, each whole in one call, from the two colours the monster holds. Nothing
 * is sorted by depth: the order of the calls alone decides what lies in front, so far limbs and
 * tails come first, then the trunk that hides their roots, then near limbs, face and eyes. Y grows
 * downwards, and walking feet end near 240. Shapes kept in a variable serve again to cut the
 * markings painted on them.
 */
#include "art/Monster.h"

using namespace Palette;

void Monster::bat() const
{
    for (int i = 0; i < 2; ++i) {
        const float side = i ? 1.0f : -1.0f;
        // Counts x from the middle line at 125, so one set of numbers serves both wings: at(20,
        // 110) is (105, 110) on the left and (145, 110) on the right.
        auto at = [&](float x, float y) { return Point{125 + side * x, y}; };
        Path wing;
        // The upper edge runs out to the tip, and scallops lead back to the body. Their corners
        // come again in the loop below, which has to follow any change here.
        wing.move(at(20, 110)).curve(at(56, 44), at(116, 26)).curve(at(122, 70), at(122, 128));
        wing.curve(at(106, 116), at(92, 142)).curve(at(76, 124), at(60, 156)).curve(at(44, 140), at(22, 160));
        back(wing, color);
        for (Point tip : {at(122, 128), at(92, 142), at(60, 156)})
            pen.fill(
                Path::stroke({at(110, 34), (at(110, 34) + tip) * 0.5f - Point{side * 8, 0}, tip}, 5, 4, 1),
                darker(color, 0.5f));
    }
    // Ears start at 84, inside the head that is drawn next, so just the points show.
    spike({98, 84}, {78, 24}, 34, color, 6, 4);
    spike({150, 84}, {172, 24}, 34, color, -6, 4);
    mass(Path::blob({{76, 110}, {124, 72}, {174, 110}, {166, 168}, {124, 200}, {84, 168}}), color);
    for (float x : {104.0f, 146.0f}) spike({x, 188}, {x - 8, 222}, 14, Bone);
    eye({98, 116}, 13, eyes, 24);
    eye({140, 116}, 13, eyes, -14);
    maw({{88, 144}, {120, 150}, {156, 142}, {142, 170}, {100, 172}}, {{100, 147}, {142, 146}}, {}, 22);
}

void Monster::wolf() const
{
    // The tail begins inside the trunk, at (204, 150), and has to come before it.
    limb({{204, 150}, {228, 120}, {226, 66}}, 20, 36, 2, color);
    // The far pair of legs, behind the trunk. The near pair below is built the same way but comes
    // after the trunk.
    for (Point foot : {Point{112, 240}, {214, 240}}) {
        back(Path::stroke({{foot.x - 6, 170}, {foot.x + 8, 204}, foot - Point{0, 8}}, 34, 22, 20), color);
        back(Path::ellipse(foot - Point{8, 6}, 34, 16), color);
    }
    const Path trunk =
        Path::blob({{62, 120}, {118, 96}, {196, 118}, {220, 154}, {204, 188}, {134, 190}, {70, 182}});
    // Hackles: the trunk covers their roots, and the tips lean back and up.
    spikes({92, 104}, {196, 118}, 6, {26, -34}, 30, shaded(color, 0.55f));
    mass(trunk, color);
    for (Point foot : {Point{80, 242}, {186, 242}}) {
        // Everything hangs on the foot's point: for (80, 242) the leg runs from (84, 166) to (80,
        // 234), and the paw is centred at (72, 236).
        limb({{foot.x + 4, 166}, {foot.x + 10, 204}, foot - Point{0, 8}}, 40, 24, 20, color);
        mass(Path::ellipse(foot - Point{8, 6}, 38, 17), color);
    }
    spike({70, 66}, {76, 8}, 36, shaded(color), 0, 4);
    spike({104, 74}, {130, 20}, 38, color, 0, 4);
    mass(Path::blob({{52, 62}, {100, 50}, {130, 88}, {126, 142}, {92, 166}, {60, 146}, {40, 100}}), color);
    // The first list of teeth follows the upper edge of the mouth, the second the lower one. The
    // muzzle drawn next covers the upper edge, so the mouth seems to open beneath it.
    maw({{4, 124}, {40, 118}, {82, 124}, {70, 154}, {26, 160}}, {{14, 124}, {34, 122}, {54, 124}},
        {{24, 158}, {44, 156}}, 15);
    mass(Path::blob({{2, 104}, {30, 90}, {74, 92}, {84, 116}, {48, 126}, {8, 124}}), lighter(color, 0.25f));
    pen.fill(Path::ellipse({8, 106}, 18, 14), Ink);
    eye({70, 86}, 13, eyes, 26);
}

void Monster::cobra() const
{
    // The tail lies behind the coils, which in turn end at (136, 96) under the hood.
    mass(Path::stroke({{40, 226}, {130, 206}, {222, 222}, {238, 178}, {212, 158}}, 30, 40, 3, 0.4f),
         shaded(color, 0.2f));
    limb({{196, 220}, {110, 226}, {60, 212}, {96, 184}, {148, 156}, {136, 96}}, 34, 42, 44, color);
    const Path hood =
        Path::blob({{118, 22}, {166, 36}, {196, 92}, {172, 146}, {124, 164}, {84, 140}, {62, 84}, {84, 36}});
    mass(hood, color);
    // The belly reaches down to 168, past the hood's edge at 164, and relies on being cut there.
    pen.within(hood, Path::blob({{104, 60}, {140, 60}, {150, 110}, {128, 168}, {106, 160}, {96, 110}}),
               lighter(color, 0.6f));
    for (float y : {104.0f, 122.0f, 140.0f})
        pen.within(hood, Path::stroke({{94, y}, {124, y + 8}, {152, y}}, 2, 4, 2), shaded(color, 0.5f));
    for (Point at : {Point{78, 88}, {176, 92}})
        pen.within(hood, Path::ellipse(at, 18, 32), shaded(color, 0.6f));
    maw({{34, 60}, {70, 56}, {106, 64}, {92, 92}, {46, 96}}, {{46, 60}, {74, 58}}, {{64, 94}}, 22);
    // The upper half of the head, laid over the top edge of the mouth. The tongue has to follow it
    // and the mouth to stay in view.
    mass(Path::blob({{24, 50}, {64, 18}, {124, 18}, {142, 50}, {110, 70}, {56, 64}}), color);
    pen.fill(Path::stroke({{38, 84}, {10, 96}, {-2, 88}}, 5, 4, 2), Red);
    eye({82, 38}, 12, eyes, 20);
}

void Monster::spider() const
{
    // Four pairs of legs, drawn before the body that hides their roots. Each pair reaches 26
    // farther out and stands a little higher than the last: the right feet go from (176, 240) to
    // (254, 216), which spreads them over the ground.
    for (int i = 0; i < 4; ++i) {
        const float from = 128 - float(i) * 4, out = float(i) * 26;
        limb({{from + 24, 160}, {176 + out * 0.5f, 70 + float(i) * 22}, {176 + out, 240 - float(i) * 8}}, 14,
             15, 3, shaded(color));
        // The left legs are the near ones and keep the full colour.
        limb({{from - 30, 160}, {68 - out * 0.6f, 78 + float(i) * 20}, {70 - out, 242 - float(i) * 10}}, 14,
             15, 3, color);
    }
    const Path rump = Path::blob({{126, 92}, {176, 52}, {228, 80}, {232, 142}, {188, 178}, {134, 160}});
    mass(rump, color);
    // A marking pinched at y 108, cut to the rump.
    pen.within(
        rump,
        Path::polygon(
            {{186, 66}, {202, 92}, {190, 108}, {204, 132}, {186, 150}, {170, 132}, {182, 108}, {170, 92}}),
        eyes);
    mass(Path::blob({{64, 130}, {110, 100}, {152, 126}, {150, 176}, {108, 198}, {66, 178}}), color);
    spike({84, 182}, {70, 222}, 18, Bone, 8);
    spike({114, 186}, {108, 226}, 18, Bone, -8);
    eye({82, 146}, 12, eyes, 22);
    eye({118, 146}, 12, eyes, -14);
    // The lighter dot is 2 smaller in radius than the dark one, which leaves a dark rim. The comma
    // keeps both calls inside the loop.
    for (Point at : {Point{72, 126}, {94, 118}, {116, 120}, {134, 130}})
        pen.fill(Path::circle(at, 6), Ink), pen.fill(Path::circle(at, 4), eyes);
}

void Monster::scorpion() const
{
    // Listed from the root to the end, so that each joint overlaps the one before it.
    const Point tail[] = {{204, 176}, {232, 134}, {226, 86}, {190, 48}, {146, 36}};
    for (Point at : tail) mass(Path::ellipse(at, 50, 46), color);
    spike({142, 30}, {90, 74}, 34, eyes, -20, 4);
    // The tops of the legs disappear under the segments drawn next.
    for (float x : {96.0f, 130.0f, 164.0f, 196.0f})
        limb({{x, 196}, {x + 8, 212}, {x - 6, 243}}, 14, 12, 3, shaded(color));
    // From back to front. The segments are 70 wide but at most 38 apart, so about half of each is
    // hidden by the one nearer the head.
    for (float x : {214.0f, 178.0f, 140.0f}) mass(Path::ellipse({x, 188}, 70, 62), color);
    mass(Path::blob({{60, 180}, {100, 150}, {146, 168}, {146, 210}, {96, 224}, {62, 208}}), color);
    for (int i = 0; i < 2; ++i) {
        // The first claw is raised, the second held low; the elbow's y follows, 160 and then 210.
        const Point hand = i ? Point{36, 196} : Point{52, 116};
        limb({{92, 186}, {70, 160 + float(i) * 50}, hand}, 18, 16, 20, color);
        mass(Path::ellipse(hand, 46, 40), color);
        // Two spikes that bend in opposite ways make the pincer.
        spike(hand + Point{-8, 12}, hand + Point{-42, 2}, 20, color, 16, 4);
        spike(hand + Point{-2, -14}, hand + Point{-46, -14}, 24, color, -20, 4);
    }
    // After the arms, because these start at (92, 186), right between the eyes.
    eye({84, 182}, 10, eyes, 22);
    eye({112, 180}, 10, eyes, -10);
}

void Monster::raven() const
{
    Path wing;
    wing.move({120, 116}).curve({150, 30}, {228, 2});
    // Notches and feather tips take turns along the edge, starting with a notch at (222, 34) and a
    // tip at (250, 40). The curve after the loop closes the wing at its root.
    for (Point at : {Point{222, 34},
                     {250, 40},
                     {230, 68},
                     {250, 84},
                     {222, 102},
                     {238, 124},
                     {204, 134},
                     {210, 160},
                     {160, 166}})
        wing.line(at);
    wing.curve({130, 160}, {120, 116});
    back(wing, color);
    mass(Path::polygon({{170, 170}, {238, 190}, {226, 206}, {244, 222}, {206, 220}, {152, 200}}), color);
    for (float x : {108.0f, 142.0f}) {
        limb({{x, 190}, {x - 4, 226}}, 10, 9, 9, Amber);
        // Three toes from one ankle: for x 108 it stands at 104, and the toes end at 82, 98 and
        // 116.
        for (float toe : {-22.0f, -6.0f, 12.0f}) spike({x - 4, 226}, {x - 4 + toe, 244}, 9, Amber, 0, 2.4f);
    }
    mass(Path::blob({{70, 100}, {126, 88}, {178, 140}, {176, 186}, {128, 204}, {84, 180}}), color);
    // The near wing starts and ends at (128, 116), on the body, and is drawn after it, while the
    // far wing came before.
    Path near;
    near.move({128, 116}).curve({70, 60}, {22, 16});
    for (Point at : {Point{20, 50}, {2, 58}, {22, 82}, {10, 100}, {38, 116}, {34, 140}, {70, 146}})
        near.line(at);
    near.curve({110, 170}, {128, 116});
    // The head, drawn two steps later, covers the roots of this crest.
    spikes({92, 58}, {128, 70}, 4, {34, -26}, 18, color);
    mass(near, color);
    mass(Path::blob({{66, 70}, {100, 46}, {136, 70}, {138, 112}, {100, 126}, {68, 108}}),
         lighter(color, 0.1f));
    spike({82, 96}, {22, 124}, 36, Amber, -12, 4);
    eye({94, 82}, 11, eyes, 22);
}

void Monster::crab() const
{
    for (int i = 0; i < 3; ++i) {
        // Moves each further pair outwards, the feet by the full amount and the knees by about
        // half. Knees also sink by it, from 168 to 204 on the right.
        const float out = float(i) * 18;
        limb({{180, 180}, {214 + out * 0.6f, 168 + out}, {212 + out, 238}}, 16, 14, 3, shaded(color));
        limb({{80, 190}, {52 - out * 0.4f, 182 + out}, {58 - out, 240}}, 16, 14, 3, color);
    }
    for (int i = 0; i < 2; ++i) {
        const Point hand = i ? Point{52, 84} : Point{202, 64};
        limb({{i ? 74.0f : 178.0f, 160}, {i ? 28.0f : 230.0f, 136}, hand + Point{0, 20}}, 22, 20, 24, color);
        // The claws mirror each other, and the left one is larger. The size scales the offsets but
        // not the hand, so the claw grows around its wrist.
        const float side = i ? 1.0f : -1.0f, size = i ? 1.25f : 0.95f;
        // The corner at (0, -22) between two higher ones is the gap of the pincer. The first tip
        // lands at (211.5, 5.1) on the right and (39.5, 6.5) on the left, nearly level in spite of
        // the sizes.
        mass(Path::blob({hand + Point{-34 * side, 22} * size, hand + Point{-40 * side, -24} * size,
                         hand + Point{-10 * side, -62} * size, hand + Point{0, -22} * size,
                         hand + Point{30 * side, -50} * size, hand + Point{36 * side, 4} * size,
                         hand + Point{4 * side, 34} * size}),
             color);
    }
    // A stalk with an eye on its end. The shell follows and covers the foot of the stalk.
    for (Point at : {Point{100, 100}, {142, 96}})
        limb({{at.x + 2, 140}, at}, 10, 9, 12, color), eye(at, 13, eyes, at.x < 120 ? 22.0f : -12.0f);
    const Path shell =
        Path::blob({{44, 176}, {84, 128}, {140, 116}, {194, 134}, {218, 180}, {180, 220}, {84, 222}});
    mass(shell, color);
    // The pale belly hangs below the shell, down to 232, and is cut by its edge.
    pen.within(shell, Path::ellipse({132, 214}, 140, 36), Cream, 0.8f);
    maw({{88, 180}, {122, 186}, {160, 178}, {148, 202}, {102, 204}}, {{102, 183}, {122, 186}, {144, 182}}, {},
        12);
}

void Monster::boar() const
{
    // Starts inside the body, which hides the root.
    limb({{222, 130}, {246, 120}, {236, 100}}, 8, 7, 4, color);
    for (Point foot : {Point{116, 240}, {206, 240}})
        back(Path::polygon({{foot.x - 16, 180}, {foot.x + 16, 180}, {foot.x + 10, 242}, {foot.x - 14, 242}}),
             color);
    // Eight bristles along the back, drawn first so that they seem to grow out from behind it.
    spikes({84, 66}, {216, 92}, 8, {20, -38}, 26, shaded(color, 0.6f));
    mass(Path::blob({{60, 110}, {100, 56}, {176, 60}, {232, 106}, {232, 172}, {176, 206}, {92, 204}}), color);
    // The near legs lie over the body and start well inside it, at 186.
    for (Point foot : {Point{92, 242}, {184, 242}})
        mass(Path::polygon({{foot.x - 18, 186}, {foot.x + 20, 186}, {foot.x + 12, 243}, {foot.x - 16, 243}}),
             color);
    spike({108, 88}, {128, 40}, 34, shaded(color, 0.2f), 0, 4);
    mass(Path::blob({{46, 104}, {88, 76}, {126, 108}, {122, 170}, {80, 194}, {38, 176}}),
         lighter(color, 0.1f));
    mass(Path::ellipse({34, 164}, 46, 54), {226, 140, 130});
    for (float y : {154.0f, 174.0f}) pen.fill(Path::ellipse({28, y}, 9, 12), Ink);
    // The tusks come after head and snout, which would otherwise cover them.
    spike({60, 186}, {14, 112}, 26, Bone, -24, 4);
    spike({92, 190}, {62, 128}, 22, Bone, -16, 4);
    eye({78, 116}, 12, eyes, 24);
}

void Monster::beetle() const
{
    for (int i = 0; i < 3; ++i)
        limb({{96 + float(i) * 44, 190}, {84 + float(i) * 56, 206}, {70 + float(i) * 58, 243}}, 18, 16, 5,
             shaded(color, 0.6f));
    const Path shell =
        Path::blob({{74, 150}, {104, 74}, {170, 50}, {226, 92}, {246, 170}, {214, 212}, {100, 210}});
    mass(shell, color);
    // The seam between the wing cases follows the curve of the back; with the shine and the spots
    // it is cut to the shell.
    pen.within(shell, Path::stroke({{92, 200}, {130, 110}, {186, 54}}, 5, 6, 4), darker(color, 0.6f));
    pen.within(shell, Path::stroke({{120, 78}, {166, 62}}, 4, 16, 4), White, 0.5f);
    for (Point at : {Point{176, 120}, {212, 160}, {156, 176}})
        pen.within(shell, Path::ellipse(at, 34, 28), eyes, 0.9f);
    mass(Path::blob({{44, 168}, {76, 126}, {122, 146}, {124, 200}, {78, 214}, {46, 202}}),
         shaded(color, 0.3f));
    Path horn;
    // Goes out to the tip at (4, 70), back into the fork at (38, 70), up to the second tip at (12,
    // 8) and home. Both ends lie on the head, where the open side is closed.
    horn.move({56, 150})
        .curve({50, 96}, {4, 70})
        .curve({34, 62}, {38, 70})
        .curve({36, 40}, {12, 8})
        .curve({80, 50}, {94, 140});
    mass(horn, shaded(color, 0.2f));
    spike({48, 190}, {6, 196}, 20, shaded(color, 0.5f), 12);
    eye({74, 174}, 12, eyes, 20);
}
