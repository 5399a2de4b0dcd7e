/*
 * Checks what a player receives for missions, battles, purchases, events and weapons taken apart,
 * and what is charged for more room. The tests set up the player, call the server's functions or
 * answer directly, and compare the status, materials, gifts and box points afterwards. Event tests
 * first wait for their event, as points are kept for the one that is running.
 */
#include "core/Str.h"
#include "server/Battles.h"
#include "server/Boxes.h"
#include "server/ExtraEvent.h"
#include "server/Missions.h"
#include "server/Purchases.h"
#include "server/Tower.h"
#include "tests/server/OnePlayer.h"

using namespace server;

namespace {

// What players are given for what they do, and pay.
class RewardsTest : public OnePlayer {
protected:
    // Wins the stage with this character alone.
    void win(Clear (*clear)(Player&, const BattlePromise&, Reply&), uint32_t stage_id, uint32_t chara_id)
    {
        // The other three places become 0, so no other member can add a bonus.
        player.parties[1].chara_uid = {player.addChara(chara_id)};
        Reply result;
        clear(player, {.stage_id = stage_id, .reward = {.party_id = 1}}, result);
    }
};

}  // namespace

TEST_F(RewardsTest, WhatAMissionGivesWaitsForRoomAmongTheGifts)
{
    constexpr int32_t FifteenWeapons = 5;
    for (int weapon = 0; weapon < 15; ++weapon) player.addWeapon(1);
    noteMissions(player);
    // The reward is three pieces and there is room for two. It is not split: all three wait in one
    // gift.
    player.status.material_max = 2;
    EXPECT_EQ(answer(player, "mission/result.php", {{"mission_id", FifteenWeapons}}).code, success().code);
    ASSERT_EQ(player.gifts.size(), 1u);
    EXPECT_EQ(player.gifts.begin()->second.pri_id, 7u);
    EXPECT_EQ(player.gifts.begin()->second.num, 3);
}

TEST_F(RewardsTest, PlatinumMembersFindMoreChests)
{
    for (uint32_t& member : player.parties[1].chara_uid) member = player.addChara(1);
    player.status.stage_id = 41;
    player.status.lv = 50;
    // Beside that of the boss, which is always there.
    const auto chests = [this] {
        ptrdiff_t count = 0;
        for (int time = 0; time < 1000; ++time) {
            const auto battle = makeBattle(player, int8_t(d.DEF_QUEST_KIND_NORMAL), 41, 1, 900004);
            // The list has one entry for each enemy, and 0 stands for no chest.
            for (const std::string& chest : Str::split(battle.reward.enemy_drop_flg, ","))
                count += chest != "0";
        }
        // Takes away the chest of the boss, one for each of the 1000 battles.
        return double(count - 1000);
    };
    const auto reward = [this] {
        return makeBattle(player, int8_t(d.DEF_QUEST_KIND_NORMAL), 41, 1, 900004).reward;
    };
    // Both measurements must be made before the payment, which changes the player for the rest of
    // the test.
    const auto few = reward();
    const double before = chests();
    player.all_payment = 60000;
    const auto more = reward();
    EXPECT_EQ(more.drop_money, few.drop_money * 12 / 10);
    EXPECT_EQ(more.chara_exp, few.chara_exp * 12 / 10);
    // Chests are drawn by chance, so the ratio may lie between 1.07 and 1.23. Money and experience
    // are fixed and compared exactly.
    EXPECT_NEAR(chests() / before, 1.15, 0.08);
    // And their expeditions of a quarter of an hour take a tenth less.
    player.status.explore_max = 1;
    player.expeditions[1] = {.party_id = 1, .chara_uid = player.parties[1].chara_uid};
    answer(player, "explore/set_start.php", {{"party_id", 1}, {"explore_id", 1}});
    // 900 seconds less a tenth are 810.
    EXPECT_EQ(player.expeditions[1].clear_time, int32_t(realm.now()) + 900 * 9 / 10);
}

TEST_F(RewardsTest, ACampaignPaysOnceForJustWhatItAsks)
{
    // It is not the first purchase, which has gifts of its own. The first steps are 500 and 2000.
    player.all_payment = 100;
    // The purchases add up to 500, 600, 1700 and 2230. The first meets the first step exactly, the
    // next two bring nothing new, and the last passes 2000 and brings the second gift.
    for (const auto& [product, gifts] : {std::pair("tesmir_jewel_g_ob_m", 1u),
                                         {"tesmir_jewel_g_ob_100", 1u},
                                         {"tesmir_jewel_g_ob_1100", 1u},
                                         {"tesmir_jewel_g_ob_530", 2u}}) {
        realm.accounts.orders.set(product, Dictionary{{"uid", player.own_id}, {"product_id", product}});
        creditPurchases(player);
        EXPECT_EQ(player.gifts.size(), gifts) << product;
    }
    EXPECT_EQ(player.status.purchase_lomix, 500 + 100 + 1100 + 530);
}

// The boxes hold 1000 each, and that of the weapons grows a hundred times at most.
TEST_F(RewardsTest, NobodyPaysForRoomThatDoesNotCome)
{
    const struct {
        // Each case leaves room for just one extension of 5: 995 reaches 1000, and 99 extensions
        // become 100. The 545 is what 50 grows to after 99 of them.
        const char* path;
        int16_t charas, weapons;
        int8_t weaponsGrew;
    } Cases[] = {{"shop/set_chara_ext.php", 995, 50, 0},
                 {"shop/set_weapon_ext.php", 50, 995, 0},
                 {"shop/set_weapon_ext.php", 50, 545, 99}};
    for (const auto& [path, charas, weapons, weaponsGrew] : Cases) {
        SCOPED_TRACE(testing::Message() << path << " after " << int(weaponsGrew));
        player.status.chara_max = charas;
        player.status.weapon_max = weapons;
        player.status.weapon_ext_cnt = weaponsGrew;
        // Enough for ten extensions at 100 each, so the second request is not refused for want of
        // lomix.
        player.status.give_lomix = 1000;
        EXPECT_EQ(answer(player, path, {}).code, success().code);
        EXPECT_NE(answer(player, path, {}).code, success().code);
        EXPECT_EQ(player.status.chara_max + player.status.weapon_max, charas + weapons + 5);
        // Only the extension that came was paid for.
        EXPECT_EQ(player.status.give_lomix, 900);
    }
}

TEST_F(RewardsTest, AGuestInTheTowerFindsHalfAsManyStonesMore)
{
    const int32_t tower = waitFor(int8_t(d.DEF_EVENT_KIND_TOWER));
    // The second win adds to the first: 40 alone, then 60 for the guest, which is 40 and half of
    // it.
    for (const auto& [chara_id, stones] : {std::pair(1u, 40), {14u, 40 + 60}}) {
        win(clearTowerBlock, 2301, chara_id);
        EXPECT_EQ(boxPoints(player, tower), stones);
        EXPECT_EQ(player.state<TowerClimb>().stones, stones);
    }
}

TEST_F(RewardsTest, AGuestOfTheExtraEventEarnsHalfAsMuchMore)
{
    const int32_t event = waitFor(int8_t(d.DEF_EVENT_KIND_EXTRA));
    // The stage brings 45 points at least and 60 at most.
    for (const auto& [chara_id, honey, least, most] :
         {std::tuple(1u, 24, 45, 60), {25u, 24 + 36, 45 + 22, 60 + 30}}) {
        // The reward for 50 has been given, the next one is for 150.
        int32_t& points = stateIn<ExtraDeeds>(player, eventNow(realm)).points = 50;
        // The points start from 50 again in each round, while the honey adds up. Half more than 45
        // is 67, rounded down, and half more than 60 is 90.
        win(clearExtraStage, 2102, chara_id);
        EXPECT_EQ(boxPoints(player, event), honey);
        EXPECT_GE(points, 50 + least);
        EXPECT_LE(points, 50 + most);
        // Even the guest's best, 50 + 90 = 140, stays below 150, so no reward may have been sent.
        EXPECT_TRUE(player.gifts.empty());
    }
}

TEST_F(RewardsTest, AWeaponTakenApartAlwaysGivesItsMainMaterial)
{
    constexpr uint32_t Sword = 21;
    constexpr int32_t Main = 13;
    player.status.money = 20 * 5000;
    player.status.material_max = 200;
    for (int weapon = 0; weapon < 20; ++weapon) {
        // The index operator creates the entry with 0 if it is missing, so the first comparison
        // works too.
        const int32_t before = player.materials[Main];
        answer(player, "tw_weapon/result.php", {{"weapon_uid", player.addWeapon(Sword)}});
        EXPECT_GT(player.materials[Main], before);
    }
}
