/*
 * Checks the entry to the tutorial: how phone and player are registered, and at which step the
 * player goes on. The fixture replaces the routes behind the entry by empty layers, so a test ends
 * as soon as the entry has decided. A typical test enters, lets a request or a file fail, restarts
 * and enters again, then compares the server's request counts with the ids kept on the phone. The
 * later tests report finished steps and read the name of the route that was opened next.
 */
#include "core/Connect.h"
#include "core/DefineLib.h"
#include "core/File.h"
#include "core/ObjCMyStd.h"
#include "core/RequiredCheckLib.h"
#include "core/Routes.h"
#include "core/UserLib.h"
#include "engine/data/Files.h"
#include "engine/data/Fill.h"
#include "engine/web/HttpClient.h"
#include "publisher/cObjectManager.h"
#include "records/battle/BattleReturnLib.h"
#include "tests/Game.h"
#include "tutorial/TutorialInterChangeDownload.h"

namespace {

class Stop final : public Layer {};

class EntryTest : public testing::Test {
protected:
    EntryTest()
    {
        game.server().setTutorial(true);
        stopAtTheName();
    }
    // Tests that call noteSteps() afterwards put their own routes over these. restart() calls this
    // again, so that the game started anew also ends in the empty layers.
    void stopAtTheName()
    {
        routes().title = routes().nameRegistration = [] { return Scene::with(make<Stop>()); };
    }
    void enter()
    {
        Director::get().replace(routes().tutorial());
        Director::get().applyChanges();
    }
    void restart()
    {
        game.restart();
        stopAtTheName();
    }
    // Writes down which step is opened.
    void noteSteps()
    {
        const auto open = [this](std::string name) {
            // The name is copied into the function, because the route is called long after open()
            // has returned. It is noted at the call, so opened holds the route taken last.
            return [this, name] {
                opened = name;
                return Scene::with(make<Stop>());
            };
        };
        routes().tutorialBattleWait = open("battle");
        // The step is known only when the route is called, so the inner function is made and
        // called at once.
        routes().tutorialStory = [open](int step) { return open("story " + std::to_string(step))(); };
        routes().tutorialGacha = open("gacha");
        routes().tutorialMypage = open("home");
        routes().login = open("login");
        routes().title = open("title");
    }
    // This is the publisher's id from its stored login, not the game's own; the tests compare it
    // with UserLib::readOwnId().
    static uint32_t uid()
    {
        return static_cast<uint32_t>(Vantrel::cObjectManager::get().load(Vantrel::FastLogin).number("uid"));
    }

    Game game;
    std::string opened;
};

}  // namespace

TEST_F(EntryTest, RegistersThePhoneAndThePlayerOnce)
{
    enter();
    game.until<Stop>();
    EXPECT_NE(uid(), 0u);
    EXPECT_EQ(UserLib::readOwnId(), uid());
    for (const auto& asked : game.server().requests()) {
        if (asked.method != "POST") continue;
        // These two requests go out with the agent for id 0; each other POST must already carry
        // the publisher's id.
        const bool isFirst = asked.path == "define/download.php" || asked.path == "regist/register.php";
        EXPECT_EQ(asked.userAgent, ObjCMyStd::createUserAgent(isFirst ? 0 : uid())) << asked.path;
    }
    restart();
    enter();
    game.until<Stop>();
    // The counts include the run before the restart, so 1 means that the second entry asked for
    // nothing anew.
    for (const char* path : {"regist/register.php", "regist/set_user_agent.php"})
        EXPECT_EQ(game.server().posts(path), 1) << path;
    EXPECT_EQ(game.server().gets("app/fast_reg"), 1);
}

TEST_F(EntryTest, APlayerWhomOnlyThePublisherKnowsIsRegisteredLater)
{
    // The publisher's registration succeeds and the game's own fails, which leaves a uid but no
    // own id. The next entry must make up only the missing half, so app/fast_reg stays at one
    // request.
    game.server().failOnce("regist/register.php");
    enter();
    game.until("Popup/Button/Giveup.png");
    EXPECT_NE(uid(), 0u);
    EXPECT_EQ(UserLib::readOwnId(), 0u);
    restart();
    enter();
    game.until<Stop>();
    EXPECT_EQ(UserLib::readOwnId(), uid());
    EXPECT_EQ(game.server().gets("app/fast_reg"), 1);
}

TEST_F(EntryTest, APlayerWhoHasAnIdIsNotRegisteredAgain)
{
    // This request fails after the player has been registered. The second entry must repeat the
    // agent alone and leave regist/register.php at one post.
    game.server().failOnce("regist/set_user_agent.php");
    enter();
    game.until("Popup/Button/Giveup.png");
    restart();
    enter();
    game.until<Stop>();
    EXPECT_EQ(game.server().posts("regist/register.php"), 1);
    EXPECT_EQ(UserLib::readUserAgent(), ObjCMyStd::createUserAgent(uid()));
}

TEST_F(EntryTest, GoesOnOnlyOnceThePhoneHasKeptWhoPlays)
{
    const std::filesystem::path inTheWay = Files::writableFolder() + "KeyValues.plist";
    // A folder with something in it stands where the file belongs, so the id cannot be kept until
    // remove_all clears the way.
    std::filesystem::create_directories(inTheWay / "folder");
    enter();
    game.until("Popup/Button/Retry.png");
    game.run(0.5);
    std::filesystem::remove_all(inTheWay);
    game.tap("Popup/Button/Retry.png");
    game.until<Stop>();
    // Retry has to write again with the id already received; a second registration would show here
    // as 2.
    EXPECT_EQ(game.server().posts("regist/register.php"), 1);
    // Starting anew shows that the id is in the file and not just in memory.
    restart();
    EXPECT_EQ(UserLib::readOwnId(), uid());
}

TEST_F(EntryTest, AnotherPlayersIdGivesWayToThePublishers)
{
    enter();
    game.until<Stop>();
    const uint32_t own = uid();
    // The publisher's login stays as it is, so the two ids now disagree.
    UserLib::writeOwnId(7);
    enter();
    game.until("訊息代號：89893");
    // The id must be put right while the message is still open, not only after it has been closed.
    EXPECT_EQ(UserLib::readOwnId(), own);
    game.tap("Popup/Button/Close.png");
    game.until<Stop>();
    // With the ids equal again, this entry has to pass without the message.
    enter();
    game.until<Stop>();
    EXPECT_EQ(UserLib::readOwnId(), own);
}

TEST_F(EntryTest, GoesOnAfterTheLastStepThatIsOver)
{
    noteSteps();
    enter();
    game.until<Stop>();
    const _Define& d = define();
    // The cases follow the order of the tutorial and build on each other, since the server keeps
    // the progress of the one player. A case moved elsewhere would meet a different state.
    const struct {
        const char* path;
        Dictionary keys;
        std::string next;
    } cases[] = {
        {"set_name", {{"new_name", "新人"}}, "battle"},
        {"inter_change_download", {{"tuto_prog", d.DEF_TUTORIAL_PROG_BATTLE_END}}, "story 1"},
        {"set_chara", {{"select_idx", 0}}, "story 2"},
        {"inter_change_download", {{"tuto_prog", d.DEF_TUTORIAL_PROG_ADV_END}}, "gacha"},
        {"inter_change_download", {{"tuto_prog", d.DEF_TUTORIAL_PROG_GACHA_END}}, "home"},
        {"set_party",
         {{"chara_uid1", 1}, {"chara_uid2", 2}, {"chara_uid3", 3}, {"chara_uid4", 4}},
         "story 5"},
        {"set_end", {}, "login"},
    };
    for (const auto& [path, keys, next] : cases) {
        Connect::get().init();
        // The keys of the step are added to the fields that requiredCheck() supplies.
        Dictionary body = RequiredCheckLib::requiredCheck();
        for (const auto& [key, value] : keys) body.set(key, value);
        // The step is reported straight to the server, without its scene, so the entry has to find
        // out by itself what comes next.
        Connect::get().connectPost(fill("tutorial/%s.php", path), body);
        while (Connect::get().getStatus() == Connect::Waiting) game.tick(1);
        enter();
        game.until<Stop>();
        EXPECT_EQ(opened, next);
    }

    // The title asks what becomes of a battle that was interrupted.
    opened.clear();
    // The last case above ended at the login. The saved battle alone now turns the same entry to
    // the title, which must leave the file in place.
    File::writeBinary(BattleReturnLib::saveFile(1), "battle");
    enter();
    game.until<Stop>();
    EXPECT_EQ(opened, "title");
    EXPECT_TRUE(BattleReturnLib::isBattleSave());
}

TEST_F(EntryTest, ReportsEachPartThatIsOver)
{
    using enum TutorialInterChangeDownload::Over;
    const struct {
        TutorialInterChangeDownload::Over over;
        // A pointer to the field, so that the number is read from define() at the check and not
        // when the table is built.
        int16_t _Define::*progress;
        std::string next;
    } cases[] = {
        {Battle, &_Define::DEF_TUTORIAL_PROG_BATTLE_END, "story 1"},
        {Stories, &_Define::DEF_TUTORIAL_PROG_ADV_END, "gacha"},
        {Gacha, &_Define::DEF_TUTORIAL_PROG_GACHA_END, "home"},
    };
    noteSteps();
    // The reports below need a registered player, which this first entry provides.
    enter();
    game.until<Stop>();
    for (const auto& [over, progress, next] : cases) {
        Director::get().replace(Scene::with(make<TutorialInterChangeDownload>(over)));
        Director::get().applyChanges();
        game.until<Stop>();
        EXPECT_EQ(opened, next);
        // The phone's own status must have moved on too, not just the route.
        EXPECT_EQ(UserLib::readStatusData().tuto_prog, define().*progress);
    }
}
