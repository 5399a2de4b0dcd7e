/*
 * Checks that the largest amount of gold fits where it is written, on a forge button and in a
 * narrow sale window. Both hold a panel of the same make, so one loop measures the two.
 */
#include "ui/lists/SalePanel.h"

#include "tests/ui/ThumTest.h"
#include "weapon/ForgePanel.h"

class SalePanelTest : public ThumTest {};

// Each line is a label, an icon and a number.
TEST_F(SalePanelTest, AllTheGoldThatAPlayerCanHoldStandsBesideItsIcon)
{
    constexpr int64_t Most = 999999999;
    const char* gold = "All/Icon/Gold.png";
    const auto button = makeForgeButton("Weapon/Alchemy", {gold, 5000, Most}, true, nullptr);
    const auto window = SaleLib::makeWindow(SaleLib::NarrowWindow, SaleLib::amountsOf(gold, Most, Most));
    for (const Node* panel : {button->children()[0].get(), window.get()}) {
        const auto& parts = panel->children();
        // Two lines of three parts. The indexes below rely on it, so a different count has to end
        // the test here.
        ASSERT_EQ(parts.size(), 6u);
        // The numbers are parts 2 and 5, each with its icon just before it.
        for (const size_t number : {2u, 5u}) {
            const Rect icon = parts[number - 1]->boundingBox(), digits = parts[number]->boundingBox();
            EXPECT_GE(digits.x, icon.x + icon.width);
            EXPECT_LE(digits.x + digits.width, panel->width());
        }
    }
}
