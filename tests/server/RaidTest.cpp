/*
 * Tests the hunt for the raid boss by sending requests straight to answer for three players of one
 * realm. Two of them hunt, and the third is their friend and lends characters. The boss loses life
 * with time, so a test steps the realm and lets followRaid catch up before it reads the hunt.
 */
#include "server/Raid.h"

#include "server/People.h"
#include "tests/server/OnePlayer.h"

using namespace server;

namespace {

// Friends on the first day of a raid, two of whom hunt. Nobody else helps them.
class RaidHunts : public OnePlayer {
protected:
    RaidHunts()
    {
        // The event has to be running before anyone asks for the raid.
        waitFor(int8_t(d.DEF_EVENT_KIND_RAID));
        for (Player* one : {&hunter, &other, &helper}) {
            one->parties[1].chara_uid = {one->addChara(1)};
            ask(*one, "event/raid/update_first.php");
        }
        for (Player* one : {&hunter, &other}) {
            befriend(helper, one->own_id);
            ask(*one, "event/raid/update_start.php");
        }
    }
    bool ask(Player& who, const std::string& path, const Dictionary& request = {})
    {
        return answer(who, path, request).code == success().code;
    }
    bool lend(const Player& to, uint32_t chara_uid)
    {
        return ask(helper, "event/raid/update_assist.php",
                   {{"friend_id", to.own_id}, {"chara_uid", chara_uid}});
    }
    // What is left of the boss after an hour.
    int32_t lifeAfterAnHour()
    {
        realm.step(3600);
        followRaid(hunter);
        return hunter.state<RaidHunt>().hp;
    }

    Player &hunter = realm.players.add(1), &other = realm.players.add(2), &helper = realm.players.add(3);
};

}  // namespace

TEST_F(RaidHunts, ACharacterOfAFriendWoundsTheBoss)
{
    const int32_t full = lifeAfterAnHour();
    // An hour without help costs the boss nothing, so any loss after the loan is the friend's
    // doing.
    EXPECT_EQ(full, 60'000);
    ASSERT_TRUE(lend(hunter, helper.addChara(2)));
    EXPECT_LT(lifeAfterAnHour(), full);
}

TEST_F(RaidHunts, ACharacterHelpsOneFriendAndAFriendHasOne)
{
    const uint32_t first = helper.addChara(2), second = helper.addChara(3);
    EXPECT_TRUE(lend(hunter, first));
    EXPECT_FALSE(lend(other, first));
    EXPECT_FALSE(lend(hunter, second));
    // The same two are accepted together here, so the refusals above came from the earlier loans.
    EXPECT_TRUE(lend(other, second));
}

TEST_F(RaidHunts, ALostBattleHealsNoWounds)
{
    for (const int32_t left : {40'000, 60'000}) {
        // Renewed in each round, so that both reports belong to a battle that has begun and is not
        // settled.
        hunter.state<BattlePromise>() = {
            .kind = int8_t(d.DEF_QUEST_KIND_EVENT_RAID), .hasBegun = true, .isSettled = false};
        EXPECT_TRUE(
            ask(hunter, "event/raid/update_hp.php", {{"hp", left}, {"rush_gauge", 0}, {"use_cnt", 0}}));
        // The first report lowers the life to 40,000. The second claims 60,000 and does not raise
        // it again.
        EXPECT_EQ(hunter.state<RaidHunt>().hp, 40'000);
    }
}

TEST_F(RaidHunts, EndWithTheEvent)
{
    const int64_t end = eventNow(realm).end_time;
    realm.step(double(end - 3600 - realm.now()));
    ASSERT_TRUE(ask(hunter, "event/raid/update_start.php"));
    EXPECT_EQ(hunter.state<RaidHunt>().end, end);
}
