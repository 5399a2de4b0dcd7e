#pragma once

#include "records/RecordFile.h"

// One owned stack of a material. Alchemy chooses stacks.
struct _MaterialData {
    int32_t u_id = 0;
    int32_t material_id = 0;
    std::string name;
    int32_t rare_id = 0;
    int32_t num = 0;
    // Gold for an alchemy with this stack as its main material.
    int32_t alchemy = 0;
};

template <>
inline constexpr auto fieldsOf<_MaterialData> = fields(FIELDS(_MaterialData, u_id, material_id, name, rare_id,
                                                              num, alchemy));

// How much the player holds of a material in all. Lists, sale and creation count with it.
struct _MaterialNum {
    int32_t material_id = 0;
    int32_t num = 0;
    int32_t rare_id = 0;
    int32_t sale = 0;
};

template <>
inline constexpr auto fieldsOf<_MaterialNum> = fields(FIELDS(_MaterialNum, material_id, num, rare_id, sale));

namespace MaterialLib {

bool writeData(const Dictionary& materials);
std::vector<_MaterialData> readAllData();
bool writeMaterialNum(const Dictionary& materials);
// By material.
std::vector<_MaterialNum> readAllMaterialNum();

int64_t getTotalNum(const std::vector<_MaterialNum>& materials);

// The player's choices of a drum picker. Of kinds that the player has run out of none is shown.
std::vector<_MaterialNum> whereMaterialNum(std::vector<_MaterialNum> materials, int8_t kind, int32_t value);
std::vector<_MaterialData> whereMaterialData(std::vector<_MaterialData> materials, int8_t kind,
                                             int32_t value);
std::vector<_MaterialNum> sortMaterialNum(std::vector<_MaterialNum> materials, int8_t kind);
std::vector<_MaterialData> sortMaterialData(std::vector<_MaterialData> materials, int8_t kind);

std::string getThumPath(int32_t material_id);

}  // namespace MaterialLib
