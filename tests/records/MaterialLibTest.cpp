/*
 * Checks how materials are sorted, filtered and totalled, once as counts per material and once as
 * single stacks. Both lists hold the ids 2, 1, 3 in this order, so an untouched list reads "213".
 */
#include "records/things/MaterialLib.h"

#include <gtest/gtest.h>

namespace {

template <class Material>
std::string ids(const std::vector<Material>& materials)
{
    // The ids are joined without a separator, so they must have one digit each.
    std::string text;
    for (const Material& material : materials) text += std::to_string(material.material_id);
    return text;
}

}  // namespace

TEST(MaterialLib, ListsShowAndSortByTheChosenKind)
{
    std::vector<_MaterialNum> nums = {{2, 5, 1, 0}, {1, 0, 2, 0}, {3, 9, 2, 0}};
    std::vector<_MaterialData> stacks = {{0, 2, "", 1, 5, 0}, {0, 1, "", 2, 0, 0}, {0, 3, "", 2, 9, 0}};
    struct {
        int8_t kind;
        const char *nums, *stacks;
    } cases[] = {{0, "213", "213"}, {1, "123", "213"}, {2, "321", "213"}, {3, "132", "132"},
                 {4, "213", "213"}, {5, "321", "321"}, {6, "123", "123"}, {7, "213", "213"}};
    for (const auto& one : cases) {
        EXPECT_EQ(ids(MaterialLib::sortMaterialNum(nums, one.kind)), one.nums) << int(one.kind);
        EXPECT_EQ(ids(MaterialLib::sortMaterialData(stacks, one.kind)), one.stacks) << int(one.kind);
    }
    // Material 1 has a count of 0 and is left out even without a filter, whereas the stacks still
    // show it.
    EXPECT_EQ(ids(MaterialLib::whereMaterialNum(nums, 0, 0)), "23");
    EXPECT_EQ(ids(MaterialLib::whereMaterialNum(nums, 1, 2)), "3");
    EXPECT_EQ(ids(MaterialLib::whereMaterialData(stacks, 0, 0)), "213");
    EXPECT_EQ(ids(MaterialLib::whereMaterialData(stacks, 1, 2)), "3");
}

TEST(MaterialLib, TheTotalPassesEveryWidth)
{
    // Each count fits a signed 32-bit number, but their sum does not.
    EXPECT_EQ(MaterialLib::getTotalNum({{1, 2'000'000'000, 0, 0}, {2, 2'000'000'000, 0, 0}}), 4'000'000'000);
}
