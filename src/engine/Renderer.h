#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/Geometry.h"
#include "engine/Texture.h"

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
    // On a window, or without one on a surface of its own that can be read back.
    static std::unique_ptr<Renderer> create(SDL_Window* window, Size pixels);
    // The renderer there is, or null: everything but pixels works without one.
    static Renderer* current();
    ~Renderer();

    void beginFrame();
    void endFrame();
    // The frame as it was last drawn, as a PNG.
    bool savePicture(const std::string& file);

    // Where the current node's space lies in the target.
    const Transform& transform() const { return m_transform; }
    void setTransform(const Transform& nodeToTarget) { m_transform = nodeToTarget; }

    // Corners in the order upper left, upper right, lower left, lower right.
    void drawQuad(const Texture& texture, const Corner (&corners)[4], Blend blend = Blend::Normal);
    // Many at once, four corners each.
    void drawQuads(const Texture& texture, std::span<const Corner> corners, Blend blend = Blend::Normal);
    void fill(Rect place, Color color);
    // Draws nothing outside a rectangle of the current node's space until it is popped. Clips nest.
    void pushClip(Rect place);
    void popClip();

private:
    friend class RenderTexture;
    friend class Texture;
    struct State;
    Renderer();

    std::unique_ptr<State> m_state;
    Transform m_transform;
};
