/*
 * Follows the calendar of events as a visitor sees it, by asking for the login downloads day after
 * day while the server's time is stepped. A season takes 21 days, and the tests look at which
 * event runs, what is announced, and when the seasonal mission ends.
 */
#include <gtest/gtest.h>

#include "tests/server/Visitor.h"

// From the day between two seasons through a whole one.
TEST(Season, EventsTakeTurnsAndLeaveResults)
{
    Visitor visitor;
    visitor.enter();
    std::string kinds, results;
    // One sign for each day, with a dash for none, so that a whole season can be compared as one
    // string.
    const auto kindOf = [](const Dictionary& event) { return event.exists() ? event.text("kind") : "-"; };
    for (int day = 0; day < 23; ++day) {
        const Dictionary reply = visitor.post("login/download_event.php");
        kinds += kindOf(reply.dictionary("event_data"));
        results += kindOf(reply.dictionary("event_after_data"));
        EXPECT_EQ(reply.has("event_extra_stage_data"), kinds.back() == '1');
        EXPECT_EQ(reply.has("event_raid_stage_data"), kinds.back() == '2');
        EXPECT_EQ(reply.has("event_tower_stage_data"), kinds.back() == '3');
        visitor.server().step(24 * 3600);
    }
    // A free day, then events of seven, seven and six days. Day 21 is free again and starts the
    // next round.
    EXPECT_EQ(kinds, "-11111112222222333333-1");
    // Results appear on the day after an event and stay for four days. The first four are from the
    // season before, the last two are cut off by the end of the loop, and the second kind leaves
    // none.
    EXPECT_EQ(results, "3333----1111---------33");
}

TEST(Season, AnEventIsAnnouncedWhileItRuns)
{
    constexpr const char* Notice = "熊熊豐收祭開始了";
    constexpr int ExtraEvent = 6;
    Visitor visitor;
    visitor.enter();
    visitor.post("login/download_friend.php");
    // A newcomer is spared the news.
    EXPECT_TRUE(visitor.post("login/download_etc.php").dictionary("login_popup_data").empty());
    for (const bool isOn : {false, true, false}) {
        const Dictionary reply = visitor.post("login/download_etc.php");
        for (const char* part : {"banner_data", "login_popup_data"}) {
            const Dictionary& news = reply.dictionary(part);
            EXPECT_EQ(std::ranges::any_of(news,
                                          [](const auto& one) {
                                              return one.value.dictionary()->number("scene_no") == ExtraEvent;
                                          }),
                      isOn)
                << part;
        }
        EXPECT_EQ(visitor.get("webview/info/index.php")->find(Notice) != std::string::npos, isOn);
        // One day leads into the event, and seven days lead past it.
        visitor.server().step(isOn ? 7 * 24 * 3600 : 24 * 3600);
    }
}

TEST(Season, HasAMissionThatEndsWithIt)
{
    constexpr int32_t Far = 14;
    Visitor visitor;
    visitor.enter();
    const auto mission = [&] {
        const Dictionary reply = visitor.post("login/download_user.php");
        for (const auto& [id, value] : reply.dictionary("user_mission"))
            if (value.dictionary()->number("mission_id") == Far) return *value.dictionary();
        return Dictionary::none();
    };
    const int64_t end = mission().number("end_time");
    // The season of this day ends with it.
    EXPECT_GT(end, SameMorning::Start);
    EXPECT_LT(end, SameMorning::Start + 24 * 3600);
    visitor.server().step(24 * 3600);
    // A day later the next season has begun, and the mission ends with that one, 21 days after the
    // last.
    EXPECT_EQ(mission().number("end_time"), end + 21 * 24 * 3600);
}
