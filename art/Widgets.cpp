/*
 * Paints the flat parts of a user interface, such as buttons, windows, ribbons, captions and bars,
 * each onto a canvas it is given. Most of the looks follow one path: they read a colour and some
 * numbers from the recipe, with defaults where it is silent, cut a shape out of the canvas's
 * place, paint it in layers from the bottom up and set the text last. Sizes come mainly from the
 * canvas, so a look fits whatever room it gets. The helpers at the top give the shared tones, and
 * drawCaption sets the text for all but the digits and the stamp. Nothing is kept between calls.
 */
#include <algorithm>
#include <cmath>

#include "art/Looks.h"
#include "art/Palette.h"

namespace {

using namespace Palette;

Rect inset(Rect r, float by)
{
    // Both sides lose by, so 100 by 40 inset by 4 becomes 92 by 32. A corner radius has to be made
    // smaller by the caller if the corners are to stay parallel.
    return {r.x + by, r.y + by, r.width - 2 * by, r.height - 2 * by};
}

// From a light to a full tone of one colour.
Fill enamel(Color color)
{
    return Fill::down({lighter(color, 0.45f), color, darker(color, 0.22f)});
}

Fill metal(Color color = Gold)
{
    // The light tone comes back at the lower edge after the dark one, which makes it look like
    // polished metal, where enamel only gets darker.
    return Fill::down({lighter(color, 0.75f), color, darker(color, 0.4f), lighter(color, 0.25f)});
}

// Grain and joints of planks over a shape.
void drawPlanks(Canvas& canvas, const Mask& shape, Color color, float plank)
{
    canvas.paint(shape, Fill::down({lighter(color, 0.12f), color, darker(color, 0.18f)}));
    Rect box = shape.place();
    // Starts a plank at the top of the box every plank units, so plank must be above 0 or the loop
    // would not end. The last one may be cut off, since what is painted is limited to the shape.
    for (float y = box.y; y < box.y + box.height; y += plank) {
        canvas.paint(shape & Mask(Path::rect({box.x, y, box.width, 2})), darker(color, 0.6f), 0.5f);
        canvas.paint(shape & Mask(Path::rect({box.x, y + 2, box.width, 1.5f})), lighter(color, 0.5f), 0.35f);
        for (int i = 1; i < 4; ++i) {
            // Grain at the quarters of a plank: for one 40 high, at 10, 20 and 30 below its upper
            // joint.
            float at = y + plank * float(i) / 4;
            canvas.paint(shape & Mask(Path::stroke({{box.x, at},
                                                    {box.x + box.width * 0.3f, at + 2},
                                                    {box.x + box.width * 0.7f, at - 2},
                                                    {box.x + box.width, at}},
                                                   0.6f, 1.4f, 0.6f)),
                         darker(color, 0.5f), 0.25f);
        }
    }
}

}  // namespace

void drawFrame(Canvas& canvas, Color color)
{
    // One hundredth of the height, but at least 1, so that small pictures still get a rim that can
    // be seen.
    float unit = std::max(canvas.size().height / 100, 1.0f);
    Mask shape(Path::rounded(canvas.place(), 11 * unit));
    canvas.keep(shape);
    // A shape less its shrunken self leaves a ring. The dark one is 5.5 units deep and the metal
    // lies on it from 1.2 to 4.5, so a dark line stays on both sides of the metal. At a height of
    // 200 that is 11 deep, with metal from 2.4 to 9.
    canvas.paint(shape - shape.grown(-5.5f * unit), Ink);
    canvas.paint(shape.grown(-1.2f * unit) - shape.grown(-4.5f * unit), metal(color));
}

// Sets one text around its middle, with an outline. Which of the two colours is darker decides the
// rest: light letters get a run of tones from white to their colour and a shadow, dark ones are
// plain.
void drawCaption(Canvas& canvas, const std::string& text, Point middle, float height, float width,
                 Color color, Color outline)
{
    float edge = std::max(height * 0.1f, 1.6f);
    // The outline is added outside the letters, so the text gets less than the full width: one
    // edge for each side and one to spare.
    Mask mask = Mask::text(text, middle, height, width - 3 * edge);
    // Dark letters have a light edge and stay as they are.
    bool isDark = color.r + color.g + color.b < outline.r + outline.g + outline.b;
    canvas.paint(mask,
                 {.fill = isDark ? Fill(color) : Fill::down({White, White, mix(color, White, 0.3f), color}),
                  .outline = edge,
                  .outlineFill = outline,
                  .shadow = isDark ? 0 : edge});
}

void Looks::button(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "red"));
    Rect place = inset(canvas.place(), 5);
    place.height -= 3;
    // A wanted radius of more than half the height would not fit, so it ends there, with fully
    // round ends. The shape is 4 further in and its radius 4 less, which keeps both curves
    // parallel.
    float radius = std::min(place.height * 0.5f, recipe.number("round", 26));
    Mask shape(Path::rounded(inset(place, 4), radius - 4));
    canvas.paint(shape, {.fill = enamel(color),
                         .outline = 1.6f,
                         .outlineFill = Ink,
                         .rim = 3.4f,
                         .rimFill = metal(),
                         .shadow = 4,
                         .bevel = 3,
                         .gloss = 0.55f});
    // The recipe's font is an upper limit, not a fixed size. On a canvas 93 high the place is 80,
    // so the text is 34 at most, though 46 percent would be 36.8.
    float height = std::min(place.height * 0.46f, recipe.number("font", 34));
    Point middle = place.middle();
    std::string icon = recipe.option("icon");
    if (!icon.empty()) {
        float side = place.height * 0.74f;
        drawIcon(canvas, icon, {place.x + radius * 0.45f, middle.y - side / 2, side, side});
        // The caption moves right and gets narrower to make room for the icon. This comes after
        // the icon is drawn, and middle was taken before the width changes, so it is moved only
        // once.
        middle.x += side * 0.42f;
        place.width -= side * 0.9f;
    }
    drawCaption(canvas, recipe.text, {middle.x, middle.y - 1}, height, place.width - radius * 0.8f, Cream,
                darker(color, 0.62f));
}

void Looks::tile(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "wood"));
    Rect place = inset(canvas.place(), 4);
    place.height -= 2;
    Mask shape(Path::rounded(inset(place, 4), recipe.number("round", 14)));
    canvas.paint(shape, {.fill = enamel(color),
                         .outline = 1.6f,
                         .outlineFill = Ink,
                         .rim = 3,
                         .rimFill = metal(),
                         .shadow = 3,
                         .bevel = 3,
                         .gloss = 0.3f});
    // Without a text this is 0 and the icon gets the whole height. On a canvas of 100 by 100 the
    // place is 92 by 90: the icon's side is then 77.4, but about 55 above a text of 21.6.
    float text = recipe.text.empty() ? 0 : std::min(place.height * 0.24f, recipe.number("font", 24));
    float side = std::min(place.height - text * 1.2f, place.width) * 0.86f;
    drawIcon(
        canvas, recipe.option("icon", "star"),
        {place.x + (place.width - side) / 2, place.y + (place.height - text * 1.15f - side) / 2, side, side});
    drawCaption(canvas, recipe.text, {place.middle().x, place.y + place.height - text * 0.95f}, text,
                place.width - 8, Cream, darker(color, 0.65f));
}

void Looks::window(Canvas& canvas, const Recipe& recipe)
{
    // The colour is the second word here, as the first one chooses the kind of window.
    Color color = colorNamed(recipe.kind(1, "cream"));
    std::string kind = recipe.kind(0, "flat");
    float radius = recipe.number("round", std::min(canvas.size().width, canvas.size().height) * 0.22f);
    // Used by the kinds that paint with fill; gem and wood stay opaque whatever the recipe says.
    float opaque = recipe.number("alpha", 1);
    Rect place = canvas.place();
    Fill fill = clear(color, opaque);
    if (kind == "flat") {
        // The border is a full shape below the fill, not a ring, so it also shows through a fill
        // that is not opaque.
        canvas.paint(Path::rounded(place, radius), clear(darker(color, 0.45f), opaque));
        canvas.paint(Path::rounded(inset(place, 1.5f), radius - 1.5f), fill);
    } else if (kind == "shadow") {
        Mask shape(Path::rounded(place, radius));
        canvas.paint(shape, fill);
        // Only the inner shape is moved and blurred before it is taken away. Moved down by 3, it
        // leaves the most uncovered at the top, so the shadow falls inwards from the upper edge.
        canvas.paint(shape - Mask(Path::rounded(inset(place, 1), radius)).moved(0, 3).blurred(3), Black,
                     0.45f);
    } else if (kind == "frame") {
        Mask shape(Path::rounded(inset(place, 9), radius));
        canvas.paint(shape, {.fill = fill,
                             .outline = 1.6f,
                             .outlineFill = Ink,
                             .rim = 5,
                             .rimFill = metal(recipe.color("rim", Gold)),
                             .shadow = 2});
        // A dark edge that fades inwards: the shrunken shape is blurred first, so that what is
        // left has a hard outer side and a soft inner one.
        canvas.paint(shape - shape.grown(-5).blurred(6), darker(color, 0.5f), 0.4f);
    } else if (kind == "gem") {
        Mask shape(Path::rounded(inset(place, 5), radius));
        canvas.paint(shape, {.fill = enamel(color),
                             .outline = 1.4f,
                             .outlineFill = Ink,
                             .rim = 2.6f,
                             .rimFill = metal(recipe.color("rim", Gold)),
                             .shadow = 1.5f,
                             .bevel = 2.5f});
    } else if (kind == "wood") {
        // 11 is the sum of the rim 6, the outline 2 and the shadow 3 below.
        Mask shape(Path::rounded(inset(place, 11), radius));
        canvas.paint(
            shape,
            {.fill = color, .outline = 2, .outlineFill = Ink, .rim = 6, .rimFill = metal(), .shadow = 3});
        // Goes over the plain colour after the rim is there, and the dark edge comes last, over
        // both.
        canvas.paint(shape, Fill::down({lighter(color, 0.16f), color, darker(color, 0.1f)}));
        canvas.paint(shape - shape.grown(-6).blurred(8), darker(color, 0.7f), 0.55f);
    } else {
        // A kind with any other name ends here too, so an unknown word still gives a window.
        Mask shape(Path::rounded(inset(place, 4), radius));
        canvas.paint(shape, {.fill = fill, .outline = 2, .outlineFill = darker(color, 0.55f), .shadow = 2});
        canvas.paint(shape - shape.grown(-4).blurred(5), darker(color, 0.5f), 0.35f);
    }
}

void Looks::ribbon(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "red"));
    float width = canvas.size().width, height = canvas.size().height;
    // The caption stands in the upper half; the tails hang below it.
    float band = height * 0.48f, top = height * 0.08f, tail = std::min(width * 0.14f, height * 0.9f);
    auto side = [&](float sign) {
        float edge = sign < 0 ? 4 : width - 4, drop = band * 0.34f;
        // Measures inwards from either edge. On the left x(10) is 14 and on the right width - 14,
        // so the same corners serve both tails as mirror images.
        auto x = [&](float off) { return edge - sign * off; };
        // The last corner lies further in than the two outer ones, at half the height, and cuts
        // the notch into the tail's end.
        Mask end(Path::polygon({{x(0), top + drop},
                                {x(tail * 1.25f), top + drop},
                                {x(tail * 1.25f), top + drop + band},
                                {x(0), top + drop + band},
                                {x(tail * 0.38f), top + drop + band / 2}}));
        canvas.paint(end, {.fill = enamel(darker(color, 0.28f)),
                           .outline = 1.6f,
                           .outlineFill = Ink,
                           .rim = 1.6f,
                           .rimFill = metal(),
                           .shadow = 3});
        // The fold between band and tail: a dark triangle from the band's lower edge down to the
        // bottom of the tail, which is band + drop below top.
        canvas.paint(Path::polygon({{x(tail * 0.72f), top + band},
                                    {x(tail * 1.25f), top + band},
                                    {x(tail * 1.25f), top + band + drop}}),
                     darker(color, 0.75f));
    };
    // The tails go first, because the band has to cover their inner ends.
    side(-1);
    side(1);
    Path path;
    float left = tail * 0.72f, right = width - left, arch = height * 0.05f;
    // The middle point of the curve pulls it only half the way. At a height of 100 the ends are at
    // 13, that point is at 3 and the band's middle reaches 8, which is top; so top + band / 2 is
    // the right middle for the caption.
    path.move({left, top + arch}).curve({width / 2, top - arch}, {right, top + arch});
    path.line({right, top + arch + band}).curve({width / 2, top - arch + band}, {left, top + arch + band});
    Mask shape(path);
    canvas.paint(shape, {.fill = enamel(color),
                         .outline = 1.6f,
                         .outlineFill = Ink,
                         .rim = 3.4f,
                         .rimFill = metal(),
                         .shadow = 4,
                         .bevel = 3,
                         .gloss = 0.5f});
    for (float x : {left + band * 0.42f, right - band * 0.42f}) {
        // Near the ends the band hangs lower than in its middle, so the studs are set lower than
        // the caption by 0.7 of the arch.
        const Point stud{x, top + arch * 0.7f + band / 2};
        canvas.paint(Path::star(stud, band * 0.24f, band * 0.13f, 4),
                     {.fill = metal(), .outline = 1.4f, .outlineFill = darker(color, 0.7f)});
        canvas.paint(Path::circle(stud, band * 0.07f), White);
    }
    drawCaption(canvas, recipe.text, {width / 2, top + band / 2}, band * 0.56f, right - left - 30,
                recipe.color("text", Gold), darker(color, 0.7f));
}

void Looks::caption(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "cream"));
    // A bar in the text stands for a second line; more of them still count as two. Only the
    // default height is made smaller for it, 41.25 in place of 66 on a canvas 100 high; a font
    // from the recipe is taken as it is.
    float lines = recipe.text.find('|') == std::string::npos ? 1 : 2;
    float height = recipe.number("font", canvas.size().height * 0.66f / (lines > 1 ? 1.6f : 1));
    Point middle = canvas.place().middle();
    float width = canvas.size().width - 4;
    if (std::string icon = recipe.option("icon"); !icon.empty()) {
        float side = canvas.size().height * 0.92f;
        drawIcon(canvas, icon, {2, (canvas.size().height - side) / 2, side, side});
        // Half the icon's side to the right and a whole side narrower puts the text in the middle
        // of the room that is left beside the icon.
        middle.x += side / 2;
        width -= side;
    }
    drawCaption(canvas, recipe.text, middle, height, width, color, recipe.color("edge", {70, 34, 20}));
}

void Looks::digits(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "gold"));
    std::vector<std::string> characters;
    // Without a text, all ten digits are drawn. The text is taken apart into letters of UTF-8, not
    // bytes, so that each letter gets one cell.
    for (char byte : recipe.text.empty() ? "0123456789" : recipe.text) {
        // What follows the first byte of a letter belongs to it.
        if ((byte & 0xc0) != 0x80) characters.emplace_back();
        characters.back() += byte;
    }
    // All cells are equally wide, so a letter can be found by its number alone: with ten on a
    // width of 400, number 3 takes 120 to 160.
    float cell = canvas.size().width / float(characters.size());
    float height = canvas.size().height * recipe.number("font", 0.98f);
    // A dark colour needs a light edge to be read on cream and on black alike.
    const bool isDark = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b < 128;
    for (size_t i = 0; i < characters.size(); ++i) {
        float edge = std::max(canvas.size().height * recipe.number("edge", 0.075f), 1.4f);
        // The outline needs an edge on both sides, and without this it would reach into the next
        // cell.
        Mask mask = Mask::text(characters[i], {cell * (float(i) + 0.5f), canvas.size().height / 2}, height,
                               cell - 2 * edge);
        const Color top = isDark ? color : White, upper = isDark ? color : lighter(color, 0.5f);
        canvas.paint(mask, {.fill = Fill::down({top, upper, color, darker(color, 0.12f)}),
                            .outline = edge,
                            .outlineFill = recipe.color("outline", isDark ? White : darker(color, 0.78f))});
    }
}

void Looks::bar(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(1, "gold"));
    // Half the height by default, which makes the ends round.
    float round = recipe.number("round", canvas.size().height / 2);
    if (recipe.is("groove")) {
        Mask shape(Path::rounded(inset(canvas.place(), 2.5f), round - 2));
        canvas.paint(shape, {.fill = Fill::down({Black, mix(Black, color, 0.35f)}),
                             .outline = 0.8f,
                             .outlineFill = Ink,
                             .rim = 1.6f,
                             .rimFill = metal(recipe.color("rim", Gold))});
    } else {
        Mask shape(Path::rounded(canvas.place(), round));
        canvas.paint(shape, enamel(color));
        // A streak of light from 12 to 38 percent of the height. It is cut with the shape, or its
        // corners would stick out at the round ends.
        canvas.paint(shape & Mask(Path::rect({0, canvas.size().height * 0.12f, canvas.size().width,
                                              canvas.size().height * 0.26f})),
                     White, 0.55f);
    }
}

void Looks::plate(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "parchment"));
    float line = std::max(canvas.size().height * 0.03f, 2.0f);
    Mask shape(Path::rect(canvas.place()));
    if (recipe.is("wood"))
        drawPlanks(canvas, shape, color, std::max(canvas.size().height / 3, 14.0f));
    else
        canvas.paint(shape, Fill::down({lighter(color, 0.5f), color, darker(color, 0.16f)}));
    // Once for the upper and once for the lower edge. The metal is 1.5 lines high on a dark strip
    // of 2.5, so half a line of dark shows above and below it; at a height of 100 that is 4.5 on
    // 7.5.
    for (float y : {0.0f, canvas.size().height - 2.5f * line}) {
        canvas.paint(Path::rect({0, y, canvas.size().width, 2.5f * line}), Ink);
        canvas.paint(Path::rect({0, y + line * 0.5f, canvas.size().width, 1.5f * line}), metal());
    }
    drawCaption(canvas, recipe.text, canvas.place().middle(), canvas.size().height * 0.5f,
                canvas.size().width - 20, Cream);
}

void Looks::badge(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "pink"));
    // Named height, but it is the shorter side, so that a narrow badge keeps its round ends. At 40
    // the edge is 4 and the radius 16, half of the 32 that are left inside.
    float height = std::min(canvas.size().width, canvas.size().height),
          edge = std::clamp(height * 0.1f, 1.5f, 5.0f);
    Mask shape(Path::rounded(inset(canvas.place(), edge), height / 2 - edge));
    canvas.paint(shape, {.fill = enamel(color),
                         .outline = edge * 0.2f,
                         .outlineFill = Ink,
                         .rim = edge * 0.45f,
                         .rimFill = White,
                         .shadow = height > 30 ? 2.0f : 0,
                         .gloss = 0.4f});
    drawCaption(canvas, recipe.text, canvas.place().middle() - Point{0, height * 0.02f}, height * 0.62f,
                canvas.size().width - height * 0.4f, Cream, darker(color, 0.6f));
}

void Looks::rule(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "gold"));
    Point middle = canvas.place().middle();
    float half = canvas.size().width / 2 - 4, thick = canvas.size().height * 0.22f;
    // A long lozenge that runs out to a point at both ends and is twice thick, 44 percent of the
    // height, in the middle.
    Path path = Path::polygon({middle - Point{half, 0}, middle - Point{0, thick}, middle + Point{half, 0},
                               middle + Point{0, thick}});
    canvas.paint(path, {.fill = metal(color), .outline = 1.2f, .outlineFill = Ink});
    canvas.paint(
        Path::star(middle, canvas.size().height * 0.45f, canvas.size().height * 0.26f, 4),
        {.fill = enamel(Red), .outline = 1.4f, .outlineFill = Ink, .rim = 1.4f, .rimFill = metal(color)});
}

void Looks::drum(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "gold"));
    Size size = canvas.size();
    Mask shape(Path::rounded(inset(canvas.place(), 4), 10));
    // Dark at the top and bottom and clear between the third and fourth tone, so what is already
    // on the canvas shows best in the middle.
    canvas.paint(shape, Fill::down({clear(Ink, 0.7f), clear(Ink, 0.25f), clear(Ink), clear(Ink),
                                    clear(Ink, 0.25f), clear(Ink, 0.7f)}));
    // Begins at 8, just where the outer rim ends, which starts at 4 and is 4 deep.
    Mask row(Path::rounded({8, size.height * 0.4f, size.width - 16, size.height * 0.2f}, 8));
    canvas.paint(row, color, 0.16f);
    canvas.paint(row - row.grown(-4), metal(color));
    canvas.paint(row - row.grown(-1), Ink);
    canvas.paint(shape - shape.grown(-4), metal(color));
}

// A soft dark spot that fills the canvas and fades to nothing at its edge; the recipe has no say
// in it.
void Looks::shade(Canvas& canvas, const Recipe&)
{
    canvas.paint(Path::ellipse(canvas.place().middle(), canvas.size().width, canvas.size().height),
                 Fill::around({clear(Ink, 0.6f), clear(Ink, 0.4f), clear(Ink)}));
}

void Looks::stamp(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "red"));
    float side = std::min(canvas.size().width, canvas.size().height);
    Point middle = canvas.place().middle();
    Mask disc(Path::circle(middle, side * 0.46f));
    canvas.paint(disc, White, 0.35f);
    // Two rings with a gap. For a side of 200 the disc's radius is 92: the broad ring goes in to
    // 82 and the thin one lies between 76 and 72.
    canvas.paint(disc - disc.grown(-side * 0.05f), color, 0.9f);
    canvas.paint(disc.grown(-side * 0.08f) - disc.grown(-side * 0.1f), color, 0.9f);
    // The text gets a canvas of its own, equally large, so that it can be turned as a picture
    // while the rings stay as they are.
    Canvas text(canvas.width(), canvas.height());
    text.paint(Mask::text(recipe.text, middle, side * 0.26f, side * 0.78f), color);
    // Cosine and sine of -12 degrees, so the text rises to the right. The last two numbers of the
    // transform bring the middle back to where it was; without them the text would turn about the
    // canvas's corner.
    float c = 0.9781f, s = -0.2079f;
    canvas.paint(
        text, {c, s, -s, c, middle.x - c * middle.x + s * middle.y, middle.y - s * middle.x - c * middle.y});
}

void Looks::fill(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "black"));
    // A fade goes from the full colour at the top to clear at the bottom.
    canvas.paint(Path::rect(canvas.place()),
                 recipe.is("fade") ? Fill::down({color, clear(color)}) : Fill(color));
}

void Looks::stand(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "aqua"));
    Size size = canvas.size();
    Point middle = canvas.place().middle();
    // The dark lower disc is the stand's side. At a height of 100 it reaches down to 96 and the
    // upper one to 79, so 17 of it show in front.
    canvas.paint(Path::ellipse(middle + Point{0, size.height * 0.1f}, size.width - 6, size.height * 0.72f),
                 {.fill = darker(color, 0.45f), .outline = 1.5f, .outlineFill = Ink, .shadow = 3});
    canvas.paint(Path::ellipse(middle - Point{0, size.height * 0.04f}, size.width - 8, size.height * 0.66f),
                 {.fill = Fill::around({lighter(color, 0.8f), color, darker(color, 0.15f)}),
                  .rim = 1.5f,
                  .rimFill = metal()});
    canvas.paint(
        Path::ellipse(middle - Point{0, size.height * 0.04f}, size.width * 0.6f, size.height * 0.36f),
        Fill::around({clear(White, 0.8f), clear(White)}));
}

// Leaves the canvas as it is, whatever the recipe says.
void Looks::empty(Canvas&, const Recipe&) {}
