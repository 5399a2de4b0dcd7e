/*
 * Dresses one shared chest animation for a given reward by replacing its pictures. contentsOf
 * chooses the paths by the kind of reward, and create puts them into the named places, then adds
 * the frame, the mark for new things and the chest. An empty path leaves the picture of the
 * animation as it is.
 */
#include "ui/results/TreasureAnimLib.h"

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "records/things/ItemLib.h"
#include "records/things/MaterialLib.h"
#include "records/things/TreasureLib.h"
#include "records/things/WeaponLib.h"
#include "ui/animations/MotionAnim.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/Thumbnail.h"

namespace {

// What fills the places of a thumbnail within the animation. Nothing changes where a path is empty.
struct Contents {
    std::string ground, picture, tribe, attribute;
};

Contents contentsOf(const RewardData& reward)
{
    const _Define& constants = define();
    // Bound by position, so the names must follow the order of the fields in RewardData.
    auto& [kind, pri_id, num, attr_id, tribe_id, rare_id] = reward;
    if (kind == constants.DEF_REWARD_KIND_CHARA)
        return {CharaLib::getThumBgPath(attr_id, rare_id), CharaLib::getThumFullPath(pri_id),
                CharaLib::getThumTribePath(tribe_id, rare_id), CharaLib::getThumAttrPath(attr_id, rare_id)};
    if (kind == constants.DEF_REWARD_KIND_WEAPON)
        return {Thumbnail::groundPath(attr_id, rare_id), WeaponLib::getWeaponThumPath(pri_id), "",
                CharaLib::getThumAttrPath(attr_id, rare_id)};
    // Materials pass -1 where the others give their attribute.
    if (kind == constants.DEF_REWARD_KIND_MATERIAL)
        return {Thumbnail::groundPath(-1, rare_id), MaterialLib::getThumPath(int32_t(pri_id)), "", ""};
    // Every other kind is treated as an item, whose single picture takes the place of the ground.
    return {ItemLib::getThumPath(pri_id), "", "", ""};
}

}  // namespace

RefPtr<Animation> TreasureAnimLib::create(const RewardData& reward, bool isNew, int tag,
                                          AnimationListener* listener)
{
    auto animation = MotionLib::makeAnim(MotionLib::Motion::Reward, tag, listener);

    auto put = [&](const std::string& place, const std::string& picture) {
        if (!picture.empty()) animation->replacePicture("Reward_" + place + ".png", picture);
    };
    bool isItem = reward.kind == define().DEF_REWARD_KIND_ITEM;
    Contents contents = contentsOf(reward);
    put("114x118", contents.ground);
    put("114x118_2", contents.picture);
    put("31x31", contents.tribe);
    put("31x31_2", contents.attribute);
    // Items get neither a frame nor the mark for new things, even when isNew is set.
    if (!isItem) put("114x118_3", Thumbnail::framePath(reward.rare_id));
    if (!isItem && isNew) put("76x57", "All/Reward/New.png");
    // Items use the chest of DEF_RARE_UR and all else that of its own rarity. One number names
    // both the closed and the open picture, so the two match.
    int chest = TreasureLib::getTreasureId(isItem ? define().DEF_RARE_UR : reward.rare_id);
    put("121x99", fill("All/Reward/Treasure/Close%d.png", chest));
    put("121x99_2", fill("All/Reward/Treasure/Open%d.png", chest));
    return animation;
}
