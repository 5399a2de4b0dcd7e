/*
 * Tests the server's side of a battle, from download through update to result, as a visiting phone
 * sees it. Download hands out the battle, the first update takes its price, and result checks what
 * the phone has counted before it pays. Between update and result a battle can be continued from
 * what the phone has saved. Code 100 means accepted, 907 refused, and the server's own clock and
 * commands move a player to the state a test needs.
 */
#include <gtest/gtest.h>

#include "core/DefineLib.h"
#include "core/File.h"
#include "core/UserLib.h"
#include "engine/data/Fill.h"
#include "records/battle/BattleData.h"
#include "records/battle/BattleReturnLib.h"
#include "records/quest/ExploreLib.h"
#include "tests/server/Visitor.h"

namespace {

// Gives each test a fresh visitor who has entered, and the short ways through a battle that the
// tests share.
class Battles : public testing::Test {
protected:
    Battles()
    {
        visitor.enter();
        // The definitions have to be stored before a test calls define(), which reads paths and
        // quest kinds from them.
        DefineLib::writeData(visitor.post("define/download.php").dictionary("define_data"));
    }
    // With what the phone has kept.
    Dictionary goOn()
    {
        return visitor.say(
            "battle/download_return.php",
            {{"not_ver_chk", 0}, {"not_mainte_chk", 0}, {"save_data", BattleReturnLib::readBattleSave()}});
    }
    // What the result of a battle brings when the phone has counted this.
    Dictionary win(int stage_id, Dictionary count = {}, int kind = 0)
    {
        // The three requests must come in this order, because a result counts only for a battle
        // that update has begun. The rush order is copied from the download, since the server
        // compares it with its own and refuses another.
        const auto battle = readRecord<BattleData>(
            visitor.post("battle/download.php", {{"event_flg", kind}, {"stage_id", stage_id}}));
        visitor.post("battle/update.php");
        count.set("rush_chara_cycle", writeList(battle.rush.rush_chara_cycle));
        return visitor.post("battle/result.php", count);
    }
    // Asked afresh from the server each time, so that it shows what was really taken.
    int act() { return int(visitor.post("login/download_user.php").dictionary("user_status").number("act")); }

    Visitor visitor;
};

}  // namespace

TEST_F(Battles, AreWhatTheStageHoldsAndArePaidOnce)
{
    // Looking at a battle is free. The price is taken by the first update, and a repeated one, as
    // after a lost answer, must not take it again.
    const int before = act();
    const Dictionary reply = visitor.post("battle/download.php", {{"stage_id", 1}});
    auto battle = readRecord<BattleData>(reply);
    ASSERT_TRUE(battle.complete());
    EXPECT_EQ(battle.members.size(), 5u);
    EXPECT_EQ(battle.stage.battle_cnt, 2);
    EXPECT_EQ(battle.pasSkills.size(), 2u);
    for (const auto& member : battle.members) EXPECT_GT(member.hp, 0);
    for (const auto& skill : battle.actSkills) EXPECT_GT(skill.use_point, 0);
    EXPECT_TRUE(reply.dictionary("settlement_data").exists());
    EXPECT_EQ(act(), before);

    EXPECT_GT(visitor.post("battle/update.php").number("local_time"), 0);
    visitor.post("battle/update.php");
    EXPECT_EQ(act(), before - battle.stage.act);
}

TEST_F(Battles, HaveABlowForAnEmptyHandToo)
{
    // The second member's weapon goes to the first.
    constexpr int Leader = 1, Second = 2;
    const Dictionary weapons = visitor.post("login/download_weapon.php").dictionary("user_weapon");
    // The weapon's owner is known only from chara_uid, so the list is searched for the second
    // member's weapon, which is then equipped to the leader.
    for (const auto& [u_id, weapon] : weapons)
        if (weapon.dictionary()->number("chara_uid") == Second)
            visitor.post("weapon/set_equip.php", {{"weapon_uid", u_id}, {"chara_uid", Leader}});
    const auto battle = readRecord<BattleData>(visitor.post("battle/download.php"));
    EXPECT_GT(battle.weapons[0].weapon_id, 0u);
    EXPECT_EQ(battle.weapons[1].weapon_id, 0u);
    // An empty hand still needs an effect to show its blow, so it is 1 and not 0.
    EXPECT_EQ(battle.weapons[1].effect, 1);
    // Others may say nothing of it.
    EXPECT_EQ(readRecord<_BattleWeaponData>({{"weapon_id", 0}, {"effect", 0}}).effect, 1);
    // With a weapon but no effect given, the weapon's kind takes its place.
    EXPECT_EQ(readRecord<_BattleWeaponData>({{"weapon_id", 5}, {"kind", 3}}).effect, 3);
}

TEST_F(Battles, WaitForNobodyWhoMayNotFight)
{
    const struct {
        Dictionary request;
        int code;
    } Cases[] = {
        {{{"stage_id", 50}}, 907},                      // not reached yet
        {{{"stage_id", 999}}, 907},                     // there is none
        {{{"stage_id", 5102}, {"event_flg", 5}}, 907},  // the stage before it is not cleared
        {{{"party_id", 2}}, 907},                       // an empty party
        {{{"friend_id", 999999}}, 907}                  // nobody
    };
    for (const auto& [request, code] : Cases)
        EXPECT_EQ(visitor.post("battle/download.php", request).number("code"), code) << Json::write(request);

    // The way is open up to the stage after the last one won.
    EXPECT_TRUE(visitor.server().command("win 999").starts_with("error"));
    // Winning up to 6 opens 7 but not 8. The command answers with an empty text when it has
    // worked, and the failed one before has left the player where he was.
    EXPECT_EQ(visitor.server().command("win 6"), "");
    EXPECT_TRUE(visitor.post("battle/download.php", {{"stage_id", 7}}).dictionary("stage_data").exists());
    EXPECT_EQ(visitor.post("battle/download.php", {{"stage_id", 8}}).number("code"), 907);
}

TEST_F(Battles, GoOnAsThePhoneHasKeptThem)
{
    // Without a stored picture there would be nothing to fetch, and the comparison of the download
    // lists at the end would prove nothing.
    visitor.addAsset(fill(define().DEF_IMG_ENEMY_ZIP_PATH, 1), "picture");
    const Dictionary begun = visitor.post("battle/download.php", {{"stage_id", 1}});
    auto battle = readRecord<BattleData>(begun);
    ASSERT_TRUE(battle.complete());
    visitor.post("battle/update.php");
    // The answer 0 tells the phone to keep its saved battle; it turns to 1 once the battle is
    // paid.
    EXPECT_EQ(visitor.post("battle/return_delete_check.php").number("return_data_delete"), 0);

    // Changes that only the phone can know, which must come back, and a reward of a million, which
    // the server must replace by its own.
    battle.members[1].hp = 7;
    battle.members[1].at_up_turn[2] = {5, 6};
    battle.reward.drop_money = 1'000'000;
    BattleProgress progress{.wave = 1, .rushGauge = 300};
    ASSERT_TRUE(BattleReturnLib::writeBattle(battle, progress));
    const Dictionary reply = goOn();
    auto back = readRecord<BattleData>(reply);
    ASSERT_TRUE(back.complete());
    EXPECT_EQ(back.members[1].hp, 7);
    EXPECT_EQ(back.members[1].at_up_turn[2], (std::vector<int32_t>{5, 6}));
    // Members are keyed from 1 in the reply, so the member at index 1 is found under "2".
    EXPECT_TRUE(reply.dictionary("chara_data").dictionary("2").array("at_up_turn").exists());
    EXPECT_NE(back.members[0].age, -1);
    // What was promised stays so.
    EXPECT_LT(back.reward.drop_money, 1'000'000);
    const auto now = readRecord<BattleProgress>(reply);
    EXPECT_EQ(now.wave, 1);
    EXPECT_EQ(now.rushGauge, 300);
    // It may have lost its pictures meanwhile.
    EXPECT_GT(begun.number("dl_num"), 0);
    // The list is sent again in full, not only what was not fetched the first time.
    EXPECT_EQ(reply.dictionary("dl_list"), begun.dictionary("dl_list"));
}

TEST_F(Battles, KeepALimitThatThePhoneHasLost)
{
    // Stage 14 has a time limit, and the stage before it must be won to get there.
    visitor.server().win(13);
    auto battle = readRecord<BattleData>(visitor.post("battle/download.php", {{"stage_id", 14}}));
    ASSERT_TRUE(battle.complete());
    visitor.post("battle/update.php");
    battle.time.now = 100;
    ASSERT_TRUE(BattleReturnLib::writeBattle(battle, {}));
    // In the first round the phone's save says that 100 seconds are left. The file with the time
    // is dropped at the end of that round, so in the second the server has to fill in the full
    // limit of 7200 seconds.
    for (const float left : {100, 120 * 60}) {
        const auto time = readRecord<_BattleTimeData>(goOn().dictionary("time_data"));
        EXPECT_EQ(time.max, 120 * 60);
        EXPECT_EQ(time.now, left);
        File::dropFile(BattleReturnLib::saveFile(8));
    }
}

TEST_F(Battles, ArePaidOnceForWhatHasHappened)
{
    // The second entry is the rush of this battle: 40 taps, experience and a star.
    const auto rush = [](const Dictionary& other = {}) {
        // A result that adds up: the taps 0 and 40 give the total of 40, and the longest rush is
        // 40 as well. Each row below replaces a few of these entries, so that only the named ones
        // can be the reason for a refusal.
        Dictionary result{{"rush_chara_cycle", Dictionary{{"1", 1}}},
                          {"rush_tap_each", Dictionary{{"1", 0}, {"2", 40}}},
                          {"rush_reward_each", Dictionary{{"1", Dictionary{{"1", 2}, {"2", 3}}},
                                                          {"2", Dictionary{{"1", 2}, {"2", 3}}}}},
                          {"use_cnt", 1},
                          {"tap_cnt", 40},
                          {"max_tap_cnt", 40},
                          {"fate_cnt", 1}};
        for (const auto& [key, value] : other) result.set(key, value);
        return result;
    };
    const auto post = [&](const Dictionary& result) { return visitor.post("battle/result.php", result); };
    // Without a battle the answer is 910, not the 907 for a result that cannot be true.
    EXPECT_EQ(post(rush()).number("code"), 910);
    auto battle = readRecord<BattleData>(visitor.post("battle/download.php", {{"stage_id", 1}}));
    ASSERT_TRUE(battle.complete());
    EXPECT_EQ(battle.userExp.front(), 50);
    visitor.post("battle/update.php");
    // Taken after update, so that the differences below hold the reward alone.
    const Dictionary before = visitor.post("login/download_user.php").dictionary("user_status");

    // In a quarter of a minute, though each of them could have been.
    constexpr int Many = 1000;
    Dictionary taps, rewards;
    for (int64_t one = 1; one <= Many; ++one) {
        taps.set(toText(one), 1);
        rewards.set(toText(one), Dictionary{{"1", 2}, {"2", 3}});
    }
    // The totals agree with each other, a thousand rushes of one tap and one star each. Only the
    // time is too short, as 900 counts are 15 seconds.
    const Dictionary manyRushes{{"rush_tap_each", taps}, {"rush_reward_each", rewards},
                                {"use_cnt", Many},       {"tap_cnt", Many},
                                {"max_tap_cnt", 1},      {"fate_cnt", Many},
                                {"time_cnt", 900}};
    // Some rows break a sum, such as 41 taps where the rushes hold 40. Others break a bound: five
    // members down is the whole party, while four is accepted below. The two large numbers each
    // fit in 32 bits with a sign, but their sum of 4,000,000,000 does not. The row with 61 taps
    // agrees with itself and is refused for the length of its rush alone.
    const Dictionary impossible[] = {
        {{"rush_chara_cycle", Dictionary{{"1", 2}}}},
        {{"tap_cnt", 41}},
        {{"max_tap_cnt", 39}},
        {{"fate_cnt", 2}},
        {{"bear_cnt", 1}},
        {{"use_cnt", 3}},
        {{"use_cnt", -1}},
        {{"rush_gauge", 1001}},
        {{"down_cnt", 5}},
        // It takes a rush to win in no time.
        {{"time_cnt", 0}, {"use_cnt", 0}, {"tap_cnt", 0}, {"max_tap_cnt", 0}, {"fate_cnt", 0}},
        {{"time_cnt", -1}},
        {{"time_cnt", 2'000'000'000}, {"range_dmg_cnt", 2'000'000'000}},
        // Nobody has paid for it.
        {{"continue_cnt", 1}},
        manyRushes,
        {{"rush_tap_each", Dictionary{{"1", 0}, {"2", 61}}}, {"tap_cnt", 61}, {"max_tap_cnt", 61}},
        {{"rush_reward_each",
          Dictionary{{"1", Dictionary{{"1", 2}, {"2", 3}}}, {"2", Dictionary{{"1", 1}, {"2", 3}}}}}}};
    // A refusal must not end the battle, or the honest result after the loop would not be paid.
    for (const Dictionary& one : impossible)
        EXPECT_EQ(post(rush(one)).number("code"), 907) << Json::write(one);

    // The last one standing has won it, late.
    const Dictionary reply = post(rush({{"rush_gauge", 250}, {"down_cnt", 4}}));
    const Dictionary& status = reply.dictionary("user_status");
    // Paid is what the download promised, not a sum sent by the phone.
    EXPECT_EQ(status.number("money") - before.number("money"), battle.reward.drop_money);
    EXPECT_EQ(status.number("exp") - before.number("exp"), battle.reward.user_exp);
    EXPECT_EQ(status.number("fate") - before.number("fate"), 1);
    // A friend has helped.
    EXPECT_EQ(status.number("sp") - before.number("sp"), 10);
    EXPECT_EQ(status.number("rush_gauge"), 250);
    EXPECT_EQ(status.number("stage_id"), 2);
    EXPECT_EQ(reply.dictionary("user_battle_result_data").number("elp_second"), 30);
    EXPECT_EQ(reply.dictionary("user_battle_result_data").number("rank"), 4);
    // A result sent twice gets its own code, 201, and the money checked below stays the same.
    EXPECT_EQ(post(rush()).number("code"), 201);
    EXPECT_EQ(visitor.post("battle/return_delete_check.php").number("return_data_delete"), 1);
    EXPECT_EQ(visitor.post("login/download_user.php").dictionary("user_status").number("money"),
              status.number("money"));
}

// What can be cleared only so often, can be so again when its quest opens anew, with its gift.
TEST_F(Battles, GiveTheGiftOfTheFirstClearAsOftenAsItIsOffered)
{
    constexpr double Hour = 3600;
    constexpr int Unlimited = 1024, Limited = 1025;
    // Every try has to be a valid win, so the code is checked first; a refused result would have
    // no gift either and look like a stage already cleared.
    const auto hasGift = [this](int stage_id) {
        const Dictionary reply = win(stage_id, {}, define().DEF_QUEST_KIND_EVENT_QUEST);
        EXPECT_EQ(reply.number("code"), 100);
        return reply.has("first_clear");
    };
    // Their quest opens at noon.
    visitor.server().step(12 * Hour);
    EXPECT_TRUE(hasGift(Unlimited));
    EXPECT_TRUE(hasGift(Limited));
    visitor.server().step(Hour);
    EXPECT_FALSE(hasGift(Unlimited));
    // One hour and 23 make it noon again, when the quest opens anew. The stage that can be cleared
    // without limit still gives nothing, as its first clear stays the first.
    visitor.server().step(23 * Hour);
    EXPECT_FALSE(hasGift(Unlimited));
    EXPECT_TRUE(hasGift(Limited));
}

TEST_F(Battles, GiveTheGiftOfAnAreaOnceAllOfItIsWon)
{
    // The first area has five stages.
    visitor.server().win(3);
    // Stage 4 leaves one to go, stage 5 completes the area, and winning it once more must not
    // bring the gift again.
    for (const auto& [stage_id, hasGift] : {std::pair(4, false), {5, true}, {5, false}})
        EXPECT_EQ(win(stage_id).has("first_clear"), hasGift) << stage_id;
}

TEST_F(Battles, HaveRevivalsOnlyWhileTheyLast)
{
    // Allowed only between update and result. Before that the battle has not begun, and afterwards
    // there is nothing left to revive for.
    const auto pay = [this] { return visitor.post("shop/set_revival_point.php").number("code"); };
    visitor.post("battle/download.php");
    EXPECT_EQ(pay(), 907);
    visitor.post("battle/update.php");
    EXPECT_EQ(pay(), 100);
    visitor.post("battle/result.php");
    EXPECT_EQ(pay(), 907);
}

TEST_F(Battles, MayBeWonByARushInTheirFirstMoment)
{
    // By now two take turns.
    visitor.server().raise(3);
    // A time of 0 is believed because there is a rush to explain it. The same time without any
    // rush is refused.
    const Dictionary rush{{"rush_tap_each", Dictionary{{"1", 40}}},
                          {"rush_reward_each", Dictionary{{"1", Dictionary{{"1", 2}}}}},
                          {"use_cnt", 1},
                          {"tap_cnt", 40},
                          {"max_tap_cnt", 40},
                          {"time_cnt", 0}};
    EXPECT_EQ(win(1, rush).number("code"), 100);
    const auto next = readRecord<BattleData>(visitor.post("battle/download.php"));
    // One rush has been used, so the turn has passed on and the second member now stands first.
    // The order is carried from one battle into the next.
    EXPECT_EQ(next.rush.rush_chara_cycle, (std::vector<int32_t>{2, 1}));
}

TEST_F(Battles, OpenTheSecondExpeditionPartyWithTheTenthLevel)
{
    visitor.post("login/download_user.php");
    visitor.server().win(48);
    visitor.server().raise(9);
    // It is not known beforehand how many wins the level takes, so stage 49 is won until it is
    // reached. The limit of 20 ends the loop if the level never rises.
    for (int wins = 0, level = 9; level < 10; ++wins) {
        ASSERT_LT(wins, 20);
        // Action points come back.
        visitor.server().step(24 * 3600);
        const Dictionary reply = win(49);
        level = int(reply.dictionary("user_status").number("lv"));
        const Dictionary& party = reply.dictionary("user_explore").dictionary("2");
        // Checked after every win, so the party must stay closed through level 9 and open in the
        // very reply that brings level 10, not at the next login.
        EXPECT_EQ(readRecord<_ExplorePartyData>(party).open_flg, level == 10);
    }
}
