/*
 * Works out what several draws are and cost, giving way to the whole rest of a nearly empty box.
 */
#include "gacha/box/Box.h"

#include <algorithm>

#include "core/DefineLib.h"

DrawOffer Box::several() const
{
    const int64_t most = define().DEF_GACHA_EVENT_MAX,
                  count = std::min(std::max<int64_t>(2, DrawOffer::affordable(point, price)), most);
    return orRest({count, count * price});
}

DrawOffer Box::affordable() const
{
    return orRest(EventLib::getNumPrice(price, point));
}

DrawOffer Box::orRest(const DrawOffer& offer) const
{
    constexpr int32_t NearlyEmpty = 9;
    // With 4 left at a price of 200, either offer becomes 4 draws for 800.
    if (remaining_cnt < 1 || remaining_cnt > NearlyEmpty) return offer;
    return {remaining_cnt, int64_t{remaining_cnt} * price};
}
