/*
 * Finds on which axis the frame exceeds the scaled design area more, and tiles the two bars there
 * with one picture. Tiles may reach past the frame, but not into the area.
 */
#include "engine/drawing/Backdrop.h"

#include <utility>

#include "engine/Director.h"

void drawBackdrop(Renderer& renderer)
{
    const Director& director = Director::get();
    const Size frame = director.frameSize(), shown = director.winSize() * director.viewScale();
    const bool isWide = frame.width - shown.width > frame.height - shown.height;
    const float bar = (isWide ? frame.width - shown.width : frame.height - shown.height) / 2;
    // Below half a pixel there is no bar to see, and the picture is not even loaded.
    if (director.backdrop().empty() || bar < 0.5f) return;
    auto texture = Texture::load(director.backdrop());
    if (texture->isEmpty()) return;

    const Size points = texture->points(), tile = points * director.viewScale();
    // Away from the design area, and along its edge.
    const auto [away, along] =
        isWide ? std::pair(tile.width, tile.height) : std::pair(tile.height, tile.width);
    const auto [depth, length] =
        isWide ? std::pair(frame.width, frame.height) : std::pair(frame.height, frame.width);
    // Turns y upwards, so that 0 is the frame's lower edge.
    renderer.setTransform({1, 0, 0, -1, 0, frame.height});
    for (float from = 0; from < bar; from += away) {
        for (float at = 0; at < length; at += along) {
            // With a bar of 100 and tiles 60 deep, the near bar gets tiles that begin at 40 and
            // then at -20.
            for (float edge : {bar - from - away, depth - bar + from}) {
                const Point corner = isWide ? Point{edge, at} : Point{at, edge};
                renderer.drawPiece(*texture, {0, 0, points.width, points.height},
                                   {corner.x, corner.y, tile.width, tile.height}, White);
            }
        }
    }
}
