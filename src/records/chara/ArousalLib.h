#pragma once

#include "core/DefineLib.h"
#include "records/chara/CharaLib.h"

// What awakening a character of a rarity costs, by the ability to be released.
struct _ArousalData {
    int32_t rare_id = 0;
    // Gold.
    int32_t first = 0;
    int32_t second = 0;
    int32_t third = 0;
    // Points that make it certain.
    std::array<int32_t, 3> point{};
};

template <>
inline constexpr auto fieldsOf<_ArousalData> = fields(FIELDS(_ArousalData, rare_id, first, second, third,
                                                             point));

// The points that a material of a rarity gives.
struct _ArousalMaterialData {
    int32_t rare_id = 0;
    int32_t point = 0;
};

template <>
inline constexpr auto fieldsOf<_ArousalMaterialData> = fields(FIELDS(_ArousalMaterialData, rare_id, point));

// Characters are consumed to release a hidden ability of another. Whether it works is the server's luck; the
// tables have a row for each rarity, from 1 on.
namespace ArousalLib {

bool writeData(const Dictionary& costs);
std::vector<_ArousalData> readData();
bool writeMaterialData(const Dictionary& points);
std::vector<_ArousalMaterialData> readMaterialData();

// The base chosen last, 0 for none.
bool writeBaseCharaUid(uint32_t u_id);
uint32_t readBaseCharaUid();

// Both are 0 for a base with nothing left to release.
int32_t getPrice(const std::vector<_ArousalData>& costs, const _CharaData& base);
int32_t getNeedPoint(const std::vector<_ArousalData>& costs, const _CharaData& base);
int32_t getMaterialPoint(const std::vector<_ArousalMaterialData>& points, const _CharaData& base,
                         const _CharaData& material, const _Define& constants = define());
int getSuccessPer(int64_t need, int64_t have);

// Whether the character has the level to be awakened now.
bool arousalReleaseCheck(const _CharaData& chara);

}  // namespace ArousalLib
