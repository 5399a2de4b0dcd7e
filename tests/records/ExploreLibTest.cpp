/*
 * Checks how expeditions are timed, counted, announced, drafted and rewarded. The tests that store
 * parties or drafts set up a Phone first, and those that depend on the time also freeze the clock
 * at 1000 and release it at the end, so that the next test is not left with a frozen one.
 */
#include "records/quest/ExploreLib.h"

#include <gtest/gtest.h>

#include "core/Phone.h"
#include "engine/Clock.h"

// The grade counts in thousandths: 200 takes a fifth off 3600 and leaves 2880.
TEST(ExploreLib, APurchaseGradeShortensTheWay)
{
    // 8700 at 60 is 8177 in double precision.
    for (auto [wait, param, shown] : {std::tuple{3600, 200, 2880}, {3600, 0, 3600}, {8700, 60, 8178}})
        EXPECT_EQ(ExploreLib::getWaitTime(wait, param), shown);
}

TEST(ExploreLib, APartyIsBackFromItsClearTimeOn)
{
    Phone phone;
    Clock::freeze(1000);
    auto party = [](int clear_time) { return Dictionary{{"clear_time", clear_time}}; };
    EXPECT_EQ(ExploreLib::getClearNum(), 0);
    // A clear time of 0 means not on the way, 999 and 1000 are back, 1001 is still away, hence 2.
    ExploreLib::writePartyData({{"1", party(0)}, {"2", party(999)}, {"3", party(1000)}, {"4", party(1001)}});
    EXPECT_EQ(ExploreLib::getClearNum(), 2);
    Clock::release();
}

// Whatever has told the phone of them: a start, a call back, or the login after an answer that was lost.
TEST(ExploreLib, ThePhoneAnnouncesWhoIsStillAwayAndNobodyElse)
{
    Phone phone;
    Clock::freeze(1000);
    const auto party = [](int id, int clear_time) {
        return Dictionary{{"party_id", id}, {"clear_time", clear_time}};
    };
    ExploreLib::writePartyData({{"1", party(1, 0)}, {"2", party(2, 990)}, {"3", party(3, 1030)}});
    // Party 3 has 30 seconds left, yet its notification is set for 90.
    EXPECT_EQ(phone.device().takeLog(),
              (std::vector<std::string>{"cancelStatusNotification 11", "cancelStatusNotification 12",
                                        "cancelStatusNotification 13",
                                        "setStatusNotification 90 第3隊伍從探索中回來了喔！ 13"}));
    Clock::release();
}

TEST(ExploreLib, ADraftLeavesOutPartiesWithoutNumber)
{
    Phone phone;
    ExploreLib::writeTempData({{1, 0, {5}}, {}, {2, 0, {6}}});
    // Two numbered parties with four places each make 8 entries.
    EXPECT_EQ(ExploreLib::readTempData().size(), 8u);
    EXPECT_EQ(ExploreLib::readTempData().text("chara_uid1_2"), "6");
}

TEST(ExploreLib, AResultListsItsDropsByNumber)
{
    // The keys stand in reverse to show that the reply's order does not count.
    Dictionary drops{{"2", Dictionary{{"pri_id", 20}}}, {"1", Dictionary{{"pri_id", 10}}}};
    _ExploreRewardData reward =
        ExploreLib::setRewardData({{"money", 5}, {"drop_item", drops}, {"over_flg", "1"}});
    ASSERT_EQ(reward.drop_item.size(), 2u);
    EXPECT_EQ(reward.drop_item[0].pri_id, 10);
    EXPECT_TRUE(reward.over_flg);
    EXPECT_TRUE(ExploreLib::setRewardData({{"money", 5}}).drop_item.empty());
}
