#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/drawing/Geometry.h"
#include "engine/drawing/Texture.h"

struct SDL_Window;

enum class Blend { Normal, Additive };

// A corner of a quad: its place in the node's space, its place in the picture from 0 to 1 with y down, and
// its colour.
struct Corner {
    Point place;
    Point picture;
    Color color;
};

// Draws quads in the space of the node being visited, as few calls as their order allows. It lives as long as
// the surface; textures find their pixels again on the next one.
class Renderer {
public:
    // On a window, or without one on a surface of its own that can be read back. Null, with a line in the
    // log, when the machine cannot draw.
    static std::unique_ptr<Renderer> create(SDL_Window* window, Size pixels);
    // The renderer there is, or null: everything but pixels works without one.
    static Renderer* current();
    // Saves what was drawn into textures, so the surface must still be there.
    ~Renderer();

    void beginFrame();
    void endFrame();
    // How often the frame went to the graphics driver: each change of texture, clip or canvas costs a call.
    int drawCalls() const;
    // The frame as it was last drawn, or what a canvas holds: row by row from the upper-left corner. Windows
    // do not keep their frame.
    std::vector<Color> pixels(const Texture* canvas = nullptr);
    // The same as a PNG.
    bool savePicture(const std::string& file, const Texture* canvas = nullptr);

    // Where the current node's space lies in the target: in pixels from the frame's upper-left corner, y
    // down, as Director::toFrame gives them.
    const Transform& transform() const { return m_transform; }
    void setTransform(const Transform& nodeToTarget) { m_transform = nodeToTarget; }

    // Corners in the order upper left, upper right, lower left, lower right.
    void drawQuad(const Texture& texture, const Corner (&corners)[4], Blend blend = Blend::Normal)
    {
        drawQuads(texture, corners, blend);
    }
    // Many at once, four corners each.
    void drawQuads(const Texture& texture, std::span<const Corner> corners, Blend blend = Blend::Normal);
    // A piece of a picture, in points from its upper-left corner, stretched over a place in the node's space.
    // Beyond the picture its edge is drawn on.
    void drawPiece(const Texture& texture, Rect piece, Rect place, Color color, Blend blend = Blend::Normal);
    void fill(Rect place, Color color);
    // Many in their corners' colours, without a picture.
    void fillQuads(std::span<const Corner> corners, Blend blend = Blend::Normal);
    // Draws nothing outside a rectangle of the current node's space until it is popped. Clips nest.
    void pushClip(Rect place);
    void popClip();

    // What the function draws goes into the canvas, in points from its lower-left corner. That is its first
    // row, so a sprite that shows the canvas stands upside down. Transform and clips are restored afterwards.
    void drawInto(const Texture& canvas, const std::function<void()>& draw);
    void clear(Color color);
    // Puts white pixels of so much opacity into a canvas, row by row.
    void write(const Texture& canvas, int x, int y, int columns, std::span<const uint8_t> opacity);

private:
    friend class Texture;
    struct State;
    Renderer();
    // Puts a texture's pixels on the surface when they are not there yet. Null when that fails.
    SDL_Texture* prepare(const Texture& texture);
    SDL_Texture* put(const Texture& texture, const Pixels& pixels);
    SDL_Texture* keep(const Texture& texture, std::shared_ptr<SDL_Texture> onSurface);
    void forget(const Texture& texture);

    std::unique_ptr<State> m_state;
    Transform m_transform;
};
