/*
 * Checks how descriptions of keys are matched against requests, and how a fault is worded. Each
 * case pairs keys with a request in JSON; findFault gives an empty text if they fit, or else the
 * kind of fault and the key it concerns.
 */
#include "server/Keys.h"

#include <gtest/gtest.h>

#include "engine/data/Json.h"

using namespace server;

TEST(Keys, FindWhatIsWrongWithARequest)
{
    // Both keys must exist for the same number: uid1_3 goes with uid2_3, but uid2_4 lacks its
    // uid1_4, which is told as "missing: uid1_%d".
    const Keys draft{number("uid1_%d"), number("uid2_%d")};
    // Groups within groups are named from the inside out, as in "1 in 1 in each". An inner group
    // may be empty.
    const Keys rewards{group("each", {group("%d", {numbers("")})})};
    // Numbers end at 4294967295, the largest of 32 bits, and have no leading zero. Numbered keys
    // count from 1 in any order but without a gap: uid1 and uid3 alone are a fault.
    const struct {
        Keys keys;
        const char* request;
        const char* fault;
    } Cases[] = {
        {{number("id")}, R"({"id":"-7"})", ""},
        {{number("id")}, R"({"id":"4294967295"})", ""},
        {{number("id")}, R"({"id":"4294967296"})", "no number: id"},
        {{number("id")}, R"({"id":""})", "no number: id"},
        {{number("id")}, R"({"id":"7 "})", "no number: id"},
        {{number("id")}, R"({"id":"07"})", "no number: id"},
        {{number("id")}, R"({"id":{"1":"7"}})", "no number: id"},
        {{number("id")}, R"({})", "missing: id"},
        {{number("id")}, R"({"id":"7","Id":"7"})", "unknown: Id"},
        {{maybe(text("id"))}, R"({})", ""},
        {{flag("on")}, R"({"on":"2"})", "neither 0 nor 1: on"},
        {{numbers("uid")}, R"({})", ""},
        {{numbers("uid")}, R"({"uid2":"0","uid1":"5"})", ""},
        {{numbers("uid")}, R"({"uid1":"0","uid3":"5"})", "missing: uid"},
        {{numbers("uid")}, R"({"uid0":"0"})", "unknown: uid0"},
        {{numbers("uid")}, R"({"uid01":"0"})", "unknown: uid01"},
        {{texts("")}, R"({"1":"a.png","2":"b.png"})", ""},
        {{texts("")}, R"({"1":"a.png","x":"b.png"})", "unknown: x"},
        {draft, R"({})", ""},
        {draft, R"({"uid1_3":"7","uid2_3":"0"})", ""},
        {draft, R"({"uid1_3":"7","uid2_4":"0"})", "missing: uid1_%d"},
        {draft, R"({"uid1_":"7"})", "unknown: uid1_"},
        {draft, R"({"uid3_1":"7"})", "unknown: uid3_1"},
        {rewards, R"({"each":{"1":{"1":"3","2":"1"},"2":{}}})", ""},
        {rewards, R"({"each":{"1":{"1":"x"}}})", "no number: 1 in 1 in each"},
        {rewards, R"({"each":"1"})", "no group: each"},
        {{anything("save")}, R"({"save":{"1":{"2":"3"}}})", ""},
    };
    for (const auto& [keys, request, fault] : Cases)
        EXPECT_EQ(findFault(keys, Json::parse(request)), fault) << request;
}
