/*
 * Checks when event areas and stages are offered, how helpers are ordered, which country is
 * selected, and how rewards are read. The area tests freeze the Clock at a chosen moment before
 * each question, since the answer depends on the present time, and release it when their table is
 * done. Tests that store something set up a Phone first; the others hand their records straight to
 * the functions.
 */
#include "records/quest/QuestLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"
#include "engine/Clock.h"
#include "LocalTime.h"
#include "records/things/RewardLib.h"

TEST(QuestLib, AnEventAreaOpensOnItsWeekdayOrInItsWindow)
{
    int32_t noon = tuesday(12);
    // A week other than 0 decides alone: Tuesday is 3, and the first row is open in spite of its
    // dates and hours. With week 0, start_date must be set and reached, and end_date is the first
    // second that is closed, with 0 for no end. The hours are seconds of the day: 36000 is 10:00
    // and 72000 is 20:00.
    struct {
        const char* what;
        int32_t start_date, end_date, start_time, end_time;
        int8_t week;
        int64_t now;
        bool open;
    } cases[] = {
        {"its weekday, whatever the dates", 0, -1, 50000, 50001, 3, noon, true},
        {"another weekday", 1, 0, 0, 0, 4, noon, false},
        {"from a date on", noon, 0, 0, 0, 0, noon, true},
        {"a second before it", noon + 1, 0, 0, 0, 0, noon, false},
        {"no start", 0, 0, 0, 0, 0, noon, false},
        {"at its end", 1, noon, 0, 0, 0, noon, false},
        {"a negative end", 1, -1, 0, 0, 0, noon, false},
        {"before its hour", 1, 0, 36000, 0, 0, tuesday(9, 59, 59), false},
        {"from its hour", 1, 0, 36000, 0, 0, tuesday(10), true},
        {"until midnight", 1, 0, 36000, 0, 0, tuesday(23, 59, 59), true},
        {"until its last second", 1, 0, 36000, 72000, 0, tuesday(19, 59, 59), true},
        {"at its closing hour", 1, 0, 36000, 72000, 0, tuesday(20), false},
        {"without an opening hour, its closing hour says nothing", 1, 0, 0, 36000, 0, noon, true},
    };
    for (const auto& one : cases) {
        Clock::freeze(one.now);
        _QuestEventAreaData area;
        area.start_date = one.start_date;
        area.end_date = one.end_date;
        area.start_time = one.start_time;
        area.end_time = one.end_time;
        area.week = one.week;
        // One area goes in, so the filtered list has one entry when it is open and none when it is
        // closed.
        EXPECT_EQ(QuestLib::whereEventAreaData({area}).size(), size_t(one.open)) << one.what;
    }
    // Without this, the last frozen moment would stay for the tests that follow.
    Clock::release();
}

TEST(QuestLib, AnEventAreaTellsHowLongItIsStillOpen)
{
    constexpr int Hour = 3600;
    // What is left is in seconds. On its weekday an area lasts until 23:59:59, so at 20:00 it has
    // 4 * 3600 - 1 = 14399. With both hours set, the closing hour counts: 19:30 to 20:00 is 1800.
    // An opening hour alone does not shorten the time to the end date, here 90000 seconds or 25
    // hours.
    const struct {
        const char* what;
        int32_t end_date, start_time, end_time;
        int8_t week;
        int64_t now, left;
    } cases[] = {
        {"a weekday until its last second", 0, 0, 0, 3, tuesday(20), 4 * Hour - 1},
        {"a few hours of each day", 0, 10 * Hour, 20 * Hour, 0, tuesday(19, 30), Hour / 2},
        {"until a date", int32_t(tuesday(12)) + 90000, 0, 0, 0, tuesday(12), 90000},
        {"from an hour on, until a date", int32_t(tuesday(12)) + 90000, 10 * Hour, 0, 0, tuesday(12), 90000},
    };
    for (const auto& one : cases) {
        Clock::freeze(one.now);
        _QuestEventAreaData area;
        area.end_date = one.end_date;
        area.start_time = one.start_time;
        area.end_time = one.end_time;
        area.week = one.week;
        EXPECT_EQ(QuestLib::getRemainingTime(area), one.left) << one.what;
    }
    Clock::release();
}

TEST(QuestLib, AnEventStageGoesWhenItsClearsAreUsedUp)
{
    // Each row holds the limit, the clears so far and the number of stages left. With a limit of
    // 3, the third clear hides the stage, and 9 do as well. A limit of 0 or -1 hides nothing.
    for (auto [limit, cleared, shown] : {std::tuple{3, 2, 1}, {3, 3, 0}, {3, 9, 0}, {0, 9, 1}, {-1, 9, 1}}) {
        _QuestEventStageData stage;
        stage.stage_id = 7;
        stage.clear_cnt = limit;
        // The second entry for stage 7 has no clears and must not bring back a stage that the
        // first has used up.
        EXPECT_EQ(QuestLib::whereEventStageData({stage}, {{1, 7, cleared}, {1, 7, 0}}).size(), size_t(shown));
        // Clears of stage 8 do not count against stage 7.
        EXPECT_EQ(QuestLib::whereEventStageData({stage}, {{1, 8, cleared}}).size(), 1u);
    }
}

TEST(QuestLib, HelpersWhoAreFriendsComeFirst)
{
    Phone phone;
    // The flag comes as text, in two spellings: "1" and "true" make a friend, "0" and "false" do
    // not.
    auto user = [](int id, const char* isFriend) {
        return Dictionary{
            {"own_id", id}, {"friend_flg", isFriend}, {"user_chara", Dictionary{{"chara_id", id}}}};
    };
    QuestLib::writeHelpUser(
        {{"3", user(3, "0")}, {"10", user(10, "true")}, {"7", user(7, "false")}, {"1", user(1, "1")}});
    std::string ids;
    for (const _QuestHelpUser& one : QuestLib::readHelpUser())
        ids += std::to_string(one.leader.chara.chara_id) + " ";
    // Friends 10 and 1 move ahead of 3 and 7, and within each group the order of the reply stays.
    // Sorting by id would give 1 before 10.
    EXPECT_EQ(ids, "10 1 3 7 ");
    EXPECT_EQ(QuestLib::readHelpUser(7).leader.weapon.attr_id, -1);
}

TEST(QuestLib, TheFirstCountryIsSelectedBeforeAnother)
{
    Phone phone;
    // With nothing stored, the answer is country 1 and not 0.
    EXPECT_EQ(QuestLib::readSelectCountryData(), 1);
    QuestLib::writeSelectCountryData(4);
    EXPECT_EQ(QuestLib::readSelectCountryData(), 4);
}

TEST(RewardLib, AFirstClearNeedsThreeNumbers)
{
    _QuestEventStageData stage;
    stage.rare_id = 5;
    for (const char* text : {"", "1", "1,2"}) {
        stage.first_clear = text;
        EXPECT_FALSE(RewardLib::firstClear(stage)) << text;
    }
    // The numbers are kind, pri_id and num in this order. The rarity is not in the text: it comes
    // from the stage's own rare_id, 5.
    stage.first_clear = "1,1205,3";
    std::optional<RewardData> reward = RewardLib::firstClear(stage);
    ASSERT_TRUE(reward);
    EXPECT_EQ(reward->kind, 1);
    EXPECT_EQ(reward->pri_id, 1205u);
    EXPECT_EQ(reward->num, 3);
    EXPECT_EQ(reward->rare_id, 5);
}

TEST(RewardLib, WhatARewardDoesNotSayHasItsOwnDefaults)
{
    // A record that lacks keys and a record that is absent differ: the first gets 1 for rare_id,
    // the second 0.
    RewardData reward = RewardLib::setData({{"kind", 2}});
    EXPECT_EQ(reward.attr_id, -1);
    EXPECT_EQ(reward.tribe_id, 1);
    EXPECT_EQ(reward.rare_id, 1);
    EXPECT_EQ(RewardLib::setData(Dictionary::none()).rare_id, 0);
    // The entry under "b" was written first and stays first, so the keys are not sorted.
    EXPECT_EQ(
        RewardLib::setAllDataVector({{"b", Dictionary{{"num", 2}}}, {"a", Dictionary{{"num", 1}}}})[0].num,
        2);
}
