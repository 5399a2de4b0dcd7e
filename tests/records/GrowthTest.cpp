/*
 * Checks the arithmetic of strengthening, awakening and selling characters, mostly as tables of
 * inputs with the number expected. Many rows sit where a fraction is cut off or single precision
 * falls just below a whole number, so rewriting a formula in another order or type can change a
 * result. Constants are defined before the call that reads them, and a Phone is set up where
 * something is stored.
 */
#include <gtest/gtest.h>

#include "core/Phone.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/Experience.h"
#include "records/chara/PowerupLib.h"
#include "records/things/SaleLib.h"

TEST(PowerupLib, TheCampaignHalvesThePrice)
{
    // Price, level and number of materials are multiplied, 100 × 10 × 3 being 3000. The campaign
    // halves the product at the end and cuts the fraction off: 3 × 5 × 3 is 45 and gives 22.
    for (auto [flg, price, lv, materials, gold] :
         {std::tuple{0, 100, 10, 3, 3000}, {1, 100, 10, 3, 1500}, {1, 3, 5, 3, 22}, {0, 100, 10, 0, 0}})
        EXPECT_EQ(PowerupLib::getPrice({int8_t(flg), price}, lv, materials), gold);
}

TEST(PowerupLib, AMaterialOfTheSameKindGivesMore)
{
    // 300 × 1.3 × 1.1 is 429 when it is not the factors that are multiplied first.
    struct {
        // The material's experience times the base factor, plus add_exp, is 100 × 0.5 + 10 = 60. A
        // shared attribute makes it 90, a shared tribe 72, both 108. With 101 the sum is 60.5 and
        // gives 60.
        uint32_t exp;
        int32_t add_exp;
        float base, attr, tribe;
        int8_t attr_id, tribe_id;
        int32_t gives;
    } cases[] = {{100, 10, 0.5f, 1.5f, 1.2f, 1, 1, 108}, {300, 0, 1.0f, 1.3f, 1.1f, 1, 1, 428},
                 {100, 10, 0.5f, 1.5f, 1.2f, 1, 2, 90},  {100, 10, 0.5f, 1.5f, 1.2f, 2, 1, 72},
                 {101, 10, 0.5f, 1.5f, 1.2f, 2, 2, 60},  {0, 0, 1.0f, 1.0f, 1.0f, 1, 1, 0}};
    _CharaData base;
    base.attr_id = base.tribe_id = 1;
    for (const auto& one : cases) {
        _CharaData material;
        material.exp = one.exp;
        material.add_exp = one.add_exp;
        material.attr_id = one.attr_id;
        material.tribe_id = one.tribe_id;
        EXPECT_EQ(PowerupLib::getExp(base, material, {0, 0, 0, one.base, one.attr, one.tribe}), one.gives);
    }
}

TEST(PowerupLib, ThePreviewStaysInTheLevel)
{
    // With 150 between 100 and 300 the bar stands at 50 of 200, so 25 percent, and a gain of 50
    // brings it to 50. A gain of 900 is cut to the 150 that are left. Where the level has no width
    // or no end, everything is 0 and nothing is divided.
    struct {
        int32_t prev_exp, next_exp;
        int64_t gain, shown;
        int percent, percentAfter;
    } cases[] = {{100, 300, 50, 50, 25, 50},
                 {100, 300, 150, 150, 25, 100},
                 {100, 300, 900, 150, 25, 100},
                 {100, 0, 50, 0, 0, 0},
                 {150, 150, 50, 0, 0, 0}};
    for (const auto& one : cases) {
        _CharaData base;
        base.exp = 150;
        base.prev_exp = one.prev_exp;
        base.next_exp = one.next_exp;
        PowerupLib::ExpPreview preview = PowerupLib::previewExp(base, one.gain);
        EXPECT_EQ(preview.gain, one.shown) << one.gain;
        EXPECT_EQ(preview.percent, one.percent) << one.gain;
        EXPECT_EQ(preview.percentAfter, one.percentAfter) << one.gain;
    }
}

TEST(PowerupLib, TheLastBaseIsRemembered)
{
    Phone phone;
    EXPECT_EQ(PowerupLib::readBaseCharaUid(), 0u);
    // The largest 32-bit id would not survive a detour through a signed int.
    EXPECT_TRUE(PowerupLib::writeBaseCharaUid(4294967295u));
    EXPECT_EQ(PowerupLib::readBaseCharaUid(), 4294967295u);
    // Awakening remembers a base of its own, which the write above must not touch.
    EXPECT_EQ(ArousalLib::readBaseCharaUid(), 0u);
}

TEST(Experience, ALevelPastTheTableEndsWithIt)
{
    // Level 1 takes the first entry. Levels from 3 on stay at the last, those below 1 give 0, and
    // so does an empty table.
    for (auto [lv, end] : {std::pair{-1, 0}, {0, 0}, {1, 30}, {2, 80}, {3, 80}, {255, 80}})
        EXPECT_EQ(Experience::levelEnd({30, 80}, lv), end) << lv;
    EXPECT_EQ(Experience::levelEnd({}, 5), 0);
}

TEST(ArousalLib, TheFirstHiddenAbilityHasItsPrice)
{
    Phone phone;
    auto row = [](int rare_id) {
        return Dictionary{{"rare_id", rare_id},
                          {"first", rare_id * 10},
                          {"second", rare_id * 10 + 1},
                          {"third", rare_id * 10 + 2},
                          {"point1", 1},
                          {"point2", 2},
                          {"point3", 3}};
    };
    ArousalLib::writeData({{"2", row(3)}, {"0", row(1)}, {"1", row(2)}});
    std::vector<_ArousalData> costs = ArousalLib::readData();
    // The first id that is not 0 decides the column: {0, 8, 9} at rarity 2 takes the second price,
    // 21, and point2. Without a hidden ability, or with a rarity that has no row, both results are
    // 0.
    struct {
        uint8_t rare_id;
        std::array<uint32_t, 3> hidden;
        int price, points;
    } cases[] = {{1, {7, 8, 9}, 10, 1}, {2, {0, 8, 9}, 21, 2}, {3, {0, 0, 9}, 32, 3},
                 {3, {0, 0, 0}, 0, 0},  {4, {7, 8, 9}, 0, 0},  {0, {7, 8, 9}, 0, 0}};
    for (const auto& one : cases) {
        _CharaData base;
        base.rare_id = one.rare_id;
        base.non_rel_ability_id = one.hidden;
        EXPECT_EQ(ArousalLib::getPrice(costs, base), one.price);
        EXPECT_EQ(ArousalLib::getNeedPoint(costs, base), one.points);
    }
}

TEST(ArousalLib, MaterialsOfTheBasesAttributeGiveMore)
{
    DefineLib::setData({{"DEF_AROUSAL_SAME_BONUS", "1.25"}});
    _CharaData base, same, other;
    base.attr_id = same.attr_id = 2;
    same.rare_id = other.rare_id = 1;
    // 3 × 1.25 is 3.75 and is cut to 3. Another attribute leaves the points as they are, and a
    // rarity without a row is worth 0.
    std::vector<_ArousalMaterialData> points = {{1, 3}};
    EXPECT_EQ(ArousalLib::getMaterialPoint(points, base, same), 3);
    points[0].point = 100;
    EXPECT_EQ(ArousalLib::getMaterialPoint(points, base, same), 125);
    EXPECT_EQ(ArousalLib::getMaterialPoint(points, base, other), 100);
    EXPECT_EQ(ArousalLib::getMaterialPoint({}, base, same), 0);
}

TEST(ArousalLib, SuccessIsReckonedInSinglePrecision)
{
    // 53 of 100 gives 52 because 0.53 is stored a little too low as a float and the product is cut
    // off. Nothing needed gives 0, and more than needed stays at 100.
    struct {
        int need, have, percent;
    } cases[] = {{0, 50, 0},      {300, 0, 0},     {300, 150, 50}, {300, 299, 99},
                 {300, 300, 100}, {300, 450, 100}, {100, 53, 52},  {100, 59, 58}};
    for (const auto& one : cases)
        EXPECT_EQ(ArousalLib::getSuccessPer(one.need, one.have), one.percent) << one.need << " " << one.have;
}

TEST(ArousalLib, ACharacterNeedsTheLevelOfAHiddenAbility)
{
    _CharaData chara;
    // The second place has the level 0 but no ability. It must not count, or the character would
    // already be ready at 39.
    chara.arousal_lv = {40, 0, 200};
    chara.non_rel_ability_id = {7, 0, 7};
    for (auto [lv, ready] : {std::pair{39, false}, {40, true}, {200, true}}) {
        chara.lv = lv;
        EXPECT_EQ(ArousalLib::arousalReleaseCheck(chara), ready) << lv;
    }
    // With the first ability released, the third one and its level 200 decide. The level is still
    // 200 from the last round.
    chara.non_rel_ability_id = {0, 0, 7};
    EXPECT_TRUE(ArousalLib::arousalReleaseCheck(chara));
    chara.lv = 199;
    EXPECT_FALSE(ArousalLib::arousalReleaseCheck(chara));
}

TEST(SaleLib, ALevelAddsHalfThePrice)
{
    // Each level above the first adds half the price: 100 at level 10 is 100 + 9 × 50 = 550, and
    // 82.5 is cut to 82. Level 0 takes half away. The last price does not fit a float and is
    // already rounded in the table.
    struct {
        float sale;
        int lv, gold;
    } cases[] = {{100, 1, 100},
                 {100, 10, 550},
                 {55, 2, 82},
                 {33, 4, 82},
                 {0, 0, 0},
                 {1000, 0, 500},
                 {16'777'217.0, 1, 16'777'216}};
    for (const auto& one : cases) EXPECT_EQ(SaleLib::getSaleGold(one.sale, one.lv), one.gold);
}

TEST(SaleLib, RareCharactersBringFateButNoBears)
{
    DefineLib::setData({{"DEF_CHARA_TRIBE_BEAR", 5},
                        {"DEF_RARE_N", 1},
                        {"DEF_RARE_R", 3},
                        {"DEF_RARE_SR", 4},
                        {"DEF_RARE_UR", 5},
                        {"DEF_FATE_SALE_RARE_R", 1},
                        {"DEF_FATE_SALE_RARE_SR", 10},
                        {"DEF_FATE_SALE_RARE_UR", 100}});
    // Rarities 1 and 6 have no fate value and give 0, and the bear tribe gives 0 even at rarity 5.
    for (auto [rare, tribe, fate] :
         {std::tuple{1, 1, 0}, {3, 1, 1}, {4, 1, 10}, {5, 1, 100}, {5, 5, 0}, {6, 1, 0}})
        EXPECT_EQ(SaleLib::getSaleFate(rare, tribe), fate);
}
