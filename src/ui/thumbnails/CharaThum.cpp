/*
 * Builds character thumbnails from layered sprites. makePicture lays the tribe and attribute marks
 * on the framed picture, makeThum adds level, lock and glow to that, and makeThumStatus sets the
 * result on a strip. makeThumNumber goes to makePicture directly, so its picture carries none of
 * these extras. A chara_id of 0 never reaches makePicture: a blank picture takes its place.
 */
#include "ui/thumbnails/CharaThum.h"

#include "core/DefineLib.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "engine/nodes/ColorLayer.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/Thumbnail.h"

namespace {

// The marks come in two looks: rare_id 4 gives the ending _1, rare_id 5 gives _2.
std::string markPath(const char* kind, int32_t id, int32_t rare_id)
{
    return fill("All/Thum/%s/%d_%d.png", kind, id, rare_id > 4 ? 2 : 1);
}

RefPtr<Sprite> makePicture(const CharaThum& chara)
{
    auto thumbnail = Thumbnail::make(CharaLib::getThumBgPath(chara.attr_id, chara.rare_id),
                                     CharaLib::getThumFullPath(chara.chara_id), chara.rare_id);
    if (chara.tribe_id > 0)
        placeCorner(*thumbnail, CharaLib::makeTribe(chara.tribe_id, chara.rare_id), {0, -2});
    if (chara.attr_id > 0) {
        auto mark = CharaLib::makeAttr(chara.attr_id, chara.rare_id);
        // Measured before the move, which leaves mark empty.
        float x = thumbnail->width() - mark->width();
        placeCorner(*thumbnail, std::move(mark), {x, -2});
    }
    return thumbnail;
}

void addLevel(Node& thumbnail, int32_t level)
{
    auto number = NumberLib::makeSmallNum(level);
    auto label = Sprite::create("All/Thum/Lv.png");
    // The number ends at the right edge, and the label then steps left by its own width: on a
    // thumbnail 70 wide, a number of 20 and a label of 12 start at 50 and 38.
    Point corner{thumbnail.width() - number->width(), thumbnail.height() - number->height() + 1};
    placeCorner(thumbnail, std::move(number), corner);
    corner.x -= label->width();
    placeCorner(thumbnail, std::move(label), corner);
}

RefPtr<Sprite> makeBadge(const std::string& picture, int number)
{
    auto badge = Sprite::create(picture);
    placeMiddle(*badge, NumberLib::makeSmallNum(number, NumberLib::Ink::Blue),
                badge->contentSize().middle() + Point{0, 1});
    return badge;
}

}  // namespace

namespace CharaLib {

std::string getThumBgPath(int32_t attr_id, int32_t rare_id)
{
    // Without an attribute the rarity no longer counts: the ground is -1_1 for any rare_id.
    return attr_id == 0 ? Thumbnail::groundPath(-1, 1) : Thumbnail::groundPath(attr_id, rare_id);
}
std::string getThumFramePath(int32_t rare_id)
{
    return Thumbnail::framePath(rare_id);
}
std::string getThumTribePath(int32_t tribe_id, int32_t rare_id)
{
    return markPath("Tribe", tribe_id, rare_id);
}
std::string getThumAttrPath(int32_t attr_id, int32_t rare_id)
{
    return markPath("Attr", attr_id, rare_id);
}

RefPtr<Sprite> makeThum(const CharaThum& chara, bool isLocked, bool glows)
{
    // An empty place gets no level, lock or glow, whatever was asked for.
    if (!chara.chara_id) return Sprite::create(Thumbnail::None);
    auto thumbnail = makePicture(chara);
    if (chara.lv > 0) addLevel(*thumbnail, chara.lv);
    if (isLocked)
        placeCorner(*thumbnail, Sprite::create("Chara/CharaLockThumbnailIcon.png"),
                    {-2, thumbnail->height() / 2});
    if (glows) Thumbnail::addGlow(*thumbnail);
    return thumbnail;
}

RefPtr<Node> makeThumStatus(const CharaThum& chara, int8_t viewType, int64_t value, bool isLocked, bool glows)
{
    return Thumbnail::onStrip(makeThum(chara, isLocked, glows), Thumbnail::statusStrip(viewType), value);
}

RefPtr<Node> makeThumNumber(const CharaThum& chara, int64_t number)
{
    constexpr const char* Strip = "All/Status/NoFrame.png";
    if (!chara.chara_id) return Thumbnail::onStrip(Sprite::create("All/Thum/Unknown.png"), Strip, number, 1);
    return Thumbnail::onStrip(makePicture(chara), Strip, number);
}

RefPtr<Sprite> makeThumSimpleRare(uint32_t chara_id, int32_t rare_id)
{
    // Tribe and attribute 0 leave out both marks and give the plain ground, so only the frame
    // tells the rarity.
    return makeThum({chara_id, 0, 0, rare_id});
}

RefPtr<Node> makeThumTarget(int number, uint8_t opacity)
{
    auto mark = Sprite::create(fill("All/Thum/Target/%d.png", number));
    // A mark 76 wide gets a veil of 70, so it stands out 3 on either side.
    auto veil = ColorLayer::create({0, 0, 0, opacity}, {mark->width() - 6, mark->height() - 6});
    placeMiddle(*veil, std::move(mark), veil->contentSize().middle() + Point{0, 1});
    return veil;
}

RefPtr<Sprite> makeLvLimitOverRest(int breaksMade)
{
    // If the limit can be broken 4 times and 1 break is made, the badge says 3.
    return makeBadge("All/Thum/LimitOver.png", define().DEF_CHARA_LV_LIMIT_NUM - breaksMade);
}
RefPtr<Sprite> makeArousalRest(int left)
{
    return makeBadge("All/Thum/ArousalRest.png", left);
}
RefPtr<Sprite> makeRareStr(int32_t rare_id)
{
    return Sprite::create(rare_id == define().DEF_RARE_UR ? "All/Rare/UR.png" : "All/Rare/SR.png");
}
bool existsButsUp(uint32_t chara_id)
{
    // The same path that makeBustUpChara loads, so this can be asked before making the sprite.
    return Files::exists(getBustUpFullPath(chara_id));
}

}  // namespace CharaLib
