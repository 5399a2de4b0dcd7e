#pragma once

#include <string>

#include "engine/nodes/Sprite.h"

// A picture stretched to any size, whose corners keep theirs. Stands by its centre.
class NineSlice : public Node {
public:
    // Middle is the part that stretches, in points from the upper-left corner; without one, the middle third.
    static RefPtr<NineSlice> create(const std::string& path, Size size, Rect middle = {});
    // A piece of the picture takes the whole picture's place.
    static RefPtr<NineSlice> create(const std::string& path, Rect piece, Size size, Rect middle);
    NineSlice(RefPtr<Texture> texture, Rect piece, Size size, Rect middle);

    void draw(Renderer& renderer) override;
    std::string description() const override { return m_texture->path(); }

private:
    RefPtr<Texture> m_texture;
    Rect m_piece;
    Rect m_middle;
};
