/*
 * Tests the record libraries behind friends, presents, missions, login rewards, popups and
 * campaigns. The friend tests work on dictionaries and records in memory. The others create a
 * Phone first, since they write data through a library and read it back, which checks storing,
 * parsing and ordering together. Tests that depend on the time freeze the shared Clock and release
 * it at their end.
 */
#include <gtest/gtest.h>

#include "core/Phone.h"
#include "engine/Clock.h"
#include "LocalTime.h"
#include "records/home/CampaignLib.h"
#include "records/home/FriendLib.h"
#include "records/home/LoginBonusLib.h"
#include "records/home/LoginCampaignLib.h"
#include "records/home/LoginPopupLib.h"
#include "records/home/MissionLib.h"
#include "records/home/PresentBoxLib.h"

TEST(FriendLib, ListsSortByTheChosenKind)
{
    std::vector<_FriendData> friends(3);
    // Login times fall while levels rise, so newest first reads 123 and highest level first reads
    // 321. Only friend 2 has a rare leader, and that leader has the lowest level, so rarest first
    // and lowest leader level first both read 213. Friends 1 and 3 tie there and must keep their
    // order. The login times do not fit in 32 bits.
    for (int index = 0; index < 3; ++index) {
        friends[index].own_id = index + 1;
        friends[index].login_time = 5'000'000'000 - index;
        friends[index].lv = index;
        friends[index].leader.chara.rare_id = index == 1 ? 200 : 5;
        friends[index].leader.chara.lv = index == 1 ? 1 : 99;
    }
    // The kinds 0 and 9 expect the list as it came.
    for (auto [type, ids] : {std::pair{0, "123"},
                             {1, "123"},
                             {2, "321"},
                             {3, "321"},
                             {4, "123"},
                             {5, "213"},
                             {6, "132"},
                             {7, "132"},
                             {8, "213"},
                             {9, "123"}}) {
        std::string text;
        for (const _FriendData& one : FriendLib::sortFriendData(friends, type))
            text += std::to_string(one.own_id);
        EXPECT_EQ(text, ids) << type;
    }
}

TEST(FriendLib, TheLastLoginIsToldInItsLargestUnit)
{
    // From the eighth full day on the number stays at this limit and the unit changes: 10 days
    // give 7 with the DayOver picture, while one second less than 8 days is still a plain 7 days.
    DefineLib::setData({{"DEF_FRIEND_LAST_LOGIN_LIMIT", 7}});
    Clock::freeze(tuesday(12));
    constexpr int Hour = 3600, Day = 24 * Hour;
    // Units are cut, not rounded: 59 seconds are 0 minutes, and a day less a minute is 23 hours. A
    // login two hours in the future must give 0 minutes, not a negative number.
    struct {
        int seconds, number;
        const char* unit;
    } cases[] = {{59, 0, "Minute"},       {60, 1, "Minute"},        {Day - 60, 23, "Hour"},  {Day, 1, "Day"},
                 {8 * Day - 1, 7, "Day"}, {10 * Day, 7, "DayOver"}, {-2 * Hour, 0, "Minute"}};
    for (const auto& one : cases) {
        FriendLib::Ago ago = FriendLib::getLastLogin(tuesday(12) - one.seconds);
        EXPECT_EQ(ago.number, one.number) << one.seconds;
        std::string unit = one.unit;
        EXPECT_EQ(ago.unit,
                  unit == "DayOver" ? "All/Label/DayBeforeOver.png" : "All/Label/" + unit + "Before.png");
    }
    // The clock is shared by all tests of the program, so a frozen one would leak into those that
    // follow.
    Clock::release();
}

TEST(FriendLib, ABattleKeepsTheWholePlayer)
{
    Dictionary player{{"own_id", 7},
                      {"name", "x"},
                      {"user_chara", Dictionary{{"chara_id", 3}, {"weapon_uid", 9}}},
                      {"user_weapon", Dictionary{{"weapon_id", 4}}}};
    // The reply is read, written back as a dictionary and read again, so a field that dicSetData
    // left out would be lost here. The leader is put together from user_chara and user_weapon.
    _FriendData kept = FriendLib::setData(FriendLib::dicSetData(FriendLib::setData({{"1", player}}, 1)));
    EXPECT_EQ(kept.own_id, 7);
    EXPECT_EQ(kept.leader.chara.weapon_uid, 9u);
    EXPECT_EQ(kept.leader.weapon.weapon_id, 4u);
    // No player has the id 2, so the empty record comes back, whose attribute is -1 and not 0.
    EXPECT_EQ(FriendLib::setData({{"1", player}}, 2).leader.chara.attr_id, -1);
}

TEST(PresentBoxLib, TheNewestGiftComesFirst)
{
    Phone phone;
    auto gift = [](int id, int64_t date) { return Dictionary{{"u_id", id}, {"make_date", date}}; };
    // The dates decide, not the keys: 5,000,000,000 comes before 30 and 20, which puts the gifts
    // in the order 2, 3, 1.
    PresentBoxLib::writeData({{"3", gift(1, 20)}, {"10", gift(2, 5'000'000'000)}, {"7", gift(3, 30)}});
    std::vector<_PresentData> gifts = PresentBoxLib::readAllData();
    ASSERT_EQ(gifts.size(), 3u);
    EXPECT_EQ(gifts[0].u_id, 2u);
    EXPECT_EQ(gifts[2].u_id, 1u);
    // The log is a store of its own; writing gifts must not fill it.
    EXPECT_TRUE(PresentBoxLogsLib::readAllData().empty());
}

TEST(MissionLib, TheBadgeCountsWhatCanBeCollected)
{
    Phone phone;
    DefineLib::setData({{"DEF_REWARD_KIND_CHARA", 1},
                        {"DEF_REWARD_KIND_WEAPON", 2},
                        {"DEF_REWARD_KIND_MATERIAL", 3},
                        {"DEF_REWARD_KIND_ITEM", 4},
                        {"DEF_REWARD_KIND_GOLD", 5},
                        {"DEF_REWARD_KIND_LOMIX", 6},
                        {"DEF_REWARD_KIND_GLORY", 7},
                        {"DEF_REWARD_KIND_FATE", 8}});
    // A mission counts when cnt has reached max and clear_flg is neither "true" nor "1".
    // Characters and items count by their number, so 2 and 3, but 5000 gold is a single reward.
    // Kind 9 is not among the definitions above and counts nothing, though the mission is
    // complete.
    struct {
        const char* clear_flg;
        int cnt, kind, num, count;
    } cases[] = {{"false", 10, 1, 2, 2}, {"0", 12, 5, 5000, 1}, {"", 10, 4, 3, 3}, {"", 9, 1, 2, 0},
                 {"true", 10, 1, 2, 0},  {"1", 10, 5, 1, 0},    {"", 10, 9, 4, 0}};
    EXPECT_EQ(MissionLib::sumRewardCnt(), 0);
    for (const auto& one : cases) {
        // Each write replaces the mission of the row before, so the sums do not add up over the
        // loop.
        MissionLib::writeMissionData({{"1", Dictionary{{"clear_flg", one.clear_flg},
                                                       {"cnt", one.cnt},
                                                       {"max", 10},
                                                       {"reward_kind", one.kind},
                                                       {"reward_num", one.num}}}});
        EXPECT_EQ(MissionLib::sumRewardCnt(), one.count) << one.clear_flg << " " << one.kind;
    }
}

TEST(LoginBonusLib, DaysComeInOrder)
{
    Phone phone;
    LoginBonusLib::writeData({{"0", Dictionary{{"day", 7}}}, {"1", Dictionary{{"day", 1}}}});
    EXPECT_EQ(LoginBonusLib::readAllData()[0].day, 1);
}

TEST(LoginCampaignLib, ThePresentsAreOneText)
{
    Phone phone;
    auto presents = [](const char* text) {
        LoginCampaignLib::writeData({{"1", Dictionary{{"campaign_content", text}, {"day", 2}}}});
        return LoginCampaignLib::readAllData()[0].campaign_content;
    };
    EXPECT_TRUE(presents("").empty());
    // Commas part the presents and colons their fields, with pri_id second and the name fifth. The
    // second present stops after its name, so its rare_id must fall back to 0. An empty text gives
    // no present at all, not one blank one.
    std::vector<_LoginCampaignContent> content = presents("1:1205:2:3:劍士:4:5:6,5:0:1000:4:金幣");
    ASSERT_EQ(content.size(), 2u);
    EXPECT_EQ(content[0].pri_id, 1205u);
    EXPECT_EQ(content[0].num, 2);
    EXPECT_EQ(content[0].stamp_id, 3);
    EXPECT_EQ(content[0].name, "劍士");
    EXPECT_EQ(content[0].tribe_id, 4);
    EXPECT_EQ(content[0].attr_id, 5);
    EXPECT_EQ(content[0].rare_id, 6);
    EXPECT_EQ(content[1].name, "金幣");
    EXPECT_EQ(content[1].rare_id, 0);
}

TEST(LoginPopupLib, AHiddenPopupComesBackTheNextDay)
{
    Phone phone;
    Clock::freeze(may(3, 0, 0, 1));
    // The answer is true while the popup may be shown and false once it is hidden.
    EXPECT_TRUE(LoginPopupLib::readHideFlg(5));
    EXPECT_TRUE(LoginPopupLib::writeHideFlg(5));
    EXPECT_FALSE(LoginPopupLib::readHideFlg(5));
    EXPECT_TRUE(LoginPopupLib::readHideFlg(6));
    // The hidden day is kept in one file per popup, as plain day, month and year. A file written
    // by hand with today's date hides popup 6 just as writeHideFlg does.
    File::writeDictionary("LoginPopupFlg6.plist", {{"day", 3}, {"month", 5}, {"year", 2016}});
    EXPECT_FALSE(LoginPopupLib::readHideFlg(6));
    // The calendar day counts, not 24 hours: hidden just after midnight, the popup stays away
    // until the last second of the day and is back at the next midnight.
    Clock::freeze(may(3, 23, 59, 59));
    EXPECT_FALSE(LoginPopupLib::readHideFlg(5));
    Clock::freeze(may(4, 0));
    EXPECT_TRUE(LoginPopupLib::readHideFlg(5));
    Clock::release();
}

TEST(CampaignLib, TheFirstCampaignIsAnnounced)
{
    Phone phone;
    EXPECT_EQ(CampaignLib::readData().campaign_id, 0);
    // First means the lowest key, not the lowest campaign_id or the first entry given: key 1 holds
    // campaign 9.
    CampaignLib::writeData({{"2", Dictionary{{"campaign_id", 8}}}, {"1", Dictionary{{"campaign_id", 9}}}});
    EXPECT_EQ(CampaignLib::readData().campaign_id, 9);
    // Writing nothing succeeds and clears the campaign, so an announcement that has ended does not
    // stay behind.
    EXPECT_TRUE(CampaignLib::writeData(Dictionary::none()));
    EXPECT_EQ(CampaignLib::readData().campaign_id, 0);
}
