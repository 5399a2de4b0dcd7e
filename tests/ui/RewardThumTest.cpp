/*
 * Checks which pictures and names the libraries choose for things and rewards. The fixture's
 * `pictures` flattens a built node into one string, so a single comparison covers background,
 * picture, frame and badges together with their order. The definitions that the fixture's
 * constructor sets give the kinds and paths their meaning here. Skill texts are also compared by
 * width, and chests as plain numbers.
 */
#include "ui/thumbnails/RewardThum.h"

#include "records/things/TreasureLib.h"
#include "tests/ui/ThumTest.h"
#include "ui/thumbnails/MaterialThum.h"
#include "ui/thumbnails/WeaponThum.h"
#include "ui/WeaponSkillText.h"

class RewardThumTest : public ThumTest {};

TEST_F(RewardThumTest, WeaponsTellTheirAttributeRarityAndMaking)
{
    _WeaponData weapon;
    weapon.weapon_id = 3;
    weapon.attr_id = 2;
    weapon.rare_id = 2;
    // The background is named by attribute and a step of rarity: attribute 2 with rarity 2 gives
    // 2_1, and rarity 3 below gives 2_2. The frame takes the rarity itself.
    EXPECT_EQ(pictures(*WeaponLib::makeThum(weapon)), "BG/2_1 weapon/3_thum Frame/2");
    weapon.special_flg = 1;
    weapon.rare_id = 3;
    // Icon/1 follows `special_flg`, which matches the alchemy value that the fixture defines.
    EXPECT_EQ(pictures(*WeaponLib::makeThum(weapon, true)), "BG/2_2 Emit weapon/3_thum Frame/3 Icon/1");
    weapon.weapon_id = 0;
    EXPECT_EQ(pictures(*WeaponLib::makeThum(weapon, true)), "None");
    // One without a picture of its own.
    EXPECT_EQ(pictures(*WeaponLib::makeThum({999, 1, 1})), "BG/1_1 weapon/0_thum Frame/1");
}

TEST_F(RewardThumTest, AMaterialWithoutRarityIsNone)
{
    EXPECT_EQ(pictures(*MaterialLib::makeThum(4, 3)), "BG/-1_2 material/4 Frame/3");
    // Without an id the background still follows the rarity (3 gives step 2), while picture and
    // frame give way to None.
    EXPECT_EQ(pictures(*MaterialLib::makeThum(0, 3)), "BG/-1_2 None");
    EXPECT_EQ(pictures(*MaterialLib::makeThum(4, 0)), "BG/-1_1 None");
}

TEST_F(RewardThumTest, EveryKindHasItsPictureAndName)
{
    // The calls below pass id 2, tribe 4, attribute 1 and rarity 3. The first four kinds use the
    // id for their picture; the points have a fixed one.
    const struct {
        int8_t kind;
        const char* pictures;
        const char* name;
    } cases[] = {
        {1, "BG/1_2 chara/2_thum Frame/3 Tribe/4_1 Attr/1_1", "熊×3"},
        {2, "BG/1_2 weapon/2_thum Frame/3", "熊×3"},
        {3, "BG/-1_2 material/2 Frame/3", "熊×3"},
        {4, "item/2", "熊×3"},
        {5, "Status/GoldThum", "3ゴールド"},
        {6, "Status/LomixThum", "3鑽石"},
        {7, "Status/GloryThum", "榮耀點數×3"},
        {8, "Status/FateThum", "命運點數×3"},
    };
    for (auto& [kind, expected, name] : cases) {
        EXPECT_EQ(pictures(*RewardLib::makeRewardThum(kind, 2, 4, 1, 3)), expected);
        // The last argument is the amount, which adds a cross and a digit behind the same
        // pictures.
        EXPECT_EQ(pictures(*RewardLib::makeRewardThum(kind, 2, 4, 1, 3, 0, 3)),
                  expected + std::string(" Number/GenericCross Number/ThumNum"));
        EXPECT_EQ(RewardLib::makeRewardName(kind, 3, "熊"), name);
    }
    // Kind 9 isn't defined: the thumbnail is null and the name empty, so a caller has to test the
    // pointer before using it.
    EXPECT_FALSE(RewardLib::makeRewardThum(9, 2, 4, 1, 3, 0, 3));
    EXPECT_EQ(RewardLib::makeRewardName(9, 3, "熊"), "");
}

TEST_F(RewardThumTest, ASkillIsWrittenOnOneLineOrTwo)
{
    WeaponLib::SkillDetail detail{"發動率", "15", "%", "惡魔系", "30", "%", "的傷害"};
    auto one = WeaponLib::layoutWeaponSkillDetail(detail, WeaponLib::ShortSkill);
    auto two = WeaponLib::layoutWeaponSkillDetail(detail, WeaponLib::NormalSkill);
    EXPECT_EQ(pictures(*one), "發動率 15 % 惡魔系 30 %");
    EXPECT_EQ(pictures(*two), "發動率 15 % 惡魔系 30 % 的傷害");
    // The short form drops the last part and still is the wider one, because the normal form
    // breaks into two lines.
    EXPECT_GT(one->width(), two->width());
    EXPECT_EQ(WeaponLib::layoutWeaponSkillDetail(WeaponLib::SkillDetail(), WeaponLib::NormalSkill)->width(),
              0);
}

TEST_F(RewardThumTest, BetterRewardsComeInBetterChests)
{
    for (auto [rarity, chest] : {std::pair{-1, 0}, {0, 0}, {1, 1}, {2, 1}, {3, 2}, {4, 3}, {5, 3}})
        EXPECT_EQ(TreasureLib::getTreasureId(rarity), chest);
    // Rarity 3 belongs to chest 2, so the second count grows from 1 to 2. Rarity 0 has chest 0,
    // which isn't counted.
    EXPECT_EQ(TreasureLib::setTreasureCnt({1, 1, 1}, 3), (TreasureLib::Counts{1, 2, 1}));
    EXPECT_EQ(TreasureLib::setTreasureCnt({1, 1, 1}, 0), (TreasureLib::Counts{1, 1, 1}));
}
