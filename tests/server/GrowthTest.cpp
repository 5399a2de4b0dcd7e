#include "server/Player.h"
#include "server/World.h"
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

TEST_F(ServerGrowthTest, OneOfItsOwnKindBreaksTheLimit)
{
    const uint32_t bear = kind(31);
    visitor.server().command("give 1:31:5");
    std::vector<uint32_t> bears;
    for (const auto& [u_id, chara] : charas())
        if (chara.dictionary()->number("chara_id") == 31) bears.push_back(uint32_t(toNumber(u_id)));
    ASSERT_EQ(bears.size(), 7u);
    Dictionary request{{"chara_uid", bear}};
    int place = 0;
    for (uint32_t u_id : bears)
        if (u_id != bear) request.set("chara_uid_arr" + toText(int64_t{++place}), u_id);
    const Dictionary reply = visitor.post("powerup/set_chara.php", request);
    // Four times at most, each by two levels.
    EXPECT_EQ(reply.dictionary("result_data").number("new_lv_limit_num"), 4);
    EXPECT_EQ(reply.dictionary("result_data").number("new_lv_max"), 20 + 4 * 2);
}

TEST_F(ServerGrowthTest, AnAwakeningNeedsTheLevelAndTheRightMaterials)
{
    for (const char* things : {"1:33:4", "1:34:4", "5:0:100000"})
        EXPECT_EQ(visitor.server().command(std::string("give ") + things), "");
    const uint32_t base = own[0];
    EXPECT_NE(ask("arousal/set_chara.php", base, kind(34)).number("code"), Success);
    // Each gives 6000, of which the fourth rarity needs 22376 for level 30.
    while (const uint32_t bear = kind(33))
        ASSERT_EQ(ask("powerup/set_chara.php", base, bear).number("code"), Success);
    EXPECT_NE(ask("arousal/set_chara.php", base, own[5]).number("code"), Success);

    // Of 160 points each gives 15, so it may fail; they are gone in any case.
    Dictionary request{{"chara_uid", base}};
    for (const auto& [u_id, chara] : charas())
        if (chara.dictionary()->number("chara_id") == 34)
            request.set("chara_uid_arr" + toText(static_cast<int64_t>(request.size())), u_id);
    ASSERT_EQ(request.size(), 6u);
    const Dictionary reply = visitor.post("arousal/set_chara.php", request);
    ASSERT_EQ(reply.number("code"), Success);
    const bool hasSucceeded = reply.number("success_flg") == 1;
    const Dictionary& after = reply.dictionary("user_chara").dictionary(toText(int64_t{base}));
    EXPECT_EQ(after.number("arousal_quant"), hasSucceeded ? 0 : 1);
    EXPECT_EQ(reply.text("ability_name"), hasSucceeded ? after.text("abi_name2") : "");
    EXPECT_EQ(kind(34), 0u);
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
