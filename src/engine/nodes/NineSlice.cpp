/*
 * Draws a picture as a grid of three by three parts, so that it can be stretched while its corners
 * keep their size. The constructor fills in a missing piece or middle; draw then cuts both
 * directions into matching stretches of picture and node and pairs them up.
 */
#include "engine/nodes/NineSlice.h"

#include <algorithm>

RefPtr<NineSlice> NineSlice::create(const std::string& path, Size size, Rect middle)
{
    return create(path, {}, size, middle);
}

RefPtr<NineSlice> NineSlice::create(const std::string& path, Rect piece, Size size, Rect middle)
{
    return make<NineSlice>(Texture::load(path), piece, size, middle);
}

NineSlice::NineSlice(RefPtr<Texture> texture, Rect piece, Size size, Rect middle)
    : m_texture(std::move(texture)), m_piece(piece), m_middle(middle)
{
    // An empty piece means the whole picture. The texture must be there already, as its size is
    // read at once.
    if (m_piece == Rect{}) m_piece = {0, 0, m_texture->points().width, m_texture->points().height};
    if (m_middle == Rect{}) {
        Size third = m_piece.size() / 3;
        // Counted from the piece's corner, not the texture's, as draw adds the piece's own offset
        // later.
        m_middle = {third.width, third.height, third.width, third.height};
    }
    setAnchor(0.5f, 0.5f);
    setContentSize(size);
}

void NineSlice::draw(Renderer& renderer)
{
    // Along each direction: where the parts begin in the piece, and where in the node. Corners shrink when
    // there is no room for them.
    struct Parts {
        float piece[4];
        float place[4];

        Parts(float length, float middle, float middleLength, float size)
        {
            float end = length - middle - middleLength;
            // Border parts of 30 and 30 keep their size in a node of 200, at 0, 30, 170 and 200.
            // In a node of 30 they shrink by half, to 0, 15, 15 and 30, and the middle vanishes.
            // The small bound avoids dividing by zero when there are no borders.
            float fit = std::min(1.0f, size / std::max(middle + end, 1e-3f));
            std::ranges::copy(std::initializer_list<float>{0.0f, middle, length - end, length}, piece);
            std::ranges::copy(std::initializer_list<float>{0.0f, middle * fit, size - end * fit, size},
                              place);
        }
    };
    Parts across(m_piece.width, m_middle.x, m_middle.width, width());
    Parts down(m_piece.height, m_middle.y, m_middle.height, height());
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            Rect piece{m_piece.x + across.piece[x], m_piece.y + down.piece[y],
                       across.piece[x + 1] - across.piece[x], down.piece[y + 1] - down.piece[y]};
            // Rows count from the top of the picture, but the node's y goes up: in a height of
            // 200, a top row of 30 begins at 170.
            Rect place{across.place[x], height() - down.place[y + 1], across.place[x + 1] - across.place[x],
                       down.place[y + 1] - down.place[y]};
            if (place.width > 0 && place.height > 0) renderer.drawPiece(*m_texture, piece, place, tint());
        }
    }
}
