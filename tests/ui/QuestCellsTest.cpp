/*
 * Builds labels and cells, reads their digits back as text and compares them with the expected
 * wording. The last test asks for a banner without a picture and checks the room it takes.
 */
#include "ui/lists/QuestCells.h"

#include "engine/Missing.h"
#include "tests/Game.h"
#include "tests/ui/Digits.h"
#include "ui/Banner.h"
#include "ui/results/BattleResultValueWindowLib.h"

TEST(QuestCells, TellTheTwoLargestUnitsOfTheTimeLeft)
{
    Game game;
    constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
    // Smaller units are cut off, not rounded: 3 days, 4 hours and 59 minutes read 3d4h. Below an
    // hour minutes stand alone, so 45 seconds read 0m.
    for (const auto& [seconds, told] : {std::pair(3 * Day + 4 * Hour + 59 * Minute, "3d4h"),
                                        {Day, "1d0h"},
                                        {Day - 1, "23h59m"},
                                        {30 * Minute, "30m"},
                                        {45, "0m"}})
        EXPECT_EQ(readDigits(*QuestCells::makeTimeLeft(seconds)), told);
}

TEST(QuestCells, TellHowOftenAStageCanBeCleared)
{
    Game game;
    const auto told = [](int limit, int clears) {
        return readDigits(
            *QuestCells::makeStage(Node::create(), {.act = 8, .limit = limit, .clears = clears}));
    };
    // The act comes first, then the clears left: 8 and 5 - 2 = 3. A limit of 0 means no limit.
    EXPECT_EQ(told(5, 2), "83");
    EXPECT_EQ(told(0, 2), "8∞");
}

TEST(BattleResultValueWindowLib, TimesHaveAtLeastTwoDigitsInEachField)
{
    Game game;
    // Two digits are a minimum: 5 becomes 05, while 123 keeps all three.
    EXPECT_EQ(readDigits(*BattleResultValueWindowLib::createBigTimeLayer(0, 5, 123)), "00:05:123");
    EXPECT_EQ(readDigits(*BattleResultValueWindowLib::createSmallTimeLayer(12, 34, 7)), "12:34:07");
}

TEST(Banner, OneThatIsNotThereLeavesItsRoom)
{
    Game game;
    EXPECT_EQ(Banner::create("img/area/999_list.png", Banner::Entry)->contentSize(), Banner::Entry.points());
    Missing::forget();
}
