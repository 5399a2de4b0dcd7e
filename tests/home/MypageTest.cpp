/*
 * Checks what the home screen puts up by itself after a login or a return, and where its icons,
 * buttons and event banner lead. Records, flags and routes are set first, then goHome() builds a
 * new screen that takes them in, and time is run until it acts. Replaced routes add their names to
 * `opened`, and some overlays also take back the flag that asked for them. The cases of a test
 * share one game, so what one writes stays for the next unless it is overwritten.
 */
#include "home/MypageScene.h"

#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "engine/data/Files.h"
#include "home/Homecoming.h"
#include "records/chara/ArousalLib.h"
#include "records/chara/PartyLib.h"
#include "records/chara/PowerupLib.h"
#include "records/event/EventLib.h"
#include "records/event/EventRaidLib.h"
#include "records/home/LoginPopupLib.h"
#include "records/home/PresentBoxLib.h"
#include "ui/popups/Popup.h"

namespace {

constexpr double Frame = 1.0 / 60;

// Leaves the player no other character.
void standAlone(_CharaData leader)
{
    // Store and party have to name the same character, so it gets number 1 in both. With lv_max at
    // 20, a member of level 20 has reached its highest level.
    leader.u_id = leader.chara_id = leader.motion_id = 1;
    leader.lv_max = 20;
    CharaLib::writeData({{"1", CharaLib::dicSetData(leader)}});
    PartyLib::writePartyData(
        {{"1", writeRecord(_PartyData{.party_id = 1, .main_flg = 1, .chara_uid = {1}})}});
}

}  // namespace

TEST(Mypage, ShowsWhatIsNewOneAfterAnother)
{
    const _UserBattleIncentive helped{300, 2, "莉莉安"}, none;
    // The order is fixed, and the rows show what each step needs: notices and popups a login,
    // thanks a login with a reward, the campaign a bonus. So "a review" has a popup and a campaign
    // waiting, but without login and bonus only the review comes.
    const struct {
        const char* name;
        // Null when the player comes from another screen.
        const _UserBattleIncentive* login;
        bool bonus, popup, campaign, review, isReviewed;
        const char* shown;
    } Cases[] = {
        {"all", &helped, true, true, true, true, false, "bonus notices popups helped campaign review "},
        {"a plain login", &none, false, false, false, false, false, "notices "},
        {"no bonus", &helped, false, true, false, true, false, "notices popups helped review "},
        {"no help", &none, true, false, true, false, false, "bonus notices campaign "},
        {"back home", nullptr, false, true, false, false, false, ""},
        {"a bonus on another screen", nullptr, true, true, true, true, false, "bonus campaign review "},
        {"a campaign alone", nullptr, false, false, true, false, false, ""},
        {"a review", nullptr, false, true, true, true, false, "review "},
        {"a review in the store's review", nullptr, false, false, false, true, true, ""},
    };
    Homecoming game;
    routes().loginBonus = game.overlay("bonus", &ShareLib::loginActionFlg);
    // The overlay is made once and kept in the capture; calling it writes down the name. The
    // notices that come by themselves are asked for with 0.
    routes().info = [show = game.overlay("notices")](Layer& home, uint32_t id) {
        EXPECT_EQ(id, 0u);
        return show(home);
    };
    routes().loginPopups = game.overlay("popups");
    routes().campaign = game.overlay("campaign", &ShareLib::campaignFlg);
    routes().review = game.overlay("review", &ShareLib::reeviewFlg);
    for (const auto& one : Cases) {
        SCOPED_TRACE(one.name);
        game.opened.clear();
        share().loginActionFlg = one.bonus;
        share().campaignFlg = one.campaign;
        share().reeviewFlg = one.review;
        share().webApplyVer = one.isReviewed ? ObjCMyStd::getAppVersion() : "";
        LoginPopupLib::writeData(one.popup ? Dictionary{{"1", Dictionary{{"popup_id", 1}}}} : Dictionary());
        if (one.login)
            game.goHome(*one.login);
        else
            game.goHome();
        // Waits frame by frame until something covers the home screen: 0.2 seconds for the first,
        // 0.25 after each one that is closed. A full second without anything ends the case. The
        // tolerance of one and a half frames is 0.025 seconds.
        for (double expected = 0.2;; expected = 0.25) {
            double waited = 0;
            for (; waited < 1 && game.screen<MypageScene>(); waited += Frame) game.run(Frame);
            if (game.screen<MypageScene>()) break;
            EXPECT_NEAR(waited, expected, 1.5 * Frame) << game.opened;
            // The thanks are a real popup and not a replaced route, so their name has to be added
            // here.
            if (game.screen<Popup>()) {
                game.opened += "helped ";
                EXPECT_TRUE(game.sees("擔任幫手次數 2 次\n已獲得 300 榮耀點數 "));
            }
            game.run(1);
            Director::get().pop();
            // Without this the closed screen could still be on top when the next wait begins, and
            // the wait would end at 0.
            Director::get().applyChanges();
        }
        EXPECT_EQ(game.opened, one.shown);
        EXPECT_FALSE(share().loginActionFlg);
        // During the store's review the flag is taken back too, though nothing is shown.
        EXPECT_FALSE(one.isReviewed && share().reeviewFlg);
    }
}

TEST(Mypage, APopupHiddenForTodayStaysAway)
{
    Homecoming game;
    routes().info = [show = game.overlay("notices")](Layer& home, uint32_t) { return show(home); };
    routes().loginPopups = game.overlay("popups");
    LoginPopupLib::writeData({{"1", Dictionary{{"popup_id", 1}}}, {"2", Dictionary{{"popup_id", 2}}}});
    const char* Shown[] = {"notices popups ", "notices popups ", "notices "};
    // The hidden ones add up from round to round: with 1 hidden the second popup still calls for
    // the screen, with 1 and 2 hidden nothing is left to show.
    for (int hidden = 0; hidden <= 2; ++hidden) {
        if (hidden) LoginPopupLib::writeHideFlg(hidden);
        game.opened.clear();
        // The braces choose the goHome() with an empty reward, which counts as a login. Without
        // them neither notices nor popups would come.
        game.goHome({});
        for (int i = 0; i < 4; ++i) {
            game.run(0.5);
            if (!game.screen<MypageScene>()) Director::get().pop();
        }
        EXPECT_EQ(game.opened, Shown[hidden]);
    }
}

TEST(Mypage, GuidesToWhatAMemberIsReadyFor)
{
    Homecoming game;
    routes().powerup = game.place("powerup");
    routes().arousal = game.place("arousal");
    constexpr uint8_t MostBreaks = 4;
    // At level 20 a limit break is due as long as fewer than 4 are done. The second ability, 3, is
    // still hidden and asks for level 5, so a member of level 5 is ready for it and one of level 4
    // isn't.
    const _CharaData grown{.lv = 20, .lv_limit_num = 1}, broken{.lv = 20, .lv_limit_num = MostBreaks},
        hidden{.lv = 5, .non_rel_ability_id = {0, 3}, .arousal_lv = {1, 5}},
        young{.lv = 4, .non_rel_ability_id = {0, 3}, .arousal_lv = {1, 5}};
    _CharaData both = hidden;
    // Ready for both, this member is to be guided to the limit break first.
    both.lv = 20;
    constexpr const char* LimitBreak = "LimitOverIcon.sam";
    constexpr const char* Awakening = "AwakeningIcon.sam";
    const struct {
        _CharaData member;
        const char* icon;
        const char* opened;
    } Cases[] = {{grown, LimitBreak, "powerup "},
                 {broken, nullptr, ""},
                 {hidden, Awakening, "arousal "},
                 {young, nullptr, ""},
                 {both, LimitBreak, "powerup "}};
    for (int number = 0; const auto& [member, icon, opened] : Cases) {
        SCOPED_TRACE(number++);
        game.opened.clear();
        standAlone(member);
        game.goHome();
        game.run(0.1);
        EXPECT_EQ(game.sees(LimitBreak), icon == LimitBreak);
        EXPECT_EQ(game.sees(Awakening), icon == Awakening);
        if (!icon) continue;
        game.tap(icon);
        game.run(1);
        // The guide can be left without choosing anything, and the icon has to be there to open it
        // again.
        game.back();
        game.until<MypageScene>();
        game.run(0.5);
        game.tap(icon);
        game.run(1);
        // One of 4 breaks done leaves 3. The member that is ready for both has done none, so this
        // line must not be seen there.
        EXPECT_EQ(game.sees("※界限突破最多還可進行3次"), member.lv_limit_num == 1);
        game.tap(icon == LimitBreak ? "Mypage/LimitOver.png" : "Mypage/Awaking.png");
        // The next screen finds its character through this record, so it has to be written before
        // the way leads there.
        EXPECT_EQ(icon == LimitBreak ? PowerupLib::readBaseCharaUid() : ArousalLib::readBaseCharaUid(), 1u);
        game.run(3);
        EXPECT_EQ(game.opened, opened);
        // Neither the guide nor the home screen may be left lying under the new place.
        EXPECT_EQ(Director::get().depth(), 1u);
    }
}

TEST(Mypage, ButtonsLeadToTheirPlaces)
{
    const struct {
        const char* button;
        // A pointer to the member of Routes, so that one loop can replace the routes and another
        // can press the buttons.
        Routes::Screen Routes::*place;
    } Cases[] = {{"PresentBoxButton", &Routes::presentBox}, {"MissionButton", &Routes::mission},
                 {"EditButton", &Routes::partyEdit},        {"CharaListButton", &Routes::charaList},
                 {"PowerupButton", &Routes::powerupSelect}, {"SaleButton", &Routes::charaSale},
                 {"ExploreButton", &Routes::explore},       {"CharaStory", &Routes::charaStories}};
    Homecoming game;
    for (const auto& [button, place] : Cases) routes().*place = game.place(button);
    for (const auto& [button, place] : Cases) {
        game.opened.clear();
        game.goHome();
        game.tap("Mypage/" + std::string(button) + ".png");
        EXPECT_EQ(game.opened, std::string(button) + " ");
    }
}

TEST(Mypage, AnEventOpensByItsKind)
{
    Homecoming game;
    routes().eventExtra = game.place("extra");
    routes().eventRaid = game.place("raid");
    routes().eventRaidEntry = game.place("raid entry");
    // The order matters for kind 2: the player's raid record stays once it is written, so the case
    // without it has to come first. Kind 9 has no place to go, and its banner does nothing.
    const struct {
        int kind;
        bool isEntered;
        const char* opened;
    } Cases[] = {{1, false, "extra "}, {2, false, "raid entry "}, {2, true, "raid "}, {9, true, ""}};
    constexpr const char* Banner = "img/event/1_banner.png";
    // Puts the picture on the phone under the same path by which the banner is then looked for and
    // tapped.
    File::writeBinary(Banner, *Files::read(TESMIR_ASSETS "/Server/" + std::string(Banner)));
    for (const auto& [kind, isEntered, opened] : Cases) {
        SCOPED_TRACE(kind);
        game.opened.clear();
        EventLib::writeData({{"event_id", 1}, {"kind", kind}});
        if (isEntered) EventRaidLib::writeUserData({{"lv", 1}});
        game.goHome();
        game.tap(Banner);
        game.run(0.1);
        EXPECT_EQ(game.opened, opened);
    }
    EventLib::dropData();
    game.goHome();
    EXPECT_FALSE(game.sees(Banner));
}

TEST(Mypage, AFullGiftBoxHops)
{
    Homecoming game;
    game.device().takeLog();
    // 149 gifts leave the box still and 150 make it hop, so the limit is tested from both sides.
    for (int count : {149, 150}) {
        Dictionary gifts;
        for (int i = 1; i <= count; ++i) gifts.set(toText(int64_t{i}), Dictionary{{"u_id", i}});
        PresentBoxLib::writeData(gifts);
        game.goHome();
        game.run(Frame);
        // The printed tree of the screen stands for its state. If it differs three frames later,
        // something has moved.
        std::string before = game.console().execute("tree");
        game.run(3 * Frame);
        EXPECT_EQ(game.console().execute("tree") != before, count == 150);
    }
}

// The login that a new event calls for would forget them.
TEST(Mypage, PartiesThatTheServerHasNotHeardOfOutliveTheEndOfAnEvent)
{
    Homecoming game;
    // Swapping the first two members makes a party that differs from the one the server has.
    // writeTempData() keeps it as still to be sent.
    _PartyData party = PartyLib::readMainPartyData();
    std::swap(party.chara_uid[0], party.chara_uid[1]);
    ASSERT_TRUE(PartyLib::writeTempData(party));
    share().isOutdated = true;
    game.server().fail("edit/set_party.php", "silent");
    game.goHome();
    game.answer("Giveup");
    game.greet();
    // The party couldn't be sent, so the login has to wait and the flag stays. Had the login gone
    // ahead, the server's old party would have replaced the swapped one.
    EXPECT_TRUE(share().isOutdated);
    game.goHome();
    game.greet();
    EXPECT_FALSE(share().isOutdated);
    // The second time the party is sent before the login, and so the swapped order comes through
    // it.
    EXPECT_EQ(PartyLib::readMainPartyData().chara_uid, party.chara_uid);
}

TEST(Mypage, ALoginOnTheNextDayBringsABonusNoticesAndThanks)
{
    Homecoming game;
    // One day in seconds, so that the login after the restart falls on the next day for the
    // server.
    game.server().step(24 * 3600);
    game.restart();
    routes().loginBonus = game.overlay("bonus", &ShareLib::loginActionFlg);
    routes().info = [show = game.overlay("notices")](Layer& home, uint32_t) { return show(home); };
    game.leaveTitle();
    game.until<MypageScene>();
    // Half a second is enough for the next overlay to come up, and closing it lets the one after
    // it follow. Five rounds leave room to spare for the three that are expected.
    for (int i = 0; i < 5; ++i) {
        game.run(0.5);
        if (game.screen<Popup>()) game.opened += "helped ";
        if (!game.screen<MypageScene>()) Director::get().pop();
    }
    EXPECT_EQ(game.opened, "bonus notices helped ");
}
