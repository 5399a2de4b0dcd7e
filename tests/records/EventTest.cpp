/*
 * Checks the event records: prize draws, the extra event's areas and rewards, raid and tower
 * entries, and the tower's stages, conditions and rankings. Most tests write dictionaries through
 * a library and read them back as sorted or filtered lists. Many records exist twice, as a current
 * and an After form, and a reader picks one of them. Numbers such as 40'000 are chosen because
 * they do not fit in 16 signed bits.
 */
#include <gtest/gtest.h>

#include "core/Phone.h"
#include "engine/Clock.h"
#include "LocalTime.h"
#include "records/event/EventExtraLib.h"
#include "records/event/EventRaidLib.h"
#include "records/event/EventTowerLib.h"

TEST(EventLib, PointsPayForSeveralPrizes)
{
    DefineLib::setData({{"DEF_EVENT_EXTRA_GACHA_MAX", 10}});
    struct {
        int32_t price, points;
        // 950 points pay for nine draws at 100. 2000 would pay for twenty, but the constant stops
        // at ten. With too few points one draw is still offered at full price, and a price of 0
        // gives one draw instead of a division by zero.
        int64_t num, cost;
    } cases[] = {{100, 950, 9, 900},
                 {100, 2000, 10, 1000},
                 {100, 50, 1, 100},
                 {40'000, 80'000, 2, 80'000},
                 {0, 50, 1, 0}};
    for (const auto& one : cases) {
        DrawOffer offer = EventLib::getNumPrice(one.price, one.points);
        EXPECT_EQ(offer.num, one.num);
        EXPECT_EQ(offer.price, one.cost);
    }
}

TEST(EventLib, OnlyATowersBoxKnowsItsStones)
{
    Phone phone;
    DefineLib::setData({{"DEF_EVENT_KIND_EXTRA", 1},
                        {"DEF_EVENT_KIND_TOWER", 3},
                        {"DEF_IMG_EVENT_GACHA_TOP_PATH", "img/%d.png"}});
    // With no records saved, the id in the path is 0.
    EXPECT_EQ(EventLib::setEventGachaViewData(false).top_path, phone.files() + "img/0.png");
    EventLib::writeData({{"event_id", 4}, {"kind", 1}});
    EventLib::writeAfterData({{"event_id", 3}, {"kind", 3}});
    EventLib::writeAfterGachaData({{"gacha_id", 9}, {"num", 200}, {"price", 40'000}});
    // The stone is written to both forms, so its absence from the current view below comes from
    // the event's kind and not from missing data.
    for (auto write : {EventTowerLib::writeAreaData, EventTowerLib::writeAreaAfterData})
        write({{"point_id", 2}, {"point_name", "stone"}});
    EventTowerLib::writeUserEventAfterData({{"gacha_point", 70}});
    EventTowerLib::writeUserEventGachaAfterData({{"remaining_cnt", 40'000}, {"reset_flg", 1}});

    EventGachaViewData now = EventLib::setEventGachaViewData(false);
    EXPECT_EQ(now.event_id, 4);
    EXPECT_EQ(now.point_id, 0);
    EXPECT_EQ(now.point_name, "");
    EventGachaViewData after = EventLib::setEventGachaViewData(true);
    EXPECT_EQ(after.event_id, 3);
    // The picture's number is the gacha_id, 9, not the event's.
    EXPECT_EQ(after.top_path, phone.files() + "img/9.png");
    EXPECT_EQ(after.num, 200);
    EXPECT_EQ(after.price, 40'000);
    EXPECT_EQ(after.point_name, "stone");
    EXPECT_EQ(after.point, 70);
    EXPECT_EQ(after.remaining_cnt, 40'000);
    EXPECT_EQ(after.reset_flg, 1);
}

// Some servers write one that is not there as an empty one.
TEST(EventLib, WhoeverHasAnEmptyRecordHasNotEntered)
{
    Phone phone;
    // The full record goes first, so the empty one has to undo an entry that already exists.
    // Writing it still reports success.
    for (const Dictionary& record : {Dictionary{{"assist_pt", 3}}, Dictionary()}) {
        EXPECT_TRUE(EventRaidLib::writeUserData(record));
        EXPECT_TRUE(EventTowerLib::writeUserEventData(record));
        EXPECT_EQ(EventRaidLib::isUserFile(), !record.empty());
        EXPECT_EQ(EventTowerLib::isExistsUserEventData(), !record.empty());
    }
}

TEST(EventLib, APrizeMayBeACharacter)
{
    std::vector<EventGachaResultData> prizes =
        EventLib::setAllResultData({{"2", Dictionary{{"kind", 1}, {"user_chara", Dictionary{{"at", 30}}}}},
                                    {"1", Dictionary{{"num", 5}}}});
    ASSERT_EQ(prizes.size(), 2u);
    // Prizes keep the order of the dictionary, not of their keys: "2" stands first.
    EXPECT_EQ(prizes[0].user_chara.chara.at, 30);
    EXPECT_EQ(prizes[1].num, 5);
    // A prize without a character holds a blank one, recognisable by its attr_id of -1.
    EXPECT_EQ(prizes[1].user_chara.chara.attr_id, -1);
    EXPECT_TRUE(EventLib::setAllResultData(Dictionary::none()).empty());
}

TEST(EventExtraLib, AnAreaClosesAtItsHourOrOnItsDate)
{
    struct {
        int32_t start_time, end_time;
        // 36'000 and 64'800 are 10:00 and 18:00 in seconds of the day. At 16:30 that leaves 5400
        // seconds. If either hour is 0, the end date at 19:00 counts instead, and at 20:00 the
        // result is negative, -3600.
        int64_t now, left;
    } cases[] = {{36'000, 64'800, tuesday(16, 30), 5400},
                 {36'000, 64'800, tuesday(17, 59, 30), 30},
                 {36'000, 64'800, tuesday(18), 0},
                 {0, 64'800, tuesday(18), 3600},
                 {36'000, 0, tuesday(20), -3600}};
    for (const auto& one : cases) {
        Clock::freeze(one.now);
        _EventExtraAreaData area;
        area.end_date = tuesday(19);
        area.start_time = one.start_time;
        area.end_time = one.end_time;
        EXPECT_EQ(EventExtraLib::getRemainingTime(area), one.left);
    }
    // The frozen clock is shared, so later tests would otherwise keep standing at this hour.
    Clock::release();
}

TEST(EventExtraLib, ListsBeginWithTheHighest)
{
    Phone phone;
    auto entry = [](int id, int sort) {
        return Dictionary{{"area_id", id}, {"sort_id", sort}, {"point", sort * 100}};
    };
    Dictionary part{{"1", entry(1, 1)}, {"2", entry(2, 3)}, {"3", entry(3, 2)}};
    EventExtraLib::writeAreaData(part);
    EXPECT_EQ(EventExtraLib::readAreaAllData()[0].area_id, 2);
    EXPECT_EQ(EventExtraLib::readAreaAllData()[2].area_id, 1);
    EXPECT_EQ(EventExtraLib::readAreaData(3).sort_id, 2u);
    // A stage that was never written comes back with a default of 255 revivals.
    EXPECT_EQ(EventExtraLib::readStageData(1, 1).revival_max, 255);

    // Before anything is written the list has one blank entry, so its size alone does not show
    // that points exist.
    EXPECT_EQ(EventExtraLib::readPointAfterAllData().size(), 1u);
    EventExtraLib::writePointAfterData(part);
    EXPECT_EQ(EventExtraLib::readPointAfterAllData()[0].point, 300);
}

TEST(EventExtraLib, TheNextRewardIsTheNearestOneAhead)
{
    std::vector<_EventExtraPointData> rewards(3);
    rewards[0].point = 500;
    rewards[1].point = 300;
    rewards[2].point = 100;
    // A reward whose points are exactly reached is behind: 100 leads on to 300. Past the last one,
    // a blank reward with 0 points is returned.
    for (auto [total, next] : {std::pair{0, 100}, {100, 300}, {320, 500}, {500, 0}, {900, 0}})
        EXPECT_EQ(EventExtraLib::getNextPointData(rewards, total).point, next) << total;
    EXPECT_EQ(EventExtraLib::getNextPointData({}, 0).point, 0);
}

TEST(EventTowerLib, AStageGoesWhenItsClearsAreUsedUp)
{
    Phone phone;
    auto stage = [](int id, int clear_cnt, int sort_id) {
        return Dictionary{{"stage_id", id}, {"clear_cnt", clear_cnt}, {"sort_id", sort_id}};
    };
    EventTowerLib::writeStageData({{"x", stage(1, 3, 1)}, {"y", stage(2, 0, 3)}, {"z", stage(3, 3, 2)}});
    auto ids = [](const std::vector<UserEventTowerStage>& clears) {
        std::string text;
        for (const EventTowerStage& one : EventTowerLib::readSetStageData(clears))
            text += std::to_string(one.stage_id);
        return text;
    };
    // Without clears the stages stand by falling sort_id: 3, 2, 1.
    EXPECT_EQ(ids({}), "231");
    // Stage 3 is cleared three times out of three and goes; stage 1 has one clear left. Stage 2
    // has a limit of 0, which means none, so 99 clears do not remove it.
    EXPECT_EQ(ids({{1, 2}, {2, 99}, {3, 3}}), "21");
    // The lookup goes by stage_id; the keys x, y and z play no part.
    EXPECT_EQ(EventTowerLib::readSetEachStageData(3).sort_id, 2);
    EXPECT_EQ(EventTowerLib::readSetEachStageData(4).stage_id, 0u);
}

TEST(EventTowerLib, AStageOpensForGoldGloryOrStones)
{
    DefineLib::setData({{"DEF_NAME_POINT_GOLD", "gold"}, {"DEF_NAME_POINT_LOMIX", "lomix"}});
    _UserStatus status;
    status.money = 10;
    status.sp = 20;
    UserEventTower standing;
    standing.gacha_point = 30;
    standing.total_gacha_point = 99;
    // Having exactly the amount is enough. Kinds 1 to 3 are paid from money, sp and gacha_point;
    // kind 4 looks at total_gacha_point, the one value here that reaches 99.
    for (auto [kind, amount, enough] : {std::tuple{1, 10, true},
                                        {1, 11, false},
                                        {2, 20, true},
                                        {2, 21, false},
                                        {3, 30, true},
                                        {3, 31, false},
                                        {4, 99, true}})
        EXPECT_EQ(EventTowerLib::checkOpenCond(status, standing, kind, amount), enough) << kind;
    EXPECT_EQ(EventTowerLib::getOpenCondName(1), "gold");
    // This name does not come from the names set above.
    EXPECT_EQ(EventTowerLib::getOpenCondName(3), "藍色寶石");
    EXPECT_EQ(EventTowerLib::getOpenCondName(4), "lomix");
}

TEST(EventTowerLib, ATowerMayHaveAnotherRanking)
{
    Phone phone;
    // The flags are bits, 1 for the first ranking and 2 for the second. Only with both set, 3, is
    // there another one to switch to; otherwise the answer is 0.
    for (auto [flags, kind, other] : {std::tuple{1, 1, 0}, {2, 2, 0}, {3, 1, 2}, {3, 2, 1}, {0, 1, 0}})
        EXPECT_EQ(EventTowerLib::getOtherRankingFlg(flags, kind), other) << flags << kind;
    auto place = [](int rank) { return Dictionary{{"rank", rank}}; };
    EventTowerLib::writeRankingData(
        {{"2", Dictionary{{"1", place(2)}, {"2", place(40'000)}, {"3", place(1)}}}});
    // The outer key is the kind of ranking, and nothing was written for kind 1.
    EXPECT_TRUE(EventTowerLib::readSetRankingEachData(1).empty());
    std::vector<EventTowerRanking> places = EventTowerLib::readSetRankingEachData(2);
    ASSERT_EQ(places.size(), 3u);
    // Places are sorted by rank from the best down, not by their keys.
    EXPECT_EQ(places[0].rank, 1);
    EXPECT_EQ(places[2].rank, 40'000);
}
