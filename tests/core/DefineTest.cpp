/*
 * Checks that constants are stored as the text they came in, are read through define() cut to
 * their types, and are replaced as a whole table.
 */
#include "core/DefineLib.h"

#include <gtest/gtest.h>

#include "core/File.h"
#include "tests/core/Phone.h"

TEST(Define, ValuesAreCutToTheirWidthAndMissingOnesAreNothing)
{
    Phone phone;
    ASSERT_TRUE(DefineLib::writeData({{"DEF_MAX_MONEY", "12abc"},
                                      {"DEF_MAX_ACT", "70000"},
                                      {"DEF_RARE_UR", "200"},
                                      {"DEF_AROUSAL_SAME_BONUS", "1.5"},
                                      {"DEF_NAME_CHARA", "角色"}}));
    // held is a reference and follows each later write, copy does not. Leading digits count, so
    // 12abc is 12; 70000 - 65536 leaves 4464 in 16 bits, and 200 - 256 leaves -56 in 8.
    const _Define& held = define();
    _Define copy = define();
    EXPECT_EQ(held.DEF_MAX_MONEY, 12);
    EXPECT_EQ(held.DEF_MAX_ACT, 4464);
    EXPECT_EQ(held.DEF_RARE_UR, -56);
    EXPECT_EQ(held.DEF_AROUSAL_SAME_BONUS, 1.5f);
    EXPECT_EQ(held.DEF_NAME_CHARA, "角色");

    EXPECT_FALSE(DefineLib::writeData(Dictionary::none()));
    EXPECT_EQ(held.DEF_MAX_MONEY, 12);

    ASSERT_TRUE(DefineLib::writeData({{"DEF_MAX_ACT", "5"}}));
    EXPECT_EQ(held.DEF_MAX_MONEY, 0);
    EXPECT_EQ(held.DEF_MAX_ACT, 5);
    EXPECT_EQ(copy.DEF_MAX_MONEY, 12);
    EXPECT_EQ(File::readDictionary("DefineData.plist"), (Dictionary{{"DEF_MAX_ACT", "5"}}));
}
