#pragma once

#include <algorithm>
#include <cstdint>

// How many draws are offered together for points, and what they cost.
struct DrawOffer {
    int64_t num = 0;
    int64_t price = 0;

    // How many the points pay for. Of what has no price that is none.
    static int64_t affordable(int64_t points, int64_t price) { return price > 0 ? points / price : 0; }

    // As many as the points pay for, up to the limit. One is offered also to a player who cannot pay it.
    static DrawOffer of(int64_t points, int64_t price, int64_t limit)
    {
        int64_t num = affordable(points, price);
        num = num > limit ? limit : std::max<int64_t>(1, num);
        return {num, price * num};
    }
};
