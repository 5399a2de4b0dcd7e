/*
 * Stores the player's materials in two files, one with the stacks and one with the total of each
 * material. Both are read into vectors that the where and sort methods take by value, narrow or
 * reorder, and return, so the calls can be chained. A kind number chooses the filter or the order,
 * and from 3 on the sort kinds mean the same for both lists.
 */
#include "records/things/MaterialLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile stackFile{"MyMaterialData.plist"};
constexpr RecordFile numFile{"MyMaterialNumData.plist"};

// Both records have these two members, so one table serves them.
template <class Material>
constexpr SortKey<Material> sortKeys[] = {sortKey<&Material::rare_id>, sortKey<&Material::num>};

// Kind 1 shows one rarity.
template <class Material>
auto isOther(int32_t rare_id)
{
    return [rare_id](const Material& material) { return material.num <= 0 || material.rare_id != rare_id; };
}

}  // namespace

namespace MaterialLib {

bool writeData(const Dictionary& materials) { return stackFile.write(materials); }
std::vector<_MaterialData> readAllData() { return readKeys<_MaterialData>(stackFile.read()); }
bool writeMaterialNum(const Dictionary& materials) { return numFile.write(materials); }
std::vector<_MaterialNum> readAllMaterialNum()
{
    return sortMaterialNum(readKeys<_MaterialNum>(numFile.read()), 1);
}

int64_t getTotalNum(const std::vector<_MaterialNum>& materials)
{
    // 64 bits wide, since several 32-bit counts added up can pass the range of one.
    int64_t total = 0;
    for (const _MaterialNum& material : materials) total += material.num;
    return total;
}

std::vector<_MaterialNum> whereMaterialNum(std::vector<_MaterialNum> materials, int8_t kind, int32_t value)
{
    // Kind 1 takes value as the rarity. The other kinds ignore value and drop the counts of 0.
    if (kind == 1)
        std::erase_if(materials, isOther<_MaterialNum>(value));
    else
        std::erase_if(materials, [](const _MaterialNum& material) { return material.num == 0; });
    return materials;
}

std::vector<_MaterialData> whereMaterialData(std::vector<_MaterialData> materials, int8_t kind, int32_t value)
{
    // Other kinds return the list as it came, with value unused.
    if (kind == 1) std::erase_if(materials, isOther<_MaterialData>(value));
    return materials;
}

std::vector<_MaterialNum> sortMaterialNum(std::vector<_MaterialNum> materials, int8_t kind)
{
    if (kind == 1) return sorted(std::move(materials), &_MaterialNum::material_id, Order::Ascending);
    if (kind == 2) return sorted(std::move(materials), &_MaterialNum::material_id, Order::Descending);
    // Kinds 1 and 2 are used up by the order of the ids, so kind 3 reaches the shared keys as 1.
    return sortedByType(std::move(materials), sortKeys<_MaterialNum>, kind - 2);
}

std::vector<_MaterialData> sortMaterialData(std::vector<_MaterialData> materials, int8_t kind)
{
    // The shift by 2 keeps the kind numbers in step with sortMaterialNum, though no order by id
    // exists here.
    return sortedByType(std::move(materials), sortKeys<_MaterialData>, kind - 2);
}

std::string getThumPath(int32_t material_id)
{
    return assetPath(define().DEF_IMG_MATERIAL_PATH, material_id);
}

}  // namespace MaterialLib
