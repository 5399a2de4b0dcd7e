/*
 * Draws seven fiends, one in each method, from shapes with fixed coordinates where y grows
 * downwards and feet stand near 241. There is no depth but the order of the calls: what is behind
 * comes first, and joints are hidden by whatever is drawn over them. Moving a line therefore
 * changes what covers what. Skin, cloth and eyes follow the monster's own color and eyes, while
 * wood, iron and bone come from the palette.
 */
#include "art/Monster.h"

using namespace Palette;

void Monster::goblin() const
{
    // The club comes first, and its handle starts at 42, 130, just where the left arm ends. The
    // hand is drawn later and closes over it.
    mass(Path::stroke({{42, 130}, {26, 60}, {32, 12}}, 14, 30, 44, 0.9f), Bark);
    // Studs left of 30 point left and the others right: the one at 14, 34 ends at -2, 26.
    for (Point at : {Point{14, 34}, {54, 22}, {44, 54}})
        spike(at, at + Point{at.x < 30 ? -16.0f : 16.0f, -8}, 13, Iron, 0, 2.4f);
    for (Point foot : {Point{98, 241}, {168, 241}}) {
        // The hip is straight above the foot, the knee 6 further right, and the leg stops 8 above
        // the sole so that the foot covers its end.
        limb({{foot.x, 190}, {foot.x + 6, 214}, foot - Point{0, 8}}, 32, 24, 22, color);
        mass(Path::ellipse(foot - Point{10, 5}, 46, 17), color);
    }
    mass(Path::blob({{86, 136}, {138, 122}, {196, 142}, {204, 196}, {140, 214}, {84, 202}}), color);
    mass(Path::polygon({{80, 182}, {206, 178}, {200, 222}, {176, 206}, {150, 228}, {122, 208}, {92, 222}}),
         Bark);
    limb({{184, 148}, {222, 172}, {210, 206}}, 28, 22, 24, color);
    limb({{98, 150}, {62, 160}, {42, 130}}, 28, 22, 26, color);
    // The far ear is a little darker. Both ears come before the head, which covers their roots.
    spike({66, 84}, {4, 50}, 36, shaded(color, 0.2f), 8, 4);
    spike({172, 84}, {248, 44}, 40, color, -10, 4);
    mass(Path::blob({{60, 74}, {118, 38}, {180, 72}, {178, 118}, {122, 150}, {64, 126}}), color);
    spike({92, 100}, {42, 116}, 26, lighter(color, 0.15f), -8);
    eye({82, 86}, 13, eyes, 24);
    eye({130, 86}, 13, eyes, -16);
    // The first list of points after the outline lies on the upper edge of the mouth, the second
    // on the lower one.
    maw({{84, 122}, {118, 124}, {156, 112}, {136, 138}, {98, 140}}, {{126, 121}}, {{100, 138}, {134, 136}},
        16);
}

void Monster::orc() const
{
    back(Path::stroke({{190, 108}, {228, 150}, {214, 194}}, 48, 42, 34), color);
    // The legs start at 186, well inside the trunk that follows and reaches down to 212, so no
    // seam shows at the hips.
    for (float x : {88.0f, 168.0f})
        mass(Path::blob({{x - 26, 186}, {x + 26, 186}, {x + 26, 234}, {x - 32, 236}}), Bark);
    const Path trunk =
        Path::blob({{40, 92}, {124, 52}, {216, 92}, {220, 160}, {192, 212}, {70, 212}, {40, 160}});
    mass(trunk, color);
    pen.within(trunk, Path::ellipse({118, 176}, 112, 90), lighter(color, 0.4f), 0.6f);
    // The belt is drawn longer than the body is wide, from 30 to 226, and ends at the outline of
    // the trunk. It follows a change of the trunk by itself.
    pen.within(trunk, Path::stroke({{30, 192}, {128, 206}, {226, 186}}, 24, 24, 24), Bark);
    mass(Path::circle({126, 200}, 16), Gold, 3);
    mass(Path::blob({{168, 52}, {226, 58}, {238, 108}, {190, 112}}), Iron);
    spikes({186, 66}, {226, 74}, 2, {14, -34}, 18, Bone);
    mass(Path::blob({{64, 54}, {118, 22}, {160, 56}, {158, 104}, {112, 128}, {66, 106}}), color);
    eye({86, 68}, 11, eyes, 24);
    eye({124, 68}, 11, eyes, -16);
    // The two lower points are also corners of the mouth's outline, so they must move along with
    // it.
    maw({{70, 92}, {108, 94}, {146, 88}, {134, 112}, {84, 114}}, {}, {{84, 114}, {134, 112}}, 30);
    limb({{56, 104}, {28, 148}, {50, 188}}, 50, 42, 36, color);
    // Here the handle lies over the hand, unlike the goblin's club. The blade comes last and hides
    // the upper end of the handle.
    mass(Path::stroke({{46, 196}, {32, 146}, {18, 84}}, 12, 12, 12), Wood);
    mass(Path::blob({{8, 20}, {44, 12}, {56, 68}, {44, 108}, {18, 112}, {2, 80}}), Iron);
}

void Monster::lizardman() const
{
    limb({{160, 190}, {214, 214}, {246, 176}}, 36, 26, 2, color);
    // The comma joins both calls into one statement, so leg and foot are drawn for each point
    // without braces. With a semicolon there, the foot would fall out of the loop.
    for (Point foot : {Point{92, 241}, {160, 241}})
        limb({{foot.x + 12, 178}, {foot.x + 20, 208}, foot - Point{0, 8}}, 34, 24, 20, color),
            mass(Path::ellipse(foot - Point{10, 5}, 48, 16), color);
    const Path trunk = Path::blob({{88, 104}, {134, 84}, {178, 110}, {184, 170}, {148, 200}, {96, 192}});
    // Before the trunk, so that only the tips of the crest stand out behind the back.
    spikes({150, 84}, {186, 156}, 4, {34, -12}, 26, eyes);
    mass(trunk, color);
    pen.within(trunk, Path::ellipse({108, 152}, 60, 96), lighter(color, 0.6f), 0.8f);
    limb({{168, 118}, {208, 130}, {204, 84}}, 26, 20, 22, color);
    mass(Path::stroke({{206, 104}, {204, 70}}, 10, 10, 10), Wood, 3);
    spike({206, 72}, {232, -6}, 28, Iron, 16, 4);
    spikes({96, 36}, {146, 56}, 3, {30, -26}, 20, eyes);
    mass(Path::blob({{88, 44}, {126, 34}, {152, 66}, {140, 104}, {104, 106}, {82, 82}}), color);
    // The mouth has to come before the snout. The snout's lower edge passes over the upper points
    // at 86 to 88 and makes a lip of it.
    maw({{22, 88}, {64, 82}, {104, 88}, {90, 106}, {34, 108}}, {{34, 88}, {52, 86}, {70, 86}}, {}, 10);
    mass(Path::blob({{16, 74}, {56, 56}, {108, 56}, {112, 84}, {60, 90}, {22, 90}}), color);
    eye({96, 60}, 11, eyes, 20);
    mass(Path::ellipse({56, 158}, 84, 100), Bark);
    // The same center as the ellipse before but smaller, so the dark one is left as the rim of a
    // shield.
    mass(Path::ellipse({56, 158}, 56, 70), eyes, 3);
    spike({58, 158}, {26, 156}, 22, Iron);
}

void Monster::imp() const
{
    for (float side : {-1.0f, 1.0f}) {
        // Mirrors the wing about x = 132. The point 110, 52 becomes 242, 52 on one side and 22, 52
        // on the other, so one outline serves for both wings.
        auto at = [&](float x, float y) { return Point{132 + side * x, y}; };
        Path wing;
        wing.move(at(20, 130))
            .curve(at(50, 70), at(110, 52))
            .curve(at(94, 90), at(112, 140))
            .curve(at(90, 124), at(76, 156))
            .curve(at(60, 140), at(20, 160));
        back(wing, color);
    }
    mass(Path::stroke({{150, 196}, {204, 220}, {236, 190}}, 14, 10, 6), color);
    mass(Path::polygon({{226, 196}, {250, 196}, {240, 164}}), color, 3);
    for (Point foot : {Point{108, 241}, {158, 241}})
        limb({{foot.x + 8, 190}, {foot.x + 16, 212}, foot}, 28, 18, 16, color);
    mass(Path::blob({{98, 132}, {168, 132}, {172, 196}, {134, 212}, {96, 196}}), color);
    spike({94, 60}, {54, 6}, 30, Bone, -22, 4);
    spike({158, 60}, {200, 4}, 30, Bone, 22, 4);
    mass(Path::blob({{72, 84}, {126, 44}, {180, 82}, {172, 126}, {126, 150}, {80, 128}}), color);
    eye({98, 92}, 15, eyes, 26);
    eye({144, 92}, 15, eyes, -18);
    maw({{86, 116}, {124, 124}, {164, 114}, {148, 140}, {102, 140}},
        {{98, 119}, {116, 123}, {134, 122}, {152, 117}}, {}, 13);
    mass(Path::stroke({{56, 236}, {40, 90}}, 8, 8, 8), Iron, 3);
    // The middle of a prong works out at tip.x + 1: 11, 35 and 61 for the three tips. The prongs
    // spread at once from 40, 92 and then rise almost straight.
    for (Point tip : {Point{10, 30}, {34, 14}, {60, 26}})
        mass(Path::stroke({{40, 92}, {(tip.x + 36) / 2 + (tip.x - 34) * 0.5f, 70}, tip}, 8, 9, 1), Iron, 3);
    // The arm comes after the fork, so that the hand closes around the shaft.
    limb({{104, 148}, {74, 168}, {50, 158}}, 22, 18, 24, color);
}

void Monster::skeleton() const
{
    mass(Path::stroke({{22, 20}, {30, 240}}, 9, 9, 9), Wood, 3);
    mass(Path::polygon({{20, 0}, {40, 52}, {22, 70}, {4, 52}}), Iron, 3);
    mass(Path::blob({{176, 78}, {232, 96}, {244, 236}, {206, 214}, {176, 240}, {160, 150}}), color);
    for (Point foot : {Point{106, 238}, {158, 238}}) {
        // The hips lie further in than the feet: feet at 106 and 158 give hips at 120 and 144.
        limb({{foot.x + (foot.x < 130 ? 14.0f : -14.0f), 176}, {foot.x + 4, 206}, foot - Point{0, 6}}, 16, 10,
             14, Bone);
        mass(Path::ellipse(foot - Point{8, 2}, 38, 14), Bone, 3);
    }
    limb({{130, 108}, {134, 180}}, 14, 14, 22, Bone);
    // The ribs cross the spine drawn before them. Their middle is 12 higher than their ends, so
    // they arch over it.
    for (float y : {118.0f, 136.0f, 154.0f}) limb({{100, y + 8}, {132, y - 4}, {164, y + 8}}, 6, 13, 6, Bone);
    limb({{100, 114}, {64, 148}, {28, 132}}, 16, 13, 18, Bone);
    mass(Path::blob({{84, 100}, {130, 88}, {178, 100}, {166, 120}, {100, 120}}), Iron);
    spike({124, 24}, {214, 10}, 32, color, -30, 3);
    mass(Path::blob({{76, 46}, {124, 18}, {172, 44}, {164, 84}, {140, 104}, {96, 104}, {82, 82}}), Bone);
    Path helmet;
    // The last curve runs back above the brow and leaves the face open. The helmet goes over the
    // skull and over the root of the plume, so it has to follow both.
    helmet.move({70, 54}).curve({78, 8}, {128, 8}).curve({182, 8}, {182, 68}).curve({130, 36}, {70, 52});
    mass(helmet, Iron);
    // Empty sockets with a small light in place of ordinary eyes. The comma keeps both calls in
    // the loop.
    for (Point at : {Point{100, 66}, {138, 66}})
        pen.fill(Path::ellipse(at, 28, 26), Ink), glow(at + Point{-2, 1}, 6, eyes);
    pen.fill(Path::polygon({{114, 80}, {122, 80}, {118, 90}}), Ink);
    for (float x : {100.0f, 112.0f, 124.0f, 136.0f})
        pen.fill(Path::stroke({{x, 94}, {x, 104}}, 3, 3, 3), Ink);
}

void Monster::shaman() const
{
    mass(Path::stroke({{34, 243}, {40, 60}}, 10, 10, 10), Bark);
    // The staff forks into two branches, and the light hangs between them.
    for (Point tip : {Point{10, 20}, {70, 18}}) limb({{40, 66}, {tip.x, 56}, tip}, 10, 10, 3, Bark);
    glow({40, 34}, 15, eyes);
    Path robe;
    robe.move({104, 124})
        .curve({196, 96}, {226, 236})
        .line({190, 226})
        .line({162, 245})
        .line({132, 228})
        .line({104, 245})
        .line({80, 230})
        .curve({82, 160}, {104, 124});
    mass(robe, color);
    pen.within(robe, Path::stroke({{80, 216}, {140, 210}, {224, 214}}, 10, 10, 10), Gold);
    limb({{118, 144}, {76, 166}, {40, 150}}, 26, 26, 22, color);
    // Five feathers in a fan: the roots are 16 apart and the tips 34. The tips are at heights 18,
    // 10, 2, 10 and 18, so the middle one is tallest. Gold and red take turns, with gold at both
    // ends. The mask comes next and covers the roots.
    for (int i = 0; i < 5; ++i)
        spike({108 + float(i) * 16, 52}, {84 + float(i) * 34, 2 + std::abs(float(i) - 2) * 8}, 22,
              i % 2 ? Red : Gold, 0, 3);
    mass(Path::blob({{90, 50}, {140, 34}, {190, 50}, {184, 120}, {138, 166}, {98, 124}}), Bark);
    for (Point at : {Point{112, 84}, {158, 84}})
        pen.fill(Path::ellipse(at, 34, 28), Cream), eye(at, 11, eyes, at.x < 130 ? 26.0f : -20.0f);
    maw({{108, 118}, {136, 122}, {166, 116}, {152, 142}, {122, 144}}, {{118, 120}, {136, 122}, {154, 119}},
        {{128, 142}, {146, 140}}, 11);
    // One stripe above the eyes and one below, both sagging by 6 in the middle, so the mask looks
    // rounded.
    for (float y : {62.0f, 106.0f})
        pen.fill(Path::stroke({{96, y}, {138, y + 6}, {182, y}}, 3, 5, 3), Cream, 0.8f);
}

void Monster::wraith() const
{
    for (Point hand : {Point{26, 140}, {222, 118}}) {
        // Tells the left arm from the right and mirrors it about 125. The hand at 26 gets its
        // shoulder at 85 and its elbow at 49.
        const float side = hand.x < 125 ? -1.0f : 1.0f;
        limb({{125 + side * 40, 130}, {125 + side * 76, 146}, hand}, 34, 30, 20, shaded(color, 0.2f));
        // The fingers spread and lean outwards. On the left hand their tips are 27 and 10 to the
        // left and 7 to the right.
        for (float x : {-10.0f, 0.0f, 10.0f})
            spike(hand + Point{x, 0}, hand + Point{x * 1.7f + side * 10, 34}, 9, Bone, 0, 2);
    }
    Path robe;
    robe.move({62, 100}).curve({70, 10}, {128, 4}).curve({190, 14}, {190, 100}).curve({196, 160}, {222, 232});
    // The torn hem, from right to left, low and high in turn. The points continue the outline, so
    // their order matters: mixed up, the robe would cross itself.
    for (Point at :
         {Point{196, 214}, {180, 244}, {158, 212}, {136, 248}, {112, 210}, {90, 240}, {74, 206}, {40, 226}})
        robe.line(at);
    robe.curve({62, 160}, {62, 100});
    mass(robe, color);
    // A nearly black hollow for the face. The pale edge of the hood is drawn around it afterwards,
    // and the eyes come last so that they shine out of it.
    pen.within(robe, Path::ellipse({112, 92}, 84, 104), shaded(color, 0.95f));
    pen.fill(Path::stroke({{70, 96}, {74, 44}, {122, 30}, {158, 54}, {160, 100}}, 4, 10, 4),
             lighter(color, 0.3f));
    eye({92, 92}, 14, eyes, 26);
    eye({130, 92}, 14, eyes, -16);
}
