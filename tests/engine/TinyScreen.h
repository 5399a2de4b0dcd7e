#pragma once

#include <memory>
#include <ostream>
#include <vector>

#include "engine/Director.h"
#include "engine/drawing/Renderer.h"
#include "engine/nodes/RenderTexture.h"

// How a failed comparison shows a colour.
inline void PrintTo(const Color& c, std::ostream* out)
{
    *out << int(c.r) << ' ' << int(c.g) << ' ' << int(c.b) << ' ' << int(c.a);
}

// A frame of 40 by 40 pixels, two to a point, on a surface that can be read back.
class TinyScreen {
public:
    static constexpr int Side = 40;

    TinyScreen()
    {
        Director::get().setDesignSize({Side / 2, Side / 2});
        Director::get().setFrameSize({Side, Side});
        makeSurface();
    }
    ~TinyScreen()
    {
        Texture::dropAll();
        Director::get().setDesignSize({320, 568});
        Director::get().setFrameSize({640, 1136});
    }
    void loseSurface() { m_renderer = nullptr; }
    void makeSurface() { m_renderer = Renderer::create(nullptr, {Side, Side}); }
    Renderer& renderer() { return *m_renderer; }

    void show(Node& node)
    {
        m_renderer->beginFrame();
        node.visit(*m_renderer, Director::get().toFrame());
        m_renderer->endFrame();
        take();
    }
    // Keeps the frame as it was last drawn.
    void take() { m_pixels = m_renderer->pixels(); }
    // In points, y up.
    Color at(float x, float y) const
    {
        Point pixel = Director::get().toFrame() * Point{x, y};
        return m_pixels[static_cast<int>(pixel.y) * Side + static_cast<int>(pixel.x)];
    }

private:
    std::unique_ptr<Renderer> m_renderer;
    std::vector<Color> m_pixels;
};
