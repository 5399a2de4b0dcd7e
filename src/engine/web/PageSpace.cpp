/*
 * Keeps one filled height for each strip of 8 columns and puts a picture where it can lie highest,
 * leftmost if equal. One 20 wide takes 3 strips, and unused room above it is lost.
 */
#include "engine/web/PageSpace.h"

#include <algorithm>

std::optional<PageSpace::Place> PageSpace::take(int columns, int rows)
{
    int strips = (columns + Strip - 1) / Strip;
    Place highest{0, m_side};
    for (int first = 0; first + strips <= int(m_filled.size()); ++first) {
        int y = *std::max_element(m_filled.begin() + first, m_filled.begin() + first + strips);
        if (y < highest.y) highest = {first * Strip, y};
    }
    if (highest.y + rows > m_side) return {};
    std::fill_n(m_filled.begin() + highest.x / Strip, strips, highest.y + rows);
    return highest;
}
