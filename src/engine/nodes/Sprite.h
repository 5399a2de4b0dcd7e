#pragma once

#include <string>

#include "engine/drawing/Renderer.h"
#include "engine/nodes/Node.h"

// A picture, or a piece of one, standing by its centre.
class Sprite : public Node {
public:
    // Found through the search folders, or by a full path. A missing picture gives an empty sprite.
    static RefPtr<Sprite> create(const std::string& path);
    // A piece of the picture, in points from its upper-left corner. It may be wider than the picture, whose
    // edge is then drawn on.
    static RefPtr<Sprite> create(const std::string& path, Rect piece);
    static RefPtr<Sprite> create(RefPtr<Texture> texture);
    static RefPtr<Sprite> create(RefPtr<Texture> texture, Rect piece);
    static RefPtr<Sprite> create() { return make<Sprite>(); }
    Sprite();

    bool isEmpty() const { return m_texture->isEmpty(); }
    const RefPtr<Texture>& texture() const { return m_texture; }
    // Takes the new picture's whole size.
    void setTexture(RefPtr<Texture> texture);
    void setTexture(const std::string& path) { setTexture(Texture::load(path)); }
    Rect piece() const { return m_piece; }
    void setPiece(Rect piece);
    void setMirrored(bool horizontally, bool vertically = false);
    void setBlend(Blend blend) { m_blend = blend; }

    void draw(Renderer& renderer) override;
    std::string description() const override { return m_texture->path(); }

private:
    RefPtr<Texture> m_texture;
    Rect m_piece;
    Blend m_blend = Blend::Normal;
    bool m_mirroredX = false;
    bool m_mirroredY = false;
};
