/*
 * Plays through parties, expeditions and one mission as a client would, against a server that a
 * Visitor reaches. The fixture enters and downloads the user and the characters first, since the
 * tests choose members from what CharaLib, PartyLib and ExploreLib hold. Accepted replies are
 * written into those stores, and the checks read them back from there or from the last reply.
 * Waiting is done by stepping the server's time.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "engine/Clock.h"
#include "records/chara/PartyLib.h"
#include "records/chara/Whereabouts.h"
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;

class PartiesTest : public testing::Test {
protected:
    PartiesTest()
    {
        visitor.enter();
        keep(visitor.post("login/download_user.php"));
        keep(visitor.post("login/download_chara.php"));
    }

    static void keep(const Dictionary& reply)
    {
        CharaLib::writeData(reply.dictionary("user_chara"));
        PartyLib::writePartyData(reply.dictionary("user_party"));
        ExploreLib::writePartyData(reply.dictionary("user_explore"));
    }
    // Tells whether the server accepted the request. A refusal still replaces reply, but it is not
    // written to the stores, so what they held before stays readable.
    bool post(const std::string& path, const Dictionary& request)
    {
        reply = visitor.post(path, request);
        if (reply.number("code") != Success) return false;
        keep(reply);
        return true;
    }
    // The four strongest who are not in the main party.
    static std::array<uint32_t, 4> whoStaysBehind()
    {
        const Whereabouts where = Whereabouts::read();
        std::array<uint32_t, 4> members{};
        std::set<int32_t> groups;
        // The order of the conditions matters: insert comes last, so a member of the main party
        // does not use up the group for others. The size is checked first and keeps the index
        // within 0 to 3. The first one found makes the size 1 and goes to place 0. With fewer than
        // four groups the remaining places stay 0.
        for (const _CharaData& chara : CharaLib::sortCharaData(CharaLib::readAllData(), 7))
            if (groups.size() < 4 && !where.isInMainParty(chara.u_id) && groups.insert(chara.group_id).second)
                members[groups.size() - 1] = chara.u_id;
        return members;
    }
    // The first expedition party.
    bool sendOut(const std::array<uint32_t, 4>& members)
    {
        // One request describes all expedition parties at once. The key ends with the place,
        // counted from 1, and the party: the second place of party 3 is chara_uid2_3. Parties
        // other than the first are sent with zeros, which means empty places.
        Dictionary draft;
        for (const _ExplorePartyData& party : ExploreLib::readAllPartyData())
            for (size_t place = 0; place < 4; ++place)
                draft.set("chara_uid" + toText(int64_t(place + 1)) + "_" + toText(int64_t{party.party_id}),
                          party.party_id == 1 ? members[place] : 0);
        return post("explore/set_party.php", draft);
    }
    std::array<uint32_t, 4> formParty(int8_t criterion, bool sparesExpeditions)
    {
        EXPECT_TRUE(post("edit/set_auto.php",
                         {{"party_id", 2}, {"auto_flg", criterion}, {"where_flg", sparesExpeditions}}));
        // Index 1 is party 2, the one that was just filled.
        return PartyLib::readPartyAllData()[1].chara_uid;
    }

    Visitor visitor;
    Dictionary reply;
};

}  // namespace

TEST_F(PartiesTest, AnAutomaticPartyTakesTheStrongestWhoAreFree)
{
    const auto strongest = formParty(1, true);
    std::set<int32_t> groups;
    for (uint32_t u_id : strongest) groups.insert(CharaLib::readData(u_id).group_id);
    // Four different groups among four members: no two of them share one.
    EXPECT_EQ(groups.size(), 4u);
    const auto wooden = formParty(6, true);
    EXPECT_EQ(CharaLib::readData(wooden[0]).attr_id, 3);

    const auto members = whoStaysBehind();
    ASSERT_TRUE(sendOut(members));
    const auto isIn = [&](const std::array<uint32_t, 4>& party) {
        return std::ranges::any_of(party,
                                   [&](uint32_t u_id) { return std::ranges::count(members, u_id) > 0; });
    };
    EXPECT_FALSE(isIn(formParty(2, true)));
    // Without the flag, those in an expedition party that has not left may be taken. This also
    // shows that criterion 2 would pick one of them, so the check before it means something.
    ASSERT_TRUE(isIn(formParty(2, false)));
    // Whoever was taken has left a 0 in the expedition party. It must be filled again before the
    // party can start.
    EXPECT_TRUE(std::ranges::count(ExploreLib::readPartyData(1).chara_uid, 0u));

    // Nobody calls back those who are away.
    ASSERT_TRUE(sendOut(members));
    ASSERT_TRUE(post("explore/set_start.php", {{"party_id", 1}, {"explore_id", 1}}));
    EXPECT_FALSE(isIn(formParty(2, false)));
}

TEST_F(PartiesTest, AnotherMainPartyComesWhole)
{
    const auto members = formParty(1, true);
    // The first two members change places, so that the order of the request can be told from the
    // order in which the server formed the party.
    const auto choose = [&](uint32_t last) {
        return post("edit/set_main.php", {{"party_id", 2},
                                          {"chara_uid1", members[1]},
                                          {"chara_uid2", members[0]},
                                          {"chara_uid3", members[2]},
                                          {"chara_uid4", last}});
    };
    // An empty place, an id that nobody here has, and one who already stands in second place.
    for (uint32_t wrong : {0u, 99999u, members[0]}) EXPECT_FALSE(choose(wrong));
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 1);
    ASSERT_TRUE(choose(members[3]));
    EXPECT_EQ(PartyLib::readMainPartyData().party_id, 2);
    EXPECT_EQ(PartyLib::readMainPartyData().chara_uid[0], members[1]);
}

TEST_F(PartiesTest, AnExpeditionPaysOnceAndOnlyWhenItIsBack)
{
    const auto members = whoStaysBehind();
    const auto start = [&](int party, int destination) {
        return post("explore/set_start.php", {{"party_id", party}, {"explore_id", destination}});
    };
    const auto collect = [&] { return post("explore/result.php", {{"party_id", 1}}); };

    // A party with a gap can be saved, but not sent off.
    ASSERT_TRUE(sendOut({members[0], members[1], members[2], 0}));
    EXPECT_FALSE(start(1, 1));
    ASSERT_TRUE(sendOut(members));
    EXPECT_FALSE(start(1, 99));
    EXPECT_FALSE(start(2, 1));
    EXPECT_FALSE(collect());
    ASSERT_TRUE(start(1, 1));
    // This has to come before the next request, which would replace the reply to the start.
    EXPECT_EQ(reply.number("local_time"), ExploreLib::readPartyData(1).clear_time);
    EXPECT_FALSE(start(1, 1));
    // Those who are away can be neither rearranged nor sold.
    EXPECT_FALSE(sendOut({members[1], members[0], members[2], members[3]}));
    EXPECT_FALSE(post("chara/set_sale.php", {{"chara_uid1", members[0]}}));
    EXPECT_FALSE(collect());

    const uint32_t before = CharaLib::readData(members[0]).exp;
    // The journey takes 900 seconds, so one second more brings the party back.
    visitor.server().step(901);
    ASSERT_TRUE(collect());
    const _ExploreRewardData reward = ExploreLib::setRewardData(reply.dictionary("reward_data"));
    EXPECT_GT(reward.chara_exp, 0);
    EXPECT_FALSE(reward.drop_item.empty());
    EXPECT_EQ(CharaLib::readData(members[0]).exp, before + uint32_t(reward.chara_exp));
    // As they were before.
    EXPECT_EQ(DetailLib::setAllDetailData(reply.dictionary("detail_data"))[0].chara.exp, before);
    EXPECT_FALSE(collect());

    // Called back, it brings nothing.
    ASSERT_TRUE(start(1, 1));
    ASSERT_TRUE(post("explore/set_cancel.php", {{"party_id", 1}}));
    // A clear time of 0 marks a party that is not under way.
    EXPECT_EQ(ExploreLib::readPartyData(1).clear_time, 0);
    EXPECT_FALSE(collect());

    // Unless it has come back meanwhile.
    ASSERT_TRUE(start(1, 1));
    visitor.server().step(901);
    ASSERT_TRUE(post("explore/set_cancel.php", {{"party_id", 1}}));
    EXPECT_TRUE(collect());
}

// The mission that asks for five expeditions ends with the year 2037.
TEST_F(PartiesTest, AMissionPaysAlsoWhenItEndsBeforeItsRewardIsCollected)
{
    // That moment is the first of 2038 eight hours ahead of UTC. The distance is measured once,
    // before the expeditions, whose 5 * 901 = 4505 seconds come on top and carry the server past
    // the end.
    const double toTheEnd = 2'145'888'000.0 - double(Clock::now());
    for (const bool isPageOpen : {true, false}) {
        SCOPED_TRACE(isPageOpen);
        if (!isPageOpen) visitor.enter();
        keep(visitor.post("login/download_user.php"));
        keep(visitor.post("login/download_chara.php"));
        ASSERT_TRUE(sendOut(whoStaysBehind()));
        for (int expedition = 0; expedition < 5; ++expedition) {
            ASSERT_TRUE(post("explore/set_start.php", {{"party_id", 1}, {"explore_id", 1}}));
            visitor.server().step(901);
            ASSERT_TRUE(post("explore/result.php", {{"party_id", 1}}));
        }
        visitor.server().step(toTheEnd);
        // With the page closed, a login comes after the end. It turns the reward into a gift, so
        // asking for it afterwards is refused.
        if (!isPageOpen) visitor.post("login/download_user.php");
        EXPECT_EQ(post("mission/result.php", {{"mission_id", 14}}), isPageOpen);
        const Dictionary gifts = visitor.post("login/download_present.php").dictionary("user_present");
        // The reward arrives by exactly one way: collected from the open page, or as a gift with
        // this message.
        EXPECT_NE(isPageOpen, std::ranges::any_of(gifts, [](const auto& gift) {
                      return gift.value.dictionary()->text("msg") == "遠行的委託";
                  }));
        // Back to before the end, for the second round needs the mission to be running again.
        visitor.server().step(-toTheEnd);
    }
}
