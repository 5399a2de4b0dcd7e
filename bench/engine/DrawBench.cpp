/*
 * Measures frames drawn through the engine's node tree and by SDL alone, without a visible window.
 * The tree and the flat loop take their positions from the same function and use squares of the
 * same size and colour, so their times differ by what the engine adds. The figures show instead
 * what many separate picture files cost against a single shared one. In all three, pictures and
 * nodes are made before the timed loop, and one iteration is one frame.
 */
#include <benchmark/benchmark.h>
#include <SDL.h>

#include "engine/Director.h"
#include "engine/nodes/RenderTexture.h"
#include "tests/engine/TemporaryFolder.h"

namespace {

// What the tree costs: 5,000 small pictures that all move, as nodes of the engine and as a plain loop over
// SDL's renderer.

constexpr int Groups = 50, InGroup = 100;
constexpr int Width = 640, Height = 1136, Side = 8;

// Group 2, picture 99, frame 8 gives x = 297 + 1 and y = 22. The frame shifts x by 0 to 6, so
// every picture moves from one frame to the next.
Point placeOf(int group, int i, int frame)
{
    return {float(i * 3 % 300 + frame % 7), float(group * 11 % 550)};
}

void drawTree(benchmark::State& state)
{
    auto renderer = Renderer::create(nullptr, {Width, Height});
    auto picture = Texture::canvas({Side, Side}, Side, Side);
    renderer->drawInto(*picture, [&] { renderer->clear({200, 100, 50, 200}); });
    auto root = Node::create();
    // Plain pointers for quick access; the nodes belong to the tree, so root has to outlive their
    // use.
    std::vector<Sprite*> sprites;
    for (int group = 0; group < Groups; ++group) {
        Node* parent = root->addChild(Node::create());
        for (int i = 0; i < InGroup; ++i) sprites.push_back(parent->addChild(Sprite::create(picture)));
    }
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (int i = 0; i < Groups * InGroup; ++i)
            sprites[i]->setPosition(placeOf(i / InGroup, i % InGroup, frame));
        renderer->beginFrame();
        root->visit(*renderer, Director::get().toFrame());
        renderer->endFrame();
    }
}

void drawFlat(benchmark::State& state)
{
    // SDL reads these hints when it starts video and creates the renderer, so they have to come
    // first.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    // SDL 2 turns batching off by default when a render driver is named, so it is asked for
    // explicitly.
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, Width, Height, SDL_WINDOW_HIDDEN);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, 0);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, Side, Side, 32, SDL_PIXELFORMAT_ARGB8888);
    // Alpha, red, green, blue: 200, 200, 100, 50, the same colour that drawTree clears its picture
    // to.
    SDL_FillRect(surface, nullptr, 0xC8C86432);
    SDL_Texture* picture = SDL_CreateTextureFromSurface(renderer, surface);
    SDL_SetTextureBlendMode(picture, SDL_BLENDMODE_BLEND);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        for (int i = 0; i < Groups * InGroup; ++i) {
            Point place = placeOf(i / InGroup, i % InGroup, frame);
            // From points with y upwards to pixels with y downwards, two pixels to a point, and
            // from the centre to the corner. Place (1, 0) becomes (-2, 1132).
            SDL_FRect target{place.x * 2 - Side / 2, Height - place.y * 2 - Side / 2, Side, Side};
            SDL_RenderCopyF(renderer, picture, nullptr, &target);
        }
        SDL_RenderPresent(renderer);
    }
    // Destroying a renderer also frees its textures, so the texture goes first.
    SDL_DestroyTexture(picture);
    SDL_FreeSurface(surface);
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
}

// A crowd of 30 figures of 16 parts, each part of each figure a file of its own, or all of them the same one.
void drawFigures(benchmark::State& state)
{
    constexpr int Figures = 30, Parts = 16;
    bool hasOwnPictures = state.range(0);
    auto renderer = Renderer::create(nullptr, {Width, Height});
    TemporaryFolder folder;
    auto root = Node::create();
    // With pictures of their own, 480 files are written, with sides from 48 to 228 pixels.
    // Otherwise only file 0 is written and every sprite names it.
    for (int i = 0; i < Figures * Parts; ++i) {
        std::string file = folder.path() + std::to_string(hasOwnPictures ? i : 0) + ".png";
        if (hasOwnPictures || i == 0) {
            // Heads, arms and feet are of different sizes.
            int side = 48 + i % Parts * 12;
            auto picture = Texture::canvas({float(side), float(side)}, side, side);
            renderer->drawInto(*picture, [&] { renderer->clear({uint8_t(i), 100, 50, 200}); });
            renderer->savePicture(file, picture.get());
        }
        auto* part = root->addChild(Sprite::create(file));
        // Six figures to a row, their parts 5 points apart: number 100 is part 4 of figure 6 and
        // stands at (30, 120).
        part->setPosition(float(i / Parts % 6 * 50 + 30), float(i / Parts / 6 * 100 + i % Parts * 5));
        // Brings every part to a width of 32, whatever the size of its file, so that both variants
        // cover the same width.
        part->setScale(32 / part->width());
    }
    for (auto _ : state) {
        renderer->beginFrame();
        root->visit(*renderer, Director::get().toFrame());
        renderer->endFrame();
    }
    state.counters["calls"] = renderer->drawCalls();
    // The sprites let go of their pictures before the textures are dropped, and both happen while
    // the renderer still exists.
    root = nullptr;
    Texture::dropAll();
}

BENCHMARK(drawFigures)->ArgName("ownPictures")->Arg(0)->Arg(1)->UseRealTime()->Unit(benchmark::kMicrosecond);
BENCHMARK(drawFlat)->UseRealTime()->Unit(benchmark::kMicrosecond);
BENCHMARK(drawTree)->UseRealTime()->Unit(benchmark::kMicrosecond);

}  // namespace
