/*
 * Gives the screens that list materials a common way to collect, draw and count them.
 */
#include "weapon/OwnedMaterials.h"

#include "core/UserLib.h"
#include "ui/NumberLib.h"
#include "ui/thumbnails/MaterialThum.h"

std::vector<_MaterialNum> OwnedMaterials::collect(DrumrollLib::Filter where, int8_t sort)
{
    // Filters first, so that sorting has to deal with the remaining materials alone.
    return MaterialLib::sortMaterialNum(
        MaterialLib::whereMaterialNum(MaterialLib::readAllMaterialNum(), where.kind, where.value), sort);
}

RefPtr<Node> OwnedMaterials::makeThumbnail(const _MaterialNum& material)
{
    return MaterialLib::makeThumStatus(material.material_id, material.rare_id, material.num);
}

RefPtr<Node> OwnedMaterials::makeBox(const std::vector<_MaterialNum>& materials)
{
    // Counts pieces and not kinds: three materials with 10, 5 and 1 pieces make 16 against
    // material_max.
    return NumberLib::makeBlackBox(NumberLib::MaterialBox, MaterialLib::getTotalNum(materials),
                                   UserLib::readStatusData().material_max);
}
