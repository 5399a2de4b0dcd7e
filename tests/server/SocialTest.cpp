/*
 * Plays the parts of the game in which players meet or are given something: friends, invitations,
 * gifts, missions and shared battles. Each test starts with a player who has already entered;
 * ask() posts for the player who entered last and keeps the answer in reply, where the checks and
 * helpers look. Since the next ask() replaces it, whatever is needed later has to be copied out
 * first. Time is moved by stepping the server's clock, and the game's own record classes read the
 * answers, so their format is tested along with their content.
 */
#include <algorithm>

#include "core/UserLib.h"
#include "records/home/FriendLib.h"
#include "records/home/MissionLib.h"
#include "records/home/PresentBoxLib.h"
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;
constexpr double Hour = 3600, Day = 24 * Hour;

// The test framework makes a new object for each test, so each has a fresh visitor and an empty
// reply.
class Social : public testing::Test {
protected:
    Social() { visitor.enter(); }

    // Returns only the code and leaves the whole answer in reply, so that a test can check the
    // code first and then look into the same answer.
    int64_t ask(const std::string& path, const Dictionary& values = {})
    {
        reply = visitor.post(path, values);
        return reply.number("code");
    }
    // Whether one of these is in a list of the last reply.
    bool lists(const char* part, uint32_t own_id)
    {
        // The entries are read by the game's own FriendLib and compared by the id inside them, not
        // by their key in the list.
        for (const auto& [key, person] : reply.dictionary(part))
            if (FriendLib::setData(*person.dictionary()).own_id == own_id) return true;
        return false;
    }

    Visitor visitor;
    Dictionary reply;
};

}  // namespace

TEST_F(Social, FriendsAreMadeByBothAndEndedByOne)
{
    constexpr uint32_t Quick = 900005, Applicant = 900007, Silent = 900011, Full = 900013;
    const auto id = [](uint32_t own_id) { return Dictionary{{"friend_id", own_id}}; };
    ASSERT_EQ(ask("friend/download.php"), Success);
    EXPECT_TRUE(lists("user_friend", 900001));
    EXPECT_TRUE(lists("user_friend_apply", Applicant));
    // Their leaders carry what they show.
    for (const auto& [key, person] : reply.dictionary("user_friend"))
        EXPECT_NE(FriendLib::setData(*person.dictionary()).leader.weapon.chara_uid, 0) << key;

    // A stranger's number and the player's own get the same 501, while someone who is a friend
    // already gets 502.
    EXPECT_EQ(ask("friend/get_search_user.php", id(123)), 501);
    EXPECT_EQ(ask("friend/get_search_user.php", id(share().ownId)), 501);
    EXPECT_EQ(ask("friend/get_search_user.php", id(900001)), 502);
    ASSERT_EQ(ask("friend/get_search_user.php", id(Quick)), Success);
    EXPECT_TRUE(lists("friend_search", Quick));
    // Both are asked at the same moment, so that the two steps of the clock below can tell them
    // apart: one answers in time and the other never does.
    for (uint32_t asked : {Quick, Silent}) EXPECT_EQ(ask("friend/set_apply.php", id(asked)), Success);
    EXPECT_EQ(ask("friend/set_apply.php", id(Quick)), 503);
    EXPECT_EQ(ask("friend/set_apply.php", id(Full)), 505);

    // Only those who have asked can be welcomed.
    EXPECT_NE(ask("friend/set_consent.php", {{"friend_id", 900004}, {"select_flg", 1}}), Success);
    // The answer to a consent brings both lists, so the move from one to the other shows without
    // another download.
    ASSERT_EQ(ask("friend/set_consent.php", {{"friend_id", Applicant}, {"select_flg", 1}}), Success);
    EXPECT_TRUE(lists("user_friend", Applicant));
    EXPECT_FALSE(lists("user_friend_apply", Applicant));

    // After two hours Quick has said yes. Four more days are then enough for the unanswered
    // request to Silent to lapse.
    visitor.server().step(2 * Hour);
    ask("friend/download.php");
    EXPECT_TRUE(lists("user_friend", Quick));
    visitor.server().step(4 * Day);
    ask("friend/download.php");
    EXPECT_FALSE(lists("user_friend", Silent));
    // A request still waiting would give 503, as the second one to Quick did. Success shows that
    // the old one is gone.
    EXPECT_EQ(ask("friend/set_apply.php", id(Silent)), Success);
    EXPECT_EQ(ask("friend/set_all_reject.php"), Success);
    EXPECT_TRUE(reply.dictionary("user_friend_apply").empty());

    ASSERT_EQ(ask("friend/remove_friend.php", id(Quick)), Success);
    // Starting again shows that both the ended and the new friendship were written down, not just
    // held in memory.
    visitor.startServer();
    ask("friend/download.php");
    EXPECT_FALSE(lists("user_friend", Quick));
    EXPECT_TRUE(lists("user_friend", Applicant));
}

TEST_F(Social, WhoWasTurnedDownMayAskAgain)
{
    // Entering under a name that has been used before goes back to the same player, so the test
    // can switch between the two, and the ids stay good throughout.
    const uint32_t asked = visitor.enter("asked"), asking = visitor.enter("asking");
    const std::pair<const char*, Dictionary> Answers[] = {
        {"friend/set_consent.php", {{"friend_id", asking}, {"select_flg", 0}}},
        {"friend/set_all_reject.php", {}}};
    // Both ways of saying no go through the same steps. The first request of the second round
    // proves that the first no has cleared the way, and the request after the loop proves it for
    // the second.
    for (const auto& [answer, values] : Answers) {
        SCOPED_TRACE(answer);
        visitor.enter("asking");
        EXPECT_EQ(ask("friend/set_apply.php", {{"friend_id", asked}}), Success);
        // While the first request is waiting, a second one is turned away.
        EXPECT_EQ(ask("friend/set_apply.php", {{"friend_id", asked}}), 503);
        visitor.enter("asked");
        ask("friend/download.php");
        EXPECT_TRUE(lists("user_friend_apply", asking));
        ASSERT_EQ(ask(answer, values), Success);
        EXPECT_FALSE(lists("user_friend_apply", asking));
    }
    visitor.enter("asking");
    EXPECT_EQ(ask("friend/set_apply.php", {{"friend_id", asked}}), Success);
    // Whoever asks back has said yes.
    visitor.enter("asked");
    // The earlier request is still waiting, so asking back makes the two friends at once, without
    // a consent.
    EXPECT_EQ(ask("friend/set_apply.php", {{"friend_id", asking}}), Success);
    ask("friend/download.php");
    EXPECT_TRUE(lists("user_friend", asking));
}

TEST_F(Social, AnInvitationIsRewardedOnce)
{
    // Nobody can be invited by himself; this is refused without using up the one invitation.
    EXPECT_EQ(ask("menu/friend/set_invite.php", {{"friend_id", share().ownId}}), 907);
    ASSERT_EQ(ask("menu/friend/set_invite.php", {{"friend_id", 900004}}), Success);
    EXPECT_EQ(reply.dictionary("user_present").size(), 1u);
    EXPECT_EQ(UserLib::setStatusData(reply.dictionary("user_status")).invite_own_id, 900004);
    // A different inviter, so the refusal is about having named one already and not about naming
    // the same one twice.
    EXPECT_EQ(ask("menu/friend/set_invite.php", {{"friend_id", 900005}}), 506);
}

TEST_F(Social, GiftsAreTakenOnceInTimeAndWithRoom)
{
    // Stores the box from the last reply through the game's own class and reads it back. It must
    // therefore follow an ask() whose answer carries user_present.
    const auto gifts = [&] {
        PresentBoxLib::writeData(reply.dictionary("user_present"));
        return PresentBoxLib::readAllData();
    };
    ask("login_bonus/give.php");
    const std::vector<_PresentData> first = gifts();
    // Kind 5 is gold, which the login bonus has just put into the box. It is copied, because the
    // box is written anew with each later call of gifts().
    const _PresentData gold = *std::ranges::find(first, 5, &_PresentData::kind);
    const size_t before = first.size();
    ask("login/download_user.php");
    // The sum before the gift is taken; what follows is measured against it, so the test does not
    // depend on what a new player starts with.
    const int32_t money = UserLib::setStatusData(reply.dictionary("user_status")).money;
    ASSERT_EQ(ask("presentbox/accept.php", {{"present_uid", gold.u_id}}), Success);
    EXPECT_EQ(UserLib::setStatusData(reply.dictionary("user_status")).money, money + gold.num);
    EXPECT_EQ(gifts().size(), before - 1);
    EXPECT_EQ(reply.dictionary("user_present_hist").size(), 1u);
    EXPECT_EQ(reply.number("delete_date_over"), 0);
    // What is gone gives nothing, but the box as it is now.
    ASSERT_EQ(ask("presentbox/accept.php", {{"present_uid", gold.u_id}}), Success);
    EXPECT_EQ(UserLib::setStatusData(reply.dictionary("user_status")).money, money + gold.num);
    EXPECT_EQ(gifts().size(), before - 1);
    EXPECT_EQ(reply.number("delete_date_over"), 1);
    // A gift that has been taken is answered with Success, but a number that was never in the box
    // is a bad request.
    EXPECT_EQ(ask("presentbox/accept.php", {{"present_uid", 1000}}), 907);

    // The login's gifts last a month, the others for ever.
    visitor.server().step(31 * Day);
    // After 31 days the login's gifts have run out. They are counted in delete_date_over, max_flg
    // stays 0 because nothing was left behind for want of room, and the box is empty.
    ASSERT_EQ(ask("presentbox/lump_accept.php", {{"accept_flg", 1}, {"where_flg", 1}}), Success);
    EXPECT_GT(reply.number("delete_date_over"), 0);
    EXPECT_EQ(reply.number("max_flg"), 0);
    EXPECT_TRUE(gifts().empty());
    // What was taken is forgotten after two weeks.
    visitor.server().step(15 * Day);
    ask("login/download_present.php");
    EXPECT_TRUE(reply.dictionary("user_present_hist").empty());
    // Those that have expired are gone from the box that a login finds.
    ask("login_bonus/give.php");
    // Makes sure that there is something to expire, or the empty box at the end would prove
    // nothing.
    EXPECT_FALSE(gifts().empty());
    visitor.server().step(31 * Day);
    ask("login/download_present.php");
    EXPECT_TRUE(gifts().empty());
}

TEST_F(Social, MissionsCountWhatWasDoneAndPayOnce)
{
    // Asks for the missions afresh on each call and stores them for MissionLib. It replaces reply,
    // so nothing of an earlier answer can be read after it.
    const auto mission = [&](int32_t id) {
        ask("login/download_user.php");
        MissionLib::writeMissionData(reply.dictionary("user_mission"));
        const auto all = MissionLib::readAllMissionData();
        return *std::ranges::find(all, id, &_MissionData::mission_id);
    };
    constexpr int32_t FirstDay = 1, SevenDays = 6, FirstWin = 7;
    EXPECT_FALSE(mission(FirstDay).isCollectable());
    // A mission that is not finished yet cannot be collected, and gives the same 907 as one that
    // has already paid.
    EXPECT_EQ(ask("mission/result.php", {{"mission_id", FirstDay}}), 907);
    ask("login_bonus/give.php");
    ask("login_bonus/give.php");
    // The clock has not moved between the two logins, so they count as one day: cnt is 1, not 2.
    EXPECT_EQ(mission(SevenDays).cnt, 1);
    EXPECT_TRUE(mission(FirstDay).isCollectable());
    ask("login/download_user.php");
    // Read before the mission pays, so that the 30 can be checked as a difference.
    const int32_t lomix = UserLib::setStatusData(reply.dictionary("user_status")).give_lomix;
    ASSERT_EQ(ask("mission/result.php", {{"mission_id", FirstDay}}), Success);
    EXPECT_EQ(UserLib::setStatusData(reply.dictionary("user_status")).give_lomix, lomix + 30);
    EXPECT_TRUE(mission(FirstDay).clear_flg);
    EXPECT_EQ(ask("mission/result.php", {{"mission_id", FirstDay}}), 907);
    EXPECT_EQ(mission(FirstWin).cnt, 0);
    // The console wins a stage for the player, which spares the test a battle and still has to
    // move the mission.
    visitor.server().command("win 1");
    EXPECT_TRUE(mission(FirstWin).isCollectable());
    // The phone lists them as they come, and a player looks for what can be taken.
    const auto all = MissionLib::readAllMissionData();
    // is_partitioned is also true of a list in which nothing can be collected, so the first entry
    // is checked as well. Together they say that there is something to take and that it stands
    // before the rest.
    EXPECT_TRUE(all.front().isCollectable());
    EXPECT_TRUE(std::ranges::is_partitioned(all, &_MissionData::isCollectable));
}

// By the numbers that the game sends for its filters.
TEST_F(Social, AllGiftsMeansAllThatTheFilterShows)
{
    constexpr int Item = 4, Gold = 5, Premium = 6;
    // The filters have numbers of their own: 5 is gold as a kind of gift but items as a filter,
    // and 6 is premium as a kind but points as a filter. Mixing them up would take the wrong
    // gifts.
    constexpr int Items = 5, Points = 6;
    // Counts in the last reply, so after a lump_accept it tells what that call has left in the
    // box.
    const auto left = [&](int kind) {
        return std::ranges::count_if(reply.dictionary("user_present"), [kind](const auto& gift) {
            return gift.value.dictionary()->number("kind") == kind;
        });
    };
    ask("login_bonus/give.php");
    // Each kind has to be there at the start, or its absence later would say nothing.
    ASSERT_TRUE(left(Item) && left(Gold) && left(Premium));
    for (const auto& [id, gift] : reply.dictionary("user_present")) {
        if (gift.dictionary()->number("kind") != Premium) continue;
        EXPECT_EQ(gift.dictionary()->text("title"), "鑽石×" + gift.dictionary()->text("num"));
    }
    // Points takes the gold only. Premium stays, even after the items are taken too, so neither of
    // these filters covers it.
    ASSERT_EQ(ask("presentbox/lump_accept.php", {{"accept_flg", 3}, {"where_flg", Points}}), Success);
    EXPECT_TRUE(left(Item) && !left(Gold) && left(Premium));
    ASSERT_EQ(ask("presentbox/lump_accept.php", {{"accept_flg", 3}, {"where_flg", Items}}), Success);
    EXPECT_TRUE(!left(Item) && left(Premium));
}

TEST_F(Social, AFriendWhoseLeaderHasHelpedToWinIsThanked)
{
    // The two must be friends before the battle, so the winner asks and the helper agrees, each
    // after entering again.
    const uint32_t helper = visitor.enter("helper"), winner = visitor.enter("winner");
    ASSERT_EQ(ask("friend/set_apply.php", {{"friend_id", helper}}), Success);
    visitor.enter("helper");
    ASSERT_EQ(ask("friend/set_consent.php", {{"friend_id", winner}, {"select_flg", 1}}), Success);
    visitor.enter("winner");
    // A battle goes through download, update and result in that order, and the helper is named in
    // the first of them.
    ASSERT_EQ(ask("battle/download.php", {{"friend_id", helper}}), Success);
    ASSERT_EQ(ask("battle/update.php"), Success);
    ASSERT_EQ(ask("battle/result.php"), Success);
    visitor.enter("helper");
    // The first look brings the thanks for one battle, 10 sp, and the second finds nothing: being
    // told uses them up.
    for (const int times : {1, 0}) {
        ask("login/download_etc.php");
        const Dictionary& thanks = reply.dictionary("user_battle_incentive");
        EXPECT_EQ(thanks.number("cnt"), times);
        EXPECT_EQ(thanks.number("sp"), 10 * times);
    }
}

TEST_F(Social, WhoInvitesAFriendAndWhoLendsACharacterAreRewarded)
{
    constexpr int Raid = 2, RaidBattle = 3, Nest = 2201, Item = 4;
    // Asks each time, since the answer depends on the server's clock. The first loop below leaves
    // a raid that is already running, so that the second stops on an opening day and not in the
    // middle, with time left for the test.
    const auto isRaidOn = [this] {
        ask("login/download_event.php");
        return reply.dictionary("event_data").number("kind") == Raid;
    };
    // To the first day of one.
    while (isRaidOn()) visitor.server().step(Day);
    while (!isRaidOn()) visitor.server().step(Day);
    // Of an item, in the gift box of the last reply.
    const auto gifts = [this](uint32_t item) {
        PresentBoxLib::writeData(reply.dictionary("user_present"));
        // The amounts are added up, because the same item may lie in the box in several gifts.
        int32_t num = 0;
        for (const _PresentData& gift : PresentBoxLib::readAllData())
            if (gift.kind == Item && gift.pri_id == item) num += gift.num;
        return num;
    };

    const uint32_t helper = visitor.enter("helper"), hunter = visitor.enter("hunter");
    ASSERT_EQ(ask("event/raid/update_first.php"), Success);
    ASSERT_EQ(ask("event/raid/update_start.php"), Success);
    ASSERT_EQ(ask("friend/set_apply.php", {{"friend_id", helper}}), Success);

    visitor.enter("helper");
    ASSERT_EQ(ask("friend/set_consent.php", {{"friend_id", hunter}, {"select_flg", 1}}), Success);
    // The helper names the hunter as the inviter, and finds five of item 3 in the box of this same
    // answer.
    ASSERT_EQ(ask("menu/friend/set_invite.php", {{"friend_id", hunter}}), Success);
    EXPECT_EQ(gifts(3), 5);
    ASSERT_EQ(ask("event/raid/update_first.php"), Success);
    // Kept as the starting value before the next ask() replaces the reply; the points won later
    // are added to it.
    const int64_t points = reply.dictionary("user_event_raid").number("assist_pt");
    ASSERT_EQ(ask("event/raid/update_assist.php", {{"friend_id", hunter}, {"chara_uid", 4}}), Success);

    visitor.enter("hunter");
    ASSERT_EQ(ask("battle/download.php", {{"stage_id", Nest}, {"event_flg", RaidBattle}}), Success);
    ASSERT_EQ(ask("battle/update.php"), Success);
    ASSERT_EQ(ask("battle/result.php"), Success);
    // Read from the answer to battle/result.php, so it is the hunter's box and not the helper's.
    EXPECT_EQ(gifts(4), 1);

    // Five, and two more for each level of the boss.
    visitor.enter("helper");
    ask("login/download_event.php");
    // The boss is at its first level, so this is 5 + 2 * 1 = 7. The line after it checks that the
    // same 7 have also gone into the total.
    EXPECT_EQ(reply.dictionary("user_event_raid_incentive").number("assist_pt"), 7);
    EXPECT_EQ(reply.dictionary("user_event_raid").number("assist_pt"), points + 7);
}
