/*
 * Finds the picture or the text for a reward by comparing its kind with the constants in define().
 * Characters, weapons, materials and items are looked up by pri_id in their own libraries, while
 * the four currencies have fixed pictures and need no number. An unknown kind falls through the
 * comparisons and comes out as nullptr or an empty string, which callers must be ready for.
 */
#include "ui/thumbnails/RewardThum.h"

#include "core/DefineLib.h"
#include "core/UserLib.h"
#include "ui/NumberLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/CharaThum.h"
#include "ui/thumbnails/ItemThum.h"
#include "ui/thumbnails/MaterialThum.h"
#include "ui/thumbnails/WeaponThum.h"

namespace RewardLib {

namespace {

// Only characters use tribe_id and lv; an item is found by pri_id alone.
RefPtr<Sprite> makeThum(int8_t kind, uint32_t pri_id, int32_t tribe_id, int32_t attr_id, int32_t rare_id,
                        int32_t lv)
{
    const _Define& constants = define();
    if (kind == constants.DEF_REWARD_KIND_CHARA)
        return CharaLib::makeThum({pri_id, tribe_id, attr_id, rare_id, lv});
    // These three numbers leave special_flg at 0, so a weapon made here has no alchemy mark.
    if (kind == constants.DEF_REWARD_KIND_WEAPON) return WeaponLib::makeThum({pri_id, attr_id, rare_id});
    if (kind == constants.DEF_REWARD_KIND_MATERIAL) return MaterialLib::makeThum(int32_t(pri_id), rare_id);
    if (kind == constants.DEF_REWARD_KIND_ITEM) return ItemLib::makeThum(pri_id);
    // Comes last, as an empty path here means that the kind is neither a thing nor a currency.
    std::string currency = currencyThumPath(kind);
    return currency.empty() ? nullptr : Sprite::create(currency);
}

}  // namespace

std::string currencyThumPath(int8_t kind)
{
    const _Define& constants = define();
    if (kind == constants.DEF_REWARD_KIND_GOLD) return UserLib::ThumPathGold;
    if (kind == constants.DEF_REWARD_KIND_LOMIX) return UserLib::ThumPathLomix;
    if (kind == constants.DEF_REWARD_KIND_GLORY) return UserLib::ThumPathGlory;
    if (kind == constants.DEF_REWARD_KIND_FATE) return UserLib::ThumPathFate;
    return "";
}

std::string thumPath(int8_t kind, uint32_t pri_id)
{
    const _Define& constants = define();
    if (kind == constants.DEF_REWARD_KIND_CHARA) return CharaLib::getThumFullPath(pri_id);
    if (kind == constants.DEF_REWARD_KIND_WEAPON) return WeaponLib::getWeaponThumPath(pri_id);
    if (kind == constants.DEF_REWARD_KIND_MATERIAL) return MaterialLib::getThumPath(int32_t(pri_id));
    if (kind == constants.DEF_REWARD_KIND_ITEM) return ItemLib::getThumPath(pri_id);
    return currencyThumPath(kind);
}

RefPtr<Sprite> makeRewardThum(int8_t kind, uint32_t pri_id, int32_t tribe_id, int32_t attr_id,
                              int32_t rare_id, int32_t lv, int64_t count)
{
    auto thumbnail = makeThum(kind, pri_id, tribe_id, attr_id, rare_id, lv);
    // The null test comes first because an unknown kind has no sprite to put the number on. The
    // number's middle lies at {30, 10} whatever the thumbnail's size.
    if (thumbnail && count) placeMiddle(*thumbnail, NumberLib::makeThumCrossNum(count), {30, 10});
    return thumbnail;
}

// Gold and DEF_REWARD_KIND_LOMIX put the number first, as in 500ゴールド; the others put it last, so 3
// of a thing named Sword give Sword×3. The name is used for things only, not for currencies.
std::string makeRewardName(int8_t kind, int64_t count, const std::string& name)
{
    const _Define& constants = define();
    std::string number = std::to_string(count);
    if (kind == constants.DEF_REWARD_KIND_GOLD) return number + "ゴールド";
    if (kind == constants.DEF_REWARD_KIND_LOMIX) return number + constants.DEF_NAME_POINT_LOMIX;
    if (kind == constants.DEF_REWARD_KIND_GLORY) return constants.DEF_NAME_POINT_GLORY + "×" + number;
    if (kind == constants.DEF_REWARD_KIND_FATE) return constants.DEF_NAME_POINT_FATE + "×" + number;
    for (int8_t thing : {constants.DEF_REWARD_KIND_CHARA, constants.DEF_REWARD_KIND_WEAPON,
                         constants.DEF_REWARD_KIND_MATERIAL, constants.DEF_REWARD_KIND_ITEM})
        if (kind == thing) return name + "×" + number;
    return "";
}

}  // namespace RewardLib
