/*
 * Draws the backdrop's tiles in rows up the frame, placing one in the left bar and one in the
 * right at each step.
 */
#include "engine/Backdrop.h"

#include "engine/Director.h"

void drawBackdrop(Renderer& renderer)
{
    const Director& director = Director::get();
    Size frame = director.frameSize();
    float bar = (frame.width - director.winSize().width * director.viewScale()) / 2;
    if (director.backdrop().empty() || bar < 0.5f) return;
    auto texture = Texture::load(director.backdrop());
    if (texture->isEmpty()) return;

    Size points = texture->points(), tile = points * director.viewScale();
    renderer.setTransform({1, 0, 0, -1, 0, frame.height});
    for (float y = 0; y < frame.height; y += tile.height) {
        for (float x = 0; x < bar; x += tile.width) {
            // With a bar of 280 and tiles 100 wide, the left ones start at 180, 80 and -20, the
            // last reaching past the frame's edge.
            for (float left : {bar - x - tile.width, frame.width - bar + x})
                renderer.drawPiece(*texture, {0, 0, points.width, points.height},
                                   {left, y, tile.width, tile.height}, White);
        }
    }
}
