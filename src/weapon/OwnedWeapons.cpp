#include "weapon/OwnedWeapons.h"

#include "core/Routes.h"
#include "records/DetailLib.h"

std::vector<_WeaponData> OwnedWeapons::collect(DrumrollLib::Filter where, int8_t sort)
{
    return WeaponLib::sortWeaponData(
        WeaponLib::whereWeaponData(WeaponLib::readAllData(), where.kind, where.value), sort);
}

RefPtr<Scene> OwnedWeapons::details(size_t index, const std::vector<_WeaponData>& weapons)
{
    return routes().weaponDetail(index, DetailLib::withCarriers(weapons, CharaLib::readData()), false);
}

Standing OwnedWeapons::standing(const _WeaponData& weapon)
{
    if (!weapon.chara_uid) return {};
    return {{ThumLabelLib::Label::Equip}};
}
