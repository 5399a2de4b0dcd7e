#include "tests/app/Deeds.h"

namespace {

using Ways = std::vector<const char*>;
// Nothing at all, or something else than an answer.
const Ways Unheard = {"404", "503", "empty", "silent"};
// Or an answer that is lost after the server has done its work.
const Ways All = {"404", "503", "empty", "silent", "cut", "badsign"};

bool offersRetry(const Deed& deed)
{
    return deed.path != std::string_view("friend/set_apply.php");
}

// Does what asks the server for anything, while each request fails once in one of the ways. With
// --gtest_shuffle each round of --gtest_repeat has the ways in another order.
void doSome(int test, const Ways& ways, const char* answer,
            const std::function<void(Veteran&, const Deed&)>& then)
{
    Veteran game;
    auto turn = size_t(testing::UnitTest::GetInstance()->random_seed());
    for (const Deed& deed : someDeeds(test)) {
        const char* way = ways[turn++ % ways.size()];
        SCOPED_TRACE(std::string(deed.path) + " " + way);
        const int before = game.server().changes(deed.path);
        EXPECT_TRUE(game.server().fail(deed.path, way));
        game.begin(deed);
        game.answer(offersRetry(deed) ? answer : "Close");
        then(game, deed);
        if (deed.acts) {
            EXPECT_EQ(game.server().changes(deed.path) - before, 1);
        }
        EXPECT_TRUE(game.findHome());
    }
}

}  // namespace

TEST(FailedRequests, ThatAreTriedAgainAreDoneOnce)
{
    doSome(0, All, "Retry", [](Veteran& game, const Deed& deed) {
        // Otherwise the player asks anew.
        if (!offersRetry(deed)) game.begin(deed);
        game.run(4);
        EXPECT_FALSE(game.sees("Popup/Button/Retry.png"));
    });
}

TEST(FailedRequests, WhoseAnswerIsLostAreDoneOnceThoughTroubleFollows)
{
    const Ways troubles = {"DB_CONNECT_ERROR", "TIMEOUT_ERROR", "404", "503"};
    Veteran game;
    auto turn = size_t(testing::UnitTest::GetInstance()->random_seed());
    for (const Deed& deed : someDeeds(2)) {
        if (!offersRetry(deed)) continue;
        if (!deed.acts) {
            // The next one may need what this one brings.
            game.begin(deed);
            game.run(4);
            EXPECT_TRUE(game.findHome());
            continue;
        }
        const char* trouble = troubles[turn++ % troubles.size()];
        SCOPED_TRACE(std::string(deed.path) + " " + trouble);
        const int before = game.server().changes(deed.path);
        game.server().fail(deed.path, "cut");
        game.begin(deed);
        game.until("Popup/Button/Retry.png");
        game.server().fail(deed.path, trouble);
        game.answer("Retry");
        game.answer("Retry");
        game.run(4);
        EXPECT_EQ(game.server().changes(deed.path) - before, 1);
        EXPECT_TRUE(game.findHome());
    }
}

TEST(FailedRequests, ThatAreGivenUpLeadHomeAndAreDoneOnceLater)
{
    doSome(1, Unheard, "Giveup", [](Veteran& game, const Deed& deed) {
        ASSERT_TRUE(game.findHome());
        game.begin(deed);
        game.run(4);
    });
}

// Those that a new player's first start sends, one after the other.
TEST(FailedRequests, OfAFirstStartLeadHomeInTheEnd)
{
    std::vector<std::string> paths;
    {
        Homecoming game;
        for (const auto& asked : game.server().requests())
            if ((asked.method == "POST" || asked.path.starts_with("app/fast")) &&
                !std::ranges::count(paths, asked.path))
                paths.push_back(asked.path);
    }
    auto turn = size_t(testing::UnitTest::GetInstance()->random_seed());
    for (const std::string& path : paths) {
        const char* way = All[turn++ % All.size()];
        SCOPED_TRACE(path + " " + way);
        Game game;
        if (!game.server().fail(path, way)) continue;
        EXPECT_TRUE(findHome(game));
        EXPECT_EQ(game.server().gets("app/fast_reg"), 1 + (path == "app/fast_reg"));
    }
}
