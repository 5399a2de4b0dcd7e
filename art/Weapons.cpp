/*
 * Draws weapons that lie along the x axis, and the bright trail of a blow. A recipe's number picks
 * the kind, the colours and, through a generator seeded with it, the jewel and the form, so the
 * same number gives the same choices again. drawWeapon settles these first and then either hands
 * over to drawRare, when the recipe names a head, or builds one of four plain kinds. Both weapon
 * and weaponThumb go through it, the thumb twice: once to measure and once for good. The trail
 * stands apart and uses crescent for its swings.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>
#include <random>

#include "art/Shapes.h"

namespace {

using namespace Palette;

// The rarest are made of shapes: a head that points on, wings to both sides of it, and a heart between them.
// They shine.
struct Build {
    // The shaft's ends and width. Where there is little room, it begins later.
    float from, shortFrom, to, thick;
    // Where a part begins, how far it reaches, and its width.
    struct Part {
        float at, length, width;
    } head, wings;
    // Its middle, and its size.
    float heartAt, heart;
    // An axe's wings are its blades.
    bool areWingsInFront = false;
};
// Taken by kind - 1. Where a head begins and its length add up to its tip: 14 + 246 puts the first
// at 260, and the other three end at 262.
constexpr Build builds[] = {
    {-46, -46, 26, 14, {14, 246, 66}, {22, 62, 60}, 24, 26},
    {-70, 40, 206, 15, {190, 72, 70}, {170, 96, 128}, 170, 44, true},
    {-88, 20, 190, 12, {150, 112, 92}, {168, 66, 60}, 170, 26},
    {-62, 20, 160, 14, {122, 140, 154}, {140, 60, 60}, 194, 56},
};

void drawRare(Pen& pen, const Recipe& recipe, const Build& build, Color blade, Color hilt, Color jewel,
              bool isShort)
{
    const auto draw = [&](const std::string& part, Transform place, Color color, float outline) {
        Pen field = pen.placed(place);
        // A part the recipe does not name is left out, but for the heart, which falls back to an
        // orb.
        if (std::string shape = recipe.option(part, part == "heart" ? "orb" : ""); !shape.empty())
            drawShape(field, shape, color, recipe.option(part + "_as"), outline);
    };
    // A shape's tip points up in its own field, along x here, and away from the shaft as a wing.
    const auto& [headAt, headLength, headWidth] = build.head;
    const float wide = headWidth / 100 * recipe.number("wide", 1);
    // The field is 100 by 100. Its top, y 0, lands at headAt + headLength and its foot, y 100, at
    // headAt, while x 50 falls on the shaft's middle line.
    const Transform head{0, wide, -headLength / 100, 0, headAt + headLength, -50 * wide};
    const auto drawWings = [&] {
        const auto& [at, length, width] = build.wings;
        // The sign of side mirrors the wing: y 100 stays on the shaft, and y 0 ends at length on
        // one side and at -length on the other.
        for (float side : {-1.0f, 1.0f})
            draw("wings", {width / 100, 0, 0, -side * length / 100, at - width / 2, side * length}, hilt,
                 3.4f);
    };
    const float from = isShort ? build.shortFrom : build.from;
    // Painted first, to lie below all the parts. It needs a named head, which drawWeapon checks
    // before it calls.
    pen.glow(shapeNamed(recipe.option("head")).moved(head), 14, clear(lighter(jewel, 0.3f), 0.8f));
    pen.body(Path::rounded({from, -build.thick / 2, build.to - from, build.thick}, build.thick / 2),
             recipe.color("shaft", Wood), 3);
    pen.body(Path::circle({from, 0}, 10), hilt, 3);
    if (!build.areWingsInFront) drawWings();
    draw("head", head, blade, 3.4f);
    if (build.areWingsInFront) drawWings();
    const float half = build.heart / 2;
    draw("heart", {half / 50, 0, 0, half / 50, build.heartAt - half, -half}, jewel, 8);
    pen.shine({build.heartAt - half * 0.3f, -half * 0.4f}, half * 0.6f);
}

// Along x from the grip at 0 to the tip at about 270, y down.
void drawWeapon(Pen& pen, const Recipe& recipe, bool isShort = false)
{
    // Without a kind in the recipe, numbers 1 to 4 give kinds 1 to 4 and 5 begins again at 1, as
    // (5 + 3) % 4 + 1.
    const int id = std::atoi(recipe.kind(0, "1").c_str()),
              kind = int(recipe.number("kind", float((id + 3) % 4 + 1)));
    std::mt19937 random(uint32_t(id) * 40503u + 7u);
    static constexpr Color blades[] = {{214, 222, 236}, {150, 206, 246}, {252, 214, 122},
                                       {196, 160, 236}, {250, 168, 152}, {168, 226, 178}};
    static constexpr Color hilts[] = {{226, 166, 60}, {170, 60, 70},  {66, 96, 176},
                                      {96, 150, 88},  {124, 84, 150}, {90, 92, 110}};
    // id * 5 / 4 comes to id + id / 4, the same index as for the hilt, so the two lists are used
    // in pairs. The extra step after every four numbers takes each kind through all six colours:
    // 1, 5, 9, 13, 17 and 21 get 1, 0, 5, 4, 3 and 2.
    const Color blade = recipe.color("blade", blades[size_t(id * 5 / 4 % 6)]);
    const Color hilt = recipe.color("hilt", hilts[size_t((id / 4 + id) % 6)]);
    // The default is worked out even when the recipe names a jewel. So one random number is used
    // up here in either case, and the form below depends on the second one.
    const Color jewel = recipe.color("jewel", lighter(hilts[random() % 6], 0.2f));
    if (!recipe.option("head").empty())
        return drawRare(pen, recipe, builds[kind - 1], blade, hilt, jewel, isShort);
    const int form = int(recipe.number("form", float(random() % 3)));
    auto shaft = [&](float from, float to, float wide) {
        pen.body(Path::rounded({from, -wide / 2, to - from, wide}, wide / 2), Wood, 3);
        // Five slanting bands, at 10, 22, 34, 46 and 58 from the shaft's end; the next would be at
        // 70, where the loop stops.
        for (float x = from + 10; x < from + 70; x += 12)
            pen.fill(Path::stroke({{x, -wide / 2}, {x + 6, wide / 2}}, 2, 3, 2), darker(Wood, 0.5f), 0.7f);
    };
    if (kind == 1) {
        float wide = form == 0 ? 17.0f : form == 1 ? 24.0f : 13.0f, tip = form == 1 ? 236.0f : 266.0f;
        shaft(-46, 26, 13);
        Path edge;
        if (form == 2) {  // curved
            edge.move({24, 12}).curve({150, 30}, {tip, -26}).curve({150, -2}, {24, -14});
        } else {
            edge = Path::polygon(
                {{24, -wide}, {tip - 44, -wide * 0.9f}, {tip, 0}, {tip - 44, wide * 0.9f}, {24, wide}});
        }
        pen.body(edge, blade, 3);
        pen.within(edge,
                   form == 2 ? Path::stroke({{26, -4}, {150, 4}, {tip, -26}}, 6, 7, 1)
                             : Path::polygon({{24, 0}, {tip, 0}, {tip - 44, wide}, {24, wide}}),
                   darker(blade, 0.3f), 0.6f);
        pen.body(Path::blob({{14, -36}, {26, -20}, {24, 0}, {26, 20}, {14, 36}, {10, 0}}), hilt, 3);
        pen.body(Path::circle({20, 0}, 8), jewel, 2.4f);
        pen.body(Path::circle({-50, 0}, 10), hilt, 3);
    } else if (kind == 2) {
        shaft(-66, 214, 14);
        Path head;
        head.move({148, 6})
            .curve({140, 46}, {112, 70})
            .curve({178, 96}, {232, 68})
            .curve({200, 44}, {198, 6});
        pen.body(head, blade, 3);
        pen.within(head, Path::stroke({{112, 72}, {176, 90}, {232, 70}}, 12, 14, 12), lighter(blade, 0.75f));
        // The second blade is the first one flipped across the shaft, in full for form 1 and at
        // 0.55 of its reach for form 2. The socket is painted after both and covers where they
        // join.
        if (form != 0) pen.body(head.moved({1, 0, 0, form == 1 ? -1.0f : -0.55f, 0, 0}), blade, 3);
        pen.body(Path::rounded({142, -14, 62, 28}, 8), hilt, 3);
        pen.body(Path::circle({173, 0}, 9), jewel, 2.4f);
        pen.body(Path::circle({-66, 0}, 10), hilt, 3);
    } else if (kind == 3) {
        shaft(-88, 196, 11);
        float wide = form == 0 ? 22.0f : 30.0f;
        Path head = form == 2
                        ? Path::polygon({{184, 0}, {196, -34}, {224, -12}, {274, 0}, {224, 12}, {196, 34}})
                        : Path::polygon({{186, -8}, {206, -wide}, {274, 0}, {206, wide}, {186, 8}});
        pen.body(head, blade, 3);
        pen.within(head, Path::polygon({{186, 0}, {274, 0}, {206, wide + 4}}), darker(blade, 0.3f), 0.6f);
        pen.body(Path::blob({{162, -16}, {190, -10}, {190, 10}, {162, 16}, {156, 0}}), hilt, 3);
        pen.body(Path::blob({{150, 8}, {172, 12}, {150, 44}, {138, 30}}), jewel, 2.6f);
        pen.body(Path::circle({-88, 0}, 8), hilt, 3);
    } else {
        shaft(-58, 190, 14);
        Point middle{204, 0};
        if (form == 0) {
            pen.body(Path::star(middle, 56, 38, 10), blade, 3);
            pen.body(Path::circle(middle, 30), hilt, 3);
        } else if (form == 1) {
            pen.body(Path::rounded({164, -48, 82, 96}, 14), blade, 3);
            for (float y : {-48.0f, 32.0f}) pen.body(Path::rounded({158, y, 94, 16}, 6), hilt, 3);
        } else {
            pen.body(Path::star(middle, 60, 26, 5, 90), lighter(hilt, 0.2f), 3);
            pen.body(Path::circle(middle, 24), blade, 3);
        }
        pen.body(Path::circle(middle, 12), jewel, 2.4f);
        pen.shine(middle + Point{-5, -6}, 9);
        pen.body(Path::circle({-60, 0}, 10), hilt, 3);
    }
}

// Part of a ring, from one angle to the other, that runs out at both ends.
Path crescent(Point middle, float radius, float from, float to, float thickness)
{
    constexpr int Steps = 32;
    constexpr float Pi = std::numbers::pi_v<float>;
    std::vector<Point> outer, inner;
    for (int i = 0; i <= Steps; ++i) {
        const float way = float(i) / Steps, angle = (from + (to - from) * way) * Pi / 180;
        const Point out{std::cos(angle), std::sin(angle)};
        outer.push_back(middle + out * radius);
        // The sine is 0 at both ends, where the inner edge meets the outer one. The power of 1.6
        // moves the thickest place from the middle to about 0.65 of the way, so the trail is
        // heavier towards its end.
        inner.push_back(middle + out * (radius - thickness * std::sin(Pi * std::pow(way, 1.6f))));
    }
    outer.insert(outer.end(), inner.rbegin(), inner.rend());
    return Path::polygon(std::move(outer));
}

}  // namespace

void Looks::weapon(Canvas& canvas, const Recipe& recipe)
{
    float zoom = canvas.size().width / 378;
    // 378 units fill the width and the grip's 0 stands at 100, which leaves room from -100 to 278.
    Pen pen(canvas, Transform{zoom, 0, 0, zoom, 100 * zoom, canvas.size().height / 2});
    drawWeapon(pen, recipe);
}

void Looks::weaponThumb(Canvas& canvas, const Recipe& recipe)
{
    constexpr float Frame = 11;
    auto drawAt = [&](Canvas& on, float zoom, Point middle) {
        // Thicker than it is, to be told apart when it is small.
        Pen pen(on, Transform{zoom, 0, 0, zoom, middle.x - 95 * zoom, middle.y});
        pen.turn(-45, {95, 0});
        pen.stretch(0.92f, 1.35f);
        drawWeapon(pen, recipe, true);
    };
    // How much room it takes is seen when it is drawn.
    constexpr int Trial = 400;
    Canvas trial(Trial, Trial);
    drawAt(trial, 1, {Trial / 2, Trial / 2});
    int left = Trial, top = Trial, right = 0, bottom = 0;
    for (int y = 0; y < Trial; ++y)
        for (int x = 0; x < Trial; ++x)
            if (trial.at(x, y).a > 160) {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
    // How far the middle of the drawn box lies from the middle of the trial. With left 60 and
    // right 360 it is 10 to the right; on a canvas 172 wide the zoom for that width is 150 / 300,
    // so the weapon is moved back by 5.
    const Point off = Point{float(left + right - Trial), float(top + bottom - Trial)} / 2;
    const float zoom = std::min((canvas.size().width - 2 * Frame) / float(right - left),
                                (canvas.size().height - 2 * Frame) / float(bottom - top));
    drawAt(canvas, zoom, canvas.place().middle() - off * zoom);
}

void Looks::slash(Canvas& canvas, const Recipe& recipe)
{
    Color color = colorNamed(recipe.kind(0, "aqua"));
    float stage = float(std::atoi(recipe.kind(1, "1").c_str()));
    float width = canvas.size().width, height = canvas.size().height;
    Point far{width * 0.5f, height * 0.46f};
    Path shape;
    if (recipe.is("thrust")) {
        shape = Path::stroke({{width * 0.06f, height * 0.5f}, far, {width * 0.96f, height * 0.5f}}, 1,
                             height * (0.26f - 0.05f * stage), 1, 0.55f);
    } else {
        // From over the head down to the ground, sharp on its outer side.
        constexpr struct {
            float from, to, thickness;
        } Stages[] = {{-125, 22, 0.28f}, {-105, 62, 0.38f}, {-45, 88, 0.2f}};
        // Angles are in degrees with y down, so -90 is straight up and 90 the ground. A stage
        // outside 1 to 3 takes the nearest of the three.
        const auto& [from, to, thickness] = Stages[std::clamp(int(stage), 1, 3) - 1];
        const float radius = height * 0.46f;
        shape = crescent({width * 0.32f, height / 2}, radius, from, to, thickness * radius);
        // The sparks sink with the blow: their middle is at 0.36, 0.52 and 0.68 of the height for
        // stages 1, 2 and 3.
        far = {width * 0.32f + radius * 0.8f, height * (0.2f + 0.16f * stage)};
    }
    Mask arc(shape);
    canvas.paint(arc.grown(5).blurred(14), color, 0.8f);
    canvas.paint(arc, Fill::slanted({White, White, lighter(color, 0.55f)}), 1.1f - 0.2f * stage);
    // Seeded by the stage alone, so a stage has the same sparks each time it is drawn. The braces
    // below fix the order of the two calls, x before y.
    std::mt19937 random(uint32_t(stage) + 3);
    for (int i = 0; i < 7; ++i) {
        Point at = far + Point{float(random() % 90) - 30, float(random() % 120) - 60} * (height / 200);
        canvas.paint(Path::star(at, height * 0.05f, height * 0.012f, 4), White, 0.9f);
    }
}
