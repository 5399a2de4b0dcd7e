#include <cstdlib>
#include <random>

#include "art/Pen.h"

namespace {

using namespace Palette;

// On a field of 250 x 250, standing on its lower edge and looking to the left.
class Monster {
public:
    Monster(Pen& pen, int id) : pen(pen), random(uint32_t(id) * 7919u + 5u)
    {
        static constexpr Color colors[] = {{98, 176, 232}, {120, 200, 110}, {240, 130, 110}, {190, 130, 226},
                                           {250, 196, 90}, {150, 160, 180}, {240, 150, 190}, {110, 120, 200}};
        color = colors[size_t((id * 3 + id / 8 + 4) % 8)];
        isFierce = id % 3 == 0;
    }

    void slime()
    {
        pen.body(Path::blob({{122, 74}, {96, 40}, {110, 16}, {128, 44}, {150, 14}, {162, 40}, {134, 74}}),
                 Green, 4);
        Path body = Path::blob({{20, 224},
                                {26, 150},
                                {76, 92},
                                {125, 72},
                                {174, 92},
                                {224, 150},
                                {230, 224},
                                {176, 240},
                                {125, 232},
                                {74, 240}});
        pen.body(body, color, 4);
        pen.within(body, Path::ellipse({126, 210}, 180, 70), lighter(color, 0.4f), 0.5f);
        pen.shine({82, 126}, 34);
        face({110, 172}, 1);
    }
    void ghost()
    {
        Path body;
        body.move({48, 214})
            .curve({30, 50}, {125, 34})
            .curve({220, 50}, {204, 208})
            .curve({196, 240}, {180, 216})
            .curve({164, 196}, {150, 222});
        body.curve({134, 246}, {118, 220}).curve({102, 196}, {86, 222}).curve({64, 246}, {48, 214});
        pen.body(body, lighter(color, 0.45f), 4);
        for (float side : {0.0f, 1.0f})
            pen.body(Path::blob({{40 + side * 172, 120},
                                 {18 + side * 214, 140},
                                 {30 + side * 190, 164},
                                 {54 + side * 144, 150}}),
                     lighter(color, 0.45f), 4);
        face({112, 112}, 1);
    }
    void mushroom()
    {
        pen.body(Path::blob({{84, 130}, {166, 130}, {186, 214}, {160, 240}, {90, 240}, {64, 214}}), Cream, 4);
        Path cap;
        cap.move({14, 138})
            .curve({10, 30}, {125, 22})
            .curve({240, 30}, {236, 138})
            .curve({125, 170}, {14, 138});
        pen.body(cap, color, 4);
        for (Point at : {Point{70, 82}, {130, 54}, {188, 92}, {118, 116}})
            pen.within(cap, Path::circle(at, 17), Cream);
        face({116, 190}, 0.8f);
    }
    void bat()
    {
        for (float side : {-1.0f, 1.0f}) {
            auto at = [side](float x, float y) { return Point{125 + side * x, y}; };
            pen.body(Path::polygon({at(30, 130), at(76, 58), at(122, 78), at(112, 118), at(120, 168),
                                    at(90, 152), at(72, 188), at(52, 158)}),
                     darker(color, 0.3f), 4);
            pen.body(Path::polygon({at(14, 84), at(46, 30), at(52, 92)}), color, 4);
        }
        pen.body(Path::blob({{72, 100}, {125, 74}, {178, 100}, {184, 160}, {125, 208}, {66, 160}}), color, 4);
        face({116, 132}, 0.95f);
        for (float x : {100.0f, 126.0f})
            pen.body(Path::polygon({{x, 170}, {x + 12, 170}, {x + 6, 186}}), White, 2);
    }
    void plant()
    {
        pen.body(Path::stroke({{125, 242}, {108, 200}, {125, 160}}, 24, 26, 22), Green, 4);
        for (float side : {-1.0f, 1.0f})
            pen.body(Path::blob({{125 + side * 12, 222},
                                 {125 + side * 60, 180},
                                 {125 + side * 112, 196},
                                 {125 + side * 70, 236}}),
                     {96, 176, 88}, 4);
        for (int i = 0; i < 8; ++i) {
            Pen petal = pen;
            petal.turn(float(i) * 45, {125, 104});
            petal.body(Path::ellipse({125, 42}, 50, 68), color, 4);
        }
        pen.body(Path::circle({125, 104}, 52), Gold, 4);
        face({118, 104}, 0.85f);
    }
    void golem()
    {
        for (float side : {-1.0f, 1.0f}) {
            pen.body(Path::blob({{125 + side * 66, 84},
                                 {125 + side * 108, 96},
                                 {125 + side * 116, 180},
                                 {125 + side * 84, 190}}),
                     darker(color, 0.12f), 4);
            pen.body(Path::rounded({125 + side * 38 - 26, 192, 52, 48}, 10), darker(color, 0.2f), 4);
        }
        pen.body(Path::polygon({{66, 62}, {184, 62}, {202, 128}, {176, 206}, {74, 206}, {48, 128}}), color,
                 4);
        pen.body(Path::polygon({{86, 24}, {164, 24}, {176, 84}, {125, 100}, {74, 84}}), lighter(color, 0.2f),
                 4);
        pen.body(Path::star({125, 150}, 24, 13, 4), Gold, 3);
        face({118, 58}, 0.7f);
    }
    void wolf()
    {
        pen.body(Path::stroke({{190, 176}, {222, 150}, {216, 96}}, 34, 38, 4), color, 4);
        for (float x : {74.0f, 112.0f, 152.0f, 186.0f})
            pen.body(Path::rounded({x, 184, 26, 56}, 11), darker(color, 0.15f), 4);
        pen.body(Path::blob({{66, 140}, {140, 112}, {212, 138}, {214, 196}, {140, 212}, {70, 200}}), color,
                 4);
        for (float x : {46.0f, 118.0f})
            pen.body(Path::polygon({{x, 82}, {x + 12, 22}, {x + 44, 70}}), color, 4);
        pen.body(Path::blob({{30, 104}, {60, 62}, {122, 62}, {150, 106}, {118, 154}, {84, 166}, {44, 150}}),
                 lighter(color, 0.12f), 4);
        pen.body(Path::blob({{50, 126}, {78, 112}, {106, 126}, {98, 152}, {76, 160}, {56, 150}}), Cream,
                 2.4f);
        pen.fill(Path::ellipse({72, 124}, 18, 12), Ink);
        face({84, 100}, 0.8f, false);
    }
    void knight()
    {
        pen.body(Path::blob({{70, 150}, {180, 150}, {200, 240}, {50, 240}}), darker(color, 0.2f), 4);
        pen.body(Path::rounded({84, 118, 82, 84}, 18), color, 4);
        pen.body(Path::circle({125, 82}, 58), Silver, 4);
        pen.fill(Path::rounded({76, 72, 84, 24}, 10), Night);
        for (float x : {98.0f, 134.0f}) pen.fill(Path::ellipse({x, 84}, 13, 13), isFierce ? Red : Gold);
        pen.body(Path::blob({{125, 26}, {150, -4}, {196, 12}, {168, 34}}), Red, 3);
        pen.body(Path::rounded({30, 70, 12, 130}, 5), Wood, 3);
        pen.body(Path::polygon({{36, 20}, {54, 74}, {18, 74}}), Silver, 3);
        pen.body(Path::blob({{170, 130}, {226, 130}, {224, 180}, {198, 212}, {172, 180}}), Blue, 4);
    }

private:
    void face(Point at, float size, bool hasMouth = true)
    {
        for (float side : {-1.0f, 1.0f}) {
            Point eye = at + Point{side * 30, 0} * size;
            pen.fill(Path::ellipse(eye, 27 * size, 34 * size), Ink);
            pen.fill(Path::ellipse(eye + Point{-1, 1}, 21 * size, 28 * size), White);
            pen.fill(Path::ellipse(eye + Point{-4 * size, 3 * size}, 13 * size, 18 * size), Ink);
            pen.fill(Path::ellipse(eye + Point{-7 * size, -3 * size}, 6 * size, 7 * size), White);
            if (isFierce)
                pen.fill(
                    Path::stroke({eye + Point{-side * 15, -10} * size, eye + Point{side * 16, -26} * size},
                                 4 * size, 8 * size, 4 * size),
                    Ink);
        }
        if (!hasMouth) return;
        Point mouth = at + Point{-2, 34} * size;
        Path open = Path::blob({mouth + Point{-20, -4} * size, mouth + Point{20, -4} * size,
                                mouth + Point{10, 14} * size, mouth + Point{-10, 14} * size});
        pen.body(open, {170, 50, 64}, 2.4f);
        if (isFierce)
            for (float x : {-12.0f, 12.0f})
                pen.fill(Path::polygon({mouth + Point{x - 5, -6} * size, mouth + Point{x + 5, -6} * size,
                                        mouth + Point{x, 5} * size}),
                         White);
    }

    Pen& pen;
    std::mt19937 random;
    Color color;
    bool isFierce;
};

}  // namespace

// monster NUMBER: one of eight kinds, in its own colours
void Looks::monster(Canvas& canvas, const Recipe& recipe)
{
    int id = std::atoi(recipe.kind(0, "1").c_str());
    float zoom = std::min(canvas.size().width, canvas.size().height) / 250;
    Pen pen(canvas, Transform{zoom, 0, 0, zoom, (canvas.size().width - 250 * zoom) / 2,
                              canvas.size().height - 250 * zoom});
    Monster monster(pen, id);
    static constexpr void (Monster::*kinds[])() = {&Monster::slime, &Monster::bat,   &Monster::mushroom,
                                                   &Monster::wolf,  &Monster::ghost, &Monster::plant,
                                                   &Monster::golem, &Monster::knight};
    (monster.*kinds[size_t(id + 7) % 8])();
}
