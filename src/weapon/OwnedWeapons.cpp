/*
 * Gives the screens that list weapons a common way to collect and count them, mark the carried
 * ones and open their details.
 */
#include "weapon/OwnedWeapons.h"

#include "core/Routes.h"
#include "core/UserLib.h"
#include "records/chara/DetailLib.h"
#include "ui/NumberLib.h"
#include "ui/thumbnails/WeaponThum.h"

std::vector<_WeaponData> OwnedWeapons::collect(DrumrollLib::Filter where, int8_t sort)
{
    return WeaponLib::sortWeaponData(
        WeaponLib::whereWeaponData(WeaponLib::readAllData(), where.kind, where.value), sort);
}

RefPtr<Scene> OwnedWeapons::details(size_t index, const std::vector<_WeaponData>& weapons)
{
    // The detail screen wants pairs, so the weapons are joined with their carriers from all
    // characters. The index counts within the weapons as passed.
    return routes().weaponDetail(index, DetailLib::withCarriers(weapons, CharaLib::readData()), false);
}

RefPtr<Node> OwnedWeapons::makeThumbnail(const _WeaponData& weapon, int8_t view)
{
    return WeaponLib::makeThumStatus(weapon, view, WeaponLib::getViewStatusNum(view, weapon, false));
}

Standing OwnedWeapons::standing(const _WeaponData& weapon)
{
    // A chara_uid of 0 means that nobody carries the weapon, and it gets no label.
    if (!weapon.chara_uid) return {};
    return {{ThumLabelLib::Label::Equip}};
}

RefPtr<Node> OwnedWeapons::makeBox(const std::vector<_WeaponData>& weapons)
{
    // A weapon takes one place, so the length of the list is the number to show.
    return NumberLib::makeBlackBox(NumberLib::WeaponBox, static_cast<int64_t>(weapons.size()),
                                   UserLib::readStatusData().weapon_max);
}
