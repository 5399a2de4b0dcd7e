/*
 * Draws a weapon on the ground of its attribute, with a mark for alchemy weapons and a glow on
 * request. The overload with a character decides about the glow itself, while makeThumStatus is
 * told and sets the result on a strip.
 */
#include "ui/thumbnails/WeaponThum.h"

#include "core/DefineLib.h"
#include "records/battle/SkillLib.h"
#include "ui/Place.h"
#include "ui/thumbnails/Thumbnail.h"

namespace WeaponLib {

RefPtr<Sprite> makeThum(const WeaponThum& weapon, bool glows)
{
    if (!weapon.weapon_id) return Sprite::create(Thumbnail::None);
    auto thumbnail = Thumbnail::make(Thumbnail::groundPath(weapon.attr_id, weapon.rare_id),
                                     getWeaponThumPath(weapon.weapon_id), weapon.rare_id);
    // The first test keeps weapons with flag 0 from ever getting the mark.
    if (weapon.special_flg && weapon.special_flg == define().DEF_WEAPON_SPECIAL_FLG_ALCHEMY) {
        auto mark = Sprite::create("All/Thum/Icon/1.png");
        float x = thumbnail->width() - mark->width();
        placeCorner(*thumbnail, std::move(mark), {x, 0});
    }
    if (glows) Thumbnail::addGlow(*thumbnail);
    return thumbnail;
}

RefPtr<Sprite> makeThum(const _WeaponData& weapon, const _CharaData& chara)
{
    // The bool picks the overload above, and the conversion to WeaponThum brings special_flg
    // along.
    return makeThum(weapon, SkillLib::isWeaponEclsSkill(weapon, chara));
}

RefPtr<Node> makeThumStatus(const WeaponThum& weapon, int8_t viewType, int64_t value, bool glows)
{
    return Thumbnail::onStrip(makeThum(weapon, glows), Thumbnail::statusStrip(viewType), value);
}

}  // namespace WeaponLib
