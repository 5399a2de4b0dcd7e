/*
 * Assembles what thumbnails share: a ground with picture and frame upon it, a glow, a number strip
 * and labels. Positions count upward from the lower-left corner. Sizes are read before a node is
 * moved into its parent, since the moved pointer can't be asked any more.
 */
#include "ui/thumbnails/Thumbnail.h"

#include "engine/data/Fill.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/ThumEmitLib.h"

std::string Thumbnail::groundPath(int attribute, int rarity)
{
    // Rarities 1 and 2 share a ground: groundPath(3, 2) gives 3_1.png, groundPath(3, 3) gives
    // 3_2.png.
    return fill("All/Thum/BG/%d_%d.png", attribute, rarity > 2 ? 2 : 1);
}

std::string Thumbnail::framePath(int rarity)
{
    return fill("All/Thum/Frame/%d.png", rarity);
}

RefPtr<Sprite> Thumbnail::make(const std::string& ground, const std::string& picture, int rarity)
{
    auto thumbnail = Sprite::create(ground);
    placeCorner(*thumbnail, Sprite::create(picture), {});
    if (rarity > 0) placeCorner(*thumbnail, Sprite::create(framePath(rarity)), {});
    return thumbnail;
}

void Thumbnail::addGlow(Node& thumbnail)
{
    auto glow = ThumEmitLib::create();
    glow->setZ(-1);
    placeMiddle(thumbnail, std::move(glow), thumbnail.contentSize().middle());
}

RefPtr<Node> Thumbnail::onStrip(RefPtr<Node> thumbnail, const std::string& strip, int64_t number,
                                float raised)
{
    auto plate = Sprite::create(strip);
    auto digits = NumberLib::makeXSmallNum(number);
    // On a plate 80 wide, digits of 30 start at 46 and end 4 short of its right end.
    float digitsX = plate->width() - digits->width() - 4, plateHeight = plate->height();
    placeCorner(*plate, std::move(digits), {digitsX, 3});

    auto whole = Node::create();
    whole->setAnchor(0.5f, 0.5f);
    whole->setContentSize({thumbnail->width(), thumbnail->height() + plateHeight});
    // Below 0 if the strip is wider than the thumbnail, so that it sticks out alike on both sides:
    // 70 over 80 gives -5.
    float plateX = (thumbnail->width() - plate->width()) / 2;
    placeCorner(*whole, std::move(plate), {plateX, raised});
    placeCorner(*whole, std::move(thumbnail), {0, plateHeight});
    return whole;
}

const char* Thumbnail::statusStrip(int8_t viewType)
{
    // Any viewType but 2 counts as attack.
    return viewType == 2 ? "All/Status/HpFrame.png" : "All/Status/AtFrame.png";
}

void Thumbnail::cover(Node& thumbnail, RefPtr<Node> with)
{
    float y = thumbnail.height() - with->height();
    placeCorner(thumbnail, std::move(with), {0, y});
}
