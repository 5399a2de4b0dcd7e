/*
 * Draws textured and plain quads through SDL, gathering successive ones that share a texture into
 * one call. Corners are transformed when they are added, so a new transform leaves the batch
 * waiting, while a change of texture, clip or target, a clear, a read or the frame's end sends it
 * off with flush. Textures reach the surface on first use through prepare, where small pictures
 * share pages. When the renderer ends, canvases are read back into their textures, and the next
 * renderer restores them.
 */
#include "engine/drawing/Renderer.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cassert>
#include <cmath>
#include <cstdio>
#include <unordered_set>

#include "engine/drawing/Pixels.h"
#include "engine/Missing.h"
#include "engine/web/PageSpace.h"

namespace {

// One picture that stays keeps its whole page.
constexpr int PageSide = 1024;
// In pixels. Each part of a figure is smaller; a full screen would leave no room for others.
constexpr int LargestOnPage = 320 * 320;
// Each way, in pixels.
constexpr int LargestSurface = 16384;

}  // namespace

// All colours, of pictures and of corners, are multiplied by their alpha before they are blended. So what was
// drawn into a canvas blends like any other picture, and light that is only added is a colour without alpha.
struct Renderer::State {
    SDL_Window* ownWindow = nullptr;
    SDL_Renderer* sdl = nullptr;
    SDL_BlendMode blend{};
    // Bare pointers to what is on the surface: the destructor walks them, so a texture must be
    // forgotten before it dies.
    std::unordered_set<const Texture*> textures;

    // Small pictures are put here side by side. A full page is kept by its pictures alone.
    std::weak_ptr<SDL_Texture> page;
    // Describes the page above, and means nothing once that has expired.
    PageSpace space{PageSide};

    // Quads of one texture that wait to be drawn together.
    std::vector<SDL_Vertex> corners;
    // Six indices for each quad. They are the same in every batch, so the list grows and is not
    // cleared.
    std::vector<int> order;
    // Shared, so that a texture released by its owner lives until its waiting quads are drawn.
    // Null stands for plain colour.
    std::shared_ptr<SDL_Texture> texture;
    std::vector<SDL_Rect> clips;
    int calls = 0;

    void add(const std::shared_ptr<SDL_Texture>& of, Rect part, const Transform& transform,
             std::span<const Corner> quads, Blend how);
    std::shared_ptr<SDL_Texture> make(uint32_t format, int access, int columns, int rows, const void* pixels);
    // Beside others; the part is where, from 0 to 1.
    std::shared_ptr<SDL_Texture> putOnPage(const Pixels& pixels, Rect& part);
    void flush();
    void applyClip();
    std::vector<Color> read(SDL_Texture* target, int columns, int rows);
};

namespace {

Renderer* theRenderer = nullptr;

uint8_t times(uint8_t color, uint8_t alpha)
{
    // Adding 127 rounds to the nearest, but 128 at alpha 128 is 16511 / 255, so 64 after the cut.
    return static_cast<uint8_t>((color * alpha + 127) / 255);
}

uint8_t over(uint8_t color, uint8_t alpha)
{
    // Undoes times: 64 at alpha 128 gives 16384 / 128, so 128. Added light can leave a colour
    // above its alpha, hence the limit of 255; alpha 0 would divide by zero.
    return alpha == 0 ? 0 : static_cast<uint8_t>(std::min(255, (color * 255 + alpha / 2) / alpha));
}

SDL_Color toBlend(Color color, Blend how)
{
    SDL_Color blended{color.r, color.g, color.b, color.a};
    if (color.a != 255)
        blended = {times(color.r, color.a), times(color.g, color.a), times(color.b, color.a), color.a};
    // The colour is dimmed by its alpha already; alpha 0 then leaves what lies behind at full
    // strength. {200, 100, 0, 128} becomes {100, 50, 0, 0}.
    if (how == Blend::Additive) blended.a = 0;
    return blended;
}

// One direction of a piece: where it begins, where the picture begins and ends within it, and where it ends.
struct Stretch {
    float place[4];
    float picture[4];
    int stops = 0;

    Stretch(float from, float to, float start, float end)
    {
        add(start, from);
        // Breaks the piece at 0 and 1 where it overhangs the picture; beyond them the clamped
        // coordinate repeats the edge. From -0.25 to 1 over places 0 to 100, the stops are 0, 20
        // and 100.
        for (float edge : {0.0f, 1.0f})
            if (from < edge && edge < to) add(start + (end - start) * (edge - from) / (to - from), edge);
        add(end, to);
    }
    void add(float at, float inPicture)
    {
        place[stops] = at;
        picture[stops++] = std::clamp(inPicture, 0.0f, 1.0f);
    }
};

}  // namespace

void Renderer::State::add(const std::shared_ptr<SDL_Texture>& of, Rect part, const Transform& transform,
                          std::span<const Corner> quads, Blend how)
{
    // One draw call takes one texture, so what waits for another goes first, which also keeps the
    // drawing order.
    if (of != texture) {
        flush();
        texture = of;
    }
    for (const Corner& corner : quads) {
        Point place = transform * corner.place;
        corners.push_back(
            {{place.x, place.y},
             toBlend(corner.color, how),
             {part.x + corner.picture.x * part.width, part.y + corner.picture.y * part.height}});
    }
}

std::shared_ptr<SDL_Texture> Renderer::State::make(uint32_t format, int access, int columns, int rows,
                                                   const void* pixels)
{
    std::shared_ptr<SDL_Texture> texture(SDL_CreateTexture(sdl, format, access, columns, rows),
                                         [](SDL_Texture* made) {
                                             // A shared pointer with its own deleter calls it even
                                             // for null, as when SDL could not create the texture.
                                             if (made) SDL_DestroyTexture(made);
                                         });
    if (!texture) return nullptr;
    if (pixels) SDL_UpdateTexture(texture.get(), nullptr, pixels, columns * 4);
    SDL_SetTextureBlendMode(texture.get(), blend);
    SDL_SetTextureScaleMode(texture.get(), SDL_ScaleModeLinear);
    return texture;
}

std::shared_ptr<SDL_Texture> Renderer::State::putOnPage(const Pixels& pixels, Rect& part)
{
    // Where a picture is scaled, its edge mixes with what lies beside it: so that is the edge again.
    int columns = pixels.columns + 2, rows = pixels.rows + 2;
    std::vector<uint32_t> edged;
    edged.reserve(static_cast<size_t>(columns) * rows);
    for (int row = -1; row <= pixels.rows; ++row) {
        // Clamping repeats the first and last rows; a picture of 30 by 20 takes up 32 by 22.
        auto first = pixels.argb.begin() + std::clamp(row, 0, pixels.rows - 1) * pixels.columns;
        edged.push_back(first[0]);
        edged.insert(edged.end(), first, first + pixels.columns);
        edged.push_back(first[pixels.columns - 1]);
    }

    auto onPage = page.lock();
    auto place = onPage ? space.take(columns, rows) : std::nullopt;
    if (!place) {
        onPage = make(SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, PageSide, PageSide, nullptr);
        page = onPage;
        space = PageSpace(PageSide);
        // Fits a fresh page, since put sends no side above 1022, and two more make 1024.
        place = space.take(columns, rows);
    }
    if (!onPage) return nullptr;
    SDL_Rect room{place->x, place->y, columns, rows};
    SDL_UpdateTexture(onPage.get(), &room, edged.data(), columns * 4);
    auto ofPage = [](int length) { return float(length) / PageSide; };
    // The part leaves the added edge out: it begins one pixel in and has the picture's own size.
    part = {ofPage(place->x + 1), ofPage(place->y + 1), ofPage(pixels.columns), ofPage(pixels.rows)};
    return onPage;
}

void Renderer::State::flush()
{
    if (corners.empty()) return;
    size_t count = corners.size() / 4 * 6;
    // Adds indices for quads beyond the longest batch so far: after 12 indices, or two quads, the
    // next corner is 8.
    for (int first = static_cast<int>(order.size() / 6 * 4); order.size() < count; first += 4)
        for (int corner : {0, 1, 2, 2, 1, 3}) order.push_back(first + corner);
    SDL_RenderGeometry(sdl, texture.get(), corners.data(), static_cast<int>(corners.size()), order.data(),
                       static_cast<int>(count));
    corners.clear();
    ++calls;
}

void Renderer::State::applyClip()
{
    SDL_RenderSetClipRect(sdl, clips.empty() ? nullptr : &clips.back());
}

std::vector<Color> Renderer::State::read(SDL_Texture* target, int columns, int rows)
{
    // Quads that still wait belong in the picture that is read.
    flush();
    std::vector<Color> pixels(static_cast<size_t>(columns) * rows);
    SDL_Texture* before = SDL_GetRenderTarget(sdl);
    SDL_SetRenderTarget(sdl, target);
    SDL_Rect all{0, 0, columns, rows};
    SDL_RenderReadPixels(sdl, &all, SDL_PIXELFORMAT_RGBA32, pixels.data(), columns * 4);
    SDL_SetRenderTarget(sdl, before);
    return pixels;
}

Renderer::Renderer() : m_state(std::make_unique<State>()) {}

std::unique_ptr<Renderer> Renderer::create(SDL_Window* window, Size pixels)
{
    assert(!theRenderer);
    auto renderer = std::unique_ptr<Renderer>(new Renderer);
    State& state = *renderer->m_state;
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    if (!window) {
        if (!SDL_WasInit(SDL_INIT_VIDEO)) {
            SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            // Nobody asks for events then, so a signal must end the process as usual.
            SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
            SDL_InitSubSystem(SDL_INIT_VIDEO);
        }
        const int columns = static_cast<int>(pixels.width), rows = static_cast<int>(pixels.height);
        // A larger one may come out smaller, or cannot be drawn on.
        if (std::max(columns, rows) <= LargestSurface)
            window = state.ownWindow = SDL_CreateWindow("", 0, 0, columns, rows, SDL_WINDOW_HIDDEN);
        else
            SDL_SetError("Window is too large.");
    }
    if (window) state.sdl = SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE);
    // The result is source + target * (1 - source alpha), for colour and alpha alike, as
    // multiplied colours need it.
    state.blend = SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA,
                                             SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
                                             SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    // A driver may refuse the composed blend mode, which counts as failure like a missing
    // renderer. The destructor then runs on a half-made state, which is why it tests for null.
    if (!state.sdl || SDL_SetRenderDrawBlendMode(state.sdl, state.blend) != 0) {
        std::fprintf(stderr, "cannot draw: %s\n", SDL_GetError());
        return nullptr;
    }
    // The graphics driver stays loaded for the next surface.
    [[maybe_unused]] static const int driver = SDL_GL_LoadLibrary(nullptr);
    theRenderer = renderer.get();
    return renderer;
}

Renderer* Renderer::current()
{
    return theRenderer;
}

Renderer::~Renderer()
{
    for (const Texture* texture : m_state->textures) {
        // Files can be decoded again, but what was drawn into a canvas is nowhere else. It is
        // saved with its colours still multiplied, as prepare uploads it for the next renderer.
        if (texture->m_columns > 0)
            texture->m_saved = m_state->read(texture->m_onSurface.get(), texture->m_columns, texture->m_rows);
        // The references must go before SDL_DestroyRenderer, which frees its textures itself; a
        // later deleter would touch freed memory.
        texture->m_onSurface = nullptr;
    }
    m_state->texture = nullptr;
    if (m_state->sdl) SDL_DestroyRenderer(m_state->sdl);
    if (m_state->ownWindow) SDL_DestroyWindow(m_state->ownWindow);
    if (theRenderer == this) theRenderer = nullptr;
}

void Renderer::beginFrame()
{
    // Comes before the count is reset: clearing flushes leftovers, whose call must not count for
    // the new frame.
    clear(Black);
    m_state->calls = 0;
}

void Renderer::endFrame()
{
    m_state->flush();
    SDL_RenderPresent(m_state->sdl);
}

int Renderer::drawCalls() const
{
    return m_state->calls;
}

std::vector<Color> Renderer::pixels(const Texture* canvas)
{
    // The window is returned as it stands, its colours still multiplied; a canvas is turned over
    // and divided by its alpha below.
    if (!canvas) {
        int columns = 0, rows = 0;
        SDL_GetRendererOutputSize(m_state->sdl, &columns, &rows);
        return m_state->read(nullptr, columns, rows);
    }
    auto pixels = m_state->read(prepare(*canvas), canvas->m_columns, canvas->m_rows);
    // drawInto puts y = 0 in the first row, so a canvas lies upside down. Halving leaves the
    // middle row of an odd count alone.
    for (int row = 0; row < canvas->m_rows / 2; ++row)
        std::swap_ranges(pixels.begin() + row * canvas->m_columns,
                         pixels.begin() + (row + 1) * canvas->m_columns,
                         pixels.end() - (row + 1) * canvas->m_columns);
    for (Color& pixel : pixels)
        pixel = {over(pixel.r, pixel.a), over(pixel.g, pixel.a), over(pixel.b, pixel.a), pixel.a};
    return pixels;
}

bool Renderer::savePicture(const std::string& file, const Texture* canvas)
{
    auto colors = pixels(canvas);
    int columns = 0;
    if (canvas)
        columns = canvas->m_columns;
    else
        SDL_GetRendererOutputSize(m_state->sdl, &columns, nullptr);
    // The surface borrows the colours without copying them, so they must outlive it.
    SDL_Surface* picture =
        SDL_CreateRGBSurfaceWithFormatFrom(colors.data(), columns, static_cast<int>(colors.size()) / columns,
                                           32, columns * 4, SDL_PIXELFORMAT_RGBA32);
    bool saved = IMG_SavePNG(picture, file.c_str()) == 0;
    SDL_FreeSurface(picture);
    return saved;
}

void Renderer::drawQuads(const Texture& texture, std::span<const Corner> corners, Blend blend)
{
    // prepare goes first because it may set m_place, which the quads need as their part of a page.
    if (prepare(texture)) m_state->add(texture.m_onSurface, texture.m_place, m_transform, corners, blend);
}

void Renderer::drawPiece(const Texture& texture, Rect piece, Rect place, Color color, Blend blend)
{
    if (texture.isEmpty()) return;
    Size whole = texture.points();
    Stretch across(piece.x / whole.width, (piece.x + piece.width) / whole.width, place.x,
                   place.x + place.width);
    // Runs from the top edge down, since pictures count y downwards and places upwards.
    Stretch down(piece.y / whole.height, (piece.y + piece.height) / whole.height, place.y + place.height,
                 place.y);
    for (int row = 0; row + 1 < down.stops; ++row) {
        for (int column = 0; column + 1 < across.stops; ++column) {
            Corner corners[4];
            for (int i = 0; i < 4; ++i) {
                // Counts upper left, upper right, lower left, lower right, the order from which
                // flush builds its two triangles.
                int x = column + i % 2, y = row + i / 2;
                corners[i] = {{across.place[x], down.place[y]}, {across.picture[x], down.picture[y]}, color};
            }
            drawQuad(texture, corners, blend);
        }
    }
}

void Renderer::fill(Rect place, Color color)
{
    float right = place.x + place.width, top = place.y + place.height;
    Corner corners[4] = {{{place.x, top}, {}, color},
                         {{right, top}, {}, color},
                         {{place.x, place.y}, {}, color},
                         {{right, place.y}, {}, color}};
    fillQuads(corners);
}

void Renderer::fillQuads(std::span<const Corner> corners, Blend blend)
{
    m_state->add(nullptr, {}, m_transform, corners, blend);
}

void Renderer::pushClip(Rect place)
{
    // Two opposite corners are enough as long as the transform moves, scales or mirrors without
    // turning. A mirrored y swaps upper and lower, which minmax sorts out.
    Point one = m_transform * Point{place.x, place.y};
    Point other = m_transform * Point{place.x + place.width, place.y + place.height};
    auto [left, right] = std::minmax({std::lround(one.x), std::lround(other.x)});
    auto [top, bottom] = std::minmax({std::lround(one.y), std::lround(other.y)});
    SDL_Rect clip{int(left), int(top), int(right - left), int(bottom - top)};
    auto& clips = m_state->clips;
    // Clips that do not meet leave one of no size; leaving out the entry would upset the pairing
    // with popClip.
    if (!clips.empty() && !SDL_IntersectRect(&clip, &clips.back(), &clip)) clip.w = clip.h = 0;
    // Quads that wait were added under the former clip.
    m_state->flush();
    clips.push_back(clip);
    m_state->applyClip();
}

void Renderer::popClip()
{
    m_state->flush();
    m_state->clips.pop_back();
    m_state->applyClip();
}

void Renderer::drawInto(const Texture& canvas, const std::function<void()>& draw)
{
    SDL_Texture* target = prepare(canvas);
    if (!target) return;
    m_state->flush();
    SDL_Texture* before = SDL_GetRenderTarget(m_state->sdl);
    Transform transform = m_transform;
    // The outer clips are in the other target's pixels, so they are set aside. Since they are kept
    // in a local, drawInto may be nested.
    auto clips = std::exchange(m_state->clips, {});
    SDL_SetRenderTarget(m_state->sdl, target);
    m_state->applyClip();
    Size points = canvas.points();
    m_transform = {canvas.m_columns / points.width, 0, 0, canvas.m_rows / points.height, 0, 0};
    draw();
    // Goes before the target changes back, or the last quads would land in the old one.
    m_state->flush();
    SDL_SetRenderTarget(m_state->sdl, before);
    m_state->clips = std::move(clips);
    m_state->applyClip();
    m_transform = transform;
}

void Renderer::clear(Color color)
{
    // Waiting quads would otherwise be drawn on top of the cleared surface.
    m_state->flush();
    SDL_Color blended = toBlend(color, Blend::Normal);
    SDL_SetRenderDrawColor(m_state->sdl, blended.r, blended.g, blended.b, blended.a);
    SDL_RenderClear(m_state->sdl);
}

void Renderer::write(const Texture& canvas, int x, int y, int columns, std::span<const uint8_t> opacity)
{
    std::vector<Color> pixels;
    // White multiplied by its alpha is the alpha four times over.
    for (uint8_t alpha : opacity) pixels.push_back({alpha, alpha, alpha, alpha});
    SDL_Rect place{x, y, columns, static_cast<int>(opacity.size()) / columns};
    SDL_UpdateTexture(prepare(canvas), &place, pixels.data(), columns * 4);
}

SDL_Texture* Renderer::prepare(const Texture& texture)
{
    // A broken texture returns null here at once, so a failure is neither retried nor reported on
    // each draw.
    if (texture.m_onSurface || texture.m_isBroken || texture.isEmpty()) return texture.m_onSurface.get();
    if (texture.m_columns == 0) return put(texture, texture.decode());
    auto saved = std::exchange(texture.m_saved, {});
    // A new canvas has nothing saved and becomes clear throughout; a saved one has this size
    // already.
    saved.resize(static_cast<size_t>(texture.m_columns) * texture.m_rows, Clear);
    return keep(texture, m_state->make(SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, texture.m_columns,
                                       texture.m_rows, saved.data()));
}

SDL_Texture* Renderer::put(const Texture& texture, const Pixels& pixels)
{
    if (pixels.isEmpty()) return keep(texture, nullptr);
    // Both limits matter: 1024 by 64 is small enough in area, but with its edges it would not fit
    // the page.
    if (pixels.columns * pixels.rows <= LargestOnPage && std::max(pixels.columns, pixels.rows) < PageSide - 1)
        return keep(texture, m_state->putOnPage(pixels, texture.m_place));
    return keep(texture, m_state->make(SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, pixels.columns,
                                       pixels.rows, pixels.argb.data()));
}

SDL_Texture* Renderer::keep(const Texture& texture, std::shared_ptr<SDL_Texture> onSurface)
{
    texture.m_isBroken = !onSurface;
    if (onSurface)
        m_state->textures.insert(&texture);
    else
        Missing::report(texture.m_path);
    texture.m_onSurface = std::move(onSurface);
    return texture.m_onSurface.get();
}

void Renderer::forget(const Texture& texture)
{
    m_state->textures.erase(&texture);
}
