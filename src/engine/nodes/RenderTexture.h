#pragma once

#include "engine/nodes/Sprite.h"

// A texture that nodes are drawn into. Its own node shows it upright; a sprite made of its texture is upside
// down, and whoever makes one turns it with a negative scale.
class RenderTexture : public Node {
public:
    static RefPtr<RenderTexture> create(Size points) { return make<RenderTexture>(points); }
    explicit RenderTexture(Size points);

    void clear(Color color = Clear);
    // Draws a node with its children where it stands: its position counts from the texture's lower-left
    // corner. It need not be in the running scene, and nothing starts by it.
    void drawNode(Node& node);
    const RefPtr<Texture>& texture() const { return m_texture; }

    void draw(Renderer& renderer) override;

private:
    RefPtr<Texture> m_texture;
};
