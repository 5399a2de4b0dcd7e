/*
 * Reduces the pictures of materials 1 to 47 to masks of their opaque pixels and compares each
 * pair, so that no two can share nearly the same silhouette.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/data/Files.h"
#include "engine/drawing/Pixels.h"

namespace {

// Where a material's picture covers its ground.
std::vector<bool> outlineOf(int material)
{
    const auto bytes = Files::read(TESMIR_ASSETS "/Server/img/material/" + std::to_string(material) + ".png");
    std::vector<bool> outline;
    for (uint32_t pixel : Pixels::decode(bytes.value_or("")).argb) outline.push_back(pixel >> 24 > 127);
    return outline;
}

}  // namespace

// Lists show no names.
TEST(Material, OutlinesAloneTellThemApart)
{
    std::map<int, std::vector<bool>> outlines;
    for (int material = 1; material <= 47; ++material) outlines[material] = outlineOf(material);
    for (const auto& [one, outline] : outlines) {
        ASSERT_FALSE(outline.empty()) << one;
        for (int other = 1; other < one; ++other) {
            int shared = 0, covered = 0;
            for (size_t i = 0; i < outline.size(); ++i) {
                shared += outline[i] && outlines[other][i];
                covered += outline[i] || outlines[other][i];
            }
            // One index walks both masks, so the pictures need equal numbers of pixels. The
            // division drops fractions: of 1000 pixels covered by either, 899 shared ones pass and
            // 900 fail.
            EXPECT_LT(shared, covered * 9 / 10) << one << " looks like " << other;
        }
    }
}
