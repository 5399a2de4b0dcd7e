/*
 * Plays a tower event from its first day to the one after next and checks what the server answers.
 * The fixture moves the server's clock until a tower stands and enters it, so each test begins
 * with an unclimbed one. All requests leave their answer in one shared dictionary, which the next
 * request replaces, and the player's standing is read out of it. So a check has to follow the
 * request that it is about. Where the battle itself does not matter, stages are won by a command
 * to the server instead of by requests.
 */
#include <algorithm>
#include <array>

#include "records/event/EventTowerLib.h"
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;
constexpr double Hour = 3600, Day = 24 * Hour;

class Tower : public testing::Test {
protected:
    Tower()
    {
        // Registers the player first: this also sets share().ownId, by which the ranking test
        // finds its own row.
        visitor.enter();
        // Until one stands; then the people of the world have a day to climb.
        for (int day = 0; day < 30 && !ask("login/download_event.php").has("event_tower_area_data"); ++day)
            visitor.server().step(Day);
        // The stage test reads its first standing from the answer to the request after this step,
        // so that request has to stay the last one here.
        visitor.server().step(Day);
        ask("event/tower/update_first.php");
    }

    // The reference returned is to reply itself. Another ask() changes what it shows, so take
    // numbers out of it before the next request.
    const Dictionary& ask(const std::string& path, const Dictionary& values = {})
    {
        reply = visitor.post(path, values);
        return reply;
    }
    int64_t enter(int stage_id)
    {
        return ask("battle/download.php", {{"event_flg", 4}, {"stage_id", stage_id}}).number("code");
    }
    // Goes through entering, updating and the result in this order. The codes of the first two are
    // dropped, so a caller who must know whether the win counted looks at the answer to the last.
    const Dictionary& win(int stage_id)
    {
        // Action points come back.
        visitor.server().step(Hour);
        enter(stage_id);
        ask("battle/update.php");
        return ask("battle/result.php");
    }
    int64_t release(int stage_id, int use_lomix = 0)
    {
        return ask("event/tower/update_release.php", {{"stage_id", stage_id}, {"use_lomix", use_lomix}})
            .number("code");
    }
    // Needs an answer that carries user_event_tower_data, such as that of a win or of
    // login/download_event.php.
    UserEventTower standing()
    {
        return readRecord<UserEventTower>(reply.dictionary("user_event_tower_data"));
    }

    Visitor visitor;
    Dictionary reply;
};

}  // namespace

TEST_F(Tower, IsClimbedBlockByBlock)
{
    EXPECT_EQ(standing().floor, 0);
    EXPECT_EQ(standing().floor_rank, 0);
    // Not reached yet, and not there.
    for (const int closed : {2302, 2303, 2399}) EXPECT_NE(enter(closed), Success) << closed;

    // The first clear lifts the floor from 0 to 5, pays 40 points and lists the next stage, 2302,
    // but not yet the one after it.
    ASSERT_EQ(win(2301).number("code"), Success);
    EXPECT_EQ(standing().floor, 5);
    EXPECT_EQ(standing().gacha_point, 40);
    EXPECT_EQ(reply.dictionary("event_extra_result").number("total_gacha_point_up"), 40);
    EXPECT_TRUE(reply.dictionary("first_clear").exists());
    EXPECT_TRUE(reply.dictionary("event_tower_stage_data").has("2302"));
    EXPECT_FALSE(reply.dictionary("event_tower_stage_data").has("2303"));

    // Three clears are all that it has.
    EXPECT_FALSE(win(2301).has("first_clear"));
    win(2301);
    // Three clears at 40 points make 120: repeats pay as much as the first, though first_clear
    // comes once.
    EXPECT_EQ(standing().total_gacha_point, 120);
    EXPECT_NE(enter(2301), Success);
}

TEST_F(Tower, OpensForItsPriceOnce)
{
    visitor.server().command("win 2301");
    visitor.server().command("win 2302");
    // Winning 2302 reaches 2303, but its lock still keeps the player out. Nor can 2302 be
    // released, or 2303 with use_lomix set.
    EXPECT_NE(enter(2303), Success);
    EXPECT_NE(release(2302), Success);
    EXPECT_NE(release(2303, 1), Success);
    const int64_t before = ask("login/download_user.php").dictionary("user_status").number("money");
    ASSERT_EQ(release(2303), Success);
    EXPECT_EQ(reply.dictionary("user_status").number("money"), before - 3000);
    EXPECT_EQ(reply.dictionary("event_tower_stage_data").dictionary("2303").number("lock_flg"), 0);
    EXPECT_NE(release(2303), Success);
    EXPECT_EQ(enter(2303), Success);
}

TEST_F(Tower, EachLockTakesItsOwnPrice)
{
    // Gives money, sp, lomix and stones in the order of the prices below. The stones come from
    // another request than the rest and must be taken out before the second one replaces reply.
    const auto purse = [&] {
        ask("login/download_event.php");
        const int32_t stones = standing().gacha_point;
        const Dictionary& status = ask("login/download_user.php").dictionary("user_status");
        return std::array{int32_t(status.number("money")), int32_t(status.number("sp")),
                          int32_t(status.number("give_lomix")), stones};
    };
    visitor.server().command("give 6:0:1000");
    for (const int won : {2301, 2302, 2304, 2305, 2306, 2306, 2306, 2306})
        visitor.server().command("win " + std::to_string(won));
    const struct {
        int stage, use_lomix;
        std::array<int32_t, 4> price;
    } Cases[] = {{2303, 0, {3000, 0, 0, 0}},
                 {2305, 1, {0, 0, 50, 0}},
                 {2307, 0, {0, 0, 0, 400}},
                 {2311, 1, {0, 0, 50, 0}}};
    for (const auto& [stage, use_lomix, price] : Cases) {
        SCOPED_TRACE(stage);
        auto left = purse();
        ASSERT_EQ(release(stage, use_lomix), Success);
        // Takes the price off all four amounts. For 2305 that is 50 off the third and 0 off the
        // others, so a lock that also took something else would fail.
        for (size_t of = 0; of < price.size(); ++of) left[of] -= price[of];
        EXPECT_EQ(purse(), left);
    }
}

TEST_F(Tower, SaysThatAPlayerCannotPay)
{
    for (const int won : {2301, 2302, 2304}) visitor.server().command("win " + std::to_string(won));
    while (ask("shop/set_time.php", {{"item_id", 21}}).number("code") == Success) continue;
    // The purchases before this go on until one is refused. The code must be exactly 102, not just
    // any failure.
    EXPECT_EQ(release(2305, 1), 102);
}

// Whoever stands right before the player is as far away as the player is told, in both rankings.
TEST_F(Tower, RanksThePlayerAmongOthers)
{
    for (const int won : {2301, 2301, 2302}) visitor.server().command("win " + std::to_string(won));
    ASSERT_EQ(ask("event/tower/download_ranking.php").number("code"), Success);
    EXPECT_EQ(reply.number("after_flg"), 0);
    const UserEventTower own = standing();
    const std::tuple<const char*, int32_t, int32_t, int32_t> Rankings[] = {
        {"1", own.floor, own.floor_rank, own.floor_to_next},
        {"2", own.total_gacha_point, own.gacha_point_rank, own.gacha_point_to_next}};
    for (const auto& [kind, points, place, toNext] : Rankings) {
        SCOPED_TRACE(kind);
        int32_t next = 0;
        bool isListed = false;
        const auto rows = readList<EventTowerRanking>(reply.dictionary("ranking_data").dictionary(kind));
        EXPECT_GT(rows.size(), 20u);
        for (const EventTowerRanking& row : rows) {
            // Equal points share a place, and the next place is skipped: 50, 40, 40, 30 are ranked
            // 1, 2, 2, 4.
            EXPECT_EQ(row.rank,
                      1 + std::ranges::count_if(rows, [&](auto& one) { return one.point > row.point; }));
            // The last row with more points wins, which is the nearest one if the list runs
            // downwards. With rows of 50 and 40 and a player at 30, next ends as 40 and toNext
            // must be 10.
            if (row.point > points) next = row.point;
            if (row.own_id != share().ownId) continue;
            isListed = true;
            EXPECT_EQ(row.point, points);
            EXPECT_EQ(row.rank, place);
        }
        // Without this, a list that lacks the player would skip the checks of points and place
        // unnoticed.
        EXPECT_TRUE(isListed);
        EXPECT_GT(toNext, 0);
        EXPECT_EQ(points + toNext, next);
    }
}

TEST_F(Tower, PaysForPlacesWhenItIsOverAndBeginsAnew)
{
    visitor.server().command("win 2301");
    visitor.server().step(7 * Day);
    ask("login/download_event.php");
    EXPECT_FALSE(reply.has("event_tower_area_data"));
    EXPECT_FALSE(reply.has("user_event_tower_data"));
    // Once it is over, the standing moves to a key of its own, and the floor of 5 is kept there.
    const Dictionary after = reply.dictionary("after_user_event_tower_data");
    EXPECT_EQ(after.number("floor"), 5);
    EXPECT_NE(enter(2302), Success);
    ask("event/tower/download_ranking.php");
    EXPECT_EQ(reply.number("after_flg"), 1);
    EXPECT_TRUE(reply.dictionary("after_ranking_data").has("1"));

    const auto rewards = [&] {
        int count = 0;
        for (const auto& [id, gift] : ask("login/download_present.php").dictionary("user_present"))
            count += gift.dictionary()->text("msg").starts_with("高塔排行獎勵");
        return count;
    };
    // Asking for the presents pays nothing by itself. The rewards appear after
    // login/download_user.php, and a second such request adds no more.
    EXPECT_EQ(rewards(), 0);
    ask("login/download_user.php");
    const int paid = rewards();
    EXPECT_GT(paid, 0);
    ask("login/download_user.php");
    EXPECT_EQ(rewards(), paid);

    visitor.server().step(14 * Day);
    ask("event/tower/update_first.php");
    EXPECT_TRUE(reply.has("user_event_tower_data"));
    // The new tower starts from 0 and does not carry on from the 5 floors of the last.
    EXPECT_EQ(standing().floor, 0);
    EXPECT_EQ(standing().gacha_point, 0);

    // Who is made to win in the next one has entered it.
    visitor.server().step(21 * Day);
    visitor.server().command("win 2301");
    ask("login/download_event.php");
    EXPECT_EQ(standing().floor, 5);
}
