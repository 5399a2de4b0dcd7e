/*
 * Lays eyes and a mouth over a face that is already drawn, in coordinates that count from a point
 * far below it, with up as negative. The eyes come first, each mirrored by its side, then the
 * mouth, unless the mood leaves that alone. Bears take their own sizes and places throughout.
 */
#include "art/Pen.h"

using namespace Palette;

namespace {

constexpr Color Line{74, 40, 40};

// A bear's eyes are small, so its moods have larger ones that cover them.
void drawEye(Pen& pen, const std::string& mood, Point at, float side, Color skin, bool isBear)
{
    // A bear's eyes are buttons, on which its mood is drawn in a light line.
    const bool isButton = isBear && mood != "fierce" && mood != "down";
    const float size = isButton ? 0.7f : 1;
    // Points are written for one eye, with positive x away from the nose; side, 1 or -1, mirrors
    // them for the other. On a button, 10, 0 becomes 7, 0 and a width of 7 becomes 4.9.
    auto stroke = [&](std::vector<Point> points, float width) {
        width *= size;
        for (Point& point : points) point = at + Point{point.x * side, point.y} * size;
        pen.fill(Path::stroke(points, width * 0.5f, width, width * 0.4f), isButton ? White : Line);
    };
    // One picture serves bears of every colour, so no lid would have that of their fur: they don't blink.
    if (isBear && mood == "blink") return;
    // Large enough to hide the eye beneath, which would otherwise show beside the new lines.
    const Path eye = Path::ellipse(at, isBear ? 27 : 43, isBear ? 31 : 56);
    if (mood == "fierce") {
        if (isBear) {
            pen.fill(eye, Line);
            pen.fill(Path::ellipse(at, 21, 25), White);
            pen.fill(Path::ellipse(at + Point{3, 2}, 11, 15), Line);
        }
        // Lowered lids and slanted brows.
        Path lid = Path::polygon({at + Point{-22 * side, -28}, at + Point{24 * side, -32},
                                  at + Point{22 * side, -15}, at + Point{-20 * side, -2}});
        if (!isBear) pen.fill(lid, skin);
        stroke({{-20, -1}, {2, -10}, {22, -17}}, 8);
        stroke({{-18, -16}, {4, -26}, {20, -29}}, 7);
        return;
    }
    if (mood == "down") {
        // The lids cover the upper half, and the lashes lie on them.
        pen.within(Path::ellipse(at, 38, 46), Path::ellipse(at + Point{0, -20}, 52, 36), skin);
        stroke({{-18, -9}, {0, -2}, {16, -6}, {23, -11}}, 7);
        return;
    }
    if (isBear)
        pen.fill(eye, Line);
    else
        pen.fill(eye, Fill::around({skin, skin, skin, skin, skin, clear(skin)}));
    if (mood == "hurt") {
        stroke({{-12, -11}, {10, 0}, {-12, 11}}, 7);
        if (!isBear) stroke({{-14, -20}, {4, -27}, {14, -24}}, 5);
    } else if (mood == "fallen") {
        stroke({{-11, -9}, {11, 11}}, 6);
        stroke({{11, -9}, {-11, 11}}, 6);
    } else if (mood == "glad") {
        // The middle point is higher than the ends here, for a smiling arch; in the last case it
        // is lower, for a closed lid.
        stroke({{-14, 7}, {0, -11}, {14, 7}}, 7);
    } else {
        stroke({{-14, 3}, {0, 11}, {15, 3}}, 6);
    }
}

}  // namespace

void Looks::mood(Canvas& canvas, const Recipe& recipe)
{
    const std::string mood = recipe.kind(0);
    const bool isBear = recipe.is("bear");
    const Color skin = recipe.color("skin", {254, 224, 198});
    // The face's middle is at 75, 44.
    const float zoom = canvas.size().width / 150;
    // At a width of 150 the zoom is 1 and the origin is at 75, 316, so a character's eyes lie at
    // 42.3 and 115.7 across and 56.5 down.
    Pen pen(canvas, Transform{zoom, 0, 0, zoom, 75 * zoom, 316 * zoom});
    // Amazed keeps the character's own eyes and changes the mouth alone.
    if (mood != "amazed")
        for (float side : {-1.0f, 1.0f})
            drawEye(pen, mood, isBear ? Point{3 + side * 39, -267} : Point{4 + side * 36.7f, -259.5f}, side,
                    skin, isBear);
    // These two keep the character's own mouth. A blinking bear thus gets nothing drawn at all.
    if (mood == "blink" || mood == "down") return;
    const Point mouth = isBear ? Point{3, -222} : Point{4, -222};
    const Color red{178, 48, 58};
    if (mood == "fallen" || mood == "amazed") {
        pen.body(Path::ellipse(mouth, mood == "amazed" ? 16 : 12, mood == "amazed" ? 20 : 9), red, 2);
        return;
    }
    const Path open =
        mood == "glad"     ? Path::blob({mouth + Point{-17, -9}, mouth + Point{0, -6}, mouth + Point{17, -9},
                                         mouth + Point{9, 11}, mouth + Point{-9, 11}})
        : mood == "fierce" ? Path::blob({mouth + Point{-15, -5}, mouth + Point{0, -10}, mouth + Point{15, -7},
                                         mouth + Point{13, 11}, mouth + Point{-12, 11}})
                           : Path::blob({mouth + Point{-13, 4}, mouth + Point{-4, -7}, mouth + Point{10, -6},
                                         mouth + Point{14, 7}, mouth + Point{0, 10}});
    pen.body(open, red, 2.4f);
    // Teeth and tongue are larger than the opening and are cut to it, so the order matters: the
    // mouth's red first, then these. Fierce has both, glad only the tongue, hurt only the teeth.
    if (mood != "glad") pen.within(open, Path::rect({mouth.x - 20, mouth.y - 12, 40, 8}), White);
    if (mood != "hurt") pen.within(open, Path::ellipse(mouth + Point{0, 12}, 20, 12), Color{250, 140, 140});
    // A drop of sweat or tears beside the forehead, placed on the face itself and not by the
    // mouth: its top is at 137, 10 when the picture is 150 wide.
    if (mood == "hurt") pen.fill(Path::blob({{62, -306}, {70, -292}, {62, -284}, {54, -292}}), Aqua, 0.9f);
}
