#pragma once

#include <optional>
#include <vector>

// Finds room on a square page for small pictures of any size, until it is full.
class PageSpace {
public:
    struct Place {
        int x;
        int y;
    };

    explicit PageSpace(int side) : m_side(side), m_filled(side / Strip) {}
    // The upper-left corner of the room there is, or none.
    std::optional<Place> take(int columns, int rows);

private:
    // So many columns are filled to the same height.
    static constexpr int Strip = 8;

    int m_side;
    std::vector<int> m_filled;
};
