/*
 * Plays the phone at login: posts the download pages, hands the parts of the replies to the record
 * libraries and reads them back to see whether they fit together. The libraries keep their records
 * outside the visitor, so a read gives what the last write left there. Other tests change parties,
 * let friends give thanks, collect daily presents and compare lists of pictures. Days pass by
 * stepping the server's clock, and startServer shows what outlasts a new start.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/PartyLib.h"
#include "records/chara/PowerupLib.h"
#include "records/home/CampaignLib.h"
#include "records/home/FriendLib.h"
#include "records/home/InfoLib.h"
#include "records/home/LoginBonusLib.h"
#include "records/home/LoginCampaignLib.h"
#include "records/home/MissionLib.h"
#include "records/quest/CharaStoryLib.h"
#include "records/quest/ClearLimit.h"
#include "records/quest/ExploreLib.h"
#include "records/quest/QuestLib.h"
#include "records/shop/GachaLib.h"
#include "records/things/ItemLib.h"
#include "records/things/MaterialLib.h"
#include "tests/server/Visitor.h"

namespace {

constexpr int Success = 100;

// What a login asks for, and who keeps it on the phone.
const struct {
    const char* path;
    // The key of a part in the reply, and the function that takes it and says whether it could.
    std::vector<std::pair<const char*, bool (*)(const Dictionary&)>> parts;
} Downloads[] = {
    {"login/download_user.php",
     {{"user_status", UserLib::writeStatusData},
      {"user_item", ItemLib::writeData},
      {"country_data", QuestLib::writeCountryData},
      {"area_data", QuestLib::writeAreaData},
      {"stage_data", QuestLib::writeStageData},
      {"explore_data", ExploreLib::writeData},
      {"event_area_data", QuestLib::writeEventAreaData},
      {"event_stage_data", QuestLib::writeEventStageData},
      {"user_area_drop", UserLib::writeAreaDropData},
      {"user_mission", MissionLib::writeMissionData},
      {"mission_cnt_data", MissionLib::writeMissionCntData}}},
    {"login/download_chara.php",
     {{"user_party", PartyLib::writePartyData},
      {"user_chara", CharaLib::writeData},
      {"user_explore", ExploreLib::writePartyData}}},
    {"login/download_weapon.php",
     {{"user_weapon", WeaponLib::writeData},
      {"user_create_weapon", WeaponLib::writeWeaponCreateData},
      {"alchemy_base_material", WeaponLib::writeAlchemyBaseData},
      {"user_material_num", MaterialLib::writeMaterialNum},
      {"user_material", MaterialLib::writeData},
      {"weapon_img_id", WeaponLib::writeWeaponImageData}}},
    {"login/download_friend.php",
     {{"help_user", QuestLib::writeHelpUser}, {"user_friend_apply", FriendLib::writeApplyData}}},
    {"login/download_etc.php",
     {{"powerup_data", PowerupLib::writeData},
      {"banner_data", InfoLib::writeBannerData},
      {"gacha_data", GachaLib::writeGachaData},
      {"arousal_data", ArousalLib::writeData},
      {"arousal_material_data", ArousalLib::writeMaterialData},
      {"chara_story_data", CharaStoryLib::writeCharaStoryData},
      {"chara_story_stage_data", CharaStoryLib::writeCharaStoryStageData}}},
};

// A failed ASSERT_EQ leaves only this function, not the test that called it. It also needs a
// function without a result, hence the void.
void logIn(Visitor& visitor)
{
    DefineLib::writeData(visitor.post("define/download.php").dictionary("define_data"));
    for (const auto& [path, parts] : Downloads) {
        SCOPED_TRACE(path);
        const Dictionary reply = visitor.post(path);
        ASSERT_EQ(reply.number("code"), Success);
        // An expectation and not an assertion, so that one bad part does not hide the others.
        for (const auto& [name, write] : parts) EXPECT_TRUE(write(reply.dictionary(name))) << name;
    }
}

}  // namespace

TEST(Login, WhatAPlayerIsToldFitsTogether)
{
    Visitor visitor;
    visitor.enter();
    logIn(visitor);

    const _PartyData main = PartyLib::readMainPartyData();
    EXPECT_EQ(main.party_id, 1);
    const std::vector<_DetailData> members = PartyLib::readPartyCharaData(main);
    // The members are used by index below, so a wrong number must end the test here.
    ASSERT_EQ(members.size(), 4u);
    for (const auto& [chara, weapon] : members) {
        EXPECT_FALSE(chara.name.empty());
        EXPECT_GT(chara.next_exp, int32_t(chara.exp));
        EXPECT_GT(chara.hp, 0);
        EXPECT_FALSE(chara.act_skill_name.empty());
        // Characters and weapons come with two different downloads, and the weapon has to name the
        // one who carries it.
        EXPECT_EQ(weapon.chara_uid, int32_t(chara.u_id));
        EXPECT_FALSE(weapon.name.empty());
    }
    EXPECT_EQ(WeaponLib::getWeaponSkillDetail(members[0].weapon)[2], "%");

    // Countries, areas and stages are separate parts of a reply, linked only by their ids. An area
    // without stages is a fault; a country without areas is not, since a new player has three
    // countries but areas in only one.
    for (const _QuestCountryData& country : QuestLib::readCountryData())
        for (const _QuestAreaData& area : QuestLib::readAreaData(int32_t(country.country_id))) {
            EXPECT_FALSE(QuestLib::readStageData(area.area_id).empty()) << area.area_id;
            EXPECT_FALSE(area.drop_id.empty());
        }
    for (const _QuestEventAreaData& area : QuestLib::readEventAreaData())
        EXPECT_FALSE(QuestLib::readEventStageData(area.area_id).empty());
    for (const _CharaStoryData& story : CharaStoryLib::readAllData())
        EXPECT_FALSE(CharaStoryLib::readCharaStoryStageData(story.story_id).empty());
    EXPECT_EQ(ExploreLib::readAllPartyData().size(), 4u);
    // A new player has all four expedition parties, but the second is still closed.
    EXPECT_TRUE(ExploreLib::readPartyData(1).open_flg);
    EXPECT_FALSE(ExploreLib::readPartyData(2).open_flg);
    EXPECT_TRUE(QuestLib::readHelpUser()[0].friend_flg);
    EXPECT_FALSE(QuestLib::readHelpUser()[0].leader.chara.name.empty());
    EXPECT_FALSE(FriendLib::readAllApplyData().empty());
    EXPECT_EQ(MissionLib::readAllMissionCntData()[0].cnt, 8);
    EXPECT_GT(MaterialLib::getTotalNum(MaterialLib::readAllMaterialNum()), 0);
}

TEST(Login, PartiesAreChangedTogetherOrNotAtAll)
{
    Visitor visitor;
    visitor.enter();
    logIn(visitor);
    // Reads the main party from the records, so it shows what the last accepted reply wrote.
    // Places count from 0 here, but from 1 in the keys of a request.
    const auto uid = [](int place) { return PartyLib::readMainPartyData().chara_uid[size_t(place)]; };
    // Copied before anything changes, since uid would later give whoever stands there then.
    const uint32_t leader = uid(0), second = uid(1);
    const uint32_t free = CharaLib::readAllData().back().u_id;
    // Others stay as they are, as in a draft.
    const auto send = [&](const char* path, const Dictionary& changes) {
        // The request names every place of every party, the place first and then the party:
        // chara_uid2_1 is the second place of party 1.
        Dictionary request;
        const auto add = [&](const auto& parties) {
            for (const auto& party : parties)
                for (size_t place = 0; place < 4; ++place)
                    request.set(fill("chara_uid%d_%d", place + 1, party.party_id), party.chara_uid[place]);
        };
        // Both pages use the same keys, so the path decides whether the ordinary parties or the
        // expeditions fill the draft.
        if (std::string(path).starts_with("edit"))
            add(PartyLib::readPartyAllData());
        else
            add(ExploreLib::readAllPartyData());
        // Set last, so that the changes replace what the draft took from the records.
        for (const auto& [key, value] : changes) request.set(key, value);
        const Dictionary reply = visitor.post(path, request);
        // After a refusal nothing is written, so the records and the next draft stay at the last
        // accepted state.
        if (reply.number("code") != Success) return false;
        // Both kinds are written whichever page was asked, because a change to one can take a
        // character out of the other.
        return PartyLib::writePartyData(reply.dictionary("user_party")) &&
               ExploreLib::writePartyData(reply.dictionary("user_explore"));
    };

    // Both places change in one request. With only one of them changed, somebody would stand twice
    // in the party.
    ASSERT_TRUE(send("edit/set_party.php", {{"chara_uid1_1", second}, {"chara_uid2_1", leader}}));
    EXPECT_EQ(uid(0), second);
    const std::vector<_CharaData> charas = CharaLib::readAllData();
    // Finds two neighbours in the list with the same group_id, the twins for a wrong party below.
    // Twins that are not next to each other would be missed.
    const auto twin = std::ranges::adjacent_find(charas, {}, &_CharaData::group_id);
    ASSERT_NE(twin, charas.end());
    // Twice in one party, with a twin, somebody else's, and a main party with a gap.
    for (const Dictionary& wrong :
         {Dictionary{{"chara_uid1_2", leader}, {"chara_uid2_2", leader}},
          Dictionary{{"chara_uid1_2", twin->u_id}, {"chara_uid2_2", (twin + 1)->u_id}},
          Dictionary{{"chara_uid1_1", leader}, {"chara_uid3_1", 99999}}, Dictionary{{"chara_uid3_1", 0}}})
        EXPECT_FALSE(send("edit/set_party.php", wrong));

    // Expeditions take from any party but the main one.
    ASSERT_TRUE(send("edit/set_party.php", {{"chara_uid1_2", free}}));
    // The leader is in the main party, which spoils the whole request, though the free one alone
    // is accepted on the next line.
    EXPECT_FALSE(send("explore/set_party.php", {{"chara_uid1_1", free}, {"chara_uid2_1", leader}}));
    ASSERT_TRUE(send("explore/set_party.php", {{"chara_uid1_1", free}}));
    EXPECT_EQ(ExploreLib::readPartyData(1).chara_uid[0], free);
    // Index 1 is party 2, where the free one stood until the expedition took them; the place is
    // now empty.
    EXPECT_EQ(PartyLib::readPartyAllData()[1].chara_uid[0], 0u);
    EXPECT_EQ(uid(1), leader);
    // The changes so far must outlast a new start of the server, since the next request builds on
    // them.
    visitor.startServer();
    // Now the other way round: the main party takes the free one back, and the expedition loses
    // them.
    ASSERT_TRUE(send("edit/set_party.php", {{"chara_uid2_1", free}}));
    EXPECT_EQ(uid(1), free);
    EXPECT_EQ(ExploreLib::readPartyData(1).chara_uid[0], 0u);
}

TEST(Login, FriendsWhoHavePlayedMeanwhileGiveThanksForHelp)
{
    Visitor visitor;
    visitor.enter();
    // Asks for the user first and then reads the thanks from the second download. Being told uses
    // them up, so another call straight away has a count of 0.
    const auto thanks = [&] {
        visitor.post("login/download_user.php");
        return readRecord<_UserBattleIncentive>(
            visitor.post("login/download_etc.php").dictionary("user_battle_incentive"));
    };
    EXPECT_EQ(thanks().cnt, 0);
    // The balance before any thanks, to be compared with one downloaded afresh at the end.
    const int64_t before =
        UserLib::setStatusData(visitor.post("login/download_user.php").dictionary("user_status")).sp;
    visitor.server().step(6 * 3600);
    // One was there an hour ago, one five hours ago.
    const _UserBattleIncentive reward = thanks();
    EXPECT_EQ(reward.name, "晨星");
    EXPECT_EQ(reward.cnt, 2);
    EXPECT_EQ(reward.sp, 20);
    EXPECT_EQ(thanks().cnt, 0);
    const Dictionary status = visitor.post("login/download_user.php").dictionary("user_status");
    EXPECT_EQ(UserLib::setStatusData(status).sp, before + reward.sp);
}

TEST(Login, EachDayBringsPresents)
{
    Visitor visitor;
    visitor.enter();
    // How many presents the latest reply had. Every comeBack overwrites it, so the tests below
    // copy it first where they need the old number.
    size_t gifts = 0;
    // Collects the day's bonus and writes each part into its library, so that the checks can read
    // the records as the phone would.
    const auto comeBack = [&] {
        const Dictionary reply = visitor.post("login_bonus/give.php");
        LoginBonusLib::writeData(reply.dictionary("login_bonus_data"));
        CampaignLib::writeData(reply.dictionary("campaign_data"));
        CampaignItemLib::writeData(reply.dictionary("campaign_item_data"));
        LoginCampaignLib::writeData(reply.dictionary("login_campaign_data"));
        gifts = reply.dictionary("user_present").size();
        return reply;
    };
    // Kept whole to be compared with a second reply on the same day. If the two are equal, the
    // presents are too, and nothing was given twice.
    Dictionary first = comeBack();
    EXPECT_EQ(first.number("login_check"), 0);
    EXPECT_EQ(first.number("bonus_cnt"), 1);
    EXPECT_TRUE(isTrue(first.text("campaign_flg")));
    EXPECT_EQ(LoginBonusLib::readAllData().size(), 7u);
    EXPECT_FALSE(CampaignLib::readData().popup_title.empty());
    // The day's, the login campaign's first, and those of the campaign that is announced.
    EXPECT_EQ(gifts, 2 + CampaignItemLib::readAllData().size());
    // The phone may not have heard the answer.
    EXPECT_EQ(comeBack(), first);

    for (int day = 2; day <= 7; ++day) {
        SCOPED_TRACE(day);
        // The number from the day before, as comeBack is about to replace it.
        const size_t before = gifts;
        visitor.server().step(24 * 3600);
        // Anything but 0 tells the phone that a new day's bonus is waiting. It has to be asked
        // before comeBack, which collects the bonus and brings the 0 back.
        EXPECT_NE(visitor.post("cache/set_dl_list.php").number("login_check"), 0);
        const Dictionary reply = comeBack();
        EXPECT_EQ(reply.number("bonus_cnt"), day);
        EXPECT_FALSE(isTrue(reply.text("campaign_flg")));
        // Two more each day, the day's own and that of the login campaign. What was announced on
        // the first day does not come again.
        EXPECT_EQ(gifts, before + 2);
        const std::vector<_LoginCampaignData> campaigns = LoginCampaignLib::readAllData();
        ASSERT_EQ(campaigns.size(), 1u);
        EXPECT_EQ(campaigns[0].day, day);
        EXPECT_EQ(campaigns[0].campaign_content.size(), 7u);
    }
    // The eighth day: the bonus begins again at 1, and the login campaign is over after its seven
    // days.
    visitor.server().step(24 * 3600);
    EXPECT_EQ(comeBack().number("bonus_cnt"), 1);
    EXPECT_TRUE(LoginCampaignLib::readAllData().empty());

    // Nor does a clock set back bring a day again.
    visitor.server().step(-3 * 24 * 3600);
    EXPECT_EQ(visitor.post("login/download_event.php").number("login_check"), 0);
    // The number from the eighth day, copied because the next call overwrites it.
    const size_t all = gifts;
    comeBack();
    EXPECT_EQ(gifts, all);
}

// Phones stay awake overnight, and hear of the new day with its login check.
TEST(Login, EachDayOpensItsQuestsAgain)
{
    constexpr int32_t Rabbits = 9, Trap = 1025;
    Visitor visitor;
    visitor.enter();
    // Collects the first day's bonus, so that the same page brings a new day when it is asked
    // again below.
    visitor.post("login_bonus/give.php");
    // The path is a choice because two pages bring these counts: the download at login, and the
    // bonus page for a phone that was never restarted. The count is read only after the reply has
    // been written.
    const auto clears = [&](const char* path) {
        QuestLib::writeUserEventQuest(visitor.post(path).dictionary("user_event_quest"));
        return clearCount(QuestLib::readUserEventQuest(Rabbits), Trap);
    };
    // Three wins on one day, which the next day's reply has to count as 0.
    for (int win = 0; win < 3; ++win) visitor.server().win(Trap);
    EXPECT_EQ(clears("login/download_user.php"), 3);
    visitor.server().step(24 * 3600);
    EXPECT_EQ(clears("login_bonus/give.php"), 0);

    // The circus comes every other week.
    constexpr const char* Circus = "11";
    // Reads the start straight from the reply and not from the records, for either of the two
    // pages.
    const auto begins = [&](const char* path) {
        return visitor.post(path)
            .dictionary("event_area_data")
            .dictionary("1")
            .dictionary(Circus)
            .number("start_date");
    };
    const int64_t before = begins("login/download_user.php");
    EXPECT_GT(before, 0);
    // Two weeks are one full round of the event, so its start moves by exactly 14 * 24 * 3600 =
    // 1209600 seconds.
    visitor.server().step(14 * 24 * 3600);
    EXPECT_EQ(begins("login_bonus/give.php"), before + 14 * 24 * 3600);
}

TEST(Login, PicturesAreListedAgainWhenOneHasChanged)
{
    Visitor visitor;
    visitor.addAsset("img/item/1.png", "old");
    visitor.addAsset("img/item/2.png", "same");
    visitor.enter();
    // Sends the version of the list that the phone has. The list itself comes only if the server's
    // version is another.
    const auto list = [&](const std::string& version) {
        return visitor.post("login/download_files.php", {{"dl_ver", version}});
    };
    const Dictionary before = list("");
    const std::string version = before.text("dl_ver");
    EXPECT_EQ(before.array("dl_file").size(), 2u);
    EXPECT_FALSE(list(version).has("dl_file"));
    visitor.addAsset("img/item/1.png", "new");
    // The server is started again after the change, and the version asked with is still the old
    // one.
    visitor.startServer();
    const Dictionary after = list(version);
    EXPECT_NE(after.text("dl_ver"), version);
    // The entries keep their order, so the first is the changed picture and the second the one
    // left alone. As the path is the same, the entry must also depend on the content.
    EXPECT_NE(after.array("dl_file")[0], before.array("dl_file")[0]);
    EXPECT_EQ(after.array("dl_file")[1], before.array("dl_file")[1]);
}

TEST(Login, APhoneGetsTheAreasAndStagesThatItsPlayerHasReached)
{
    Visitor visitor;
    visitor.enter();
    const Dictionary reply = visitor.post("login/download_user.php");
    // All countries are told from the start, but areas and stages only as far as the player has
    // come: here one area, and in it one stage.
    EXPECT_EQ(reply.dictionary("country_data").size(), 3u);
    EXPECT_EQ(reply.dictionary("area_data").size(), 1u);
    // Areas are grouped by country and stages by area, so a size at the outer level counts groups
    // and not areas or stages.
    EXPECT_EQ(reply.dictionary("area_data").dictionary("1").size(), 1u);
    EXPECT_EQ(reply.dictionary("stage_data").dictionary("1").size(), 1u);
    EXPECT_FALSE(reply.dictionary("stage_data").dictionary("1").dictionary("1").has("idea"));
}
