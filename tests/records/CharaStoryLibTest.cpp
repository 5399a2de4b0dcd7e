/*
 * Checks the text form of story maps, the place remembered on each map, and lookups of stage
 * conditions and points by id. What is not found comes back as a default such as -1, 0 or an empty
 * optional, and callers must tell these from real values.
 */
#include "records/quest/CharaStoryLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"
#include "records/quest/CharaStoryMapLib.h"

TEST(CharaStoryMapLib, AMapIsAListOfChipsAndRoads)
{
    // Chips are parted by commas and their fields by colons: stage id, type, left, right and more.
    // 70000 needs more than 16 bits, and the third chip stops after left, so its other roads are
    // closed.
    auto chips = CharaStoryMapLib::mapChipAnalysys("1:1:0:1:0:0,70000:2:1:1:0:0,3:6:1");
    ASSERT_EQ(chips.size(), 3u);
    EXPECT_EQ(chips[0].type, _CharaStoryMapChipData::Start);
    EXPECT_FALSE(chips[0].left);
    EXPECT_TRUE(chips[0].right);
    EXPECT_EQ(chips[1].map_stage_id, 70000);
    EXPECT_EQ(chips[2].type, _CharaStoryMapChipData::FirstBoss);
    EXPECT_TRUE(chips[2].left);
    EXPECT_FALSE(chips[2].right);
    EXPECT_TRUE(CharaStoryMapLib::mapChipAnalysys("").empty());
}

TEST(CharaStoryMapLib, EachMapRemembersThePlayersPlace)
{
    Phone phone;
    EXPECT_EQ(CharaStoryMapLib::readSelectMapChipData(3), -1);
    EXPECT_EQ(CharaStoryMapLib::readSelectMapOffSetData(3).x, 0);
    CharaStoryMapLib::writeSelectMapChipData(3, 31);
    CharaStoryMapLib::writeSelectMapOffSetData(3, {-12.5f, 4});
    EXPECT_EQ(CharaStoryMapLib::readSelectMapChipData(3), 31);
    EXPECT_EQ(CharaStoryMapLib::readSelectMapOffSetData(3).x, -12.5f);
    // Map 4 is untouched by what was written for map 3.
    EXPECT_EQ(CharaStoryMapLib::readSelectMapChipData(4), -1);
}

TEST(CharaStoryLib, StagesAndPointsAreFoundByTheirIds)
{
    Phone phone;
    CharaStoryLib::writeCharaStoryMapChipStageNeedData(
        {{"9", Dictionary{{"gold", 5}, {"conditions_detail18", "last"}}}});
    auto need = CharaStoryLib::readCharaStoryMapChipStageNeedData(9);
    ASSERT_TRUE(need);
    EXPECT_EQ(need->gold, 5u);
    // The keys count from 1 and the array from 0, so detail 18 lands at index 17.
    EXPECT_EQ(need->conditions_detail[17], "last");
    EXPECT_FALSE(CharaStoryLib::readCharaStoryMapChipStageNeedData(1));

    EXPECT_EQ(CharaStoryLib::getPoint({{4, 40, 0}, {5, 50, 0}}, 5), 50);
    EXPECT_EQ(CharaStoryLib::getPoint({{4, 40, 0}}, 5), 0);
}
