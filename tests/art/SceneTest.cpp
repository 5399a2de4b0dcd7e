/*
 * Draws each kind of place on a canvas and checks that its right edge runs on into its left one,
 * and that its middle column is opaque from top to bottom.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "art/Looks.h"

namespace {

// How much a column of pixels differs from another.
int difference(const Canvas& canvas, int left, int right)
{
    int sum = 0;
    for (int y = 0; y < canvas.height(); ++y) {
        const Color a = canvas.at(left, y), b = canvas.at(right, y);
        sum += std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b);
    }
    return sum;
}

TEST(Scene, LeftAndRightSideJoinAndNothingIsLeftBlank)
{
    for (const char* place :
         {"bell",   "canyon", "castle", "cave",    "dawn",      "dimension", "farMill", "field",
          "forest", "night",  "sea",    "sewer",   "space",     "starTower", "sunset",  "swamp",
          "temple", "tower",  "town",   "volcano", "worldTree", "wreck"}) {
        Recipe recipe;
        recipe.words = {"scene", place};
        recipe.options["horizon"] = "0.36";
        Canvas canvas(320, 568);
        Looks::scene(canvas, recipe);
        const int last = canvas.width() - 1;
        int inside = 0;
        for (int x = 0; x < 12; ++x)
            inside += difference(canvas, x, x + 1) + difference(canvas, last - x - 1, last - x);
        // inside adds up 24 pairs of neighbouring columns, twelve at each edge. With a sum of
        // 24000 the average is 1000, and the seam may differ by less than 5000. The fixed 2000
        // leaves room where neighbours are almost equal and three times the average would be next
        // to nothing.
        EXPECT_LT(difference(canvas, last, 0), inside / 24 * 3 + 2000) << place;
        for (int y = 0; y < canvas.height(); ++y) ASSERT_EQ(canvas.at(160, y).a, 255) << place << " " << y;
    }
}

}  // namespace
