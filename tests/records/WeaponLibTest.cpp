/*
 * Tests how weapons and recipes are read, sorted, filtered and described, and how the tables that
 * come with them are stored. The tests of records and lists work in memory on hand-made data.
 * Those of the picture map and of the decompose table create a Phone and check what a later,
 * emptier reply does to data already stored: it must not replace good data with nothing.
 */
#include "records/things/WeaponLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"
#include "engine/data/KeyValueStore.h"
#include "records/things/VTWeaponLib.h"

TEST(WeaponLib, NoWeaponIsTheEmptyRecord)
{
    // The id 0 stands for no weapon, so even an entry stored under that key must not be read.
    Dictionary weapons{{"0", Dictionary{{"u_id", 0}, {"name", "x"}}},
                       {"5", Dictionary{{"ecls_attr_id", 300}}}};
    EXPECT_EQ(WeaponLib::setData(weapons, 0).name, "");
    EXPECT_EQ(WeaponLib::setData(weapons, 0).ecls_attr_id, -1);
    // The attribute is kept in 8 bits: 300 - 256 = 44.
    EXPECT_EQ(WeaponLib::setData(weapons, 5).ecls_attr_id, 44);
    EXPECT_EQ(WeaponLib::dicSetData({}).text("ecls_attr_id"), "-1");

    // The detail reader takes the skill but leaves u_id and sale at 0 even when the reply holds
    // them, since what it shows need not be a weapon the player owns.
    _WeaponData shown = WeaponLib::setDetailData({{"u_id", 5}, {"sale", 5}, {"weapon_skill_id", 7}});
    EXPECT_EQ(shown.u_id, 0u);
    EXPECT_EQ(shown.sale, 0);
    EXPECT_EQ(WeaponLib::setData(WeaponLib::dicSetData(shown)).weapon_skill_id, 7);
}

TEST(WeaponLib, ListsShowAndSortByTheChosenKind)
{
    std::vector<_WeaponData> weapons(3);
    std::vector<_WeaponCreateData> recipes(3);
    // Only the middle entry has a positive at, so highest first reads 213 and lowest first reads
    // 132, with the tied ones in their old order. The negative values would come out on top if
    // they were compared as unsigned.
    for (int index = 0; index < 3; ++index) {
        weapons[index].u_id = recipes[index].weapon_id = index + 1;
        weapons[index].at = recipes[index].at = index == 1 ? 9 : -9;
        weapons[index].kind = recipes[index].kind = index;
        weapons[index].rare_id = recipes[index].rare_id = index;
        recipes[index].create_status = 1 + index % 2;
    }
    auto ids = [](const auto& records, auto id) {
        std::string text;
        for (const auto& record : records) text += std::to_string(record.*id);
        return text;
    };
    // The same number can mean different things for the two lists. With the value 1, kind 1
    // filters weapons but leaves the recipes whole, and kind 3 does the reverse. Kind 9 is unknown
    // to both and changes nothing.
    struct {
        int8_t kind;
        const char *weapons, *recipes, *shownWeapons, *shownRecipes;
    } cases[] = {{0, "123", "123", "123", "123"}, {1, "321", "123", "2", "123"},
                 {2, "123", "213", "2", "2"},     {3, "213", "213", "123", "2"},
                 {4, "132", "132", "123", "123"}, {7, "321", "321", "123", "123"},
                 {9, "123", "123", "123", "123"}};
    for (const auto& one : cases) {
        // An int8_t would be printed as a character.
        SCOPED_TRACE(int(one.kind));
        EXPECT_EQ(ids(WeaponLib::sortWeaponData(weapons, one.kind), &_WeaponData::u_id), one.weapons);
        EXPECT_EQ(ids(WeaponLib::sortWeaponCreateData(recipes, one.kind), &_WeaponCreateData::weapon_id),
                  one.recipes);
        EXPECT_EQ(ids(WeaponLib::whereWeaponData(weapons, one.kind, 1), &_WeaponData::u_id),
                  one.shownWeapons);
        EXPECT_EQ(ids(WeaponLib::whereWeaponCreateData(recipes, one.kind, 1), &_WeaponCreateData::weapon_id),
                  one.shownRecipes);
    }
}

TEST(WeaponLib, TheSkillTextIsCutAroundItsNumbers)
{
    _WeaponData weapon;
    // Each %d becomes a piece of its own, and so does the percent sign after it. Brackets and the
    // written-out line break only part the text and are dropped.
    weapon.battle_detail = "發動率[%d%%]\\n惡魔系(%d%%)的傷害";
    weapon.weapon_skill_rate = 155;
    weapon.weapon_skill_value = 30;
    weapon.weapon_id = 1;
    // Without a skill id there are no pieces, whatever the text says.
    EXPECT_EQ(WeaponLib::getWeaponSkillDetail(weapon), WeaponLib::SkillDetail());
    weapon.weapon_skill_id = 1;
    // The rate is given in tenths of a percent and cut: 155 gives 15. The value 30 is shown as it
    // is.
    EXPECT_EQ(WeaponLib::getWeaponSkillDetail(weapon),
              (WeaponLib::SkillDetail{"發動率", "15", "%", "惡魔系", "30", "%", "的傷害"}));

    // With bounds, the numbers come from them and not from the weapon: 50 and 150 give 5~15. The
    // bounds of the value are both 0 here, and equal ends are written once.
    _WeaponSkillData bounds;
    bounds.min_rate = 50;
    bounds.max_rate = 150;
    EXPECT_EQ(WeaponLib::getWeaponSkillDetail(weapon, bounds)[1], "5~15");
    EXPECT_EQ(WeaponLib::getWeaponSkillDetail(weapon, bounds)[4], "0");

    weapon.battle_detail = "沒有數字的說明";
    EXPECT_EQ(WeaponLib::getWeaponSkillDetail(weapon), WeaponLib::SkillDetail{"沒有數字的說明"});
}

TEST(WeaponLib, ARecipeCountsItsUsedSlots)
{
    _WeaponCreateData recipe;
    // The last two slots hold no material. The 9 owned in the third must not show, as there is
    // nothing to compare it with.
    recipe.material_id = {4, 5, 0, 0};
    recipe.material_num = {1, 5, 0, 0};
    recipe.my_material_num = {0, 3, 9, 0};
    EXPECT_EQ(WeaponLib::getCreateWeaponNumsMaterial(recipe),
              (std::array<std::string, 4>{"(0/1)", "(3/5)", "(0/0)", "(0/0)"}));
    // The constant limits how many slots are looked at: 1 finds one material, 4 finds both. With
    // 100 the count must still end at the four slots of the array.
    for (auto [constant, types] : {std::pair{0, 0}, {1, 1}, {4, 2}, {100, 2}}) {
        DefineLib::setData({{"DEF_WEAPON_MATERIAL_PTN_MAX", constant}});
        EXPECT_EQ(WeaponLib::getWeaponCreateMaterialTypes(recipe), types);
    }
}

TEST(WeaponLib, PicturesComeFromTheMapOfTheLastReply)
{
    Phone phone;
    // A weapon that the map does not name uses its own id as picture, before there is a map as
    // well as after.
    EXPECT_EQ(WeaponLib::getWeaponImageId(7), 7u);
    EXPECT_TRUE(WeaponLib::writeWeaponImageData({{"7", 3}}));
    EXPECT_EQ(WeaponLib::getWeaponImageId(7), 3u);
    EXPECT_EQ(WeaponLib::getWeaponImageId(8), 8u);
    // An empty map is refused and the old one stays, which is still there after the phone has
    // started again.
    EXPECT_FALSE(WeaponLib::writeWeaponImageData(Dictionary::none()));
    phone.start();
    EXPECT_EQ(WeaponLib::getWeaponImageId(7), 3u);
}

TEST(VTWeaponLib, ATableIsStoredBeforeItsDigest)
{
    Phone phone;
    KeyValueStore::reload();
    Dictionary table{{"12", Dictionary{{"money", 50}, {"item1", "3:1205"}, {"num1", 2}}}};
    // The remake table accepts a digest on its own. The decompose table refuses it while no table
    // is stored, and must not keep the digest either, or the list would be taken for up to date
    // and never fetched.
    EXPECT_TRUE(VTWeaponLib::SetWeaponRemakeWeaponTable({{"tw_md5_key", "new"}}));
    EXPECT_FALSE(VTWeaponLib::SetWeaponDecomposeMaterialTable({{"tw_md5_key", "new"}}));
    EXPECT_EQ(VTWeaponLib::decomposeDigest(), "");

    EXPECT_TRUE(
        VTWeaponLib::SetWeaponDecomposeMaterialTable({{"tw_md5_key", "new"}, {"tw_demolition_list", table}}));
    EXPECT_EQ(VTWeaponLib::decomposeDigest(), "new");
    // Now a digest without a list is fine, since the table it belongs to is already there.
    EXPECT_TRUE(VTWeaponLib::SetWeaponDecomposeMaterialTable({{"tw_md5_key", "new"}}));
    DecomposeData entry = VTWeaponLib::setDecomposeData(VTWeaponLib::GetWeaponDecomposeMaterialTable(), 12);
    EXPECT_EQ(entry.money, 50);
    // An item is written as kind and id with a colon between, so 3:1205 gives both, and its number
    // stands apart in num1. The second item is absent and reads as kind 0.
    EXPECT_EQ(entry.items[0].kind, 3);
    EXPECT_EQ(entry.items[0].pri_id, 1205u);
    EXPECT_EQ(entry.items[0].num, 2);
    EXPECT_EQ(entry.items[1].kind, 0);

    // A table that was lost is asked for again.
    File::dropFile("WeaponDecomposeMaterialTable.plist");
    EXPECT_EQ(VTWeaponLib::decomposeDigest(), "");
}

TEST(VTWeaponLib, ADropSaysWhetherItIsNewOrNothing)
{
    std::vector<_DropItemData> drops =
        VTWeaponLib::setDropItemArray({Dictionary{{"pri_id", 4}}, Dictionary{{"new_flg", 0}}});
    ASSERT_EQ(drops.size(), 2u);
    // A reply that leaves new_flg out must differ from one that says 0, so the missing flag reads
    // as -1.
    EXPECT_EQ(drops[0].new_flg, -1);
    EXPECT_EQ(drops[1].new_flg, 0);
}
