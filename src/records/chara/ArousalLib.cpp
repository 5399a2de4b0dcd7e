/*
 * Keeps the price and point tables of awakening and works out from them what the next release
 * costs and how likely it is. The tables are read sorted by rarity, which lets rowOf find a row by
 * its position. nextAbility picks the column, and getPrice and getNeedPoint combine the two. The
 * caller adds up getMaterialPoint over the chosen materials and passes the sum to getSuccessPer.
 */
#include "records/chara/ArousalLib.h"

#include <cmath>

#include "records/ChoiceFile.h"
#include "records/Sort.h"

namespace {

constexpr RecordFile costFile{"ArousalData.plist"};
constexpr RecordFile materialFile{"ArousalMaterialData.plist"};
constexpr ChoiceFile baseFile{"ArousalBaseUid.plist", "charaUid"};

template <class Row>
std::vector<Row> readRows(const RecordFile& file)
{
    // rowOf depends on this order, and on rarities that run from 1 without gaps or duplicates.
    return sorted(readKeys<Row>(file.read()), &Row::rare_id, Order::Ascending);
}

template <class Row>
Row rowOf(const std::vector<Row>& rows, int rare_id)
{
    // Rarity 3 takes rows[2]. A rarity outside the table gets a row of zeros, so its costs and
    // points are 0.
    return rare_id >= 1 && size_t(rare_id) <= rows.size() ? rows[rare_id - 1] : Row();
}

// The place of the ability that is released next; past the last when there is none.
size_t nextAbility(const _CharaData& base)
{
    const auto& ids = base.non_rel_ability_id;
    // With {0, 57, 91} the result is 1, with three zeros it is 3.
    return std::find_if(ids.begin(), ids.end(), [](uint32_t id) { return id != 0; }) - ids.begin();
}

}  // namespace

namespace ArousalLib {

bool writeData(const Dictionary& costs) { return costFile.write(costs); }
std::vector<_ArousalData> readData() { return readRows<_ArousalData>(costFile); }
bool writeMaterialData(const Dictionary& points) { return materialFile.write(points); }
std::vector<_ArousalMaterialData> readMaterialData() { return readRows<_ArousalMaterialData>(materialFile); }

bool writeBaseCharaUid(uint32_t u_id) { return baseFile.write(u_id); }
uint32_t readBaseCharaUid() { return baseFile.read(); }

int32_t getPrice(const std::vector<_ArousalData>& costs, const _CharaData& base)
{
    _ArousalData row = rowOf(costs, base.rare_id);
    // The fourth entry answers for place 3, when nothing is left to release.
    return std::array{row.first, row.second, row.third, 0}[nextAbility(base)];
}

int32_t getNeedPoint(const std::vector<_ArousalData>& costs, const _CharaData& base)
{
    size_t ability = nextAbility(base);
    return ability < 3 ? rowOf(costs, base.rare_id).point[ability] : 0;
}

int32_t getMaterialPoint(const std::vector<_ArousalMaterialData>& points, const _CharaData& base,
                         const _CharaData& material, const _Define& constants)
{
    int32_t point = rowOf(points, material.rare_id).point;
    // Two characters without an attribute both have -1 and so get the bonus too. The product is
    // cut to a whole number.
    return material.attr_id == base.attr_id
               ? static_cast<int32_t>(float(point) * constants.DEF_AROUSAL_SAME_BONUS)
               : point;
}

int getSuccessPer(int64_t need, int64_t have)
{
    // A base with nothing left to release needs 0 points, which must not become a divisor.
    if (need == 0 || have == 0) return 0;
    float rate = float(have) / float(need);
    // Rounding down keeps 199 of 200 points at 99, so that 100 is not shown too early.
    return rate >= 1.0f ? 100 : static_cast<int>(std::floor(rate * 100.0f));
}

bool arousalReleaseCheck(const _CharaData& chara)
{
    // Any hidden ability whose level is reached will do, not just the one that nextAbility finds.
    for (size_t ability = 0; ability < 3; ++ability)
        if (chara.non_rel_ability_id[ability] && chara.lv >= chara.arousal_lv[ability]) return true;
    return false;
}

}  // namespace ArousalLib
