/*
 * Draws a piece of a texture, with the node's size following the piece. Setting a texture resets
 * the piece to the whole picture, so a piece has to be set after its texture, as create does.
 */
#include "engine/nodes/Sprite.h"

Sprite::Sprite() : m_texture(Texture::none())
{
    setAnchor(0.5f, 0.5f);
}

RefPtr<Sprite> Sprite::create(const std::string& path)
{
    return create(Texture::load(path));
}

RefPtr<Sprite> Sprite::create(const std::string& path, Rect piece)
{
    return create(Texture::load(path), piece);
}

RefPtr<Sprite> Sprite::create(RefPtr<Texture> texture)
{
    auto sprite = create();
    sprite->setTexture(std::move(texture));
    return sprite;
}

RefPtr<Sprite> Sprite::create(RefPtr<Texture> texture, Rect piece)
{
    auto sprite = create(std::move(texture));
    sprite->setPiece(piece);
    return sprite;
}

void Sprite::setTexture(RefPtr<Texture> texture)
{
    // Null becomes the empty texture, so the other methods use m_texture without a check.
    m_texture = texture ? std::move(texture) : Texture::none();
    Size size = m_texture->points();
    setPiece({0, 0, size.width, size.height});
}

void Sprite::setPiece(Rect piece)
{
    m_piece = piece;
    setContentSize(piece.size());
}

void Sprite::setMirrored(bool horizontally, bool vertically)
{
    m_mirroredX = horizontally;
    m_mirroredY = vertically;
}

void Sprite::draw(Renderer& renderer)
{
    Rect place{0, 0, width(), height()};
    // A width of 30 becomes a start at 30 and a width of -30: the picture turns within the same
    // box.
    if (m_mirroredX) place = {place.width, place.y, -place.width, place.height};
    if (m_mirroredY) place = {place.x, place.height, place.width, -place.height};
    renderer.drawPiece(*m_texture, m_piece, place, tint(), m_blend);
}
