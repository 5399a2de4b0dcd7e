/*
 * Works out the gold and the fate points that a sold character brings.
 */
#include "records/things/SaleLib.h"

int32_t SaleLib::getSaleGold(float sale, int lv)
{
    // Each level above 1 adds half of sale: 25 at level 2 makes 37.5, which is cut to 37.
    float step = float(lv - 1) * (sale * 0.5f);
    return static_cast<int32_t>(sale + step);
}

int SaleLib::getSaleFate(int8_t rare_id, int8_t tribe_id, const _Define& constants)
{
    // Tested first, so this tribe brings nothing at whatever rarity.
    if (tribe_id == constants.DEF_CHARA_TRIBE_BEAR) return 0;
    if (rare_id == constants.DEF_RARE_R) return constants.DEF_FATE_SALE_RARE_R;
    if (rare_id == constants.DEF_RARE_SR) return constants.DEF_FATE_SALE_RARE_SR;
    if (rare_id == constants.DEF_RARE_UR) return constants.DEF_FATE_SALE_RARE_UR;
    return 0;
}
