#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "tests/server/Visitor.h"

// From the day between two seasons through a whole one.
TEST(Season, EventsTakeTurnsAndLeaveResults)
{
    Clock::freeze(1'400'000'000);
    Visitor visitor;
    visitor.enter();
    std::string kinds, results;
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
    EXPECT_EQ(kinds, "-11111112222222333333-1");
    EXPECT_EQ(results, "3333----1111---------33");
    Clock::release();
}
