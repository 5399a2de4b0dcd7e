/*
 * Drives the login scene before the title with prepared server replies and checks where it leads:
 * on to the title, to the popup for a new version, or to an error message. The scene asks for
 * app/sdk_version and app/game_version, and the second reply decides the way and the addresses in
 * TesmirSettings. Further tests count the requests while the server is silent or the phone gives
 * no id.
 */
#include <gtest/gtest.h>

#include "core/Routes.h"
#include "core/TesmirSettings.h"
#include "device/Device.h"
#include "device/MessageBox.h"
#include "startup/InitAttentionScene.h"
#include "startup/VersionCheckPopup.h"
#include "tests/Game.h"

namespace {

class TitleStandIn final : public Layer {};

void login()
{
    // Both ways out end in the same empty layer, so the tests need not care which of the two
    // routes was taken.
    routes().start = routes().title = [] { return Scene::with(make<TitleStandIn>()); };
    Director::get().replace(TitleLoginScene::scene());
    Director::get().applyChanges();
}

}  // namespace

TEST(TitleLogin, TheVersionCheckDecidesWhereTheGameGoesOn)
{
    // The backslashes remain in the raw string, because this JSON travels as a text value inside
    // the reply and its quotes must be escaped there.
    const std::string whole = R"({\"site\": \"s\", \"server\": \"g\", \"html\": \"\"})";
    // One missing key is enough to turn a stage 1 reply into a failure.
    const std::string lacking = R"({\"site\": \"s\", \"server\": \"g\"})";
    enum Outcome { Title, Store, Failure };
    struct Case {
        std::string reply;
        Outcome outcome;
        // The site's address afterwards, or the page where the new version is.
        std::string address;
    };
    // Stages 0 and 1 take their addresses from game_data and stage 3 from game_stage_data. Stage 2
    // sends the player to game_url and stage 4 to game_stage_url. The last reply carries complete
    // data and still fails, because its succ is not 1.
    const Case cases[] = {
        {R"("succ": 1, "stage": 1, "game_data": ")" + whole + '"', Title, "s"},
        {R"("succ": 1, "stage": 1, "game_data": ")" + lacking + '"', Failure, ""},
        {R"("succ": 1, "stage": 3, "game_data": "", "game_stage_data": ")" + whole + '"', Title, "s"},
        {R"("succ": 1, "stage": 0, "game_data": ")" + whole + '"', Title, "s"},
        {R"("succ": 1, "stage": 0, "game_data": "")", Failure, ""},
        {R"("succ": 1, "stage": 2, "game_url": "http://a/", "game_stage_url": "http://b/")", Store,
         "http://a/"},
        {R"("succ": 1, "stage": 4, "game_url": "http://a/", "game_stage_url": "http://b/")", Store,
         "http://b/"},
        {R"("succ": 1, "stage": 2, "game_url": "")", Store, ""},
        {R"("succ": 14020, "errorMsg": "no", "stage": 1, "game_data": ")" + whole + '"', Failure, ""},
    };
    Game game;
    for (const auto& [reply, outcome, address] : cases) {
        SCOPED_TRACE(reply);
        const std::string server = game.server().address();
        // The case before may have moved the settings to other addresses, so they are set back to
        // the test server.
        TesmirSettings::setServer(server);
        game.server().answerOnce("app/game_version", "{" + reply + "}");
        login();
        const TesmirSettings& settings = TesmirSettings::get();
        if (outcome == Title) {
            game.until<TitleStandIn>();
            EXPECT_EQ(settings.c_server_domain, "g");
        } else if (outcome == Store) {
            game.until<VersionCheckPopup>("新的版本已經上架");
            game.device().takeLog();
            game.tap("Popup/Button/Next.png");
            const auto opened = game.device().takeLog();
            EXPECT_EQ(opened.empty() ? "openURL " : opened[0], "openURL " + address);
            game.until<InitAttentionScene>();
        } else {
            game.until("初始化發生異常");
            EXPECT_TRUE(MessageBox::closeFront());
        }
        // Only a reply that leads to the title may change the site's address; after the store or a
        // failure the old one must stand.
        EXPECT_EQ(settings.c_site_domain, outcome == Title ? address : server);
        EXPECT_EQ(settings.c_html_domain, server + "/webview");
        // A message left open would still be in front in the next case.
        while (MessageBox::closeFront()) {
        }
    }
}

TEST(TitleLogin, AsksAgainAsLongAsNobodyAnswers)
{
    Game game;
    game.server().fail("app/sdk_version", "silent", 3);
    game.server().fail("app/game_version", "silent", 2);
    login();
    game.until<TitleStandIn>();
    // Three silent requests and the answered one make four; below, two and one make three.
    EXPECT_EQ(game.server().gets("app/sdk_version"), 4);
    EXPECT_EQ(game.server().gets("app/game_version"), 3);
}

TEST(TitleLogin, AsksAServerThatCannotBeReachedOnceASecond)
{
    Game game;
    // A hundred failures outlast the 35 seconds of this test at one request a second.
    game.server().fail("app/sdk_version", "silent", 100);
    const int before = game.server().gets("app/sdk_version");
    login();
    game.run(5);
    EXPECT_NEAR(game.server().gets("app/sdk_version") - before, 5, 1);
    // After a while the player hears why nothing comes, once.
    game.run(30);
    EXPECT_TRUE(MessageBox::closeFront());
    EXPECT_FALSE(MessageBox::closeFront());
}

TEST(TitleLogin, StopsOnAPhoneThatDoesNotSayWhoItIs)
{
    Game game;
    Device::provide(Device::Activity, "getUUID", "()Ljava/lang/String;", [] { return std::string(); });
    login();
    game.until("糟糕，事情有點不對勁兒");
    // The missing id must be noticed before the first request goes out.
    EXPECT_EQ(game.server().gets("app/sdk_version"), 0);
}
