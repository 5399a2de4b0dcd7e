/*
 * Makes thumbnails, status strips and experience bars through CharaLib and compares the pictures
 * they are made of, or the width of the bar.
 */
#include "ui/thumbnails/CharaThum.h"

#include "tests/ui/ThumTest.h"
#include "ui/StatusPanel.h"

class CharaThumTest : public ThumTest {};

TEST_F(CharaThumTest, IsMadeOfWhatTheCharacterIs)
{
    const struct {
        // A first value of 0 gives None, whatever follows. The fourth value picks the frame and,
        // together with the third, the background: 2 and 2 give BG/2_1, while 2 and 3 give BG/2_2.
        // With 0 as the third value it is BG/-1_1.
        CharaThum chara;
        const char* pictures;
    } cases[] = {
        {{0, 1, 1, 5, 9}, "None"},
        {{7, 0, 0, 5}, "BG/-1_1 chara/7_thum Frame/5"},
        {{7, 1, 2, 2}, "BG/2_1 chara/7_thum Frame/2 Tribe/1_1 Attr/2_1"},
        {{7, 1, 2, 3}, "BG/2_2 chara/7_thum Frame/3 Tribe/1_1 Attr/2_1"},
        {{7, 3, 1, 5}, "BG/1_2 chara/7_thum Frame/5 Tribe/3_2 Attr/1_2"},
        {{7, 0, 0, 1, 12}, "BG/-1_1 chara/7_thum Frame/1 Number/SmallNumYellow Lv"},
    };
    for (auto& [chara, expected] : cases) EXPECT_EQ(pictures(*CharaLib::makeThum(chara)), expected);
    EXPECT_EQ(pictures(*CharaLib::makeThum({7, 0, 0, 1}, true, true)),
              "BG/-1_1 Emit chara/7_thum Frame/1 Chara/CharaLockThumbnailIcon");
}

TEST_F(CharaThumTest, StandsOnAStripWithWhatTheListShows)
{
    EXPECT_EQ(pictures(*CharaLib::makeThumStatus({0, 0, 0, 0}, 1, 5)),
              "Status/AtFrame Number/XSmallNumWhite None");
    EXPECT_EQ(pictures(*CharaLib::makeThumStatus({0, 0, 0, 0}, 2, 5)),
              "Status/HpFrame Number/XSmallNumWhite None");
    EXPECT_EQ(pictures(*CharaLib::makeThumNumber({0, 0, 0, 0}, 5)),
              "Status/NoFrame Number/XSmallNumWhite Unknown");
}

TEST_F(CharaThumTest, ABarOfExperienceIsNeverFullerThanFull)
{
    const struct {
        // 25 of 100 on a bar of 80 is 20 wide. 150 stops at 80, -5 at 0, and a maximum of 0 gives
        // an empty bar.
        float value, maximum, width;
    } cases[] = {{25, 100, 20}, {150, 100, 80}, {-5, 100, 0}, {5, 0, 0}};
    for (auto& [value, maximum, width] : cases)
        EXPECT_EQ(CharaLib::makeExpBarAqua(value, maximum, 80)->width(), width);
}
