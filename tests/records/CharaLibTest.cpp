/*
 * Checks how character records are read from dictionaries, written back and sorted, and how the
 * experience table is laid out. Values arrive as text or numbers and are cut to the width of their
 * field, so odd input gives a defined result instead of an error.
 */
#include "records/chara/CharaLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"

TEST(CharaLib, NumbersAreNarrowedToTheirField)
{
    _CharaData chara =
        CharaLib::setData({{"u_id", "4294967295"}, {"lv", "300"}, {"attr_id", "200"}, {"hp", " -12x"}});
    EXPECT_EQ(chara.u_id, 4294967295u);
    // 300 wraps to 44 in eight unsigned bits, and 200 becomes -56 in eight signed ones. Hit points
    // skip the leading blank and stop at the x.
    EXPECT_EQ(chara.lv, 44);
    EXPECT_EQ(chara.attr_id, -56);
    EXPECT_EQ(chara.hp, -12);
    EXPECT_EQ(CharaLib::dicSetData(chara).text("u_id"), "4294967295");
}

TEST(CharaLib, TheDetailFormKeepsEmptyValuesAndNoOwner)
{
    _CharaData chara = CharaLib::setDetailData({{"u_id", 5}, {"total_hp", 5}, {"chara_id", 7}});
    EXPECT_EQ(chara.u_id, 0u);
    EXPECT_EQ(chara.total_hp, 0);
    EXPECT_EQ(chara.chara_id, 7u);
    // A missing attr_id stays -1 in the detail form, while setData turns it into 0.
    EXPECT_EQ(chara.attr_id, -1);
    EXPECT_EQ(CharaLib::setData({{"chara_id", 7}}).attr_id, 0);
    EXPECT_EQ(CharaLib::dicSetData({}).text("attr_id"), "-1");
}

TEST(CharaLib, ListsSortByOneFieldAndKeepTheRest)
{
    std::vector<_CharaData> charas(4);
    // 200 would be negative as a signed byte and sort last; the two ones show that equals keep
    // their order.
    uint8_t levels[] = {1, 200, 1, 3};
    for (uint32_t index = 0; index < 4; ++index) {
        charas[index].u_id = index + 1;
        charas[index].lv = levels[index];
        charas[index].total_at = -int32_t(index);
    }
    struct {
        int8_t type;
        // Types 15 and 16 sort by level, highest and lowest first; -1 leaves the list as it was.
        std::vector<uint32_t> ids;
    } cases[] = {{0, {1, 2, 3, 4}},  {1, {4, 3, 2, 1}},  {2, {1, 2, 3, 4}},  {5, {1, 2, 3, 4}},
                 {6, {4, 3, 2, 1}},  {15, {2, 4, 1, 3}}, {16, {1, 3, 4, 2}}, {20, {1, 2, 3, 4}},
                 {21, {1, 2, 3, 4}}, {-1, {1, 2, 3, 4}}};
    for (const auto& one : cases) {
        std::vector<uint32_t> ids;
        for (const _CharaData& chara : CharaLib::sortCharaData(charas, one.type)) ids.push_back(chara.u_id);
        EXPECT_EQ(ids, one.ids) << "type " << int(one.type);
    }
}

TEST(CharaLib, TheExperienceTableHasARowForEachIdOfTheConstant)
{
    Dictionary table{{"1", Dictionary{{"1", 0}, {"2", 30}, {"3", 80}}}, {"3", Dictionary{{"1", 5}}}};
    DefineLib::setData({{"DEF_CHARA_EXP_TABLE_MAX", 3}});
    // Row n - 1 belongs to id n, so the absent id 2 needs an empty row to keep 3 in place.
    CharaExpTable rows{{0, 30, 80}, {}, {5}};
    EXPECT_EQ(CharaLib::setCharaExpData(table), rows);
    EXPECT_EQ(CharaLib::setCharaExpData(CharaLib::dicSetCharaExpData(rows)), rows);
    DefineLib::setData({});
    // Without the constant there are no rows, whatever the table holds.
    EXPECT_TRUE(CharaLib::setCharaExpData(table).empty());
}
