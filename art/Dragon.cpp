/*
 * Paints a dragon in pieces: one call to dragon() draws the piece its name asks for, and an
 * unknown name draws nothing. The pieces share one set of coordinates, with negative y upwards, so
 * head, neck, body and limbs line up without being moved. Inside a piece the order of calls
 * matters, as later shapes cover earlier ones: the skin comes first, then what plates() and
 * scales() mark within its outline. Pieces on the far side use a darker shade of the same color.
 */
#include "art/Beast.h"

using namespace Palette;

namespace {

constexpr Color Horn{232, 212, 170};

}  // namespace

// Plates across a belly, from the throat down.
void Beast::plates(const Path& body, Point from, Point to, float width) const
{
    const Color pale = mix(lighter(color, 0.45f), {255, 214, 140}, 0.5f);
    pen.within(body, Path::stroke({from, (from + to) * 0.5f, to}, width, width, width), pale);
    // Only the height counts here, so a belly that runs nearly level gets the pale band and no
    // lines. From -430 to -320 is 110 high, which gives 4 + 1 = 5 steps of 22.
    const int count = int(std::abs(to.y - from.y) / 24) + 1;
    // Starts at 1 and stops before count, so no line falls on either end of the band: 5 steps make
    // 4 lines.
    for (int i = 1; i < count; ++i) {
        const Point at = from + (to - from) * (float(i) / float(count));
        // The middle of a line sits 10 lower than its ends, which makes the belly look round.
        pen.within(body,
                   Path::stroke({at - Point{width * 0.6f, 4}, at + Point{0, 6}, at + Point{width * 0.6f, -4}},
                                2, 5, 2),
                   shaded(pale, 0.55f));
    }
}

void Beast::scales(const Path& body, Rect place) const
{
    // A row is drawn while its top is still inside the place. A height of 140 gives five rows,
    // since 4 * 34 = 136 still fits. Odd rows start 20 further right, half the step of 40, so
    // scales sit between those above.
    for (int row = 0; float(row) * 34 < place.height; ++row)
        for (float x = place.x + float(row % 2) * 20; x < place.x + place.width; x += 40) {
            const float y = place.y + float(row) * 34;
            // A scale reaches 12 to each side of x and may stick out of the place. The place is
            // therefore only a rough area, and the body's outline sets the real limit.
            pen.within(body, Path::stroke({{x - 12, y - 4}, {x, y + 8}, {x + 12, y - 4}}, 1, 5, 1),
                       shaded(color, 0.45f), 0.6f);
        }
}

// Everything hangs on the wrist, so a claw moves as a whole when that one point changes. The toes
// point left.
void Beast::claw(Point wrist, Color skin) const
{
    limb({wrist + Point{10, -8}, wrist + Point{-20, 12}, wrist + Point{-44, 26}}, 62, 66, 56, skin);
    for (int i = 0; i < 3; ++i) {
        // The knuckles are 36 apart and the middle one is 4 lower. For a wrist at 90, -46 the
        // first is at 18, -12, and its nail ends at -34, 18.
        const Point knuckle = wrist + Point{-72 + float(i) * 36, 34 + float(i % 2) * 4};
        limb({wrist + Point{-30 + float(i) * 14, 14}, knuckle}, 30, 30, 26, skin);
        // The nail starts just inside the knuckle and is drawn after the toe, so no gap shows
        // between them. It keeps the color of horn even on a darkened far claw.
        spike(knuckle + Point{-2, 2}, knuckle + Point{-52, 30}, 24, Horn, 10);
    }
}

void Beast::dragon(const std::string& part) const
{
    // The shade for whatever lies on the far side, and for the brow and crest of the head.
    const Color far = shaded(color, 0.42f);
    if (part == "head") {
        const Path skull = Path::blob({{-250, -490},
                                       {-244, -536},
                                       {-200, -556},
                                       {-120, -560},
                                       {-60, -618},
                                       {30, -650},
                                       {110, -630},
                                       {160, -560},
                                       {150, -476},
                                       {96, -436},
                                       {30, -462},
                                       {-70, -456},
                                       {-160, -444},
                                       {-232, -452}});
        // The upper teeth come before the skull, which then covers their roots. They shrink
        // towards the back: the first is 60 long and 26 wide, the fifth 28 long and 18 wide.
        for (int i = 0; i < 5; ++i) {
            const float x = -222 + float(i) * 46;
            spike({x, -462}, {x - 10, -402 - float(i) * 8}, 26 - float(i) * 2, Cream);
        }
        mass(skull, color, 5);
        scales(skull, {0, -610, 160, 140});
        spike({-206, -548}, {-190, -604}, 36, Horn, -8);
        spikes({-130, -560}, {-70, -604}, 2, {24, -40}, 30, far);
        pen.within(skull, Path::stroke({{-240, -470}, {-120, -462}, {20, -480}, {110, -452}}, 10, 14, 6),
                   lighter(color, 0.4f), 0.8f);
        pen.fill(Path::ellipse({-224, -516}, 22, 15), darker(color, 0.8f));
        mass(Path::blob({{-104, -560}, {-30, -596}, {50, -590}, {40, -560}, {-40, -548}}), far, 4);
        eye({-34, -536}, 26, eyes, 18);
    } else if (part == "chin") {
        // The lower jaw is a piece of its own, in the coordinates of the head, so the two can be
        // placed separately and still meet.
        const Path jaw = Path::blob({{-216, -416},
                                     {-150, -428},
                                     {-40, -440},
                                     {60, -470},
                                     {116, -474},
                                     {126, -420},
                                     {60, -360},
                                     {-60, -346},
                                     {-176, -370}});
        mass(jaw, shaded(color, 0.15f), 5);
        const Path mouth = Path::blob(
            {{-196, -412}, {-120, -420}, {-20, -436}, {96, -470}, {70, -416}, {-40, -392}, {-160, -392}});
        pen.within(jaw, mouth, Color{110, 20, 36});
        pen.within(jaw, tube({{10, -418}, {-60, -408}, {-160, -408}}, 24, 26, 8), Color{236, 96, 96});
        // Light from deep in the throat, in the color of the eyes. It goes over mouth and tongue
        // but before the teeth, which stay in front of it.
        pen.within(jaw, Path::circle({44, -436}, 74), Fill::around({White, clear(eyes, 0.9f), clear(eyes)}));
        // Against the upper row, these teeth grow towards the back, from 42 to 54 long.
        for (int i = 0; i < 5; ++i) {
            const float x = -196 + float(i) * 44;
            spike({x, -398}, {x - 4, -440 - float(i) * 3}, 20, Cream);
        }
        spikes({-120, -356}, {20, -352}, 3, {-10, 34}, 24, Horn);
    } else if (part == "horn_top") {
        spike({84, -600}, {396, -776}, 74, Horn, 60, 5);
        // Inside this loop "part" is the place along the horn and hides the name of the piece. At
        // 0.4 the ring is at 184, -622, about 34 below the straight line from root to tip.
        for (float part : {0.16f, 0.28f, 0.4f}) {
            const Point at{84 + 250 * part, -606 - 40 * part};
            pen.fill(Path::stroke({at + Point{4, -26}, at + Point{14, 0}, at + Point{6, 26}}, 2, 6, 2),
                     darker(Horn, 0.4f), 0.7f);
        }
    } else if (part == "horn_bottom") {
        spike({130, -552}, {344, -500}, 54, shaded(Horn, 0.25f), 50, 5);
    } else if (part == "gill_front" || part == "gill_back") {
        const bool isFront = part == "gill_front";
        const Point root{118, -470};
        Path fan;
        fan.move(root + Point{-16, -60});
        // Goes out to a tip, then back to a notch at 0.72 of the way, so the skin sags between the
        // rays. The tip 140, -30 lands at 258, -500.
        for (Point tip : {Point{110, -100}, {140, -30}, {130, 50}, {84, 118}})
            fan.line(root + tip).line(root + tip * 0.72f + Point{-4, 18});
        fan.line(root + Point{-16, 50});
        mass(fan, isFront ? mix(color, eyes, 0.45f) : shaded(mix(color, eyes, 0.4f)), 4);
        // The same four tips as in the outline above. Change both lists together, or the rays will
        // no longer end at the corners of the skin.
        for (Point tip : {Point{110, -100}, {140, -30}, {130, 50}, {84, 118}})
            spike(root, root + tip, 18, isFront ? color : far, 0, 2);
    } else if (part == "neck_top") {
        // The neck ends at 206, -310, near the middle of the ellipse of "neck_middle". The pieces
        // overlap that far, so a small turn opens no gap.
        const Path neck = tube({{90, -500}, {190, -480}, {232, -390}, {206, -310}}, 120, 134, 140);
        // Drawn before the neck, so that its skin hides the roots of the spikes.
        spikes({180, -540}, {296, -420}, 4, {44, -34}, 44, Horn);
        mass(neck, color, 5);
        scales(neck, {120, -540, 200, 250});
        plates(neck, {90, -430}, {150, -320}, 46);
    } else if (part == "neck_middle") {
        spikes({300, -380}, {322, -320}, 2, {34, -10}, 34, Horn);
        const Path neck = Path::ellipse({238, -322}, 176, 170);
        mass(neck, color, 5);
        scales(neck, {170, -390, 160, 150});
    } else if (part == "neck_bottom") {
        const Path neck = Path::ellipse({220, -252}, 240, 186);
        mass(neck, color, 5);
        scales(neck, {160, -320, 200, 160});
        plates(neck, {110, -330}, {130, -170}, 76);
    } else if (part == "body") {
        const Path body = Path::blob({{40, -230},
                                      {110, -310},
                                      {240, -322},
                                      {370, -280},
                                      {380, -120},
                                      {280, -52},
                                      {130, -54},
                                      {50, -120}});
        mass(body, color, 5);
        scales(body, {190, -300, 200, 230});
        plates(body, {84, -270}, {120, -60}, 90);
    } else if (part == "shoulder_skin") {
        Path wing;
        wing.move({200, -340})
            .curve({230, -440}, {300, -492})
            .line({330, -450})
            .line({400, -470})
            .line({390, -410})
            .line({404, -360})
            .curve({300, -330}, {200, -340});
        mass(wing, shaded(mix(color, eyes, 0.3f)), 4);
        // The bones run from one joint to points just inside the corners of the wing. The middle
        // of a bone is lifted by 14, which gives it a slight arch. Joint and tips have to follow
        // if the outline changes.
        for (Point tip : {Point{300, -490}, {398, -468}, {402, -362}})
            limb({{206, -342}, (tip + Point{206, -342}) * 0.5f + Point{0, -14}, tip}, 12, 9, 3, far);
    } else if (part == "shoulder") {
        const Path shoulder = Path::ellipse({178, -216}, 170, 146);
        mass(shoulder, color, 5);
        scales(shoulder, {120, -270, 130, 110});
        spikes({140, -268}, {226, -262}, 3, {16, -24}, 26, Horn);
    } else if (part == "arm") {
        limb({{180, -206}, {226, -160}, {240, -130}}, 100, 92, 76, color);
    } else if (part == "elbow_front") {
        limb({{240, -132}, {160, -110}, {96, -56}}, 78, 76, 58, color);
        spike({268, -130}, {330, -160}, 40, Horn, 10);
    } else if (part == "elbow_back") {
        limb({{70, -200}, {-30, -176}, {-112, -72}}, 84, 78, 56, far);
    } else if (part == "claw_front") {
        claw({90, -46}, color);
    } else if (part == "claw_back") {
        claw({-114, -66}, far);
    } else if (part == "heel_front" || part == "heel_back") {
        const bool isFront = part == "heel_front";
        // The far foot is smaller and stands higher: the soles are 86 below these points, at -4 in
        // front and at -26 behind.
        const Point at = isFront ? Point{330, -90} : Point{210, -112};
        const Color skin = isFront ? color : far;
        mass(Path::ellipse(at, isFront ? 190 : 150, 150), skin, 5);
        mass(Path::blob({at + Point{-100, 62}, at + Point{-30, 30}, at + Point{60, 50}, at + Point{60, 84},
                         at + Point{-90, 86}}),
             skin);
        for (float x : {-94.0f, -66.0f, -38.0f})
            spike(at + Point{x, 70}, at + Point{x - 30, 92}, 18, Horn, 4, 2.4f);
    }
}
