/*
 * Lays the picture of a label on a black layer of the same size, which darkens the thumbnail below
 * or stays clear.
 */
#include "ui/ThumLabelLib.h"

#include "engine/Sprite.h"
#include "ui/Place.h"

namespace {

// The value of the label is the index here, so the rows must keep the order of that enum.
constexpr struct {
    const char* picture;
    bool isVeiled;
} Looks[] = {
    {"SelectExplore", true}, {"SubExplore", false}, {"AllExplore", false}, {"NowExplore", true},
    {"SelectParty", true},   {"SubParty", false},   {"MainParty", true},   {"SelectNow", true},
    {"LvMax", true},         {"Equip", false},      {"LvShort", true},     {"NoSelect", true},
};

}  // namespace

RefPtr<ColorLayer> ThumLabelLib::create(Label label)
{
    auto& [name, isVeiled] = Looks[static_cast<size_t>(label)];
    auto picture = Sprite::create("All/Thum/" + std::string(name) + ".png");
    // An alpha of 160 out of 255 lets the thumbnail still show through.
    auto layer = ColorLayer::create({0, 0, 0, uint8_t(isVeiled ? 160 : 0)}, picture->contentSize());
    placeMiddle(*layer, std::move(picture), layer->contentSize().middle() - Point{0, 2});
    return layer;
}
