/*
 * Checks draws in two ways: by picking straight from the pools of a realm built here, and by
 * posting to gacha/set_chara.php as an entered visitor. The first way measures the rates over many
 * picks, the second shows what a draw costs, when it is refused and what it brings. Prices are
 * tested by the balance that the server reports before and after.
 */
#include "server/Draws.h"

#include "core/Str.h"
#include "tests/server/Visitor.h"

using namespace server;

namespace {

constexpr int Success = 100;

class Draws : public testing::Test {
protected:
    Draws() { visitor.enter(); }
    // Downloads the user anew at each call, so the balance is the server's and not one remembered
    // here. The currency is a key of user_status, such as "sp".
    int64_t held(const char* currency)
    {
        return visitor.post("login/download_user.php").dictionary("user_status").number(currency);
    }
    Dictionary draw(int gacha_id, int num_flg, int ticket_id = 0, int confirmed_flg = 0)
    {
        return visitor.post("gacha/set_chara.php", {{"gacha_id", gacha_id},
                                                    {"num_flg", num_flg},
                                                    {"ticket_id", ticket_id},
                                                    {"confirmed_flg", confirmed_flg}});
    }

    Visitor visitor;
};

}  // namespace

TEST_F(Draws, GiveWhatTheySay)
{
    // A multiple of 1000, so that Times / 1000 stays exact below. Chance strays most at an even
    // share: the root of 100000 * 0.5 * 0.5 is about 158, and five times that is just under 800.
    constexpr int Times = 100000;
    // Declared before the realm, so that the folder is destroyed after it.
    TemporaryFolder folder;
    Realm realm(readWorld(), Assets(""), folder.path(), 1);
    for (const auto& [id, draw] : realm.world.table("gacha")) {
        SCOPED_TRACE(id);
        const DrawPool pool(realm.world, *draw.dictionary());
        // Nobody who only helps others grow.
        for (const auto& rarity : pool.rarities())
            for (const uint32_t chara : rarity.charas)
                EXPECT_FALSE(realm.world.record("charas", chara).text("abilities").empty()) << chara;
        std::map<int64_t, int> drawn;
        for (int i = 0; i < Times; ++i)
            ++drawn[realm.world.record("charas", pool.pick(realm)).number("rare_id")];
        int all = 0;
        for (const std::string& rate : Str::split(draw.dictionary()->text("rare_rate"), ",")) {
            // A pair is a rarity and its share in thousandths: a share of 300 would expect 100000
            // / 1000 * 300 = 30000 picks.
            const auto pair = Str::splitNumbers(rate, ":");
            // Five times what chance strays by, at most.
            EXPECT_NEAR(drawn[pair[0]], Times / 1000 * pair[1], 800) << rate;
            all += pair[1];
        }
        // Shares that did not add up to 1000 would make the expected counts above wrong.
        EXPECT_EQ(all, 1000);
    }
}

TEST_F(Draws, HaveTheirPriceOnceAndTheirGuaranteeOnce)
{
    const auto lomix = [this] { return held("give_lomix"); };
    const int64_t before = lomix();
    // The first single one costs half.
    for (const int price : {150, 300}) {
        // Read again in each round, as the first draw has already lowered it.
        const int64_t left = lomix();
        EXPECT_EQ(draw(2, 1).number("code"), Success);
        EXPECT_EQ(lomix(), left - price);
    }
    EXPECT_EQ(lomix(), before - 450);
    // What there is no money, no ticket or no such draw for.
    for (const auto& [gacha_id, num_flg, ticket_id, confirmed_flg] : {std::array{3, 3, 0, 1},
                                                                      {4, 1, 0, 0},
                                                                      {4, 1, 6, 0},
                                                                      {5, 1, 3, 0},
                                                                      {2, 3, 0, 1},
                                                                      {2, 4, 0, 0},
                                                                      {1, 2, 0, 0},
                                                                      {99, 1, 0, 0},
                                                                      {6, 0, 0, 0}})
        EXPECT_NE(draw(gacha_id, num_flg, ticket_id, confirmed_flg).number("code"), Success) << gacha_id;

    // The first case above refused this very draw; with the gift it goes through.
    visitor.server().give("6:0:9000");
    const Dictionary reply = draw(3, 3, 0, 1);
    EXPECT_EQ(reply.dictionary("result_data").size(), 10u);
    EXPECT_EQ(reply.dictionary("user_gacha_first").dictionary("3").number("3"), 0);
    // The same ten without the guarantee succeed on the next line, so it is the guarantee that is
    // used up.
    EXPECT_NE(draw(3, 3, 0, 1).number("code"), Success);
    EXPECT_EQ(draw(3, 3).number("code"), Success);
}

// Of twenty who trust in chance alone, twelve have none.
TEST_F(Draws, TheTenWithAGuaranteeBringEverybodyOneOfTheBest)
{
    for (int player = 0; player < 20; ++player) {
        // A new player in each round, because the guarantee holds only once for each.
        visitor.enter();
        visitor.server().give("6:0:3000");
        const Dictionary reply = draw(3, 3, 0, 1);
        EXPECT_TRUE(std::ranges::any_of(reply.dictionary("result_data"), [](const auto& result) {
            return result.value.dictionary()->dictionary("user_chara").number("rare_id") == 5;
        })) << player;
    }
}

TEST_F(Draws, GloryPaysForAsManyAsCome)
{
    // One costs 200 points, and the second button draws as many as the rest allows.
    visitor.server().give("7:0:100");
    // 1000 points are there from the start. The 100 on top are a rest that pays for no draw.
    ASSERT_EQ(held("sp"), 1100);
    // The first button takes 200 of 1100 and leaves 900. The second then draws 900 / 200 = 4 times
    // and leaves 100, too little for the try after the loop.
    for (const auto& [num_flg, drawn, left] : {std::tuple(0, 1u, 900), {1, 4u, 100}}) {
        EXPECT_EQ(draw(1, num_flg).dictionary("result_data").size(), drawn);
        EXPECT_EQ(held("sp"), left);
    }
    EXPECT_NE(draw(1, 0).number("code"), Success);
}
