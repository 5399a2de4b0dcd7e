/*
 * Tests the rules of a single server::Player by calling its methods and the quest and mission
 * functions directly, without requests. A test sets the status, acts, and reads the player's own
 * fields or state records. Where time matters, the realm is stepped first and the player is then
 * brought up to date, because stepping alone is not what the checks look at.
 */
#include "server/Player.h"

#include "server/Missions.h"
#include "server/Quests.h"
#include "tests/server/OnePlayer.h"

using namespace server;

using PlayerTest = OnePlayer;

TEST_F(PlayerTest, TimeBringsActionPointsAndAClockSetBackTakesNoneAway)
{
    const int perPoint = d.DEF_USER_ACT_RECOVERY_TIME;
    player.status.act = 5;
    player.status.act_max = 20;
    player.status.rcvr_time = realm.now();
    // The steps build on each other. Two and a half points of time turn 5 into 7 and leave half a
    // point, which with the next one and a half gives 9. After a day backwards a single perPoint
    // is enough for 10, so the count goes on from the earlier time instead of waiting for the
    // clock to catch up. The long step stops at act_max. With an odd perPoint the halves would be
    // rounded down and could miss the ninth point.
    for (const auto& [seconds, act] : {std::pair(perPoint * 5 / 2, 7),
                                       // With what has begun before.
                                       {perPoint * 3 / 2, 9},
                                       {-86400, 9},
                                       {perPoint, 10},
                                       {perPoint * 100, 20},
                                       {-86400, 20},
                                       {perPoint, 20}}) {
        realm.step(seconds);
        player.recoverAct();
        EXPECT_EQ(player.status.act, act);
    }
}

TEST_F(PlayerTest, WhoGoesLeavesPartiesAndWeaponBehind)
{
    const uint32_t first = player.addChara(1), second = player.addChara(2), third = player.addChara(3);
    const uint32_t sword = player.addWeapon(1);
    player.charas[first].weapon_uid = player.charas[third].weapon_uid = sword;
    player.parties[1].chara_uid = {first, 0, second, third};
    player.expeditions[1].chara_uid = {0, first, 0, 0};
    player.removeChara(first);
    // The first place is not left empty: the next member, here from the third place, moves up into
    // it. The others keep their places.
    EXPECT_EQ(player.parties[1].chara_uid, (std::array{second, 0u, 0u, third}));
    // An expedition party closes no gaps, it only loses the member.
    EXPECT_EQ(player.expeditions[1].chara_uid, (std::array{0u, 0u, 0u, 0u}));
    EXPECT_TRUE(player.weapons.contains(sword));
    // It is remembered once, however often it came.
    player.removeChara(player.addChara(1));
    // The second one had an id of its own, so the list goes by the kind of character and not by
    // the single one.
    EXPECT_EQ(player.former_charas, std::vector{1u});
    player.removeWeapon(sword);
    // A weapon that goes is taken from whoever still carries it, so no id points to nothing.
    EXPECT_EQ(player.charas[third].weapon_uid, 0u);
}

TEST_F(PlayerTest, NothingIsOverdrawnOrOverfull)
{
    player.status.give_lomix = 5;
    player.status.purchase_lomix = 5;
    EXPECT_FALSE(player.spend(&_UserStatus::lomix, 11));
    // What was given is spent before what was bought: 7 takes all 5 given and 2 of the 5 bought,
    // which leaves 3. It also shows that the refused 11 had taken nothing.
    EXPECT_TRUE(player.spend(&_UserStatus::lomix, 7));
    EXPECT_EQ(player.status.give_lomix, 0);
    EXPECT_EQ(player.status.purchase_lomix, 3);
    player.earn(&_UserStatus::money, d.DEF_MAX_MONEY - 1);
    // Earnings beyond the limit are cut off, while take refuses a gift that does not fit whole.
    player.earn(&_UserStatus::money, d.DEF_MAX_MONEY);
    EXPECT_EQ(player.status.money, d.DEF_MAX_MONEY);
    // A gift waits until there is room for all of it.
    for (const int8_t kind : {d.DEF_REWARD_KIND_GOLD, d.DEF_REWARD_KIND_LOMIX})
        EXPECT_EQ(player.take({.kind = kind, .num = d.DEF_MAX_CHARGE}), kind == d.DEF_REWARD_KIND_LOMIX);
    EXPECT_FALSE(player.take({.kind = d.DEF_REWARD_KIND_LOMIX, .num = 1}));
    // The 3 bought do not count against this limit, or the full gift would have been refused
    // above.
    EXPECT_EQ(player.status.give_lomix, d.DEF_MAX_CHARGE);

    player.status.chara_max = 1;
    player.status.material_max = 10;
    // Two do not fit into room for one, and then not even one is handed out.
    EXPECT_FALSE(player.take({.pri_id = 1, .kind = d.DEF_REWARD_KIND_CHARA, .num = 2}));
    EXPECT_TRUE(player.charas.empty());
    EXPECT_TRUE(player.take({.pri_id = 1, .kind = d.DEF_REWARD_KIND_CHARA, .num = 1}));
    EXPECT_TRUE(player.take({.pri_id = 7, .kind = d.DEF_REWARD_KIND_MATERIAL, .num = 10}));
    // The room counts pieces of all materials together: the ten of material 7 leave none for
    // material 8.
    EXPECT_FALSE(player.take({.pri_id = 8, .kind = d.DEF_REWARD_KIND_MATERIAL, .num = 1}));
    EXPECT_FALSE(Player::spend(player.materials, 7, 11));
    EXPECT_TRUE(Player::spend(player.materials, 7, 10));
    // An entry that is spent down to nothing is removed, not kept with 0.
    EXPECT_TRUE(player.materials.empty());
}

TEST_F(PlayerTest, AFullGiftBoxLosesItsOldestGift)
{
    // The box holds 200, so the gifts 1 and 2 have made room for 201 and 202.
    for (uint32_t id = 1; id <= 202; ++id) player.addGift({.pri_id = id}, "");
    EXPECT_EQ(player.gifts.size(), 200u);
    EXPECT_EQ(player.gifts.begin()->second.pri_id, 3u);
    EXPECT_EQ(player.gifts.rbegin()->second.pri_id, 202u);
}

TEST_F(PlayerTest, LootWithoutRoomWaitsTenInAGiftAndTakesNoOtherGiftsPlace)
{
    player.status.material_max = 0;
    const auto find = [this](uint32_t material) {
        return player.takeLoot(
            {.pri_id = material, .kind = d.DEF_REWARD_KIND_MATERIAL, .num = 1, .name = "石"}, "");
    };
    player.addGift({.pri_id = 1}, "");
    const uint32_t treasure = player.last_gift;
    // Each stone is refused by the full store and joins a gift. The first gift takes ten and the
    // second the other two, so with the treasure there are three.
    for (int stone = 0; stone < 12; ++stone) EXPECT_FALSE(find(7));
    ASSERT_EQ(player.gifts.size(), 3u);
    EXPECT_EQ(player.gifts[treasure + 1].title, "石×10");
    EXPECT_EQ(player.gifts[treasure + 2].num, 2);
    // The term of 1 has run out after the two days below.
    player.addGift({.pri_id = 2}, "", 1);
    const uint32_t expiring = player.last_gift;
    realm.step(2 * 24 * 3600);
    while (player.gifts.size() < 200) player.addGift({.pri_id = 3}, "");
    // With the box full, loot pushes out no gift. It goes to the materials even though
    // material_max is 0.
    EXPECT_TRUE(find(8));
    EXPECT_EQ(player.materials[8], 1);
    // Others make room in this order.
    for (const uint32_t next : {expiring, treasure + 1, treasure + 2, treasure}) {
        // The expired gift goes first although it is the newest of the four, then the loot, and
        // the treasure last although it is the oldest.
        EXPECT_TRUE(player.gifts.contains(next));
        player.addGift({.pri_id = 4}, "");
        EXPECT_FALSE(player.gifts.contains(next));
        EXPECT_EQ(player.gifts.size(), 200u);
    }
}

TEST_F(PlayerTest, ADeedCountsForTheNewSeasonThoughTheLoginIsStillToCome)
{
    const std::string deed = "explore/result.php";
    sendMissionRewards(player);
    for (int season = 0; season < 2; ++season) {
        countDeed(player, deed);
        sendMissionRewards(player);
        // Thirty days are longer than a season of 21, so the second round falls into another one.
        // Were the count not started afresh by the deed itself, it would be 2 here.
        EXPECT_EQ(player.state<Deeds>().done_in_season[deed], 1);
        realm.step(30 * 24 * 3600);
    }
}

TEST_F(PlayerTest, AWonStageOpensTheNextOnceAndKeepsTheBestTime)
{
    player.status.country_id = player.status.area_id = player.status.stage_id = 1;
    EXPECT_TRUE(clearStage(player, 1, {3725, 2}, {1, 99}));
    EXPECT_FALSE(clearStage(player, 1, {9000, 3}, {3}));
    // stage_id is the stage now open, clear_id the last one won.
    EXPECT_EQ(player.status.stage_id, 2);
    EXPECT_EQ(player.status.clear_id, 1);
    for (int stage = 2; stage <= 5; ++stage) clearStage(player, stage, {600, 1}, {});
    EXPECT_EQ(player.status.area_id, 2);
    const auto& quests = player.state<QuestRecord>();
    const _BattleResultStageData best = describeBest(1, quests.best.at(1));
    // The time counts sixtieths of a second: 3725 is 62 seconds, or 1:02, and 5 left over, which
    // make 8 hundredths. The slower win with 9000 has changed neither time nor rank.
    EXPECT_EQ(std::tuple(best.rank, best.minute, best.second, best.milli), std::tuple(2, 1, 2, 8));
    // The first and the third of what the area lists.
    EXPECT_EQ(quests.drops.at(1).item_id1, 1);
    // Finds add up over both wins. Item 99 is not on the area's list and leaves no trace.
    EXPECT_EQ(quests.drops.at(1).item_id2, 0);
    EXPECT_EQ(quests.drops.at(1).item_id3, 3);

    // Nothing lies behind the last one.
    const uint32_t last = lastStage(player.realm.world);
    player.status.stage_id = last;
    clearStage(player, last, {600, 1}, {});
    followNewStages(player);
    EXPECT_EQ(player.status.stage_id, last);
    EXPECT_EQ(player.status.clear_id, last);

    // The fifth was the last one when it was won. Both the next login and another win lead on.
    for (const bool winsAgain : {false, true}) {
        player.status.stage_id = player.status.clear_id = 5;
        // The cast gives both branches the type void, as the conditional operator asks.
        winsAgain ? void(clearStage(player, 5, {600, 1}, {})) : followNewStages(player);
        EXPECT_EQ(player.status.stage_id, 6);
        EXPECT_EQ(player.status.clear_id, 5);
    }
    player.status.clear_id = 4;
    followNewStages(player);
    // The open stage is already ahead of the last one won, so nothing moves.
    EXPECT_EQ(player.status.stage_id, 6);
}

TEST_F(PlayerTest, ClearsAreCountedUntilTheQuestOpensAnew)
{
    // The last show of the circus can be seen once, for a week of two.
    constexpr int32_t Circus = 11, LastShow = 1030;
    constexpr int64_t Day = 24 * 60 * 60;
    // Stops when the area has been open for a day at most. Five days later it is then still open,
    // and after eight the week is over.
    while (describeEventArea(player, Circus).start_date < realm.now() - Day ||
           describeEventArea(player, Circus).start_date > realm.now())
        realm.step(Day);
    const _QuestEventAreaData open = describeEventArea(player, Circus);
    EXPECT_EQ(open.end_date - open.start_date, 7 * Day);
    EXPECT_TRUE(clearEventStage(player, LastShow));
    EXPECT_FALSE(hasClearsLeft(player, LastShow));
    EXPECT_FALSE(clearEventStage(player, LastShow));
    realm.step(5 * Day);
    EXPECT_EQ(eventClears(player, LastShow), 1);
    realm.step(3 * Day);
    EXPECT_EQ(describeEventArea(player, Circus).start_date, open.start_date + 14 * Day);
    // Once the week has ended, the count belongs to the next opening, 14 days after the last, even
    // before that begins.
    EXPECT_EQ(eventClears(player, LastShow), 0);
    EXPECT_TRUE(clearEventStage(player, LastShow));
}
