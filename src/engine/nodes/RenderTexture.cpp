/*
 * Keeps a canvas texture that other nodes are rendered into, and shows it as a node of its own.
 * Clearing and drawing need a current renderer and do nothing without one.
 */
#include "engine/nodes/RenderTexture.h"

#include <algorithm>
#include <cmath>

#include "engine/Director.h"

namespace {

// As fine as the screen, so that a still picture looks like what it shows.
int gridOf(float points)
{
    constexpr float MostAnySurfaceHas = 4096;
    return static_cast<int>(
        std::clamp(std::round(points * Director::get().viewScale()), 1.0f, MostAnySurfaceHas));
}

}  // namespace

RenderTexture::RenderTexture(Size points)
    : m_texture(Texture::canvas(points * Director::get().contentScale(), gridOf(points.width),
                                gridOf(points.height)))
{
    setAnchor(0.5f, 0.5f);
    setContentSize(points);
}

void RenderTexture::clear(Color color)
{
    if (Renderer* renderer = Renderer::current())
        renderer->drawInto(*m_texture, [&] { renderer->clear(color); });
}

void RenderTexture::drawNode(Node& node)
{
    // The transform is read inside drawInto and serves as the node's parent space.
    if (Renderer* renderer = Renderer::current())
        renderer->drawInto(*m_texture, [&] { node.visit(*renderer, renderer->transform()); });
}

void RenderTexture::draw(Renderer& renderer)
{
    // The target starts at the top edge with a negative height, which turns the picture over.
    renderer.drawPiece(*m_texture, {0, 0, width(), height()}, {0, height(), width(), -height()}, tint());
}
