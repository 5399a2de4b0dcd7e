#include <algorithm>

#include "art/Looks.h"
#include "art/Palette.h"

using namespace Palette;

namespace {

constexpr Color Panel{96, 58, 52}, Cloth{150, 52, 58}, Thread{232, 170, 92};

void drawPanels(Canvas& canvas)
{
    const float width = canvas.size().width, height = canvas.size().height;
    constexpr float Wide = 80;
    for (float x = 0; x < width; x += Wide) {
        canvas.paint(Path::rect({x, 0, Wide, height}),
                     Fill::across({lighter(Panel, 0.14f), Panel, Panel, darker(Panel, 0.3f)}));
        canvas.paint(Path::rect({x, 0, 3, height}), darker(Panel, 0.7f), 0.6f);
    }
}

// From the ceiling down, in soft folds, with a hem that ends in a point.
void drawCloth(Canvas& canvas, float left, float right, float side, float tip)
{
    const float middle = (left + right) / 2, wide = right - left;
    const auto shape = [&](float in) {
        return Path::polygon({{left + in, -20},
                              {right - in, -20},
                              {right - in, side - in},
                              {middle, tip - in},
                              {left + in, side - in}});
    };
    const Mask cloth(shape(0));
    canvas.paint(cloth.moved(10, 14).blurred(10), darker(Panel, 0.85f), 0.6f);
    canvas.paint(cloth, Fill::down({Cloth, Cloth, darker(Cloth, 0.14f)}));
    constexpr int Folds = 6;
    for (int fold = 0; fold < Folds; ++fold) {
        const float step = wide / Folds, x = left + step * static_cast<float>(fold);
        canvas.paint(cloth & Mask(Path::rect({x, 0, step, tip})),
                     Fill::across({clear(White, 0.12f), clear(White), clear(Ink), clear(Ink, 0.3f)}));
    }
    canvas.paint(Mask(shape(14)) - Mask(shape(20)), Thread, 0.55f);
    canvas.paint(Mask(shape(26)) - Mask(shape(28)), Thread, 0.4f);
}

// The sign of the guild.
void drawCrest(Canvas& canvas, Point middle, float radius, Color color, float alpha)
{
    const Mask disc(Path::circle(middle, radius));
    Mask lines = (disc - disc.grown(-5)) | (disc.grown(-13) - disc.grown(-15));
    for (int ray = 0; ray < 4; ++ray) {
        const float size = ray % 2 ? 0.5f : 0.78f;
        lines = lines | Mask(Path::star(middle, radius * size, radius * 0.16f, 4, ray % 2 ? 45.0f : 0.0f));
    }
    canvas.paint(lines, color, alpha);
}

}  // namespace

void Looks::corner(Canvas& canvas, const Recipe&)
{
    const float width = canvas.size().width, height = canvas.size().height;
    drawPanels(canvas);
    drawCloth(canvas, width * 0.07f, width * 0.93f, height * 0.72f, height * 0.82f);
    drawCrest(canvas, {width / 2, height * 0.62f}, width * 0.17f, Thread, 0.26f);

    const Rect floor{0, height * 0.85f, width, height * 0.15f};
    canvas.paint(Path::rect(floor), Fill::down({darker(Panel, 0.5f), darker(Panel, 0.2f)}));
    canvas.paint(Path::rect({0, floor.y - 12, width, 14}),
                 Fill::down({lighter(Panel, 0.2f), darker(Panel, 0.4f)}));

    canvas.paint(
        Path::rect(canvas.place()),
        Fill::around({clear({255, 206, 130}, 0.24f), clear({255, 170, 100}, 0.08f), clear({255, 170, 100})},
                     {0.12f, 0.06f}, 1.7f));
    canvas.paint(Path::rect(canvas.place()),
                 Fill::around({clear(Night), clear(Night), clear(Night, 0.36f)}, {0.3f, 0.36f}, 1.75f));
}

void Looks::crest(Canvas& canvas, const Recipe& recipe)
{
    const Point middle = canvas.place().middle();
    drawCrest(canvas, middle, std::min(middle.x, middle.y) - 1, colorNamed(recipe.kind(0, "gold")), 1);
}
