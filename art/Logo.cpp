/*
 * Draws a logo: wings and a sword, a name across them and, if the text goes on after a '|', a
 * ribbon below with the rest. Wings, sword and ribbon go through a Pen whose origin is the middle
 * of the canvas. The letters are masks on the canvas itself, so their sizes are multiplied by
 * scale by hand. Painting runs from back to front, so the emblem has to come before the name and
 * the name before the ribbon.
 */
#include <cmath>

#include "art/Looks.h"
#include "art/Palette.h"
#include "art/Pen.h"

using namespace Palette;

namespace {

// Feathers that open to one side, the longest above.
void drawWing(Pen& pen, float side)
{
    // Starts with the lowest and shortest feather, reach 120, and ends with the highest, reach
    // 250, which so lies over the others.
    for (int i = 5; i >= 0; --i) {
        const float part = float(i) / 5, reach = 250 - 26 * float(i);
        const Point tip{side * reach, -64 + 38 * float(i) + 20 * part * part};
        pen.body(
            Path::stroke({{side * 10, 10 + part * 26}, {tip.x * 0.55f, tip.y * 0.5f - 22 + part * 20}, tip},
                         14, 34, 2, 0.6f),
            Fill::down({White, {214, 230, 255}, {150, 176, 232}}), {110, 130, 200}, 3);
    }
}

void drawSword(Pen& pen)
{
    const Color steel{220, 230, 246};
    pen.body(Path::polygon({{-17, -104}, {17, -104}, {15, 104}, {0, 142}, {-15, 104}}),
             Fill::across({White, {226, 236, 252}, {140, 158, 204}, {176, 190, 226}}), steel, 4);
    pen.fill(Path::polygon({{-3, -100}, {3, -100}, {2, 96}, {0, 110}, {-2, 96}}), Color{90, 108, 168}, 0.6f);
    pen.body(
        Path::blob(
            {{-58, -110}, {-40, -120}, {0, -114}, {40, -120}, {58, -110}, {38, -98}, {0, -100}, {-38, -98}}),
        Gold, 4);
    pen.body(Path::rect({-6, -132, 12, 18}), Red, 4);
    pen.body(Path::circle({0, -134}, 10), Gold, 4);
    pen.body(Path::star({0, -108}, 13, 9, 4), Red, 2);
}

}  // namespace

void Looks::logo(Canvas& canvas, const Recipe& recipe)
{
    const Color color = colorNamed(recipe.kind(0, "gold"));
    const Size size = canvas.size();
    // 620 x 300 with the middle at 0, 0.
    const float scale = std::min(size.width / 620, size.height / 300);
    Pen pen(canvas, Transform{scale, 0, 0, scale, size.width / 2, size.height / 2});
    drawWing(pen, -1), drawWing(pen, 1);
    drawSword(pen);

    const std::string name = recipe.text.substr(0, recipe.text.find('|'));
    const float half = float(name.size() - 1) / 2;
    Mask letters;
    float right = 0;
    for (size_t i = 0; i < name.size(); ++i) {
        // Larger to both ends, on a bow, each as near to the one before as its shape lets it.
        const float out = std::abs(float(i) - half) / std::max(half, 1.0f);
        // Five letters give out as 1, 0.5, 0, 0.5, 1 and sizes of 144, 127, 110, 127, 144 before
        // scaling. substr takes one byte, so the name has to keep to characters of one byte.
        Mask letter = Mask::text(name.substr(i, 1), {}, (110 + 34 * out) * scale);
        letter =
            letter.moved(int(right) - letter.left(), int((14 - 13 * out * out) * scale + size.height / 2));
        right += float(letter.width()) + 9 * scale;
        letters = letters | letter;
    }
    // right holds one gap too many after the last letter; 9 * scale gives it back before
    // centering.
    letters = letters.moved(int((size.width - right + 9 * scale) / 2), 0);
    canvas.paint(letters.grown(11 * scale).blurred(10 * scale).moved(0, int(6 * scale)), Color{60, 20, 60},
                 0.8f);
    canvas.paint(letters,
                 {.fill = Fill::down(
                      {White, lighter(color, 0.6f), color, {196, 104, 30}, {255, 226, 130}, {255, 246, 200}}),
                  .outline = 4 * scale,
                  .outlineFill = Fill::down({{255, 250, 226}, {255, 214, 120}}),
                  .rim = 7 * scale,
                  .rimFill = Fill::down({{40, 58, 150}, {26, 26, 86}}),
                  .bevel = 3 * scale});
    // Equal lengths mean that no '|' was found and name is the whole text.
    if (name.size() == recipe.text.size()) return;

    pen.body(Path::polygon({{-178, 82}, {-120, 88}, {-120, 122}, {-178, 126}, {-160, 104}}),
             darker(Red, 0.25f), 4);
    pen.body(Path::polygon({{178, 82}, {120, 88}, {120, 122}, {178, 126}, {160, 104}}), darker(Red, 0.25f),
             4);
    pen.body(Path::blob({{-140, 78}, {0, 88}, {140, 78}, {142, 116}, {0, 126}, {-142, 116}}), Red, 4);
    // This goes to the canvas, not the pen, so place and sizes need scale; the 1 skips the '|'.
    drawCaption(canvas, recipe.text.substr(name.size() + 1), size.middle() + Point{0, 104} * scale,
                30 * scale, 250 * scale, Cream, darker(Red, 0.6f));
}
