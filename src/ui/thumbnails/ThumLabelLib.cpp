/*
 * Puts a label's picture on a black layer of the same size and lays such layers over a thumbnail.
 * The label's number picks the file name from Pictures.
 */
#include "ui/thumbnails/ThumLabelLib.h"

#include "engine/nodes/Sprite.h"
#include "ui/Place.h"
#include "ui/thumbnails/Thumbnail.h"

namespace {

// In the order of Label.
constexpr const char* Pictures[] = {"SelectExplore", "SubExplore", "AllExplore", "NowExplore",
                                    "SelectParty",   "SubParty",   "MainParty",  "SelectNow",
                                    "LvMax",         "Equip",      "LvShort",    "NoSelect"};
// Catches a label added without a picture, but not two pictures in the wrong order.
static_assert(std::size(Pictures) == static_cast<size_t>(ThumLabelLib::Label::Count));

}  // namespace

RefPtr<ColorLayer> ThumLabelLib::create(Label label)
{
    auto picture = Sprite::create("All/Thum/" + std::string(Pictures[static_cast<size_t>(label)]) + ".png");
    // A label that leaves the thumbnail open to choice still gets its layer, only with opacity 0.
    const uint8_t veil = keepsFromChoosing(label) ? 160 : 0;
    auto layer = ColorLayer::create({0, 0, 0, veil}, picture->contentSize());
    placeMiddle(*layer, std::move(picture), layer->contentSize().middle() - Point{0, 2});
    return layer;
}

void ThumLabelLib::cover(Node& thumbnail, const Standing& standing)
{
    for (Label label : standing.labels) Thumbnail::cover(thumbnail, create(label));
}
