/*
 * Draws materials on the ground without an attribute, alone, on a strip with a count, or in a
 * window beside the name. Both larger forms start from makeThum, so a missing material looks the
 * same in them.
 */
#include "ui/thumbnails/MaterialThum.h"

#include "core/Str.h"
#include "ui/LayoutLib.h"
#include "ui/Place.h"
#include "ui/Text.h"
#include "ui/thumbnails/Thumbnail.h"

namespace MaterialLib {

RefPtr<Sprite> makeThum(int32_t material_id, int32_t rare_id)
{
    std::string ground = Thumbnail::groundPath(-1, rare_id);
    // If either number is 0, None lies on the ground, and rarity 0 leaves out the frame.
    return material_id && rare_id ? Thumbnail::make(ground, getThumPath(material_id), rare_id)
                                  : Thumbnail::make(ground, Thumbnail::None, 0);
}

RefPtr<Node> makeThumStatus(int32_t material_id, int32_t rare_id, int64_t count)
{
    return Thumbnail::onStrip(makeThum(material_id, rare_id), "All/Status/NumFrame.png", count);
}

RefPtr<Node> makeThumNameFrame(const _MaterialData& material)
{
    auto frame = LayoutLib::makeWindow(LayoutLib::Window::Brown, LayoutLib::BrownBigChara);
    auto thumbnail = makeThum(material.material_id, material.rare_id);
    Size size = thumbnail->contentSize();
    float y = (frame->height() - size.height) / 2;
    placeCorner(*frame, std::move(thumbnail), {5, y});

    std::vector<std::string> lines = Str::splitLenStr(material.name, 8);
    // A short name is filled up with empty lines, so lines[0] exists below; what a long one has
    // beyond two lines is dropped.
    lines.resize(2);
    Point corner{5 + size.width + 5, y + size.height};
    for (const std::string& line : lines) {
        auto label = makeText(line, 10, Black);
        // Labels 10 high start 15 and 25 below the thumbnail's top.
        corner.y -= label->height() * (&line == &lines[0] ? 1.5f : 1);
        placeCorner(*frame, std::move(label), corner);
    }
    return frame;
}

}  // namespace MaterialLib
