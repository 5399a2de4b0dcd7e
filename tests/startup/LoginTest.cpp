/*
 * Takes phones through the login, from the first start to the home screen, and through what can go
 * wrong on the way: damaged files, lost or empty answers, stopped downloads, a game killed
 * halfway. The usual course is to set a failure on the server or harm a file, log in again by
 * restart() or login(), and look for the scene where the player ends. The files on the phone and
 * the server's counts then show whether anything was lost or fetched too often.
 */
#include <algorithm>
#include <filesystem>
#include <set>

#include "core/DownloadLib.h"
#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "device/MessageBox.h"
#include "engine/data/Files.h"
#include "engine/web/WebPage.h"
#include "home/MypageScene.h"
#include "startup/LoginDownload.h"
#include "startup/MigrationScene.h"
#include "startup/TitleScene.h"
#include "tests/Game.h"

namespace {

// The download goes by sorted paths. When Middle fails, First is already on the phone and Last is
// still to come, and the tests of stopped downloads rest on that.
constexpr const char* First = "img/act_skill/1.png";
constexpr const char* Middle = "img/chara/2.zip";
constexpr const char* Last = "sound/voice/5.zip";

// Logs in without restarting the game. applyChanges() takes the old scene away at once; otherwise
// a wait for MypageScene right afterwards could be met by the one that was left.
void login()
{
    Director::get().replace(routes().login());
    Director::get().applyChanges();
}

// All that the server has listed at the last login, as the phone has reported it.
std::vector<std::string> listed(Game& game)
{
    std::vector<std::string> paths;
    // Only keys that are numbers above zero hold paths; what else the request carries is passed
    // over.
    for (const auto& asked : game.server().requests())
        if (asked.path == "cache/set_dl_list.php")
            for (const auto& [key, path] : asked.request)
                if (toNumber(key) > 0) paths.push_back(*path.text());
    return paths;
}

}  // namespace

// The login check runs over the loading screen, unseen.
TEST(Login, TheNewsOfTheLoadingScreenStayUntilItIsOver)
{
    // Ends the loops when the game never comes home, so that the wait after them fails instead of
    // the test hanging.
    constexpr int Longest = 3600;
    Game game;
    game.leaveTitle();
    int appeared = 0;
    bool wasInSight = false;
    for (int frames = 0; frames < Longest && !game.screen<MypageScene>(); ++frames) {
        game.tick(1);
        const bool isInSight = std::ranges::any_of(WebPage::all(), &WebPage::isInSight);
        // Counts changes from unseen to seen: no, yes, yes, no gives 1, and no, yes, no, yes gives
        // 2. The exchange is skipped while nothing is in sight, so the next line is needed to take
        // the mark back.
        appeared += isInSight && !std::exchange(wasInSight, isInSight);
        wasInSight = isInSight;
    }
    game.until<MypageScene>();
    EXPECT_EQ(appeared, 1);
    EXPECT_EQ(game.server().posts("login_bonus/give.php"), 1);

    // Without its page the loading screen shows no news at all, and the login still has to reach
    // home.
    game.server().fail("webview/loading/index.php", "404");
    game.restart();
    game.leaveTitle();
    for (int frames = 0; frames < Longest && !game.screen<MypageScene>(); ++frames) {
        game.tick(1);
        EXPECT_TRUE(std::ranges::none_of(WebPage::all(), &WebPage::isInSight));
    }
    game.until<MypageScene>();
}

TEST(Login, AFreshPhoneComesHomeAndFetchesNothingTwice)
{
    Game game;
    game.comeHome();
    const auto files = listed(game);
    EXPECT_GT(files.size(), 50u);
    EXPECT_TRUE(std::ranges::is_sorted(files));
    EXPECT_NE(DownloadLib::readCacheVersion(), "");
    game.restart();
    game.comeHome();
    EXPECT_EQ(listed(game), std::vector<std::string>{});
    for (const std::string& path : files) EXPECT_TRUE(File::fileExists(path)) << path;

    // But what has gone from the phone.
    File::dropFile(First);
    game.restart();
    game.comeHome();
    EXPECT_TRUE(File::fileExists(First));
    EXPECT_EQ(listed(game), std::vector<std::string>{First});
    // gets() adds up over restarts, while listed() tells of the last login alone. First may thus
    // come to 2, once for the fresh phone and once after it was dropped, and each other file to 1.
    for (const std::string& path : files) EXPECT_LE(game.server().gets(path), path == First ? 2 : 1) << path;
}

TEST(Login, EachDamagedFileOfThePhoneIsMadeGood)
{
    constexpr auto Account = "fastinfo.plist";
    constexpr const char* Damages[] = {"cut", "emptied", "removed", "rubbish"};
    // These say who plays, and how far the phone is. Of the others each has one of the damages.
    const std::set<std::string> all{Account, "KeyValues.plist", "UserStatus.plist", "DefineData.plist",
                                    "Version.plist"};
    Game game;
    game.comeHome();
    const uint32_t player = UserLib::readOwnId();
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(Files::writableFolder()))
        if (entry.is_regular_file()) files.push_back(entry.path().filename());
    // The order decides which damage a file gets, and a folder is read in no certain order.
    // Sorting keeps the choice the same in every run.
    std::ranges::sort(files);
    for (const std::string& file : all) ASSERT_TRUE(std::ranges::count(files, file)) << file;
    for (size_t turn = 0; turn < files.size(); ++turn)
        for (const std::string damage : Damages) {
            const std::string& file = files[turn];
            // The damages go round by position: file 0 is cut, 1 emptied, 2 removed, 3 filled with
            // rubbish, and 4 is cut again. A new file in the folder shifts those sorted after it.
            // The files in the set go through all four.
            if (!all.contains(file) && damage != Damages[turn % 4]) continue;
            SCOPED_TRACE(file + " " + damage);
            const std::string whole = File::readBinary(file).value_or("");
            if (damage == "removed")
                File::dropFile(file);
            else
                File::writeBinary(file, damage == "cut"       ? whole.substr(0, whole.size() / 2)
                                        : damage == "emptied" ? ""
                                                              : "\xff<plist>\x01");
            game.restart();
            if (file == Account) {
                game.leaveTitle();
                game.answer("Yes", "要進行資料繼承嗎？");
                game.until<MigrationScene>();
                // Without its account the phone can only offer a migration. The account is put
                // back here, because the next rounds must come home as the same player.
                File::writeBinary(file, whole);
            } else {
                game.comeHome();
                EXPECT_EQ(UserLib::readOwnId(), player);
            }
        }
    // One registration for the whole run: no damage, not even that of the account, has made the
    // phone sign up as somebody new.
    EXPECT_EQ(game.server().gets("app/fast_reg"), 1);
}

TEST(Login, WhatALostBonusWouldHaveBroughtComesWithTheNextLogin)
{
    Game game;
    game.server().fail("login_bonus/give.php", "cut");
    game.leaveTitle();
    game.answer("Giveup");
    game.until<MypageScene>();
    EXPECT_FALSE(File::fileExists("LoginBonusMaster.plist"));
    for (int login = 0; login < 2; ++login) {
        game.restart();
        game.comeHome();
        EXPECT_TRUE(File::fileExists("LoginBonusMaster.plist"));
        // The lost request and the one that made up for it. The second round must not add a third.
        EXPECT_EQ(game.server().posts("login_bonus/give.php"), 2);
    }
}

TEST(Login, AnAnswerWithoutItsPartsIsAskedForAnew)
{
    Game game;
    game.comeHome();
    for (const char* path :
         {"login/download_user.php", "login/download_chara.php", "login/download_weapon.php",
          "login/download_friend.php", "login/download_etc.php"}) {
        SCOPED_TRACE(path);
        // That, and nothing else.
        game.server().fail(path, "SUCCESS");
        login();
        // A bare success must not pass for a download, or the login would go on without the
        // records. The failure is spent by now, so the retry comes home.
        game.answer("Retry");
        game.until<MypageScene>();
    }
}

TEST(Login, AnInterruptedDownloadGoesOnWhereItStopped)
{
    Game game;
    game.server().fail(Middle, "cut");
    game.leaveTitle();
    game.until<LoginDownload>("Popup/Button/Retry.png");
    game.run(0.5);
    // Set before the retry is tapped, so that the same download gets past Middle and stops once
    // more at Last.
    game.server().fail(Last);
    game.tap("Popup/Button/Retry.png");
    game.run(1);
    game.until<LoginDownload>("Popup/Button/Retry.png");
    game.restart();
    game.comeHome();
    for (const std::string& path : listed(game)) EXPECT_TRUE(File::fileExists(path)) << path;
    EXPECT_EQ(game.server().gets(First), 1);
    EXPECT_EQ(game.server().gets(Middle), 2);
    // Last failed once and came after the restart. Middle was cut once and came with the retry,
    // and First was kept through both.
    EXPECT_EQ(game.server().gets(Last), 2);
}

TEST(Login, AFirstStartThatIsKilledAtAnyStepIsMadeGood)
{
    for (const char* step : {"app/fast_reg", "regist/register.php", "regist/set_user_agent.php",
                             "login/download_user.php", Middle, "cache/set_dl_list.php"}) {
        SCOPED_TRACE(step);
        // A new game for each step, since only a phone without an account goes through the
        // registration.
        Game game;
        game.leaveTitle();
        // Some steps are fetched and others posted, so both counts are looked at.
        const auto isAsked = [&] { return game.server().gets(step) + game.server().posts(step) > 0; };
        for (int frame = 0; frame < 30 * 60 && !isAsked(); ++frame) game.tick(1);
        EXPECT_TRUE(isAsked());
        // Killed in the very frame in which the server is first seen to be asked, when the phone
        // may not have written down the answer yet.
        game.restart();
        game.comeHome();
        const uint32_t ownId = UserLib::readOwnId();
        EXPECT_NE(ownId, 0u);
        // The account, the player's records and the user agent are kept apart, and a kill may fall
        // between them. In the end all three must belong to the same player.
        EXPECT_EQ(File::readDictionary("fastinfo.plist").number("uid"), ownId);
        EXPECT_EQ(UserLib::readUserAgent(), ObjCMyStd::createUserAgent(ownId));
        for (const std::string& path : listed(game)) EXPECT_TRUE(File::fileExists(path)) << path;
    }
}

TEST(Login, ClearingTheCacheBringsEverythingAgain)
{
    Game game;
    game.comeHome();
    // Moves the version away from 0.0.1, so that the check below can tell that clearing has set it
    // back.
    UserLib::writeVersion(UserLib::ShopVersion, "1");
    game.restart();
    game.until<TitleScene>();
    game.run(2);
    game.tap("Title/DataGetLabel.png");
    game.answer("Yes");
    game.until("快取資料已刪除");
    for (const char* set : {UserLib::LoginVersion, UserLib::ShopVersion})
        EXPECT_EQ(UserLib::readVersion(set), "0.0.1") << set;
    game.run(1);
    game.back();
    game.comeHome();
    for (const char* path : {First, Middle, Last}) EXPECT_EQ(game.server().gets(path), 2) << path;
}

TEST(Login, NeedsTheWholeAccountOfThePublisher)
{
    Game game;
    game.comeHome();
    // The player's real number, so that the accounts with a missing part fail for that part and
    // not for a strange player.
    const std::string uid = std::to_string(UserLib::readOwnId());
    const struct {
        Dictionary account;
        const char* shown;
    } cases[] = {
        {Dictionary::none(), "訊息代號：87872"},
        {{{"sign", "s"}, {"uid", uid}}, "訊息代號：87873"},
        {{{"fast_id", "f"}, {"uid", uid}}, "訊息代號：87874"},
        {{{"fast_id", "f"}, {"sign", "s"}, {"uid", uid}}, "訊息代號：87877"},
        {{{"fast_id", "f"}, {"sign", "s"}, {"uid", "7"}}, "ver 1.0.0"},
        {{{"fast_id", "f"}, {"sign", "s"}}, "ver 1.0.0"},
    };
    for (const auto& [account, shown] : cases) {
        SCOPED_TRACE(shown);
        // An account that can't be written has its file dropped instead; otherwise the one from
        // the round before would still be there.
        if (!File::writeDictionary("fastinfo.plist", account)) File::dropFile("fastinfo.plist");
        login();
        game.until(shown);
        while (MessageBox::closeFront()) {
        }
        // Some accounts lead straight to the title, and the others leave a message that has to be
        // closed first.
        if (game.screen<TitleScene>()) continue;
        game.answer("Close");
        game.until<TitleScene>();
    }
}

TEST(Login, ASilentPublisherIsAskedAgain)
{
    Game game;
    game.comeHome();
    game.server().fail("app/fast_login", "silent");
    login();
    game.answer("Retry", "訊息代號：87876");
    game.until<MypageScene>();
}

TEST(Login, EndsAtHomeWithoutTheBattleOrInIt)
{
    class Battle final : public Layer {};
    Game game;
    game.comeHome();
    // An empty layer is enough to show that the login has ended in the battle.
    routes().battleReturnDownload = [] { return Scene::with(make<Battle>()); };
    File::writeBinary("b1.plist", "battle");
    File::writeDictionary("EventData.plist", {{"event_id", 1}});
    Director::get().replace(routes().battleReturnLogin());
    game.until<Battle>();
    // The way back into the battle keeps b1.plist and drops only the event. The ordinary login
    // below ends at home and must drop b1.plist too.
    EXPECT_TRUE(File::fileExists("b1.plist"));
    EXPECT_FALSE(File::fileExists("EventData.plist"));
    login();
    game.until<MypageScene>();
    EXPECT_FALSE(File::fileExists("b1.plist"));
}
