/*
 * Paints a dim library room from back to front: wall, arched window, floor with the window's
 * light, then a bookcase at either side. Later layers cover earlier ones, so the order of the
 * calls makes the picture. Big shapes follow the size of the canvas, while small details are
 * measured in pixels. Last comes a dusk wash over the whole, after which the window is lit again.
 */
#include <random>

#include "art/Looks.h"
#include "art/Palette.h"

using namespace Palette;

namespace {

constexpr Color Spines[] = {{150, 62, 60},  {66, 92, 140},  {82, 124, 92},
                            {176, 132, 66}, {116, 84, 140}, {196, 174, 140}};

// Books that lean on one another, with a gap now and then.
void fillShelf(Canvas& canvas, Rect shelf, std::mt19937& random)
{
    const auto chance = [&](float from, float to) {
        return std::uniform_real_distribution<float>(from, to)(random);
    };
    // The widest book is 26, so one that starts left of this limit still ends inside the shelf.
    for (float x = shelf.x + 4; x < shelf.x + shelf.width - 26;) {
        const float width = chance(14, 26), height = shelf.height * chance(0.62f, 0.9f);
        const Color color = Spines[random() % std::size(Spines)];
        const Rect book{x, shelf.y + shelf.height - height, width, height};
        canvas.paint(Path::rounded(book, 3),
                     Fill::across({lighter(color, 0.25f), color, darker(color, 0.4f)}));
        for (float y : {0.14f, 0.78f})
            canvas.paint(Path::rect({book.x, book.y + height * y, width, 4}), Gold, 0.45f);
        // Six times in seven the next book follows after 1 pixel; otherwise a gap of 10 to 28
        // opens.
        x += width + (random() % 7 ? 1 : chance(10, 28));
    }
}

}  // namespace

void Looks::library(Canvas& canvas, const Recipe&)
{
    const float width = canvas.size().width, height = canvas.size().height;
    const float floor = height * 0.62f, side = width * 0.27f;
    // The fixed seed puts the same books on the shelves at each painting. Both cases draw from
    // this one generator, so the right one goes on where the left ended and looks different.
    std::mt19937 random(4);

    canvas.paint(Path::rect(canvas.place()), Fill::down({{120, 88, 72}, {166, 124, 92}, {120, 84, 66}}));
    const Rect window{width * 0.34f, height * 0.1f, width * 0.32f, floor - height * 0.17f};
    const Path pane = Path::rounded(window, window.width / 2);
    canvas.paint(pane, Fill::down({{255, 214, 150}, {255, 238, 200}, {214, 226, 226}}));
    canvas.paint(Mask(pane) & Mask(Path::ellipse({window.middle().x, window.y + window.height}, 280, 190)),
                 Color{170, 190, 184});
    for (float x : {0.33f, 0.67f})
        canvas.paint(Path::rect({window.x + window.width * x - 3, window.y + 12, 6, window.height - 12}),
                     Color{132, 94, 72});
    for (float y : {0.3f, 0.55f, 0.8f})
        canvas.paint(Path::rect({window.x, window.y + window.height * y, window.width, 6}),
                     Color{132, 94, 72});

    canvas.paint(Path::rect({0, floor, width, height - floor}),
                 Fill::down({{178, 128, 90}, {206, 156, 110}, {150, 104, 76}}));
    // Seams lie 60 apart at the wall and 190 at the lower edge, which makes the floor recede:
    // plank 2 runs from 120 to 380 right of the middle.
    for (int plank = -6; plank <= 6; ++plank) {
        const float x = width / 2 + float(plank) * 60, end = width / 2 + float(plank) * 190;
        canvas.paint(Path::polygon({{x - 1, floor}, {x + 1, floor}, {end + 3, height}, {end - 3, height}}),
                     Color{110, 72, 54}, 0.4f);
    }
    // The light of the window on the floor leads to who stands there.
    canvas.paint(Path::polygon({{window.x, floor},
                                {window.x + window.width, floor},
                                {width * 0.86f, height},
                                {width * 0.2f, height}}),
                 Fill::down({{255, 240, 200, 130}, {255, 240, 200, 0}}));

    for (float x : {0.0f, width - side}) {
        canvas.paint(Path::rect({x, 0, side, floor + 26}), Fill::across({{92, 60, 50}, {74, 46, 42}}));
        constexpr int Shelves = 6;
        // With the floor at 620 a step is 105: the first recess reaches from 8 to 93, its board to
        // 105, and the next recess begins at 113.
        const float step = (floor + 10) / Shelves;
        for (int row = 0; row < Shelves; ++row) {
            const Rect shelf{x + 12, float(row) * step + 8, side - 24, step - 20};
            canvas.paint(Path::rect(shelf), Fill::down({{38, 24, 32}, {62, 40, 40}}));
            fillShelf(canvas, shelf, random);
            canvas.paint(Path::rect({x + 6, shelf.y + shelf.height, side - 12, 12}),
                         Fill::down({{176, 122, 84}, {116, 76, 56}}));
        }
    }
    // Dusk has come, and only the window still has light: calm enough to stand behind figures and panels.
    canvas.paint(Path::rect(canvas.place()), Fill::down({{58, 40, 84}, {74, 44, 76}, {46, 30, 66}}), 0.62f);
    // The dusk wash also dimmed the pane, so it is tinted anew, thinly enough that its bars still
    // show through.
    canvas.paint(pane, Fill::down({{190, 120, 140}, {255, 176, 120}, {255, 214, 150}}), 0.42f);
    canvas.paint(Mask(pane).grown(14).blurred(40), Color{255, 180, 120}, 0.3f);
    canvas.paint(Path::rect(canvas.place()),
                 Fill::around({clear(Ink), clear(Ink), clear(Ink, 0.45f)}, {0.5f, 0.45f}, 1.5f));
}
