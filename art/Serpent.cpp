/*
 * Draws one part of a snake-bodied figure per call, chosen by name; a name without a branch draws
 * nothing. The parts share one set of coordinates, with heights negative above the ground, and
 * overlap at their joints, so that they fit when laid over one another. Moving a joint therefore
 * means changing both parts that meet there. Within a part, order matters: the outlined mass comes
 * first, then patterns clipped to it, then ornaments.
 */
#include <cmath>

#include "art/Beast.h"

using namespace Palette;

// A woman from the waist up, a snake below, and snakes for hair.
void Beast::snake(const std::string& part) const
{
    // far is the skin of the arm on the other side, darker to set it back. pale, for the belly, is
    // derived from the beast's own colour and follows it, while skin and iron are fixed.
    const Color skin{214, 222, 186}, far = shaded(skin, 0.3f),
                                     pale = mix(lighter(color, 0.4f), {255, 226, 160}, 0.6f),
                                     iron{150, 160, 186};
    auto arm = [&](const std::vector<Point>& line, float start, float end, Color shade) {
        // The middle is 2 wider than the average of both ends, a slight swell: 24 and 21 give
        // 24.5.
        limb(line, start, (start + end) / 2 + 2, end, shade);
    };
    if (part == "snakebody1") {
        auto coil = [&](Point middle, float width, float height) {
            const Path ring = Path::ellipse(middle, width, height);
            mass(ring, color, 5);
            // Scale marks 24 apart, kept inside the ring's ends: a coil 276 wide gets eleven, from
            // -116 to 124.
            for (float x = -width * 0.42f; x < width * 0.46f; x += 24) {
                // Half the ellipse's height above its middle at this x, so the marks follow the
                // curve of the back. For a height of 106 that is 26.5 at the centre, where the
                // edge is at 53. The max keeps the root from going negative should the loop reach
                // beyond half the width.
                const float lift = std::sqrt(std::max(0.25f - x * x / width / width, 0.0f)) * height * 0.5f;
                pen.within(ring,
                           Path::stroke({middle + Point{x, -lift - 8}, middle + Point{x + 10, -lift + 8},
                                         middle + Point{x + 2, -lift + 24}},
                                        2, 10, 2),
                           shaded(color, 0.55f), 0.7f);
            }
            // The belly band sags from 0.1 of the height at the sides to 0.42 in the middle, on
            // the coil's lower half.
            pen.within(ring,
                       Path::stroke(
                           {middle + Point{-width * 0.46f, height * 0.1f}, middle + Point{0, height * 0.42f},
                            middle + Point{width * 0.46f, height * 0.1f}},
                           8, height * 0.2f, 8),
                       pale);
        };
        // The tail comes first, since its thick root lies inside the lower coil, which has to
        // cover it. Only the end, thinning to 5, shows on the right.
        limb({{110, -30}, {160, -60}, {166, -108}, {146, -132}}, 46, 28, 5, color);
        coil({16, -52}, 276, 106);
        coil({26, -112}, 218, 92);
        // Rises out of the upper coil and narrows from 92 to 62. Its end at -256 lies within
        // "body", which reaches down to -248. The outline is kept because belly and creases are
        // clipped to it.
        const Path column = tube({{66, -138}, {48, -196}, {4, -212}, {0, -256}}, 92, 84, 62);
        mass(column, color, 5);
        pen.within(column, Path::stroke({{30, -128}, {14, -180}, {-18, -214}, {-16, -264}}, 30, 28, 24),
                   pale);
        // Six creases from (26, -140) to (-16, -250), climbing along the pale stripe.
        for (int i = 0; i < 6; ++i) {
            const Point at{26 - float(i) * 8.4f, -140 - float(i) * 22};
            pen.within(column,
                       Path::stroke({at - Point{20, 2}, at + Point{0, 4}, at + Point{18, -2}}, 2, 4, 2),
                       shaded(pale, 0.5f));
        }
    } else if (part == "body") {
        mass(Path::blob({{-26, -292}, {26, -292}, {31, -264}, {24, -248}, {-24, -248}, {-31, -264}}), skin,
             3);
        pen.fill(Path::stroke({{-27, -256}, {0, -250}, {27, -256}}, 7, 8, 7), Gold);
    } else if (part == "brest") {
        // The neck goes below the chest, whose upper edge covers its lower end.
        mass(Path::rect({-10, -366, 20, 26}), skin, 3);
        const Path chest = Path::blob(
            {{-30, -346}, {0, -352}, {30, -346}, {32, -314}, {22, -284}, {-22, -284}, {-32, -314}});
        mass(chest, skin, 3);
        // Wider than the chest on purpose: clipping trims it to the body's contour. The chest in
        // turn reaches down to -284, 8 past the top of "body".
        pen.within(chest,
                   Path::blob({{-40, -330}, {0, -316}, {40, -330}, {36, -296}, {0, -290}, {-36, -296}}),
                   Gold);
        pen.within(chest, Path::stroke({{-34, -326}, {0, -314}, {34, -326}}, 4, 4, 4), darker(Gold, 0.4f));
        glow({0, -334}, 5, eyes);
    } else if (part == "face1" || part == "face2") {
        // Both faces share contour, hair and diadem and can take each other's place. The fierce
        // one has larger eyes and an open mouth.
        const bool isFierce = part == "face2";
        const Path face = Path::blob({{-52, -420},
                                      {-50, -388},
                                      {-26, -360},
                                      {-6, -352},
                                      {24, -362},
                                      {46, -390},
                                      {48, -424},
                                      {30, -458},
                                      {-32, -458}});
        mass(face, skin, 4);
        // The tilts have opposite signs, so the eyes slant towards each other.
        for (Point at : {Point{-28, -404}, {16, -404}})
            eye(at, isFierce ? 15.0f : 12.0f, eyes, at.x < 0 ? 24.0f : -18.0f);
        if (isFierce)
            maw({{-32, -380}, {-8, -382}, {18, -380}, {8, -358}, {-22, -358}}, {{-22, -380}, {8, -380}}, {},
                17);
        else
            pen.fill(Path::stroke({{-24, -372}, {-8, -367}, {12, -375}}, 1, 5, 1), Color{150, 40, 70});
        Path fringe;
        // Goes over the crown from left to right and returns in four waves along the brow to its
        // starting point.
        fringe.move({-58, -398})
            .curve({-60, -470}, {-4, -478})
            .curve({54, -474}, {54, -398})
            .curve({44, -420}, {34, -438})
            .curve({10, -416}, {-2, -440})
            .curve({-24, -418}, {-34, -436})
            .curve({-46, -420}, {-58, -398});
        mass(fringe, shaded(color, 0.25f), 4);
        mass(Path::polygon({{-22, -454}, {-4, -478}, {14, -454}, {-4, -440}}), Gold, 3);
        glow({-4, -456}, 6, eyes);
    } else if (part == "hair") {
        // Each line runs from the root at the head to the snake's own head. The last point serves
        // as neck end and as middle of that head, so moving it moves both.
        const std::vector<Point> snakes[] = {{{-30, -450}, {-62, -468}, {-64, -500}, {-88, -502}},
                                             {{-10, -460}, {-28, -494}, {-12, -520}, {-34, -532}},
                                             {{20, -460}, {38, -494}, {24, -520}, {50, -532}},
                                             {{36, -440}, {70, -462}, {66, -494}, {90, -504}},
                                             {{40, -420}, {80, -430}, {76, -456}, {100, -462}},
                                             {{-40, -420}, {-74, -426}, {-78, -450}, {-98, -456}},
                                             {{40, -406}, {70, -396}, {80, -412}, {98, -410}}};
        for (auto& snake : snakes) {
            limb(snake, 26, 19, 14, shaded(color, 0.2f));
            const Point head = snake.back();
            mass(Path::ellipse(head, 27, 20), color, 3);
            // The eye sits on the side away from the figure's middle, which makes the snakes look
            // outwards.
            pen.fill(Path::circle(head + Point{head.x < 0 ? -4.0f : 4.0f, -3}, 3.4f), eyes);
        }
    } else if (part == "arm_r1") {
        // Ends at (-52, -314) with a width of 21, and "arm_r2" starts 2 below with the same width,
        // so the elbow shows no step. The left arm is joined in the same way.
        arm({{-30, -334}, {-44, -322}, {-52, -314}}, 24, 21, skin);
    } else if (part == "arm_r2") {
        arm({{-52, -312}, {-76, -308}, {-98, -314}}, 21, 17, skin);
        pen.fill(Path::stroke({{-94, -324}, {-90, -304}}, 8, 8, 8), Gold);
    } else if (part == "hand_r") {
        // The hand's middle is also the middle point of the scythe's shaft. Move both together or
        // the grip comes loose.
        mass(Path::ellipse({-112, -314}, 26, 22), skin, 3);
        for (float x : {-122.0f, -112.0f}) spike({x, -306}, {x - 8, -298}, 7, eyes, 0, 1.6f);
    } else if (part == "arm_l1") {
        arm({{30, -334}, {42, -316}, {44, -296}}, 24, 21, far);
    } else if (part == "arm_l2") {
        arm({{44, -294}, {42, -270}, {34, -250}}, 21, 17, far);
        pen.fill(Path::stroke({{26, -258}, {46, -254}}, 7, 7, 7), Gold);
    } else if (part == "hand_l") {
        mass(Path::ellipse({32, -238}, 22, 24), far, 3);
    } else if (part == "weapon") {
        // A scythe, held in its middle.
        limb({{-20, -262}, {-112, -314}, {-190, -358}}, 9, 9, 9, Wood);
        Path blade;
        // The outer edge sweeps down to the point at (-158, -250); the inner one returns to the
        // shaft's end.
        blade.move({-196, -372})
            .curve({-214, -290}, {-158, -250})
            .curve({-176, -300}, {-168, -346})
            .line({-196, -372});
        mass(blade, iron, 4);
        pen.within(blade, Path::stroke({{-200, -350}, {-200, -290}, {-158, -252}}, 4, 9, 2),
                   lighter(iron, 0.8f));
        glow({-184, -356}, 8, eyes);
    }
}
