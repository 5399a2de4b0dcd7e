#include <set>

#include "tests/server/OnePlayer.h"
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;

// What the player has at the start: the first four are the main party.
class ServerGrowthTest : public testing::Test {
protected:
    ServerGrowthTest()
    {
        visitor.enter();
        for (const auto& [u_id, chara] : charas()) own.push_back(static_cast<uint32_t>(toNumber(u_id)));
    }
    Dictionary charas() { return visitor.post("login/download_chara.php").dictionary("user_chara"); }
    // Their last one of a kind.
    uint32_t kind(int chara_id)
    {
        uint32_t found = 0;
        for (const auto& [u_id, chara] : charas())
            if (chara.dictionary()->number("chara_id") == chara_id)
                found = static_cast<uint32_t>(toNumber(u_id));
        return found;
    }
    Dictionary ask(const std::string& path, uint32_t base, uint32_t first, uint32_t second = 0)
    {
        return visitor.post(path,
                            {{"chara_uid", base}, {"chara_uid_arr1", first}, {"chara_uid_arr2", second}});
    }
    // With all others of a kind.
    Dictionary askWithAll(const std::string& path, uint32_t base, int chara_id)
    {
        Dictionary request{{"chara_uid", base}};
        for (const auto& [u_id, chara] : charas())
            if (chara.dictionary()->number("chara_id") == chara_id && toNumber(u_id) != base)
                request.set("chara_uid_arr" + toText(static_cast<int64_t>(request.size())), u_id);
        return visitor.post(path, request);
    }
    // What an awakening needs. With the one that each player has, there are five to awaken with.
    void giveForAwakening()
    {
        for (const char* things : {"1:33:4", "1:34:4", "5:0:100000"})
            EXPECT_EQ(visitor.server().command(std::string("give ") + things), "");
    }
    Dictionary sell(uint32_t first, uint32_t second = 0)
    {
        return visitor.post("chara/set_sale.php", {{"chara_uid1", first}, {"chara_uid2", second}});
    }
    void lock(uint32_t u_id)
    {
        visitor.post("chara/set_lock.php", {{"lock_data", Dictionary{{toText(int64_t{u_id}), 1}}}});
    }

    Visitor visitor;
    std::vector<uint32_t> own;
};

class GrowthRules : public OnePlayer {
protected:
    server::Reply grow(uint32_t base, uint32_t material)
    {
        Dictionary request{{"chara_uid", base}, {"chara_uid_arr1", material}};
        for (int place = 2; place <= d.DEF_CHARA_POWERUP_SELECT_MAX; ++place)
            request.set("chara_uid_arr" + std::to_string(place), 0);
        return answer(player, "powerup/set_chara.php", request);
    }
};

}  // namespace

TEST_F(ServerGrowthTest, WhoIsNeededIsNeitherSoldNorEaten)
{
    const uint32_t main = own[0], locked = own[6], free = own[5], other = own[7];
    lock(locked);
    for (const auto& [first, second] :
         {std::pair(main, 0u), {locked, 0u}, {free, main}, {free, free}, {0u, 0u}, {9999u, 0u}}) {
        EXPECT_NE(sell(first, second).number("code"), Success) << first << " " << second;
        EXPECT_NE(ask("powerup/set_chara.php", own[1], first, second).number("code"), Success)
            << first << " " << second;
    }
    EXPECT_NE(ask("powerup/set_chara.php", free, free).number("code"), Success);
    EXPECT_NE(ask("powerup/set_chara.php", 9999, free).number("code"), Success);
    EXPECT_EQ(charas().size(), own.size());
    // As the one who grows, a locked one may be chosen, and one of the main party.
    EXPECT_EQ(ask("powerup/set_chara.php", locked, free).number("code"), Success);
    EXPECT_EQ(ask("powerup/set_chara.php", main, other).number("code"), Success);
    EXPECT_EQ(charas().size(), own.size() - 2);
}

TEST_F(ServerGrowthTest, APowerupCostsGoldAndRaisesTheLevel)
{
    // A bear made for this gives 400 and more, which is at least level 5 of the third table.
    const Dictionary reply = ask("powerup/set_chara.php", own[0], kind(31));
    const Dictionary& result = reply.dictionary("result_data");
    EXPECT_EQ(reply.dictionary("user_status").number("money"), 10000 - 20);
    EXPECT_EQ(result.number("old_lv"), 1);
    EXPECT_GE(result.number("new_lv"), 5);
    EXPECT_GT(result.number("new_at"), result.number("old_at"));
    const Dictionary& grown = reply.dictionary("user_chara").dictionary(toText(int64_t{own[0]}));
    for (const char* key : {"lv", "lv_max", "exp", "at", "hp"})
        EXPECT_EQ(grown.number(key), result.number(std::string("new_") + key)) << key;
    // With level 2 the second total ends.
    EXPECT_EQ(reply.dictionary("exp_table").number("2"), 81);
}

TEST_F(GrowthRules, NobodyGrowsWithoutPaying)
{
    const uint32_t base = player.addChara(1), bear = player.addChara(31);
    player.status.money = 19;
    EXPECT_NE(grow(base, bear).code, server::success().code);
    EXPECT_TRUE(player.charas.contains(bear));
    player.status.money = 20;
    EXPECT_EQ(grow(base, bear).code, server::success().code);
    EXPECT_EQ(player.status.money, 0);
}

TEST_F(GrowthRules, AGreatSuccessBringsHalfAsMuchMore)
{
    player.status.money = 200 * 20;
    std::set<std::pair<bool, uint32_t>> successes;
    for (int time = 0; time < 200; ++time) {
        const uint32_t base = player.addChara(1);
        const Dictionary result = grow(base, player.addChara(31)).values.dictionary("result_data");
        successes.emplace(result.number("great_flg"), player.charas[base].exp);
    }
    EXPECT_EQ(successes, (std::set<std::pair<bool, uint32_t>>{{false, 400}, {true, 600}}));
}

TEST_F(ServerGrowthTest, OneOfItsOwnKindBreaksTheLimit)
{
    const uint32_t bear = kind(31);
    visitor.server().command("give 1:31:5");
    const Dictionary reply = askWithAll("powerup/set_chara.php", bear, 31);
    // Four times at most, each by two levels.
    EXPECT_EQ(reply.dictionary("result_data").number("new_lv_limit_num"), 4);
    EXPECT_EQ(reply.dictionary("result_data").number("new_lv_max"), 20 + 4 * 2);
}

TEST_F(ServerGrowthTest, AnAwakeningNeedsTheLevelAndTheRightMaterials)
{
    giveForAwakening();
    const uint32_t base = own[0];
    EXPECT_NE(ask("arousal/set_chara.php", base, kind(34)).number("code"), Success);
    // Each gives 6000, of which the fourth rarity needs 22376 for level 30.
    ASSERT_EQ(askWithAll("powerup/set_chara.php", base, 33).number("code"), Success);
    EXPECT_NE(ask("arousal/set_chara.php", base, own[5]).number("code"), Success);

    // They may be in vain, and are gone in any case.
    const Dictionary reply = askWithAll("arousal/set_chara.php", base, 34);
    ASSERT_EQ(reply.number("code"), Success);
    const bool hasSucceeded = reply.number("success_flg") == 1;
    const Dictionary& after = reply.dictionary("user_chara").dictionary(toText(int64_t{base}));
    EXPECT_EQ(after.number("arousal_quant"), hasSucceeded ? 0 : 1);
    // The second ability of the fourth rarity is 16000; before it, four materials were 20 each.
    EXPECT_EQ(reply.dictionary("user_status").number("money"), 10000 + 100000 - 4 * 20 - 16000);
    EXPECT_EQ(reply.text("ability_name"), hasSucceeded ? after.text("abi_name2") : "");
    EXPECT_EQ(kind(34), 0u);
}

TEST_F(ServerGrowthTest, AnAwakeningSucceedsAsOftenAsPromised)
{
    // Five times 24 of 160 points are 75 per cent.
    int awakened = 0;
    for (int player = 0; player < 20; ++player) {
        visitor.enter();
        giveForAwakening();
        askWithAll("powerup/set_chara.php", own[0], 33);
        const Dictionary reply = askWithAll("arousal/set_chara.php", own[0], 34);
        ASSERT_EQ(reply.number("code"), Success);
        awakened += reply.number("success_flg") == 1;
    }
    EXPECT_NEAR(awakened, 15, 4);
}

TEST_F(ServerGrowthTest, ASaleBringsGoldAndFate)
{
    // The fifth is of the second rarity, the sixth of the third, and a bear never brings fate.
    const struct {
        uint32_t u_id;
        int32_t money, fate;
    } Cases[] = {{own[4], 10200, 0}, {own[5], 10700, 1}, {kind(25), 11200, 1}};
    for (const auto& [u_id, money, fate] : Cases) {
        const Dictionary status = sell(u_id).dictionary("user_status");
        EXPECT_EQ(status.number("money"), money);
        EXPECT_EQ(status.number("fate"), fate);
    }
}
