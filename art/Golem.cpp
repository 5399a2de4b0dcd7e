/*
 * Paints a stone creature piece by piece: a call takes one part name and draws that piece alone,
 * mostly in the creature's colour or a shade of it, with moss or cracks in the eyes' colour on
 * some. The pieces have fixed places in one shared space where y is negative upwards, so moving
 * one here can open a gap to its neighbour. The order from back to front is up to the caller, and
 * a name that matches no branch draws nothing.
 */
#include "art/Beast.h"

using namespace Palette;

void Beast::golem(const std::string& part) const
{
    const Color moss{112, 160, 84};
    if (part == "head") {
        rock({{-148, -472},
              {-138, -552},
              {-80, -594},
              {22, -598},
              {86, -548},
              {90, -462},
              {42, -396},
              {-48, -374},
              {-124, -402}},
             color);
        pen.within(
            Path::polygon(
                {{-138, -552}, {-80, -594}, {22, -598}, {86, -548}, {52, -552}, {-18, -562}, {-78, -542}}),
            Path::rect({-160, -612, 264, 84}), moss);
        spike({32, -572}, {74, -612}, 30, shaded(color), 4);
        rock({{-146, -512}, {-78, -490}, {-2, -524}, {-4, -494}, {-78, -460}, {-140, -480}},
             shaded(color, 0.25f));
        for (float x : {-110.0f, -84.0f, -58.0f})
            pen.fill(Path::stroke({{x, -398}, {x + 2, -384}}, 5, 5, 3), shaded(color, 0.8f));
    } else if (part == "black_head") {
        // The visor is both the dark face and the clip for the glow. The glow's circle is 112
        // across but the visor only 80 high, so without the clip it would spill over the rock.
        const Path visor = Path::polygon({{-126, -478}, {-76, -466}, {-22, -490}, {-30, -420}, {-110, -410}});
        pen.body(visor, {38, 28, 44}, 3);
        pen.within(visor, Path::circle({-77, -448}, 56), Fill::around({clear(eyes, 0.8f), clear(eyes)}));
    } else if (part == "eye") {
        // Both shapes share their centre with the glow in black_head, so the three have to move
        // together.
        pen.fill(Path::circle({-77, -448}, 26), Fill::around({White, clear(eyes, 0.9f), clear(eyes)}));
        pen.fill(Path::ellipse({-77, -448}, 30, 26), Fill::around({White, lighter(eyes, 0.6f), eyes}));
    } else if (part == "black_body") {
        pen.body(Path::blob({{-70, -400}, {30, -418}, {136, -396}, {124, -226}, {30, -212}, {-62, -230}}),
                 {46, 34, 52}, 4);
        for (float x : {-30.0f, 30.0f, 90.0f}) crack({{x, -270}, {x + 10, -246}, {x - 4, -222}}, 6, eyes);
    } else if (part == "body") {
        rock({{-96, -400},
              {-60, -470},
              {30, -480},
              {130, -464},
              {160, -390},
              {120, -282},
              {40, -254},
              {-50, -272}},
             color);
        // The two side cracks start at corners of this one, (6, -404) and (14, -330), and are
        // thinner, 6 and 5 against 7. Move such a corner and its branch comes loose.
        crack({{-20, -440}, {6, -404}, {-18, -370}, {14, -330}, {-2, -290}}, 7, eyes);
        crack({{6, -404}, {52, -392}, {70, -360}}, 6, eyes);
        crack({{14, -330}, {50, -316}}, 5, eyes);
        for (Point at : {Point{96, -462}, {126, -440}})
            pen.within(Path::circle(at, 30), Path::circle(at, 24), moss, 0.9f);
    } else if (part == "waist") {
        rock({{-118, -100}, {-56, -112}, {-18, -96}, {-18, -6}, {-122, -6}}, color);
        rock({{76, -100}, {160, -110}, {178, -6}, {66, -6}}, shaded(color, 0.2f));
        // Painted after both legs, whose inner upper corners lie under it, so no gap shows between
        // them and the hips.
        rock({{-96, -180}, {-40, -212}, {110, -212}, {160, -176}, {136, -96}, {30, -70}, {-72, -96}}, color);
        // The rectangle ends at y -183, above the polygon's lowest corners at -180 and -176, so
        // the moss stops there in a level line.
        pen.within(Path::polygon({{-96, -180}, {-40, -212}, {110, -212}, {160, -176}, {30, -180}}),
                   Path::rect({-130, -219, 315, 36}), moss, 0.7f);
    } else if (part == "shoulder_front") {
        rock({{96, -440},
              {120, -520},
              {200, -552},
              {286, -520},
              {314, -430},
              {286, -330},
              {200, -284},
              {130, -316}},
             lighter(color, 0.08f));
        for (Point at : {Point{160, -524}, {220, -540}, {276, -506}})
            spike(at + Point{90, 10}, at + Point{108, -20}, 34, shaded(color, 0.5f));
        crack({{180, -470}, {200, -430}, {174, -400}, {202, -350}}, 7, eyes);
        crack({{200, -430}, {240, -420}}, 6, eyes);
    } else if (part == "shoulder_back") {
        rock({{-222, -400},
              {-190, -490},
              {-110, -520},
              {-36, -480},
              {-22, -380},
              {-58, -286},
              {-140, -270},
              {-204, -314}},
             shaded(color, 0.3f));
    } else if (part == "arm_front" || part == "arm_back") {
        const bool isFront = part == "arm_front";
        // Both arms use the same corner offsets and differ in centre and shade: the first corner
        // lands at (146, -280) in front and at (-171, -284) behind.
        const Point at = isFront ? Point{196, -210} : Point{-121, -214};
        rock({at + Point{-50, -70}, at + Point{40, -78}, at + Point{64, -10}, at + Point{44, 76},
              at + Point{-36, 78}, at + Point{-64, 10}},
             isFront ? color : shaded(color, 0.3f));
    } else if (part == "join") {
        glow({194, -284}, 14, eyes);
    } else if (part == "stone") {
        const Point at{192, -62};
        rock({at + Point{-84, -60}, at + Point{-30, -106}, at + Point{56, -100}, at + Point{94, -30},
              at + Point{84, 60}, at + Point{20, 104}, at + Point{-64, 96}, at + Point{-96, 20}},
             lighter(color, 0.05f));
        for (float y : {-14.0f, 24.0f, 62.0f})
            pen.fill(
                Path::stroke({at + Point{-92, y}, at + Point{-50, y + 4}, at + Point{-24, y - 4}}, 8, 8, 2),
                shaded(color, 0.8f));
        // Each light line lies 18 to 20 units above a dark groove, for instance 6 above 24, and so
        // stays clear of them.
        for (float y : {-34.0f, 6.0f, 44.0f})
            pen.fill(Path::stroke({at + Point{-84, y}, at + Point{-54, y + 1}}, 3, 5, 2),
                     lighter(color, 0.6f));
    }
}
